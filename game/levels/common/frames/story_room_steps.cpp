// What the player does in a room.
#include <algorithm>

#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/effects.h"
#include "game/levels/common/mod_common_impl/gates.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

// To a press that leads nowhere. What a row doesn't say, the place may.
void Refuse(const StoryRoom::RemarkRow& row) {
  const std::string text = Or(row.text, "bbt_" + GetObjectName(row.on));
  if (row.sound.empty() && !row.show) return Answer(text);
  const Action say = Do([=] {
    Say(text);
    PlayAudio(sfx, row.sound);
    if (row.sound.empty() && !HelpOn(&GamemodeCustom::text)) PlayWrongApply();
  });
  Aside(row.on + text, InTurn({say, row.show}));
}

// What is needed inside counts only at the place itself, not at a gate on the way. With needs {a}
// and inside {b}, and only a done, TakeItem lets the item open the gate but refuses it at the
// place.
Names NeedsOnPlace(const StoryRoom::UseRow& row) {
  Names needs = row.needs;
  needs.insert(needs.end(), row.inside.begin(), row.inside.end());
  return needs;
}

// What a row shows, and then what it opens.
Action ThenOpen(const Action& show, const StoryRoom::Opening& opens) {
  return opens.shut.empty() ? show : InTurn({show, ChangeOnce({opens.shut}, {opens.open})});
}
// How it stands from then on.
StoryRoom::Code Settled(const Action& show, const Changes& changes) {
  // As a step's handler this also runs right after the show was played, so settling it again must
  // change nothing that is seen.
  return [=] {
    show.Settle();
    changes();
  };
}

}  // namespace

HintRecord StoryRoom::HintTo(const std::string& zz, const std::string& place, const std::string& item,
                             const Names& needs) const {
  // outer_ tells in which close-up this one lies. If there is one, the hint names both close-ups
  // with their gates; otherwise there is one level, and in the room itself the gate stays empty.
  if (const auto outer = outer_.find(zz); outer != outer_.end()) {
    return {.room = Name(),
            .zz = outer->second,
            .zz_gate = Gate(outer->second),
            .subzz = zz,
            .subzz_gate = Gate(zz),
            .item = item,
            .place = place,
            .needs = needs};
  }
  const std::string gate = zz.empty() ? "" : Gate(zz);
  return {.room = Name(), .zz = zz, .zz_gate = gate, .item = item, .place = place, .needs = needs};
}

// The changes belong where the step is done and are subscribed under its close-up; afar belongs to
// the room and is subscribed there in every case. With an empty zz both run in one handler,
// changes first.
void StoryRoom::AddStep(const std::string& event, const std::string& zz, const Code& changes, const Code& afar) {
  if (!zz.empty()) {
    steps_[zz].push_back(event);
    AddSubscriber(event, changes, zz);
  }
  AddSubscriber(
      event,
      [=, this] {
        if (zz.empty()) changes();
        afar();
        DeleteFinishedGates(zz);
      },
      Name());
}

// The event is set done before its handlers run, as some of them ask whether it is. What the step
// brings is picked up before the close-up is closed, so that its event is done by then too; it
// must have a PickUp row, or at() throws.
void StoryRoom::Finish(const Done& done) const {
  SetEventDone(done.event);
  CallEventHandler(done.event);
  CallEventHandler("update_performance_mode_" + ShortName());  // what has just moved may have to rest
  if (!done.brings.empty() && !IsEventDone(done.brings)) pickUps_.at(done.brings)();
  if (done.taken) {
    CloseFinished(done.zz);
  } else if (done.closes || IsFinished(done.zz)) {
    CloseSoon(done.zz);
  }
  // In a close-up the mask waits for CoolsAfter, which takes it away on closing.
  if (done.cools && done.zz.empty()) MaskMinus(done.event);
  done.after();
}

void StoryRoom::CoolsAfter(const std::string& zz, const std::string& event) const {
  subroom::Define(zz, {.close = [event] {
                    if (IsEventDone(event)) MaskMinus(event);
                  }});
}

void StoryRoom::PickUp(const PickUpRow& row) {
  const std::string thing = GetObjectName(row.event), place = Place(row.zz);
  const std::string picture = Or(row.picture, "spr_" + place + "_" + thing), item = Or(row.item, "inv_" + thing);
  AddHint(row.event, HintTo(row.zz, picture));

  if (!row.item.empty()) AddItemPart(item, row.event);
  AddSubscriber(row.event, [=] {
    interface::InventoryItemAdd(item, picture, {}, row.flies);
    row.items();
  });
  AddStep(row.event, row.zz, row.changes, [=] {
    Delete({"gfx_" + GetObjectName(picture), picture + "_shadow"});
    Delete(row.gone);
    row.afar();
  });
  // Kept by event, because Finish calls it for another step that brings this thing; the press
  // below runs the same code.
  pickUps_[row.event] = [=, this] {
    PlayAudio(sfx, "aud_get_inv_sfx");
    Finish({.event = row.event,
            .zz = row.zz,
            .brings = row.brings,
            .cools = row.cools,
            .after = row.after,
            .taken = true});
  };
  Object(picture).OnPress(pickUps_[row.event]);
  HandCursor(picture);
  if (row.cools) CoolsAfter(row.zz, row.event);
}

