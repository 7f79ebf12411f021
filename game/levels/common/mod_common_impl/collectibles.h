// What can be found beside the story: twelve wooden toys, one at a time in a room, and the 32 fragments of four torn
// photos. Both are kept for the player, not for the story, so a new game finds them taken.
#pragma once

#include <string_view>

namespace common_impl {

// The toy of the room that the player is in, "get_collect_item_<chapter>_<number>": it hides and shows itself in turn
// until it is taken.
void CollectItemMorphing();
void GetCollectItem(std::string_view event);

// A fragment, "get_collect_2_<photo>_<fragment>". Telling the story of it is the caller's.
void GetCollectDone(std::string_view event);
bool IsGetCollect(std::string_view event);

// Both tell the rooms of a chapter what was found there; the chapter calls them after its load.
void SetCollectEventDone();
void Collectibles2Load();

// The diary opens at this entry; later ones aren't written yet.
void AddPageDiary(int entry);

}  // namespace common_impl
