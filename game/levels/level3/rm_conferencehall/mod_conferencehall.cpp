// The conference hall: a little town under glass, a dog's portrait, a map of the world with a hole in it, and a purple
// cabinet that the dog itself guards.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/level3/rm_conferencehall/cabinet_lock.h"
#include "game/shared/mod_common/audio.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// Each part of the room only registers its events. They hang together by event names and by the
// objects that one event enables for the next, so a name changed in one place has to change
// wherever it is needed or enabled.
class ConferenceHall : public StoryRoom {
 public:
  ConferenceHall() : StoryRoom({.ambience = "level3/aud_conferencehall_env"}) {}

 private:
  void Story() override;
  void Town();
  void TownDrawer();
  void TownHelicopter();
  void Portrait();
  void WorldMap();
  void Dog();
  void Cabinet();

  CabinetLock cabinetLock_;
};
REGISTER_MODULE(ConferenceHall, "assets/levels/level3/rm_conferencehall/mod_conferencehall", "rm_conferencehall");

void ConferenceHall::Story() {
  // Brings the dog into the room view. The same event starts his barking in Dog, and use_elf_3_1
  // ends both the barking and the picture.
  Video({.event = "vid_conferencehall_angry",
         .sound = "level3/aud_conferencehall_evildogreturn",
         .music = "aud_danger_moment2_mus",
         .changes = {.gone = {"spr_conferencehall_cabinet_3_paper"}, .shown = {"vid_conferencehall_cabinet_3_doggy"}},
         .after = [] { ShowBbt("bbt_vid_conferencehall_angrys"); }});
  Town();
  TownDrawer();
  TownHelicopter();
  Portrait();
  WorldMap();
  Dog();
  Cabinet();
  WarmCloth("get_mask_9");
}

// ---- the little town: a hammer for its glass, three small things for its drawer, and a helicopter that was missed

void ConferenceHall::Town() {
  const std::string zz = "zz_model", afar = "spr_conferencehall_model_", glass = "spr_modelstash_glass",
                    blow = "vid_model_use_hammer";
  PickUp({.event = "get_isolatingtape", .zz = zz});
  // Breaking the glass is what enables the statue part that is picked up below. Each change is
  // made twice, on the close view and on the sprites of the room seen from afar, so that the two
  // agree.
  Use({.event = "use_hammer_3",
       .zz = zz,
       .sound = "level3/aud_use_hammer_3_conferencehall",
       .show = PlayOnce(blow),
       .changes = {.gone = {glass}, .shown = {glass + "_broken"}, .enabled = {"spr_model_statuepart_3_3"}},
       .afar = {.gone = {afar + "glass", afar + "hi"}, .shown = {afar + "glass_broken"}}});
  PickUp({.event = "get_statuepart_3_3", .zz = zz});
}

void ConferenceHall::TownDrawer() {
  const std::string zz = "zz_model", afar = "spr_conferencehall_model_", drawer = "spr_modelstash_closed",
                    opening = "anm_model_opened", open = "obj_model_stash_open";
  // The number belongs to the event and the picture to the sprites, near and afar, and they are
  // not always equal: element 2 fills picture 3, and element 3 fills picture 2.
  const auto element = [=](const std::string& number, const std::string& picture) {
    return UseRow{.event = "use_modelelement_3_" + number,
                  .sound = "level3/aud_use_modelelement_3_conferencehall",
                  .stays = {"spr_model_modelelement_3_" + picture},
                  .afar = {.shown = {afar + "part_" + picture}}};
  };
  // A single element only shows its own piece. Opening the drawer and enabling the cabinet part
  // belong to the set as a whole, so they stand here and not in the rows of the elements.
  PartSet({.zz = zz,
           .place = "obj_model_use_modelelement_3",
           .parts = {element("1", "1"), element("2", "3"), element("3", "2")},
           .sound = "level3/aud_touch_modelelement_3_conferencehall",
           .show = PlayOnce({drawer}, opening),
           .changes = {.shown = {open}, .enabled = {"spr_model_cabinetpart_3_2"}},
           .afar = {.shown = {afar + "open"}}});
  PickUp({.event = "get_cabinetpart_3_2", .zz = zz});
}

