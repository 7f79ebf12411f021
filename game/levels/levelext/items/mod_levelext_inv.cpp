// What lies in the player's pockets in the bonus chapter, and the six items that open.
#include "game/levels/common/frames/chapter_items.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/mod_common/events.h"

namespace levelext {

using namespace common_impl;
using engine::Object;
using engine::Prop;

// Each method sets up one item: its steps are event names with a sound, a show to watch and the
// changes that remain, and its last call is the Take that hands out what the item yields. The
// class has no fields, so nothing about progress is kept here, and the six methods share no state
// with each other.
class LevelExtInv : public ChapterItems {
 private:
  void Items() override {
    Wallet();
    Baton();
    Fork();
    Can();
    Saw();
    Bag();
  }
  void Wallet();
  void Baton();
  void Fork();
  void Can();
  void Saw();
  void Bag();
};
REGISTER_MODULE(LevelExtInv, "assets/levels/levelext/mod_levelext_inv", "levelext_inv");

// ---- the wallet: a lion's head unlocks it, and somebody collects paws

void LevelExtInv::Wallet() {
  const std::string inv = "inv_wallet", shut = "spr_wallet_base", open = "obj_wallet_open",
                    emblem = "spr_wallet_amulet";
  BindNote("spr_wallet_photo", "bbt_wallet_note");
  BindNote("spr_wallet_note");
  // InTurn lets the emblem finish fading in before the shut wallet changes into the open one, so
  // the lock is seen to be filled first.
  Use({.event = "use_lionemblem",
       .inv = inv,
       .sound = "levelext/aud_use_lionemblem_wallet_4",
       .show = InTurn({FadeIn({emblem}), ChangeOnce({shut}, {open})}),
       .changes = {.enabled = {"obj_wallet_notes"}, .also = [=] {
                     // The lambda holds its own copy of inv, because the locals of this method are
                     // gone once it has returned.
                     Object(inv).SetPicture(
                         "assets/levels/levelext/inv_deploy/inv_wallet_4/inv/inv_wallet_4_open_detail");
                   }}});
  Take({.event = "get_cabinetpart_4_3", .inv = inv});
}

// ---- the telescopic baton: with its button back it comes out, two parts long

void LevelExtInv::Baton() {
  const std::string inv = "inv_extendablebaton", button = "spr_extendablebaton_longbaton_button",
                    middle = "spr_extendablebaton_longbaton_1", tip = "spr_extendablebaton_longbaton_2";
  // Where the two parts come to rest. The last keyframes and the final positions both use these,
  // so a changed end point can't make the baton jump when the show is over.
  constexpr engine::Vec MIDDLE{119, -128}, TIP{236, -225};
  // The middle part slides out from 0 to .3. The tip has the same keyframe at 0 and at .3, so it
  // waits that long and then travels from (-1, -36) to (236, -225) by .6. That is what makes the
  // baton come out one part after the other.
  Use({.event = "use_triangularbutton",
       .inv = inv,
       .sound = "levelext/aud_use_triangularbutton_extendablebaton",
       .show =
           InTurn({FadeIn({button}),
                   Together({Move(middle, Prop::Position, {{0, 0, 0, -36}, {.3, 0, MIDDLE.x, MIDDLE.y}}),
                             Move(tip, Prop::Position, {{0, 0, -1, -36}, {.3, 0, -1, -36}, {.6, 0, TIP.x, TIP.y}})})}),
       .changes = {.shown = {button}, .also = [=] {
                     // Sets the end positions outright, so that they don't depend on the animation
                     // having run.
                     Object(middle).SetPosition(MIDDLE);
                     Object(tip).SetPosition(TIP);
                   }}});
  Take({.event = "get_longbaton", .inv = inv, .picture = "obj_extendeblebaton_get"});
}

// ---- the fork: two of its prongs are too many

void LevelExtInv::Fork() {
  const std::string inv = "inv_fork", prongs = "spr_fork_twoprongedfork_over", pliers = "anm_fork_use_pliers_4";
  // The only step of the six items without .changes: what is seen of it rests on PlayOnce, which
  // gets both the prongs and the pliers.
  Use({.event = "use_pliers_4",
       .inv = inv,
       .sound = "levelext/aud_use_pliers_4_fork_4",
       .show = PlayOnce({prongs}, pliers)});
  Take({.event = "get_twoprongedfork", .inv = inv});
}

// ---- the tin of fish: its ring has come off

void LevelExtInv::Can() {
  const std::string inv = "inv_can", open = "obj_inv_can_open", cuts = "anm_can_use_canopener";
  // The lid and the opener go in the same change that shows the open tin, so the closed and the
  // open state are not left on top of each other.
  Use({.event = "use_canopener",
       .inv = inv,
       .sound = "levelext/aud_use_canopener_can_4",
       .show = PlayOnce(cuts),
       .changes = {.gone = {"spr_can_lid", "spr_can_opener"}, .shown = {open}}});
  Take({.event = "get_canopening", .inv = inv});
}

// ---- the saw: a flap, and an empty place for a battery behind it

void LevelExtInv::Saw() {
  // The names follow the flap at the start of a step: shut is the animation that opens it, and
  // closed is the one that takes its place at the end.
  const std::string inv = "inv_saw", shut = "anm_saw_cover_open", battery = "anm_saw_battery",
                    closed = "anm_saw_cover_closed";
  // The first of three steps that hand over to each other by enabling the next area: opening
  // enables the place for the battery, and the battery enables the area that closes the flap.
  Click({.event = "clk_workingsaw_4_open",
         .inv = inv,
         .area = "obj_saw_clk_open",
         .sound = "levelext/aud_saw_open",
         .show = Play(shut),
         .changes = {.played = {shut}, .enabled = {"obj_saw_use_battery_4"}}});
  // Besides the enabled area, .needs ties the battery to the opened flap by event.
  Use({.event = "use_battery_4",
       .inv = inv,
       .needs = {"clk_workingsaw_4_open"},
       .sound = "levelext/aud_use_battery_4_saw_4",
       .show = Play(battery),
       .changes = {.played = {battery}, .enabled = {"obj_saw_clk_close"}}});
  // Closing removes both the opened flap and the battery behind it, since each would otherwise
  // still be drawn at its last frame over the closed saw.
  Click({.event = "clk_workingsaw_4_close",
         .inv = inv,
         .area = "obj_saw_clk_close",
         .sound = "levelext/aud_saw_close",
         .show = PlayInstead({shut}, closed),
         .changes = {.gone = {shut, battery}, .played = {closed}}});
  Take({.event = "get_workingsaw_4", .inv = inv});
}

// ---- the criminal's bag: a hacksaw, among all that he needs on the way

void LevelExtInv::Bag() {
  const std::string inv = "inv_criminalsbag", shut = "spr_criminalsbag_close_bag", open = "spr_criminalsbag_open_bag",
                    search = "win_mini_ho_criminalsbag", hacksaw = "spr_criminalsbag_win";
  BindNote("spr_criminalsbag_notebook", "bbt_criminalsbag_note");
  // The hacksaw is one of the seven things to be found, so the search can't be finished without
  // it.
  AddMiniHo(inv, {"pin", "ring", "phone", "clock", "earring", "pen", "hacksaw"});
  // A search that has begun or is done isn't set up again, so this can run more than once without
  // harm to what was already found.
  const auto begin = [=] {
    if (!common::IsEventStart(search) && !common::IsEventDone(search)) InitMiniHo(inv);
  };
  // The search begins as part of the changes, together with the swap of the shut bag for the open
  // one, and not as a step of its own.
  Use({.event = "use_criminalsemblem",
       .inv = inv,
       .sound = "levelext/aud_use_criminalsemblem_criminalsbag",
       .show = InTurn({FadeIn({"spr_criminalsbag_amulet"}, .6), Change({shut}, {open}, .6)}),
       .changes = {.gone = {shut}, .enabled = {open}, .also = begin},
       .looks = "inv_criminalsbag_open"});
  // The hint is for the search and not for the emblem. Its place is built from the item's name,
  // here deploy_inv_criminalsbag, so renaming the item moves it too.
  AddHint(search, {.room = "int_deploy_inv", .zz = "deploy_" + inv, .zz_gate = inv});
  // The end of the search puts the hacksaw in view, and the same sprite then serves as the picture
  // of the Take below.
  Other(search, inv, {.shown = {hacksaw}});
  Take({.event = "get_hacksaw_4", .inv = inv, .picture = hacksaw});
}

}  // namespace levelext
