#include "game/interface/int_button_skip/int_button_skip.h"

#include "game/levels/common/mod_common_impl/puzzle.h"

namespace interface {

REGISTER_WIDGET(IntButtonSkip);

IntButtonSkip::IntButtonSkip()
    : RechargeButton({.name = "skip",
                      .progress = "active_timer",
                      .allowed = &common::GamemodeCustom::skip,
                      .seconds = &common::GamemodeCustom::skip_value}) {}

void IntButtonSkip::Save() { common_impl::SaveSkipCharge(); }

void IntButtonSkip::Press(bool ready) { common_impl::ButtonSkip_Click(ready); }

}  // namespace interface
