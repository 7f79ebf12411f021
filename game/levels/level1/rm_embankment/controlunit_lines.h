// The rules of the control unit's lock: twelve lamps, joined by twenty lines. It opens when all lines are drawn in one
// stroke. Whoever draws one twice begins again.
#pragma once

#include <vector>

namespace level1 {

class ControlUnitLines {
 public:
  static constexpr int LAMPS = 12;
  struct Line {
    int from, to;  // the smaller lamp first
  };
  static const std::vector<Line>& Lines();

  int Lamp() const { return path_.back(); }
  bool CanReach(int lamp) const;
  bool IsDrawn(Line line) const;
  // False when that line was drawn already.
  bool Draw(int lamp);

  void Solve() { Restore({1, 2, 3, 7, 2, 4, 5, 6, 4, 7, 6, 11, 10, 7, 8, 3, 9, 8, 10, 9, 12}); }

  const std::vector<int>& Saved() const { return path_; }
  void Restore(const std::vector<int>& path);
  bool IsSolved() const { return path_.size() > Lines().size(); }

 private:
  std::vector<int> path_{1};  // the lamps, as they were reached
};

}  // namespace level1
