/*
 * Keeps the puzzles that are open as a stack, so that one inside an item can lie over another. The
 * buttons serve the entry on top: its record holds the skip charge, and its callbacks do the
 * skipping and resetting. MiniGameShow and MiniGameHide save the charge before the top changes and
 * load that of the new top afterwards. The hint button gives way to the skip button while the
 * stack isn't empty.
 */
#include "game/levels/common/mod_common_impl/puzzle_buttons.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/module.h"
#include "game/interface/common/puzzle_button.h"
#include "game/interface/int_button_hint/int_button_hint.h"
#include "game/interface/int_button_skip/int_button_skip.h"
#include "game/interface/int_dialog/int_dialog.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/texts.h"

namespace common_impl {

using namespace common;
using interface::IntButtonHint;
using interface::IntButtonSkip;

namespace {

struct Seen {
  std::string puzzle;
  PuzzleCalls calls;
};
engine::PerLevel<std::vector<Seen>> seen;  // the one on top last

// Needs at least one entry, since back() of an empty vector is undefined; callers check or have
// just pushed.
EventRecord& Record() { return Event("win_" + seen->back().puzzle); }

void SwitchButtons(bool on) {
  interface::PuzzleButtonsShow(on);
  auto* hint = interface::Loaded<IntButtonHint>();
  auto* skip = interface::Loaded<IntButtonSkip>();
  if (hint) on ? hint->Hide() : hint->Show();
  if (skip) on ? skip->Show() : skip->Hide();
}

void LoadSkipCharge() {
  if (auto* skip = interface::Loaded<IntButtonSkip>()) skip->Reload(Record().own.Get("skiptimer", 1.));
}

}  // namespace

bool MiniGameShow(std::string_view puzzle, PuzzleCalls calls) {
  // Has to come before the push, because Record follows the top. When "box" opens over "van", the
  // time on the button is still that of "van" and goes to "win_van".
  SaveSkipCharge();
  if (seen->empty()) SwitchButtons(true);
  seen->push_back({std::string(puzzle), std::move(calls)});
  port::LogEvent("win_" + seen->back().puzzle, port::Usage::Open);
  const bool first = !std::exchange(Record().start, true);
  if (first) Record().own.Set("skiptimer", 1.);
  PlayAudio(sfx, "aud_mgenter_sfx");
  LoadSkipCharge();
  return first;
}

bool MiniGameHide(std::string_view puzzle) {
  const auto left = std::ranges::find(*seen, puzzle, &Seen::puzzle);
  if (left == seen->end()) return false;
  // The button's time belongs to the top entry, even when the one to leave lies further down. In
  // that case the top gets back below what is saved here.
  SaveSkipCharge();
  seen->erase(left);
  seen->empty() ? SwitchButtons(false) : LoadSkipCharge();
  return true;
}

void SaveSkipCharge() {
  const auto* skip = interface::Loaded<IntButtonSkip>();
  if (!seen->empty() && skip) Record().own.Set("skiptimer", skip->GetTime());
}

// ---- the buttons

namespace {

// An item that lies open over the puzzle makes way, unless the puzzle is in it.
void CloseItemAbove() {
  if (GetCurrentInv() != "deploy_inv_" + seen->back().puzzle) HideDeployInv();
}

}  // namespace

void ButtonSkip_Click(bool ready) {
  if (!HelpOn(&GamemodeCustom::skip)) {
    return interface::DialogShow(GetGameMode() == GameMode::Hardcore ? "str_skip_hardcore" : "str_skip_custommode");
  }
  if (!ready) return interface::DialogShow("str_skip_not_ready");
  // A press may come with no puzzle open; the code below relies on an entry.
  if (seen->empty()) return;
  PlayAudio(sfx, "aud_skip");
  Record().own.Set("skip_clk", true);
  CloseItemAbove();
  // Copied, because skipping can win the puzzle, and MiniGameHide then erases the entry together
  // with the callback that is still running.
  const engine::Callback skip = seen->back().calls.skip;
  skip();
  if (auto* button = interface::Loaded<IntButtonSkip>()) button->Spend();
}

void ButtonReset_Click() {
  if (seen->empty()) return;
  PlayAudio(sfx, "aud_mgreset");
  CloseItemAbove();
  // A copy for the same reason as in ButtonSkip_Click: the entry may go during the call.
  const engine::Callback reset = seen->back().calls.reset;
  reset();
}

void ButtonInfo_Click() {
  if (seen->empty()) return;
  if (interface::DialogShowsHelp()) return;  // a second press has sent it away
  const Seen& puzzle = seen->back();
  // Calling an empty std::function throws, so a puzzle without stages is caught here.
  const std::string stage = puzzle.calls.stage ? puzzle.calls.stage() : "";
  interface::DialogHelpShow("ifo_" + WithoutReplay(puzzle.puzzle) + (stage.empty() ? "" : "_" + stage));
}

}  // namespace common_impl
