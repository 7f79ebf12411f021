#include "game/levels/common/frames/story_room.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/module.h"
#include "engine/strings.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_dialog_video/int_dialog_video.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/effects.h"
#include "game/levels/common/mod_common_impl/gates.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

constexpr double HUM_FADE = .2;
constexpr double COVERED = 1;  // by then a scene hides the room, into which it may fade at its end

// `end` comes when the player has read it.
void SetGoal(const StoryRoom::Goal& goal, const StoryRoom::Code& end) {
  if (!goal.done.empty()) return interface::KeyTaskDone(goal.done, Or(goal.next, "none"), end);
  goal.next.empty() ? end() : interface::KeyTaskAdd(goal.next, end);
}

// When the player has come to that room.
void SayIn(const std::string& room, const std::string& remark) {
  Event("opn_" + GetObjectName(room)).own.Set("remark", remark);
}

// What a row says, or when it says nothing of its own, what others would.
StoryRoom::Code Answer(const StoryRoom::RemarkRow& row, const StoryRoom::Code& otherwise) {
  if (row.sound.empty() && !row.show) {
    return row.text.empty() ? otherwise : StoryRoom::Code([text = row.text] { common_impl::Answer(text); });
  }
  return [=] {
    if (!row.text.empty()) ShowBbt(row.text);
    PlayAudio(sfx, row.sound);
    if (row.sound.empty() && !HelpOn(&GamemodeCustom::text)) PlayWrongApply();
    if (row.show) Run(row.show);
  };
}

// What a row shows, and then what it opens.
Action ThenOpen(const Action& show, const StoryRoom::Opening& opens) {
  if (opens.shut.empty()) return show;
  const Action change = Change({opens.shut}, {opens.open});
  return show ? InTurn({show, change}) : change;
}
StoryRoom::Code Opened(const StoryRoom::Opening& opens, const Changes& changes) {
  return [=] {
    Delete({opens.shut});
    Show({opens.open});
    changes();
  };
}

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

void BindLooks(const Object& object) {
  for (const Object& child : object.Children()) {
    if (child.Name().find("_look_") != std::string::npos) child.OnPress([child] { AnswerPress(child); });
    BindLooks(child);
  }
}

void DeleteGate(const std::string& gate) { Delete({gate, SparkleOf(gate).Name()}); }

void SetWay(const Object& gate, bool open) {
  gate.SetActive(open).SetInput(open);
  SparkleOf(gate.Name()).SetAlpha(open ? 1 : 0);
}

}  // namespace

void GotoCloseUp(const std::string& room, const std::string& zz) {
  Event("opn_" + GetObjectName(room)).own.Set("closeup", zz);
  GotoRoom(room);
}

// ---- the room itself

std::string StoryRoom::ShortName() const { return GetObjectName(Name()); }
std::string StoryRoom::Place(const std::string& zz) const { return zz.empty() ? ShortName() : GetObjectName(zz); }
std::string StoryRoom::Gate(const std::string& zz) const {
  const auto outer = outer_.find(zz);
  return "gzz_" + (outer == outer_.end() ? ShortName() : GetObjectName(outer->second)) + "_" + GetObjectName(zz);
}

std::string StoryRoom::GateUnder(const std::string& item, const std::string& zz) const {
  if (zz.empty()) return "";
  const auto outer = outer_.find(zz);
  if (outer == outer_.end()) return ApplyObj(item, Gate(zz), In::Room) ? Gate(zz) : "";
  const bool onGate = GetCurrentSubRoom() == outer->second && ApplyObj(item, Gate(zz), In::SubRoom);
  return onGate ? Gate(zz) : GateUnder(item, outer->second);
}

void StoryRoom::Init() {
  AddSubscriber(
      "update_game_mode_" + ShortName(), [this] { UpdateGameMode(); }, Name());
  Names effects = setting_.effects;
  effects.push_back("obj_" + ShortName() + "_anim");
  RestWhenReduced(Name(), effects);
  AddSubscriber("opn_" + ShortName(), [this] { VisitMapRoom(ShortName()); });
  Story();
  BindLooks(Root());
  for (const auto& [zz, steps] : steps_) BindLooks(Object(zz));
}

// With what hums in the whole room for good.
Names StoryRoom::Ambience() const {
  Names sounds;
  if (!setting_.ambience.empty()) sounds.push_back(setting_.ambience);
  for (const HumRow& hum : hums_) {
    const bool isForGood = hum.channel == env && hum.near.empty() && hum.until.empty();
    if (isForGood && AllDone(hum.since)) sounds.push_back(hum.afar);
  }
  return sounds;
}

