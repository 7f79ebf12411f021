#include "game/levels/level2/mg_hatchmg/hatch_mirrors.h"

#include <algorithm>
#include <set>

namespace level2 {

namespace {

constexpr int POSITIONS = 4, ROWS = 4, COLUMNS = 7;
constexpr int BOARD[ROWS][COLUMNS] = {
    {4, 0, 3, 0, 2, 1, 0},
    {0, 9, 8, 7, 6, 0, 5},
    {14, 0, 0, 12, 0, 11, 10},
    {0, 13, 16, 0, 15, 0, 0},
};

int NextMirror(int mirror, HatchMirrors::Direction direction) {
  const int* place = std::find(&BOARD[0][0], &BOARD[0][0] + ROWS * COLUMNS, mirror);
  int row = int(place - &BOARD[0][0]) / COLUMNS, column = int(place - &BOARD[0][0]) % COLUMNS;
  while (true) {
    if (direction == HatchMirrors::Up) --row;
    if (direction == HatchMirrors::Down) ++row;
    if (direction == HatchMirrors::Left) --column;
    if (direction == HatchMirrors::Right) ++column;
    if (row < 0 || row == ROWS || column < 0 || column == COLUMNS) return 0;
    if (BOARD[row][column] != 0) return BOARD[row][column];
  }
}

}  // namespace

void HatchMirrors::Turn(int mirror) { positions_[mirror - 1] = (PositionOf(mirror) + 1) % POSITIONS; }

HatchMirrors::Direction HatchMirrors::Leaves(int mirror, Direction arriving) const {
  switch (PositionOf(mirror)) {
    case 1:  // like a slash: up becomes right
      return Direction(3 - arriving);
    case 3:  // like a backslash: up becomes left
      return Direction((5 - arriving) % 4);
    default:
      return arriving;
  }
}

// It always comes to an end: light that came in from outside can't run in a circle.
std::vector<HatchMirrors::Beam> HatchMirrors::Light() const {
  std::vector<Beam> light;
  Direction direction = Left;
  for (int mirror = 1; mirror != 0; mirror = light.back().to) {
    direction = Leaves(mirror, direction);
    light.push_back({mirror, NextMirror(mirror, direction), direction});
  }
  return light;
}

void HatchMirrors::Restore(const std::vector<int>& positions) {
  const auto fits = [](int position) { return position >= 0 && position < POSITIONS; };
  if (positions.size() == MIRRORS && std::ranges::all_of(positions, fits))
    std::ranges::copy(positions, positions_.begin());
}

bool HatchMirrors::ReachesGrille() const {
  const Beam last = Light().back();
  return last.from == 13 && last.direction == Left;
}

bool HatchMirrors::IsSolved() const {
  std::set<int> lit;
  for (const Beam& beam : Light()) lit.insert(beam.from);
  return lit.size() == MIRRORS && ReachesGrille();
}

void HatchMirrors::Solve() { positions_ = {0, 1, 3, 1, 3, 0, 0, 0, 1, 1, 0, 0, 1, 3, 1, 3}; }

}  // namespace level2