// The row is taken by value: the defaults and AddErrand change it, and the handlers copy it, so
// those changes must come before AddStep and OnItemDrop.
void StoryRoom::Use(UseRow row) {
  const std::string thing = GetObjectName(row.event);
  row.item = Or(row.item, "inv_" + thing);
  row.place = Or(row.place, "obj_" + Place(row.zz) + "_use_" + thing);
  // Only a place that has no press yet gets the standard remark; one that was set before this call
  // is kept.
  if (!Object(row.place).GetHandlers().press) Remark({.on = row.place});
  AddHint(row.event, HintTo(row.zz, row.place, row.item, NeedsOnPlace(row)));
  usedAt_[row.place].push_back(row.event);

  // An errand's item comes back during the show, before the event is told; removing it here would
  // take it away again.
  if (!row.keepsItem && row.errand.empty()) {
    AddSubscriber(row.event, [=] { interface::InventoryItemRemove(row.item); });
  }
  if (!row.errand.empty()) AddErrand(row);
  AddStep(row.event, row.zz, Settled(ThenOpen(row.show, row.opens), row.changes), [=, this] {
    // Several rows may use one place, which goes only when the last of their events is done.
    if (AllDone(usedAt_.at(row.place))) Object(row.place).Delete();
    Show(row.stays);
    row.afar();
  });
  if (row.cools) CoolsAfter(row.zz, row.event);
  OnItemDrop(row.item, [=, this] { return TakeItem(row); });
}

// The item was dropped somewhere. It is taken where it is used, and on the way there, which it opens.
bool StoryRoom::TakeItem(const UseRow& row) const {
  if (IsEventDone(row.event)) return false;
  // In a close-up an item also counts as on its place if IsMeantFor says so. Anywhere else it must
  // be over a gate on the way, and then only the outer needs are asked.
  const bool onPlace = (row.zz.empty() ? ApplyObj(row.item, row.place, In::Room)
                                       : ApplyObj(row.item, row.place, In::SubRoom) || IsMeantFor(row.item, row.place));
  const std::string gate = onPlace ? "" : GateUnder(row.item, row.zz);
  if (!onPlace && gate.empty()) return false;
  const Names needs = onPlace ? NeedsOnPlace(row) : row.needs;
  if (!AllDone(needs)) {
    RefuseItem([=, this] { AnswerEarly(Place(row.zz), needs); });
    return false;
  }
  onPlace ? UseItem(row) : OpenGate(gate);
  return true;
}

void StoryRoom::UseItem(const UseRow& row) const {
  interface::BBTHide();  // it may say what is missing
  if (row.keepsItem) {
    Hide({row.item});  // its slot is empty while it is seen at work
  } else {
    interface::InventoryItemRemove(row.item);
  }
  // A row without a show fades in what stays. The step's handler shows the same objects again, so
  // the result doesn't depend on the fade having been played.
  const Action hush = Do([=, this] { Hush(row.event); }), show = row.show ? row.show : FadeIn(row.stays);
  Run(InTurn({Sound(row.sound), hush, ThenOpen(show, row.opens)}), [=, this] {
    if (row.keepsItem) Object(row.item).AnimateTo(engine::Prop::Alpha, 1, .3);
    Finish({row.event, row.zz, row.brings, row.cools, row.closes, row.after});
  });
}

// He is seen to go and do it, stands there when he is done, and flies back into the inventory.
void StoryRoom::AddErrand(UseRow& row) const {
  const Object place = row.zz.empty() ? Root() : Object(row.zz), stands("spr_" + Place(row.zz) + "_elf");
  const Action comesBack = Do([item = row.item, errand = row.errand, stands] {
    stands.SetAlpha(1);
    interface::InventoryItemAdd(item, stands ? stands : Object(errand));
    Say("bbt_" + errand);
  });
  row.show = InTurn({row.show ? row.show : FadeIn(row.stays), PlayOnce(row.errand), comesBack});
  row.changes.also = [=, also = row.changes.also] {
    if (stands.Within(place)) stands.Delete();  // once he flies he isn't the scene's any more
    also();
  };
}

void StoryRoom::PartSet(const PartSetRow& row) {
  Names steps;
  for (const UseRow& part : row.parts) steps.push_back(part.event);
  // Handlers run after their event is set done, so the last part finds all steps done, whatever
  // the order. If they are told again later, each part finds this, so the common changes may run
  // more than once and must bear it.
  const auto withLast = [&](const Code& own, const Code& all) -> Code {
    return [=] {
      own();
      if (AllDone(steps)) all();
    };
  };
  const Code done = [=] {
    if (row.closes) CloseSoon(row.zz);
    row.after();
  };
  const Action open = InTurn({Sound(row.sound), ThenOpen(row.show, row.opens)});
  for (UseRow part : row.parts) {
    // The show runs before Finish sets the event, so the part's own event is taken as done. With a
    // and c done of a, b and c, this is true for b while b is being put in.
    const auto isLast = [steps, event = part.event] {
      return std::ranges::all_of(steps, [&](const std::string& step) { return step == event || IsEventDone(step); });
    };
    part.zz = row.zz;
    // Parts that share the set's place keep it until all of them are in, as Use deletes it by
    // usedAt_.
    part.place = Or(part.place, row.place);
    part.show =
        InTurn({part.show ? part.show : FadeIn(part.stays), Choose([=] { return isLast() ? open : Action(); })});
    part.changes = {.also = withLast(part.changes, Settled(ThenOpen(row.show, row.opens), row.changes))};
    part.afar = {.also = withLast(part.afar, row.afar)};
    part.after = withLast(part.after, done);
    Use(part);
  }
}