void StoryRoom::PreOpen() {
  CallEventHandler("update_game_mode_" + ShortName());
  CollectItemMorphing();
  MorphItemMorphing();
  MaskWarmClothActivate(ShortName());
  if (IsFreezing()) PlayAudio(env, "aud_mask_env", true);
  inScene_ = false;
  const DueScene* scene = NextScene();
  const bool hidden = scene && scene->hidesRoom;
  Light(!hidden);
  hidden ? InterfaceSetVisible(false) : Hear();
  LookForScene();
}

void StoryRoom::Light(bool on) const { Root().SetColor(engine::Color::Grey(on ? 1 : 0)); }

void StoryRoom::Open() {
  ForEachGate(Root(), [](const Object& gate, const std::string&) { engine::Preload(gate.Data("target")); });
  const bool first = !IsEventDone("opn_" + ShortName());
  SetEventDone("opn_" + ShortName());
  CallEventHandler("opn_" + ShortName());
  if (first) SetGoal(setting_.goal, {});
  if (const Object gate = Gate(TakeWish("closeup"))) engine::After(0, [gate] { OpenGate(gate); });
  if (const std::string remark = TakeWish("remark"); !remark.empty()) ShowBbt(remark);
  for (const FollowRow& row : follows_) {
    if (row.needs.empty() || !IsDue(row)) continue;
    engine::After(0, [=, this] { row.zz.empty() ? Begin(row) : OpenGate(Gate(row.zz)); });
  }
}

// What whoever brought the player here has left for him, once.
std::string StoryRoom::TakeWish(const std::string& what) const {
  OwnValues& own = Event("opn_" + ShortName()).own;
  const std::string wish = own.Get<std::string>(what);
  if (!wish.empty()) own.Set<std::string>(what, "");
  return wish;
}

