// The strategy guide's contents and pages, as the scene compiler writes them from the chapters' guide.md. Pages count
// from 1; the contents are page -1, and 0 is an empty page, where links lead whose chapter isn't in the book.
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace interface {

struct GuideBook {
  static constexpr int CONTENTS = -1, EMPTY = 0, MOST_PICTURES = 6;

  struct Link {
    std::string text;
    int page = EMPTY;
  };
  struct Page {
    std::string chapter, text;
    std::vector<std::string> pictures;  // paths
  };

  std::string title;
  std::vector<Link> contents = {};
  std::vector<Page> pages = {};

  // Turning the leaves leads through the contents, from the last page to the first.
  int Next(int page) const;
  int Previous(int page) const;
};

// `base` is the place of the document in the game, without language and ending: the pictures lie beside it. Nothing if
// the document is damaged or lacks a part.
std::optional<GuideBook> ReadGuide(const std::string& document, const std::string& base);

}  // namespace interface
