/*
 * Holds where each tile lies, how far it is turned and which one is chosen. Whether a tile is lit
 * is worked out from the table of wires each time, so it can't disagree with the places and turns.
 * Tiles and places count from 1 and the arrays from 0, hence the many steps down by one.
 */
#include "game/levels/level3/rm_conferencehall/wire_tiles.h"

#include <algorithm>
#include <utility>

namespace level3 {

namespace {

// Counter-clockwise from the right, so that a turn by one side is a shift by one bit.
enum Side { Right, UpRight, UpLeft, Left, DownLeft, DownRight };

// The two sides of a tile that its wire joins, a bit for each.
constexpr unsigned Wire(Side one, Side other) { return 1U << one | 1U << other; }

// How the wire runs through the places.
constexpr unsigned WIRES[WireTiles::COUNT] = {
    Wire(Right, UpRight),      Wire(Right, Left),     Wire(Left, DownLeft),  Wire(UpRight, DownRight),
    Wire(DownLeft, DownRight), Wire(Right, DownLeft), Wire(Left, DownRight), Wire(UpLeft, DownLeft),
    Wire(UpRight, DownLeft),   Wire(UpRight, UpLeft), Wire(UpRight, UpLeft), Wire(Right, UpRight),
    Wire(Right, Left),         Wire(Left, DownLeft),  Wire(Right, UpLeft),   Wire(Left, DownRight),
    Wire(UpRight, DownLeft),   Wire(UpRight, UpLeft)};

// Bits pushed out at the top come back at the bottom. UpRight and UpLeft are 6; five turns give
// 192 | 3, cut to 3, which is Right and UpRight.
constexpr unsigned Turned(unsigned wire, int turns) {
  constexpr unsigned ALL = (1U << WireTiles::SIDES) - 1;
  return (wire << turns | wire >> (WireTiles::SIDES - turns)) & ALL;
}

}  // namespace

WireTiles::WireTiles() {
  for (int tile = 1; tile <= COUNT; ++tile) tiles_[tile - 1] = {tile};
  // Each pair is swapped and one turn short of a full circle, so a single exchange puts both
  // right: (5 + 1) % 6 is 0.
  for (const auto& [one, other] : {std::pair{9, 10}, {11, 18}}) {
    tiles_[one - 1] = {other, SIDES - 1};
    tiles_[other - 1] = {one, SIDES - 1};
  }
}

// Compares wires, not numbers: tiles 10, 11 and 18 have the same wire and light up on each other's
// places.
bool WireTiles::IsLit(int tile) const { return Turned(WIRES[tile - 1], TurnsOf(tile)) == WIRES[PlaceOf(tile) - 1]; }

// Needs a chosen tile other than this one. With none chosen the index would be -1, and the same
// tile twice would turn by two sides.
void WireTiles::ExchangeWith(int tile) {
  Tile &one = tiles_[chosen_ - 1], &other = tiles_[tile - 1];
  std::swap(one.place, other.place);
  for (Tile* moved : {&one, &other}) moved->turns = (moved->turns + 1) % SIDES;
  chosen_ = 0;
}

bool WireTiles::IsSolved() const {
  for (int tile = 1; tile <= COUNT; ++tile) {
    if (!IsLit(tile)) return false;
  }
  return true;
}

// ---- how they lie: place and turns of each, and the chosen one

std::vector<int> WireTiles::Saved() const {
  std::vector<int> saved;
  for (const Tile& tile : tiles_) saved.insert(saved.end(), {tile.place, tile.turns});
  saved.push_back(chosen_);
  return saved;
}

void WireTiles::Restore(const std::vector<int>& saved) {
  if (saved.size() != 2 * COUNT + 1) return;
  // Filled apart and copied over only at the end, so a list with a bad range or a place taken
  // twice leaves the present state untouched.
  WireTiles other;
  std::array<bool, COUNT> taken{};
  for (int tile = 0; tile < COUNT; ++tile) {
    const int place = saved[2 * tile], turns = saved[2 * tile + 1];
    if (place < 1 || place > COUNT || turns < 0 || turns >= SIDES) return;
    if (std::exchange(taken[place - 1], true)) return;
    other.tiles_[tile] = {place, turns};
  }
  other.chosen_ = saved.back();
  if (other.chosen_ < 0 || other.chosen_ > COUNT) return;
  *this = other;
}

}  // namespace level3
