/*
 * Runs a room and its close-ups by tables that its rows fill: the steps of each close-up, which
 * one lies in which, what hums and what happens by itself. Init has Story() fill them first;
 * PreOpen then sets light, sound and scenes, Open marks the visit and grants the wishes left for
 * it, and Close silences the room. What is done is asked of the events each time, so gates and
 * hums are worked out anew from them.
 */
#include "game/levels/common/frames/story_room.h"

#include <algorithm>

#include "engine/module.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/gates.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

constexpr double HUM_FADE = .2;
constexpr double SEEN = .6;  // what was done last in a close-up, before it closes

// Every gate of the room, however deep it hangs.
void ForEachGate(const Object& object, const std::function<void(Object, const std::string& prefix)>& code) {
  for (const Object& child : object.Children()) {
    const std::string prefix = GetObjectPrefix(child.Name());
    if (prefix == "gzz" || prefix == "gho" || prefix == "gmg") code(child, prefix);
    ForEachGate(child, code);
  }
}

// The sparkle of "gzz_square_bus" lies beside it, for a gate itself is only seen under the pointer.
Object SparkleOf(const std::string& gate) { return "gfx_" + GetObjectName(gate); }

void DeleteGate(const std::string& gate) { Delete({gate, SparkleOf(gate).Name()}); }

// Leaves visibility alone, for UpdateGameMode sets that by the mode. So a gate that is shut here
// stays shut when the mode makes it visible.
void SetWay(const Object& gate, bool open) {
  gate.SetActive(open).SetInput(open);
  SparkleOf(gate.Name()).SetAlpha(open ? 1 : 0);
}

}  // namespace

void GotoCloseUp(const std::string& room, const std::string& zz) {
  // The wish has to be there before the room opens, for Open takes it.
  LeadToCloseUp(room, zz);
  GotoRoom(room);
}

void LeadToCloseUp(const std::string& room, const std::string& zz) {
  // The same place that the room reads as Kept(): for "rm_square" it is the event "opn_square".
  Event("opn_" + GetObjectName(room)).own.Set("closeup", zz);
}

// ---- the room itself

void StoryRoom::Init() {
  AddSubscriber(
      "update_game_mode_" + ShortName(), [this] { UpdateGameMode(); }, Name());
  Names effects = setting_.effects;
  effects.push_back("obj_" + ShortName() + "_anim");
  RestWhenReduced(Name(), effects);
  AddSubscriber("opn_" + ShortName(), [this] { VisitMapRoom(ShortName()); });
  // Must come before the looks are bound, for the loop below finds the close-ups in steps_, which
  // the rows fill.
  Story();
  BindLooks(Root());
  for (const auto& [zz, steps] : steps_) BindLooks(Object(zz));
}

void StoryRoom::UpdateGameMode() const {
  const bool area = GetGameMode() != GameMode::Custom || HelpOn(&GamemodeCustom::sparkle_area);
  const bool things = GetGameMode() != GameMode::Advanced && HelpOn(&GamemodeCustom::sparkle_ho);
  std::vector<Object> parents{Root()};
  for (const auto& [zz, steps] : steps_) parents.emplace_back(zz);
  TurnChildGfx(parents, things);
  ForEachGate(Root(), [&](const Object& gate, const std::string& prefix) {
    const bool on = prefix == "gho" ? things : area;
    gate.SetVisible(on);
    TurnChildGfx({SparkleOf(gate.Name())}, on);
  });
}

// With what hums in the whole room for good.
Names StoryRoom::Ambience() const {
  Names sounds;
  if (!setting_.ambience.empty()) sounds.push_back(setting_.ambience);
  for (const HumRow& hum : hums_) {
    // Only what has no other sound close by and no end counts as ambience. The rest changes while
    // the room is open and is left to Hear.
    const bool isForGood = hum.channel == env && hum.near.empty() && hum.until.empty();
    if (isForGood && AllDone(hum.since)) sounds.push_back(hum.afar);
  }
  return sounds;
}

bool StoryRoom::IsPlayed() const { return GetCurrentRoom() == Name(); }

void StoryRoom::Light(bool on) const { Root().SetColor(engine::Color::Grey(on ? 1 : 0)); }

void StoryRoom::PreOpen() {
  CallEventHandler("update_game_mode_" + ShortName());
  CollectItemMorphing();
  MorphItemMorphing();
  MaskWarmClothActivate(ShortName());
  HearCold();
  inScene_ = DialogCharacterIsOpen();  // it has waited for who comes back from the credits
  const DueScene* scene = NextScene();
  // Such a scene begins with a dark room, no interface and no hums. In a talk that is still open
  // the light stays as it is.
  const bool hidden = scene && scene->hidesRoom;
  if (!inScene_) Light(!hidden);
  hidden ? InterfaceSetVisible(false) : Hear();
  LookForScene();
}

