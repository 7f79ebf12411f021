/*
 * Keeps the stroke as a list of the lamps reached, starting at lamp 1, and tells from neighbouring
 * entries which lines are drawn. CanReach says whether a line leads from the last lamp to another,
 * Draw goes there, and Restore replays a saved stroke through both.
 */
#include "game/levels/level1/rm_embankment/controlunit_lines.h"

#include <algorithm>

namespace level1 {

const std::vector<ControlUnitLines::Line>& ControlUnitLines::Lines() {
  static const std::vector<Line> lines{{1, 2},  {2, 3}, {2, 4},  {2, 7},  {3, 7},  {3, 8},  {3, 9},
                                       {4, 5},  {4, 6}, {4, 7},  {5, 6},  {6, 7},  {6, 11}, {7, 8},
                                       {7, 10}, {8, 9}, {8, 10}, {9, 10}, {9, 12}, {10, 11}};
  return lines;
}

bool ControlUnitLines::CanReach(int lamp) const {
  if (lamp == 1) return false;  // it is only the start
  return std::ranges::any_of(Lines(), [&](const Line& line) {
    return (line.from == Lamp() && line.to == lamp) || (line.to == Lamp() && line.from == lamp);
  });
}

bool ControlUnitLines::IsDrawn(Line line) const {
  const auto joins = [&](int a, int b) { return std::minmax(a, b) == std::minmax(line.from, line.to); };
  return std::ranges::adjacent_find(path_, joins) != path_.end();
}

bool ControlUnitLines::Draw(int lamp) {
  const bool twice = IsDrawn({Lamp(), lamp});
  if (twice) {
    // The new stroke is empty: the line drawn twice doesn't count in it either.
    path_ = {1};
  } else {
    path_.push_back(lamp);
  }
  return !twice;
}

void ControlUnitLines::Restore(const std::vector<int>& path) {
  ControlUnitLines drawn;
  if (path.empty() || path.front() != drawn.Lamp()) return;
  for (size_t i = 1; i < path.size(); ++i) {
    if (!drawn.CanReach(path[i]) || !drawn.Draw(path[i])) return;
  }
  *this = drawn;
}

}  // namespace level1
