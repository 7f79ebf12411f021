#include "game/levels/common/frames/story_room.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/settings.h"
#include "game/interface/int_dialog_video/int_dialog_video.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/effects.h"
#include "game/levels/common/mod_common_impl/gates.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

std::function<void()> Answer(const StoryRoom::RemarkRow& row) {
  return [=] {
    if (!row.text.empty()) ShowBbt(row.text);
    PlayAudio(sfx, row.sound);
    if (row.show) Run(row.show);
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

void DeleteGate(const std::string& gate) { Delete({gate, SparkleOf(gate).Name()}); }

}  // namespace

void GotoCloseUp(const std::string& room, const std::string& zz) {
  Event("opn_" + GetObjectName(room)).own.Set("closeup", zz);
  GotoRoom(room);
}

// ---- the room itself

std::string StoryRoom::ShortName() const { return GetObjectName(Name()); }
std::string StoryRoom::Place(const std::string& zz) const { return zz.empty() ? ShortName() : GetObjectName(zz); }
std::string StoryRoom::Gate(const std::string& zz) const { return "gzz_" + ShortName() + "_" + GetObjectName(zz); }

void StoryRoom::Init() {
  AddSubscriber(
      "update_game_mode_" + ShortName(), [this] { UpdateGameMode(); }, Name());
  AddSubscriber(
      "update_performance_mode_" + ShortName(), [this] { UpdatePerformanceMode(); }, Name());
  AddSubscriber("opn_" + ShortName(), [this] { VisitMapRoom(ShortName()); });
  Story();
}

void StoryRoom::PreOpen() {
  CallEventHandler("update_game_mode_" + ShortName());
  CallEventHandler("update_performance_mode_" + ShortName());
  CollectItemMorphing();
  if (!setting_.ambience.empty()) EnvPlay({setting_.ambience}, .5);
  MaskWarmClothActivate(ShortName());
  if (IsFreezing()) PlayAudio(env, "common/audio/aud_mask_env", true);
}

void StoryRoom::Open() {
  ForEachGate(Root(), [](const Object& gate, const std::string&) { engine::Preload(gate.Data("target")); });
  SetEventDone("opn_" + ShortName());
  CallEventHandler("opn_" + ShortName());
  OpenAskedCloseUp();
}

void StoryRoom::OpenAskedCloseUp() const {
  OwnValues& own = Event("opn_" + ShortName()).own;
  const std::string closeUp = own.Get<std::string>("closeup");
  if (closeUp.empty()) return;
  own.Set<std::string>("closeup", "");
  if (const Object gate = Gate(closeUp)) engine::After(0, [gate] { OpenGate(gate); });
}

void StoryRoom::Close() { MaskWarmClothStop(ShortName()); }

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

void StoryRoom::UpdatePerformanceMode() const {
  const bool full = engine::GetPerformance() == engine::Performance::FullEffects;
  Object("obj_" + ShortName() + "_anim").SetActive(full);
  for (const Object effect : setting_.effects) {
    effect.SetActive(full);
    if (effect.Name().find("fog") != std::string::npos) effect.SetVisible(full);
  }
}

// ---- close-ups

bool StoryRoom::IsFinished(const std::string& zz) const {
  const auto steps = steps_.find(zz);
  const auto isDone = [](const std::string& event) { return IsEventDone(event) || IsGetCollect(event); };
  return steps != steps_.end() && std::ranges::all_of(steps->second, isDone);
}

void StoryRoom::CloseFinished(const std::string& zz) const {
  if (GetCurrentSubRoom() == zz && IsFinished(zz)) CloseSubRoom();
}

HintRecord StoryRoom::HintTo(const std::string& zz, const std::string& place, const std::string& item) const {
  return {.room = Name(), .zz = zz, .zz_gate = zz.empty() ? "" : Gate(zz), .item = item, .place = place};
}

void StoryRoom::Subscribe(const std::string& event, const std::string& zz, const Code& closeUp, const Code& room) {
  if (!zz.empty()) {
    steps_[zz].push_back(event);
    AddSubscriber(event, closeUp, zz);
  }
  AddSubscriber(
      event,
      [=, this] {
        room();
        if (IsFinished(zz)) DeleteGate(Gate(zz));
      },
      Name());
}

void StoryRoom::Finish(const std::string& event, const std::string& zz, const Code& after) const {
  SetEventDone(event);
  CallEventHandler(event);
  CloseFinished(zz);
  after();
}

// ---- the steps

void StoryRoom::PickUp(const PickUpRow& row) {
  const std::string thing = GetObjectName(row.event), place = Place(row.zz);
  const std::string picture = Or(row.picture, "spr_" + place + "_" + thing), item = "inv_" + thing;
  AddHint(row.event, HintTo(row.zz, picture));

  AddSubscriber(row.event, [=] {
    interface::InventoryItemAdd(item, picture);
    row.item();
  });
  Subscribe(row.event, row.zz, {}, [=] {
    Delete({"gfx_" + GetObjectName(picture), picture + "_shadow"});
    Delete(row.gone);
    row.room();
  });
  Object(picture).OnPress([=, this] {
    PlayAudio(sfx, "common/audio/aud_get_inv_sfx");
    Finish(row.event, row.zz, row.after);
  });
  HandCursor(picture);
  if (!row.cools) return;
  subroom::Define(row.zz, {.close = [event = row.event] {
                    if (IsEventDone(event)) MaskMinus(event);
                  }});
}

void StoryRoom::Use(const UseRow& row) {
  const std::string thing = GetObjectName(row.event), where = Place(row.zz);
  const std::string item = Or(row.item, "inv_" + thing), place = Or(row.place, "obj_" + where + "_use_" + thing);
  AddHint(row.event, HintTo(row.zz, place, item));

  if (!row.keepsItem) AddSubscriber(row.event, [=] { interface::InventoryItemRemove(item); });
  Subscribe(row.event, row.zz, row.closeUp, [=] {
    Object(place).Delete();
    Show(row.stays);
    row.room();
  });

  const auto use = [=, this] {
    interface::InventoryItemRemove(item);
    PlayAudio(sfx, row.sound);
    Run(row.show ? row.show : FadeIn(row.stays), [=, this] { Finish(row.event, row.zz, row.after); });
  };
  OnItemDrop(item, [=, this] {
    if (IsEventDone(row.event)) return false;
    const In in = row.zz.empty() ? In::Room : In::SubRoom;
    if (ApplyObj(item, place, in) && AllDone(row.needs) && !IsNoteOpen()) {
      use();
      return true;
    }
    if (row.zz.empty() || !ApplyObj(item, Gate(row.zz), In::Room) || !AllDone(row.gateNeeds)) return false;
    OpenGate(Gate(row.zz));
    return true;
  });
}

void StoryRoom::Remark(const RemarkRow& row) { Object(row.on).OnPress(Answer(row)); }

void StoryRoom::Click(const ClickRow& row) {
  const std::string thing = GetObjectName(row.event), where = Place(row.zz);
  const std::string area = Or(row.area, "obj_" + where + "_clk_" + thing);
  AddHint(row.event, HintTo(row.zz, area));

  Subscribe(row.event, row.zz, row.closeUp, [=] {
    Object(area).Delete();
    row.room();
  });
  const Code early = Answer(row.early);
  Object(area).OnPress([=, this] {
    if (!AllDone(row.needs)) return early();
    PlayAudio(sfx, row.sound);
    Run(row.show, [=, this] { Finish(row.event, row.zz, row.after); });
  });
  HandCursor(area);
}

void StoryRoom::Fragment(const std::string& event, const std::string& zz) {
  const std::string picture = "spr_" + GetObjectName(zz) + "_collect_2";
  steps_[zz].push_back(event);
  AddSubscriber(
      event,
      [=, this] {
        Object(picture).Delete();
        if (IsFinished(zz)) DeleteGate(Gate(zz));
      },
      Name());
  Object(picture).OnPress([=, this] {
    PlayEffectHO(picture, [=, this] {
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

void StoryRoom::WarmCloth(const std::string& hint) {
  const std::string cloth = "spr_" + ShortName() + "_cloth_warm";
  AddHint(hint, HintTo("", cloth));
  Object(cloth).OnPress([this] { WarmClotchGet(Name()); });
  HandCursor(cloth);
}

void StoryRoom::Scene(const std::string& event, const std::string& gate) {
  AddSubscriber(
      event,
      [=] {
        if (IsEventDone(event)) DeleteGate(gate);  // it is told when the scene is only begun, too
      },
      Name());
}

void StoryRoom::PlayVideo(const VideoRow& row) {
  StopAllMus();
  const auto ended = std::make_shared<bool>(false);
  engine::After(
      row.soundDelay,
      [=] {
        if (!*ended && !row.sound.empty()) PlayAudio(sfx, row.sound);
      },
      "cmn_timers");
  PlayAudio(voc, row.voice);
  const std::string video = Or(row.video, row.event);
  const auto end = [=](bool skipped) {
    if (std::exchange(*ended, true)) return;
    interface::DialogVideoHide();
    if (skipped) {
      StopAudio(row.sound, .2);
      StopAudio(row.voice, .2);
    }
    ShowBbt("bbt_" + video);
    SetEventDone(row.event);
    CallEventHandler(row.event);
    PlayAudio(mus, row.music);
    row.after();
  };
  interface::DialogVideoShow({.video = video, .skip = [=] { end(true); }});
  Object(Or(row.inRoom, video)).Play("DoAnim", [=] { end(false); });
}

}  // namespace common_impl
