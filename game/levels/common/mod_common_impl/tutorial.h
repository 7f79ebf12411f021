// Short helps at the first steps. A chapter lists its pages; a page is shown once, and only to players who want it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/interface/int_tutorial/int_tutorial.h"

namespace common_impl {

using interface::TutorialArrow;

struct TutorialPage {
  std::string name;  // "tutorial_page_1"; its text is "str_" and the name
  engine::Vec place = {};
  bool noskip = false;  // shown even to a player who has refused the tutorial
  std::vector<TutorialArrow> arrows = {};
};

void SetTutorialPages(std::vector<TutorialPage> pages);
void TutorialShow(std::string_view page);
void TutorialSetShown(std::string_view page);
bool IsTutorialShown(std::string_view page);
// It waits for its answer now.
bool IsTutorialOpen(std::string_view page);
// The player goes on with something else: the page that is open counts as read.
void TutorialPass();

// The answer of the tutorial's bubble: "yes", "no", "skipall", "empty".
void Tutorial_Click(std::string_view button);

}  // namespace common_impl
