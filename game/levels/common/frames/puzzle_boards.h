// Rules that several puzzles share, each given by its numbers. They know no engine, so a table of cases tests them;
// what is seen of them is in puzzle_families.h. Pieces, places and buttons are counted from 1, as in the names of the
// scenes.
//
// Every puzzle's rules, also those of a single one, are a class with these functions:
//   Saved()     how it stands, in numbers that are kept in the save
//   Restore()   from such numbers; what can't be changes nothing
//   IsSolved()
#pragma once

#include <utility>
#include <vector>

namespace common_impl {

using Numbers = std::vector<int>;

// Each piece has a few states, 0 and up. A turn brings the next one, and every piece must come into the right one.
class TurnBoard {
 public:
  struct Piece {
    int states, start = 0, target = 0;
  };
  explicit TurnBoard(std::vector<Piece> pieces);

  int Count() const { return static_cast<int>(pieces_.size()); }
  int StateOf(int piece) const { return states_[piece - 1]; }
  void Turn(int piece);

  const Numbers& Saved() const { return states_; }
  void Restore(const Numbers& states);
  bool IsSolved() const;
  void Solve();

 private:
  std::vector<Piece> pieces_;
  Numbers states_;
};

// Pieces on places, 0 for a free one. Each piece must come to its own place: by an exchange of any two, or along a link
// into a free place.
class PlaceBoard {
 public:
  using Links = std::vector<std::pair<int, int>>;
  PlaceBoard(Numbers start, Numbers target, Links links = {});
  // Neighbours in rows and columns, the places counted row by row.
  static Links Grid(int columns, int rows);

  int Count() const { return static_cast<int>(target_.size()); }
  int On(int place) const { return pieces_[place - 1]; }
  int PlaceOf(int piece) const;

  // The place that was pressed first, 0 for none. After a move none is.
  int Chosen() const { return chosen_; }
  void Choose(int place) { chosen_ = place; }
  void Exchange(int place, int other);
  // The free places that the piece on this one can go to.
  Numbers Ways(int place) const;

  Numbers Saved() const;  // with the chosen place at the end
  void Restore(const Numbers& saved);
  bool IsSolved() const { return pieces_ == target_; }
  void Solve();

 private:
  Numbers pieces_, target_;
  Links links_;
  int chosen_ = 0;
};

// Buttons pressed in the right order. A mistake shows at once or only when the code is complete.
class CodeBoard {
 public:
  enum class Judged { AtOnce, WhenComplete };
  CodeBoard(Numbers code, int buttons, Judged judged);

  int Buttons() const { return buttons_; }
  const Numbers& Entry() const { return entry_; }
  void Press(int button) { entry_.push_back(button); }
  bool IsWrong() const;
  void Clear() { entry_.clear(); }

  const Numbers& Saved() const { return entry_; }
  void Restore(const Numbers& entry);
  bool IsSolved() const { return entry_ == code_; }
  void Solve() { entry_ = code_; }

 private:
  Numbers code_, entry_;
  int buttons_;
  Judged judged_;
};

}  // namespace common_impl
