/*
 * Finds a step that the player can take and shows the way to it when the hint button is pressed.
 * ButtonHint_Click first deals with refusals, cold and searches; then NextStep weighs the undone
 * steps of the chapter's table, and Show turns the chosen record into pointers or an offer to
 * travel. Both rest on FindWay, which works from its arguments alone, so it can be asked how far a
 * step is without showing anything. Records and pointers live per level in `state`; a step without
 * a record from AddHint is passed over.
 */
#include "game/levels/common/mod_common_impl/hint.h"

#include <algorithm>
#include <map>

#include "engine/module.h"
#include "game/interface/int_button_hint/int_button_hint.h"
#include "game/interface/int_dialog/int_dialog.h"
#include "game/interface/int_dialog_hint/int_dialog_hint.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_slider/int_slider.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/interface/flight.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
using namespace engine;

namespace {

constexpr const char *SHOWN = "aud_hint", *POINTER = "aud_hint_circle", *MESSAGE = "aud_hint_txt_sfx",
                     *ITEM = "aud_teleport";
constexpr const char* IN_ITEM = "int_deploy_inv";

struct State {
  std::map<std::string, HintRecord, std::less<>> records;
  std::vector<Object> pointers;
};
PerLevel<State> state;

}  // namespace

// A second record for the same step replaces the first in its place in the map, so a pointer that
// FindHint gave out earlier stays valid and sees the new content.
void AddHint(std::string_view event, HintRecord record) {
  state->records.insert_or_assign(std::string(event), std::move(record));
}

const HintRecord* FindHint(std::string_view event) {
  const auto found = state->records.find(event);
  return found == state->records.end() ? nullptr : &found->second;
}

// ---- the way to a step

namespace {

// `spends` stays false here: being shown a way costs nothing, and the charge is kept for the step
// itself.
Hint PointAt(const std::string& gate) {
  return {.pointers = {gate}, .sounds = {gate.starts_with("inv_") ? ITEM : POINTER}};
}

Hint PointAtExitOf(const std::string& subroom) { return PointAt("obj_int_frame_subroom_button_" + subroom); }

// Both names may be empty. The hint then has no pointers, which DistanceTo takes as a step that is
// not near.
Hint ShowStep(const HintRecord& record, std::vector<std::string> sounds) {
  Hint hint{.sounds = std::move(sounds), .spends = true};
  if (!record.item.empty()) hint.pointers.push_back(record.item);
  if (!record.place.empty()) hint.pointers.push_back(record.place);
  return hint;
}

// Leads one close-up at a time. For a record with zz "zz_shed" and subzz "zz_box", it points at
// zz_gate while nothing is open, at subzz_gate in "zz_shed", and at the item and place in
// "zz_box". In some other close-up it points at the button that leaves it.
Hint FindWayInRoom(const HintRecord& record, const HintPlace& place) {
  const std::string& open = place.subroom;
  if (record.zz.empty()) return open.empty() ? ShowStep(record, {POINTER}) : PointAtExitOf(open);
  // Who is already in the puzzle needs no gate, so the step itself is shown, without a sound.
  if (open.empty()) return place.room.starts_with("mg_") ? ShowStep(record, {}) : PointAt(record.zz_gate);
  const std::string& innermost = record.subzz.empty() ? record.zz : record.subzz;
  if (open == innermost) return ShowStep(record, {SHOWN, POINTER});
  return open == record.zz ? PointAt(record.subzz_gate) : PointAtExitOf(open);
}

}  // namespace

Hint FindWay(const HintRecord& record, const HintPlace& place) {
  // A search or puzzle can be the current room itself; then the player's room equals `zz` and not
  // `room`.
  if (place.room == record.room || place.room == record.zz) return FindWayInRoom(record, place);
  if (record.room != IN_ITEM) return {.sounds = {MESSAGE}, .travel = record.room};
  return place.item == record.zz ? ShowStep(record, {SHOWN, POINTER}) : PointAt(record.zz_gate);
}

// ---- pointers

