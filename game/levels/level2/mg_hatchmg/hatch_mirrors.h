// The rules of the hatch: light falls on the first of sixteen mirrors and runs from one to the next. A mirror has four
// positions; it reflects in two of them and stands edge on in the others. The light must reach every mirror and leave
// through the grille, to the left of mirror 13.
#pragma once

#include <array>
#include <vector>

namespace level2 {

class HatchMirrors {
 public:
  static constexpr int MIRRORS = 16;
  // Quarter turns, counter-clockwise, as angles are counted.
  enum Direction { Up, Left, Down, Right };
  struct Beam {
    int from, to;  // mirrors; it leaves the board when there is no other
    Direction direction;
  };

  int PositionOf(int mirror) const { return positions_[mirror - 1]; }  // eighths of a turn
  void Turn(int mirror);
  // The way of the light, from the first mirror on. It passes some mirrors twice.
  std::vector<Beam> Light() const;

  std::vector<int> Saved() const { return {positions_.begin(), positions_.end()}; }
  void Restore(const std::vector<int>& positions);
  bool ReachesGrille() const;
  bool IsSolved() const;  // when it has been to all mirrors, too
  void Solve();

 private:
  Direction Leaves(int mirror, Direction arriving) const;

  std::array<int, MIRRORS> positions_{};
};

}  // namespace level2