void StoryRoom::Close() {
  MaskWarmClothStop(ShortName());
  Hush();
  // Who goes on after a scene needs the interface, but not on a trip to the awards.
  if ((inScene_ || NextScene()) && GetCurrentRoom() != Name()) InterfaceSetVisible(true);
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

// ---- close-ups

void StoryRoom::Inside(const std::string& zz, const std::string& outer) {
  outer_[zz] = outer;
  steps_[outer];  // which may hold nothing else
  subroom::Define(zz, {.close = [=, this] { CloseFinished(outer); }});
}

bool StoryRoom::IsFinished(const std::string& zz) const {
  const auto steps = steps_.find(zz);
  const auto isDone = [](const std::string& event) { return IsEventDone(event) || IsGetCollect(event); };
  const auto isEmpty = [&](const auto& inner) { return inner.second != zz || IsFinished(inner.first); };
  return steps != steps_.end() && std::ranges::all_of(steps->second, isDone) && std::ranges::all_of(outer_, isEmpty);
}

void StoryRoom::CloseFinished(const std::string& zz) const {
  if (GetCurrentSubRoom() == zz && IsFinished(zz)) CloseSubRoom();
}

void StoryRoom::DeleteFinishedGates(std::string zz) const {
  while (IsFinished(zz)) {
    DeleteGate(Gate(zz));
    const auto outer = outer_.find(zz);
    if (outer == outer_.end()) return;
    zz = outer->second;
  }
}

HintRecord StoryRoom::HintTo(const std::string& zz, const std::string& place, const std::string& item) const {
  if (const auto outer = outer_.find(zz); outer != outer_.end()) {
    return {.room = Name(),
            .zz = outer->second,
            .zz_gate = Gate(outer->second),
            .subzz = zz,
            .subzz_gate = Gate(zz),
            .item = item,
            .place = place};
  }
  return {.room = Name(), .zz = zz, .zz_gate = zz.empty() ? "" : Gate(zz), .item = item, .place = place};
}

void StoryRoom::Subscribe(const std::string& event, const std::string& zz, const Code& changes, const Code& afar) {
  if (!zz.empty()) {
    steps_[zz].push_back(event);
    AddSubscriber(event, changes, zz);
  }
  AddSubscriber(
      event,
      [=, this] {
        if (zz.empty()) changes();
        afar();
        DeleteFinishedGates(zz);
      },
      Name());
}

void StoryRoom::Finish(const Done& done) const {
  SetEventDone(done.event);
  CallEventHandler(done.event);
  if (!done.brings.empty() && !IsEventDone(done.brings)) pickUps_.at(done.brings)();
  if (done.closes && GetCurrentSubRoom() == done.zz) CloseSubRoom();
  CloseFinished(done.zz);
  if (done.cools && done.zz.empty()) MaskMinus(done.event);
  done.after();
}

void StoryRoom::CoolsAfter(const std::string& zz, const std::string& event) const {
  subroom::Define(zz, {.close = [event] {
                    if (IsEventDone(event)) MaskMinus(event);
                  }});
}

// ---- the steps

void StoryRoom::PickUp(const PickUpRow& row) {
  const std::string thing = GetObjectName(row.event), place = Place(row.zz);
  const std::string picture = Or(row.picture, "spr_" + place + "_" + thing), item = Or(row.item, "inv_" + thing);
  AddHint(row.event, HintTo(row.zz, picture));

  if (!row.item.empty()) AddItemPart(item, row.event);
  AddSubscriber(row.event, [=] {
    interface::InventoryItemAdd(item, picture, {}, row.flies);
    row.items();
  });
  Subscribe(row.event, row.zz, row.changes, [=] {
    Delete({"gfx_" + GetObjectName(picture), picture + "_shadow"});
    Delete(row.gone);
    row.afar();
  });
  pickUps_[row.event] = [=, this] {
    PlayAudio(sfx, "aud_get_inv_sfx");
    Finish({.event = row.event, .zz = row.zz, .brings = row.brings, .cools = row.cools, .after = row.after});
  };
  Object(picture).OnPress(pickUps_[row.event]);
  HandCursor(picture);
  if (row.cools) CoolsAfter(row.zz, row.event);
}

void StoryRoom::Use(const UseRow& row) {
  const std::string thing = GetObjectName(row.event), where = Place(row.zz);
  const std::string item = Or(row.item, "inv_" + thing), place = Or(row.place, "obj_" + where + "_use_" + thing);
  AddHint(row.event, HintTo(row.zz, place, item));
  usedAt_[place].push_back(row.event);
  if (!Object(place).GetHandlers().press) Remark({.on = place});

  const bool keepsItem = row.keepsItem || !row.errand.empty();
  if (!keepsItem) AddSubscriber(row.event, [=] { interface::InventoryItemRemove(item); });
  const Object stands("spr_" + where + "_elf");  // when he is done; once he flies back he isn't the scene's any more
  const auto changes = [=, this] {
    if (!row.errand.empty()) {
      Delete({row.errand});
      if (stands.Within(row.zz.empty() ? Root() : Object(row.zz))) stands.Delete();
    }
    Opened(row.opens, row.changes)();
  };
  Subscribe(row.event, row.zz, changes, [=, this] {
    if (AllDone(usedAt_.at(place))) Object(place).Delete();
    Show(row.stays);
    row.afar();
  });
  if (row.cools) CoolsAfter(row.zz, row.event);

  Action show = ThenOpen(row.show ? row.show : FadeIn(row.stays), row.opens);
  if (!row.errand.empty()) {
    show = InTurn({show, Play(row.errand), Do([=] {
                     stands.SetAlpha(1);
                     interface::InventoryItemAdd(item, stands ? stands : Object(row.errand));
                     const std::string welcome = "bbt_" + row.errand;
                     if (engine::HasString(StoryText(welcome))) ShowBbt(welcome);
                   })});
  }
  if (row.keepsItem) {  // while it is seen at work, its slot is empty
    show = InTurn(
        {Do([item] { Hide({item}); }), show, Do([item] { Object(item).AnimateTo(engine::Prop::Alpha, 1, .3); })});
  }
  const auto use = [=, this] {
    interface::BBTHide();  // it may say what is missing
    if (!row.keepsItem) interface::InventoryItemRemove(item);
    PlayAudio(sfx, row.sound);
    Hush(row.event);
    Run(show, [=, this] { Finish({row.event, row.zz, row.brings, row.cools, row.closes, row.after}); });
  };
  Names all = row.needs;
  all.insert(all.end(), row.inside.begin(), row.inside.end());
  OnItemDrop(item, [=, this] {
    if (IsEventDone(row.event)) return false;
    const In in = row.zz.empty() ? In::Room : In::SubRoom;
    const bool onPlace = ApplyObj(item, place, in) && !IsNoteOpen();
    if (onPlace && AllDone(all)) {
      use();
      return true;
    }
    const std::string gate = GateUnder(item, row.zz);
    if (!gate.empty() && AllDone(row.needs)) {
      OpenGate(gate);
      return true;
    }
    if (onPlace || !gate.empty()) RefuseItem([=] { AnswerEarly(where, onPlace ? all : row.needs); });
    return false;
  });
}

void StoryRoom::Almost(const std::string& item, const std::string& zz, const std::string& place,
                       const std::string& text) {
  OnItemDrop(item, [=, this] {
    if (ApplyObj(item, place, In::SubRoom) || !GateUnder(item, zz).empty()) RefuseItem([=] { Answer(text); });
    return false;
  });
}

void StoryRoom::PartSet(const PartSetRow& row) {
  Names steps;
  for (const UseRow& part : row.parts) steps.push_back(part.event);
  for (UseRow part : row.parts) {
    part.zz = row.zz;
    if (part.place.empty()) part.place = row.place;
    const Action comes = part.show ? part.show : FadeIn(part.stays);
    const auto isLast = [steps, event = part.event] {
      return std::ranges::all_of(steps, [&](const std::string& step) { return step == event || IsEventDone(step); });
    };
    const Action show = ThenOpen(row.show, row.opens);
    part.show = InTurn({comes, [=](engine::Callback end) {
                          if (!isLast()) return end();
                          PlayAudio(sfx, row.sound);
                          show ? show(std::move(end)) : end();
                        }});
    part.changes = {.also = [steps, own = part.changes, all = Opened(row.opens, row.changes)] {
      own();
      if (AllDone(steps)) all();
    }};
    part.afar = {.also = [steps, own = part.afar, all = row.afar] {
      own();
      if (AllDone(steps)) all();
    }};
    part.after = [=, own = part.after] {
      own();
      if (!AllDone(steps)) return;
      if (row.closes && GetCurrentSubRoom() == row.zz) CloseSubRoom();
      row.after();
    };
    Use(part);
  }
}

void StoryRoom::Remark(const RemarkRow& row) {
  Object(row.on).OnPress(Answer(row, [place = row.on] { AnswerPress(place); }));
}

void StoryRoom::Click(const ClickRow& row) {
  const std::string thing = GetObjectName(row.event), where = Place(row.zz);
  const std::string area = Or(row.area, "obj_" + where + "_clk_" + thing);
  AddHint(row.event, HintTo(row.zz, area));

  Subscribe(row.event, row.zz, Opened(row.opens, row.changes), [=] {
    Object(area).Delete();
    row.afar();
  });
  if (row.cools) CoolsAfter(row.zz, row.event);
  const Code early = Answer(row.early, [=] { AnswerEarly(where, row.needs); });
  Object(area).OnPress([=, this] {
    if (!AllDone(row.needs)) return early();
    PlayAudio(sfx, row.sound);
    Run(ThenOpen(row.show, row.opens), [=, this] {
      Finish({row.event, row.zz, row.brings, row.cools, row.closes, row.after});
    });
  });
  HandCursor(area);
}

void StoryRoom::Follow(const FollowRow& row) {
  follows_.push_back(row);
  Subscribe(row.event, row.zz, Opened(row.opens, row.changes), row.afar);
  if (row.zz.empty()) return;
  subroom::Define(row.zz, {.open = [=, this] {
                    if (IsDue(row)) Begin(row);
                  }});
}

bool StoryRoom::IsDue(const FollowRow& row) { return AllDone(row.needs) && !IsEventDone(row.event); }

void StoryRoom::Begin(const FollowRow& row) const {
  PlayAudio(sfx, row.sound);
  Run(ThenOpen(row.show, row.opens), [=, this] { Finish({.event = row.event, .zz = row.zz, .after = row.after}); });
}

void StoryRoom::Hum(const HumRow& row) {
  hums_.push_back(row);
  const Code hear = [this] { Hear(); };
  for (const std::string& event : row.since) AddSubscriber(event, hear, Name());
  AddSubscriber(row.until, hear, Name());
  if (!row.zz.empty()) subroom::Define(row.zz, {.preOpen = hear, .close = hear});
}

void StoryRoom::Hear() const {
  if (GetCurrentRoom() != Name()) return;  // a close-up also closes when the player leaves
  const Names closeUps = subroom::List();
  for (const HumRow& hum : hums_) {
    const bool isNear = std::ranges::find(closeUps, hum.zz) != closeUps.end();
    const bool goesOn = AllDone(hum.since) && !IsEventDone(hum.until);
    const std::string now = !goesOn ? "" : isNear ? hum.near : hum.afar;
    for (const std::string& sound : {hum.near, hum.afar}) {
      if (sound != now || hum.channel == sfx) StopAudio(sound, HUM_FADE);  // among the effects it would play twice
    }
    PlayAudio(hum.channel, now, true, HUM_FADE);
  }
}

void StoryRoom::Hush(const std::string& until) const {
  for (const HumRow& hum : hums_) {
    if (!until.empty() && hum.until != until) continue;
    for (const std::string& sound : {hum.near, hum.afar}) StopAudio(sound, HUM_FADE);
  }
}

Action StoryRoom::Hushed(const Action& show) const {
  return InTurn({Do([this] { Hush(); }), show, Do([this] { Hear(); })});
}

void StoryRoom::Other(const std::string& event, const std::string& zz, const Changes& changes, const Changes& afar) {
  // Of a puzzle or search it is also told, after a load, that it is only begun.
  const auto once = [=](const Code& code) -> Code {
    return [=] {
      if (IsEventDone(event)) code();
    };
  };
  Subscribe(event, zz, once(changes), once(afar));
  // Whoever does the step doesn't know what else is in the close-up.
  if (zz.empty()) return;
  AddSubscriber(
      event, [=, this] { engine::After(0, [=, this] { CloseFinished(zz); }); }, zz);
}

void StoryRoom::Fragment(const std::string& event, const std::string& zz, const std::string& named) {
  const std::string place = "spr_" + GetObjectName(zz), own = place + "_" + GetObjectName(event);
  const std::string picture = Or(named, Object(own) ? own : place + "_collect_2");
  Subscribe(event, zz, {}, [=] { Object(picture).Delete(); });
  Object(picture).OnPress([=, this] {
    // Whatever began meanwhile would stand still in the closed close-up, and never end.
    const Action flies = [=](engine::Callback end) { PlayEffectHO(picture, std::move(end)); };
    Run(flies, [=, this] {
      GetCollectDone(event);
      CallEventHandler(event);
      CloseFinished(zz);
    });
  });
  HandCursor(picture);
}

void StoryRoom::Collectible(const std::string& event) {
  const std::string picture = "spr_" + ShortName() + "_collect_item";
  AddSubscriber(
      event, [this] { Object("obj_" + ShortName() + "_collect").Delete(); }, Name());
  Object(picture).OnPress([=] { GetCollectItem(event); });
  HandCursor(picture);
}

void StoryRoom::MorphItem(const std::string& event, const std::string& number) {
  const std::string group = "obj_" + ShortName() + "_morph" + number,
                    area = "obj_" + ShortName() + "_get_morph" + number;
  AddSubscriber(
      event, [=] { Object(group).Delete(); }, Name());
  Object(area).OnPress([=] { GetMorphItem(event, number); });
  HandCursor(area);
}

void StoryRoom::WarmCloth(const std::string& hint) {
  const std::string cloth = "spr_" + ShortName() + "_cloth_warm";
  AddHint(hint, HintTo("", cloth));
  Object(cloth).OnPress([this] { WarmClotchGet(Name()); });
  HandCursor(cloth);
}

// ---- ways to searches and puzzles

void StoryRoom::Scene(const std::string& event, const std::string& gate, const std::string& from) {
  AddSubscriber(
      event,
      [=] {
        if (IsEventDone(event)) DeleteGate(gate);  // it is told when the scene is only begun, too
      },
      Name());
  if (from.empty()) return;
  subroom::Define(from, {.close = [=, this] {
                    const bool stays = GetCurrentRoom() == Name();  // it also closes when the player leaves
                    if (stays && IsFinished(from) && !IsEventDone(event)) GotoRoom(Object(gate).Data("target"));
                  }});
}

void StoryRoom::LeadsTo(const std::string& zz, const std::string& scene, const Names& needs) {
  const std::string name = GetObjectName(scene), win = "win_" + name;
  const std::string gate = "g" + GetObjectPrefix(scene) + "_" + ShortName() + "_" + name;
  const auto waits = [=] { return AllDone(needs) && !IsEventDone(win); };
  const auto showWay = [=, this] {
    SetWay(gate, waits());
    SetWay(Gate(zz), !waits());
  };
  Subscribe(win, zz, {}, showWay);
  for (const std::string& need : needs) AddSubscriber(need, showWay, Name());
  Scene(win, gate);
  subroom::Define(zz, {.close = [=, this] {
                    const bool stays = GetCurrentRoom() == Name();  // it also closes when the player leaves
                    if (stays && waits()) GotoRoom(scene);
                  }});
}

// ---- scenes of the story

void StoryRoom::Due(const std::string& event, const Names& needs, const Code& start) {
  due_.push_back({event, needs, start});
  for (const std::string& need : needs) {
    AddSubscriber(
        need, [this] { LookForScene(); }, Name());
  }
}

const StoryRoom::DueScene* StoryRoom::NextScene() const {
  const auto isDue = [](const DueScene& scene) { return !IsEventDone(scene.event) && AllDone(scene.needs); };
  const auto scene = std::ranges::find_if(due_, isDue);
  return scene == due_.end() ? nullptr : &*scene;
}

// The room's own time stands still while something lies over it, so a scene that is due then waits.
void StoryRoom::LookForScene() {
  if (due_.empty()) return;
  engine::After(
      .001,
      [this] {
        const DueScene* scene = NextScene();
        if (!scene || inScene_ || GetCurrentRoom() != Name()) return;
        inScene_ = true;
        scene->start();
      },
      Root());
}

void StoryRoom::EndScene(const Ending& ending) {
  SetEventDone(ending.event);
  CallEventHandler(ending.event);
  ending.after();
  if (!ending.leadsTo.empty()) return GotoRoom(ending.leadsTo);
  Hear();
  if (!NextScene()) InterfaceSetVisible(true);
  SetGoal(ending.goal, [this] {
    inScene_ = false;
    LookForScene();
  });
}

void StoryRoom::Video(const VideoRow& row) {
  AddHint(row.event, {.room = Name()});
  Subscribe(row.event, "", row.changes, {});
  Due(row.event, row.needs, [=, this] { PlayVideo(row); });
  due_.back().hidesRoom = row.inRoom.empty() || !Object(row.inRoom).Within(Root());
}

void StoryRoom::Talk(const TalkRow& row) {
  AddHint(row.event, {.room = Name()});
  Subscribe(row.event, "", row.changes, {});
  Due(row.event, row.needs, [=, this] { StartTalk(row); });
}

void StoryRoom::StartTalk(const TalkRow& row) {
  Dialogue talk = row.talk;
  talk.end = [=, this] { EndScene({.event = row.event, .goal = row.goal, .after = row.after}); };
  HideDeployInv();
  DialogCharacterStart(talk);
}

void StoryRoom::PlayVideo(const VideoRow& row) {
  StopAllMus();
  Hush();
  HideDeployInv();
  InterfaceSetVisible(false);
  const std::string video = Or(row.video, row.event);
  const Object scene = Or(row.inRoom, video);
  engine::Preload(scene);
  // A scene with a document of its own comes over the room only to be played.
  const bool visits = !row.inRoom.empty() && !scene.Within(Root()) && !scene.InScene();
  const auto ended = std::make_shared<bool>(false);
  const auto end = [=, this](bool skipped) {
    if (std::exchange(*ended, true)) return;
    interface::DialogVideoHide();
    if (visits) scene.Detach();
    Light(row.leadsTo.empty());
    if (skipped) {
      StopAudio(row.sound, .2);
      StopAudio(row.voice, .2);
    }
    const std::string remark = "bbt_" + video;
    if (engine::HasString(StoryText(remark))) row.leadsTo.empty() ? ShowBbt(remark) : SayIn(row.leadsTo, remark);
    PlayAudio(mus, row.music);
    Run(row.then, [=, this] { EndScene({row.event, row.goal, row.leadsTo, row.after}); });
  };
  const auto begin = [=, this] {
    engine::After(
        row.soundDelay,
        [=] {
          if (!*ended && !row.sound.empty()) PlayAudio(sfx, row.sound);
        },
        "cmn_timers");
    PlayAudio(voc, row.voice);
    if (visits) scene.SetOn(true).Attach(Root().Parent());
    engine::After(
        COVERED,
        [=, this] {
          if (!*ended) Light(true);
        },
        "cmn_timers");
    Play(scene.Name())([=] { end(false); });
  };
  interface::DialogVideoShow({.video = row.inRoom.empty() ? scene : Object(),
                              .begin = begin,
                              .skip = [=] { end(true); },
                              .skipDelay = std::min(3., scene.Length("DoAnim") / 4)});
}

}  // namespace common_impl
