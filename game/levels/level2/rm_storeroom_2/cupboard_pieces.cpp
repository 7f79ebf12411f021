#include "game/levels/level2/rm_storeroom_2/cupboard_pieces.h"

#include <algorithm>

namespace level2 {

constexpr int LEFTMOST = 1, RIGHTMOST = 3;

int CupboardPieces::PositionOf(int piece) const {
  return first_ + static_cast<int>(std::ranges::find(rail_, piece) - rail_.begin());
}

void CupboardPieces::Turn(int way) {
  slot_ = (slot_ - 1 + way + SLOTS) % SLOTS + 1;
  Met() = wheel_[slot_ - 1];
}

bool CupboardPieces::Slide(int way) {
  const int first = first_ + way;
  if (first < LEFTMOST || first > RIGHTMOST) {
    if (!CloseUp(way)) return false;
  } else {
    first_ = first;
  }
  wheel_[slot_ - 1] = Met();
  return true;
}

// The pieces move up over the free place, which comes in again behind them: on the left end at the wheel, on the right
// end at the rail's own left.
bool CupboardPieces::CloseUp(int way) {
  const auto free = std::ranges::find(rail_, FREE);
  if (way < 0) {
    if (free == rail_.end() || free == rail_.end() - 1) return false;
    std::rotate(free, free + 1, rail_.end());
    return true;
  }
  if (free != rail_.end() - 1) return false;
  std::rotate(rail_.begin(), free, rail_.end());
  return true;
}

// ---- how it stands

std::vector<int> CupboardPieces::Saved() const {
  std::vector<int> saved(wheel_.begin(), wheel_.end());
  saved.insert(saved.end(), rail_.begin(), rail_.end());
  saved.insert(saved.end(), {slot_, first_});
  return saved;
}

void CupboardPieces::Restore(const std::vector<int>& saved) {
  if (saved.size() != SLOTS + PLACES + 2) return;
  CupboardPieces other;
  std::copy_n(saved.begin(), SLOTS, other.wheel_.begin());
  std::copy_n(saved.begin() + SLOTS, PLACES, other.rail_.begin());
  other.slot_ = saved[SLOTS + PLACES];
  other.first_ = saved.back();
  if (other.slot_ < 1 || other.slot_ > SLOTS || other.first_ < LEFTMOST || other.first_ > RIGHTMOST) return;
  if (other.Met() != other.wheel_[other.slot_ - 1]) return;

  // Each piece is there once, if the one that both have isn't counted twice.
  std::vector<int> pieces(saved.begin(), saved.begin() + SLOTS + PLACES);
  pieces.erase(pieces.begin() + other.slot_ - 1);
  std::ranges::sort(pieces);
  for (int piece = 1; piece < SLOTS + PLACES; ++piece) {
    if (pieces[piece - 1] != piece) return;
  }
  *this = other;
}

bool CupboardPieces::IsSolved() const { return first_ == LEFTMOST && rail_[0] == 2 && rail_[1] == 1 && rail_[2] == 3; }

void CupboardPieces::Solve() { Restore({11, 4, 5, 6, 7, 8, 9, FREE, 2, 1, 3, 11, 1, LEFTMOST}); }

}  // namespace level2
