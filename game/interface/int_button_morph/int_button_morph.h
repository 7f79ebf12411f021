// Counts the warm cloths that the player has ever found, on two wheels of digits.
#pragma once

namespace interface {

void MorphShow(int count);

}  // namespace interface
