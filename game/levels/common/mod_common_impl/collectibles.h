// What can be found beside the story: twelve collectibles, one at a time in a room, and the 32 fragments of four torn
// photos. Both are kept for the player, not for the story, so a new game finds them taken.
#pragma once

#include <string_view>

#include "engine/object.h"

namespace common_impl {

// A fragment, "get_collect_2_<photo>_<fragment>".
void GetCollectDone(std::string_view event);
bool IsGetCollect(std::string_view event);
// Tells the rooms of every fragment that was found; a chapter calls it after its load.
void Collectibles2Load();

// The collectible of the room that the player is in, "get_collect_item_<chapter>_<number>": it hides and shows itself
// in turn until it is taken.
void CollectItemMorphing();
void GetCollectItem(std::string_view event);
void SetCollectEventDone();

// The flash with which a found thing goes; `end` then runs. The thing itself stays: deleting it is the caller's.
void PlayEffectHO(engine::Object object, engine::Callback end = {}, double seconds = 0.3);

void AddPageDiary(int entry);

}  // namespace common_impl
