/*
 * Plays a map button that opens under the pointer and closes when it leaves, and sends a message
 * when pressed. Enter and leave both go through Turn with the two animations swapped, so either
 * can take over from the other midway.
 */
#include <string>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"

namespace interface {

using namespace engine;

namespace {

// Unfolds under the pointer and folds again.
class IntButtonMap : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_BtnMap;

  void Init() override {
    for (const Object button : {Object("obj_int_button_map"), Object("spr_int_button_map_button")}) {
      button.OnPress([] { Send(Event_ButtonMap_Click{}); });
      button.OnEnter([this] { Turn(opening_, closing_, common::CURSOR_HAND, "aud_navigate_map_open"); });
      button.OnLeave([this] { Turn(closing_, opening_, common::CURSOR_DEFAULT, "aud_navigate_map_close"); });
    }
  }

 private:
  static constexpr int FRAMES = 24;

  // A map that is half open folds from there.
  void Turn(Object now, Object before, int cursor, const char* sound) {
    engine::ShowCursor(cursor);
    // Must be read before Stop, after which the animation no longer counts as playing. Stopped at
    // frame 10 of 24, the other one starts at 14; with nothing playing it starts at 0.
    const int done = before.Playing() ? before.Frame() : FRAMES;
    rest_.SetAlpha(0);
    before.Stop().SetAlpha(0);
    now.SetAlpha(1).Play("DoAnim", [this] {
      // After folding, closing_ is visible and the resting picture takes its place. After
      // unfolding it is at 0, so the resting picture stays hidden and the open map remains.
      rest_.SetAlpha(closing_.Alpha());
      closing_.SetAlpha(0);
    });
    now.SetFrame(FRAMES - done);
    common::PlayAudio(common::sfx, sound);
  }

  const Object rest_ = "anm_int_button_map_button_focus_1", opening_ = "anm_int_button_map_button_focus_2",
               closing_ = "anm_int_button_map_button_focus_3";
};
REGISTER_WIDGET(IntButtonMap);

}  // namespace
}  // namespace interface
