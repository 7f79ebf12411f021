/*
 * Lets the player drag a glass from the inventory over a room to find hidden points. Take decides
 * at the start of a drag what the glass does there: open the view, start an unfinished secret, or
 * only tell that nothing is there. While it moves, Look starts and stops the light of each point,
 * and Find records those that played to their end. Dropping the glass runs PutBack, which closes
 * the view. name_ ties these steps together: when it is empty no view is open, and neither
 * dragging nor dropping touches one.
 */
#include "game/interface/int_loupe/int_loupe.h"

#include <map>
#include <utility>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "game/interface/common/hud_guard.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/interface/flight.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;
using common::PlayAudio, common::StopAudio;

namespace {

constexpr double FADE = 0.3, DARK = 0.3;
constexpr const char* AMBIENCE = "level1/aud_device_env";
constexpr WidgetId HIDDEN[] = {InterfaceWidget_Inventory, InterfaceWidget_BtnHint,  InterfaceWidget_BtnMap,
                               InterfaceWidget_BtnMenu,   InterfaceWidget_BtnGuide, InterfaceWidget_Mask};

// Color 1 is the room as drawn; 0.3 darkens it behind the view.
const Object& Shade(const Object& room, bool on) { return room.AnimateTo(Prop::Color, on ? DARK : 1, FADE, SlowEnd); }

class IntLoupe : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Loupe;

  void Init() override {
    const Object button("obj_int_button_apparat");
    // Hung on the inventory, the button moves along with it, which is why entering it also opens
    // the bar.
    button.Attach("obj_int_inventory_impl");
    button.OnPress([this] { glass_.StartDrag(); });
    button.OnEnter([] {
      engine::ShowCursor(common::CURSOR_HAND);
      HoverFade("spr_int_button_apparat_focus", true);
      InventoryOpen(true);
    });
    button.OnLeave([] {
      engine::ShowCursor(common::CURSOR_DEFAULT);
      HoverFade("spr_int_button_apparat_focus", false);
      InventoryOpen(false);
    });
    glass_.OnDragStart([this] { Take(); });
    glass_.OnDrag([this] {
      glass_.SetPosition(Pointer());
      if (name_.empty()) return;
      for (int point = 1; point <= Place().points; ++point) Look(point);
      ShowThings();
    });
    glass_.OnDrop([this] { PutBack(); });
  }

  void Add(const LoupeRoom& room) { rooms_[common::GetObjectName(room.room)] = room; }

 private:
  // A room that was never added gets an empty entry here: no points and no secrets, so Take needs
  // no special case for it.
  const LoupeRoom& Place() { return rooms_[name_]; }
  std::string Step(int point) const { return "clk_" + name_ + "_point_" + std::to_string(point); }
  Object Point(const char* kind, int point) const { return kind + name_ + "_loupe_point_" + std::to_string(point); }
  Object Thing(int thing) const { return "obj_" + name_ + "_loupe_fun_object_" + std::to_string(thing); }
  Object Layer() const { return "rm_" + name_ + "_loupe"; }

  // Counted from the recorded events each time, so there is no second tally that could disagree
  // with them.
  int Found() {
    int found = 0;
    for (int point = 1; point <= Place().points; ++point) found += common::IsEventDone(Step(point)) ? 1 : 0;
    return found;
  }

  // Points come first, then the first secret whose step isn't done, then things only to be looked
  // at. With 2 of 3 points found the view opens; with 3 of 3 the secrets are tried in the order
  // they were given.
  void Take() {
    engine::ShowCursor(common::CURSOR_NULL);
    Send(Event_DeployInv_Close{.covered = true});
    Rehang(glass_, Root());
    Enlarge(true);
    name_ = common::GetObjectName(room::GetCurrent());
    if (Found() < Place().points) return Open();
    for (const LoupeSecret& secret : Place().secrets) {
      if (common::IsEventDone(secret.step)) continue;
      // Cleared before the drag ends, because the drop runs PutBack, and with a name set that
      // would close a view that was never opened.
      name_.clear();
      glass_.EndDrag();
      return secret.open();
    }
    if (Thing(1)) return Open();
    name_.clear();
    BBTShow("bbt_loupe_not_active");
  }

  static void Enlarge(bool on) {
    Object("obj_apparat_small").SetAlpha(on ? 0 : 1);
    Object("obj_apparat_big").SetAlpha(on ? 1 : 0);
  }

