// What a track of an animation says at a time.
#include <algorithm>

#include "engine/document.h"

namespace engine {

Track::Value Track::AtShare(double share) const {
  // Finds the first key after `share`, so a share right on a key takes that key's value. With
  // sorted times the divisor below is above zero.
  const auto next = std::upper_bound(times.begin(), times.end(), share);
  const size_t to = static_cast<size_t>(next - times.begin());
  if (to == 0) return values.front();
  if (to == times.size()) return values.back();
  const Value &from = values[to - 1], &goal = values[to];
  if (steps) return from;
  // Between keys at 0.2 and 0.6 a share of 0.3 is a quarter of the way.
  const double way = (share - times[to - 1]) / (times[to] - times[to - 1]);
  return {from[0] + (goal[0] - from[0]) * way, from[1] + (goal[1] - from[1]) * way,
          from[2] + (goal[2] - from[2]) * way};
}

std::optional<Track::Value> Track::At(double time) const {
  if (time < begin || values.empty()) return {};
  const double rounds = duration > 0 ? (time - begin) / duration : 1;
  // After 2.25 rounds a repeating track is at 0.25, any other stays at 1.
  return AtShare(repeats ? rounds - std::floor(rounds) : std::min(rounds, 1.));
}

Matrix Track::MatrixOf(const Value& value) const {
  const auto [x, y, z] = value;
  if (change == Translate) return {1, 0, 0, 1, x, y};
  if (change == Scale) return {x, 0, 0, y, 0, 0};
  return Turn(x, {y, z});
}

}  // namespace engine
