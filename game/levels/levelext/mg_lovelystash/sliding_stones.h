// The lock of the door in the wall: six stones on a small board. A push sends a stone on until something stops it. Two
// places wait for each sign, and either stone with that sign will do.
#pragma once

#include <array>
#include <vector>

namespace levelext {

class SlidingStones {
 public:
  static constexpr int COUNT = 6;

  struct Cell {
    int column = 0, row = 0;
    friend bool operator==(Cell, Cell) = default;
    friend Cell operator+(Cell a, Cell b) { return {a.column + b.column, a.row + b.row}; }
  };
  static constexpr Cell LEFT{-1, 0}, RIGHT{1, 0}, UP{0, -1}, DOWN{0, 1};

  SlidingStones();

  Cell Of(int stone) const { return stones_[stone - 1]; }
  // False when the stone can't move.
  bool Push(int stone, Cell way);

  std::vector<int> Saved() const;
  void Restore(const std::vector<int>& saved);
  bool IsSolved() const;

 private:
  bool IsFree(Cell cell) const;

  std::array<Cell, COUNT> stones_;
};

}  // namespace levelext
