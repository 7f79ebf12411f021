/*
 * Holds the rules of three boards: pieces that turn, pieces on linked places, and a code that is
 * entered. Pieces and places count from 1 while the vectors count from 0, and place 0 means that
 * none is chosen. PuzzleOf sets a board to its start before it calls Restore, so saved numbers
 * that don't fit leave it there.
 */
#include "game/levels/common/frames/puzzle_boards.h"

#include <algorithm>

namespace common_impl {

// ---- pieces that turn

TurnBoard::TurnBoard(std::vector<Piece> pieces) : pieces_(std::move(pieces)) {
  for (const Piece& piece : pieces_) states_.push_back(piece.start);
}

void TurnBoard::Turn(int piece) { states_[piece - 1] = (StateOf(piece) + 1) % pieces_[piece - 1].states; }

// All or nothing: a wrong count or one state out of range keeps the states as they are.
void TurnBoard::Restore(const Numbers& states) {
  const auto canBe = [](int state, const Piece& piece) { return state >= 0 && state < piece.states; };
  if (std::ranges::equal(states, pieces_, canBe)) states_ = states;
}

bool TurnBoard::IsSolved() const { return std::ranges::equal(states_, pieces_, {}, {}, &Piece::target); }

void TurnBoard::Solve() { std::ranges::transform(pieces_, states_.begin(), &Piece::target); }

// ---- pieces on places

PlaceBoard::PlaceBoard(Numbers start, Numbers target, Links links)
    : pieces_(std::move(start)), target_(std::move(target)), links_(std::move(links)) {}

// With 3 columns and 2 rows, place 3 ends its row and adds only the link down, to 6. Each of the 7
// links is listed once.
PlaceBoard::Links PlaceBoard::Grid(int columns, int rows) {
  Links links;
  for (int place = 1; place <= columns * rows; ++place) {
    if (place % columns != 0) links.emplace_back(place, place + 1);
    if (place + columns <= columns * rows) links.emplace_back(place, place + columns);
  }
  return links;
}

int PlaceBoard::PlaceOf(int piece) const {
  return static_cast<int>(std::ranges::find(pieces_, piece) - pieces_.begin()) + 1;
}

Numbers PlaceBoard::Saved() const {
  Numbers saved = pieces_;
  saved.push_back(chosen_);
  return saved;
}

void PlaceBoard::Restore(const Numbers& saved) {
  if (saved.empty()) return;
  const Numbers pieces(saved.begin(), saved.end() - 1);
  const int chosen = saved.back();
  // The pieces must be those of the target in some order, and the chosen place may be 0.
  if (!std::ranges::is_permutation(pieces, target_) || chosen < 0 || chosen > Count()) return;
  pieces_ = pieces;
  chosen_ = chosen;
}

void PlaceBoard::Solve() {
  pieces_ = target_;
  chosen_ = 0;
}

void PlaceBoard::Exchange(int place, int other) {
  std::swap(pieces_[place - 1], pieces_[other - 1]);
  chosen_ = 0;
}

Numbers PlaceBoard::Ways(int place) const {
  if (place == 0 || On(place) == 0) return {};
  Numbers ways;
  for (const auto& [one, other] : links_) {
    const int to = one == place ? other : other == place ? one : 0;
    if (to != 0 && On(to) == 0) ways.push_back(to);
  }
  return ways;
}

// ---- codes

CodeBoard::CodeBoard(Numbers code, int buttons, Judged judged)
    : code_(std::move(code)), buttons_(buttons), judged_(judged) {}

bool CodeBoard::IsWrong() const {
  const bool judged = judged_ == Judged::AtOnce || entry_.size() >= code_.size();
  // For the code 1 2 3 an entry 1 2 isn't wrong, as no mismatch comes before its end. 1 3 is wrong
  // with Judged::AtOnce; otherwise the entry must first be full.
  return judged && std::ranges::mismatch(entry_, code_).in1 != entry_.end();
}

void CodeBoard::Restore(const Numbers& entry) {
  const bool canBe = std::ranges::all_of(entry, [this](int button) { return button >= 1 && button <= buttons_; });
  if (!canBe || entry.size() > code_.size()) return;
  const Numbers before = std::exchange(entry_, entry);
  // IsWrong reads entry_, so the new entry is put in first and taken back if it is wrong.
  if (IsWrong()) entry_ = before;
}

}  // namespace common_impl