void StoryRoom::Open() {
  ForEachGate(Root(), [](const Object& gate, const std::string&) { engine::Preload(gate.Data("target")); });
  // Asked before the event is set below, or no visit would ever be the first.
  const bool first = !IsEventDone("opn_" + ShortName());
  if (first && !setting_.begins.empty()) {
    // Set before its handlers are called, so that they find the step done when they ask. The same
    // goes for the opening itself.
    SetEventDone(setting_.begins);
    CallEventHandler(setting_.begins);
  }
  SetEventDone("opn_" + ShortName());
  CallEventHandler("opn_" + ShortName());
  if (first) {
    PlayAudio(mus, setting_.music);
    SetGoal(setting_.goal, {});
    Say("bbt_opn_" + ShortName());
  }
  if (const Object gate = Gate(TakeWish("closeup"))) engine::After(0, [gate] { OpenGate(gate); });
  Say(TakeWish("remark"));
  for (const ClickRow& row : follows_) {
    // A row without needs isn't started from here. One in a close-up only gets its gate opened;
    // one in the room happens right away, once Open is through.
    if (row.needs.empty() || !IsDue(row)) continue;
    engine::After(0, [=, this] { row.zz.empty() ? Happen(row) : OpenGate(Gate(row.zz)); });
  }
}

// What whoever brought the player here has left for him, once.
std::string StoryRoom::TakeWish(const std::string& what) const {
  const std::string wish = Kept().Get<std::string>(what);
  // Cleared as it is read, so the next visit doesn't open the same close-up or make the same
  // remark again.
  if (!wish.empty()) Kept().Set<std::string>(what, "");
  return wish;
}

void StoryRoom::Close() {
  MaskWarmClothStop(ShortName());
  Hush();
  // Who goes on after a scene needs the interface, but not on a trip to the awards.
  if ((inScene_ || NextScene()) && !IsPlayed()) InterfaceSetVisible(true);
}

// ---- close-ups

std::string StoryRoom::ShortName() const { return GetObjectName(Name()); }
OwnValues& StoryRoom::Kept() const { return Event("opn_" + ShortName()).own; }
std::string StoryRoom::Place(const std::string& zz) const { return zz.empty() ? ShortName() : GetObjectName(zz); }
// "zz_bus" in "rm_square" has the gate "gzz_square_bus"; if it lies in "zz_stand", the gate is
// "gzz_stand_bus".
std::string StoryRoom::Gate(const std::string& zz) const {
  const auto outer = outer_.find(zz);
  return "gzz_" + (outer == outer_.end() ? ShortName() : GetObjectName(outer->second)) + "_" + GetObjectName(zz);
}

// Goes from the close-up outwards. With "zz_box" in "zz_shelf", an item counts on the gate of the
// box while the shelf is open, or else on the gate of the shelf in the room. outer_ must not run
// in a circle, here or in IsFinished.
std::string StoryRoom::GateUnder(const std::string& item, const std::string& zz) const {
  if (zz.empty()) return "";
  const auto outer = outer_.find(zz);
  if (outer == outer_.end()) return ApplyObj(item, Gate(zz), In::Room) ? Gate(zz) : "";
  const bool onGate = GetCurrentSubRoom() == outer->second && ApplyObj(item, Gate(zz), In::SubRoom);
  return onGate ? Gate(zz) : GateUnder(item, outer->second);
}

void StoryRoom::Inside(const std::string& zz, const std::string& outer) {
  outer_[zz] = outer;
  // The empty entry makes the close-up known: IsFinished says no to one that isn't in steps_, but
  // takes one with no steps as done when all that lies in it is done.
  steps_[outer];  // which may hold nothing else
  // Closing the inner one may have been the last thing to do in the outer one, which then closes
  // too.
  subroom::Define(zz, {.close = [=, this] { CloseFinished(outer); }});
}

// Its own steps and all close-ups in it must be done, to any depth. A close-up inside needs a row
// or something in it, for an unknown one counts as unfinished and keeps the outer one from ending.
bool StoryRoom::IsFinished(const std::string& zz) const {
  const auto steps = steps_.find(zz);
  const auto isDone = [](const std::string& event) { return IsEventDone(event) || IsGetCollect(event); };
  const auto isEmpty = [&](const auto& inner) { return inner.second != zz || IsFinished(inner.first); };
  return steps != steps_.end() && std::ranges::all_of(steps->second, isDone) && std::ranges::all_of(outer_, isEmpty);
}

