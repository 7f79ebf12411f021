/*
 * Keeps three kinds of finds in the save and plays their taking. Toys and things of two shapes
 * share one path: Alternate fades them against a look-alike, Take ends that and marks the step
 * done, and the number goes into a saved list. Fragments go into a saved set instead, which also
 * tells when a photo is whole. Once a chapter is loaded, saved finds are passed to the event
 * handlers again, so that its rooms can follow.
 */
#include "game/levels/common/mod_common_impl/collectibles.h"

#include <algorithm>
#include <string>

#include "game/interface/int_button_collectibles/int_button_collectibles.h"
#include "game/interface/int_button_collectibles2/int_button_collectibles2.h"
#include "game/interface/int_button_morph/int_button_morph.h"
#include "game/levels/common/mod_common_impl/awards.h"
#include "game/levels/common/mod_common_impl/effects.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

constexpr double COLLECT_ANIM_TIME = 0.8, COLLECT_VISIBLE_TIME = 3;  // of a fade, and between two
constexpr std::string_view TOY = "get_collect_item_", MORPH = "get_collect_morph_item_", FRAGMENT = "get_collect_2_";

// The objects' names come from the room the player is in at the moment of the call, so Toy and
// MorphItem must be asked before he leaves it.
std::string Room() { return GetObjectName(GetCurrentRoom()); }

// ---- what changes places with its look-alike until it is taken

struct Changing {
  Object thing, lookAlike, area;
};

Changing Toy() {
  return {"obj_" + Room() + "_collect_item", "obj_" + Room() + "_replace_item", "spr_" + Room() + "_collect_item"};
}

Changing MorphItem(const std::string& number) {
  return {"spr_" + Room() + "_collect_morph_item" + number, "spr_" + Room() + "_replace_morph_item" + number,
          "obj_" + Room() + "_get_morph" + number};
}

void Alternate(const Changing& both) {
  if (!both.thing) return;
  // With a Random of 1 the thing has faded out at 1.8 seconds, stays away until 4.8, is back at
  // 5.6 and rests until 8.6. Then the end callback starts a new round with a new wait.
  const double hidden = Random(0, 2) + COLLECT_ANIM_TIME, back = hidden + COLLECT_VISIBLE_TIME,
               shown = back + COLLECT_ANIM_TIME, end = shown + COLLECT_VISIBLE_TIME;
  const auto fade = [=](double from, double to) -> std::vector<engine::Key> {
    return {{0, 0, from}, {hidden, 0, to}, {back, 0, to}, {shown, 3, from}, {end, 3, from}};
  };
  both.lookAlike.Animate(Prop::Alpha, fade(0, 1));
  both.thing.Animate(Prop::Alpha, fade(1, 0), [=] { Alternate(both); });
}

// Whichever of the two was pressed, the thing itself is seen to go.
void Take(std::string_view step, const Changing& both) {
  // Input goes first, so that a second press during the effect can't take the thing again.
  both.area.SetInput(false);
  both.thing.StopAnimation(Prop::Alpha).SetAlpha(1);
  both.lookAlike.StopAnimation(Prop::Alpha).SetAlpha(0);
  SetEventDone(step);
  PlayAudio(sfx, "aud_get_collectibles");
  const Object seen = both.thing ? both.thing : both.area;  // one toy stands in the open, without a look-alike
  // The effect outlasts this call, so the name is copied rather than kept as a view. The step is
  // done already, but its handler waits until the effect has ended.
  PlayEffectHO(seen, [=, event = std::string(step)] {
    CallEventHandler(event);
    both.area.Delete();
  });
}

// What earlier stories have taken from this chapter.
void TellTaken(std::string_view kind, const std::vector<std::string>& found) {
  const auto& steps = game().progress_names_room;
  for (const std::string& number : found) {
    const std::string event = std::string(kind) + number;
    // The save holds finds from other chapters too, and those that aren't steps of this one are
    // passed over.
    if (std::ranges::find(steps, event, &ProgressEvent::name) == steps.end()) continue;
    SetEventDone(event);
    CallEventHandler(event);
  }
}

}  // namespace

