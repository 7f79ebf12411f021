// What the player watches in a room.
#include <algorithm>
#include <memory>
#include <utility>

#include "game/interface/int_dialog_video/int_dialog_video.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

constexpr double COVERED = 1;  // by then a scene hides the room, into which it may fade at its end

// What the player thinks of a scene, if that is written: at once, or when he has come to the room where it leads.
void SayAfter(const std::string& scene, const std::string& room = "") {
  const std::string remark = "bbt_" + scene;
  room.empty() ? Say(remark) : Event("opn_" + GetObjectName(room)).own.Set("remark", remark);
}

}  // namespace

// In each of the three cases end is run or handed on, because EndScene clears inScene_ in it: if
// it were dropped, no further scene of the room could start.
void StoryRoom::SetGoal(const Goal& goal, const Code& end) {
  if (!goal.done.empty()) return interface::KeyTaskDone(goal.done, Or(goal.next, "none"), end);
  goal.next.empty() ? end() : interface::KeyTaskAdd(goal.next, end);
}

void StoryRoom::Due(const std::string& event, const Names& needs, const Code& start) {
  AddHint(event, {.room = Name()});
  // The order of the calls is the order of precedence, since NextScene takes the first scene that
  // is due. Video also relies on the new scene being the last in the list right after this call.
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
        // All this is asked only when the timer fires. Two needs done together may set two timers,
        // and inScene_, set by the first, turns the second away.
        const DueScene* scene = NextScene();
        if (!scene || inScene_ || !IsPlayed()) return;
        inScene_ = true;
        scene->start();
      },
      Root());
}

// The event is set done first, so NextScene no longer finds this scene. If the scene leads
// elsewhere, inScene_ stays set and no other scene starts here meanwhile; otherwise the next one
// waits until SetGoal runs its end.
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
  AddStep(row.event, "", row.changes, {});
  Due(row.event, row.needs, [=, this] { PlayVideo(row); });
  due_.back().hidesRoom = row.inRoom.empty() || !Object(row.inRoom).Within(Root());
}

void StoryRoom::Talk(const TalkRow& row) {
  if (!row.gives.empty()) AddSubscriber(row.event, [=] { interface::InventoryItemAdd(row.gives, row.picture); });
  AddStep(row.event, "", row.changes, [=] { Delete({row.area}); });
  const Code start = [=, this] { StartTalk(row); };
  // Without an area the talk starts by itself when its needs are done. With one it isn't put in
  // due_, and a press on the area starts it.
  if (row.area.empty()) return Due(row.event, row.needs, start);
  AddHint(row.event, {.room = Name(), .place = row.area});
  Object(row.area).OnPress(start);
  HandCursor(row.area, CURSOR_DIALOG_CHARACTER);
}

void StoryRoom::StartTalk(const TalkRow& row) {
  Dialogue talk = row.talk;
  talk.end = [=, this] {
    PlayAudio(sfx, "aud_get_inv_sfx");
    SayAfter(row.event);
    EndScene({.event = row.event, .goal = row.goal, .after = row.after});
  };
  HideDeployInv();
  DialogCharacterStart(talk);
}

void StoryRoom::PlayVideo(const VideoRow& row) {
  StopAllMus();
  Hush();
  HideDeployInv();
  InterfaceSetVisible(false);
  const Object scene = Or(row.inRoom, Or(row.video, row.event));
  engine::Preload(scene);
  // A scene with a document of its own comes over the room only to be played.
  const bool visits = !row.inRoom.empty() && !scene.Within(Root()) && !scene.InScene();

  // The scene running out and the player's skip both call end: the first sets this flag and the
  // second does nothing. It is shared because the timers below outlive this call.
  const auto ended = std::make_shared<bool>(false);
  const auto end = [=, this](bool skipped) {
    if (std::exchange(*ended, true)) return;
    if (visits) scene.Detach();
    for (const std::string& sound : {row.sound, row.voice}) {
      if (skipped) StopAudio(sound, .2);
    }
    EndVideo(row);
  };
  const auto during = [ended](double seconds, const Code& code) {
    // The timers aren't stopped when the scene ends, so they ask first. After a skip at half a
    // second, the Light(true) due at one second would otherwise undo the Light(false) with which
    // EndVideo leaves for another room.
    const auto unlessEnded = [=] {
      if (!*ended) code();
    };
    engine::After(seconds, unlessEnded, "cmn_timers");
  };
  const auto begin = [=, this] {
    during(row.soundDelay, [=] { PlayAudio(sfx, row.sound); });
    during(COVERED, [this] { Light(true); });
    PlayAudio(voc, row.voice);
    if (visits) scene.SetOn(true).Attach(Root().Parent());
    Play(scene.Name())([=] { end(false); });
  };
  // A scene of length 8 may be skipped after 2, one of 20 after 3. With inRoom set, an empty
  // object is handed over, as that scene plays where it stands or where begin attaches it.
  interface::DialogVideoShow({.video = row.inRoom.empty() ? scene : Object(),
                              .begin = begin,
                              .skip = [=] { end(true); },
                              .skipDelay = std::min(3., scene.Length("DoAnim") / 4)});
}

void StoryRoom::EndVideo(const VideoRow& row) {
  interface::DialogVideoHide();
  Light(row.leadsTo.empty());
  // This comes before EndScene, which may change the room: the remark has to be there when the
  // next room opens.
  SayAfter(Or(row.video, row.event), row.leadsTo);
  PlayAudio(mus, row.music);
  Run(row.then, [=, this] { EndScene({row.event, row.goal, row.leadsTo, row.after}); });
}

}  // namespace common_impl
