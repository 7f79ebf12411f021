// What lies in the player's pockets in chapter 1, and the five items that open.
#include "game/levels/common/frames/chapter_items.h"
#include "game/levels/level1/items/manbag_lock.h"
#include "game/shared/mod_common/events.h"

namespace level1 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// Declares, item by item, what can be used on it, what changes and what can be taken from it. The
// steps are tied together by event names, so a name must match wherever it is tested or needed.
class Level1Inv : public ChapterItems {
 private:
  void Items() override {
    ManBag();
    GasolineCan();
    RollOfWire();
    Package();
    Burner();
  }
  void ManBag();
  void ManBagPart(int part);
  void GasolineCan();
  void RollOfWire();
  void Package();
  void Burner();

  // The press handlers of the lock hold a pointer to it, so it must live as long as they do; as a
  // member it stays with the module.
  ManBagLock manBagLock_;
};
REGISTER_MODULE(Level1Inv, "assets/levels/level1/mod_level1_inv", "level1_inv");

// ---- the man bag: its handle and its strap open it, its lock wants to be solved

static bool IsManBagWhole() { return IsEventDone("use_manbagpart_1") && IsEventDone("use_manbagpart_2"); }

void Level1Inv::ManBag() {
  // The two parts raise the events that the lock waits for. Solving the lock leads to win_manbag,
  // which uncovers the store key for get_storekey.
  ManBagPart(1);
  ManBagPart(2);
  manBagLock_.Init(Name());
  Other("win_manbag", "inv_manbag",
        {.gone = {"obj_deploy_manbag_mmg", "spr_deploy_manbag_cap", "spr_manbag_open"},
         .shown = {"spr_deploy_manbag_open", "spr_manbag_storekey"}},
        "inv_bag_op");
  Take({.event = "get_storekey", .inv = "inv_manbag"});
}

void Level1Inv::ManBagPart(int part) {
  // 3 - part turns 1 into 2 and 2 into 1. The amulet piece bears the other number, while
  // spr_manbag_part_ bears the part's own: part 1 shows amulet_2 and part_1.
  const std::string number = std::to_string(part), other = std::to_string(3 - part);
  const std::string piece = "spr_deploy_manbag_amulet_" + other;
  // The door shrinks to a tenth of its height in half a second while the open one fades in.
  const Action open =
      InTurn({Sound("level1/aud_manbag_open"),
              Together({Move("spr_deploy_manbag_door", Prop::ScaleY, {{0, 0, 1}, {.5, engine::SlowBoth, .1}}),
                        FadeIn({"spr_deploy_manbag_door_open"})})});
  // The parts can be used in either order. The choice is made when the action plays, and only the
  // second part finds the other event done and opens the door. The .also step sets the same result
  // without movement, and does nothing while one part is missing.
  Use({.event = "use_manbagpart_" + number,
       .inv = "inv_manbag",
       .sound = "level1/aud_use_manbagpart_manbag",
       .show =
           InTurn({FadeIn({piece}), Choose([=] { return IsEventDone("use_manbagpart_" + other) ? open : Action(); })}),
       .changes = {.shown = {piece, "spr_manbag_part_" + number}, .also = [] {
                     if (!IsManBagWhole()) return;
                     Delete({"spr_deploy_manbag_door"});
                     Show({"spr_deploy_manbag_door_open", "spr_manbag_open"});
                   }}});
}

// ---- the gasoline can: sealed, and nothing but the awl goes through the seal

void Level1Inv::GasolineCan() {
  // The hole that the awl leaves is shown as a lasting change; the opened can is then taken by an
  // event of its own.
  Use({.event = "use_awl",
       .inv = "inv_gasolinecan",
       .sound = "level1/aud_use_awl_gasolinecan",
       .show = PlayOnce("anm_gasolinecan_use_awl"),
       .changes = {.shown = {"spr_deploy_gasolinecan_hole"}}});
  Take({.event = "get_opengasolinecan", .inv = "inv_gasolinecan"});
}

// ---- the roll of wire: too stiff to break by hand

void Level1Inv::RollOfWire() {
  Remark("obj_rollofwire_use_nippers", "", Play("anm_rollofwire_wire_clik"));
  // This is the only use in the class that keeps its item, so the nippers stay with the player.
  // The animation played by the remark above is removed, since the wire is now cut.
  Use({.event = "use_nippers",
       .inv = "inv_rollofwire",
       .sound = "level1/aud_use_nippers_rollofwire",
       .show = PlayOnce("anm_rollofwire_use_nippers"),
       .changes = {.gone = {"anm_rollofwire_wire_clik"},
                   .shown = {"spr_rollofwire_wirepiece", "spr_deploy_rollofwire_1", "spr_deploy_wire_shadow"}},
       .keepsItem = true});
  Take({.event = "get_wirepiece", .inv = "inv_rollofwire"});
}

// ---- the package: its string is cut with a shard, held in a scarf

void Level1Inv::Package() {
  // The wrap goes and the auger appears in two sprites, one for the open package and one beside
  // it, so both must be listed here.
  Use({.event = "use_scarfwithshard",
       .inv = "inv_package",
       .sound = "level1/aud_use_scarfwithshard_package",
       .show = PlayOnce("anm_package_use_shard"),
       .changes = {.gone = {"obj_deploy_package_wrap"},
                   .shown = {"spr_deploy_package_open", "spr_package_auger", "spr_package_auger_open"}},
       .looks = "inv_paper"});
  Take({.event = "get_auger", .inv = "inv_package"});
}

// ---- the burner: the empty cylinder comes off, the head moves to the full one

void Level1Inv::Burner() {
  // Positions of the burner's head on the old and on the new cylinder. The fresh one is used
  // twice, as the end of the movement and as the final position.
  const engine::Vec old{9, -215}, fresh{172, -185};
  // The old cylinder drops from (-24, 28) to (-50, 300) in .3 seconds and fades only after that,
  // hence the wait of the same length.
  Click({.event = "clk_burner",
         .inv = "inv_burner",
         .sound = "level1/aud_burner_remove",
         .show = Together({Move("spr_deploy_burner_old", Prop::Position, {{0, 0, -24, 28}, {.3, 0, -50, 300}}),
                           InTurn({Wait(.3), FadeOut({"spr_deploy_burner_old"})})}),
         .changes = {.gone = {"spr_deploy_burner_old"}},
         .looks = "2"});
  // The click must come first, so that the head never moves while the old cylinder is in place.
  // The .also step puts the head at its end position even if the movement wasn't played.
  Use({.event = "use_gascylinder",
       .inv = "inv_burner",
       .needs = {"clk_burner"},
       .sound = "level1/aud_use_gascylinder_burner",
       .show = InTurn({FadeIn({"spr_deploy_burner_gascylinder_1"}), FadeOut({"spr_deploy_burner_gascylinder_cap"}),
                       Move("spr_burner_workingburner", Prop::Position,
                            {{0, 0, old.x, old.y}, {.3, engine::SlowBoth, fresh.x, fresh.y}})}),
       .changes = {.hidden = {"spr_deploy_burner_gascylinder_cap"},
                   .shown = {"spr_deploy_burner_gascylinder_1"},
                   .also = [=] { Object("spr_burner_workingburner").SetPosition(fresh); }},
       .looks = "1"});
  Take({.event = "get_workingburner", .inv = "inv_burner", .picture = "obj_burner_get_workingburner"});
}

}  // namespace level1
