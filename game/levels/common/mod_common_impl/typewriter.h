// A text that is written letter by letter, with the sound of a pen: PrintText("txt_letter", "str_letter_1");
// Coloured words come at once. ShowText ends the writing early, as when the player presses on it.
#pragma once

#include <string>

#include "engine/object.h"

namespace common_impl {

struct Print {
  double seconds = 3;  // for the whole text
  engine::Callback end = {};
  bool silent = false;
};
void PrintText(engine::Object text, const std::string& id, const Print& print = {});
void ShowText(engine::Object text);

}  // namespace common_impl
