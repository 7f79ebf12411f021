#include "game/levels/common/frames/puzzle.h"

#include <cmath>
#include <utility>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_dialog/int_dialog.h"
#include "game/levels/common/frames/replay.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/puzzle_buttons.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/statistics.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

constexpr double LOOK = 0.4;    // at the board that was solved for the player
constexpr double TRIUMPH = 1.;  // at what is won, before the way goes on
constexpr double STILL = 6;     // a press may tremble
constexpr double PAUSE = 1;     // between two moves, in which the game is saved

bool IsCloseUp(const std::string& place) { return place.starts_with("zz_"); }
bool IsItem(const std::string& place) { return place.starts_with("inv_"); }

}  // namespace

std::string Puzzle::Own(std::string_view name) const { return OwnName(name, setting_.place); }

bool Puzzle::IsReplay() const { return setting_.name.ends_with("_scr"); }

// ---- where it is

void Puzzle::Init(const std::string& room) {
  room_ = room;
  if (setting_.place.empty()) {
    setting_.place = room;
    setting_.name = GetObjectName(room);
  }
  event_ = "win_" + setting_.name;
  panel_ = Own(Or(setting_.group, IsItem(setting_.place) ? "obj_deploy_*_mmg" : "obj_*_mmg"));
  Bind();
  engine::Subscribe<engine::PointerPress>([this](const auto&) {
    pressedAt_ = engine::Pointer();
    PressLater();
  });
  Begin();
  Draw();
  BindPlace();
  // What the player carries is with him everywhere.
  const std::string where = IsItem(setting_.place) ? "instant" : setting_.place;
  AddSubscriber(
      event_, [this] { Restore(); }, where);
  for (const std::string& need : setting_.needs) {
    AddSubscriber(
        need, [this] { GetReady(); }, where);
  }
}

void Puzzle::BindPlace() {
  const std::string& place = setting_.place;
  const std::string name = GetObjectName(place);
  if (IsCloseUp(place)) {
    AddHint(event_, {.room = room_, .zz = place, .zz_gate = "gzz_" + GetObjectName(room_) + "_" + name});
    return subroom::Define(
        place, {.preOpen = [this] { Enter(); }, .open = [this] { GoOn(); }, .preClose = [this] { Leave(); }});
  }
  if (!IsItem(place)) {
    const std::string gate = "gmg_" + GetObjectName(setting_.room) + "_" + name;
    return AddHint(event_, {.room = setting_.room, .zz = place, .zz_gate = gate});
  }
  AddHint(event_, {.room = "int_deploy_inv", .zz = "deploy_" + place, .zz_gate = place});
  engine::Subscribe<ItemOpened>([this](const ItemOpened& opened) {
    if (opened.item != setting_.place) return;
    Enter();
    GoOn();
  });
  engine::Subscribe<ItemClosed>([this](const ItemClosed& closed) {
    if (closed.item == setting_.place) Leave();
  });
}

bool Puzzle::IsReady() const { return IsOpen() && AllDone(setting_.needs) && !IsEventDone(event_); }

Object Puzzle::Place() const { return (IsItem(setting_.place) ? "deploy_" : "") + setting_.place; }
bool Puzzle::IsSeen() const { return Place().TakesInput(); }

// After a load, and when it is won.
void Puzzle::Restore() {
  if (!winning_) {  // or he would see his triumph undone
    Load(Event(event_).own);
    Draw();
  }
  if (IsEventDone(event_)) Object(panel_).SetInput(false);
}

// The last step before it is done: now, or in an earlier visit.
void Puzzle::GetReady() {
  if (!IsReady()) return;
  const bool comes = Object(panel_).Alpha() == 0;
  Enable({panel_});
  if (!IsSeen()) return;
  if (comes) FadeIn({panel_})({});
  Enter();
  GoOn();
}

// ---- the visit

void Puzzle::Enter() {
  if (playing_ || !IsReady()) return;
  playing_ = true;
  Place().OnPress([this] { PressBeside(); });
  const bool first = MiniGameShow(setting_.name, {.skip = [this] { Queue([this] { PressSkip(); }, true); },
                                                  .reset = [this] { Queue([this] { PressReset(); }, true); },
                                                  .stage = [this] { return Stage(); }});
  if (IsReplay()) {
    Event(event_).own.Set("skip_clk", false);  // each time may count
  } else {
    PassingMgStart(setting_.name);
  }
  port::DragMode(false);
  Entered(first);
}

void Puzzle::Leave() {
  if (!std::exchange(playing_, false)) return;
  waiting_.clear();
  Place().OnPress({});
  MiniGameHide(setting_.name);
  if (!IsReplay()) PassingMgStop(setting_.name);
  port::DragMode(true);
  Left();
}

// ---- moves

void Puzzle::OnPress(std::string_view area, const Code& code) {
  const Object object(Own(area));
  presses_[object.Name()] = code;
  object.OnPress([=, this] {
    heard_ = true;
    WhenFree([=, this, at = engine::Pointer()] { object.TakesInput() ? code() : PressAt(at); });
  });
  HandCursor(object);
}

// A quick player presses where a piece will lie, or may go next, while the one before still moves.
void Puzzle::PressLater() {
  if (std::exchange(heard_, false) || !moving_) return;
  WhenFree([this, at = engine::Pointer()] { PressAt(at); });
}

// What answers by itself gets its press before the place does.
void Puzzle::PressBeside() const {
  const bool forText = interface::BBTIsShown() || interface::DialogIsShown();  // to send it away
  if (!moving_ && !winning_ && !forText) AnswerBeside();
}

