// A short text in a box over the scene, which goes with a press, or by itself when it has been read.
#pragma once

#include <string_view>

namespace interface {

void DialogShow(std::string_view text);
void DialogHide();
void DialogHide(std::string_view text);  // if this is shown, for it isn't true any more
bool DialogIsShown();                    // also while it goes

// The help of a puzzle lies at the lower edge, so that what it tells of stays in sight.
void DialogHelpShow(std::string_view text);
bool DialogShowsHelp();

}  // namespace interface
