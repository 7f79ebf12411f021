/*
 * Lets the player look through glasses at a hidden layer of the room, or unrolls a sheet of words
 * where there is nothing to see. Show keeps the room's data, and a press chooses between the two
 * by CanLook. The flags looking_ and unfolded_ hold what is open, so that the next press, or Hide,
 * closes it.
 */
#include "game/interface/int_button_visor/int_button_visor.h"

#include "engine/bus.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

constexpr double SHOW_ANIM_TIME = 0.3;
constexpr const char *BAR = "obj_int_button_visor_panel_1", *SHEET = "spr_int_button_visor_panel_2";

class IntButtonVisor : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Visor;

  void Init() override {
    Object("obj_int_button_visor_clk").OnPress([this] { Press(); });
    Hover("obj_int_button_visor_clk");
    for (const char* area : {"obj_int_button_visor_clk_show", "obj_int_button_visor_exit"}) {
      Object(area).OnPress([this] { Fold(); });
    }
  }

  void Show(const VisorRoom& room) {
    room_ = room;
    Blink();
    Body().Show();
  }

  void Hide() {
    // Both are closed before the panel goes, so the flags are clear when the next room calls Show.
    if (looking_) Look(false);
    if (unfolded_) Fold();
    Body().Hide();
  }

 private:
  static Panel Body() { return {.body = "obj_int_button_visor", .seconds = SHOW_ANIM_TIME, .easeOut = SlowBoth}; }

  // There is something to see if the layer exists in the document and the needed steps are done.
  bool CanLook() const { return Object(room_.layer) && common::AllDone(room_.needs); }

  void Blink() const {
    // Stops once the event is done, though the player may still look again.
    const bool on = CanLook() && !common::IsEventDone(room_.event);
    Object("spr_int_button_visor").SetAlpha(on ? 1 : 0);
    Object("anm_int_button_visor").SetActive(on).SetAlpha(on ? 1 : 0);
  }

  void Press() {
    Send(Event_DeployInv_Close{.covered = true});
    // An open sheet comes first: the press folds it, even if there has meanwhile come to be
    // something to see.
    if (unfolded_) return Fold();
    CanLook() ? Look(!looking_) : Unfold();
  }

  void Look(bool on) {
    looking_ = on;
    Object("obj_int_button_visor_close").SetAlpha(on ? 1 : 0);
    const Object layer(room_.layer);
    // Made transparent and hung in the current room before the fade, so it doesn't flash up.
    if (on) layer.SetAlpha(0).Attach(room::GetCurrent());
    FadeVisible(layer.SetInput(on), on, SHOW_ANIM_TIME);
    // The story goes on at the first look; later ones just fade the layer in and out.
    if (!on || common::IsEventDone(room_.event)) return;
    // Must come before Blink, which asks for this event to know that it should stop.
    common::SetEventDone(room_.event);
    common::CallEventHandler(room_.event);
    Blink();
  }

  // ---- a sheet of words that unrolls from the glasses: first its bar to the side, then the sheet down from it

  void Unfold() {
    // The bar grows for 1 second, then the sheet opens until 1.3. The first word line fades in
    // beside the growing bar from 0.5 to 0.8, the others with the sheet from 1.1 to 1.3.
    constexpr double BAR_TIME = 1, ALL = 1.3;
    unfolded_ = true;
    Lock(ALL);
    common::PlayAudio(common::sfx, "aud_visor_need_scan");
    common::PlayAudio(common::sfx, "aud_visor_menu_show");
    Object("spr_int_button_visor_window_close").SetAlpha(0);
    Object("obj_int_button_visor_ease_in").SetAlpha(1).SetInput(true);
    Object(BAR).Animate(Prop::ScaleX, {{0, Linear, 0}, {BAR_TIME, Linear, 1}});
    Object(SHEET).Animate(Prop::ScaleX, {{0, Linear, 0}, {BAR_TIME, Linear, 0}, {ALL, Linear, 2}});
    FadeWord(1, 0.5, 0.8);
    FadeWord(2, 1.1, ALL);
    FadeWord(3, 1.1, ALL);
    Object("txt_int_button_visor_description_3").SetText("str_int_button_visor_not_description_3");
    SetSheetInput(true);
  }

  static Object Word(int line) { return "txt_int_button_visor_description_" + std::to_string(line); }
  static void FadeWord(int line, double from, double to) {
    // Keys are time, easing and value: the line stays at 0 until `from` and is full at `to`.
    Word(line).Animate(Prop::Alpha, {{0, Linear, 0}, {from, Linear, 0}, {to, Linear, 1}});
  }
  static void SetSheetInput(bool on) {
    for (const char* area : {"obj_int_button_visor_clk_show", "obj_int_button_visor_exit"}) Object(area).SetInput(on);
  }

  void Fold() {
    constexpr double SHEET_TIME = 0.3, ALL = 0.8;
    unfolded_ = false;
    Lock(ALL);
    common::PlayAudio(common::sfx, "aud_visor_menu_hide");
    SetSheetInput(false);
    // Hide can fold the sheet while the words still fade in, so the animation is stopped before
    // the alpha is set, or it would bring them back.
    for (int line = 1; line <= 3; ++line) Word(line).StopAnimation(Prop::Alpha).SetAlpha(0);
    Object(SHEET).Animate(Prop::ScaleX, {{0, Linear, 2}, {SHEET_TIME, Linear, 0}});
    // The reverse order: the bar keeps its width for 0.3 seconds while the sheet closes, then
    // shrinks until 0.8.
    Object(BAR).Animate(Prop::ScaleX, {{0, Linear, 1}, {SHEET_TIME, Linear, 1}, {ALL, Linear, 0}}, [] {
      Object("obj_int_button_visor_ease_in").SetAlpha(0).SetInput(false);
      Object("spr_int_button_visor_window_close").SetAlpha(1);
    });
  }

  VisorRoom room_;
  bool looking_ = false, unfolded_ = false;
};
REGISTER_WIDGET(IntButtonVisor);

}  // namespace

void VisorShow(const VisorRoom& room) { Bring(&IntButtonVisor::Show, room); }
void VisorHide() { Tell(&IntButtonVisor::Hide); }

}  // namespace interface
