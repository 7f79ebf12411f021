/*
 * Gives the gates of a room their press and pointer handlers, and opens close-ups from them.
 * BindGates walks the object tree and hands what it finds to Bind; a press then ends in OpenGate
 * for a "gzz" gate and in GotoRoom for the other kinds. OpenGate notes the gate under its target's
 * name in `opened`. From that, OpenedGates turns the list of open close-ups back into gates, which
 * OpenAgain can open once more after something has closed them.
 */
#include "game/levels/common/mod_common_impl/gates.h"

#include <cmath>
#include <map>
#include <sstream>

#include "engine/cursor.h"
#include "engine/module.h"
#include "game/interface/int_popup/int_popup.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/interface/int_frame_subroom/int_frame_subroom.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"

namespace common_impl {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

engine::PerLevel<std::map<std::string, Object>> opened;  // the last gate to each close-up

constexpr double BELOW_CURSOR_DOWN = 45, USUAL_GAP = 20;

Cursor CursorOf(const Object& gate, const std::string& prefix) {
  const std::string& name = gate.Data("cursor");
  if (name == "up") return CURSOR_UP;
  if (name == "down") return CURSOR_DOWN;
  if (name == "left") return CURSOR_LEFT;
  if (name == "right") return CURSOR_RIGHT;
  return prefix == "grm" ? CURSOR_HAND : CURSOR_LOUPE;
}

// What lights up under the pointer: the gate's own outline, which isn't seen before, or else the picture beside it.
Object LightOf(const Object& gate) { return gate.Alpha() == 0 ? gate : Object(gate.Name() + "_focus"); }

// The time shrinks with the way left to go: a light caught at alpha 0.5 takes half of
// MOUSE_OVER_ANIM_TIME, and one that is already there takes none.
void Light(const Object& light, bool on) {
  const double from = light.Alpha(), to = on ? 1 : 0;
  light.AnimateTo(Prop::Alpha, to, interface::MOUSE_OVER_ANIM_TIME * std::abs(to - from));
}

void Bind(const Object& gate, const std::string& prefix) {
  const Cursor cursor = CursorOf(gate, prefix);
  // The light is chosen once, at binding. Light changes the alpha of a gate that is its own
  // outline, so LightOf asked again in the middle of a fade would pick the picture beside it.
  const auto shine = [light = LightOf(gate), isExit = prefix == "grm"](bool on) {
    if (!isExit || !port::ExitsGlow()) Light(light, on);
  };
  const auto go = [=] {
    HideHints();
    if (prefix == "gzz") return OpenGate(gate);
    const std::string& target = gate.Data("target");
    if (!Object(target)) return Answer("bbt_way_closed");  // a part of the story that isn't told yet
    GotoRoom(target);
  };
  if (!gate.GetHandlers().press) gate.OnPress(go);  // unless the room has a way of its own
  gate.OnEnter([=] {
    engine::ShowCursor(cursor);
    shine(true);
    const std::string& popup = gate.Data("popup");
    if (popup.empty()) return;
    interface::PopupShow(StoryText("pop_" + popup), {}, cursor == CURSOR_DOWN ? BELOW_CURSOR_DOWN : USUAL_GAP);
  });
  gate.OnLeave([=] {
    engine::ShowCursor(CURSOR_DEFAULT);
    shine(false);
    interface::PopupHide();
  });
}

}  // namespace

void BindGates(Object room) {
  for (const Object& child : room.Children()) {
    const std::string prefix = GetObjectPrefix(child.Name());
    const bool gate = prefix == "gzz" || prefix == "grm" || prefix == "gho" || prefix == "gmg";
    if (gate && !child.Data("target").empty()) Bind(child, prefix);
    // A close-up is reached through its gate's target, not only as a child. Nothing here remembers
    // where the walk has been, so the targets of "gzz" gates must not lead round in a circle.
    if (prefix == "gzz") BindGates(child.Data("target"));
    BindGates(child);
  }
}

void OpenGate(Object gate) {
  (*opened)[gate.Data("target")] = gate;
  CloseNotes();
  TutorialPass();
  SubRoomView view;
  const std::string& frame = gate.Data("frame");
  if (frame == "under_frame") view.frame = interface::SubroomFrame::Under;
  if (frame == "not_frame") view.frame = interface::SubroomFrame::None;
  // Two numbers parted by a space: "900 60" puts the button at x 900, y 60. Without the data,
  // closeButton keeps its default.
  if (std::istringstream close(gate.Data("close")); !close.str().empty()) {
    engine::Vec place;
    close >> place.x >> place.y;
    view.closeButton = place;
  }
  GotoSubRoom(gate.Data("target"), view);
}

std::vector<Object> OpenedGates() {
  std::vector<Object> gates;
  for (const std::string& closeUp : GetListSubRoom()) gates.push_back((*opened)[closeUp]);
  return gates;
}

void OpenAgain(const std::vector<Object>& gates) {
  for (const Object& gate : gates) {
    // This ends the walk and doesn't just skip one gate: those after it stay shut too.
    if (!gate.InScene() || !gate.Input()) return;  // what was done meanwhile may have shut it
    OpenGate(gate);
  }
}

}  // namespace common_impl
