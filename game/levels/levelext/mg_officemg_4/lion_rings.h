// The lion on the cabinet's doors: one picture on three rings, each turned by hand. Let go with all of them upright,
// they stay so, and a path opens on which a mouse can be led to its cheese.
#pragma once

#include <array>
#include <vector>

namespace levelext {

class LionRings {
 public:
  static constexpr int COUNT = 3;

  // Radians, 0 is upright.
  double AngleOf(int ring) const { return angles_[ring - 1]; }
  void Turn(int ring, double by);
  void LetGo();
  bool IsPathOpen() const;
  void Feed() { fed_ = true; }

  std::vector<double> Saved() const { return {angles_[0], angles_[1], angles_[2], fed_ ? 1. : 0.}; }
  void Restore(const std::vector<double>& saved);
  // The path stays open.
  void StartAgain();
  bool IsSolved() const { return fed_; }
  void Solve();

 private:
  std::array<double, COUNT> angles_{-.5, 1, .5};
  bool fed_ = false;
};

}  // namespace levelext
