// A player who does whatever can be done, in any order: the steps of the chapter's table whose needs are done, as their
// hints say. So it meets the orders that nobody who wrote the story thought of.
#include <algorithm>
#include <array>
#include <map>
#include <optional>
#include <random>

#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/finds.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/moves.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using common_impl::HintRecord;
using engine::Object;

constexpr int MOVES = 15;     // towards one step, before another is tried
constexpr int ROUNDS = 15;    // through all open steps, before it counts as stuck
constexpr int RESTARTS = 40;  // once in so many moves the game is closed and started again
constexpr int SOMETHING = 4;  // once in so many times the player does something else first
constexpr int CLOTHS = 10;    // warm ones in a chapter
constexpr double CALM = .5, PATIENCE = 120, LONGEST_LOCK = 30;

// Steps done, and things found in searches: what only grows.
size_t Progress() {
  size_t progress = 0;
  for (const auto& [name, event] : common::Saved().Current().events) {
    progress += event.done;
    if (name.starts_with("win_")) progress += common::HoFound(name.substr(4)).size();
  }
  return progress;
}

// Whoever must decide can decide otherwise, too.
const std::map<std::string, std::vector<std::string>> ANSWERS = {
    {"obj_int_dialog_character_skip", {"obj_int_dialog_character_input"}},
    {"dialog_common_button_left", {"dialog_common_button_right"}},
    {"obj_int_tutorial_buttons_left", {"obj_int_tutorial_buttons_mid", "obj_int_tutorial_buttons_right"}},
};

class Wanderer {
 public:
  Wanderer(int seed, bool impatient) : impatient_(impatient), chance_(seed) {}

  void Until(Words condition) {
    for (int round = 0; round < ROUNDS; ++round) {
      Rest();
      refused_.clear();
      std::vector<std::string> steps = OpenSteps();
      std::ranges::shuffle(steps, chance_);
      for (const std::string& step : steps) {
        const size_t before = Progress();
        const std::vector<std::string> known = DoneSteps();
        if (Take(step, condition)) return;
        if (Progress() == before) continue;
        round = -1;
        std::ranges::set_difference(DoneSteps(), known, std::back_inserter(taken_));
        break;
      }
      if (Ask(condition).holds) return;
    }
    throw Failure{Report()};
  }

 private:
  bool Once(int times) { return chance_() % times == 0; }

  static std::vector<std::string> DoneSteps() {
    std::vector<std::string> steps;
    for (const auto& [name, event] : common::Saved().Current().events) {
      if (event.done) steps.push_back(name);
    }
    return steps;
  }

  // A room that opens has no hint of its own: whoever comes in has done the step.
  static std::optional<HintRecord> Way(const std::string& step) {
    if (const HintRecord* record = common_impl::FindHint(step)) return *record;
    const std::string room = "rm_" + common::GetObjectName(step);
    if (!step.starts_with("opn_") || !Object(room)) return {};
    return HintRecord{.room = room};
  }

  static std::vector<std::string> OpenSteps() {
    std::vector<std::string> steps;
    for (const common::ProgressEvent& step : common::game().progress_names_room) {
      const bool open = !common::IsEventDone(step.name) && common::AllDone(step.needs);
      if (open && Way(step.name)) steps.push_back(step.name);
    }
    return steps;
  }

  // Goes for the step until it is done, or something stands against it. True when the condition holds.
  bool Take(const std::string& step, Words condition) {
    const bool leaves = Once(SOMETHING);  // a search or puzzle in the middle
    hurries_ = impatient_ && Once(2);
    for (int moves = 0; moves < MOVES; ++moves) {
      Rest();
      if (Ask(condition).holds) return true;
      const std::optional<HintRecord> record = Way(step);  // none once another chapter has begun
      if (!record || common::IsEventDone(step)) return false;
      try {
        if (HasStrayed()) {
          Do({"key", "back"});
          Advance(1.5);
        } else if (common_impl::IsFreezing()) {
          WarmUp();
        } else if (leaves || !PlayOn()) {
          Approach(*record);
        }
      } catch (const Failure& failure) {
        refused_[step] = failure.text;
        return false;
      }
      hurries_ ? Fidget(chance_) : Advance(Choose(std::array{.1, .3, .6, 1.}, chance_));
      if (Once(RESTARTS)) ContinueLater();  // in the middle of whatever this set off
    }
    refused_[step] = "it was tried, and nothing came of it";
    return false;
  }

  // Until everything that comes by itself has ended: scenes, talks, questions.
  void Rest() {
    double calm = 0, locked = 0;
    for (double all = 0; calm < CALM && all < PATIENCE; all += .25) {
      Advance(.25);
      if (hurries_ && Once(SOMETHING)) Fidget(chance_);
      locked = interface::IsLocked() ? locked + .25 : 0;
      if (locked > LONGEST_LOCK) throw Failure{"the game stands still: no press reaches anything\n" + Report()};
      const std::string window = InTheWay();
      calm = locked > 0 || ComeBack() || !window.empty() ? 0 : calm + .25;
      if (!window.empty()) Answer(window);
    }
  }

  // Into the credits, or the room of awards or toys, where a press on what was just found leads.
  static bool HasStrayed() { return !std::ranges::count(common::game().room_names, room::GetCurrent()); }

  // From the main menu, and from windows that ask nothing.
  static bool ComeBack() {
    if (common::is_inmenunow()) return ContinueLater(), true;
    if (interface::WindowOnTop().empty() || !InTheWay().empty()) return false;
    return Do({"key", "back"}), true;
  }

