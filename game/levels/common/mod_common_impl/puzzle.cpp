/*
 * Keeps track of the puzzle seen last in a level and runs the buttons that belong to it.
 * MiniGameShow notes its name, switches the buttons and loads the saved skip charge; MiniGameHide
 * saves the charge and switches back. Skip and reset are passed on as "win_" steps to the module
 * that owns the puzzle, either the current room or the chapter's item module. The charge lives in
 * the record of that step.
 */
#include "game/levels/common/mod_common_impl/puzzle.h"

#include "engine/module.h"
#include "game/interface/int_button_hint/int_button_hint.h"
#include "game/interface/int_button_skip/int_button_skip.h"
#include "game/interface/int_dialog/int_dialog.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/interface/puzzle_button.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
using interface::IntButtonHint;
using interface::IntButtonSkip;

namespace {

// The name outlasts the hiding of the puzzle; shown tells whether the skip button's time still
// belongs to it.
struct State {
  std::string puzzle;
  bool shown = false;
};
engine::PerLevel<State> state;

// Without a name the current room lends its own.
std::string NameOr(std::string_view puzzle) { return Or(puzzle, GetObjectName(room::GetCurrent())); }
std::string CurrentName() { return NameOr(state->puzzle); }

// Hint and skip take turns: one shows while the other is hidden. Either may not be loaded, hence
// the checks.
void ShowPuzzleButtons(bool on) {
  state->shown = on;
  interface::PuzzleButtonsShow(on);
  auto* hint = interface::Loaded<IntButtonHint>();
  auto* skip = interface::Loaded<IntButtonSkip>();
  if (hint) on ? hint->Hide() : hint->Show();
  if (skip) on ? skip->Show() : skip->Hide();
}

}  // namespace

bool MiniGameShow(std::string_view puzzle) {
  state->puzzle = NameOr(puzzle);
  const std::string event = "win_" + state->puzzle;
  port::LogEvent(event, port::Usage::Open);
  EventRecord& record = Event(event);
  // Exchange marks the step as started and tells whether it was so before. Only the first time is
  // the charge set to 1; later visits go on with the saved one.
  const bool first = !std::exchange(record.start, true);
  if (first) record.own.Set("skiptimer", 1.);

  PlayAudio(sfx, "common/audio/aud_mgenter_sfx");
  ShowPuzzleButtons(true);
  if (auto* skip = interface::Loaded<IntButtonSkip>()) skip->Reload(record.own.Get("skiptimer", 1.));
  return first;
}

bool MiniGameHide(std::string_view puzzle) {
  const std::string event = "win_" + NameOr(puzzle);
  // A step that never started or is already done is left alone, so this has to run before the step
  // is marked as done.
  if (!IsEventStart(event) || IsEventDone(event)) return false;
  // Must come before the buttons change: ShowPuzzleButtons(false) clears shown, and then nothing
  // would be saved.
  SaveSkipCharge();
  ShowPuzzleButtons(false);
  return true;
}

const std::string& CurrentPuzzle() { return state->puzzle; }

void SaveSkipCharge() {
  const auto* skip = interface::Loaded<IntButtonSkip>();
  if (state->shown && skip) Event("win_" + state->puzzle).own.Set("skiptimer", skip->GetTime());
}

// ---- the buttons

namespace {

// A puzzle inside an item belongs to the chapter's items. Any other item may lie open over the puzzle, and makes way.
room::Room* PuzzleModule() {
  // For the puzzle "van" the item is "deploy_inv_van". With that one open the chapter's module
  // answers, otherwise the room does.
  if (GetCurrentInv() == "deploy_inv_" + CurrentName()) return engine::Loaded<room::Room>(game().level + "_inv");
  HideDeployInv();
  return room::Current();
}

}  // namespace

void ButtonSkip_Click(bool ready) {
  if (!HelpOn(&GamemodeCustom::skip)) {
    return interface::DialogShow(GetGameMode() == GameMode::Hardcore ? "str_skip_hardcore" : "str_skip_custommode");
  }
  if (!ready) return interface::DialogShow("str_skip_not_ready");
  PlayAudio(sfx, "common/audio/aud_skip");
  const std::string event = "win_" + CurrentName();
  // Set before the call, so the record already tells of the skip while the module carries it out.
  Event(event).own.Set("skip_clk", true);
  if (room::Room* module = PuzzleModule()) Call(module, &room::Room::Skip, event);
  if (auto* skip = interface::Loaded<IntButtonSkip>()) skip->Spend();
}

void ButtonReset_Click() {
  PlayAudio(sfx, "common/audio/aud_mgreset");
  if (room::Room* module = PuzzleModule()) Call(module, &room::Room::Reset, "win_" + CurrentName());
}

void ButtonInfo_Click() { interface::DialogShow("ifo_" + WithoutReplay(CurrentName())); }

}  // namespace common_impl