  void Open() {
    common::CloseSubRoomAll();
    for (int point = 1; point <= Place().points; ++point) {
      // Points found on an earlier visit are seen at once; the others stay dark until Find.
      Point("spr_", point).SetAlpha(common::IsEventDone(Step(point)) ? 1 : 0);
      Point("anm_", point).SetAlpha(0);
    }
    Count();
    Layer().SetOn(true).Attach("obj_int_loupe");
    // Crops the things before the view appears, as no drag may have moved the glass yet.
    ShowThings();
    hud_.Hide(HIDDEN);
    Shade("rm_" + name_, true);
    Sheet().Show();
    PlayAudio(common::env, AMBIENCE, true, 0.5);
  }

  // As much of them as the glass is over.
  void ShowThings() const {
    constexpr Vec LENS{85, -72};
    constexpr double SIDE = 144;
    // Stops at the first number without an object, so the things must be numbered from 1 without a
    // gap.
    for (int thing = 1; const Object each = Thing(thing); ++thing) {
      // The crop is in the thing's own coordinates. With the pointer at (300, 200) the lens is
      // centred on (385, 128); for a thing at (250, 100) that is (135, 28), and half a side less
      // gives the corner (63, -44).
      const Vec corner = Pointer() + LENS - each.FieldPosition() - Vec{SIDE / 2, SIDE / 2};
      each.SetCrop({corner.x, corner.y, SIDE, SIDE});
    }
  }

  void Count() {
    Object("obj_int_loupe_counter").SetVisible(Place().points > 0);
    Object("txt_int_loupe_counter")
        .SetText("str_int_loupe_counter", {std::to_string(Found()), std::to_string(Place().points)});
  }

  // Who moves on too soon sees it vanish again.
  void Look(int point) {
    const Object light = Point("anm_", point);
    const std::string sound = "aud_device_show_dot_" + std::to_string(point);
    const bool seen = !common::IsEventDone(Step(point)) && Overlap("obj_apparat_big", Point("spr_", point));
    // Acts only when the glass comes onto a point or leaves it. Without this the light would start
    // over with each move and never reach its end.
    if (seen == light.Playing()) return;
    light.Stop().SetAlpha(seen ? 1 : 0);
    if (!seen) return StopAudio(sound);
    PlayAudio(common::sfx, sound);
    light.SetFrame(0).Play("DoAnim", [=, this] { Find(point); });
  }

  void Find(int point) {
    Point("anm_", point).SetAlpha(0);
    Point("spr_", point).SetAlpha(1);
    // The event must be recorded before Count and Found, which read it.
    common::SetEventDone(Step(point));
    common::CallEventHandler(Step(point));
    Count();
    // Set before the drag ends, since the drop leads to Close, which hands this on to the room's
    // callback.
    foundAll_ = Found() == Place().points;
    if (foundAll_) glass_.EndDrag();
  }

  void PutBack() {
    engine::ShowCursor(common::CURSOR_DEFAULT);
    BBTHide();
    Enlarge(false);
    glass_.SetPosition({}).Attach("obj_int_button_apparat");
    if (!name_.empty()) Close();
  }

  // name_ keeps its value here, because the callback below still builds the layer's name and finds
  // the room with it. The lock lasts as long as the fade.
  void Close() {
    for (int point = 1; point <= Place().points; ++point) Point("anm_", point).Stop().SetAlpha(0);
    StopAudio(AMBIENCE, 0.5);
    hud_.Restore();
    Shade("rm_" + name_, false);
    Lock(FADE);
    Sheet().Hide([this] {
      Layer().Detach();
      // Taken and reset in one step, so the room is told once, and only after its layer is off the
      // view.
      if (std::exchange(foundAll_, false)) Place().found();
    });
  }

  Panel Sheet() const { return {.body = "obj_int_loupe", .seconds = FADE, .easeOut = SlowEnd}; }

  const Object glass_{"obj_int_button_apparat_drag"};
  std::map<std::string, LoupeRoom> rooms_;
  std::string name_;       // of the room under the glass, "study"; "" where nothing is hidden
  bool foundAll_ = false;  // just now
  HudGuard hud_;
};
REGISTER_WIDGET(IntLoupe);

}  // namespace

void LoupeAdd(const LoupeRoom& room) { Bring(&IntLoupe::Add, room); }

}  // namespace interface
