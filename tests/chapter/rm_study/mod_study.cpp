// What of the interface no chapter uses yet: each thing in the study brings one of its widgets.
#include "engine/bus.h"
#include "game/interface/int_diary/int_diary.h"
#include "game/interface/int_panel_notification/int_panel_notification.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/shared/interface/messages.h"

namespace {

using namespace common_impl;
using engine::Object;

class Study : public StoryRoom {
 public:
  Study() : StoryRoom({}) {}

 private:
  void Story() override {
    Object("obj_study_diary").OnPress([] {
      AddPageDiary(5);
      interface::DiaryShow();
    });
    Notifications();
  }

  static void Notifications() {
    for (const std::string type : {"coin", "achievement"}) {
      Object("obj_study_" + type).OnPress([type] {
        interface::PanelNotificationShow({.type = type, .text = "str_int_panel_notification_" + type});
      });
    }
    engine::Subscribe<interface::Event_PanelNotification_Click>([](const auto& click) {
      if (click.type == "achievement") engine::Send(interface::Event_BonusRoom_Click{"rm_achievements"});
    });
  }
};
REGISTER_MODULE(Study, "assets/levels/testchapter/rm_study/mod_study", "rm_study");

}  // namespace
