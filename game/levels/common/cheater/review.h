// Notes on a picture of the game. The review key holds the game; a press marks a place and opens a note beside it, and
// Enter ends the note. Marks and notes can be moved, a mark is sized with plus and minus while it is. The second press
// of the key writes the picture with all notes to the player's documents, and the game goes on.
#pragma once

#include <string>

#include "engine/object.h"

namespace cheater {

class Review {
 public:
  bool IsOn() const { return bool(field_); }
  void Toggle();
  // Enter: the note is written.
  void EndNote();
  void Resize(double by) const;

 private:
  engine::Object Add(const std::string& kind, engine::Vec place);
  void Mark();
  // The paper grows with the note.
  void FitPaper(const engine::Object& paper, const engine::Object& text) const;
  void Link(const std::string& number) const;
  void Movable(const std::string& kind, const std::string& number);
  engine::Object Part(const std::string& kind, const std::string& number) const;

  engine::Object field_, dragged_;
  int marks_ = 0;
  bool writing_ = false;
};

}  // namespace cheater
