/*
 * Runs a lock that is opened by typing a word of five letters, on drawn buttons or on a real
 * keyboard. Both ways lead to the same key numbers, which the base class enters on the board and
 * judges once the word is complete. The board's entry is the one record of what was typed: taking
 * letters back shortens it, and Draw sets the letters from it.
 */
#include "game/levels/level3/rm_centralhall/controlunit_lock.h"

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/mod_common/audio.h"

namespace level3 {

using namespace common_impl;
using engine::Object;

constexpr int LETTERS = 5, KEYS = 26;
constexpr double READING = .6;  // of the whole word, before it is judged

// Sprites, areas and texts share this part of their names, so the helpers below add just a prefix
// and a number.
static const std::string PUZZLE = "controlunit_3_mmg_", CLICK = "level3/aud_mg_control_unit_click";

static std::string Slot(int place) { return "txt_" + PUZZLE + "letter_" + std::to_string(place); }
static std::string SlotArea(int place) { return "obj_" + PUZZLE + "back_" + std::to_string(place); }

static Names SlotsFrom(int place) {
  Names slots;
  for (; place <= LETTERS; ++place) slots.push_back(Slot(place));
  return slots;
}

// The key comes with its underscore, as in "_7". An empty one gives the text name without a
// number, for a place with no letter.
static void Write(int place, const std::string& key) {
  Object(Slot(place)).SetText("str_controlunit_3_mmg_letter" + key).SetAlpha(1);
}

ControlUnitLock::ControlUnitLock()
    : CodePuzzle({.place = "zz_controlunit_3", .name = "code_3", .needs = {"use_codesheet"}},
                 {{1, 7, 3, 3, 25}, KEYS, CodeBoard::Judged::WhenComplete},
                 {.click = CLICK, .wrong = "level3/aud_mg_control_unit_wrong", .remark = "bbt_controlunit_3_wrong"}) {}

std::string ControlUnitLock::Button(int key) const { return "obj_" + PUZZLE + "clk_" + std::to_string(key); }
std::string ControlUnitLock::Light(int key) const { return "spr_" + PUZZLE + "clk_" + std::to_string(key) + "_light"; }

void ControlUnitLock::Bind() {
  CodePuzzle::Bind();
  for (int place = 1; place <= LETTERS; ++place) OnPress(SlotArea(place), [=, this] { TakeBackFrom(place); });
  engine::Subscribe<engine::KeyPress>([this](const engine::KeyPress& typed) {
    // Keys are left alone while a window is on top, so typing there does not reach the lock.
    if (interface::WindowOnTop().empty()) Type(typed.key);
  });
}

// Whoever sits at a keyboard types the word there.
void ControlUnitLock::Type(std::string_view letter) {
  if (letter == "backspace" || letter == "delete") {
    // The length is read when the action runs, not when the key goes down. On an empty board it is
    // 0, which TakeBackFrom turns away.
    return WhenFree([this] { TakeBackFrom(static_cast<int>(board.Entry().size())); });
  }
  // The position in this string plus one is the button's number, so its order must match the
  // buttons and the solution: u is found at 6 and presses key 7. The length test matters because
  // find would also accept an empty string, at 0.
  constexpr std::string_view keys = "qwertyuiopasdfghjklzxcvbnm";
  const size_t key = letter.size() == 1 ? keys.find(letter) : keys.npos;
  if (key != keys.npos) WhenFree([=, this] { Press(static_cast<int>(key) + 1); });
}

Action ControlUnitLock::Shows(int place, int key) const {
  common::StopAllMus();  // the keys are loud enough without music
  Write(place, "_" + std::to_string(key));
  // Write has made the letter fully visible; it is hidden again so that the fade starts from
  // nothing.
  Hide({Slot(place)});
  return InTurn({FadeIn({Slot(place)}), Wait(place == LETTERS ? READING : 0)});
}

// With the letters after it, for the word has no gaps.
void ControlUnitLock::TakeBackFrom(int place) {
  Numbers word = board.Entry();
  if (place < 1 || place > static_cast<int>(word.size())) return;
  // With four letters typed and place 2 pressed, one letter stays and places 2 to 5 fade out.
  word.resize(place - 1);
  board.Restore(word);
  common::StopAllMus();
  Moved(InTurn({Sound(CLICK), FadeOut(SlotsFrom(place), .15)}));
}

Action ControlUnitLock::Restarts() { return FadeOut(SlotsFrom(1)); }

void ControlUnitLock::Draw() {
  CodePuzzle::Draw();
  const Numbers& word = board.Entry();
  for (int place = 1; place <= LETTERS; ++place) {
    const bool typed = place <= static_cast<int>(word.size());
    Write(place, typed ? "_" + std::to_string(word[place - 1]) : "");
    // Empty places take no press, so there is nothing to take back from them.
    Object(SlotArea(place)).SetInput(typed);
  }
}

Action ControlUnitLock::Opens() {
  return InTurn({FadeOut({"obj_controlunit_3_mmg_letter", "spr_controlunit_3_cap"}),
                 Sound("level3/aud_mg_control_unit_win"), Wait(1)});
}

}  // namespace level3
