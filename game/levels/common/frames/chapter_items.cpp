/*
 * Turns the rows that Items() lists into hints, press and drop handlers and event subscribers.
 * What the player does plays its sound and show first; then Finish marks the event done and calls
 * its handlers, where pictures, areas and inventory change. steps_ collects the steps of an item,
 * uses_ the tools that the plus lights ask for. Take copies the steps listed so far, so it has to
 * follow the other rows of its item.
 */
#include "game/levels/common/frames/chapter_items.h"

#include <algorithm>

#include "engine/bus.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/press.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

std::string CloseUp(const std::string& inv) { return "deploy_" + inv; }

HintRecord HintTo(const std::string& inv, const std::string& place, const std::string& item = "",
                  const Names& needs = {}) {
  return {.room = "int_deploy_inv", .zz = CloseUp(inv), .zz_gate = inv, .item = item, .place = place, .needs = needs};
}

// The item opens to show where another goes. What fits by now stays in the hand.
void ShowPlaceIn(const std::string& inv, bool fits) {
  if (fits && GetCurrentInv().empty()) interface::InventoryKeep();
  ShowDeployInv(inv);
}

std::string PictureInBar(const std::string& inv, const std::string& looks) {
  return "assets/levels/" + game().level + "/inv_deploy/" + inv + "/inv/" + looks;
}

// With all its parts.
bool Touches(const Object& item, const Object& thing) {
  const std::vector<Object> parts = thing.Children();
  return engine::Overlap(item, thing) ||
         std::ranges::any_of(parts, [&](const Object& part) { return Touches(item, part); });
}

}  // namespace

// Items() has to run first: its rows fill steps_, from which the loop attaches and binds each item
// that opens.
void ChapterItems::Init() {
  Items();
  const std::string home = Name() + "_deploy";
  engine::Create(engine::Kind::Group, home);
  for (const auto& [inv, steps] : steps_) {
    Object(CloseUp(inv)).Attach(home);
    Object(inv).OnPress([inv = inv] { ShowDeployInv(inv); });
    BindLooks(Object(CloseUp(inv)));
  }
  AddSubscriber("update_game_mode_" + home, [this] { UpdateGameMode(); });
  engine::Subscribe<interface::InventoryChanged>([this](const auto&) { LightPluses(); });
}

void ChapterItems::UpdateGameMode() const {
  const bool sparkles = GetGameMode() != GameMode::Custom || HelpOn(&GamemodeCustom::sparkle_ho);
  std::vector<Object> closeUps;
  for (const auto& [inv, steps] : steps_) closeUps.emplace_back(CloseUp(inv));
  TurnChildGfx(closeUps, sparkles);
}

// What is only to be pressed before something fits doesn't put out the light.
void ChapterItems::LightPluses() const {
  // An undone "use_awl" keeps the light out, an undone "clk_lid" doesn't, though a drop is still
  // refused until both are done.
  const auto isThere = [](const std::string& need) { return !need.starts_with("use_") || IsEventDone(need); };
  std::map<std::string, bool> lit;
  for (const UseRow& row : uses_) {
    const bool fits = !IsEventDone(row.event) && std::ranges::all_of(row.needs, isThere);
    // One row that fits is enough for its item. The entry is made even when none fits, so the
    // light also goes out again.
    lit[row.inv] |= fits && interface::HasItem(row.item);
  }
  for (const auto& [inv, on] : lit) Object("spr_" + GetObjectName(inv) + "_plus_light").SetAlpha(on ? 1 : 0);
}

// ---- the steps

void ChapterItems::Other(const std::string& event, const std::string& inv, const Changes& changes,
                         const std::string& looks) {
  steps_[inv].push_back(event);
  AddSubscriber(event, [=] {
    if (!IsEventDone(event)) return;  // of a puzzle it is also told that it is only begun
    changes();
    if (!looks.empty()) Object(inv).SetPicture(PictureInBar(inv, looks));
  });
}

// The event must be done before its handlers are called, as those from Other do nothing otherwise.
// `after` runs when they have been called.
void ChapterItems::Finish(const std::string& event, const std::string& inv, const Code& after) const {
  SetEventDone(event);
  CallEventHandler(event, inv);
  after();
}

