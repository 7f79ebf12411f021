#include "game/levels/common/frames/replay.h"

#include "game/shared/mod_common/names.h"

namespace common_impl {

std::string OwnName(std::string_view name, std::string_view place) {
  std::string own(name);
  if (const size_t star = own.find('*'); star != std::string::npos) own.replace(star, 1, common::GetObjectName(place));
  return own;
}

void LeadWaysTo(const std::string& target, engine::Object room) {
  for (const engine::Object& child : room.Children()) {
    // The name under the pointer is that of the story's way.
    if (child.Name().starts_with("grm_")) child.SetData("target", target).SetData("popup", "");
  }
}

}  // namespace common_impl
