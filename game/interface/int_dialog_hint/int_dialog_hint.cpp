/*
 * Shows a small picture and the name of a room in a box, and takes the player to that room when
 * the picture or its frame is pressed. room_ holds both the target and the state: it is filled by
 * Show, emptied by Hide, and counts as closed when empty. Show therefore needs a room name that
 * isn't empty.
 */
#include "game/interface/int_dialog_hint/int_dialog_hint.h"

#include "engine/cursor.h"
#include "engine/settings.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"

namespace interface {

using namespace engine;

namespace {

class IntDialogHint : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Dialog_Hint;

  void Init() override {
    const Object picture("obj_int_dialog_hint_teleport"), frame("obj_int_dialog_hint_teleport_frame");
    picture.OnPress([this] { Travel(); }).OnEnter([] { Light(true); }).OnLeave([] { Light(false); });
    frame.OnPress([this] { Travel(); });
    Hover(frame);
  }

  void Show(const std::string& room) {
    room_ = room;
    // The picture is found by level and room: room "rm_a" of level "one" would give
    // "assets/levels/one/rm_a/miniback".
    Object("spr_int_dialog_hint").SetPicture("assets/levels/" + common::game().level + "/" + room + "/miniback");
    Object("txt_int_dialog_hint_room_name").SetText(common::StoryText("pop_" + common::GetObjectName(room)));
    Box().Show();
    Object("obj_int_dialog_hint_impl").SetInput(true);
  }

  void Hide() {
    if (!IsShown()) return;
    // Emptied before the box has gone, so IsShown is false from the start of the closing and a
    // second Hide does nothing.
    room_.clear();
    Box().Hide();
  }

  bool IsShown() const { return !room_.empty(); }

  bool Back() override {
    const bool shown = IsShown();
    // Hide clears the state that the answer depends on, so it is read beforehand.
    Hide();
    return shown;
  }

 private:
  static Panel Box() { return {.body = "obj_int_dialog_hint_impl", .easeOut = SlowEnd}; }

  static void Light(bool on) {
    engine::ShowCursor(on ? common::CURSOR_HAND : common::CURSOR_DEFAULT);
    // The cursor has changed by now in every case; with reduced performance just the two fades are
    // left out.
    if (GetPerformance() == Performance::Reduced) return;
    HoverFade("obj_int_dialog_anims", on);
    HoverFade("anm_int_dialog_hint_room_name", on);
  }

  void Travel() {
    // The room must be used before Hide, which clears room_.
    common::GotoRoom(room_);
    Hide();
    common::PlayAudio(common::sfx, "aud_teleport");
  }

  std::string room_;  // "" while it is closed
};
REGISTER_WIDGET(IntDialogHint);

}  // namespace

void DialogHintShow(const std::string& room) { Tell(&IntDialogHint::Show, room); }
void DialogHintHide() { Tell(&IntDialogHint::Hide); }
bool IsDialogHintShown() {
  // The widget may not be loaded. Then no hint is shown, and the answer is false.
  const auto* dialog = Loaded<IntDialogHint>();
  return dialog && dialog->IsShown();
}

}  // namespace interface
