/*
 * Shows a long list of names in columns, one window of rows at a time. Fill takes the rows and
 * goes to the first; ShowFrom deletes the clones of the window before, makes the new ones through
 * Add and sets the arrows. A row's clones carry its number plus one, by which Mark finds them
 * again to colour rows under the pointer. The arrows answer presses only once Init has run.
 */
#include "game/levels/common/cheater/name_list.h"

#include <algorithm>
#include <utility>

#include "engine/cursor.h"
#include "game/shared/interface/motion.h"

namespace cheater {

using namespace engine;

constexpr size_t LINE_MAX_COUNT = 35, COLUMN_MAX_COUNT = 5;
constexpr double RECORD_WIDTH = 160, RECORD_HEIGHT = 20, UNDER_POINTER = .7;

void NameList::Init() {
  const std::string arrow = "obj_cheater_" + type_ + "_arrow_";
  interface::Hover(arrow + "left", {}, common::CURSOR_LEFT);
  interface::Hover(arrow + "right", {}, common::CURSOR_RIGHT);
  // Doesn't go below zero: first_ moves by whole columns from 0, and ShowFrom switches this arrow
  // off at 0.
  Object(arrow + "left").OnPress([this] { ShowFrom(first_ - LINE_MAX_COUNT); });
  Object(arrow + "right").OnPress([this] { ShowFrom(first_ + LINE_MAX_COUNT); });
}

void NameList::Fill(std::vector<Row> rows) {
  rows_ = std::move(rows);
  ShowFrom(0);
}

void NameList::ShowFrom(size_t first) {
  first_ = first;
  for (const Object& object : std::exchange(shown_, {})) object.Delete();
  const size_t end = std::min(rows_.size(), first_ + COLUMN_MAX_COUNT * LINE_MAX_COUNT);
  for (size_t number = first_; number < end; ++number) Add(number);
  const std::string arrow = "obj_cheater_" + type_ + "_arrow_";
  Object(arrow + "left").SetOn(first_ > 0);
  Object(arrow + "right").SetOn(end < rows_.size());
}

Object NameList::Back(size_t number) const { return "spr_cheater_" + type_ + "_" + std::to_string(number + 1); }

void NameList::Add(size_t number) {
  const Row& row = rows_[number];
  const size_t place = number - first_;
  const Vec at{RECORD_WIDTH * static_cast<double>(place / LINE_MAX_COUNT),
               RECORD_HEIGHT * static_cast<double>(place % LINE_MAX_COUNT)};
  const Object names("cheater_" + type_ + "_names");
  const Object back = Object("spr_cheater_" + type_ + "_").Clone(std::to_string(number + 1), names),
               text = Object("txt_cheater_" + type_ + "_").Clone(std::to_string(number + 1), names);
  back.SetPosition(at).SetColor(row.color).OnPress(row.press);
  back.OnEnter([=, this] { Mark(number, true); });
  back.OnLeave([=, this] { Mark(number, false); });
  text.SetPosition(text.Position() + at).SetText(row.name).SetZ(1).SetInput(false);
  shown_.insert(shown_.end(), {back, text});
}

void NameList::Mark(size_t last, bool on) const {
  engine::ShowCursor(on ? common::CURSOR_HAND : common::CURSOR_DEFAULT);
  // Rows before first_ have no clones to colour, so the marking begins there.
  for (size_t number = marksBefore_ ? first_ : last; number <= last; ++number) {
    Color color = rows_[number].color;
    if (on) color.r = UNDER_POINTER;
    Back(number).SetColor(color);
  }
}

}  // namespace cheater