namespace {

bool IsPlace(const Object& object) {
  const std::string prefix = GetObjectPrefix(object.Name());
  for (const char* place : {"rm", "ho", "mg", "zz", "deploy"}) {
    if (prefix == place) return true;
  }
  return false;
}

// What a pointer hangs under: the place that holds the target, so that it is seen even where the target is not. What
// belongs to the interface carries its pointer itself.
Object HubFor(const Object& target) {
  // The search begins above the target, so a target that is itself a place gets its pointer from
  // the place around it.
  for (Object above = target.Parent(); above; above = above.Parent()) {
    if (IsPlace(above)) return above;
  }
  return target;
}

void ShowPointer(const std::string& name) {
  interface::InventoryShowObject(name);
  const Object arrow = interface::SliderArrowTo(name), target = arrow ? arrow : name;
  const std::string holderName = "obj_hint_" + name;
  // ShowWarmth can come here without HideHints, so a pointer to the same thing may still be up;
  // the holder's name tells, and no second one is made.
  if (!target.InScene() || Object(holderName)) return;
  const Object holder = Create(Kind::Group, holderName, target), hub = HubFor(target);
  holder.SetPosition(target.HitPoint()).SetZ(1000).SetInput(false);
  interface::Rehang(holder, hub);
  Object("anm_hint").Clone("_" + name, holder).SetOn(true).Play();

  // The pointer is full at 0.4, holds until `shown` and is gone 0.4 later, at 2.7 in a close-up
  // and 2.9 elsewhere. Then it deletes itself.
  const double shown = GetObjectPrefix(hub.Name()) == "zz" ? 2.3 : 2.5;
  holder.Animate(Prop::Alpha, {{0, Linear, 0}, {0.4, Linear, 1}, {shown, Linear, 1}, {shown + 0.4, Linear, 0}},
                 [holder] { holder.Delete(); });
  // One that has ended by itself stays in this list until HideHints empties it.
  state->pointers.push_back(holder);
}

}  // namespace

void HideHints() {
  // The list is emptied before the first Delete, so a call that came back here meanwhile would
  // find nothing to delete twice.
  for (const Object& pointer : std::exchange(state->pointers, {})) pointer.Delete();
  interface::DialogHintHide();
}

// ---- the button

namespace {

void SpendCharge() {
  if (auto* button = interface::Loaded<interface::IntButtonHint>()) button->Spend();
}

// Also in a close-up that is shut, or below one that is open.
bool IsWithinReach(const std::string& name) {
  // A record leaves the fields it doesn't need empty, so an empty name must not hold a step back.
  if (name.empty() || interface::HasItem(name)) return true;
  for (Object thing = name; thing; thing = thing.Parent()) {
    // Asked before the state of the place itself, so a shut close-up doesn't count against what
    // lies in it. Only the thing and what is between it and the place must be active and take
    // input.
    if (IsPlace(thing)) return true;
    if (!thing.Active() || !thing.Input()) return false;
  }
  return false;
}

bool CanBeDone(const ProgressEvent& step, const HintRecord& record) {
  const std::string things[] = {record.zz_gate, record.subzz_gate, record.item, record.place};
  return AllDone(step.needs) && AllDone(record.needs) && std::ranges::all_of(things, IsWithinReach);
}

}  // namespace

bool IsDoneByHand(std::string_view place) {
  if (GetObjectPrefix(place) == "grm") return false;
  return std::ranges::any_of(game().progress_names_room, [&](const ProgressEvent& step) {
    if (GetObjectPrefix(step.name) == "dlg") return false;
    const HintRecord* record = IsEventDone(step.name) ? nullptr : FindHint(step.name);
    // An empty `item` means that nothing has to be brought, so a press alone is enough.
    return record && record->item.empty() && record->place == place && CanBeDone(step, *record);
  });
}

