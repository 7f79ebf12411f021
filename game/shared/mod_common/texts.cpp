/*
 * Picks the id of a text by the story in play; in Scr, "_ce" is added only when the plain id has
 * no text.
 */
#include "game/shared/mod_common/texts.h"

#include "engine/strings.h"
#include "game/shared/mod_common/save.h"

namespace common {

std::string StoryText(std::string id) {
  const Story story = Saved().currentprogress;
  const bool replayed = story == Story::Scr && !engine::HasString(id);
  return story == Story::Ext || replayed ? id + "_ce" : id;
}

std::string WithoutReplay(std::string name) {
  if (name.ends_with("_scr")) name.resize(name.size() - 4);
  return name;
}

}  // namespace common
