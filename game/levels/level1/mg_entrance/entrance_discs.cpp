/*
 * Holds the pieces of the five discs and changes them by Turn and Swap, while IsLit tells which
 * arrows work at the moment. Pieces are stored by the place where they are seen, so a turn shifts
 * them in the array and also counts up the disc's quarters. Swap doesn't ask IsLit itself, so its
 * caller has to.
 */
#include "game/levels/level1/mg_entrance/entrance_discs.h"

#include <algorithm>
#include <set>

namespace level1 {

namespace {

constexpr std::array<std::array<int, EntranceDiscs::PLACES>, EntranceDiscs::DISCS> SOLVED{
    {{1, 2, 3, 4}, {5, 6, 7, 8}, {0, 0, 0, 0}, {9, 10, 11, 12}, {13, 14, 15, 16}}};

}  // namespace

EntranceDiscs::Ends EntranceDiscs::Joins(int arrow) {
  constexpr Ends ends[] = {{{1, 2}, {MIDDLE, 4}}, {{2, 1}, {MIDDLE, 3}}, {{4, 3}, {MIDDLE, 1}}, {{5, 4}, {MIDDLE, 2}}};
  return ends[arrow - 1];
}

bool EntranceDiscs::IsLit(int arrow) const {
  const bool atStart = arrow == 2 || arrow == 3;
  // After 0 or 2 turns of the middle, arrows 2 and 3 work; after 1 or 3 turns, arrows 1 and 4.
  return atStart == (Turns(MIDDLE) % 2 == 0);
}

void EntranceDiscs::Turn(int disc) {
  Disc& turned = discs_[disc - 1];
  // A clockwise quarter brings the piece from place 2 to place 1: 1, 2, 15, 12 becomes 2, 15, 12,
  // 1.
  std::ranges::rotate(turned.pieces, turned.pieces.begin() + 1);
  turned.turns = (turned.turns + 1) % 4;
}

void EntranceDiscs::Swap(int arrow) {
  const auto [outer, middle] = Joins(arrow);
  std::swap(discs_[outer.disc - 1].pieces[outer.place - 1], discs_[middle.disc - 1].pieces[middle.place - 1]);
}

// Of each disc its pieces, then its turns.
std::vector<std::vector<int>> EntranceDiscs::Saved() const {
  std::vector<std::vector<int>> saved;
  for (const Disc& disc : discs_) {
    saved.emplace_back(disc.pieces.begin(), disc.pieces.end());
    saved.back().push_back(disc.turns);
  }
  return saved;
}

void EntranceDiscs::Restore(const std::vector<std::vector<int>>& discs) {
  if (discs.size() != DISCS) return;
  EntranceDiscs restored;
  std::multiset<int> pieces, all{0, 0, 0, 0};
  for (int piece = 1; piece <= 16; ++piece) all.insert(piece);
  for (int disc = 0; disc < DISCS; ++disc) {
    const std::vector<int>& saved = discs[disc];
    if (saved.size() != PLACES + 1 || saved.back() < 0 || saved.back() > 3) return;
    std::copy_n(saved.begin(), PLACES, restored.discs_[disc].pieces.begin());
    restored.discs_[disc].turns = saved.back();
    pieces.insert(saved.begin(), saved.end() - 1);
  }
  // A list with a missing or doubled piece leaves the board as it was.
  if (pieces == all) *this = restored;
}

bool EntranceDiscs::IsSolved() const { return std::ranges::equal(discs_, SOLVED, {}, &Disc::pieces); }

void EntranceDiscs::Solve() {
  for (int disc = 0; disc < DISCS; ++disc) discs_[disc] = {SOLVED[disc]};
}

}  // namespace level1
