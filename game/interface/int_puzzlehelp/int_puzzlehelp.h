// A panel that explains a puzzle of several stages and can help with the one that is on, after a wait of its own.
#pragma once

#include <string>

#include "engine/callback.h"
#include "engine/geometry.h"

namespace interface {

struct PuzzleHelp {
  std::string text;
  engine::Callback skip = {};  // solves the stage; without it no such help is offered
  engine::Vec place = engine::FIELD.Centre();
};
void PuzzleHelpShow(const PuzzleHelp& help);
void PuzzleHelpHide();

// Begins a wait with this share of it still to run: 1 for the whole wait, 0 for none.
void PuzzleHelpReload(double share);
// The share that is still to run, for puzzles that remember it.
double PuzzleHelpGetTime();

}  // namespace interface
