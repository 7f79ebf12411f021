#include "game/levels/level1/items/manbag_lock.h"

#include <algorithm>

#include "game/levels/common/frames/steps.h"
#include "game/levels/common/mod_common_impl/puzzle.h"
#include "game/levels/common/mod_common_impl/statistics.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Vec;

namespace {

constexpr Vec SLOT_PLACES[ManBagChips::SLOTS] = {{-100, -90}, {0, -90}, {100, -90}, {0, 90}, {0, 0}};
constexpr Vec PlaceOf(int slot) { return SLOT_PLACES[slot - 1]; }

std::string Chip(int chip) { return "spr_deploy_manbag_chip_" + std::to_string(chip); }
std::string Slot(int slot) { return "obj_deploy_manbag_" + std::to_string(slot); }

}  // namespace

void ManBagLock::Init() {
  for (int chip = 1; chip <= ManBagChips::CHIPS; ++chip) {
    Object(Chip(chip)).OnPress([=, this] { Choose(chip); });
    HandCursor(Chip(chip));
  }
  for (int slot = 1; slot <= ManBagChips::SLOTS; ++slot) {
    Object(Slot(slot)).OnPress([=, this] { Move(slot); });
    HandCursor(Slot(slot));
  }
}

void ManBagLock::Start() {
  MiniGameShow("manbag");
  PassingMgStart("manbag");
  Reset();
  TutorialShow("tutorial_page_11");
}

void ManBagLock::Enter() {
  if (IsTutorialShown("tutorial_page_11")) TutorialShow("tutorial_page_12");
  MiniGameShow("manbag");
  PassingMgStart("manbag");
}

void ManBagLock::Restore() {
  const OwnValues& saved = Event("win_manbag").own;
  chips_ = ManBagChips(saved.Get<std::vector<int>>("position"), saved.Get<int>("first"));
  Show();
}

void ManBagLock::Save() const {
  OwnValues& saved = Event("win_manbag").own;
  saved.Set("position", std::vector<int>(chips_.Position().begin(), chips_.Position().end()));
  saved.Set("first", chips_.Chosen());
}

void ManBagLock::Reset() {
  chips_ = {};
  Save();
  Show();
}

void ManBagLock::Show() const {
  for (int chip = 1; chip <= ManBagChips::CHIPS; ++chip) Object(Chip(chip)).SetPosition(PlaceOf(chips_.SlotOf(chip)));
  ShowWays();
}

void ManBagLock::ShowWays() const {
  for (int chip = 1; chip <= ManBagChips::CHIPS; ++chip) {
    Object(Chip(chip) + "_add").SetAlpha(chip == chips_.Chosen() ? 1 : 0);
  }
  const std::vector<int> ways = chips_.Ways();
  for (int slot = 1; slot <= ManBagChips::SLOTS; ++slot) {
    const bool open = std::ranges::count(ways, slot) > 0;
    Object(Slot(slot)).SetInput(open).SetAlpha(open ? 1 : 0);
  }
}

void ManBagLock::Choose(int chip) {
  PlayAudio(sfx, "common/audio/level1/aud_mg_manbag_click");
  chips_.Choose(chip);
  Save();
  ShowWays();
}

void ManBagLock::Move(int slot) {
  PlayAudio(sfx, "common/audio/level1/aud_mg_manbag_move");
  const std::string chip = Chip(chips_.Chosen());
  const Vec from = PlaceOf(chips_.SlotOf(chips_.Chosen())), to = PlaceOf(slot);
  Run(common_impl::Move(chip, engine::Prop::Position, {{0, 0, from.x, from.y}, {.5, 0, to.x, to.y}}), [=, this] {
    chips_.Move(slot);
    ShowWays();
    // A lock that is saved as solved, but not yet open, would stay shut for ever.
    chips_.IsSolved() ? Win() : Save();
  });
}

void ManBagLock::Skip() {
  chips_ = ManBagChips({1, 2, 3, 0, 0}, 0);
  Show();
  Win();
}

void ManBagLock::Win() {
  PlayAudio(sfx, "common/audio/level1/aud_mg_manbag_win");
  const Step open = InTurn({FadeOut({"obj_deploy_manbag_mmg"}),
                            Together({FadeOut({"spr_deploy_manbag_cap"}), FadeIn({"spr_deploy_manbag_open"})})});
  Run(open, [] {
    MiniGameHide("manbag");
    PassingMgWin("manbag");
    SetEventDone("win_manbag");
    CallEventHandler("win_manbag", "inv_manbag");
  });
}

}  // namespace level1
