// The rules of the hospital's entrance: four discs with pictures in four pieces, and an empty one in the middle. A disc
// turns with its pieces. An arrow lets a piece of an outer disc and one of the middle change places, but only two
// arrows work at a time: each turn of the middle changes which.
#pragma once

#include <array>
#include <vector>

namespace level1 {

class EntranceDiscs {
 public:
  static constexpr int DISCS = 5, PLACES = 4, ARROWS = 4, MIDDLE = 3;
  // Places are counted as they are seen, however the disc is turned: from the lower left one on, counter-clockwise.
  struct Place {
    int disc, place;
  };
  struct Ends {
    Place outer, middle;
  };

  int Piece(Place at) const { return discs_[at.disc - 1].pieces[at.place - 1]; }  // 0 when it is free
  int Turns(int disc) const { return discs_[disc - 1].turns; }                    // quarters, clockwise
  static Ends Joins(int arrow);
  bool IsLit(int arrow) const;

  void Turn(int disc);
  void Swap(int arrow);

  std::vector<std::vector<int>> Saved() const;
  void Restore(const std::vector<std::vector<int>>& discs);
  bool IsSolved() const;
  void Solve();

 private:
  struct Disc {
    std::array<int, PLACES> pieces;
    int turns = 0;
  };
  std::array<Disc, DISCS> discs_{
      {{{1, 2, 15, 12}}, {{9, 14, 3, 8}}, {{0, 0, 0, 0}}, {{13, 6, 11, 16}}, {{5, 10, 7, 4}}}};
};

}  // namespace level1
