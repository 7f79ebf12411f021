// Puzzles from close-ups of the game, in rooms that hold nothing else: each can be played without the story before it.
// One room leads to the next. Scripts begin with: start testlocks
#include "game/levels/common/frames/puzzle.h"
#include "game/levels/common/frames/replay.h"
#include "game/levels/level1/rm_hall/corridordoor_lock.h"
#include "game/levels/level1/rm_office/safe_lock.h"
#include "game/levels/level1/rm_policestation/firstaidkit_lock.h"
#include "game/levels/level2/rm_room/laserdoor_lock.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"

namespace {

using namespace common;
using common_impl::Names;
using engine::Object;

// The steps before the puzzles, which are done.
const Names NEEDS{"use_pharmacyemblem_1", "use_pharmacyemblem_2", "use_screwdriver",
                  "use_ultravioletlamp",  "use_trihedron",        "use_design_2"};
const Names WINS{"win_firstaidkit", "win_breaking", "win_safe", "win_laserdoor"};

struct Place {
  std::string next;
  Names gone = {};  // with the steps before
};

template <class Lock>
class LockRoom : public room::Room {
 public:
  explicit LockRoom(Place place) : place_(std::move(place)) {}
  void Init() override {
    lock_.Init(Name());
    // Removes what the steps in NEEDS would have taken out of the way, since no player did them
    // here.
    common_impl::Delete(place_.gone);
    common_impl::LeadWaysTo(place_.next, Root());
  }
  // Marks the steps before the puzzles as done and queues their subscribers, so that whatever
  // listens for them runs. Each room sets all of NEEDS, whichever puzzle it holds.
  void Load() override {
    for (const std::string& need : NEEDS) {
      SetEventDone(need);
      AddSubscribersToQueue(need);
    }
  }

 private:
  const Place place_;
  Lock lock_;
};

template <class Lock>
bool Register(const std::string& level, const std::string& room, const Place& place) {
  // One room name yields all the paths: "hall" gives the folder rm_hall, the module mod_hall and a
  // folder of the level. The lambda copies place, since it may run after the argument is gone.
  return engine::RegisterModule({"assets/levels/testlocks/rm_" + room + "/mod_" + room, "rm_" + room,
                                 "game/levels/" + level + "/rm_" + room,
                                 [=] { return std::make_unique<LockRoom<Lock>>(place); }});
}

// The array is there for its initialisers, which register the rooms at start-up. The ways form a
// ring: policestation, hall, office, room and back to policestation.
[[maybe_unused]] const bool rooms[] = {
    Register<level1::FirstAidKitLock>("level1", "policestation", {"rm_hall", {"obj_firstaidkit_use_pharmacyemblem"}}),
    Register<level1::CorridorDoorLock>("level1", "hall",
                                       {"rm_office", {"obj_corridordoor_use_screwdriver", "spr_corridordoor_cap"}}),
    Register<level1::SafeLock>("level1", "office", {"rm_room"}),
    Register<level2::LaserDoorLock>(
        "level2", "room",
        {"rm_policestation", {"obj_laserdoor_use_trihedron", "anm_laserdoor_open", "obj_laserdoor_use_design_2"}})};

std::vector<ProgressEvent> Steps() {
  // Each step has a name and no needs, so none of the puzzles waits for another.
  std::vector<ProgressEvent> steps;
  for (const std::string& win : WINS) steps.push_back({win});
  return steps;
}

REGISTER_CHAPTER(testlocks, {.start_room = "rm_hall",
                             .room_names = {"rm_policestation", "rm_hall", "rm_office", "rm_room"},
                             .progress_names_room = Steps()});

}  // namespace
