// Short helps at the first steps, in the main story. A page is shown once, and only to players who want it. It belongs
// to the place where it was asked for: who leaves without reading it sees it when it is next asked for.
#pragma once

#include <string_view>

namespace common_impl {

// By name, "tutorial_page_1"; its text is "str_" and the name.
void TutorialShow(std::string_view page);
void TutorialSetShown(std::string_view page);
bool IsTutorialShown(std::string_view page);
// It waits for its answer now.
bool IsTutorialOpen(std::string_view page);
// The player goes on with something else: the page that is open counts as read.
void TutorialPass();
void TutorialLeave();

// The answer of the tutorial's bubble: "yes", "no", "skipall", "empty".
void Tutorial_Click(std::string_view button);

}  // namespace common_impl
