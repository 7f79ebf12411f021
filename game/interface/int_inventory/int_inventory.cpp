/*
 * Keeps the items the player carries in a bar that slides in and out, and lets a new thing fly
 * from the scene to its slot. Add puts the item into the bar and the save at once and then plays
 * the flight: change into the item, fly, land, and call the caller's end. Slide moves the bar,
 * while CloseSoon decides whether it may go, from the pin in the save, lookedAt_, the flights in
 * the air and the bar's own business. Whatever ends one of these reasons calls CloseSoon again.
 */
#include "game/interface/int_inventory/int_inventory.h"

#include <string>

#include "engine/bus.h"
#include "engine/settings.h"
#include "engine/strings.h"
#include "game/interface/common/item_bar.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_popup/int_popup.h"
#include "game/shared/interface/flight.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/save.h"

namespace interface {

using namespace engine;
using common::Saved;

namespace {

constexpr double SHOW_ANIM_TIME = 0.4, SHOW_POS_Y = 710, HIDE_POS_Y = 790;
constexpr double STAYS_OPEN = 10, CLOSE_DELAY = 0.1;
constexpr double ITEM_SCALE = 0.64, ITEM_SCALE_FOCUS = 0.75, ITEM_SCALE_CARRIED = 0.85;
constexpr double CHANGE = 0.2, LANDING = 0.3;

// The bar stays open while the player has it open, while something flies or is dragged, and for good when it is pinned.
class IntInventory : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Inventory;

  void Init() override {
    bar_.Init();
    bar_.OnRest([this] {
      lookedAt_ = false;
      CloseSoon();
    });
    Object("spr_int_inventory").OnPress([this] {
      // A pinned bar isn't closed by a press; Open then runs again and changes nothing to be seen.
      const bool closes = open_ && Saved().inventory_autohide;
      closes ? Close() : Open();
    });

    Object("obj_int_inventory_fairy").OnPress([] {
      common::PlayAudio(common::sfx, "aud_robin");
      Object("anm_int_inventory_fairy").Play();
    });
    common::HandCursor("obj_int_inventory_bbt", common::CURSOR_LOUPE);
    // The steps that gave the items are told again in the order of the story, not in the player's.
    Subscribe<common::LevelOpened>([this](const auto&) { bar_.OrderLike(Saved().Current().inventory); });
  }

  // The save says whether the bar is pinned open or comes and goes by itself.
  void Load() override {
    if (Saved().inventory_autohide) return;
    // A pinned bar is put in its place without a slide, and open_ has to agree with that, or the
    // next Slide(true) would move it again.
    open_ = true;
    Object("int_inventory_impl").SetY(SHOW_POS_Y);
  }

  bool Back() override { return bar_.PutBack(); }

  void Open() {
    lookedAt_ = true;
    // The wish to look lasts 10 seconds from the latest Open; then the bar goes, unless something
    // else still needs it.
    Object("tmr_int_inventory_open").StartTimer(STAYS_OPEN, [this] { Close(); });
    Slide(true);
  }

  void Add(const std::string& item, const Object& from, const Callback& end, const std::string& picture);
  void Remove(const std::string& item) {
    bar_.Remove(item);
    Changed();
    CloseSoon();
  }
  void Keep() { bar_.Keep(); }
  bool Has(std::string_view item) const { return bar_.Strip().Has(item); }
  std::string ItemAt(Vec point) const { return bar_.ItemAt(point); }
  void ShowObject(const std::string& item) {
    if (!Has(item)) return;
    Open();
    bar_.Reveal(item);
  }

  // Unless it is still needed.
  void Close() {
    lookedAt_ = false;
    CloseSoon();
  }

 private:
  void Changed() const {
    // While loading, the items come back one by one, and writing each half-filled bar would spoil
    // the saved order that OrderLike needs at the end.
    if (!common::IsLoading()) Saved().Current().inventory = bar_.Strip().Items();
    Send(InventoryChanged{});
  }
  void CloseSoon() {
    // The reasons are looked at when the 0.1 seconds are over, not now, so something that begins
    // in between still keeps the bar open.
    Object("tmr_int_inventory_close").StartTimer(CLOSE_DELAY, [this] {
      const bool needed = !Saved().inventory_autohide || lookedAt_ || flights_ > 0 || bar_.IsBusy();
      if (!needed) Slide(false);
    });
  }
  void Slide(bool open);
  void BindItem(const std::string& item) const;
  void FlyIn(const std::string& item, const Object& from, const Callback& end, const std::string& picture);
  void Land(const std::string& item, const Callback& end);

