/*
 * Brings a kept thing from its shelf to the middle and back, and takes the player out of the room,
 * for the rooms derived from it. Enlarge stores both objects and the place on the shelf; PutBack
 * relies on them to run the movement backwards, so it must come after. Back returns what is large
 * before it leaves. Leaving leads to the story's room if there is one, otherwise to the extras.
 */
#include "game/levels/menu/bonus_room.h"

#include "game/levels/common/mod_common_impl/bonus.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/rooms.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;
using engine::Vec;

namespace {

constexpr double ZOOM = 0.3;
constexpr engine::Rect EVERYWHERE{-1000, -1000, 2000, 2000};

void Move(const Object& object, Vec to, double scale, const engine::Callback& end) {
  object.MoveTo(to, ZOOM, engine::SlowBoth);
  // The callback hangs on the scale alone, so it runs once for the two movements.
  object.AnimateTo(Prop::Scale, scale, ZOOM, engine::SlowBoth, end);
}

}  // namespace

void BonusRoom::Init() { common_impl::BindLooks(Root(), common_impl::AnswerAlike); }

void BonusRoom::PreOpen() { PlayAudio(mus, "aud_ho_mus", true); }

void BonusRoom::Close() {
  StopAudio("aud_ho_mus", 1);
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
  small_ = small, big_ = big;
  // Measured in the big picture's parent, which must therefore be the right one before Enlarge is
  // called.
  home_ = small.PositionIn(big.Parent());
  interface::Lock(ZOOM);
  PlayAudio(sfx, "aud_achievement_zoom_in");
  Darken(true);
  small.AnimateTo(Prop::Alpha, 0, ZOOM);
  big.SetOn(true).SetAlpha(1).SetHitArea(EVERYWHERE).OnPress([this] { PutBack(); });
  big.SetPosition(home_).SetScale(0);
  Move(big, middle, 1, {});
}

void BonusRoom::PutBack() {
  interface::Lock(ZOOM);
  PlayAudio(sfx, "aud_achievement_zoom_out");
  Darken(false);
  small_.AnimateTo(Prop::Alpha, 1, ZOOM);
  big_.SetInput(false);
  // The big picture is captured by value, so the end of this movement still concerns it if `big_`
  // has changed meanwhile.
  Move(big_, home_, 0, [this, big = big_] {
    big.SetOn(false).SetAlpha(0);
    IsBack(big);
  });
}

void BonusRoom::Darken(bool on) const {
  if (setting_.backdrop.empty()) return;
  Object(setting_.backdrop).AnimateTo(Prop::Alpha, on ? 1 : 0, ZOOM, engine::SlowBoth);
}

}  // namespace menu