  void Answer(const std::string& window) {
    if (hurries_ && Once(2)) return Fidget(chance_);
    const auto others = ANSWERS.find(window);
    if (others != ANSWERS.end() && Once(2)) {
      if (const std::string other = Choose(others->second, chance_); Aim(other)) return TryToPress(other);
    }
    if (Once(SOMETHING)) return Advance(3);  // reads, or looks on
    TryToPress(window);
  }

  // ---- on the way to a step

  // One move, as the hint button would show it.
  void Approach(const HintRecord& record) {
    const std::string item = common_impl::GetCurrentInv(), closeUp = common::GetCurrentSubRoom();
    if (!item.empty() && item != record.zz) return Press("spr_int_deploy_inv_close");
    const common_impl::Hint hint = common_impl::FindWay(record, {room::GetCurrent(), closeUp, item});
    if (!hint.travel.empty()) {
      return closeUp.empty() ? Travel(hint.travel) : Press("obj_int_frame_subroom_button_" + closeUp);
    }
    if (hint.pointers.empty()) throw Failure{"its hint shows nothing"};
    // An item on a gate opens the close-up, too.
    const bool atGate = hint.pointers[0] == record.zz_gate && record.zz_gate.starts_with("gzz_");
    if (atGate && interface::HasItem(record.item) && Once(SOMETHING)) return DoShown({record.item, record.zz_gate});
    DoShown(hint.pointers);
  }

  static void DoShown(const std::vector<std::string>& targets) {
    for (const std::string& name : targets) {
      if (!name.starts_with("inv_")) continue;
      if (!interface::HasItem(name)) throw Failure{name + " is not held"};
      interface::InventoryShowObject(name);
      Advance(.5);
    }
    DoAsShown(targets);
  }

  void Travel(const std::string& room) {
    std::string gate = GateTowards(room);
    if (gate.empty()) {
      // After a restart a room opens its ways only when the player comes in: one further on may lead there.
      const std::vector<Object> gates = Gates(room::GetCurrent());
      if (gates.empty()) throw Failure{"there is no way from " + room::GetCurrent() + " to " + room};
      gate = Choose(gates, chance_).Name();
    }
    Press(gate);
    Advance(1.5);
  }

  // In the cold only cloths can be taken, and the thermometer ends it.
  void WarmUp() {
    if (!common_impl::GetCurrentInv().empty()) return Press("spr_int_deploy_inv_close");
    if (common::IsInSubRoom()) return Press("obj_int_frame_subroom_button_" + common::GetCurrentSubRoom());
    for (int cloth = 1; cloth <= CLOTHS; ++cloth) {
      const HintRecord* record = common_impl::FindHint("get_mask_" + std::to_string(cloth));
      if (!record || !Object(record->place)) continue;
      if (record->room == room::GetCurrent()) return Press(record->place);
      if (!GateTowards(record->room).empty()) return Travel(record->room);
    }
    Press("spr_int_button_thermometer");
  }

  // ---- searches and puzzles

  // False when the player is in none.
  bool PlayOn() {
    if (Aim(RESET)) return FinishPuzzle(), true;
    const bool search = room::GetCurrent().starts_with("ho_");
    if (!search && !common_impl::MiniHoHintShow()) return false;
    if (search && !room::Current()->HoHintShow()) common_impl::HoHintShow();
    Advance(tick);
    const std::vector<std::string> targets = Targets();
    targets.empty() ? Advance(1) : DoAsShown(targets);
    return true;
  }

  // Some moves of the player's own until the button that solves it is ready or, without one, until he knows better.
  void FinishPuzzle() {
    const bool skips = common::HelpOn(&common::GamemodeCustom::skip);
    if (skips && Charged("skip")) return Press(SKIP);
    if (!skips && Once(2)) return Solve();
    const std::string item = common_impl::GetCurrentInv(), closeUp = common::GetCurrentSubRoom();
    const std::string place = !item.empty() ? item : !closeUp.empty() ? closeUp : room::GetCurrent();
    std::vector<std::string> parts;
    for (const Object thing : Pressable()) {
      if (thing.Within(place) && !thing.Name().starts_with("g")) parts.push_back(thing.Name());
    }
    if (!parts.empty()) TryToPress(Choose(parts, chance_));
    Advance(10);
  }

  std::string Report() const {
    const std::string closeUp = common::GetCurrentSubRoom();
    std::string text = "nothing can be done any more, in " + (closeUp.empty() ? room::GetCurrent() : closeUp);
    for (const common::ProgressEvent& step : common::game().progress_names_room) {
      if (const auto why = refused_.find(step.name); why != refused_.end()) {
        text += "\n    " + step.name + ": " + why->second;
      }
    }
    text += "\n  It came after";
    for (const std::string& step : taken_) text += " " + step;
    return text;
  }

  const bool impatient_;
  bool hurries_ = false;  // for he'd never get through a puzzle
  std::mt19937 chance_;
  std::map<std::string, std::string> refused_;  // why a step can't be done now
  std::vector<std::string> taken_;              // steps in the order in which they were done
};

}  // namespace

void FollowAny(int seed, Words condition) { Wanderer(seed, false).Until(condition); }
void FollowImpatiently(int seed, Words condition) { Wanderer(seed, true).Until(condition); }

}  // namespace playtest
