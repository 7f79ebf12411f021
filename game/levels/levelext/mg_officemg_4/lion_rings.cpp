/*
 * Turns add up freely, and only LetGo() snaps the rings, all together or not at all, to the exact
 * 0 that IsPathOpen() compares with.
 */
#include "game/levels/levelext/mg_officemg_4/lion_rings.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace levelext {

// A ring that was turned once around is as upright as before.
void LionRings::Turn(int ring, double by) {
  double& angle = angles_[ring - 1];
  // Keeps the angle between -pi and pi, so that LetGo() can judge it by its size alone.
  angle = std::remainder(angle + by, 2 * std::numbers::pi);
}

void LionRings::LetGo() {
  constexpr double CLOSE = .05;
  if (std::ranges::all_of(angles_, [](double angle) { return std::abs(angle) <= CLOSE; })) angles_.fill(0);
}

bool LionRings::IsPathOpen() const {
  return std::ranges::all_of(angles_, [](double angle) { return angle == 0; });
}

void LionRings::Restore(const std::vector<double>& saved) {
  if (saved.size() != COUNT + 1 || !std::ranges::all_of(saved, [](double value) { return std::isfinite(value); }))
    return;
  std::copy_n(saved.begin(), COUNT, angles_.begin());
  // The angles must be in place first, as IsPathOpen() reads them.
  fed_ = IsPathOpen() && saved.back() == 1;
}

void LionRings::StartAgain() {
  if (!IsPathOpen()) *this = {};
}

void LionRings::Solve() {
  angles_.fill(0);
  fed_ = true;
}

}  // namespace levelext
