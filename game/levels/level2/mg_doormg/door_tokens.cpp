#include "game/levels/level2/mg_doormg/door_tokens.h"

#include <algorithm>

namespace level2 {

namespace {

using Cell = DoorTokens::Cell;

constexpr int ROWS = 5, COLUMNS = 6;
constexpr int FIRST[ROWS] = {2, 1, 1, 0, 1}, LAST[ROWS] = {4, 5, 4, 2, 3};  // columns of each row
constexpr Cell GOAL{2, 4};
constexpr int LONG_ROW = 1, LOOSE_COLUMN = 1;

bool IsCell(Cell cell) {
  return cell.row >= 0 && cell.row < ROWS && cell.column >= FIRST[cell.row] && cell.column <= LAST[cell.row];
}
Cell Back(Cell way) { return {-way.column, -way.row}; }

}  // namespace

int DoorTokens::On(Cell cell) const {
  const auto token = std::ranges::find(tokens_, cell);
  return token == tokens_.end() ? 0 : static_cast<int>(token - tokens_.begin()) + 1;
}
bool DoorTokens::IsFree(Cell cell) const { return IsCell(cell) && On(cell) == 0; }

// All tokens of the unbroken line in which the movable one lies.
std::vector<int> DoorTokens::Line(Cell way) const {
  Cell cell = Of(MOVABLE);
  while (IsCell(cell + Back(way))) cell = cell + Back(way);
  std::vector<int> tokens;
  for (; IsCell(cell); cell = cell + way) {
    if (On(cell) != 0) tokens.push_back(On(cell));
  }
  return tokens;
}

// The movable one and what touches it on this side.
std::vector<int> DoorTokens::Pushed(Cell way) const {
  std::vector<int> tokens;
  for (Cell cell = Of(MOVABLE); IsCell(cell) && On(cell) != 0; cell = cell + way) tokens.push_back(On(cell));
  return tokens;
}

// The cells that these tokens can go together. Only those that don't go along are in the way.
int DoorTokens::Room(const std::vector<int>& tokens, Cell way) const {
  const auto canStand = [&](Cell cell) {
    return IsCell(cell) && (On(cell) == 0 || std::ranges::count(tokens, On(cell)));
  };
  std::vector<Cell> cells;
  for (const int token : tokens) cells.push_back(Of(token));
  for (int room = 0;; ++room) {
    for (Cell& cell : cells) cell = cell + way;
    if (!std::ranges::all_of(cells, canStand)) return room;
  }
}

DoorTokens::Slide DoorTokens::Ahead(Cell way) const {
  const Cell from = Of(MOVABLE);
  const bool sideways = way.row == 0;
  if (sideways && from.row == 0) return {};
  const std::vector<int> alone{MOVABLE};
  if (!sideways && from.column == LOOSE_COLUMN) return {alone, Room(alone, way)};
  // Out of the end of a line it steps alone.
  if (IsFree(from + way) && !IsCell(from + Back(way))) return {alone, 1};
  const std::vector<int> line = Line(way);
  if (const int room = Room(line, way); room > 0) return {line, room};
  // Only in the long row it also pushes a part of the line.
  if (way != LEFT || from.row != LONG_ROW) return {};
  const std::vector<int> pushed = Pushed(way);
  return {pushed, Room(pushed, way)};
}

void DoorTokens::Move(Cell way, int cells) {
  if (cells == 0) return;  // let go at once, it has no way
  const Slide slide = Ahead(way);
  for (int step = std::min(cells, slide.cells); step > 0; --step) {
    for (const int token : slide.tokens) tokens_[token - 1] = tokens_[token - 1] + way;
  }
}

std::vector<int> DoorTokens::Saved() const {
  std::vector<int> saved;
  for (const Cell cell : tokens_) saved.push_back(cell.row * COLUMNS + cell.column);
  return saved;
}

void DoorTokens::Restore(const std::vector<int>& saved) {
  if (saved.size() != COUNT) return;
  std::array<Cell, COUNT> tokens;
  for (size_t token = 0; token < COUNT; ++token) {
    const int cell = saved[token];
    if (cell < 0 || !IsCell({cell % COLUMNS, cell / COLUMNS}) || std::ranges::count(saved, cell) > 1) return;
    tokens[token] = {cell % COLUMNS, cell / COLUMNS};
  }
  tokens_ = tokens;
}

bool DoorTokens::IsSolved() const { return Of(MOVABLE) == GOAL; }
void DoorTokens::Solve() { tokens_ = {{{4, 0}, {4, 1}, {1, 1}, {1, 2}, {0, 3}, {3, 4}, GOAL}}; }

}  // namespace level2
