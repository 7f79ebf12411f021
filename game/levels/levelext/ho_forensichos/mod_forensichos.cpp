// The forensic kit, open: twelve tools of the trade. One lies under a lid, whose lock has four beads on four rails. Who
// finds the slip that shows their places needn't touch them; who reads it can push them there himself.
#include <algorithm>
#include <iterator>

#include "game/levels/common/frames/search_scene.h"
#include "game/shared/mod_common/cursors.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;
using engine::Vec;

namespace {

constexpr const char *LOCK = "obj_*_mmg", *SLIP = "spr_*_code", *CLICK = "levelext/aud_ho_forensic_click";
constexpr int PLACES = 10;
const std::vector<int> START{4, 6, 7, 10}, CODE{10, 7, 9, 1};  // the place of each bead

// The places on each rail.
constexpr Vec RAILS[][PLACES] = {
    {{-135, 95}, {-118, 75}, {-100, 55}, {-82, 34}, {-61, 11}, {-40, -11}, {-18, -35}, {6, -60}, {29, -87}, {54, -115}},
    {{-112, 102}, {-96, 82}, {-79, 63}, {-59, 41}, {-38, 18}, {-17, -3}, {5, -28}, {27, -53}, {51, -79}, {78, -107}},
    {{-90, 110}, {-74, 90}, {-55, 69}, {-36, 49}, {-16, 27}, {5, 4}, {28, -20}, {49, -45}, {74, -71}, {100, -99}},
    {{-66, 118}, {-48, 97}, {-30, 78}, {-11, 56}, {9, 34}, {29, 12}, {51, -12}, {73, -37}, {97, -63}, {123, -92}}};

class Forensic : public SearchScene {
 public:
  Forensic()
      : SearchScene({.room = "rm_base_4", .reward = "inv_lockpick_4", .effects = {"anm_*_back", "anm_*_light"}}) {}

  void PreOpen() override;

 private:
  void Story() override;
  void Lock();

  std::vector<int> Beads() const;
  Object Bead(size_t rail) const { return Own("spr_*_mmg_num_" + std::to_string(rail + 1)); }
  Action Slide(size_t rail, int from, int to, double seconds = .3) const;
  void Push(size_t rail);
  bool StopBeads() const;
  void Enter();
  void OpenLid();
};
REGISTER_SEARCH(Forensic, "levelext", "forensichos");

void Forensic::Story() {
  for (const char* thing : {"compass", "lighter", "screwdriver", "pipette", "magnifier", "tweezers", "ruler", "pin",
                            "note", "jimmy", "syringe", "fingertips"}) {
    Task({.name = thing});
  }
  Glow({Own("spr_*_light_add")}, .5, 1, 3);

  const std::string filled = Own("spr_*_syringe_pump");
  Tool({.task = "syringe",
        .tool = "spr_*_pump",
        .place = "obj_*_use_pump",
        .sound = "levelext/aud_ho_forensic_syringe",
        .show = FadeIn({filled}),
        .end = {.shown = {filled}}});

  const std::string envelope = Own("spr_*_envelope"), cut = Own("anm_*_use_scissors"),
                    fingertips = Own("spr_*_fingertips");
  Tool({.task = "fingertips",
        .tool = "spr_*_scissors",
        .place = "obj_*_use_scissors",
        .sound = "levelext/aud_ho_forensic_scissors",
        .show = PlayOnce({envelope}, cut),
        .end = {.gone = {envelope + "_big"}, .shown = {fingertips}},
        .then = [=, this] { Find(fingertips, "fingertips"); }});
  Lock();
}

// ---- the lock

void Forensic::Lock() {
  const std::string open = Own("spr_*_cap_open"), used = Own("spr_*_code_used");
  Tool({.task = "jimmy",
        .tool = SLIP,
        .place = "obj_*_use_code",
        .sound = "levelext/aud_ho_forensic_paper",
        .show = FadeIn({used}),
        .end = {.shown = {used}},
        .then = [this] { Enter(); }});
  Deed({.name = "lock",
        .task = "jimmy",
        .end = {.gone = {Own(LOCK)}, .shown = {open}, .enabled = {Own("spr_*_jimmy")}},
        .then = [this] {
          SetDone(SLIP);              // nobody needs it any more
          SetCursor(CURSOR_DEFAULT);  // whoever holds it has an empty hand
        }});
  for (size_t rail = 0; rail < std::size(RAILS); ++rail) {
    const Object area(Own("obj_*_mmg_" + std::to_string(rail + 1) + "_clk"));
    area.OnPress([=, this] { Push(rail); });
    HandCursor(area);
  }
}

void Forensic::PreOpen() {
  SearchScene::PreOpen();
  const std::vector<int> beads = Beads();
  for (size_t rail = 0; rail < std::size(RAILS); ++rail) Bead(rail).SetPosition(RAILS[rail][beads[rail] - 1]);
  if (IsDone(SLIP) || beads == CODE) Enter();  // the game was closed in the middle of it
}

std::vector<int> Forensic::Beads() const {
  const auto beads = Kept().Get<std::vector<int>>("array", START);
  const bool sound = beads.size() == std::size(RAILS) &&
                     std::ranges::all_of(beads, [](int place) { return place >= 1 && place <= PLACES; });
  return sound ? beads : START;
}

Action Forensic::Slide(size_t rail, int from, int to, double seconds) const {
  const Vec at = RAILS[rail][from - 1], goal = RAILS[rail][to - 1];
  return Move(Bead(rail).Name(), Prop::Position, {{0, 0, at.x, at.y}, {seconds, 0, goal.x, goal.y}});
}

// To the next place. Behind the last one it comes out at the first again.
void Forensic::Push(size_t rail) {
  std::vector<int> beads = Beads();
  const int from = beads[rail], to = from % PLACES + 1;
  beads[rail] = to;
  Kept().Set("array", beads);
  const Action appears =
      Together({Slide(rail, to, to), Move(Bead(rail).Name(), Prop::Alpha, {{0, 0, 1}, {.2, 0, 0}, {.4, 0, 1}})});
  See(Together({Sound(CLICK), to > from ? Slide(rail, from, to) : appears}), [this] {
    if (Beads() == CODE && StopBeads()) OpenLid();
  });
}

// False when it is opening already, or open.
bool Forensic::StopBeads() const {
  const Object lock(Own(LOCK));
  if (!lock.Input()) return false;
  lock.SetInput(false);
  return true;
}

// The slip lies beside the lock, and the beads go to their places by themselves, one after the other.
void Forensic::Enter() {
  if (!StopBeads()) return;
  std::vector<Action> moves;
  const std::vector<int> beads = Beads();
  for (size_t rail = 0; rail < std::size(RAILS); ++rail) {
    moves.insert(moves.end(), {Sound(CLICK), Slide(rail, beads[rail], CODE[rail], .7), Wait(.1)});
  }
  Kept().Set("array", CODE);
  See(InTurn(moves), [this] { OpenLid(); });
}

void Forensic::OpenLid() {
  See(Together({Sound("levelext/aud_ho_forensic_true"), FadeOut({Own(LOCK)}), FadeIn({Own("spr_*_cap_open")})}),
      [this] { SetDone("lock"); });
}

}  // namespace
}  // namespace levelext