namespace {

// The order counts: NextStep compares these values, and the smaller one wins.
enum class Distance { Open, InRoom, Elsewhere, OutOfReach };

// What has nothing to point at comes by itself, or with other steps.
Distance DistanceTo(const HintRecord& record, const HintPlace& place) {
  // A step in another room also ends here, since FindWay then gives a room to travel to and no
  // pointers.
  if (FindWay(record, place).pointers.empty()) return Distance::Elsewhere;
  const std::string open = Or(place.item, place.subroom);
  const bool isOpen = !open.empty() && (open == record.zz || open == record.subzz);
  return isOpen ? Distance::Open : Distance::InRoom;
}

HintPlace PlayerPlace() { return {GetCurrentRoom(), GetCurrentSubRoom(), GetCurrentInv()}; }

// Takes the nearest step, and of equally near ones the first in the table. With Elsewhere, InRoom,
// InRoom in turn, the second is chosen. The first undone step with a record is taken even when it
// is OutOfReach, so null means that no undone step has a record.
const HintRecord* NextStep() {
  const HintPlace place = PlayerPlace();
  const HintRecord* next = nullptr;
  Distance distance = Distance::OutOfReach;
  for (const ProgressEvent& step : game().progress_names_room) {
    const HintRecord* record = IsEventDone(step.name) ? nullptr : FindHint(step.name);
    if (!record) continue;
    const Distance own = CanBeDone(step, *record) ? DistanceTo(*record, place) : Distance::OutOfReach;
    if (next && own >= distance) continue;
    next = record;
    distance = own;
  }
  return next;
}

// The first cloth that is left in a room the player knows.
const HintRecord* NextWarmCloth() {
  for (int cloth = 1; cloth <= 10; ++cloth) {
    const HintRecord* record = FindHint("get_mask_" + std::to_string(cloth));
    if (record && Object(record->place) && IsMapRoomVisited(GetObjectName(record->room))) return record;
  }
  return nullptr;
}

void ShowPointers(const Hint& hint) {
  for (const std::string& target : hint.pointers) ShowPointer(target);
  for (const std::string& sound : hint.sounds) PlayAudio(sfx, sound);
  if (hint.spends) SpendCharge();
}

void Show(const HintRecord& record) {
  CloseNotes();  // what is pointed at may lie below one
  const HintPlace place = PlayerPlace();
  const Hint hint = FindWay(record, place);
  // Not LeaveDeployInv, which could open close-ups again that `hint` was not worked out for.
  if (!place.item.empty() && place.item != record.zz) HideDeployInv();

  // Must be read before HideHints, which takes the offer away.
  const bool offered = interface::IsDialogHintShown();
  HideHints();
  if (hint.travel.empty()) return ShowPointers(hint);
  if (offered) return;  // who doesn't want to go there closes the offer by a second press
  CloseSubRoomAll();
  interface::DialogHintShow(hint.travel);
  for (const std::string& sound : hint.sounds) PlayAudio(sfx, sound);
}

// In the cold nothing else can be done. Without a cloth the thermometer itself ends it.
void ShowWarmth() {
  const HintRecord* cloth = NextWarmCloth();
  cloth ? Show(*cloth) : ShowPointers(PointAt("spr_int_button_thermometer"));
}

// Awards ask whether a search or puzzle was won without help.
void MarkHintUsed() {
  auto& events = Saved().Current().events;
  // Where the room has no such event nothing is marked, so this can be called in any room.
  const auto found = events.find("win_" + GetObjectName(room::GetCurrent()));
  if (found != events.end()) found->second.own.Set("hint_clk", true);
}

// A hint that has nothing to show costs nothing.
void ShowSearchHint() {
  room::Room* scene = room::Current();
  // The room's own hint goes first, and the common one is tried only if that shows nothing.
  if (!Call(scene, &room::Room::HoHintShow) && !HoHintShow()) return PlayWrongApply();
  MarkHintUsed();
  SpendCharge();
  PlayAudio(sfx, POINTER);
}

}  // namespace

void ButtonHint_Click(bool charged) {
  if (!HelpOn(&GamemodeCustom::hint)) {
    return interface::DialogShow(GetGameMode() == GameMode::Hardcore ? "hnt_hardcore" : "hnt_custommode");
  }
  if (!charged) return interface::DialogShow("hnt_not_ready");
  // Cold goes before the search, so that even in a "ho_" room only warmth is pointed at, and no
  // help is marked as used.
  if (IsFreezing()) return ShowWarmth();
  if (room::GetCurrent().starts_with("ho_")) return ShowSearchHint();
  MarkHintUsed();
  if (MiniHoHintShow()) return;
  const HintRecord* next = NextStep();
  next ? Show(*next) : interface::DialogShow("str_dialog_task_story_told");
}

}  // namespace common_impl
