/*
 * Keeps the heights of three levers and works out from them where levers and bolts are drawn and
 * whether the lock is open. Heights grow downwards: a track runs from top to top + LENGTH. Pull()
 * and Restore() keep the heights on their tracks; LetGo() and Solve() put them on the targets.
 */
#include "game/levels/level1/rm_policestation/firstaidkit_levers.h"

#include <algorithm>
#include <cmath>

namespace level1 {

using engine::Vec;

namespace {

constexpr double LENGTH = 110, TOLERANCE = 5, CATCHES = 12;

struct Track {
  double target, top;
  double x, slant;  // of the lower end, and how far the lever leans right for each unit that it rises
  double bolt;      // its height while the lever is at the top
};
constexpr Track TRACKS[FirstAidKitLevers::LEVERS] = {
    {20, 20, -95, .1, 45}, {85, 30, -50, .09, 90}, {150, 40, -5, .08, 130}};

bool IsOn(const Track& track, double height) { return height >= track.top && height <= track.top + LENGTH; }

}  // namespace

void FirstAidKitLevers::Pull(int lever, double height) {
  const Track& track = TRACKS[lever - 1];
  heights_[lever - 1] = std::clamp(height, track.top, track.top + LENGTH);
}

void FirstAidKitLevers::LetGo(int lever) {
  // Lever 2 has its target at 85: let go at 97 it slips to 85, at 98 it stays.
  const double target = TRACKS[lever - 1].target;
  if (std::abs(Height(lever) - target) <= CATCHES) heights_[lever - 1] = target;
}

Vec FirstAidKitLevers::LeverAt(int lever) const {
  const Track& track = TRACKS[lever - 1];
  // Lever 2 at 85 has risen 140 - 85 = 55, which leans it floor(4.95) = 4 to the right, to x =
  // -46.
  const double risen = track.top + LENGTH - Height(lever);
  return {track.x + std::floor(risen * track.slant), Height(lever)};
}

Vec FirstAidKitLevers::BoltAt(int lever) const {
  const Track& track = TRACKS[lever - 1];
  // Lever 2 at 85 is 55 down, so its bolt is at 15 + 110 = 125 and 90 + 20 = 110.
  const double down = Height(lever) - track.top;
  return {std::floor(15 + 2 * down), std::floor(track.bolt + down / 2.75)};
}

void FirstAidKitLevers::Restore(const std::vector<double>& heights) {
  const auto canBe = [](double height, const Track& track) { return IsOn(track, height); };
  // A list of another length fails this too, so heights_ keeps the three entries that Solve()
  // writes to.
  if (std::ranges::equal(heights, TRACKS, canBe)) heights_ = heights;
}

bool FirstAidKitLevers::IsSolved() const {
  return std::ranges::equal(
      heights_, TRACKS, [](double height, const Track& track) { return std::abs(height - track.target) <= TOLERANCE; });
}

void FirstAidKitLevers::Solve() { std::ranges::transform(TRACKS, heights_.begin(), &Track::target); }

}  // namespace level1
