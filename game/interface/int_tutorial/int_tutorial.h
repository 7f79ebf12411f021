// The bubble with the elf's advice. It knows no rules: mod_common_impl/tutorial.h decides what is said and when.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/levels/common/mod_common_impl/tutorial.h"

namespace interface {

struct TutorialBubble {
  std::string text;
  engine::Vec place;
  std::vector<common_impl::TutorialArrow> arrows;
  bool blocksInput = false;  // the player must answer before anything else
  bool offer = false;        // "do you want help at all?", otherwise "OK" and "no more help"
  bool refused = false;      // has said no already, so isn't asked again
};

// A bubble that is open makes way first.
void TutorialShow(TutorialBubble bubble);
void TutorialHide();

}  // namespace interface
