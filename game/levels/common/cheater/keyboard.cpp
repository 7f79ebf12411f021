/*
 * Runs an on-screen keyboard made of objects named by row and key. Init gives the keys their
 * presses, Label writes their letters from the layout that digits_ and shift_ choose, and a press
 * types whatever its label shows at that moment. So a change of either flag must be followed by
 * Label, or the keys would write the old letters.
 */
#include "game/levels/common/cheater/keyboard.h"

#include <cctype>
#include <vector>

#include "engine/letters.h"
#include "engine/object.h"
#include "game/shared/interface/motion.h"

namespace cheater {

using engine::Object;

namespace {

constexpr const char *KEYS = "cheater_console_keyboard_keys", *LINE = "ted_cheater_execute";
// Keys in each row. Label indexes the layouts by these numbers unchecked, so the strings there
// must be as long, with a filler for keys that don't write.
constexpr size_t ROWS[] = {11, 9, 9, 4};

// What the keys of each row write. Where a key has a deed of its own, its letter counts for nothing.
using Layout = std::vector<std::string>;
const Layout& Letters() {
  static const Layout layout{"qwertyuiop-", "asdfghjkl", "-zxcvbnm-", "-,-."};
  return layout;
}
const Layout& Digits(bool shift) {
  static const Layout usual{"1234567890-", "#/{}()*:\"", "-[]+=-_;-", "-,-."},
      shifted{"1234567890-", "#\\{}()*:'", "-[]+=-_;-", "-,-."};
  return shift ? shifted : usual;
}

std::string Key(size_t row, size_t key) {
  return std::string(KEYS) + "_" + std::to_string(row + 1) + "_" + std::to_string(key + 1);
}

// Some keys have a label and a deed of their own.
bool Writes(size_t row, size_t key) {
  const std::string place = std::to_string(row + 1) + "_" + std::to_string(key + 1);
  return place != "1_11" && place != "3_1" && place != "3_9" && place != "4_1" && place != "4_3";
}

}  // namespace

void Keyboard::Init(const engine::Callback& enter) {
  enter_ = enter;
  for (size_t row = 0; row < std::size(ROWS); ++row) {
    for (size_t key = 0; key < ROWS[row]; ++key) {
      const std::string name = Key(row, key);
      interface::Hover("spr_" + name);
      Object("spr_" + name).OnPress([=, this] { Type(Object("txt_" + name).Text()); });
    }
  }
  // Rows and keys count from 1 here, as in the objects' names: deed(1, 11) is Key(0, 10), which
  // ends in "_1_11".
  const auto deed = [](size_t row, size_t key, const engine::Callback& code) {
    Object("spr_" + Key(row - 1, key - 1)).OnPress(code);
  };
  deed(1, 11, [] {
    const std::string text = Object(LINE).Text();
    Object(LINE).SetText(text.substr(0, engine::LetterBefore(text, text.size())));
  });
  deed(3, 1, [this] {
    shift_ = !shift_;
    Label();
  });
  deed(3, 9, [this] {
    enter_();
    Show(false);
  });
  deed(4, 1, [this] {
    digits_ = !digits_;
    shift_ = false;
    Label();
  });
  deed(4, 3, [this] { Type(" "); });
}

void Keyboard::Show(bool on) {
  Object(KEYS).SetOn(on);
  digits_ = shift_ = false;
  Label();
}

void Keyboard::Type(const std::string& text) {
  Object(LINE).SetText(Object(LINE).Text() + text);
  shift_ = false;  // it holds for one letter
  Label();
}

void Keyboard::Label() const {
  const Layout& layout = digits_ ? Digits(shift_) : Letters();
  for (size_t row = 0; row < std::size(ROWS); ++row) {
    for (size_t key = 0; key < ROWS[row]; ++key) {
      if (!Writes(row, key)) continue;
      const char letter = layout[row][key];
      // Shift on the digits has already chosen another layout, so just letters are made large.
      const bool large = shift_ && !digits_;
      Object("txt_" + Key(row, key)).SetText(std::string(1, large ? static_cast<char>(std::toupper(letter)) : letter));
    }
  }
  // This key, 4_1, names what a press will bring, not what is shown now.
  Object("txt_" + Key(3, 0)).SetText(digits_ ? "abc" : "123");
}

}  // namespace cheater
