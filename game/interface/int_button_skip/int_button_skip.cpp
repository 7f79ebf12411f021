/*
 * Sets up the skip button on top of RechargeButton with its own names and game mode settings. A
 * press is sent on even while it is still charging, with that state in the message.
 */
#include "game/interface/int_button_skip/int_button_skip.h"

#include "engine/bus.h"
#include "game/shared/interface/messages.h"

namespace interface {

REGISTER_WIDGET(IntButtonSkip);

IntButtonSkip::IntButtonSkip()
    : RechargeButton({.name = "skip",
                      .progress = "active_timer",
                      .excuse = "str_skip_not_ready",
                      .allowed = &common::GamemodeCustom::skip,
                      .seconds = &common::GamemodeCustom::skip_value}) {}

void IntButtonSkip::Press(bool ready) { engine::Send(Event_ButtonSkip_Click{ready}); }

}  // namespace interface
