/*
 * Checks the strip that shows a few items of a longer row through a window. Each case fills a
 * strip, plays a short script of steps on it and compares what can be seen, arrows included, with
 * one string. Paging, revealing, adding and removing all work on the same window position, so the
 * cases mostly show how that position follows a change. Two more tests look at the slot numbers
 * and at taking over an earlier order.
 */
#include "game/interface/common/slot_strip.h"

#include <gtest/gtest.h>

namespace {

// What a player sees: the items of the window, and an arrow where there are more.
std::string Look(const interface::SlotStrip& strip) {
  std::string look = strip.CanPage(-1) ? "<" : "";
  for (const std::string& item : strip.Items()) {
    if (strip.Sees(item)) look += item;
  }
  return look + (strip.CanPage(1) ? ">" : "");
}

}  // namespace

TEST(SlotStrip, ShowsAWindowOfTheItems) {
  // "<" and ">" page, "?c" asks for an item, "-c" takes it away, "+c" adds it.
  struct Case {
    const char *items, *steps, *look;
  };
  // The window moves as little as it can. After ">>" on "abcde" it shows cde. Without d only four
  // items are left, so it goes back by one to bce. Without a it goes back by one as well, and cde
  // stays in sight. In "-b+b?b" the item b comes back at the end of the row, acdeb, and revealing
  // it shows deb.
  for (const auto& [items, steps, look] : {
           Case{"", "<>", ""},
           Case{"ab", ">", "ab"},
           Case{"abc", "", "abc"},
           Case{"abcde", "", "abc>"},
           Case{"abcde", ">", "<bcd>"},
           Case{"abcde", ">>>", "<cde"},
           Case{"abcde", "<", "abc>"},
           Case{"abcde", "?e", "<cde"},
           Case{"abcde", "?d", "<bcd>"},
           Case{"abcde", "?e?b", "<bcd>"},
           Case{"abcde", "?c", "abc>"},
           Case{"abcde", "?x", "abc>"},
           Case{"abcde", "+a", "abc>"},
           Case{"abcde", ">>-d", "<bce"},  // the window stays full
           Case{"abcde", ">>-a", "<cde"},  // what was seen is still seen
           Case{"abcde", ">-e", "<bcd"},
           Case{"abcde", "-a", "bcd>"},
           Case{"abcd", ">-b", "acd"},
           Case{"abcde", "-x", "abc>"},
           Case{"abcde", "-b+b?b", "<deb"},
       }) {
    interface::SlotStrip strip(3);
    for (const char* item = items; *item; ++item) strip.Add(std::string(1, *item));
    for (const char* step = steps; *step; ++step) {
      if (*step == '<') strip.Page(-1);
      if (*step == '>') strip.Page(1);
      // The letter after the sign is taken here as well, so that the loop does not read it as a
      // step.
      if (*step == '?') strip.Reveal(std::string(1, *++step));
      if (*step == '-') strip.Remove(std::string(1, *++step));
      if (*step == '+') strip.Add(std::string(1, *++step));
    }
    EXPECT_EQ(Look(strip), look) << items << " " << steps;
  }
}

TEST(SlotStrip, KeepsTheOthersBesideTheWindow) {
  interface::SlotStrip strip(3);
  for (const char* item : {"a", "b", "c", "d", "e", "f", "g"}) strip.Add(item);
  strip.Reveal("e");
  std::vector<int> slots;
  for (const std::string& item : strip.Items()) slots.push_back(strip.SlotOf(item));
  // Revealing e moves the window to c, d, e, which get the slots 0 to 2. Whatever lies before it
  // shares -1, and whatever lies behind it shares 3, the size of the window, however far away it
  // is.
  EXPECT_EQ(slots, (std::vector<int>{-1, -1, 0, 1, 2, 3, 3}));
}

TEST(SlotStrip, KeepsTheOrderOfAnEarlierOne) {
  interface::SlotStrip strip(4);
  for (const char* item : {"a", "b", "c", "d"}) strip.Add(item);
  // The strip has no x, so that name is passed over. Then d and b come first in the order given,
  // and a and c, which the list does not name, follow in their old order.
  strip.OrderLike({"d", "x", "b"});
  EXPECT_EQ(Look(strip), "dbac");
}
