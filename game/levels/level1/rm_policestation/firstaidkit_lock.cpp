/*
 * Connects the dragged handles to the lever rules. Drag() passes a handle's height to the board
 * and redraws the lever and its bolt; letting go stops the scraping and lets the board catch the
 * lever. Draw() places levers, bolts and handles from the board's heights.
 */
#include "game/levels/level1/rm_policestation/firstaidkit_lock.h"

#include "game/shared/mod_common/audio.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;

namespace {

constexpr const char* SCRAPE = "level1/aud_mg_pharmacy_drag";
constexpr double SCRAPE_TIME = .2;

Object Part(const std::string& kind, int lever) { return kind + std::to_string(lever); }
Object Handle(int lever) { return Part("obj_firstaidkit_lever_", lever); }

}  // namespace

FirstAidKitLock::FirstAidKitLock()
    : PuzzleOf({.place = "zz_firstaidkit",
                .name = "firstaidkit",
                .needs = {"use_pharmacyemblem_1", "use_pharmacyemblem_2"}}) {}

void FirstAidKitLock::Bind() {
  for (int lever = 1; lever <= FirstAidKitLevers::LEVERS; ++lever) {
    OnDrag(
        Handle(lever).Name(), [=, this] { Drag(lever); },
        [=, this] {
          StopAudio(SCRAPE);
          // Comes before Moved(), so that the move is judged by the caught height and not by the
          // one where the pointer let go.
          board.LetGo(lever);
          Moved();
        });
  }
}

void FirstAidKitLock::Draw() {
  for (int lever = 1; lever <= FirstAidKitLevers::LEVERS; ++lever) {
    DrawLever(lever);
    // The handle is put back on its lever here and not in DrawLever(), which Drag() calls while
    // the pointer still holds the handle.
    Handle(lever).SetPosition(board.LeverAt(lever));
  }
}

void FirstAidKitLock::DrawLever(int lever) const {
  Part("spr_firstaidkit_lever_", lever).SetPosition(board.LeverAt(lever));
  Part("obj_firstaidkit_lock_", lever).SetPosition(board.BoltAt(lever));
}

// The handle goes wherever the pointer does; only its height counts.
void FirstAidKitLock::Drag(int lever) {
  const double before = board.Height(lever);
  board.Pull(lever, Handle(lever).Position().y);
  DrawLever(lever);
  const Object scraping("tmr_firstaidkit_1");
  // No new sound if the lever did not move, as when it is pulled past the end of its track, or
  // while the timer of the last scrape still runs.
  if (board.Height(lever) == before || scraping.TimerSeconds() > 0) return;
  PlayAudio(sfx, SCRAPE);
  scraping.StartTimer(SCRAPE_TIME, [] { StopAudio(SCRAPE); });
}

Action FirstAidKitLock::Opens() {
  return InTurn({Sound("level1/aud_mg_pharmacy_win"), Wait(.5),
                 Change({"obj_firstaidkit_mmg", "spr_firstaidkit_door"}, {"spr_firstaidkit_open"})});
}

}  // namespace level1
