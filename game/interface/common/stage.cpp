/*
 * Answers two questions from what is visible at the moment of the call. One visible stage is
 * enough for a yes to the first, and one visible cover or open window for a no to the second.
 * Nothing is remembered, so ask again each time.
 */
#include "game/interface/common/stage.h"

#include <algorithm>

#include "engine/object.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using engine::Object;

bool IsStageTaken() {
  constexpr const char* STAGES[] = {"int_dialog_character", "int_dialog_story", "int_dialog_video",
                                    "obj_int_dialog_ho_impl"};
  return std::ranges::any_of(STAGES, [](Object stage) { return stage.Visible(); });
}

bool IsPlaceInView() {
  constexpr const char* COVERS[] = {"obj_int_map_impl", "obj_int_diary", "int_strategy_guide"};
  return room::GetCurrent() == common::GetCurrentRoom() && WindowOnTop().empty() &&
         std::ranges::none_of(COVERS, [](Object cover) { return cover.Visible(); });
}

}  // namespace interface
