// A cinema behind the face of the tower clock. Two reels, of puzzles and of searches, show what can be played again.
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "engine/bus.h"
#include "game/interface/int_button_hint/int_button_hint.h"
#include "game/levels/common/frames/actions.h"
#include "game/levels/common/frames/replay.h"
#include "game/levels/common/mod_common_impl/statistics.h"
#include "game/levels/levelscr/replays.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace levelscr {

using namespace common;
using namespace common_impl;
using engine::Object;

namespace {

constexpr double FADE = 0.3;

// The new picture starts from nothing even if it was already shown, so this can follow Show, which
// sets it to full.
void Swap(const Object& from, const Object& to) {
  from.AnimateTo(engine::Prop::Alpha, 0, FADE);
  to.SetAlpha(0).AnimateTo(engine::Prop::Alpha, 1, FADE);
}

// Who keeps the player company moves a little when pressed: so far from where it rests, at these times.
void Answer(const std::string& name, engine::Prop property, std::vector<engine::Key> way) {
  const Object thing("spr_mysteryroom_" + name);
  // The keys come as offsets and are turned into absolute values once, at Init: a cat resting at a
  // ScaleY of 1 gets 1, 1.2 and 1. Pressing again in mid-movement therefore can't shift the
  // resting place.
  for (engine::Key& key : way) key.value += thing.Value(property);
  HandCursor(thing, CURSOR_LOUPE);
  thing.OnPress([=] {
    PlayAudio(sfx, "aud_mysteryroom_" + name);
    thing.Animate(property, way);
  });
}

}  // namespace

class Mysteryroom : public room::Room {
 public:
  std::vector<std::string> Ambience() const override { return {"aud_bonus_env"}; }
  void Init() override;
  void PreOpen() override;

 private:
  // `scene` is the full name of the room, as "mg_van_scr": it is both where to go and the source
  // of the event names.
  struct Slide {
    std::string scene;
    Object picture;
  };

  static void Button(const std::string& name, const engine::Callback& press);
  void Add(const std::string& reel, const char* scene, int picture);
  void Turn(int step);
  void ChangeReel(const std::string& reel);
  void Show() const;
  void Cheer(const std::string& scene);
  void PutBack(const std::string& scene) const;

  static Object Star() { return "spr_mysteryroom_star"; }
  // Needs Init first: at() throws until Add has put something on the reel.
  const std::vector<Slide>& Slides() const { return reels_.at(reel_); }
  int Current() const;

  // The keys "mg" and "ho" are also the prefixes of the rooms, part of the names of buttons and
  // pictures, and the keys under which the place on each reel is kept.
  std::map<std::string, std::vector<Slide>> reels_;
  std::string reel_ = "mg";
  std::string won_;  // the puzzle from which the player comes back
};
REGISTER_MODULE(Mysteryroom, "assets/levels/levelscr/rm_mysteryroom/mod_mysteryroom", "rm_mysteryroom");

void Mysteryroom::Init() {
  RestWhenReduced(Name(), {"obj_mysteryroom_anim", "obj_mysteryroom_swing"});
  int picture = 0;
  // Pictures are numbered from 1 in the order of the array, so "van", the twelfth, shows
  // "spr_mysteryroom_mg_12". Whoever reorders the array must renumber the pictures.
  for (const char* puzzle : PUZZLES) Add("mg", puzzle, ++picture);
  picture = 0;
  for (const char* search : SEARCHES) Add("ho", search, ++picture);

  for (const std::string reel : {"mg", "ho"}) {
    Button(reel, [=, this] { ChangeReel(reel); });
  }
  Button("arrow_left", [this] { Turn(-1); });
  Button("arrow_right", [this] { Turn(1); });
  // The slide is looked up at the press, not now, so one callback serves the button and the screen
  // whatever reel is on.
  const auto play = [this] { GotoRoom(Slides()[Current()].scene); };
  Button("play", play);
  const Object screen("obj_mysteryroom_screen");
  interface::Hover(screen, "spr_mysteryroom_button_play_focus");
  screen.OnPress(play);
  Button("menu", LeaveSecretLevel);

  using namespace engine;
  Answer("elf", Prop::Y, {{0, Linear, 0}, {.18, SlowEnd, -40}, {.36, SlowStart, 0}});
  Answer("cat", Prop::ScaleY, {{0, Linear, 0}, {.3, SlowBoth, .2}, {.9, SlowBoth, 0}});
  Answer("pendulum", Prop::Angle,
         {{0, Linear, 0}, {.4, SlowEnd, .1}, {1.2, SlowBoth, -.07}, {2, SlowBoth, .04}, {2.6, SlowBoth, 0}});

  // A replay is won in its own room, so the message hangs on the interface and not in this room.
  Object("obj_mysteryroom_won").Attach(interface::InterfaceWidget_Top_Name);
  engine::Subscribe<ReplayWon>([this](const ReplayWon& replay) { Cheer(replay.scene); });
}

void Mysteryroom::Button(const std::string& name, const engine::Callback& press) {
  const Object button("obj_mysteryroom_button_" + name);
  interface::HoverButton(button);
  button.OnPress(press);
}

