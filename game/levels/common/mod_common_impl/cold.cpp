#include "game/levels/common/mod_common_impl/cold.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/strings.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_button_morph/int_button_morph.h"
#include "game/interface/int_mask/int_mask.h"
#include "game/interface/int_tutorial/int_tutorial.h"
#include "game/levels/common/mod_common_impl/awards.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/interface/flight.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

constexpr int WARMEST = 5, COLDEST = 1, CHILLY = 3, CLOTHS_BELOW = 4;
constexpr const char* AMBIENCE = "aud_mask_env";

Mask& Record() { return Saved().Of(Story::Std).mask; }
bool IsPlayed() { return Saved().currentprogress == Story::Std; }

// The chapter's, by their name without "rm_".
std::vector<std::string> Rooms() {
  std::vector<std::string> rooms;
  for (const std::string& room : game().room_names) rooms.push_back(GetObjectName(room));
  return rooms;
}

// A cloth, and the ordinary thing that it changes places with.
struct Cloth {
  explicit Cloth(std::string_view room) : name("spr_" + std::string(room) + "_cloth_warm") {
    warm = name;
    shadow = name + "_shadow";
    other = "spr_" + std::string(room) + "_cloth_repl";
  }
  // It is gone, or on its way to the thermometer.
  bool Taken() const { return std::ranges::find(Record().found, name) != Record().found.end(); }

  std::string name;
  Object warm, shadow, other;
};

// Those that the player knows. Others would send him looking in vain.
std::vector<std::string> RoomsWithCloth() {
  std::vector<std::string> rooms = Rooms();
  std::erase_if(rooms, [](const std::string& room) {
    const Cloth cloth(room);
    return !cloth.warm || cloth.Taken() || !IsEventDone("opn_" + room);
  });
  return rooms;
}

// ---- at the lowest step the rooms and the inventory are out of reach

// Where there is no cloth, he would search the room in vain.
void SayFrozen() {
  const std::vector<std::string> rooms = RoomsWithCloth();
  if (rooms.empty() || std::ranges::count(rooms, GetMapRooms().player)) return ShowBbt("bbt_critic_temp_3");
  ShowBbt(engine::String("bbt_critic_temp_elsewhere", {engine::String("pop_" + rooms.front())}));
}

void TooCold() {
  SayFrozen();
  interface::MaskShake();
}

void LockRooms() {
  for (const std::string& room : Rooms()) {
    Object("obj_" + room + "_mask_lock").SetInput(IsFreezing()).OnPress(TooCold);
  }
  Object("obj_int_inventory_bbt").SetInput(IsFreezing()).OnPress([] {
    HelpOn(&GamemodeCustom::text) ? SayFrozen() : Answer("");
  });
}

// Until the story has come to the cold, the thermometer can't be pressed, and no cloth is offered.
Object Thermometer() { return "obj_int_thermometer"; }

void SayCold() { ShowBbt(RoomsWithCloth().empty() ? "bbt_critic_temp_2" : "bbt_critic_temp_1"); }

// What he has just said is read first.
void SayColdInTurn() {
  constexpr double READING = 4;
  if (!interface::BBTIsShown()) return SayCold();
  const auto ifStillCold = [] {
    if (Record().gamemode_mask && Record().index == CHILLY) SayCold();
  };
  engine::After(READING, ifStillCold, Object(room::GetCurrent()));
}

void OfferCloths() {
  for (const std::string& room : Rooms()) MaskWarmClothActivate(room);
}

}  // namespace

bool IsFreezing() { return IsPlayed() && Record().gamemode_mask && Record().index == COLDEST; }
void HearCold() {
  if (IsFreezing()) PlayAudio(env, AMBIENCE, true, .3);
}

// ---- steps down

void MaskMinus(std::string_view key, int steps) {
  Mask& mask = Record();
  if (!IsPlayed() || std::ranges::find(mask.down, key) != mask.down.end()) return;
  const engine::RunAs level(nullptr);
  mask.down.emplace_back(key);
  mask.index = std::max(COLDEST, mask.index - steps);
  Thermometer().SetInput(true);
  interface::MaskAnimMinus(IsFreezing());
  OfferCloths();
  if (!mask.gamemode_mask) return;
  if (mask.index == CHILLY) SayColdInTurn();
  if (!IsFreezing()) return;
  interface::BBTHide();
  LockRooms();
  PlayAudio(sfx, "aud_cold");
  HearCold();
  // The first time his remarks tell him what he needs, if he has any.
  if (mask.found.empty() && HelpOn(&GamemodeCustom::text)) return SayFrozen();
  MessageShow("mask_critic", {}, false);
}

// ---- and up

void MaskWarm() {
  if (!IsPlayed()) return;
  const engine::RunAs level(nullptr);
  Record().index = WARMEST;
  StopAudio(AMBIENCE, 1);
  interface::MaskAnimPlus();
  LockRooms();
}

// ---- cloths

