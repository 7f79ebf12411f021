// The rules of the purple cabinet's wiring: eighteen six-sided tiles, and a wire that should run through all of them.
// Two tiles change places, and each turns on by one side. A tile is lit where the wire goes on through it.
#pragma once

#include <array>
#include <vector>

namespace level3 {

class WireTiles {
 public:
  static constexpr int COUNT = 18, SIDES = 6;

  WireTiles();

  // Tiles and places are counted from 1, as in the names of the scene. Every tile belongs on the place of its number.
  int PlaceOf(int tile) const { return tiles_[tile - 1].place; }
  int TurnsOf(int tile) const { return tiles_[tile - 1].turns; }  // counter-clockwise, 0 to 5
  bool IsLit(int tile) const;

  // The tile that was pressed first, 0 for none. After an exchange none is.
  int Chosen() const { return chosen_; }
  void Choose(int tile) { chosen_ = tile; }
  void ExchangeWith(int tile);

  std::vector<int> Saved() const;
  void Restore(const std::vector<int>& saved);
  bool IsSolved() const;

 private:
  struct Tile {
    int place, turns = 0;
  };
  std::array<Tile, COUNT> tiles_;
  int chosen_ = 0;
};

}  // namespace level3
