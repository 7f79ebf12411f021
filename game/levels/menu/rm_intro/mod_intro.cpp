// How the game begins: three logos, each gone with a press or the back key, and the story's first pictures.
#include <string>
#include <vector>

#include "game/interface/int_dialog_video/int_dialog_video.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;

// Runs a chain in which each step starts the next from its own end. Logo fades one logo in, holds
// it, fades it out and calls itself with the next number; after the last one it hands over to
// Video, and End leads on to the menu. next_ holds what the back key does at the current step, so
// each step has to set it anew.
class Intro : public room::Room {
 public:
  void Open() override { Logo(0); }
  bool Back() override {
    // Moved out before the call, since hide clears next_ while it runs.
    const engine::Callback next = std::exchange(next_, {});
    next();
    return true;
  }

 private:
  void Logo(size_t number) {
    static const std::vector<std::string> names{"plim", "yosk", "sound"};
    constexpr double FADE = .8, HOLD = 1.5;
    if (number == names.size()) return Video();

    const Object logo("obj_intro_logo_" + names[number]);
    const auto hide = [=, this] {
      next_ = {};
      // Set to full first, because the back key may come while the logo is still fading in.
      logo.SetInput(false).SetAlpha(1).AnimateTo(Prop::Alpha, 0, FADE, engine::Linear, [=, this] {
        logo.SetActive(false);
        Logo(number + 1);
      });
    };
    logo.OnPress(hide);
    next_ = hide;
    logo.SetActive(true).SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE, engine::Linear, [=] {
      // An animation from 1 to 1 serves as a timer: nothing changes for 1.5 seconds, then hide
      // runs as if the logo had been pressed.
      logo.SetInput(true).AnimateTo(Prop::Alpha, 1, HOLD, engine::Linear, hide);
    });
  }

  void Video() {
    next_ = [this] { End(true); };
    const auto begin = [this] {
      Object("vid_intro_video").Play("DoAnim", [this] { End(false); });
      PlayAudio(sfx, "aud_preintro");
      PlayAudio(voc, "aud_preintro_voc");
    };
    interface::DialogVideoShow(
        {.video = "vid_intro_video", .begin = begin, .skip = [this] { End(true); }, .skipDelay = 0});
  }

  // The video plays on while it fades out, and may end then.
  void End(bool skipped) {
    // The end of the video, the skip button and the back key all lead here, and only the first of
    // them counts.
    if (std::exchange(ended_, true)) return;
    interface::DialogVideoHide();
    // After a skip the sounds would run on without their picture.
    if (skipped) {
      StopAudio("aud_preintro", .3);
      StopAudio("aud_preintro_voc", .3);
    }
    engine::After(
        .6, [] { GotoRoom("rm_menu"); }, "cmn_timers");
  }

  engine::Callback next_;  // what the back key does
  bool ended_ = false;
};
REGISTER_MODULE(Intro, "assets/levels/menu/rm_intro/mod_intro", "rm_intro");

}  // namespace menu
