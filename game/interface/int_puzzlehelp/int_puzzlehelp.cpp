/*
 * Explains a puzzle stage in a panel and lets the player skip the stage after a wait. Show stores
 * the skip action, fits the frame to the text and opens the panel; Reload starts the wait. The
 * timer is the one source for the time left: the dial, the share given to puzzles and the check in
 * Skip are all worked out from it, so the panel can close and open without disturbing the wait.
 */
#include "game/interface/int_puzzlehelp/int_puzzlehelp.h"

#include <algorithm>
#include <numbers>

#include "game/interface/int_dialog/int_dialog.h"
#include "game/shared/interface/frame.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

constexpr double RELOAD_TIME = 15, CLOSE_Y = 80;
constexpr FrameRules FRAME{.w = {.fixed = 496}, .h = {.border = 100, .min = 264, .max = 500}};

Panel Body() { return {.body = "obj_int_puzzlehelp", .easeIn = SlowBoth, .easeOut = SlowBoth}; }

// The wait runs on while the panel is closed.
class IntPuzzleHelp : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Puzzle_Help;

  void Init() override {
    const Object skip("obj_int_puzzlehelp_button_skip"), close("obj_int_puzzlehelp_button_close");
    Hover(skip, "spr_int_puzzlehelp_skip_focus");
    Hover(close, "spr_int_puzzlehelp_close_focus");
    skip.OnPress([this] { Skip(); });
    close.OnPress(PuzzleHelpHide);
    Object("obj_int_puzzlehelp_back").OnPress(PuzzleHelpHide);
    // The two windows meet at x 0, so each half of the dial shows only on its own side while it
    // turns.
    Object("obj_int_puzzlehelp_skip_load_left").SetCrop({-40, -40, 40, 80});
    Object("obj_int_puzzlehelp_skip_load_right").SetCrop({0, -40, 40, 80});
  }

  void Show(const PuzzleHelp& help) {
    skip_ = help.skip;
    const Rect text = Object("txt_int_puzzlehelp_panel").SetText(help.text).Drawn();
    const Vec size = FrameGridSet("int_puzzlehelp_panel", GetParamsForGrid(FRAME, {text.w, text.h}));
    // The close button moves down by half of what the frame has grown beyond its least height: at
    // 364 instead of 264 it stands at 80 + 50 = 130.
    Object("obj_int_puzzlehelp_button_close").SetY(CLOSE_Y + (size.y - FRAME.h.min) / 2);
    // This also guards Skip, which calls skip_ without asking whether there is one.
    Object("obj_int_puzzlehelp_button_skip").SetOn(skip_ && common::HelpOn(&common::GamemodeCustom::skip));
    Root().SetPosition(help.place);
    TurnDial();
    Body().Show();
  }

  bool Back() override {
    // Asked before the hiding, as the answer tells whether there was a panel to close.
    const bool shown = Body().body.Visible();
    PuzzleHelpHide();
    return shown;
  }

  void Reload(double share) {
    // A share of 0.4 gives 6 of the 15 seconds, and GetTime returns 0.4 again at that moment.
    Timer().StartTimer(RELOAD_TIME * share);
    TurnDial();
  }
  static double GetTime() { return Timer().TimerSeconds() / RELOAD_TIME; }

 private:
  static Object Timer() { return "tmr_int_puzzlehelp_reload"; }

  // Its left half empties first. When both have, the button lights up.
  static void TurnDial() {
    constexpr double HALF = RELOAD_TIME / 2, PI = std::numbers::pi;
    // With 10 seconds to run, left is 2.5 and right 7.5: the left half turns from a third of PI to
    // 0 in 2.5 seconds while the right one waits at PI, then that one turns for 7.5. With 5 to
    // run, left is 0 and the right half starts at once from two thirds of PI.
    const double time = Timer().TimerSeconds(), left = std::max(time - HALF, 0.), right = std::min(time, HALF);
    const Object ready("spr_int_puzzlehelp_button_skip_active");
    ready.SetAlpha(0);
    Object("spr_int_puzzlehelp_skip_load_left").SetAngle(PI * left / HALF).AnimateTo(Prop::Angle, 0, left);
    Object("spr_int_puzzlehelp_skip_load_right")
        .Animate(Prop::Angle,
                 {{0, Linear, PI * right / HALF}, {left, Linear, PI * right / HALF}, {left + right, Linear, 0}},
                 [ready] {
                   ready.SetAlpha(1);
                   // The remark that Skip may have shown is no longer true now.
                   DialogHide("str_skip_not_ready");
                 });
  }

  void Skip() const {
    if (GetTime() > 0) return DialogShow("str_skip_not_ready");
    common::PlayAudio(common::sfx, "level1/aud_hint_txt");
    // Awards ask whether the player has done it alone.
    const std::string room = room::GetCurrent();
    // The mark is set before skip_ runs, so it is already there if solving this stage wins the
    // whole room.
    if (room.starts_with("mg_")) common::Event("win_" + common::GetObjectName(room)).own.Set("skip_clk", true);
    skip_();
  }

  Callback skip_;
};
REGISTER_WIDGET(IntPuzzleHelp);

}  // namespace

void PuzzleHelpShow(const PuzzleHelp& help) { Tell(&IntPuzzleHelp::Show, help); }
void PuzzleHelpHide() {
  if (Body().body.Visible()) Body().Hide();
}
void PuzzleHelpReload(double share) { Tell(&IntPuzzleHelp::Reload, share); }
double PuzzleHelpGetTime() { return IntPuzzleHelp::GetTime(); }

}  // namespace interface
