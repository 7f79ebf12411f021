#include "game/levels/common/mod_common_impl/collectibles.h"

#include <algorithm>
#include <string>

#include "engine/module.h"
#include "game/interface/int_button_collectibles/int_button_collectibles.h"
#include "game/interface/int_button_collectibles2/int_button_collectibles2.h"
#include "game/levels/common/mod_common_impl/awards.h"
#include "game/levels/common/mod_common_impl/effects.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

constexpr double COLLECT_ANIM_TIME = 0.8, COLLECT_VISIBLE_TIME = 3;  // of a fade, and between two
constexpr std::string_view TOY = "get_collect_item_", FRAGMENT = "get_collect_2_";

std::string Room() { return GetObjectName(GetCurrentRoom()); }

// The toy hides behind its look-alike and comes back, again and again.
void Alternate(const Object& toy, const Object& lookAlike) {
  if (!toy) return;
  const double hidden = Random(0, 2) + COLLECT_ANIM_TIME, back = hidden + COLLECT_VISIBLE_TIME,
               shown = back + COLLECT_ANIM_TIME, end = shown + COLLECT_VISIBLE_TIME;
  const auto fade = [=](double from, double to) -> std::vector<engine::Key> {
    return {{0, 0, from}, {hidden, 0, to}, {back, 0, to}, {shown, 3, from}, {end, 3, from}};
  };
  lookAlike.Animate(Prop::Alpha, fade(0, 1));
  toy.Animate(Prop::Alpha, fade(1, 0), [=] { Alternate(toy, lookAlike); });
}

}  // namespace

// ---- toys

void CollectItemMorphing() {
  const engine::RunAs level(nullptr);
  Alternate("obj_" + Room() + "_collect_item", "obj_" + Room() + "_replace_item");
}

void GetCollectItem(std::string_view event) {
  const engine::RunAs level(nullptr);
  const std::string name(event), number = name.substr(TOY.size());
  const Object toy("obj_" + Room() + "_collect_item"), lookAlike("obj_" + Room() + "_replace_item"),
      area("spr_" + Room() + "_collect_item");
  area.SetInput(false);
  toy.StopAnimation(Prop::Alpha).SetAlpha(1);
  lookAlike.StopAnimation(Prop::Alpha).SetAlpha(0);

  SetEventDone(event);
  Saved().collect.push_back(number);
  PlayAudio(sfx, "common/audio/aud_get_collectibles");
  PlayEffectHO(toy, [=] {
    CallEventHandler(name);
    area.Delete();
  });
  interface::CollectibleShow(number);
  CountForAchiev("get_collect");
}

void SetCollectEventDone() {
  const auto& steps = game().progress_names_room;
  for (const std::string& number : Saved().collect) {
    const std::string event = std::string(TOY) + number;
    if (std::ranges::find(steps, event, &ProgressEvent::name) == steps.end()) continue;
    SetEventDone(event);
    CallEventHandler(event);
  }
}

// ---- fragments

void GetCollectDone(std::string_view event) {
  if (!Saved().collectibles2.done.emplace(event).second) return;
  PlayAudio(sfx, "common/audio/aud_get_collectibles");
  const std::string number(event.substr(FRAGMENT.size()));
  interface::Collectible2Show(number);
  CountForAchiev("get_star_collect");
}

bool IsGetCollect(std::string_view event) { return Saved().collectibles2.done.contains(std::string(event)); }

void Collectibles2Load() {
  for (const std::string& event : Saved().collectibles2.done) CallEventHandler(event);
}

void AddPageDiary(int entry) { Saved().Current().diary = {.last_page = entry, .current = entry}; }

}  // namespace common_impl
