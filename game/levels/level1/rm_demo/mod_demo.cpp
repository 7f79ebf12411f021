// Between the chapters: who comes here, from the list of rooms for those who test the game, goes on to chapter 2.
#include "engine/cursor.h"
#include "engine/settings.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_room/mod_room.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

namespace {

// Cursor and glow change together. Without full effects a plain picture takes the place of the
// animation.
void Light(bool on) {
  engine::ShowCursor(on ? CURSOR_HAND : CURSOR_DEFAULT);
  interface::HoverFade(
      engine::GetPerformance() == engine::Performance::FullEffects ? "anm_demo_ok_focus" : "spr_demo_ok_focus", on);
}

// Leads on by itself, as Open already calls NextChapter; the button goes to the menu instead.
class Demo : public room::Room {
 public:
  void Init() override {
    const Object button("btn_demo_buttons");
    button.OnEnter([] { Light(true); });
    button.OnLeave([] { Light(false); });
    button.OnPress([] {
      // Profiles and settings are saved before the switch leaves this level.
      SaveProfiles();
      engine::SaveSettings();
      LevelSwitch("menu");
    });
    RestWhenReduced(Name(), {"obj_demo_anims"});
  }

  void PreOpen() override {
    Root().SetColor({0, 0, 0});
    InterfaceSetVisible(false);
    // Input is off from here until Open, so the interface takes no presses while the room is
    // getting ready. Open gives back the input but doesn't make the interface visible again.
    interface::InterfaceSetInput(false);
  }

  void Open() override {
    interface::InterfaceSetInput(true);  // chapter 2 has the same interface
    NextChapter("level2");
  }

  void PreClose() override {
    StopAudio("aud_credits_mus", 1);
    StopAudio("aud_hall_env", .5);
  }
};
REGISTER_MODULE(Demo, "assets/levels/level1/rm_demo/mod_demo", "rm_demo");

}  // namespace
}  // namespace level1
