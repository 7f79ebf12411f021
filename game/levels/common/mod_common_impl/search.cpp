/*
 * Runs two kinds of search for hidden things: whole scenes in rooms "ho_", and small searches
 * inside an item or close-up. Each find is written to the record of a "win_" step and then
 * reported to the panel. DialogHo_Show marks the search as won and brings up the reward;
 * DialogHo_Hide calls the handlers of the step and leaves the place. Hints and both dialogs look
 * for an open small search first, since it lies over the room.
 */
#include "game/levels/common/mod_common_impl/search.h"

#include <algorithm>
#include <map>
#include <utility>

#include "engine/bus.h"
#include "game/interface/common/task_list.h"
#include "game/interface/int_button_mini_ho/int_button_mini_ho.h"
#include "game/interface/int_deploy_mini_ho/int_deploy_mini_ho.h"
#include "game/interface/int_dialog_ho/int_dialog_ho.h"
#include "game/interface/int_effects/int_effects.h"
#include "game/interface/int_itempanel/int_itempanel.h"
#include "game/interface/int_taskpanel/int_taskpanel.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/statistics.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/finds.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
using namespace engine;

// ---- what a search remembers

namespace {

constexpr double TRIUMPH = 1.5;  // at the finished scene, before the reward lies over it

EventRecord& Record(std::string_view search) { return Event("win_" + std::string(search)); }

std::string ShownScene() { return GetObjectName(room::GetCurrent()); }

}  // namespace

// ---- scenes

void InitHo(std::string_view scene) {
  port::LogEvent("win_" + std::string(scene), port::Usage::Open);
  BeginSearch(scene);
}

namespace {

// From the last find on a scene counts as won, for the awards, too: nothing is lost when the player quits before the
// reward is shown.
void SetWon(std::string_view scene) {
  // Runs at the last find and again from DialogHo_Show; the old value sees to it that the win is
  // counted once.
  const bool known = std::exchange(Record(scene).done, true);
  if (!known && Saved().currentprogress != Story::Scr) PassingHoWin();
  const room::Room* shown = room::Current();
  // The saved room is already the exit, though the player still looks at the finished scene.
  if (shown && !shown->exitroom.empty()) Saved().Current().currentroom = shown->exitroom;
}

}  // namespace

void HoTaskFind(std::string_view object, std::string_view task) {
  const std::string scene = ShownScene();
  AddFind(scene, {std::string(task), std::string(object)});
  PassingHoCheck();
  // True from the list means that nothing is left to find.
  if (interface::TaskListFind(std::string(task), object)) SetWon(scene);
  // Comes last, so that the save holds the find and, after the last one, the win.
  room::Autosave();
}

bool HoItemFind(std::string_view item) {
  const std::string place = "obj_" + GetObjectName(item);
  // For "inv_key" it tries "obj_key" and, only if that doesn't take it, "obj_key_use". When both
  // refuse, nothing is recorded and the item stays in the panel.
  if (!ApplyObj(item, place) && !ApplyObj(item, place + "_use")) {
    Answer("");
    return false;
  }
  AddFind(ShownScene(), {std::string(item), place});
  PassingHoCheck();
  if (interface::ItemPanelItemRemove(item)) SetWon(ShownScene());
  Object(place).SetInput(false);
  // Before the autosave, so that what the scene changes in answer is saved as well.
  if (room::Room* scene = room::Current()) Call(scene, &room::Room::ItemFound, item);
  room::Autosave();
  return true;
}

bool HoHintShow() {
  const auto hint = interface::TaskListHint();
  interface::ShowHoHint(hint);
  // The item panel is asked only when the task list has no hint to give.
  return !hint.empty() || interface::ItemPanelHoHintShow();
}

// ---- small searches

namespace {

// Filled by AddMiniHo. The transparent std::less<> lets find take a string_view without building a
// string.
PerLevel<std::map<std::string, std::vector<std::string>, std::less<>>> miniHos;  // things by place

std::string MiniHoOf(std::string_view place) { return "mini_ho_" + GetObjectName(place); }

// Where a small search has begun and lies open, the item or close-up; "" without one.
std::string OpenMiniHo() {
  // "deploy_inv_bag" becomes "inv_bag", the name under which the item was added.
  const std::string item = GetObjectName(GetCurrentInv());
  for (const std::string& place : {GetCurrentSubRoom(), item}) {
    // Being done isn't checked here: DialogHo_Hide must still find the search after DialogHo_Show
    // has marked it so. Callers that need an unfinished one check for themselves.
    if (miniHos->contains(place) && IsEventStart("win_" + MiniHoOf(place))) return place;
  }
  return "";
}

// "zz_chest" and "coin" give "spr_chest_mini_ho_coin".
std::string Thing(std::string_view place, const std::string& thing) {
  return "spr_" + GetObjectName(place) + "_mini_ho_" + thing;
}

void MiniHoTaskFind(const std::string& place, const std::string& thing) {
  const std::string object = Thing(place, thing);
  AddFind(MiniHoOf(place), {std::string(thing), std::string(object)});
  interface::TaskListFind(thing, object);
}

}  // namespace