void StoryRoom::Remark(const RemarkRow& row) {
  Object(row.on).OnPress([=] { Refuse(row); });
}

void StoryRoom::Click(const ClickRow& row) {
  const std::string thing = GetObjectName(row.event), where = Place(row.zz);
  const std::string area = Or(row.area, "obj_" + where + "_clk_" + thing), sparkle = "gfx_" + GetObjectName(area);
  AddHint(row.event, HintTo(row.zz, area, "", row.needs));

  AddStep(row.event, row.zz, Settled(ThenOpen(row.show, row.opens), row.changes), [=] {
    Delete({area, sparkle});
    row.afar();
  });
  if (row.cools) CoolsAfter(row.zz, row.event);
  Object(area).OnPress([=, this] {
    // A press too early leaves the step undone: the row's own answer is given if it has a text,
    // otherwise the common one for the needs.
    if (!AllDone(row.needs)) return row.early.text.empty() ? AnswerEarly(where, row.needs) : Refuse(row.early);
    Hide({sparkle});
    Happen(row);
  });
  HandCursor(area);
}

void StoryRoom::Happen(const ClickRow& row) const {
  Run(InTurn({Sound(row.sound), ThenOpen(row.show, row.opens)}), [=, this] {
    Finish({row.event, row.zz, row.brings, row.cools, row.closes, row.after});
  });
}

// A step without a press of its own. In a close-up it starts on opening, if its needs are done by
// then; for the room the row is only kept in follows_ here.
void StoryRoom::Follow(const ClickRow& row) {
  follows_.push_back(row);
  AddStep(row.event, row.zz, Settled(ThenOpen(row.show, row.opens), row.changes), row.afar);
  if (row.zz.empty()) return;
  subroom::Define(row.zz, {.open = [=, this] {
                    if (IsDue(row)) Happen(row);
                  }});
}

bool StoryRoom::IsDue(const ClickRow& row) { return AllDone(row.needs) && !IsEventDone(row.event); }

void StoryRoom::Other(const std::string& event, const std::string& zz, const Changes& changes, const Changes& afar) {
  // Of a puzzle or search it is also told, after a load, that it is only begun.
  const auto once = [=](const Code& code) -> Code {
    return [=] {
      if (IsEventDone(event)) code();
    };
  };
  AddStep(event, zz, once(changes), once(afar));
  // Whoever does the step doesn't know what else is in the close-up.
  if (zz.empty()) return;
  AddSubscriber(
      event, [=, this] { engine::After(0, [=, this] { CloseFinished(zz); }); }, zz);
}

void StoryRoom::Fragment(const std::string& event, const std::string& zz, const std::string& named) {
  const std::string place = "spr_" + GetObjectName(zz), own = place + "_" + GetObjectName(event);
  const std::string picture = Or(named, Object(own) ? own : place + "_collect_2");
  AddStep(event, zz, {}, [=] { Object(picture).Delete(); });
  Object(picture).OnPress([=, this] {
    // The event is told only when the effect has ended, because its handler deletes the picture.
    PlayEffectHO(picture, [=, this] {
      GetCollectDone(event);
      CallEventHandler(event);
      CloseFinished(zz);
    });
  });
  HandCursor(picture);
}

void StoryRoom::Collectible(const std::string& event) {
  const std::string picture = "spr_" + ShortName() + "_collect_item";
  AddSubscriber(
      event, [this] { Object("obj_" + ShortName() + "_collect").Delete(); }, Name());
  Object(picture).OnPress([=] { GetCollectItem(event); });
  HandCursor(picture);
}

void StoryRoom::MorphItem(const std::string& event, const std::string& number) {
  const std::string group = "obj_" + ShortName() + "_morph" + number,
                    area = "obj_" + ShortName() + "_get_morph" + number;
  AddSubscriber(
      event, [=] { Object(group).Delete(); }, Name());
  Object(area).OnPress([=] { GetMorphItem(event, number); });
  HandCursor(area);
}

// The hint is filed under an event that the caller names; unlike the finds above, no handler for
// it is subscribed here.
void StoryRoom::WarmCloth(const std::string& hint) {
  const std::string cloth = "spr_" + ShortName() + "_cloth_warm";
  AddHint(hint, HintTo("", cloth));
  Object(cloth).OnPress([this] { WarmClotchGet(Name()); });
  HandCursor(cloth);
}

}  // namespace common_impl
