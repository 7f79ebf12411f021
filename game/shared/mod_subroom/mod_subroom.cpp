/*
 * Keeps the open close-ups as a stack in `shown`. Open puts one on top and lets it grow, and
 * FinishOpening gives it input; StartClosing marks it and lets it shrink, and only FinishClosing
 * takes it off the stack. Each of these stages runs the matching calls from Define. The room below
 * rests from the first opening until the stack is empty again.
 */
#include "game/shared/mod_subroom/mod_subroom.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string>
#include <vector>

#include "engine/bus.h"
#include "engine/module.h"
#include "engine/platform.h"
#include "game/shared/interface/int_frame_subroom/int_frame_subroom.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/press.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_room/mod_room.h"

namespace subroom {

using namespace engine;

namespace {

constexpr const char *LAYER = "subroom", *OUTSIDE = "subroom_input", *BLACK = "spr_subroom_black_screen";
constexpr double BLACK_ALP = 0.8, TIME = 0.5;

struct Shown {
  std::string name;
  Vec from;
  bool closing = false;
};
struct State {
  std::multimap<std::string, Calls, std::less<>> calls;
  std::vector<Shown> shown;  // the top one last
};
PerLevel<State> state;

void Tell(const std::string& subroom, Callback Calls::*what) {
  const auto [begin, end] = state->calls.equal_range(subroom);
  for (auto calls = begin; calls != end; ++calls) {
    const Callback code = calls->second.*what;
    code();
  }
}

auto Find(std::string_view name) { return std::ranges::find(state->shown, name, &Shown::name); }

void Darken(double alpha) { Object(BLACK).AnimateTo(Prop::Alpha, alpha, TIME); }

// The area beside the top close-up covers everything below it, and a press there closes it.
void PlaceOutside() { Object(OUTSIDE).SetZ(static_cast<double>(state->shown.size()) - 0.5); }

void FinishOpening(const std::string& name) {
  Object(name).SetInput(true);
  Tell(name, &Calls::open);
  interface::DoNext();
}

// The cross of a close-up that still grows moves, and a press where it is just now means it.
void PressCross() {
  // The reach grows along with the close-up: at scale 0.5 a press counts when it is less than 15
  // from the middle of the cross.
  constexpr double SIZE = 30;
  if (state->shown.empty()) return;
  const Object closeUp(state->shown.back().name), cross("obj_int_frame_subroom_button_" + closeUp.Name());
  const Vec way = cross.FieldMiddle() - Pointer();
  if (std::hypot(way.x, way.y) < SIZE * closeUp.ScaleX()) interface::LeaveNext(common::LeaveSubRoom);
}

// `name` must not be the string inside `shown`, which erase destroys while Tell still needs it.
void FinishClosing(const std::string& name) {
  interface::HideFrameSubroom(name);
  Object(name).Detach();
  state->shown.erase(Find(name));
  PlaceOutside();
  Tell(name, &Calls::close);  // which may open the next one
  // Asked after the close calls: if one of them has opened another close-up, the layer stays on
  // and the room stays at rest.
  if (!state->shown.empty()) return interface::DoNext();
  Object(LAYER).SetOn(false);
  room::SetCurrentRoomActive(true);
  room::Autosave();
  interface::DoNext();
}

void StartClosing(const std::string& name) {
  const Object subroom(name);
  interface::KeepNext();
  // Comes before preClose, so that List already leaves it out and a Close of the top one from in
  // there does nothing.
  Find(name)->closing = true;
  subroom.SetInput(false);
  Tell(name, &Calls::preClose);
  common::PlayAudio(common::sfx, "aud_close_zz");
  subroom.AnimateTo(Prop::Alpha, 0, TIME, Linear, [name, lock = interface::LockShow()] { FinishClosing(name); });
  subroom.MoveTo(Find(name)->from, TIME);
  // Starts from the present scale, as it may still be growing, swells to 1.1 at 0.1 s and is down
  // to 0 at 0.5 s.
  subroom.Animate(Prop::Scale, {{0, Linear, subroom.ScaleX()}, {0.1, SlowBoth, 1.1}, {TIME, SlowBoth, 0}});
}

}  // namespace

void Define(std::string_view subroom, Calls calls) { state->calls.emplace(subroom, std::move(calls)); }

void Init() {
  Object(OUTSIDE).OnPress(common::LeaveSubRoom);
  interface::Hover(OUTSIDE, {}, common::CURSOR_DOWN);
  Subscribe<PointerPress>([](const auto&) { PressCross(); });
}

void Open(std::string_view name, const common::SubRoomView& view) {
  const std::string subroom(name);
  if (Find(subroom) != state->shown.end()) FinishClosing(subroom);  // asked for again while it still shrinks
  const Vec from = view.from.value_or(Pointer()), to = view.to.value_or(FIELD.Centre());
  state->shown.push_back({subroom, from});
  common::CallRoomEventHandlers(subroom);
  room::SetCurrentRoomActive(false);
  Object(LAYER).SetOn(true);
  PlaceOutside();

  const Object object(subroom);
  object.SetZ(static_cast<double>(state->shown.size())).SetOn(true).SetInput(false).Attach(LAYER);
  Darken(BLACK_ALP);
  // The lock is held inside the callback, so it is kept until the growing ends; input comes only
  // then.
  object.SetAlpha(0).AnimateTo(Prop::Alpha, 1, TIME, SlowStart,
                               [subroom, lock = interface::LockShow()] { FinishOpening(subroom); });
  object.SetPosition(from).MoveTo(to, TIME, SlowStart);
  object.Animate(Prop::Scale, {{0, Linear, 0}, {0.4, SlowBoth, 1.1}, {TIME, SlowBoth, 1}});
  common::PlayAudio(common::sfx, "aud_open_zz");
  interface::ShowFrameSubroom(subroom, view.frame, view.closeButton);
  interface::KeepNextOrLeave();
  Tell(subroom, &Calls::preOpen);
}

void Close() {
  // While the top one shrinks, a second Close does not reach the one below it. The darkness goes
  // only with the last.
  if (state->shown.empty() || state->shown.back().closing) return;
  if (state->shown.size() == 1) Darken(0);
  StartClosing(state->shown.back().name);
}

std::vector<std::string> List() {
  std::vector<std::string> open;
  for (const Shown& subroom : state->shown) {
    if (!subroom.closing) open.push_back(subroom.name);
  }
  return open;
}

void CloseAll() {
  // A copy, since the preClose calls may change the list. The close-ups shrink at the same time,
  // but the top one is told first.
  const std::vector<Shown> shown = state->shown;
  for (auto subroom = shown.rbegin(); subroom != shown.rend(); ++subroom) {
    if (!subroom->closing) StartClosing(subroom->name);
  }
  if (!shown.empty()) Darken(0);
}

}  // namespace subroom
