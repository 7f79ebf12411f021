/*
 * Draws all chance from one shared generator, which starts from a random seed until SeedRandom
 * sets another.
 */
#include "game/shared/mod_common/chance.h"

#include <random>

namespace common {

static std::minstd_rand chance(std::random_device{}());

void SeedRandom(unsigned seed) { chance.seed(seed); }

// Both ends can come up; `least` must not be greater than `most`.
int Random(int least, int most) { return std::uniform_int_distribution<int>(least, most)(chance); }

}  // namespace common
