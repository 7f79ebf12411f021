/*
 * Moves a sign between row_.away and row_.shown and decides when it leaves. SlideIn brings it in,
 * and on arrival sends the tutorial page, if there is one, starts the timer and calls Arrived. The
 * timer runs LeaveWhenRead, which hides the sign or, while the tutorial is busy, looks again a
 * little later. A press hides it as well; it goes first to what the room has under the pointer,
 * and otherwise to the sign's own room.
 */
#include "game/interface/common/toast.h"

#include <cmath>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "engine/engine.h"
#include "game/interface/common/stage.h"
#include "game/interface/int_strategy_guide/int_strategy_guide.h"
#include "game/interface/int_tutorial/int_tutorial.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

constexpr double SLIDE = 0.6, PAGE_CHECK = 0.1;

}  // namespace

void Toast::Init() {
  Sign().SetOn(false).SetX(row_.away);
  const Object button("obj_" + Name() + "_button"), focus("spr_" + Name() + "_button_focus");
  button.OnPress([this] { Press(); });
  button.OnEnter([=, this] {
    engine::ShowCursor(common::CURSOR_HAND);
    HoverFade(focus, true);
    Timer().SetActive(false);
  });
  button.OnLeave([=, this] {
    engine::ShowCursor(common::CURSOR_DEFAULT);
    HoverFade(focus, false);
    Timer().SetActive(true);
  });
}

void Toast::SlideIn(double stay) {
  // The way back takes its part of SLIDE: from -1, halfway between -150 and 148, it is 0.3
  // seconds, and the way in ends at 0.9. From the edge it is 0.
  const double from = Sign().Position().x, back = SLIDE * std::abs((from - row_.away) / (row_.shown - row_.away));
  common::PlayAudio(common::sfx, "aud_achievement_show");
  Timer().StopTimer();
  Sign().SetOn(true).Animate(
      Prop::X, {{0, SlowEnd, from}, {back, SlowEnd, row_.away}, {back + SLIDE, SlowEnd, row_.shown}}, [=, this] {
        if (!row_.page.empty()) Send(Event_Tutorial_Show{row_.page});
        Timer().StartTimer(stay, [this] { LeaveWhenRead(); });
        Arrived();
      });
}

// Its page may have to wait until another has been answered.
bool Toast::IsRead() const {
  return !row_.page.empty() && (IsTutorialOpen("str_" + row_.page) || TutorialWantsAnswer());
}

void Toast::LeaveWhenRead() {
  if (IsRead()) {
    // Starts itself again every 0.1 seconds, so the sign goes soon after the page is closed.
    Timer().StartTimer(PAGE_CHECK, [this] { LeaveWhenRead(); });
  } else {
    Hide();
  }
}

void Toast::Hide() {
  common::PlayAudio(common::sfx, "aud_achievement_hide");
  Timer().StopTimer();
  Sign().SetInput(false).AnimateTo(Prop::X, row_.away, SLIDE, SlowStart, [this] { Sign().SetOn(false); });
}

bool Toast::GivesWay() {
  // Comes first because it turns off the sign's input before ObjectAt looks under the pointer.
  Hide();
  const Object meant = ObjectAt(Pointer());
  const bool onlyTells = meant.Name().find("_look_") != std::string::npos;  // that can wait
  const bool answers = !onlyTells && (meant.GetHandlers().press || meant.GetDrag() != Drag::None);
  // Only things in the room or the sub-room get the press; for anything else the caller treats it
  // as meant for the sign.
  if (!answers || !(meant.Within(room::GetCurrent()) || meant.Within(common::GetCurrentSubRoom()))) return false;
  meant.GetHandlers().press();
  return true;
}

void Toast::Press() {
  // GivesWay is asked first, so the sign goes on every press, even when a taken stage keeps the
  // press from leading anywhere.
  if (GivesWay() || IsStageTaken()) return;
  StrategyGuideHide();
  if (IsRead()) Send(Event_Tutorial_Click{"empty"});
  Send(Event_BonusRoom_Click{row_.room});
}

}  // namespace interface
