// A puzzle, wherever it is played. Its rules are a class that knows no engine (puzzle_boards.h has several, and says
// what such a class must have). The puzzle itself says what is seen and pressed:
//   class Clock : public PuzzleOf<ClockHands> {
//     void Bind() override { OnPress("spr_*_hand", [this] { board.Turn(); Moved(Sound("...")); }); }
//     void Draw() override { Object(Own("spr_*_hand")).SetAngle(board.Angle()); }
//   };
// A move changes the board and calls Moved with what is seen of it. Everything else is done here: the board is kept
// after each move and found again, the buttons come and go, time is taken, presses wait while something moves, and the
// puzzle is won once.
//
// In a room of its own, REGISTER_PUZZLE also makes its replay. In a close-up or in an item it is a member of the class
// of that room, or of the chapter's items, which calls Init. `*` is the short name of its place: "van", "van_scr",
// "firstaidkit". An area "obj_van_look_lamp" needs no row: it says "bbt_van_look_lamp".
#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "game/levels/common/frames/actions.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

class Puzzle {
 public:
  struct Setting {
    // Of a puzzle in a close-up ("zz_safe") or in an item ("inv_manbag"):
    std::string place = {}, name = {};  // "breaking" for the step "win_breaking"
    std::string group = {};             // what takes presses while it is played: "obj_<place>_mmg" when empty
    Names needs = {};                   // the steps that make it, and with it its group, ready
    bool closes = false;                // the close-up closes when it is won: the room shows what that opens
    // Of a puzzle in a room of its own:
    std::string room = {}, closeUp = {};  // where the winner comes back to; the room has the gate to the puzzle
    Names effects = {};                   // stand still with reduced effects
    std::string ambience = {};            // when it doesn't sound like that room
  };
  explicit Puzzle(Setting setting) : setting_(std::move(setting)) {}
  virtual ~Puzzle() = default;
  Puzzle(const Puzzle&) = delete;
  Puzzle& operator=(const Puzzle&) = delete;

  // `room` is the module that holds it.
  void Init(const std::string& room);
  // Back to its start, unseen, to be played again in the cinema. The player's own reset is seen (Restarts).
  void Reset();

 protected:
  using Code = engine::Callback;

  virtual void Bind() = 0;
  // Puts everything as the board says, at once.
  virtual void Draw() = 0;
  // What is seen when the player resets it.
  virtual Action Restarts() { return {}; }
  // What is seen when it is won, for another second if the player leaves it then; and what the winner does, beside
  // going back to the room.
  virtual Action Opens() { return {}; }
  virtual void Won() {}
  // Of a puzzle that goes on after its first riddle. The stage "mouse" has the info text "ifo_<name>_mouse".
  virtual std::string Stage() const { return ""; }
  // The player comes to the puzzle, or leaves it.
  virtual void Entered(bool /*first*/) {}
  virtual void Left() {}
  // A panel that the player opens and shuts himself says whether it is open; GetReady and Leave tell of the change.
  virtual bool IsOpen() const { return true; }
  void GetReady();
  void Leave();

  // A press. While a move is seen it waits for its end, and may then be for what has come to lie there.
  void OnPress(std::string_view area, const Code& code);
  // The same for what isn't a press.
  void WhenFree(const Code& code) { Queue(code, false); }
  // All that waits, but for the skip and the reset.
  void ForgetPresses();
  // Something is dragged and dropped. `drag` comes with each move of the pointer, but not while a move or the win is
  // seen.
  void OnDrag(std::string_view handle, const Code& drag, const Code& drop);
  // From a press on: the handle is dragged in place of the piece, which moves by rules of its own.
  void Hold(std::string_view handle);
  // Since the last press, further than a hand trembles.
  bool HasMoved() const;
  // What wants to be dragged was only pressed. "bbt_van_touched" tells how it moves.
  virtual void Touched();
  // The board has changed.
  void Moved(const Action& seen = {});

  std::string Own(std::string_view name) const;
  bool IsReplay() const;

 private:
  friend class PuzzleRoom;

  // The board, of which only PuzzleOf knows the kind.
  virtual void Begin() = 0;
  virtual void BeginAgain() = 0;  // as the player's reset wants it
  virtual void Load(const common::OwnValues& saved) = 0;
  virtual void Keep(common::OwnValues& saved) const = 0;
  virtual void KeepStart(common::OwnValues& saved) const = 0;
  virtual bool IsSolved() const = 0;
  virtual void Solve() = 0;

  struct Waiting {
    Code code;
    bool isButton;  // beside the puzzle
  };
  void Queue(const Code& code, bool isButton);

  bool IsReady() const;
  engine::Object Place() const;
  bool IsSeen() const;
  void PressLater();
  void PressBeside() const;
  void PressAt(engine::Vec place) const;
  void BindPlace();
  void Restore();
  void Enter();
  void GoOn();
  void Win(double after);
  void Finish();
  // The buttons beside it.
  void PressReset();
  void PressSkip();

  Setting setting_;
  std::string room_, event_, panel_;
  std::map<std::string, Code> presses_;  // on each area
  std::deque<Waiting> waiting_;
  bool heard_ = false;  // the press that is just made, by an area
  bool playing_ = false, moving_ = false, winning_ = false;
  bool dragged_ = false;  // what is held
  int moves_ = 0;
  engine::Vec pressedAt_;
};

// A puzzle with its rules. Rules with a Solve() show the solved board to whoever skips; with a StartAgain() they say
// themselves what the player's reset brings back.
template <class Rules>
class PuzzleOf : public Puzzle {
 protected:
  explicit PuzzleOf(Setting setting, Rules start = {}) : Puzzle(std::move(setting)), board(start), start_(start) {}

  Rules board;

 private:
  using Saved = std::decay_t<decltype(std::declval<Rules>().Saved())>;

  void Begin() final { board = start_; }
  void BeginAgain() final {
    if constexpr (requires { board.StartAgain(); }) {
      board.StartAgain();
    } else {
      Begin();
    }
  }
  void Load(const common::OwnValues& saved) final {
    Begin();
    board.Restore(saved.Get<Saved>("board"));
  }
  void Keep(common::OwnValues& saved) const final { saved.Set("board", board.Saved()); }
  void KeepStart(common::OwnValues& saved) const final { saved.Set("board", start_.Saved()); }
  bool IsSolved() const final { return board.IsSolved(); }
  void Solve() final {
    if constexpr (requires { board.Solve(); }) board.Solve();
  }

  const Rules start_;
};

// The room of a puzzle that has one.
class PuzzleRoom : public room::Room {
 public:
  explicit PuzzleRoom(std::unique_ptr<Puzzle> puzzle) : puzzle_(std::move(puzzle)) {}

  Names Ambience() const override;
  void Init() override;
  void Open() override;
  void PreClose() override;
  void Reset(std::string_view event) override;

 private:
  const std::unique_ptr<Puzzle> puzzle_;
};

bool RegisterPuzzle(const std::string& level, const std::string& name, const std::string& folder,
                    std::function<std::unique_ptr<Puzzle>()> make);

// Makes the puzzle and its replay known: REGISTER_PUZZLE(Van, "level1", "van");
#define REGISTER_PUZZLE(Class, level, name)                                              \
  [[maybe_unused]] static const bool registered_##Class = ::common_impl::RegisterPuzzle( \
      level, name, ::engine::FolderOf(__FILE__), [] { return std::make_unique<Class>(); })

}  // namespace common_impl
