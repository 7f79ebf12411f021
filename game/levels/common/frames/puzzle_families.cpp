/*
 * Ties the puzzle boards to the objects on the screen. Bind() hooks up the presses, and Draw()
 * puts the objects as the board stands. A press changes the board first and then hands Moved() an
 * action that shows the step, so the board is already ahead of the picture. What the objects are
 * called and how they look comes from the virtual functions of the single puzzle.
 */
#include "game/levels/common/frames/puzzle_families.h"

#include <algorithm>
#include <utility>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/audio.h"

namespace common_impl {

using engine::Object;
using engine::Prop;

// ---- pieces that turn

TurnPuzzle::TurnPuzzle(Setting setting, std::vector<TurnBoard::Piece> pieces)
    : PuzzleOf(std::move(setting), TurnBoard(std::move(pieces))) {}

void TurnPuzzle::Bind() {
  for (int piece = 1; piece <= board.Count(); ++piece) {
    OnPress(Area(piece), [=, this] {
      const int from = board.StateOf(piece);
      board.Turn(piece);
      Moved(Turn(piece, from, board.StateOf(piece)));
    });
  }
}

void TurnPuzzle::Draw() {
  for (int piece = 1; piece <= board.Count(); ++piece) Place(piece, board.StateOf(piece));
}

// ---- pieces on places

void PlacePuzzle::Bind() {
  for (int place = 1; place <= board.Count(); ++place) {
    const std::string area = Area(place);
    // Without an area the place is where its piece stands now, so this must run while the board
    // still matches the document's picture. A free place would ask for piece 0 here, so a board
    // with free places needs areas.
    places_.push_back(Object(Own(area.empty() ? Piece(board.On(place)) : area)).Position());
  }
}

void PlacePuzzle::Draw() {
  for (int place = 1; place <= board.Count(); ++place) {
    if (board.On(place) == 0) continue;
    Object(Own(Piece(board.On(place)))).StopAnimation(Prop::Position).SetPosition(At(place));
  }
}

Action PlacePuzzle::MoveTo(int piece, int place, double seconds) const {
  const Object object(Own(Piece(piece)));
  // Read when the action is built, so the piece sets out from where it stands at that moment.
  const engine::Vec from = object.Position(), to = At(place);
  return Move(object.Name(), Prop::Position, {{0, 0, from.x, from.y}, {seconds, 0, to.x, to.y}});
}

// ---- two change places

SwapPuzzle::SwapPuzzle(Setting setting, PlaceBoard start, Look look)
    : PlacePuzzle(std::move(setting), std::move(start)), look_(std::move(look)) {}

void SwapPuzzle::Bind() {
  PlacePuzzle::Bind();
  for (int number = 1; number <= board.Count(); ++number) {
    OnPress(Pressed(number).Name(), [=, this] { Press(PlaceOf(number)); });
  }
  engine::Subscribe<engine::PointerPress>([this](const auto&) { held_ = UnderPointer(); });
  engine::Subscribe<engine::PointerRelease>([this](const auto&) { Drop(); });
}

Object SwapPuzzle::Pressed(int number) const { return Own(Area(number).empty() ? Piece(number) : Area(number)); }

// A number is a place where there are areas, else a piece. If piece 3 lies on place 5, number 3
// means place 3 with areas and place 5 without.
int SwapPuzzle::PlaceOf(int number) const { return Area(number).empty() ? board.PlaceOf(number) : number; }

int SwapPuzzle::UnderPointer() const {
  const Object front = engine::ObjectAt(engine::Pointer());
  int number = board.Count();
  while (number > 0 && Pressed(number) != front) --number;
  return number;
}

void SwapPuzzle::Drop() {
  // A release on the thing that was pressed is a plain press, which OnPress handles.
  const int held = std::exchange(held_, 0), below = UnderPointer();
  if (held == 0 || below == 0 || below == held) return;
  if (!HasMoved()) return;  // pieces also move under a pointer that stands still
  WhenFree([=, this] {
    // The press that began the drag may have dropped an earlier choice, so the held piece is
    // chosen anew. Press() then finds a first place and exchanges at once.
    board.Choose(PlaceOf(held));
    Press(PlaceOf(below));
  });
}

void SwapPuzzle::Draw() {
  PlacePuzzle::Draw();
  for (int place = 1; place <= board.Count(); ++place) Mark(board.On(place), place == board.Chosen());
}

void SwapPuzzle::Press(int place) {
  const int first = board.Chosen();
  if (first == 0 || first == place) {
    board.Choose(first == 0 ? place : 0);
    return Moved(Sound(look_.choose));
  }
  Mark(board.On(place), true);
  board.Exchange(first, place);
  // After the exchange On(place) is the piece that came from first. If piece 7 on place 2 was
  // chosen and piece 4 on place 5 is pressed, On(5) is now 7 and goes to 5, and On(2) is 4 and
  // goes to 2.
  Moved(Together({Sound(look_.swap), MoveTo(board.On(place), place, look_.seconds),
                  MoveTo(board.On(first), first, look_.seconds)}));
}

// ---- codes

CodePuzzle::CodePuzzle(Setting setting, CodeBoard start, Look look)
    : PuzzleOf(std::move(setting), std::move(start)), look_(std::move(look)) {}

void CodePuzzle::Bind() {
  for (int button = 1; button <= board.Buttons(); ++button) {
    OnPress(Button(button), [=, this] { Press(button); });
  }
}

void CodePuzzle::Draw() {
  for (int button = 1; button <= board.Buttons(); ++button) {
    Object(Own(Light(button))).SetAlpha(std::ranges::count(board.Entry(), button) > 0 ? 1 : 0);
  }
}

void CodePuzzle::Press(int button) {
  board.Press(button);
  const int place = static_cast<int>(board.Entry().size());
  const Action press = InTurn({Sound(look_.click), Together({FadeIn({Own(Light(button))}), Shows(place, button)})});
  if (!board.IsWrong()) return Moved(press);
  // The entry is emptied before Moved(), while the wrong press is still to be shown; the lights
  // catch up in Restarts().
  board.Clear();
  Moved(InTurn({press, Do([this] { Refuse(); }), Restarts()}));
}

// Who has typed on before he was told has typed the rest of the wrong code, not the beginning of the next.
void CodePuzzle::Refuse() {
  common::PlayAudio(common::sfx, look_.wrong);
  if (!look_.remark.empty()) ShowBbt(look_.remark);
  ForgetPresses();
}

Action CodePuzzle::Restarts() {
  std::vector<Action> flashes;
  for (int button = 1; button <= board.Buttons(); ++button) {
    // The alpha is read in the function given to Choose(), not while the list is built, since the
    // press shown before may still change it. The flash ends at 0, as Draw() shows an empty entry.
    flashes.push_back(Choose([light = Own(Light(button))] {
      return Move(light, Prop::Alpha, {{0, 0, Object(light).Alpha()}, {.3, 0, 1}, {.6, 0, 0}});
    }));
  }
  return Together(std::move(flashes));
}

}  // namespace common_impl