void ConferenceHall::TownHelicopter() {
  const std::string zz = "zz_model", afar = "spr_conferencehall_model_helicopter", cover = "spr_modelstash_cover",
                    helicopter = "obj_modelstash_helicopter";
  // The cover rests at 39, 49 until .3 and then slides to -60, -20 by .8, while the helicopter
  // fades in. The changes set the cover to that same end point directly, so the two pairs of
  // numbers have to be altered together or the cover would jump.
  Use({.event = "use_smallhelicopter",
       .zz = zz,
       .sound = "level3/aud_use_smallhelicopter_conferencehall",
       .show = Together(
           {FadeIn({helicopter}), Move(cover, Prop::Position, {{0, 0, 39, 49}, {.3, 0, 39, 49}, {.8, 0, -60, -20}})}),
       .changes = {.shown = {helicopter},
                   .enabled = {"spr_model_heartsemblem_3_1", "obj_model_look_helicopter"},
                   .also = [=] { Object(cover).SetX(-60).SetY(-20); }},
       .afar = {.shown = {afar}, .also = [=] { Object(afar + "_place").SetX(973); }}});
  // The item is named because it differs from the event: this emblem and get_heartsemblem_3_2 in
  // the portrait both give inv_heartsemblem_3.
  PickUp({.event = "get_heartsemblem_3_1", .zz = zz, .item = "inv_heartsemblem_3"});
  Fragment("get_collect_2_3_5", zz, "spr_model_collect_2_3_5");
}

// ---- the portrait: cut out, it shows a door, and the door lacks its button

void ConferenceHall::Portrait() {
  const std::string zz = "zz_photo_3", cut = "anm_photo_3_use_blade", picture = "spr_photo_3_door_photo",
                    afar = "spr_conferencehall_photo_3_";
  BindNote("spr_photo_3_note", "bbt_picture_note");
  // The blade takes away the picture in front of the door and enables the dog emblem. The button
  // further down names this event too, as the door it belongs to lies behind the picture.
  Use({.event = "use_blade_3",
       .zz = zz,
       .sound = "level3/aud_use_blade_3_conferencehall",
       .show = PlayOnce(cut),
       .changes = {.gone = {picture}, .enabled = {"spr_photo_3_dogemblem"}},
       .afar = {.gone = {afar + "photo"}}});
  // The emblem is also part of the portrait in the room view, so that sprite has to go with it.
  PickUp({.event = "get_dogemblem", .zz = zz, .gone = {afar + "dogcap_part"}});

  const std::string shut = "spr_photo_3_door_closed", open = "obj_photo_3_door_opened";
  // The show swaps the door's sprite for the open door, and the changes remove
  // obj_photo_3_door_closed, which is a different object from the sprite in shut. The second
  // hearts emblem is enabled only here.
  Use({.event = "use_crossshapedbutton",
       .zz = zz,
       .inside = {"use_blade_3"},
       .sound = "level3/aud_use_crossshapedbutton_conferencehall",
       .show = InTurn({Play("anm_photo_3_door_spring"), Change({shut}, {open})}),
       .changes = {.gone = {"obj_photo_3_door_closed"}, .shown = {open}, .enabled = {"spr_photo_3_heartsemblem_3_2"}},
       .afar = {.shown = {afar + "open"}}});
  PickUp({.event = "get_heartsemblem_3_2", .zz = zz, .item = "inv_heartsemblem_3", .cools = true});
  Fragment("get_collect_2_3_6", zz, "spr_model_collect_2_3_6");
}

void ConferenceHall::WorldMap() {
  const std::string zz = "zz_worldmap";
  // The missing piece stays on the map and enables the gate that GateTo binds below, so the game
  // behind it can't be entered with the hole still there.
  Use({.event = "use_map_3",
       .zz = zz,
       .sound = "level3/aud_use_map_3_conferencehall",
       .stays = {"spr_worldmap_map_3"},
       .afar = {.shown = {"spr_conferencehall_worldmap_part"}, .enabled = {"gho_conferencehall_geographyhos"}}});
  GateTo("win_geographyhos", "gho_conferencehall_geographyhos", zz);
}

// ---- the dog: he runs after the elf, into the curtain, and into the bin