void Mysteryroom::Add(const std::string& reel, const char* scene, int picture) {
  reels_[reel].push_back({reel + "_" + scene + "_scr", "spr_mysteryroom_" + reel + "_" + std::to_string(picture)});
}

// ---- what was won is cheered, and put back

void Mysteryroom::Cheer(const std::string& scene) {
  constexpr double SEEN = 1.8;
  // "mg_van_scr" gives the kind "mg" and the name "van_scr", and so the event "win_van_scr".
  const std::string name = GetObjectName(scene), kind = GetObjectPrefix(scene);
  const bool skipped = Event("win_" + name).own.Get("skip_clk", false);
  // Only puzzles are remembered here. Searches are found by their win events in PreOpen.
  if (kind == "mg") {
    PassingMgWinScr(name);
    won_ = scene;
  }
  // A skipped puzzle has been passed on and remembered by now; it only goes without the cheer.
  if (skipped) return GotoRoom(Name());
  const Object won("obj_mysteryroom_won");
  // Nothing was looked for where things are put in their places.
  const bool isPlacing = name == "geographyhos_scr" || name == "shedhos_scr";
  Object("txt_mysteryroom_won").SetText("str_mysteryroom_won_" + (isPlacing ? "placing" : kind));
  // The room changes only after the message has faded out.
  Run(InTurn({Do([=] { interface::PopOpen(won, FADE, engine::SlowEnd); }), Wait(SEEN), FadeOut({won.Name()})}),
      [this] { GotoRoom(Name()); });
}

void Mysteryroom::PreOpen() {
  // Also what was won when the game was closed before the player came back.
  for (const Slide& search : reels_["ho"]) {
    // PutBack empties the very event that is tested here, so a win is passed on once and not again
    // at the next opening.
    if (!IsEventDone("win_" + GetObjectName(search.scene))) continue;
    PassingHoWinScr(GetObjectName(search.scene));
    PutBack(search.scene);
  }
  // The exchange empties `won_` as it hands the name over, so the next opening doesn't reset the
  // same puzzle again.
  if (!won_.empty()) PutBack(std::exchange(won_, {}));
  if (auto* hint = interface::Loaded<interface::IntButtonHint>()) hint->Hide();
  Show();
  // It is pinned up when the room has lit up.
  Star().Animate(engine::Prop::Scale, {{0, 0, 0}, {.7, 0, 0}, {1, engine::SlowEnd, 1.5}, {1.2, engine::SlowBoth, 1}});
}

void Mysteryroom::PutBack(const std::string& scene) const {
  const std::string name = GetObjectName(scene);
  // Only a search loses its events here: for "ho_boxhos_scr" these are "opn_boxhos_scr" and
  // "win_boxhos_scr". Those of a puzzle are left to the Reset of its room.
  if (scene.starts_with("ho_")) {
    for (const char* event : {"opn_", "win_"}) Event(event + name) = {};
  }
  if (auto* room = engine::Loaded<room::Room>(scene)) Call(room, &room::Room::Reset, "win_" + name);
}

// ---- the reels

// Each reel stays where the player has left it.
int Mysteryroom::Current() const {
  const int size = static_cast<int>(Slides().size());
  // A reel never turned starts at 0, and a kept number beyond the end falls back to the last
  // slide: 15 becomes 12 with 13 puzzles. The reel must not be empty, or the upper limit would lie
  // below the lower one.
  return std::clamp(Event("opn_mysteryroom").own.Get(reel_, 0), 0, size - 1);
}

void Mysteryroom::Show() const {
  for (const Slide& slide : Slides()) slide.picture.SetAlpha(0);
  Slides()[Current()].picture.SetAlpha(1);
  Star().SetAlpha(HasWonScr(GetObjectName(Slides()[Current()].scene)) ? 1 : 0);
  const Object count("txt_mysteryroom_button_count");
  // The same text is set again with new values, counted from 1 for the player: "1" and "13" at the
  // first puzzle.
  count.SetText(count.Text(), {std::to_string(Current() + 1), std::to_string(Slides().size())});
}

void Mysteryroom::Turn(int step) {
  // `before` must be read ahead of the Set below, after which Current gives the new slide.
  const int size = static_cast<int>(Slides().size()), before = Current();
  // Adding the size keeps the remainder from going negative: from 0 a step of -1 gives (0 - 1 +
  // 13) % 13 = 12, and from 12 a step of 1 gives 0.
  Event("opn_mysteryroom").own.Set(reel_, (before + step + size) % size);
  PlayAudio(sfx, "aud_bonus_change");
  Show();
  // Who leafs quickly needn't wait for it.
  if (size > 1) Swap(Slides()[before].picture, Slides()[Current()].picture);
}

void Mysteryroom::ChangeReel(const std::string& reel) {
  // The reel that is already on would otherwise be swapped with itself.
  if (reel == reel_) return;
  interface::Lock(FADE);
  // The swap needs the old `reel_`, and Show needs the new one, so the assignment stands between
  // them.
  Swap("obj_mysteryroom_" + reel_, "obj_mysteryroom_" + reel);
  reel_ = reel;
  Show();
}

}  // namespace levelscr
