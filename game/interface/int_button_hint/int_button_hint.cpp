/*
 * Sets up the hint button on top of RechargeButton and keeps its time in the current save. A press
 * is sent on as a message whether or not the hint is ready, and the flag in it tells which.
 */
#include "game/interface/int_button_hint/int_button_hint.h"

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/shared/interface/messages.h"

namespace interface {

REGISTER_WIDGET(IntButtonHint);

IntButtonHint::IntButtonHint()
    : RechargeButton({.name = "hint",
                      .progress = "active_hint_timer",
                      .excuse = "hnt_not_ready",
                      .allowed = &common::GamemodeCustom::hint,
                      .seconds = &common::GamemodeCustom::hint_value}) {}

// Load and Save must use the same field, or the charge wouldn't survive a reload.
void IntButtonHint::Load() { Reload(common::Saved().Current().hinttimer); }
void IntButtonHint::Save() { common::Saved().Current().hinttimer = GetTime(); }

void IntButtonHint::Press(bool ready) {
  engine::platform::Service("zoom", "reset");  // the pointers must be on the screen
  engine::platform::Service("usage_event", "9");
  engine::Send(Event_ButtonHint_Click{ready});
}

}  // namespace interface