  ItemBar bar_{"int_inventory", {ITEM_SCALE, ITEM_SCALE_FOCUS, ITEM_SCALE_CARRIED}};
  bool open_ = false, lookedAt_ = false;
  // flights_ counts those under way and falls again; flightsEver_ just grows, so that two flights
  // at once never share the names of their objects.
  int flights_ = 0, flightsEver_ = 0;
};
REGISTER_WIDGET(IntInventory);

void IntInventory::Slide(bool open) {
  // open_ is the state the bar is heading for, set before the motion ends, so a repeated call
  // doesn't start the slide again.
  if (open_ == open) return;
  open_ = open;
  const Object back("spr_int_inventory"), body("int_inventory_impl");
  back.SetInput(false);  // a second press of a double click would undo the first
  const int ease = open ? SlowEnd : SlowStart;
  Object("anm_int_inventory_fairy").Play();
  body.AnimateTo(Prop::Y, open ? SHOW_POS_Y : HIDE_POS_Y, SHOW_ANIM_TIME, ease, [back] { back.SetInput(true); });
}

void IntInventory::Add(const std::string& item, const Object& from, const Callback& end, const std::string& picture) {
  // Without a thing in the scene there is nowhere to fly from, and while loading nothing should be
  // played again.
  const bool flies = from.InScene() && !common::IsLoading();
  // An item that is already there isn't added twice, but its flight is still shown and end still
  // called.
  if (!Has(item)) {
    BindItem(item);
    bar_.Add(item);
    Changed();
    // The slot is taken at once but looks empty until the flying copy arrives, or the item would
    // be seen twice.
    if (flies) bar_.Content(item).SetScale(0);
  }
  bar_.Reveal(item);
  if (!flies) {
    from.Delete();
    return end();
  }
  Send(ItemFlies{});
  FlyIn(item, from, end, picture);
  // The bar opens just for the flight. Even if the player had opened it before, it may go soon
  // after the landing.
  lookedAt_ = false;
  Slide(true);
}

void IntInventory::BindItem(const std::string& item) const {
  const Object object(item);
  object.OnDrop([=, this] { Send(Event_Inventory_Drop{item, bar_.IsPressed()}); });
  object.OnDragStart([] {
    PopupHide();
    common::PlayAudio(common::sfx, "aud_get");
  });
  // Without a text of its own an item has nothing to show in a popup, so it gets no handlers for
  // it.
  if (!HasString(item)) return;
  object.OnEnter([item] { PopupShow(item); });
  object.OnLeave([] { PopupHide(); });
}

// In a flash the thing turns into the item, which then flies to its slot.
void IntInventory::FlyIn(const std::string& item, const Object& from, const Callback& end, const std::string& picture) {
  ++flights_;
  const std::string number = "_flight_" + std::to_string(++flightsEver_);  // "inv_heart_3" may be another item
  const Object fly = Create(Kind::Group, "fly_int_inventory" + number, InterfaceWidget_Top_Name);
  fly.SetPosition(from.FieldMiddle());

  const Object old = Create(Kind::Group, "obj_int_inventory_old" + number, fly);
  // The thing moves into a group, so that the shrinking works on the group and needn't know the
  // scale of the thing itself.
  Rehang(from, old);
  old.AnimateTo(Prop::Scale, 0, CHANGE, SlowBoth);

  const Object fresh = picture.empty() ? Object(item).Clone(number, fly)
                                       : Create(Kind::Picture, "spr_int_inventory" + number, fly).SetPicture(picture);
  Object("anm_int_inventory_flash").Clone(number, fly).SetVisible(true).Play();
  if (GetPerformance() == Performance::FullEffects) {
    Object("pfx_int_inventory_glitter").Clone(number, fly).SetVisible(true);
  }
  // Old and new change over in the same 0.2 seconds. The slot is asked for after that, when the
  // flight begins, as the bar may have moved in the meantime.
  fresh.SetPosition({}).SetScale(0).AnimateTo(Prop::Scale, 1, CHANGE, SlowBoth, [=, this] {
    Fly(fly, bar_.PlaceOf(item), ITEM_SCALE, [=, this] {
      fly.Delete();
      Land(item, end);
    });
  });
}

void IntInventory::Land(const std::string& item, const Callback& end) {
  // The item is at full size from the first moment, just as the flying copy is deleted, swells to
  // 1.2 at 0.1 seconds and is back at 1 after 0.3.
  bar_.Content(item).Animate(Prop::Scale, {{0, SlowEnd, 1}, {LANDING / 3, SlowEnd, 1.2}, {LANDING, SlowBoth, 1}});
  After(
      LANDING,
      [this] {
        // The flight counts until the swelling is over, so the bar starts to go 0.4 seconds after
        // the landing at the earliest.
        --flights_;
        CloseSoon();
      },
      Root());
  // Called at the landing itself, without waiting for the swelling.
  end();
}

}  // namespace

void InventoryItemAdd(std::string_view item, Object from, Callback end, std::string_view picture) {
  auto* inventory = Loaded<IntInventory>();
  // Without the widget nothing is added, but end still runs, so that what the caller has planned
  // next isn't held up.
  if (!inventory) return end();
  Call(inventory, &IntInventory::Add, std::string(item), from, end, std::string(picture));
}
void InventoryItemRemove(std::string_view item) { Tell(&IntInventory::Remove, std::string(item)); }
bool HasItem(std::string_view item) {
  const auto* inventory = Loaded<IntInventory>();
  return inventory && inventory->Has(item);
}
std::string InventoryItemAt(Vec point) {
  const auto* inventory = Loaded<IntInventory>();
  return inventory ? inventory->ItemAt(point) : "";
}
void InventoryShowObject(std::string_view item) { Tell(&IntInventory::ShowObject, std::string(item)); }
void InventoryKeep() { Tell(&IntInventory::Keep); }
// Closing here withdraws the wish to look; a pinned or busy bar stays.
void InventoryOpen(bool open) { Tell(open ? &IntInventory::Open : &IntInventory::Close); }
void InventorySetAside(bool aside) {
  // Not the widget itself: that comes and goes with the whole interface, also in the middle of a search.
  const Object bar("obj_int_inventory_impl");
  FadeVisible(bar.SetInput(!aside), !aside);
  port::Scale(aside);
}

}  // namespace interface
