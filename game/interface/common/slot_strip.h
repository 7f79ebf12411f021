// A row of items of which a few are seen at a time: who stands in which slot, and what paging and taking away do to the
// others. It only counts; ItemBar shows it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace interface {

class SlotStrip {
 public:
  explicit SlotStrip(int slots) : slots_(slots) {}

  const std::vector<std::string>& Items() const { return items_; }
  bool Has(std::string_view item) const { return IndexOf(item) >= 0; }

  // At the end of the row; the window stays where it is.
  void Add(std::string_view item);
  // The others close up, and no visible slot is left empty while something waits beside the window.
  void Remove(std::string_view item);

  // What isn't in the list comes last.
  void OrderLike(const std::vector<std::string>& list);

  bool CanPage(int step) const;
  // By one slot to the left (-1) or right (1), as far as there is something.
  void Page(int step);
  // Moves the window no farther than it must.
  void Reveal(std::string_view item);

  // 0 to the last visible slot. Everything to the left of the window shares -1, everything to its right the slot after
  // the last.
  int SlotOf(std::string_view item) const;
  bool Sees(std::string_view item) const;

 private:
  int IndexOf(std::string_view item) const;

  int slots_, first_ = 0;
  std::vector<std::string> items_;
};

}  // namespace interface
