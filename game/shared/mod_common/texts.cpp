#include "game/shared/mod_common/texts.h"

#include "game/shared/mod_common/save.h"

namespace common {

std::string StoryText(std::string id) { return Saved().currentprogress == Story::Ext ? id + "_ce" : id; }

std::string WithoutReplay(std::string name) {
  if (name.ends_with("_scr")) name.resize(name.size() - 4);
  return name;
}

}  // namespace common
