// Counts what the player has ever found of one kind, on two wheels of digits: things of two shapes, or warm cloths.
#pragma once

namespace interface {

void MorphShow(int count);
void WarmClothShow(int count);

}  // namespace interface
