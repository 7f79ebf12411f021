// The tokens on the helicopter's door: seven on 18 cells that lie in five uneven rows. Only the last one can be moved,
// along its row or column, and what lies in that line goes with it. It must come to the lowest row's middle.
#pragma once

#include <array>
#include <vector>

namespace level2 {

class DoorTokens {
 public:
  static constexpr int COUNT = 7, MOVABLE = 7;

  struct Cell {
    int column = 0, row = 0;
    friend bool operator==(Cell, Cell) = default;
    friend Cell operator+(Cell a, Cell b) { return {a.column + b.column, a.row + b.row}; }
  };
  static constexpr Cell LEFT{-1, 0}, RIGHT{1, 0}, UP{0, -1}, DOWN{0, 1};

  // What a move takes along, and how many cells it can go.
  struct Slide {
    std::vector<int> tokens;
    int cells = 0;
  };

  Cell Of(int token) const { return tokens_[token - 1]; }
  Slide Ahead(Cell way) const;
  void Move(Cell way, int cells);

  std::vector<int> Saved() const;
  void Restore(const std::vector<int>& saved);
  bool IsSolved() const;
  void Solve();

 private:
  int On(Cell cell) const;  // the token there, 0 for none
  bool IsFree(Cell cell) const;
  std::vector<int> Line(Cell way) const;
  std::vector<int> Pushed(Cell way) const;
  int Room(const std::vector<int>& tokens, Cell way) const;

  std::array<Cell, COUNT> tokens_{{{4, 0}, {3, 1}, {4, 1}, {2, 2}, {3, 2}, {1, 3}, {5, 1}}};
};

}  // namespace level2
