// The bubble with the elf's advice. It knows no rules: mod_common_impl/tutorial.h decides what is said and when.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/geometry.h"

namespace interface {

struct TutorialArrow {
  engine::Vec place;
  double angle = 0;
  std::string target;  // what it points at
};

enum class Adviser { Nobody, Elf, Robin };  // looks over the bubble's edge, or sits on it

struct TutorialBubble {
  std::string text;
  engine::Vec place;
  std::vector<TutorialArrow> arrows;
  bool blocksInput = false;  // the player must answer before anything else
  bool offer = false;        // "do you want help at all?", otherwise "OK" and "no more help"
  bool refused = false;      // has said no already, so isn't asked again
  Adviser adviser = Adviser::Elf;
};

// A bubble that is open makes way first, and a map or window is left to the player.
void TutorialShow(TutorialBubble bubble);
void TutorialHide();
// It is being read, or will be.
bool IsTutorialOpen(std::string_view text);
// One lies over everything until the player has answered it.
bool TutorialWantsAnswer();

}  // namespace interface
