/*
 * Keeps the items in order, and a window of slots_ places that begins at index first_. Questions
 * about slots compare an item's index with that window; only Remove, Page and Reveal move it.
 */
#include "game/interface/common/slot_strip.h"

#include <algorithm>

namespace interface {

int SlotStrip::IndexOf(std::string_view item) const {
  const auto found = std::ranges::find(items_, item);
  return found == items_.end() ? -1 : static_cast<int>(found - items_.begin());
}

void SlotStrip::Add(std::string_view item) {
  if (!Has(item)) items_.emplace_back(item);
}

void SlotStrip::Remove(std::string_view item) {
  const int index = IndexOf(item);
  if (index < 0) return;
  items_.erase(items_.begin() + index);
  // With 3 slots and first_ at 2, taking out index 1 or 4 moves the window back by one, while
  // index 5 lies to its right and leaves it alone.
  const bool rightOfWindow = index >= first_ + slots_;
  if (!rightOfWindow && first_ > 0) --first_;
}

void SlotStrip::OrderLike(const std::vector<std::string>& list) {
  // The key is the place in the list. Items that are missing there share its end and keep their
  // order among themselves.
  std::ranges::stable_sort(items_, {}, [&](const std::string& item) { return std::ranges::find(list, item); });
}

bool SlotStrip::CanPage(int step) const {
  return step < 0 ? first_ > 0 : first_ + slots_ < static_cast<int>(items_.size());
}

void SlotStrip::Page(int step) {
  if (CanPage(step)) first_ += step;
}

void SlotStrip::Reveal(std::string_view item) {
  const int index = IndexOf(item);
  if (index >= 0) first_ = std::clamp(first_, std::max(0, index - slots_ + 1), index);
}

// An item that isn't in the row has index -1 and so counts as left of the window.
int SlotStrip::SlotOf(std::string_view item) const { return std::clamp(IndexOf(item) - first_, -1, slots_); }

bool SlotStrip::Sees(std::string_view item) const {
  const int slot = SlotOf(item);
  return slot >= 0 && slot < slots_;
}

}  // namespace interface
