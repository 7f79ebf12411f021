// The rules of the suitcase: a moon on a board of six-sided tiles. It slides in one of six directions until the edge, a
// cap or a lit tile stops it, and lights every tile that it comes to. All of them must be lit.
#pragma once

#include <array>
#include <vector>

namespace level3 {

// Two tiles side by side are two columns apart, and one column from those above and below them.
struct Tile {
  int row, column;
  friend bool operator==(Tile, Tile) = default;
};

class LitTiles {
 public:
  static constexpr int DIRECTIONS = 6;  // from up and right on, clockwise
  static const std::array<Tile, 34> TILES;

  LitTiles() { Begin(); }

  Tile Moon() const { return lit_.back(); }
  bool IsLit(Tile tile) const;
  static Tile Next(Tile tile, int direction);
  bool CanSlide(int direction) const;
  // The tiles on its way, with the one that it leaves.
  std::vector<Tile> Slide(int direction);

  const std::vector<int>& Saved() const { return slides_; }
  void Restore(const std::vector<int>& slides);
  bool IsSolved() const { return lit_.size() == TILES.size(); }
  bool IsStuck() const;
  bool CanBeSolved() const;  // from here on
  void Solve();

 private:
  void Begin();

  std::vector<Tile> lit_;    // in the order in which the moon came there
  std::vector<int> slides_;  // all its directions
};

}  // namespace level3
