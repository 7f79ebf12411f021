// What of the interface no chapter uses yet: each thing in the study brings one of its widgets.
#include "engine/bus.h"
#include "game/interface/int_button_phone/int_button_phone.h"
#include "game/interface/int_button_visor/int_button_visor.h"
#include "game/interface/int_dialog_story/int_dialog_story.h"
#include "game/interface/int_diary/int_diary.h"
#include "game/interface/int_loupe/int_loupe.h"
#include "game/interface/int_panel_notification/int_panel_notification.h"
#include "game/interface/int_puzzlehelp/int_puzzlehelp.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/shared/interface/messages.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"

namespace {

using namespace common_impl;
using engine::Object;

// Wires each object of the study to one widget of the interface. A press on the portrait walks
// through these lines, the numbers lead to two phone calls, and the rings open a help window whose
// skip turns one ring. The visor is shown with the room and needs the event that the second call
// sets. Notices go through one helper, and a click on one kind of notice leads to another room.
const char* const STORY[] = {"str_int_dialog_story_elf", "It was the smallest lamp I had ever seen, and it was afraid.",
                             "So I stayed. Somebody has to."};

// The two counters live in the room object, so the callbacks that use them hold a pointer to it.
// The helpers without such state are static.
class Study : public StoryRoom {
 public:
  Study() : StoryRoom({}) {}

  void Open() override {
    StoryRoom::Open();
    interface::VisorShow({.layer = "rm_study_visor", .event = "clk_visor_study", .needs = {"clk_study_numbers"}});
  }
  void PreClose() override { interface::VisorHide(); }

 private:
  void Story() override {
    Object("obj_study_diary").OnPress([] {
      AddPageDiary(5);
      interface::DiaryShow();
    });
    Notifications();
    // The first call's talk is CallBack, which rings a second time instead of setting the event
    // itself.
    Object("obj_study_numbers").OnPress([] { interface::PhoneRing({.talk = CallBack}); });
    Object("obj_study_portrait").OnPress([this] {
      // Starting from 0 again lets a press tell the whole story anew, even if the last telling
      // stopped halfway.
      told_ = 0;
      TellStory();
    });
    Object("obj_study_rings").OnPress([this] {
      interface::PuzzleHelpShow({.text = "str_int_puzzlehelp_example", .skip = [this] { TurnRing(); }});
    });
    interface::PuzzleHelpReload(1);
    GateTo("win_drawer", "gho_study_drawer");
    for (const char* point : {"clk_study_point_1", "clk_study_point_2"}) {
      AddHint(point, {.room = Name(), .place = "obj_int_button_apparat"});
    }
    interface::LoupeAdd({.room = Name(),
                         .points = 2,
                         .found = [] { Notify("coin"); },
                         .secrets = {{"win_clock", [] { common::GotoRoom("mg_clock"); }}}});
  }

  static void Notify(const std::string& type) {
    interface::PanelNotificationShow({.type = type, .text = "str_int_panel_notification_" + type});
  }

  void TellStory() {
    // With three lines, told_ is 0, 1 and 2 for the lines shown, and the call that finds 3 hides
    // the dialog. This test must come before STORY is read.
    if (told_ == std::size(STORY)) return interface::DialogStoryHide();
    // The index goes up as the line is read, so the next call already finds the following one.
    interface::DialogStoryShow(
        {.portrait = "spr_dialog_story_elf", .text = STORY[told_++], .next = [this] { TellStory(); }, .skipDelay = 1});
  }

  // Somebody has called, and wants to be called at home.
  static void CallBack() {
    interface::PhoneRing({.talk =
                              [] {
                                common::SetEventDone("clk_study_numbers");
                                Notify("coin");
                              },
                          .contact = "home",
                          .contacts = {"police", "store"}});
  }

  // The first ring that isn't right turns upright.
  void TurnRing() {
    // After the third ring a skip does nothing, and the help window stays.
    if (ring_ == 3) return;
    interface::PuzzleHelpHide();
    interface::PuzzleHelpReload(1);
    // The count goes up before it is used, so the names run from spr_study_ring_1 to
    // spr_study_ring_3.
    const std::string ring = "spr_study_ring_" + std::to_string(++ring_);
    // The turn begins at the angle the ring has now, so it doesn't jump.
    Run(Move(ring, engine::Prop::Angle, {{0, engine::SlowBoth, Object(ring).Angle()}, {1, engine::SlowBoth, 0}}));
  }

  static void Notifications() {
    for (const std::string type : {"coin", "achievement"}) {
      // Each handler keeps its own copy of the type, as the loop variable is gone when the press
      // comes.
      Object("obj_study_" + type).OnPress([type] { Notify(type); });
    }
    engine::Subscribe<interface::Event_PanelNotification_Click>([](const auto& click) {
      // A click on a coin notice is ignored here.
      if (click.type == "achievement") common::GotoRoom("rm_gallery");
    });
  }

  size_t told_ = 0;
  int ring_ = 0;
};
REGISTER_MODULE(Study, "assets/levels/testchapter/rm_study/mod_study", "rm_study");

}  // namespace
