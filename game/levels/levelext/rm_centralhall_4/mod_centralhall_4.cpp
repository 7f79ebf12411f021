// The central hall: a giant watch without hands, an old film camera that holds one of them, and a birdcage with the
// other.
#include "game/levels/common/frames/story_room.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// Sets up the hall around the watch, which needs two hands before it opens. The camera gives the
// first at once and the cage gives the second after the awl has opened it; Watch() then takes
// both, in either order. What the watch releases is used elsewhere: the signet in the casket on
// the first floor, the net thrower in the conference room. The three methods are independent of
// each other but for the event names.
class CentralHall : public StoryRoom {
 public:
  CentralHall() : StoryRoom({.ambience = "levelext/aud_centralhall_4_env", .music = "aud_danger_moment1_mus"}) {}

 private:
  void Story() override;
  void Watch();
  void Camera();
  void Cage();
};
REGISTER_MODULE(CentralHall, "assets/levels/levelext/rm_centralhall_4/mod_centralhall_4", "rm_centralhall_4");

void CentralHall::Story() {
  Watch();
  Camera();
  Cage();
  MorphItem("get_collect_morph_item_4_8");
  MorphItem("get_collect_morph_item_4_9", "_2");
}

// ---- the watch: once it goes, its lower half opens

void CentralHall::Watch() {
  const std::string zz = "zz_watch", hands = "anm_watch_arrow", open = "obj_watch_open";
  // Makes the row of one hand, so hand("1") shows arrow_4_1 in the close-up and arrow_1 in the
  // room picture.
  const auto hand = [](const std::string& number) {
    return UseRow{.event = "use_arrow_4_" + number,
                  .sound = "levelext/aud_use_arrow_4_centralhall_4",
                  .stays = {"obj_watch_arrow_4_" + number},
                  .afar = {.shown = {"spr_centralhall_4_watch_arrow_" + number}}};
  };
  // With both hands set, they run once and the open half fades in after them. The room picture
  // drops the two hands that hand() had shown there and gets the open watch instead.
  PartSet({.zz = zz,
           .place = "obj_watch_use_arrow",
           .parts = {hand("1"), hand("2")},
           .sound = "levelext/aud_touch_arrow_4_centralhall_4",
           .show = InTurn({PlayOnce({"obj_watch_arrow_4_1", "obj_watch_arrow_4_2"}, hands), FadeIn({open})}),
           .changes = {.enabled = {open, "spr_watch_signet_4_1"}},
           .afar = {.gone = {"spr_centralhall_4_watch_arrow_1", "spr_centralhall_4_watch_arrow_2"},
                    .shown = {"spr_centralhall_4_watch_open"}}});

  PickUp({.event = "get_signet_4_1", .zz = zz, .gone = {"obj_watch_ring", "spr_centralhall_4_watch_ring"}});
  PickUp({.event = "get_basketamulet", .zz = zz, .gone = {"spr_centralhall_4_watch_basketamulet"}});
  PickUp({.event = "get_netthrower", .zz = zz, .gone = {"spr_centralhall_4_watch_gun"}});
  Fragment("get_collect_2_4_8", zz);
}

// ---- the camera: what hums behind its plate is a battery

void CentralHall::Camera() {
  const std::string zz = "zz_camera", cover = "spr_camera_cover", screws = "vid_camera_screw";
  PickUp({.event = "get_arrow_4_1", .zz = zz, .gone = {"spr_centralhall_4_camera_arrow"}});
  // The cover trembles by one unit and returns to -73, -159 after .6. The fall below starts from
  // the same point, so a cover that is moved in the layout needs both tracks changed.
  Remark({.on = "obj_camera_use_screwdriver_4",
          .show = Move(cover, Prop::Position, {{0, 0, -73, -159}, {.3, 0, -74, -158}, {.6, 0, -73, -159}})});
  // Three tracks of equal length run together: the cover tilts, drops from -159 to 200 and fades
  // out. In the row below they wait until the screws are out, and the battery is enabled with the
  // same event.
  const Action falls = Together({Move(cover, Prop::Angle, {{0, 0, 0}, {.6, 0, 1}}),
                                 Move(cover, Prop::Position, {{0, 0, -73, -159}, {.6, 0, -65, 200}}),
                                 Move(cover, Prop::Alpha, {{0, 0, 1}, {.6, 0, 0}})});
  Use({.event = "use_screwdriver_4",
       .zz = zz,
       .sound = "levelext/aud_use_screwdriver_4_centralhall_4",
       .show = InTurn({PlayOnce(screws), falls}),
       .changes = {.gone = {cover}, .enabled = {"spr_camera_battery_4"}},
       .afar = {.shown = {"spr_centralhall_4_camera_hole"}}});
  PickUp({.event = "get_battery_4", .zz = zz, .gone = {"spr_centralhall_4_camera_battery"}});
}

// ---- the birdcage

void CentralHall::Cage() {
  const std::string zz = "zz_cage_4", rattling = "anm_cage_4_clk_xx", picking = "anm_cage_4_awl_use",
                    open = "spr_cage_4_open", lock = "obj_cage_4_use_awl_4", door = "obj_cage_4_clk_door";
  // Lock and door answer a press alike. The door's area goes when the cage is opened, together
  // with the rattling animation, so it can't rattle afterwards.
  for (const std::string& shut : {lock, door}) {
    Remark({.on = shut,
            .text = "bbt_cage_4_use_awl_4",
            .sound = "levelext/aud_touch_cell_centralhall_4",
            .show = Play(rattling)});
  }
  // The picking animation plays in place of the rattling one and then gives way to the picture of
  // the open cage, as .opens orders them. The hand is enabled here too.
  Use({.event = "use_awl_4_2",
       .zz = zz,
       .item = "inv_awl_4",
       .place = lock,
       .sound = "levelext/aud_use_awl_4_centralhall_4",
       .show = PlayInstead({rattling}, picking),
       .opens = {picking, open},
       .changes = {.gone = {rattling, door}, .enabled = {"spr_cage_4_arrow_4_2"}},
       .afar = {.gone = {"spr_centralhall_4_cage_4_door"}, .shown = {"spr_centralhall_4_cage_4_door_open"}}});
  PickUp({.event = "get_arrow_4_2", .zz = zz, .gone = {"spr_cage_4_arrow_4_2_over", "spr_centralhall_4_cage_4_arrow"}});
}

}  // namespace levelext
