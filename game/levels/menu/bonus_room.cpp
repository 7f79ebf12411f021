#include "game/levels/menu/bonus_room.h"

#include "engine/bus.h"
#include "game/interface/int_lock/int_lock.h"
#include "game/levels/common/mod_common_impl/bonus.h"
#include "game/shared/interface/messages.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;
using engine::Vec;

namespace {

constexpr double ZOOM = 0.3;
constexpr engine::Rect EVERYWHERE{-1000, -1000, 2000, 2000};

void Fade(const Object& object, double to) { object.Animate(Prop::Alpha, {{0, 0, object.Alpha()}, {ZOOM, 0, to}}); }

void Move(const Object& object, Vec from, Vec to, double scaleFrom, double scaleTo, const engine::Callback& end) {
  object.Animate(Prop::Position, {{0, engine::SlowBoth, from.x, from.y}, {ZOOM, engine::SlowBoth, to.x, to.y}});
  object.Animate(Prop::Scale, {{0, engine::SlowBoth, scaleFrom}, {ZOOM, engine::SlowBoth, scaleTo}}, end);
}

}  // namespace

void BonusRoom::PreOpen() {
  PlayAudio(mus, "aud_ho_mus", true);
  EnvPlay({setting_.ambience}, .5);
  if (GetCurrentRoom().empty()) return;
  interface::LockHide();
  if (Saved().currentprogress == Story::Std) engine::Send(interface::Event_Tutorial_Click{"empty"});
}

void BonusRoom::Close() {
  StopAudio("aud_ho_mus", 1);
  StopAudio(setting_.ambience, .5);
  if (!GetCurrentRoom().empty()) common_impl::ExitBonusRm();
}

bool BonusRoom::Back() {
  big_.Input() ? PutBack() : Leave();
  return true;
}

void BonusRoom::Leave() {
  const std::string story = GetCurrentRoom();
  if (story.empty()) return GotoRoom("rm_extra");
  if (!setting_.goodbye.empty()) PlayAudio(sfx, setting_.goodbye);
  GotoRoom(story);
}

void BonusRoom::Enlarge(Object small, Object big, Vec middle) {
  small_ = small, big_ = big, middle_ = middle;
  home_ = small.PositionIn(big.Parent());
  interface::Lock(ZOOM);
  PlayAudio(sfx, "aud_achievement_zoom_in");
  Enlarging(true);
  Fade(small, 0);
  big.SetOn(true).SetAlpha(1).SetHitArea(EVERYWHERE).OnPress([this] { PutBack(); });
  Move(big, home_, middle, 0, 1, {});
}

void BonusRoom::PutBack() {
  interface::Lock(ZOOM);
  PlayAudio(sfx, "aud_achievement_zoom_out");
  Enlarging(false);
  Fade(small_, 1);
  big_.SetInput(false);
  Move(big_, middle_, home_, 1, 0, [this, big = big_] {
    big.SetOn(false).SetAlpha(0);
    IsBack(big);
  });
}

}  // namespace menu
