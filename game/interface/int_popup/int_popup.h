// Names what lies under the pointer.
#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace interface {

// Opens a moment later above the pointer, `gap` away from it. Names of places and items ("pop_", "inv_") open above the
// inventory instead and go by themselves.
void PopupShow(std::string_view text, std::vector<std::string> params = {}, double gap = 20);
void PopupHide();

}  // namespace interface
