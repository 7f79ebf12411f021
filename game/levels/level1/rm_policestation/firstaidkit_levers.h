// The rules of the first-aid kit's lock: three levers on slanted tracks, each of which pushes a bolt. It opens when
// every lever stands at its own height.
#pragma once

#include <vector>

#include "engine/geometry.h"

namespace level1 {

class FirstAidKitLevers {
 public:
  static constexpr int LEVERS = 3;

  double Height(int lever) const { return heights_[lever - 1]; }
  // Up or down, as far as its track goes.
  void Pull(int lever, double height);
  // Let go with its bolt in the ring or nearly so, it slips in.
  void LetGo(int lever);
  engine::Vec LeverAt(int lever) const;
  engine::Vec BoltAt(int lever) const;

  const std::vector<double>& Saved() const { return heights_; }
  void Restore(const std::vector<double>& heights);
  bool IsSolved() const;
  void Solve();

 private:
  std::vector<double> heights_{75, 85, 95};
};

}  // namespace level1
