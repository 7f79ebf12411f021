#include "game/levels/level3/rm_centralhall/controlunit_lock.h"

#include <string_view>

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/rooms.h"

namespace level3 {

using namespace common_impl;
using engine::Object;

constexpr int LETTERS = 5, KEYS = 26;
constexpr double READING = .6;  // of the whole word, before it is judged

ControlUnitLock::ControlUnitLock()
    : CodePuzzle({.place = "zz_controlunit_3", .name = "code_3", .needs = {"use_codesheet"}},
                 {{1, 7, 3, 3, 25}, KEYS, CodeBoard::Judged::WhenComplete},
                 {.click = "level3/aud_mg_control_unit_click",
                  .wrong = "level3/aud_mg_control_unit_wrong",
                  .remark = "bbt_controlunit_3_wrong"}) {}

std::string ControlUnitLock::Button(int button) const { return "obj_controlunit_3_mmg_clk_" + std::to_string(button); }
std::string ControlUnitLock::Light(int button) const { return Button(button).replace(0, 3, "spr") + "_light"; }

static std::string Slot(int place) { return "txt_controlunit_3_mmg_letter_" + std::to_string(place); }
static void Write(int place, const std::string& key) {
  Object(Slot(place)).SetText("str_controlunit_3_mmg_letter" + key).SetAlpha(1);
}

// Whoever sits at a keyboard types the word there.
void ControlUnitLock::Bind() {
  CodePuzzle::Bind();
  engine::Subscribe<engine::KeyPress>([this](const engine::KeyPress& typed) {
    if (common::GetCurrentSubRoom() != "zz_controlunit_3" || !interface::WindowOnTop().empty()) return;
    constexpr std::string_view keys = "qwertyuiopasdfghjklzxcvbnm";
    const size_t key = typed.key.size() == 1 ? keys.find(typed.key) : keys.npos;
    if (key != keys.npos) Object(Button(static_cast<int>(key) + 1)).GetHandlers().press();
  });
}

// The keys are loud enough without music.
Action ControlUnitLock::Shows(int place, int button) const {
  return InTurn({Do([=] {
                   common::StopAllMus();
                   Write(place, "_" + std::to_string(button));
                 }),
                 FadeIn({Slot(place)}), Wait(place == LETTERS ? READING : 0)});
}

Action ControlUnitLock::Restarts() {
  Names slots;
  for (int place = 1; place <= LETTERS; ++place) slots.push_back(Slot(place));
  return FadeOut(slots);
}

void ControlUnitLock::Draw() {
  CodePuzzle::Draw();
  for (size_t place = 1; place <= LETTERS; ++place) {
    const bool typed = place <= board.Entry().size();
    Write(static_cast<int>(place), typed ? "_" + std::to_string(board.Entry()[place - 1]) : "");
  }
}

Action ControlUnitLock::Opens() {
  return InTurn({FadeOut({"obj_controlunit_3_mmg_letter", "spr_controlunit_3_cap"}),
                 Sound("level3/aud_mg_control_unit_win"), Wait(1)});
}

}  // namespace level3
