// Moves the player between rooms and close-ups. Everything else about a place is in its class (mod_room.h) and its
// steps of the story (events.h).
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object.h"
#include "game/shared/interface/int_frame_subroom/int_frame_subroom.h"

namespace common {

// To a room, a search or a puzzle, through a black screen. Without `record` it is a side trip: the player resumes in
// the room before it.
void GotoRoom(std::string_view room, bool record = true);
// Sent when a place is left or covered: what was said or shown about it goes.
struct PlaceLeft {
  bool room = false;      // the room itself, not only a close-up
  bool byItself = false;  // a close-up in which everything is done: what was said last is still to be read
};

// The room to resume in: the new one as soon as GotoRoom is called, "" in the front end. What is on the screen tells
// room::GetCurrent().
std::string GetCurrentRoom();

// How a close-up comes: it grows from the pointer to the middle of the field, unless other places are given.
struct SubRoomView {
  interface::SubroomFrame frame = interface::SubroomFrame::Over;
  std::optional<engine::Vec> from = {}, to = {};
  std::optional<engine::Vec> closeButton = {};
};
void GotoSubRoom(std::string_view subroom, const SubRoomView& view = {});
void CloseSubRoom();  // the top one, for it has nothing left to do
void CloseSubRoomAll();
// The player closes it: with its button, beside it or with the back key. While that is blocked he stays there.
void LeaveSubRoom();
void BlockSubroomClose(bool on);
// The top one, "" without any; a close-up that is closing doesn't count any more.
std::string GetCurrentSubRoom();
bool IsInSubRoom();
std::vector<std::string> GetListSubRoom();  // the top one last

// Whether an item was dropped on its place. In::SubRoom and In::Room also ask that the player is there: in a close-up,
// or in the room without anything open over it.
enum class In { Anywhere, Room, SubRoom };
bool ApplyObj(engine::Object item, engine::Object place, In where = In::Anywhere);

}  // namespace common
