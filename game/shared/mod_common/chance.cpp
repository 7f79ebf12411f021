#include "game/shared/mod_common/chance.h"

#include <random>

namespace common {

int Random(int least, int most) {
  static std::minstd_rand chance(std::random_device{}());
  return std::uniform_int_distribution<int>(least, most)(chance);
}

}  // namespace common
