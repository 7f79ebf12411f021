// The thermometer: five lines tell how warm the player is, and at the lowest one everything is frosted. The rules of
// the cold (mod_common_impl/cold.h) change the save and then call these.
#pragma once

namespace interface {

void MaskUpdate(bool freezing);     // as the save says, without a show
void MaskAnimMinus(bool freezing);  // colder
void MaskAnimPlus();                // warm again
void MaskShake();

}  // namespace interface