void ChapterItems::Use(const UseRow& row) {
  const std::string thing = GetObjectName(row.event);
  const std::string item = Or(row.item, "inv_" + thing),
                    place = Or(row.place, "obj_" + GetObjectName(row.inv) + "_use_" + thing);
  uses_.push_back(row);
  // Kept with the full name of the item, because LightPluses asks the inventory for it and would
  // otherwise ask for an empty one.
  uses_.back().item = item;
  AddHint(row.event, HintTo(row.inv, place, item, row.needs));
  // A Remark made earlier for this place keeps its press.
  if (!Object(place).GetHandlers().press) {
    Object(place).OnPress([place] { AnswerPress(place); });
  }

  // Reached through the event's handler, so the item is taken out here too, for when there was no
  // drop. By then the event is done, and LightPluses no longer counts this row.
  const Code end = [=, this] {
    if (!row.keepsItem) interface::InventoryItemRemove(item);
    Object(place).Delete();
    row.show.Settle();
    row.changes();
    LightPluses();
  };
  Other(row.event, row.inv, {.also = end}, row.looks);
  OnItemDrop(item, [=, this] {
    const bool inBar = interface::InventoryItemAt(engine::Pointer()) == row.inv;
    // While the close-up isn't open, a drop can only open it, and only when made on this item in
    // the bar.
    if (GetCurrentInv() != CloseUp(row.inv)) {
      if (inBar) RefuseItem([=] { ShowPlaceIn(row.inv, AllDone(row.needs)); });
      return false;
    }
    // Wherever it meets the open one, or that in the bar, nobody could have meant anything else.
    if (IsEventDone(row.event) || (!inBar && !Touches(item, CloseUp(row.inv)))) return false;
    if (!AllDone(row.needs)) {
      RefuseItem([=] { AnswerEarly(GetObjectName(row.inv), row.needs); });
      return false;
    }
    interface::BBTHide();  // it may say what is missing
    // Out of the bar before the show, since the event and its handlers wait until sound and show
    // are over.
    if (!row.keepsItem) interface::InventoryItemRemove(item);
    Run(InTurn({Sound(row.sound), row.show}), [=, this] { Finish(row.event, row.inv, row.after); });
    return true;
  });
}

// The area takes the whole event name: "clk_burner" in "inv_burner" gives "obj_burner_clk_burner"
// and the sparkle "gfx_burner_clk_burner".
void ChapterItems::Click(const ClickRow& row) {
  const std::string area = Or(row.area, "obj_" + GetObjectName(row.inv) + "_" + row.event),
                    sparkle = "gfx_" + GetObjectName(area);
  AddHint(row.event, HintTo(row.inv, area));

  const Code end = [=] {
    Delete({area, sparkle});
    row.show.Settle();
    row.changes();
  };
  Other(row.event, row.inv, {.also = end}, row.looks);
  Object(area).OnPress([=, this] {
    Hide({sparkle});
    Run(InTurn({Sound(row.sound), row.show}), [=, this] { Finish(row.event, row.inv, row.after); });
  });
  HandCursor(area);
}

void ChapterItems::Take(const TakeRow& row) {
  const std::string thing = GetObjectName(row.event), item = Or(row.item, "inv_" + thing);
  const std::string name = GetObjectName(row.inv) + "_" + thing, sparkle = "gfx_" + name,
                    picture = Or(row.picture, "spr_" + name);
  AddHint(row.event, HintTo(row.inv, picture));

  // A copy, so steps added later don't hold the picture back. Asking with [] also makes an entry
  // for an item without steps, and Init then binds its close-up.
  const Names needs = steps_[row.inv];
  for (const std::string& step : needs) {
    AddSubscriber(step, [=] {
      // Each step asks for all of them, so whichever is done last brings the picture out.
      if (!AllDone(needs)) return;
      Enable({picture});
      Object(picture).SetVisible(true);
    });
  }
  if (!row.item.empty()) AddItemPart(item, row.event);
  AddSubscriber(row.event, [=] {
    interface::InventoryItemAdd(item, picture, {}, row.flies);
    interface::InventoryItemRemove(row.inv);
    Object(sparkle).Delete();
  });

  // Finish comes before leaving, so an ItemClosed sent on the way out finds the event done and
  // doesn't take a second time.
  const auto take = [=, this] {
    PlayAudio(sfx, "aud_get_inv_sfx");
    Finish(row.event, row.inv, row.after);
    interface::ForgiveBack();
    LeaveDeployInv();
  };
  Object(picture).OnPress(take);
  engine::Subscribe<ItemClosed>([=](const ItemClosed& closed) {
    if (closed.item == row.inv && AllDone(needs) && !IsEventDone(row.event)) take();
  });
  HandCursor(picture);
}

// Text, sound and show follow each other in this order.
void ChapterItems::Remark(const std::string& place, const std::string& sound, const Action& show) {
  const Action say = Do([=] { AnswerPress(place); });
  Object(place).OnPress([=] { Aside(place, InTurn({say, Sound(sound), show})); });
}

}  // namespace common_impl
