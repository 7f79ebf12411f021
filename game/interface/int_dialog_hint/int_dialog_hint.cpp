#include "game/interface/int_dialog_hint/int_dialog_hint.h"

#include "engine/platform.h"
#include "engine/settings.h"
#include "game/levels/common/mod_common_impl/audio.h"
#include "game/levels/common/mod_common_impl/cursors.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"

namespace interface {

using namespace engine;

REGISTER_WIDGET(IntDialogHint);

static Panel Box() { return {.body = "obj_int_dialog_hint_impl", .easeOut = SlowEnd}; }

void IntDialogHint::Init() {
  const Object picture("obj_int_dialog_hint_teleport"), frame("obj_int_dialog_hint_teleport_frame");
  const auto light = [](bool on) {
    SetCursor(on ? common_impl::CURSOR_HAND : common_impl::CURSOR_DEFAULT);
    if (GetPerformance() == Performance::Reduced) return;
    HoverFade("obj_int_dialog_anims", on);
    HoverFade("anm_int_dialog_hint_room_name", on);
  };
  picture.OnPress([this] { Travel(); }).OnEnter([=] { light(true); }).OnLeave([=] { light(false); });
  frame.OnPress([this] { Travel(); });
  Hover(frame);
}

void IntDialogHint::Show(const std::string& room) {
  const RunAs itself(GetOwner());
  room_ = room;
  Object("spr_int_dialog_hint").SetPicture("assets/levels/" + common::game().level + "/" + room + "/miniback");
  Object("txt_int_dialog_hint_room_name").SetText(common::StoryText("pop_" + common::GetObjectName(room)));
  Box().Show();
  Object("obj_int_dialog_hint_impl").SetInput(true);
}

void IntDialogHint::Hide() {
  if (!IsShown()) return;
  const RunAs itself(GetOwner());
  room_.clear();
  common_impl::HideHints();
  Box().Hide();
}

void IntDialogHint::Travel() {
  common::GotoRoom(room_);
  Hide();
  common_impl::PlayAudio(common_impl::sfx, "common/audio/aud_teleport");
}

bool IntDialogHint::Back() {
  const bool shown = IsShown();
  Hide();
  return shown;
}

}  // namespace interface
