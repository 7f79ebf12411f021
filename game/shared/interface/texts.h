// Short texts over the scene: the message box, which waits for a click, and the popup, which names what lies under the
// pointer.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/geometry.h"

namespace interface {

void DialogShow(std::string_view text, engine::Vec centre = {512, 384});
void DialogHide();

// Opens a moment later above the pointer, `gap` away from it. Names of places and items ("pop_", "inv_") open above the
// inventory instead and go by themselves.
void PopupShow(std::string_view text, std::vector<std::string> params = {}, double gap = 20);
void PopupHide();

// A remark in the black bar below the scene, until it is pressed, another one comes or the player goes elsewhere.
void BBTShow(std::string_view text);
void BBTHide();

}  // namespace interface
