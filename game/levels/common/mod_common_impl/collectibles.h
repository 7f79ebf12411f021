// What can be found beside the story: twelve wooden toys, one at a time in a room, nine things of two shapes in the
// bonus chapter, and the 32 fragments of four torn photos. All are kept for the player, not for the story, so a new
// game finds them taken.
#pragma once

#include <string>
#include <string_view>

namespace common_impl {

// The toy of the room that the player is in, "get_collect_item_<chapter>_<number>": it hides and shows itself in turn
// until it is taken.
void CollectItemMorphing();
void GetCollectItem(std::string_view event);

// The same for what is now a lamp and now a mushroom, "get_collect_morph_item_<chapter>_<number>". The second one in a
// room has the number "_2" behind its objects' names.
void MorphItemMorphing();
void GetMorphItem(std::string_view event, const std::string& number = "");
// The player's list of all that has changed under his hands: these things, "4_1", and the warm cloths by their names.
// Answers how many of its kind there are now, 0 if it was there already.
int AddMorph(const std::string& name);

inline constexpr int FRAGMENTS = 8;  // of each photo
// A fragment, "get_collect_2_<photo>_<fragment>". Telling the story of it is the caller's.
void GetCollectDone(std::string_view event);
bool IsGetCollect(std::string_view event);

// Where the next chapter begins, which has no way back: the remark for a fragment, or else for a toy, that is still to
// be found in this one.
void WarnOfNoReturn(const std::string& photo, std::string_view ofFragment, std::string_view ofToy);

// They tell the rooms of a chapter what was found there, once it is loaded.
void SetMorphEventDone();
void SetCollectEventDone();
void Collectibles2Load();

// The diary opens at this entry; later ones aren't written yet.
void AddPageDiary(int entry);

}  // namespace common_impl
