// The credits, which also close a story: who comes from its last scene has won it.
#include <algorithm>
#include <string>

#include "engine/settings.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;

constexpr int SCREENS = 25, SECOND_TITLE = 16;
constexpr double LATER_SCREEN = 6.8;  // seconds for each of the screens from the third on

class Credits : public room::Room {
 public:
  void Init() override {
    const Object quit("obj_credits_btn_quit");
    interface::HoverButton(quit);
    quit.OnPress([this] { Exit(); });
  }

  void PreOpen() override {
    Root().SetAlpha(1);
    interface::InterfaceSetInput(false);
    interface::WidgetsSetVisible(false);
    PlayAudio(env, "aud_credits_env", true);
    Object("obj_credits_btn_quit").SetAlpha(0).SetInput(false);
    for (int screen = 1; screen <= SCREENS; ++screen) Screen(screen).SetAlpha(0);
    Title(1).SetAlpha(0);
    Title(2).SetAlpha(0);
    screen_ = 2;
    leaving_ = false;
  }

  void Open() override {
    // A damaged save may name the credits.
    returnTo_ = GetCurrentRoom() == Name() ? game().start_room : GetCurrentRoom();
    if (leaving_) return;
    Title(1).SetAlpha(0).AnimateTo(Prop::Alpha, 1, 1);
    Screen(1).Animate(Prop::Alpha, {{0, 0, 0}, {1, 0, 1}, {6, 0, 1}, {7, 0, 0}});
    Screen(2).Animate(Prop::Alpha, {{0, 0, 0}, {7, 0, 0}, {7.5, 0, 1}, {12.5, 0, 1}}, [this] { NextScreen(); });
    const Object quit("obj_credits_btn_quit");
    quit.Animate(Prop::Alpha, {{0, 0, 0}, {4, 0, 0}, {5, 0, 1}}, [=] { quit.SetInput(true); });
    PlayAudio(mus, "aud_credits_mus", true);
    EnvPlay({"aud_menu_env"}, .5);
  }

  void Close() override {
    interface::InterfaceSetInput(true);
    interface::WidgetsSetVisible(true);
    for (int screen = 1; screen <= SCREENS; ++screen) Screen(screen).StopAnimation(Prop::Alpha).SetAlpha(0);
    StopAudio("aud_credits_mus", 1);
    StopAudio("aud_credits_env", .5);
  }

  bool Back() override {
    Exit();
    return true;
  }

 private:
  static Object Screen(int number) { return "obj_credits_screen_" + std::to_string(number); }
  static Object Title(int number) { return "spr_credits_title_" + std::to_string(number); }

  void NextScreen() {
    Screen(screen_).AnimateTo(Prop::Alpha, 0, 1);
    if (++screen_ > SCREENS) {
      leaving_ = true;
      Root().AnimateTo(Prop::Alpha, 0, 2, engine::Linear, [this] { Leave(); });
      return;
    }
    Screen(screen_).Animate(Prop::Alpha, {{0, 0, 0}, {1, 0, 0}, {1.5, 0, 1}, {LATER_SCREEN, 0, 1}},
                            [this] { NextScreen(); });
    if (screen_ == SECOND_TITLE) {
      Title(1).AnimateTo(Prop::Alpha, 0, .5);
      Title(2).SetAlpha(0).AnimateTo(Prop::Alpha, 1, 1);
    }
    if (screen_ == SCREENS) Title(2).AnimateTo(Prop::Alpha, 0, .5);
  }

  // Asked for once, be it before the first words are seen. Who comes from a room goes back when they have faded in.
  void Exit() {
    if (std::exchange(leaving_, true)) return;
    Object quit("obj_credits_btn_quit");
    quit.SetInput(false);
    Screen(screen_).StopAnimation(Prop::Alpha);
    const Object before = Screen(screen_ - 1);
    before.AnimateTo(Prop::Alpha, 0, .5);
    quit.Animate(Prop::Alpha, {{0, 0, 1}, {.5, 0, 1}, {.8, 0, 0}}, [this] { Leave(); });
    PlayAudio(sfx, "aud_click_menu");
  }

  void Leave() {
    StopAllMus();
    if (!StoryEnds()) return GotoRoom(returnTo_.empty() ? "rm_menu" : returnTo_);
    Progress& story = Saved().Current();
    story.gamewin = true;
    story.gamestart = false;
    story.currentroom = game().progress_names_room.back().room;  // to look around in, and find the last toys
    SaveProfiles();
    engine::SaveSettings();
    LevelSwitch("menu");
  }

  // Its last scene leads here, and who comes from a window of options only looks in.
  bool StoryEnds() const {
    if (is_inmenunow() || GetCurrentRoom() != Name()) return false;
    const Story story = Saved().currentprogress;
    return (story == Story::Std && IsEventDone("vid_centralhall_autro")) ||
           (story == Story::Ext && IsEventDone("vid_conferenceroom_autro"));
  }

  int screen_ = 0;  // whose turn it is
  bool leaving_ = false;
  std::string returnTo_;
};
REGISTER_MODULE(Credits, "assets/levels/menu/rm_credits/mod_credits", "rm_credits");

}  // namespace menu