void AddMiniHo(std::string_view where, std::vector<std::string> things) {
  const std::string place(where), search = MiniHoOf(place);
  std::vector<HoFind> possible;
  for (const std::string& thing : things) {
    possible.push_back({thing, Thing(place, thing)});
    Object(Thing(place, thing)).OnPress([=] { MiniHoTaskFind(place, thing); });
  }
  // Runs when the search's "win_" step is handled, which DialogHo_Hide sets off. It holds copies,
  // for it outlives this call.
  const auto takeAway = [=] {
    ForgetOtherFinds(search, possible);
    for (const HoFind& find : HoFound(search)) Object(find.object).Delete();
  };
  AddSubscriber("win_" + search, takeAway);
  if (place.starts_with("inv_")) {
    Subscribe<ItemOpened>([place](const ItemOpened& opened) {
      if (opened.item == place) MiniHoTaskPanelShow(place);
    });
  }
  (*miniHos)[place] = std::move(things);
}

void InitMiniHo(std::string_view place) {
  BeginSearch(MiniHoOf(place));
  // Must be cleared before the panel is asked for, which shows nothing for a search that is done.
  Record(MiniHoOf(place)).done = false;
  MiniHoTaskPanelShow(place);
}

void MiniHoTaskPanelShow(std::string_view place) {
  // That a named place is the open one also proves it was added, so the find below can't miss.
  if (OpenMiniHo() != place || Record(MiniHoOf(place)).done) return;
  std::vector<interface::PanelTask> tasks;
  for (const std::string& thing : miniHos->find(place)->second) {
    tasks.push_back({.name = thing, .hint = {{Thing(place, thing)}}});
  }
  place.starts_with("zz_") ? interface::ButtonMiniHoShow(place, tasks) : interface::DeployMiniHoShow(place, tasks);
}

bool MiniHoHintShow() {
  const std::string place = OpenMiniHo();
  if (place.empty() || Record(MiniHoOf(place)).done) return false;
  Record(MiniHoOf(place)).own.Set("hint_clk", true);
  // The result is dropped: true only says that a small search took the press, even if it had
  // nothing to light up.
  HoHintShow();
  return true;
}

// ---- the end

void DialogHo_Show() {
  if (const std::string place = OpenMiniHo(); !place.empty()) {
    Record(MiniHoOf(place)).done = true;
    PlayAudio(sfx, "aud_ho_win");
    return interface::DialogHoShow("spr_" + GetObjectName(place) + "_win");
  }
  room::Room* scene = room::Current();
  if (!scene || !scene->Name().starts_with("ho_")) return;
  interface::TaskPanelHide();
  interface::ItemPanelHide();
  Call(scene, &room::Room::HoComplete);
  // A scene with a video or an ending of its own takes over from here; the log entry and the
  // reward below are then skipped.
  if (Call(scene, &room::Room::PlayHoVideo) || Call(scene, &room::Room::HoCompleteFunction)) return;
  const std::string name = ShownScene();
  port::LogEvent("win_" + name, port::Usage::Won);
  SetWon(name);
  // The callback owns the lock, so the interface stays locked through the wait until the reward
  // comes up.
  const auto reward = [name, lock = interface::LockShow()] { interface::DialogHoShow("spr_" + name + "_win"); };
  engine::After(TRIUMPH, reward, "cmn_timers");
}

void DialogHo_Hide() {
  if (const std::string place = OpenMiniHo(); !place.empty()) {
    const bool inItem = place.starts_with("inv_");
    // Called while the place is still open, because GetCurrentInv has to name the item; closing
    // comes after.
    CallEventHandler("win_" + MiniHoOf(place), inItem ? GetCurrentInv() : room::GetCurrent());
    return inItem ? LeaveDeployInv() : CloseSubRoom();
  }
  const room::Room* scene = room::Current();
  if (!scene || !scene->Name().starts_with("ho_")) return;
  CallEventHandler("win_" + ShownScene(), scene->Name());
  GotoRoom(scene->exitroom);
}

}  // namespace common_impl
