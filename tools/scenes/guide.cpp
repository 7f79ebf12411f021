/*
 * Gathers the guide.md files of the levels into one XML book and asks for a picture of each scene
 * they name. CompileGuide reads line by line and hands chapters, pages and points to Book, which
 * appends each to the node it opened last, so the order of the lines shapes the book. Mistakes go
 * to `problems` and reading goes on, so one run reports them all.
 */
#include "tools/scenes/guide.h"

#include <algorithm>
#include <fstream>
#include <pugixml.hpp>
#include <sstream>

namespace scenes {

namespace {

constexpr const char *TITLE = "Strategy guide", *FOLDER = "interface/int_strategy_guide";

// The document as it grows, chapter by chapter.
class Book {
 public:
  // The header of a chapter goes into both lists made here, the contents and the chapters
  // themselves, so the two keep the same order.
  Book() {
    pugi::xml_node guide = xml_.append_child("guide"), contents = guide.append_child("toc");
    contents.append_child("header").text().set(TITLE);
    links_ = contents.append_child("chapters");
    chapters_ = guide.append_child("chapters");
  }

  void AddChapter(const std::string& header) {
    links_.append_child("chapter").text().set(header.c_str());
    pugi::xml_node chapter = chapters_.append_child("chapter");
    chapter.append_child("header").text().set(header.c_str());
    pages_ = chapter.append_child("pages");
    page_ = {};
  }
  // Before the first chapter pages_ is a null node. pugixml lets calls on such a node do nothing,
  // so page_ stays null too and the result is false.
  bool AddPage() {
    page_ = pages_.append_child("page");
    text_ = page_.append_child("text");
    images_ = page_.append_child("images");
    return page_;
  }
  void AddPicture(const std::string& scene) {
    images_.append_child("image").append_child("src").text().set((scene + ".png").c_str());
  }
  // Points share one text, joined by "&nl&": "Take it." and "Go." become "Take it.&nl&Go.". With
  // no page yet, text_ is null and set returns false.
  bool AddPoint(const std::string& point) {
    const std::string before = text_.text().get();
    return text_.text().set((before.empty() ? point : before + "&nl&" + point).c_str());
  }
  bool Write(const std::filesystem::path& file) const {
    std::filesystem::create_directories(file.parent_path());
    return xml_.save_file(file.c_str());
  }

 private:
  pugi::xml_document xml_;
  pugi::xml_node links_, chapters_, pages_, page_, text_, images_;
};

// What follows the word on this line, or nothing.
std::string After(const std::string& line, const std::string& word) {
  // A word with nothing behind it gives "" as well, so a lone "# " ends up as an unexpected line
  // in CompileGuide.
  return line.starts_with(word) ? line.substr(word.size()) : "";
}

}  // namespace

std::vector<std::filesystem::path> GuideSources(const std::filesystem::path& root) {
  std::vector<std::filesystem::path> files;
  std::error_code none;
  // With the error code, a missing levels folder gives an empty list instead of an exception.
  for (const auto& level : std::filesystem::directory_iterator(root / "game/levels", none)) {
    const auto file = level.path() / "guide.md";
    if (std::filesystem::exists(file)) files.push_back(file);
  }
  // The order of a directory iterator is unspecified; sorting makes the book the same on each run.
  std::ranges::sort(files);  // as the chapters are called
  return files;
}

void CompileGuide(const std::filesystem::path& root, const std::filesystem::path& out, const Pictured& pictured,
                  std::vector<Problem>& problems) {
  Book book;
  for (const auto& file : GuideSources(root)) {
    std::ifstream stream(file);
    int number = 0;
    for (std::string line; std::getline(stream, line);) {
      ++number;
      const auto fail = [&](const std::string& text) { problems.push_back({file, number, "guide", text}); };
      if (const std::string header = After(line, "# "); !header.empty()) {
        book.AddChapter(header);
      } else if (const std::string scenes = After(line, "pictures: "); !scenes.empty()) {
        if (!book.AddPage()) fail("a page needs a chapter before it: # The town");
        std::istringstream names(scenes);
        // std::ws drops the blanks before a name, so "rm_lane, zz_policevan" gives two clean
        // names; blanks before a comma would stay in the name.
        for (std::string scene; std::getline(names >> std::ws, scene, ',');) {
          book.AddPicture(scene);
          // This path has no extension, while the book's own entry for the scene ends in ".png".
          if (!pictured(scene, "assets/" + std::string(FOLDER) + "/screens/" + scene)) fail("no scene " + scene);
        }
      } else if (const std::string point = After(line, "- "); !point.empty()) {
        if (!book.AddPoint(point)) fail("a point needs a page before it: pictures: rm_lane");
      } else if (!line.empty()) {
        fail("expected a chapter, a page or a point: " + line);
      }
    }
  }
  const auto file = out / FOLDER / "guide_en.xml";
  // The book is written even when there are problems, and without any guide.md it holds just the
  // title and empty lists.
  if (!book.Write(file)) problems.push_back({file, 0, "", "can't be written: is the disk full?"});
}

}  // namespace scenes
