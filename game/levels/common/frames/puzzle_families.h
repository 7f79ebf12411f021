// Puzzles of which there are several, on the boards of puzzle_boards.h. One of them says what its pieces are called and
// how they move, and nothing else. Names may have the `*` of the puzzle's place (puzzle.h).
#pragma once

#include <string>
#include <vector>

#include "engine/object.h"
#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/frames/puzzle_boards.h"

namespace common_impl {

// A press brings a piece's next state.
class TurnPuzzle : public PuzzleOf<TurnBoard> {
 protected:
  TurnPuzzle(Setting setting, std::vector<TurnBoard::Piece> pieces);

  // What is pressed for a piece.
  virtual std::string Area(int piece) const = 0;
  // How it is seen to go from a state into the next one, and how it stands in one.
  virtual Action Turn(int piece, int from, int to) const = 0;
  virtual void Place(int piece, int state) const = 0;

  void Bind() override;
  void Draw() override;
};

// Pieces that lie on places.
class PlacePuzzle : public PuzzleOf<PlaceBoard> {
 protected:
  PlacePuzzle(Setting setting, PlaceBoard start) : PuzzleOf(std::move(setting), std::move(start)) {}

  virtual std::string Piece(int piece) const = 0;
  // An object that stands on the place. Without any, the pieces are drawn as the puzzle begins.
  virtual std::string Area(int /*place*/) const { return ""; }

  engine::Vec At(int place) const { return places_[place - 1]; }
  Action MoveTo(int piece, int place, double seconds) const;
  void Bind() override;  // learns the places
  void Draw() override;

 private:
  std::vector<engine::Vec> places_;
};

// Two pieces change places: the first press chooses one, the second says where it goes, or one is dragged onto the
// other. Pressed are the areas or, without any, the pieces.
class SwapPuzzle : public PlacePuzzle {
 protected:
  struct Look {
    std::string choose, swap;  // sounds
    double seconds = 0.4;
  };
  SwapPuzzle(Setting setting, PlaceBoard start, Look look);

  // How a piece is seen to be chosen, and to lie among the others again.
  virtual void Mark(int piece, bool chosen) const = 0;

  void Bind() override;
  void Draw() override;

 private:
  engine::Object Pressed(int number) const;
  int PlaceOf(int number) const;
  int UnderPointer() const;
  void Press(int place);
  void Drop();

  const Look look_;
  int held_ = 0;
};

// Buttons, each with a light, are pressed in the right order. After a mistake all lights flash, and it begins again.
class CodePuzzle : public PuzzleOf<CodeBoard> {
 protected:
  struct Look {
    std::string click, wrong;  // sounds
    std::string remark = {};   // what is said to a mistake
  };
  CodePuzzle(Setting setting, CodeBoard start, Look look);

  virtual std::string Button(int button) const = 0;
  virtual std::string Light(int button) const = 0;
  // What else shows a press: a display, of which this is the next place.
  virtual Action Shows(int /*place*/, int /*button*/) const { return {}; }

  void Bind() override;
  void Draw() override;
  Action Restarts() override;
  void Press(int button);

 private:
  void Refuse();

  const Look look_;
};

}  // namespace common_impl
