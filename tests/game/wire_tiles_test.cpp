// The wiring of the purple cabinet.
#include "game/levels/level3/rm_conferencehall/wire_tiles.h"

#include <gtest/gtest.h>

#include <string>
#include <utility>

namespace level3 {
namespace {

using Exchange = std::pair<int, int>;

// Plays the exchanges on a new board. Each needs its own Choose, since an exchange clears the
// choice.
WireTiles After(const std::vector<Exchange>& exchanges) {
  WireTiles tiles;
  for (const auto& [one, other] : exchanges) {
    tiles.Choose(one);
    tiles.ExchangeWith(other);
  }
  return tiles;
}

std::vector<int> Dark(const WireTiles& tiles) {
  std::vector<int> dark;
  for (int tile = 1; tile <= WireTiles::COUNT; ++tile) {
    if (!tiles.IsLit(tile)) dark.push_back(tile);
  }
  return dark;
}

TEST(WireTiles, AreLitWhereTheWireGoesOn) {
  struct Case {
    std::vector<Exchange> exchanges;
    std::vector<int> dark;
  };
  // An odd number of exchanges leaves 1 and 3 in each other's place. Three and five differ only in
  // how far the tiles have been turned, for an exchange turns them too: after three both are lit,
  // after five both are dark.
  const std::vector<Exchange> five{{1, 3}, {1, 3}, {1, 3}, {1, 3}, {1, 3}};
  for (const auto& [exchanges, dark] :
       {Case{{}, {9, 10, 11, 18}}, Case{{{10, 9}}, {11, 18}}, Case{{{9, 10}, {18, 11}}, {}},
        Case{{{1, 2}}, {1, 2, 9, 10, 11, 18}},
        Case{{{1, 3}, {1, 3}, {1, 3}}, {9, 10, 11, 18}},     // half a turn fits the other's place
        Case{{{2, 13}, {2, 13}, {2, 13}}, {9, 10, 11, 18}},  // a straight wire has no ends
        Case{five, {1, 3, 9, 10, 11, 18}}}) {
    const WireTiles tiles = After(exchanges);
    EXPECT_EQ(Dark(tiles), dark);
    // Solved means that no tile is dark, so the third case, with an empty list, is the solved one.
    EXPECT_EQ(tiles.IsSolved(), dark.empty());
    EXPECT_EQ(tiles.Chosen(), 0);
  }
}

TEST(WireTiles, RestoreOnlyWhatCanBe) {
  WireTiles tiles = After({{1, 2}});
  // With a tile chosen, the save has a choice to keep beside the tiles.
  tiles.Choose(7);
  const std::vector<int> good = tiles.Saved();
  WireTiles other;
  other.Restore(good);
  EXPECT_EQ(other.Saved(), good);
  // Damages the first two numbers and the last one, each in turn, with a value below, within and
  // above the range.
  for (const size_t number : {size_t(0), size_t(1), good.size() - 1}) {
    for (const int wrong : {-1, 6, 19}) {
      std::vector<int> bad = good;
      bad[number] = wrong;
      // A 6 would be no damage in the last place, so there the list is cut short by one instead.
      if (number + 1 == good.size() && wrong == 6) bad.pop_back();
      other.Restore(bad);
      // The same object is used for all bad saves, so a refused one has to leave the state as it
      // was.
      EXPECT_EQ(other.Saved(), good) << number << " " << wrong;
    }
  }
}

}  // namespace
}  // namespace level3