namespace {

constexpr double APPEARS = .9, STAYS = 2, GOES = .3;

void Blink(const Cloth& cloth);

// Behind a page that wants an answer it can't be taken, so it waits.
void Linger(const Cloth& cloth, double left) {
  constexpr double STEP = .1;
  if (left > STEP / 2) {
    const double next = interface::TutorialWantsAnswer() ? STAYS : left - STEP;
    cloth.warm.Animate(Prop::Alpha, {{0, 0, 1}, {STEP, 0, 1}}, [=] { Linger(cloth, next); });
    return;
  }
  cloth.shadow.AnimateTo(Prop::Alpha, 0, GOES);
  cloth.other.AnimateTo(Prop::Alpha, 1, GOES);
  cloth.warm.AnimateTo(Prop::Alpha, 0, GOES, engine::Linear, [=] { Blink(cloth); });
}

// Hidden for some seconds, then there for two.
void Blink(const Cloth& cloth) {
  const double wait = .9 + Random(400, 600) / 100., seen = wait + APPEARS;
  const auto fade = [=](double hidden, double shown) -> std::vector<engine::Key> {
    return {{0, 0, hidden}, {wait, 0, hidden}, {seen, 0, shown}};
  };
  cloth.shadow.Animate(Prop::Alpha, fade(0, 1));
  cloth.other.Animate(Prop::Alpha, fade(1, 0));
  cloth.warm.Animate(Prop::Alpha, fade(0, 1), [=] { Linger(cloth, STAYS); });
}

// Who is frozen can do nothing else than find it.
void Stay(const Cloth& cloth) {
  cloth.shadow.AnimateTo(Prop::Alpha, 1, APPEARS);
  cloth.other.AnimateTo(Prop::Alpha, 0, APPEARS);
  cloth.warm.AnimateTo(Prop::Alpha, 1, APPEARS);
}

}  // namespace

void MaskWarmClothActivate(std::string_view room) {
  const Cloth cloth(room);
  if (!cloth.warm || cloth.Taken()) return;
  if (!Record().gamemode_mask || Record().index >= CLOTHS_BELOW || !Thermometer().Input())
    return MaskWarmClothStop(room);
  const engine::RunAs level(nullptr);
  cloth.warm.SetActive(true).SetInput(true);
  cloth.shadow.SetActive(true);
  IsFreezing() ? Stay(cloth) : Blink(cloth);
}

void MaskWarmClothStop(std::string_view room) {
  const Cloth cloth(room);
  if (cloth.Taken()) return;
  cloth.warm.StopAnimation(Prop::Alpha).SetAlpha(0).SetActive(false).SetInput(false);
  cloth.shadow.StopAnimation(Prop::Alpha).SetAlpha(0);
  cloth.other.StopAnimation(Prop::Alpha).SetAlpha(1);
}

namespace {

// By way of the middle of the screen, where it is seen.
void FlyToThermometer(const Object& cloth, const engine::Callback& end) {
  interface::Lift(cloth);
  const engine::Vec middle = cloth.HitArea().Centre(), centre = engine::FIELD.Centre();
  const auto over = [=](engine::Vec place, double time, double scale) -> engine::Key {
    const engine::Vec origin = place - middle * scale;
    return {time, 0, origin.x, origin.y};
  };
  cloth.Animate(Prop::Scale, {{0, 0, 1}, {.5, 0, 1.5}, {.8, 0, 1.5}, {1.3, 0, 1}});
  cloth.Animate(Prop::Position,
                {over(cloth.FieldMiddle(), 0, 1), over(centre, .5, 1.5), over(centre, .8, 1.5),
                 over(Object("spr_int_button_thermometer").FieldMiddle(), 1.3, 1)},
                end);
}

}  // namespace

void WarmClotchGet(std::string_view room) {
  const engine::RunAs level(nullptr);
  const Cloth cloth(GetObjectName(room));
  Mask& mask = Record();
  mask.found.push_back(cloth.name);
  const int cloths = AddMorph(cloth.name);  // found again in a new story it is no new find
  if (cloths > 0) CountForAchiev("get_morph_collect");

  PlayAudio(sfx, "aud_mask_find");
  cloth.shadow.Delete();
  cloth.other.Delete();
  cloth.warm.SetInput(false).AnimateTo(Prop::Alpha, 1, .1, engine::SlowBoth);
  FlyToThermometer(cloth.warm, [=] {
    PlayAudio(sfx, "aud_mask_fix");
    cloth.warm.Delete();
    if (cloths > 0) interface::WarmClothShow(cloths);
  });
  MaskWarm();
  ShowBbt("bbt_mask_warm");
  if (game().level != "level1") return;
  TutorialSetShown("tutorial_page_16");
  TutorialShow("tutorial_page_17");
}

// ---- with the cold or without

namespace {

void PlayWithCold(bool on) {
  const engine::RunAs level(nullptr);
  Mask& mask = Record();
  mask.gamemode_mask = on;
  if (!on) mask.clk_switch = true;
  PlayAudio(sfx, on ? "aud_mask_fix" : "aud_mask_mode_off");
  if (IsFreezing()) MessageShow("mask_critic", {}, false);
  if (on && !IsFreezing() && mask.index < CLOTHS_BELOW) SayCold();
  interface::MaskUpdate(IsFreezing());
  LockRooms();
  OfferCloths();
}

}  // namespace

void MaskSwitch() {
  const Mask& mask = Record();
  if (mask.gamemode_mask && !mask.clk_switch) return QuestionShow("mask", [] { PlayWithCold(false); });
  PlayWithCold(!mask.gamemode_mask);
}

// ---- a chapter begins or goes on

void MaskInit() {
  if (!IsPlayed()) return;
  interface::WidgetAdd(interface::InterfaceWidget_Mask);
  Mask& mask = Record();
  const bool first = game().level == "level1";
  if (!mask.game && first) mask = {.game = true, .index = 3};
  if (!mask.game) {
    mask.found.clear();
    mask.down.clear();
    mask.game = true;
    mask.index = WARMEST;
  }
  if (!first || !mask.down.empty()) Thermometer().SetInput(true);
  interface::MaskUpdate(IsFreezing());
  LockRooms();
  for (const std::string& room : Rooms()) {
    const Cloth cloth(room);
    if (!cloth.Taken()) continue;
    for (const Object& gone : {cloth.warm, cloth.shadow, cloth.other}) gone.Delete();
  }
}

}  // namespace common_impl
