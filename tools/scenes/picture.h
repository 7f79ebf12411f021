// Draws pieces of SVG as pictures. A piece that was drawn before, here or in another document, is not drawn again: its
// file is named after its text.
#pragma once

#include <atomic>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/document.h"

namespace scenes {

struct Piece {
  std::string defs;     // what the content refers to
  std::string content;  // elements, about the origin of the object that shows them
  double scale = 1;     // pixels for a unit
  bool room = false;    // nothing beyond the field is ever seen of it
};

class Gallery {
 public:
  explicit Gallery(std::string folder);

  using Target = std::function<void(const engine::PictureDef&)>;

  // Asks for the piece's picture. Draw makes it, and then tells the target where it lies.
  void Add(const Piece& piece, Target target, const std::string& name = {});

  // Draws what is new on all cores, removes what nobody uses, writes the index. Answers what went wrong.
  // While a document is broken, not `complete`, what it uses isn't known, and nothing is removed.
  std::vector<std::string> Draw(bool complete);

 private:
  struct Entry {
    Piece piece;
    engine::PictureDef picture;
    bool drawn = false;
    std::string error;
    std::vector<std::string> names;
    std::vector<Target> targets;
  };

  void Render(Entry& entry);

  std::string folder_;
  std::map<std::string, engine::PictureDef> known_;  // drawn by an earlier run
  std::map<std::string, Entry> entries_;             // by path
  std::atomic<bool> full_ = false;                   // the disk: no other picture can be written
};

}  // namespace scenes