void Puzzle::PressAt(engine::Vec place) const {
  const auto press = presses_.find(engine::ObjectAt(place).Name());
  if (press != presses_.end()) press->second();
}

void Puzzle::OnDrag(std::string_view handle, const Code& drag, const Code& drop) {
  const Object object(Own(handle));
  const auto free = [this] { return playing_ && !moving_ && !winning_; };
  object.OnDragStart([this] { dragged_ = true; });
  object.OnDrag([=, this] {
    dragged_ = dragged_ || HasMoved();
    if (dragged_ && free()) drag();
  });
  object.OnDrop([=, this] {
    if (!dragged_ && free()) Touched();
    drop();
  });
  object.OnPress([this] { Touched(); });
  HandCursor(object);
}

void Puzzle::Hold(std::string_view handle) {
  if (!engine::PointerIsDown()) return Touched();  // the press had to wait
  Object(Own(handle)).StartDrag();
  dragged_ = false;
}

bool Puzzle::HasMoved() const {
  const engine::Vec way = engine::Pointer() - pressedAt_;
  return std::hypot(way.x, way.y) > STILL;
}

void Puzzle::Touched() { Answer("bbt_" + WithoutReplay(setting_.name) + "_touched"); }

void Puzzle::Queue(const Code& code, bool isButton) {
  if (!playing_ || winning_) return;
  waiting_.push_back({code, isButton});
  GoOn();
}

void Puzzle::ForgetPresses() {
  std::erase_if(waiting_, [](const Waiting& one) { return !one.isButton; });
}

void Puzzle::Moved(const Action& seen) {
  if (winning_) return;
  Keep(Event(event_).own);
  // The disk may take longer than a picture lasts, so it isn't asked while one move follows another.
  engine::After(PAUSE, [this, move = ++moves_] {
    if (move == moves_) room::Autosave();
  });
  moving_ = true;
  const auto end = [this] {
    moving_ = false;
    Draw();
    GoOn();
  };
  seen(end);
}

// When nothing moves: it is won, or what was pressed meanwhile is done. A board that was left solved is won here, too.
void Puzzle::GoOn() {
  while (playing_ && !moving_ && !winning_) {
    if (IsSolved()) return Win(0);
    if (waiting_.empty()) return;
    const Code next = waiting_.front().code;
    waiting_.pop_front();
    next();
  }
}

void Puzzle::Reset() {
  Begin();
  Keep(Event(event_).own);
  Draw();
}

void Puzzle::PressReset() {
  BeginAgain();
  Moved(Restarts());
}

void Puzzle::PressSkip() {
  if (IsReplay() && !HasWonScr(setting_.name)) Say("bbt_replay_skipped");
  Solve();
  Keep(Event(event_).own);
  Draw();
  Win(LOOK);
}

// ---- the win

void Puzzle::Win(double after) {
  winning_ = true;
  waiting_.clear();
  // Who closes the game before the cinema has put the replay back would find it solved, and be sent out again.
  if (IsReplay()) {
    KeepStart(Event(event_).own);
  } else {
    PassingMgStop(setting_.name);  // what is still to be seen costs no award
  }
  const bool leaves = !setting_.room.empty() || setting_.closes;
  const Action clear = Do([this] { MiniGameHide(setting_.name); });  // what opens is seen without the buttons
  Run(InTurn({Wait(after), clear, Opens(), Sound("aud_mg_win"), Wait(leaves ? TRIUMPH : 0)}), [this] { Finish(); });
}

void Puzzle::Finish() {
  Leave();
  if (IsReplay()) {
    winning_ = false;
    return engine::Send(ReplayWon{room_});
  }
  PassingMgWin(setting_.name);
  SetEventDone(event_);
  CallEventHandler(event_);
  winning_ = false;
  Won();
  if (setting_.closes && GetCurrentSubRoom() == setting_.place) CloseSubRoom();
  if (setting_.room.empty()) return;
  setting_.closeUp.empty() ? GotoRoom(setting_.room) : GotoCloseUp(setting_.room, setting_.closeUp);
}

// ---- a room of its own

void PuzzleRoom::Init() {
  puzzle_->Init(Name());
  Names effects = puzzle_->setting_.effects;
  for (std::string& name : effects) name = puzzle_->Own(name);
  RestWhenReduced(Name(), effects);
  exitroom = puzzle_->IsReplay() ? REPLAY_HUB : puzzle_->setting_.room;
  BindLooks(Root());
  if (puzzle_->IsReplay()) LeadWaysTo(REPLAY_HUB, Root());
}

Names PuzzleRoom::Ambience() const {
  const std::string& own = puzzle_->setting_.ambience;
  return own.empty() ? Room::Ambience() : Names{own};
}

void PuzzleRoom::Open() {
  puzzle_->Enter();
  puzzle_->GoOn();
}

void PuzzleRoom::PreClose() { puzzle_->Leave(); }
void PuzzleRoom::Reset(std::string_view /*event*/) { puzzle_->Reset(); }

bool RegisterPuzzle(const std::string& level, const std::string& name, const std::string& folder,
                    std::function<std::unique_ptr<Puzzle>()> make) {
  const auto makeRoom = [make = std::move(make)] { return std::make_unique<PuzzleRoom>(make()); };
  const std::string replay = name + "_scr";
  engine::RegisterModule({"assets/levels/" + level + "/mg_" + name + "/mod_" + name, "mg_" + name, folder, makeRoom});
  return engine::RegisterModule(
      {"assets/levels/levelscr/mg_" + replay + "/mod_" + replay, "mg_" + replay, folder, makeRoom, {name, replay}});
}

}  // namespace common_impl