// ---- toys

void CollectItemMorphing() {
  const engine::RunAs level(nullptr);
  Alternate(Toy());
}

void GetCollectItem(std::string_view event) {
  const engine::RunAs level(nullptr);
  // "get_collect_item_2_5" leaves "2_5", from which TellTaken later builds the event's name again.
  // The event must begin with TOY, as substr throws on a shorter one.
  const std::string number(event.substr(TOY.size()));
  Take(event, Toy());
  Saved().collect.push_back(number);
  interface::CollectibleShow(number);
  CountForAchiev("get_collect");
}

void SetCollectEventDone() { TellTaken(TOY, Saved().collect); }

// ---- things of two shapes

void MorphItemMorphing() {
  const engine::RunAs level(nullptr);
  for (const char* number : {"", "_2"}) Alternate(MorphItem(number));
}

void GetMorphItem(std::string_view event, const std::string& number) {
  const engine::RunAs level(nullptr);
  // `number` picks the objects in the room, while the save gets the end of the event's name.
  Take(event, MorphItem(number));
  interface::MorphShow(AddMorph(std::string(event.substr(MORPH.size()))));
}

void SetMorphEventDone() { TellTaken(MORPH, Saved().morph); }

int AddMorph(const std::string& name) {
  std::vector<std::string>& all = Saved().morph;
  if (std::ranges::find(all, name) != all.end()) return 0;
  all.push_back(name);
  const auto isCloth = [](const std::string& found) { return found.starts_with("spr_"); };
  // Counts the entries of the same kind as the new one, itself included: "4_2" added to "4_1" and
  // one cloth gives 2.
  return static_cast<int>(std::ranges::count(all, isCloth(name), isCloth));
}

// ---- fragments

namespace {

bool IsWhole(const std::string& photo) {
  // The closing "_" keeps photo "1" from counting fragments of a photo "10".
  const std::string fragments = std::string(FRAGMENT) + photo + "_";
  const auto isOfIt = [&](const std::string& found) { return found.starts_with(fragments); };
  return std::ranges::count_if(Saved().collectibles2.done, isOfIt) == FRAGMENTS;
}

}  // namespace

void GetCollectDone(std::string_view event) {
  auto& done = Saved().collectibles2.done;
  // The set refuses a fragment it already holds, so sound, window and award come once. It must be
  // in the set before IsWhole counts, or the eighth would not complete the photo.
  if (!done.emplace(event).second) return;
  PlayAudio(sfx, "aud_get_collectibles");
  // "get_collect_2_3_7" gives the number "3_7" and the photo "3".
  const std::string number(event.substr(FRAGMENT.size()));
  interface::Collectible2Show(number, IsWhole(number.substr(0, number.find('_'))));
  CountForAchiev("get_star_collect");
}

bool IsGetCollect(std::string_view event) { return Saved().collectibles2.done.contains(std::string(event)); }

void Collectibles2Load() {
  for (const std::string& event : Saved().collectibles2.done) CallEventHandler(event);
}

// ---- toys and fragments

void WarnOfNoReturn(const std::string& photo, std::string_view ofFragment, std::string_view ofToy) {
  const auto isLeft = [](const ProgressEvent& step) { return step.name.starts_with(TOY) && !IsEventDone(step.name); };
  // The fragment goes before the toy, and with neither left nothing is said. Toys from earlier
  // stories don't count as left, provided SetCollectEventDone has marked them.
  if (!IsWhole(photo)) return ShowBbt(ofFragment);
  if (std::ranges::any_of(game().progress_names_room, isLeft)) ShowBbt(ofToy);
}

// Both fields are set, so a lower entry than before also moves last_page back.
void AddPageDiary(int entry) { Saved().Current().diary = {.last_page = entry, .current = entry}; }

}  // namespace common_impl