void ConferenceHall::Dog() {
  const std::string zz = "zz_cabinet_3", dog = "vid_cabinet_3_doggy", angry = "vid_cabinet_3_doggy_clk",
                    chase = "vid_cabinet_3_elf_use", curtain = "spr_cabinet_3_cloth", bin = "spr_cabinet_3_trash_",
                    afar = "spr_conferencehall_cabinet_3_";
  // The barking lasts from the video that brings the dog until the elf lures him off, with one
  // sound for the close view and one for the room.
  Hum({.zz = zz,
       .near = "level1/aud_fluffy_bark_office",
       .afar = "level1/aud_fluffy_bark_loc_office",
       .since = {"vid_conferencehall_angry"},
       .until = "use_elf_3_1",
       .channel = sfx});
  // Sits on the same area as the use of the elf below, so a plain touch there gets an angry dog
  // while the elf gets the chase.
  Remark({.on = "obj_cabinet_3_use_elf_3",
          .sound = "level3/aud_touch_fluffy_conferencehall",
          .show = Hushed(Rattle({dog}, angry))});
  // The chase stands in for dog, curtain, shadow and open bin. The fallen curtain and the closed
  // bin are put in place before the chase fades, since otherwise there would be a moment with
  // neither. The changes name the same end state again and enable the areas for both halves of the
  // cabinet's lock, which the dog has kept out of reach until now.
  Use({.event = "use_elf_3_1",
       .zz = zz,
       .item = "inv_elf_3",
       .place = "obj_cabinet_3_use_elf_3",
       .sound = "level3/aud_use_elf_3_conferencehall",
       .show = InTurn({PlayOnce({dog, curtain, curtain + "_shadow", bin + "open"}, chase),
                       Now({.shown = {curtain + "_fall", bin + "close"}}), FadeOut({chase})}),
       .changes = {.gone = {angry, "obj_cabinet_3_look_curtain", "obj_cabinet_3_look_papers"},
                   .shown = {curtain + "_fall", bin + "close"},
                   .enabled = {"spr_cabinet_3_sleepemblem_3_1", "obj_cabinet_3_use_cabinetpart_3_1",
                               "obj_cabinet_3_use_cabinetpart_3_2"}},
       .afar = {.gone = {afar + "cloth", afar + "trash_open", "vid_conferencehall_cabinet_3_doggy",
                         "obj_conferencehall_look_papers"},
                .shown = {afar + "trash_close", "spr_conferencehall_cloth_2"}},
       .keepsItem = true});
  // Besides the emblem, its shadow in the close view and the sprite in the room view that belongs
  // to it have to go.
  PickUp({.event = "get_sleepemblem_3_1",
          .zz = zz,
          .item = "inv_sleepemblem_3",
          .gone = {"spr_cabinet_3_sleep_shadow", afar + "z"}});
}

// ---- the cabinet: a lock in two halves, and behind it wires that need their plan

void ConferenceHall::Cabinet() {
  const std::string zz = "zz_cabinet_3", afar = "spr_conferencehall_cabinet_3_", lock = "obj_cabinet_3_close_lock",
                    open = "obj_cabinet_3_open_lock";
  // Number and picture are crossed here: half 1 shows lock part 2, and half 2 shows lock part 1.
  // Both rows name use_elf_3_1, as the dog has to be gone first.
  const auto half = [=](const std::string& number, const std::string& picture) {
    return UseRow{.event = "use_cabinetpart_3_" + number,
                  .inside = {"use_elf_3_1"},
                  .sound = "level3/aud_use_cabinetpart_3_conferencehall",
                  .stays = {"spr_cabinet_3_close_lock_part_" + picture},
                  .afar = {.shown = {afar + "part_" + picture}}};
  };
  // With both halves in, the closed lock gives way to the open one, and the area for the wiring
  // plan is enabled.
  PartSet({.zz = zz,
           .parts = {half("1", "2"), half("2", "1")},
           .sound = "level3/aud_touch_cabinetpart_3_conferencehall",
           .opens = {lock, open},
           .changes = {.enabled = {"obj_cabinet_3_use_cabinetdesign"}},
           .afar = {.shown = {afar + "lock_open"}}});
  const Names halves = {"use_cabinetpart_3_1", "use_cabinetpart_3_2"};
  // The plan needs both halves, in whatever order they were put in. It has no changes of its own;
  // its event is the last of the three that CabinetLock waits for.
  Use({.event = "use_cabinetdesign",
       .zz = zz,
       .needs = halves,
       .sound = "level3/aud_use_cabinetdesign_conferencehall"});
  // CabinetLock lists the two halves and the plan as its needs under the same event names as
  // above, so they must be kept equal in both files.
  cabinetLock_.Init(Name());
  // Names the same end state as CabinetLock::Opens, door gone and open cabinet shown, and adds
  // what the show leaves out: the diode is enabled and the room view changes too.
  Other("win_cabinet_3", zz,
        {.gone = {"spr_cabinet_3_close_door", "obj_cabinet_3_mmg"},
         .shown = {"obj_cabinet_3_open_cabinet"},
         .enabled = {"spr_cabinet_3_diode"}},
        {.gone = {afar + "close"}, .shown = {afar + "open"}});
  PickUp({.event = "get_diode", .zz = zz, .gone = {afar + "fuse"}, .cools = true});
}

}  // namespace level3
