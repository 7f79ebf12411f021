// Chance: Random(1, 3) is 1, 2 or 3, each as often.
#pragma once

namespace common {

int Random(int least, int most);

// From here on chance takes the same course each time: for play scripts.
void SeedRandom(unsigned seed);

}  // namespace common
