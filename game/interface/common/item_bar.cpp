/*
 * Shows a strip of items and lets the player carry them off it. The strip knows the order and
 * which items are seen; Arrange turns that into places. Each item sits in nested groups: "hub_"
 * moves with the slot, "sub_" holds the content, and "itm_" is the holder that zooms, follows the
 * pointer and flies back. A drag runs through Take, Drop and Return, with carried_, hangs_ and
 * returning_ telling the handlers how far it is.
 */
#include "game/interface/common/item_bar.h"

#include <algorithm>

#include "engine/cursor.h"
#include "engine/engine.h"
#include "engine/settings.h"
#include "game/shared/interface/flight.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/press.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/names.h"

namespace interface {

using namespace engine;

namespace {

constexpr double ITEM_POSITION_OFFSET = 76;  // from slot to slot
constexpr double ITEM_MOVE_ANIM_TIME = 0.3, ITEM_MOUSE_OVER_ANIM_TIME = 0.15;
constexpr double OPEN_Y = 710;  // of the widget's sliding root

}  // namespace

ItemBar::ItemBar(std::string widget, Sizes sizes)
    : widget_(std::move(widget)), sizes_(sizes), strip_(static_cast<int>(Config("inventory", "slots", 7))) {}

void ItemBar::Init() {
  for (const int side : {-1, 1}) {
    HoverButton(Arrow(side), false);
    // The handlers keep a pointer to the bar, so it must neither move nor go while they can be
    // called.
    Arrow(side).OnPress([this, side] { Page(side); });
  }
  Arrange();
}

Object ItemBar::Part(const char* prefix, const std::string& item) const {
  return prefix + widget_ + "_" + common::GetObjectName(item);
}
Object ItemBar::Arrow(int side) const { return "obj_" + widget_ + (side < 0 ? "_btn_left" : "_btn_right"); }
Object ItemBar::Content(const std::string& item) const { return Part("sub_", item); }

Vec ItemBar::PlaceOf(const std::string& item) const {
  // Gives the place in the open bar even while it slides: with the root at 760 this is 710 - 760 =
  // -50.
  const double sliding = OPEN_Y - Object(widget_ + "_impl").Position().y;
  return Object("obj_" + widget_).FieldPosition() + Vec{strip_.SlotOf(item) * ITEM_POSITION_OFFSET, sliding};
}

std::string ItemBar::ItemAt(Vec point) const {
  // As wide as the step between slots, so neighbouring squares leave no gap.
  constexpr double SIZE = ITEM_POSITION_OFFSET;
  const auto found = std::ranges::find_if(strip_.Items(), [&](const std::string& item) {
    const Vec middle = PlaceOf(item);
    return strip_.Sees(item) && Rect{middle.x - SIZE / 2, middle.y - SIZE / 2, SIZE, SIZE}.Contains(point);
  });
  return found == strip_.Items().end() ? "" : *found;
}

void ItemBar::Add(const std::string& item) {
  strip_.Add(item);
  const std::string name = widget_ + "_" + common::GetObjectName(item);
  const Object hub = Create(Kind::Group, "hub_" + name, "obj_" + widget_);
  const Object content = Create(Kind::Group, "sub_" + name, hub);
  Create(Kind::Picture, "spr_" + name + "_back", content)
      .SetPicture("assets/interface/resources/item_back")
      .SetInput(false);
  const Object holder = Create(Kind::Group, "itm_" + name, content);
  holder.SetZ(13).SetScale(sizes_.rest);
  Object(item).SetPosition({}).SetOn(true).Attach(holder);
  BindItem(item);

  const double size = strip_.Sees(item) ? 1 : 0;
  // A new item starts in its slot at its final size; only the others have to slide.
  hub.SetX(strip_.SlotOf(item) * ITEM_POSITION_OFFSET).SetScale(size).SetAlpha(size);
  Arrange();
}

void ItemBar::Remove(const std::string& item) {
  if (!strip_.Has(item)) return;
  strip_.Remove(item);
  if (carried_ == item) {
    carried_.clear();
    engine::ShowCursor(common::CURSOR_DEFAULT);
  }
  returning_.erase(item);

  const Object object(item);
  Handlers own = own_[item];
  // The bar never wraps a press the item already had, so the present one is kept, even if it was
  // changed since. If there was none, the present one is the bar's Hang and is dropped.
  if (own.press) own.press = object.GetHandlers().press;
  // The item leaves the holder before that is deleted below.
  object.SetHandlers(own).Detach();
  own_.erase(item);
  Part("itm_", item).Delete();  // it may be on its way
  Part("hub_", item).Delete();
  Arrange();
}

void ItemBar::Reveal(const std::string& item) {
  strip_.Reveal(item);
  Arrange();
}

void ItemBar::OrderLike(const std::vector<std::string>& list) {
  strip_.OrderLike(list);
  Arrange();
}

void ItemBar::Page(int step) {
  strip_.Page(step);
  Arrange();
}

void ItemBar::Arrange() {
  for (const int side : {-1, 1}) {
    const bool on = strip_.CanPage(side);
    Arrow(side).SetInput(on);
    // Cutting off "obj_" turns "obj_bar_btn_left" into "spr_bar_btn_left_na", the picture shown
    // when there is nothing more to page to.
    Object("spr_" + Arrow(side).Name().substr(4) + "_na").SetVisible(!on);
  }
  const double seconds = common::IsLoading() ? 0 : ITEM_MOVE_ANIM_TIME;
  for (const std::string& item : strip_.Items()) {
    const Object hub = Part("hub_", item);
    const double size = strip_.Sees(item) ? 1 : 0;
    hub.AnimateTo(Prop::X, strip_.SlotOf(item) * ITEM_POSITION_OFFSET, seconds, SlowBoth);
    hub.AnimateTo(Prop::Scale, size, seconds, SlowBoth);
    hub.AnimateTo(Prop::Alpha, size, seconds, SlowBoth);
  }
}

// ---- an item under the pointer

void ItemBar::BindItem(const std::string& item) {
  const Object object(item);
  const Handlers own = own_[item] = object.GetHandlers();
  object.SetDrag(Drag::Report);
  // What doesn't open when it is pressed hangs on the pointer until the next press.
  if (!own.press) {
    object.OnPress([=, this] { Hang(item); });
  }
  object.OnEnter([=, this] {
    // During the flight back the scale belongs to Fly, and a zoom would interfere with it.
    if (!returning_.contains(item)) Zoom(item, sizes_.focus);
    own.enter();
  });
  object.OnLeave([=, this] {
    if (!returning_.contains(item)) Zoom(item, sizes_.rest);
    own.leave();
  });
  object.OnDragStart([=, this] {
    Take(item);
    own.dragStart();
  });
  object.OnDrag([=, this] {
    FollowPointer(Part("itm_", item));
    own.drag();
  });
  // The item's own drop isn't called here, since Drop chooses between it and the press.
  object.OnDrop([=, this] { Drop(item); });
}

void ItemBar::Hang(const std::string& item) {
  Object(item).StartDrag();
  hangs_ = true;
}

void ItemBar::Zoom(const std::string& item, double scale) const {
  Part("itm_", item).AnimateTo(Prop::Scale, scale, ITEM_MOUSE_OVER_ANIM_TIME, SlowBoth);
}

void ItemBar::Take(const std::string& item) {
  carried_ = item;
  engine::ShowCursor(common::CURSOR_NULL);
  const Object holder = Part("itm_", item);
  Lift(holder);
  FollowPointer(holder);
  Zoom(item, sizes_.carried);
}

bool ItemBar::PutBack() {
  // Emptied before EndDrag, so a drop that this sets off finds nothing carried and returns at
  // once.
  const std::string item = std::exchange(carried_, "");
  if (item.empty()) return false;
  hangs_ = false;
  Object(item).EndDrag();
  engine::ShowCursor(common::CURSOR_DEFAULT);
  Return(item);
  return true;
}

void ItemBar::Drop(const std::string& item) {
  if (carried_ != item) return;  // it is put back
  if (hangs_ && KeepPress()) return Hang(item);
  const Object holder = Part("itm_", item);
  holder.StopAnimation(Prop::Position).SetPosition(Pointer());
  // A copy, because the handler called next may remove the item from the bar, and its entry in
  // own_ with it.
  const Handlers own = own_[item];
  // What opens has been pressed with a hasty hand if it never left the bar.
  own.press && !ItemAt(Pointer()).empty() ? own.press() : own.drop();
  const bool pressed = std::exchange(hangs_, false);
  // The handler may have deleted the holder, so it is asked whether it still exists. The exchange
  // comes first and clears stays_ in either case.
  if (std::exchange(stays_, false) && holder) return Hang(item);
  if (pressed) engine::After(0, [=, this] { PressNext(item); });
  carried_.clear();
  engine::ShowCursor(common::CURSOR_DEFAULT);
  // What was taken has left the bar, even if it has been given back since.
  holder ? Return(item) : rest_();
}

// Who presses a button or another item while one hangs on the pointer means that.
void ItemBar::PressNext(const std::string& item) const {
  const Object thing = engine::ObjectAt(Pointer());
  const std::string next = ItemAt(Pointer());
  const bool isButton = next.empty() && IsButton(thing) && thing.Name() != "spr_" + widget_;  // the bar's board
  // If the item has left the bar, the press has done its work and isn't repeated on the item
  // below.
  const bool isItem = strip_.Has(item) && !next.empty() && next != item;
  if (isButton || isItem) PressAgain();
}

void ItemBar::Return(const std::string& item) {
  const Object holder = Part("itm_", item);
  returning_.insert(item);
  Object(item).SetInput(false);
  // The goal is fixed when the flight starts. Should the bar be rearranged meanwhile, hanging the
  // holder back into its content and moving it to the middle there still brings it to the right
  // slot.
  Fly(holder, PlaceOf(item), sizes_.rest, [=, this] {
    const Object content = Content(item);
    Rehang(holder, content);
    holder.MoveTo({}, ITEM_MOUSE_OVER_ANIM_TIME, SlowEnd);
    Object(item).SetInput(true);
    returning_.erase(item);
    rest_();
  });
}

}  // namespace interface
