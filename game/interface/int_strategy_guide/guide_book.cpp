/*
 * Turns the guide's XML into a GuideBook and works out which page follows which. ReadGuide takes
 * the contents first and then the chapters, because each chapter looks up its link by its header
 * to give it a page number. A missing part makes the whole result empty, so a caller never gets
 * half a book.
 */
#include "game/interface/int_strategy_guide/guide_book.h"

#include <algorithm>
#include <pugixml.hpp>

namespace interface {

namespace {

// Points of a page stand in one text.
std::string Points(std::string text) {
  constexpr std::string_view BREAK = "&nl&";
  // "a&nl&b" becomes "- a" and "- b" on two lines. The search goes on from the replacement, which
  // holds no break itself.
  for (size_t at = 0; (at = text.find(BREAK, at)) != std::string::npos;) text.replace(at, BREAK.size(), "\n- ");
  return "- " + text;
}

// "screen_01.png" is the picture "screens/screen_01" beside the document.
std::string PicturePath(const std::string& file, const std::string& base) {
  // From the base "x/guide" and the file "a.png" comes "x/screens/a".
  return base.substr(0, base.rfind('/')) + "/screens/" + file.substr(0, file.rfind('.'));
}

}  // namespace

std::optional<GuideBook> ReadGuide(const std::string& document, const std::string& base) {
  pugi::xml_document xml;
  if (!xml.load_string(document.c_str())) return {};
  const pugi::xml_node guide = xml.first_child(), contents = guide.child("toc").child("chapters"),
                       chapters = guide.child("chapters");
  if (!contents || !chapters) return {};

  GuideBook book{.title = guide.child("toc").child_value("header")};
  for (const pugi::xml_node link : contents.children()) book.contents.push_back({link.child_value()});
  for (const pugi::xml_node chapter : chapters.children()) {
    const std::string header = chapter.child_value("header");
    const auto link = std::ranges::find(book.contents, header, &GuideBook::Link::text);
    // The chapter's pages aren't added yet: after 4 earlier pages it begins on page 5. A link that
    // no chapter matches keeps EMPTY.
    if (link != book.contents.end()) link->page = static_cast<int>(book.pages.size()) + 1;
    if (!chapter.child("pages")) return {};
    for (const pugi::xml_node page : chapter.child("pages").children()) {
      if (!page.child("images")) return {};
      // This reference holds only until the next emplace_back.
      GuideBook::Page& added = book.pages.emplace_back(header, Points(page.child_value("text")));
      for (const pugi::xml_node image : page.child("images").children()) {
        added.pictures.push_back(PicturePath(image.child_value("src"), base));
      }
      if (added.pictures.size() > GuideBook::MOST_PICTURES) return {};
    }
  }
  return book;
}

int GuideBook::Next(int page) const {
  // With three pages the round is -1, 1, 2, 3, -1; from the empty page it leads to the contents.
  if (page == CONTENTS) return pages.empty() ? CONTENTS : 1;
  return page == EMPTY || page >= static_cast<int>(pages.size()) ? CONTENTS : page + 1;
}

int GuideBook::Previous(int page) const {
  if (page == CONTENTS) return pages.empty() ? CONTENTS : static_cast<int>(pages.size());
  return page <= 1 ? CONTENTS : page - 1;
}

}  // namespace interface