void StoryRoom::CloseFinished(const std::string& zz) const {
  if (GetCurrentSubRoom() == zz && IsFinished(zz)) CloseSubRoom();
}

void StoryRoom::CloseSoon(const std::string& zz) {
  if (GetCurrentSubRoom() != zz) return;
  Run(Wait(SEEN), [zz] {
    // Asked again after the wait, for CloseSubRoom names no close-up and another may be open by
    // now.
    if (GetCurrentSubRoom() == zz) CloseSubRoom();
  });
}

void StoryRoom::DeleteFinishedGates(std::string zz) const {
  // Works outwards and stops at the first that isn't finished. The last step in a box on a shelf
  // takes the gate of the box, and that of the shelf only if nothing else is left there.
  while (IsFinished(zz)) {
    DeleteGate(Gate(zz));
    const auto outer = outer_.find(zz);
    if (outer == outer_.end()) return;
    zz = outer->second;
  }
}

// ---- ways to searches and puzzles

void StoryRoom::GateTo(const std::string& event, const std::string& gate, const std::string& from) {
  AddSubscriber(
      event,
      [=] {
        if (IsEventDone(event)) DeleteGate(gate);  // it is told when it is only begun, too
      },
      Name());
  if (from.empty()) return;
  // A won search isn't visited again, and leaving the room, which closes its close-ups as well,
  // must not lead there.
  subroom::Define(from, {.close = [=, this] {
                    if (IsPlayed() && IsFinished(from) && !IsEventDone(event)) GotoRoom(Object(gate).Data("target"));
                  }});
}

void StoryRoom::LeadsTo(const std::string& zz, const std::string& place, const Names& needs) {
  const std::string name = GetObjectName(place), win = "win_" + name;
  // For "ho_yard" in "rm_square" this is "gho_square_yard".
  const std::string gate = "g" + GetObjectPrefix(place) + "_" + ShortName() + "_" + name;
  // True from the last need until the win. Just one of the two gates is open at any time: the
  // close-up's before, the other while this is true, and the close-up's again afterwards if
  // something is left in it.
  const auto waits = [=] { return AllDone(needs) && !IsEventDone(win); };
  const auto showWay = [=, this] {
    SetWay(gate, waits());
    SetWay(Gate(zz), !waits());
  };
  // As a step of the close-up, the win keeps it unfinished, so its gate isn't deleted while the
  // puzzle waits.
  AddStep(win, zz, {}, showWay);
  for (const std::string& need : needs) AddSubscriber(need, showWay, Name());
  GateTo(win, gate);
  subroom::Define(zz, {.close = [=, this] {
                    if (IsPlayed() && waits()) GotoRoom(place);
                  }});
}

// ---- what is heard

void StoryRoom::Hum(const HumRow& row) {
  hums_.push_back(row);
  const Code hear = [this] { Hear(); };
  for (const std::string& event : row.since) AddSubscriber(event, hear, Name());
  AddSubscriber(row.until, hear, Name());
  // Opening and closing the close-up swaps `near` and `afar`, so both have to ask again.
  if (!row.zz.empty()) subroom::Define(row.zz, {.preOpen = hear, .close = hear});
}

// Works out every hum from the events and the open close-ups, with no memory of what played
// before, so any change may simply call it.
void StoryRoom::Hear() const {
  if (!IsPlayed()) return;
  const Names closeUps = subroom::List();
  for (const HumRow& hum : hums_) {
    const bool isNear = std::ranges::find(closeUps, hum.zz) != closeUps.end();
    const bool goesOn = AllDone(hum.since) && !IsEventDone(hum.until);
    // One sound at most: `near` in the close-up, `afar` elsewhere, none before `since` or after
    // `until`. The loop below stops the other one.
    const std::string now = !goesOn ? "" : isNear ? hum.near : hum.afar;
    for (const std::string& sound : {hum.near, hum.afar}) {
      if (sound != now || hum.channel == sfx) StopAudio(sound, HUM_FADE);  // among the effects it would play twice
    }
    PlayAudio(hum.channel, now, true, HUM_FADE);
  }
}

void StoryRoom::Hush(const std::string& until) const {
  for (const HumRow& hum : hums_) {
    // With a step given, only the hums that end with it stop; without one, all do.
    if (!until.empty() && hum.until != until) continue;
    for (const std::string& sound : {hum.near, hum.afar}) StopAudio(sound, HUM_FADE);
  }
}

Action StoryRoom::Hushed(const Action& show) const {
  // Hear brings back only what still goes on, so a hum whose last step was done during `show`
  // stays silent.
  return InTurn({Do([this] { Hush(); }), show, Do([this] { Hear(); })});
}

}  // namespace common_impl
