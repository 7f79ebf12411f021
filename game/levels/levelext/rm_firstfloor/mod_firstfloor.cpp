// The first floor of the base: the ladder broke behind the chief, a cat guards a table full of treasures, and a door in
// the wall hides behind a picture.
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/shared/mod_common/events.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

namespace {

// Sets up the first floor, where three places feed one another and the base below. The elf frees
// the cat's table, which gives the plan and a stash part for the door in the wall; that door gives
// the sword which frees the metal ladder in the base, and the ladder opens the way up. The
// portrait takes one picture from the wall and one from the base. Story() registers the rows, and
// the events, not the order of the calls, decide what the player can do when.
class FirstFloor : public StoryRoom {
 public:
  FirstFloor()
      : StoryRoom(
            {.ambience = "levelext/aud_firstfloor_env",
             .effects = {"anm_firstfloor_magazinetable_cat_1", "anm_ladderparts_back", "anm_magazinetable_cat"}}) {}

 private:
  void Story() override;
  void Wall();
  void WallLock();
  void Cat();
  void Tulip();
  void Car();
  void Casket();
  void Portrait();
  void Ladder();
};
REGISTER_MODULE(FirstFloor, "assets/levels/levelext/rm_firstfloor/mod_firstfloor", "rm_firstfloor");

void FirstFloor::Story() {
  // The arrival ends the goal that the base had set and sets climb_floor, which Ladder() marks as
  // done.
  Video({.event = "vid_firstfloor_passing",
         .inRoom = "anm_firstfloor_passing",
         .sound = "levelext/aud_firstfloor_goingup",
         .music = "aud_danger1_mus",
         .goal = {.done = "enter_base", .next = "climb_floor"}});
  Wall();
  WallLock();
  Cat();
  Tulip();
  Car();
  Casket();
  Portrait();
  Ladder();
  Collectible("get_collect_item_4_3");
  MorphItem("get_collect_morph_item_4_6");
}

// ---- the door in the wall: its plan is covered with scribble, and three pieces are missing

void FirstFloor::Wall() {
  const std::string zz = "zz_wallstash";
  Glow({"spr_wallstash_light_add"}, .5, 1, 3);
  BindNote("spr_wallstash_note");
  // Taking the picture bares the wall: the note and the places for the plan and the stash parts
  // are enabled only now. The picture itself is one of the two that the portrait needs.
  PickUp({.event = "get_picture_4_1",
          .zz = zz,
          .gone = {"spr_firstfloor_wallstash_picture"},
          .changes = {.gone = {"spr_wallstash_picture_shadow"},
                      .enabled = {"spr_wallstash_note", "obj_wallstash_use_design_4", "obj_wallstash_use_stashpart"}}});
  // The plan is shown by the eraser animation, which stays on the wall here and is played when
  // WallLock() rubs the scribble out. The place for the eraser therefore comes with the plan.
  Use({.event = "use_design_4",
       .zz = zz,
       .inside = {"get_picture_4_1"},
       .sound = "levelext/aud_use_design_4_firstfloor",
       .stays = {"anm_wallstash_eraser"},
       .changes = {.enabled = {"obj_wallstash_use_erasor"}},
       .afar = {.shown = {"spr_firstfloor_wallstash_note"}}});
}

void FirstFloor::WallLock() {
  const std::string zz = "zz_wallstash", eraser = "anm_wallstash_eraser";
  // The three pieces share one place and need just the bared wall, so they can go in before the
  // plan hangs there.
  const auto piece = [](const std::string& number) {
    return UseRow{.event = "use_stashpart_4_" + number,
                  .place = "obj_wallstash_use_stashpart",
                  .needs = {"get_picture_4_1"},
                  .sound = "levelext/aud_use_stashpart_4_firstfloor",
                  .stays = {"spr_wallstash_close_part_" + number},
                  .afar = {.shown = {"spr_firstfloor_wallstash_part_" + number}}};
  };
  // Four parts count here, the rubbing out and three pieces. The eraser has a place and a need of
  // its own, so the set names no common place.
  PartSet({.zz = zz,
           .parts = {{.event = "use_erasor",
                      .place = "obj_wallstash_use_erasor",
                      .needs = {"use_design_4"},
                      .sound = "levelext/aud_use_erasor_firstfloor",
                      .show = Play(eraser),
                      .changes = {.played = {eraser}},
                      .afar = {.gone = {"spr_firstfloor_wallstash_graph"}}},
                     piece("1"),
                     piece("2"),
                     piece("3")},
           .closes = true});
  // The way to the puzzle lists the same four events as the set above. A part added there has to
  // be added here too, or the puzzle opens without it.
  LeadsTo(zz, "mg_lovelystash", {"use_erasor", "use_stashpart_4_1", "use_stashpart_4_2", "use_stashpart_4_3"});
  // The room picture drops the door together with the note and the pieces that earlier rows had
  // shown on it one by one.
  Other("win_lovelystash", zz,
        {.gone = {"obj_wallstash_close"}, .enabled = {"obj_wallstash_open", "spr_wallstash_elegantsword"}},
        {.gone = {"spr_firstfloor_wallstash_door", "spr_firstfloor_wallstash_note", "spr_firstfloor_wallstash_part_1",
                  "spr_firstfloor_wallstash_part_2", "spr_firstfloor_wallstash_part_3"}});
  PickUp({.event = "get_elegantsword", .zz = zz, .gone = {"spr_firstfloor_wallstash_obj"}});
}

// ---- the cat's table: nothing on it moves before she does

void FirstFloor::Cat() {
  // The list of what she guards ends with use_elf_4_4, which removes the guarded area and enables
  // the places on the table in one step. The rows in Tulip(), Car() and Casket() need that event
  // as well, so something new on the table must be enabled in this row.
  const std::string zz = "zz_magazinetable", calm = "anm_magazinetable_cat", angry = "anm_magazinetable_cat_clk",
                    guarded = "obj_magazinetable_guarded";  // all that stands beside her
  Hum({.zz = zz,
       .near = "levelext/aud_cat_zz_firstfloor_env",
       .afar = "levelext/aud_cat_loc_firstfloor_env",
       .until = "use_elf_4_4"});
  Remark({.on = "obj_magazinetable_use_elf_4",
          .sound = "levelext/aud_touch_cat_firstfloor",
          .show = Rattle({calm}, angry)});
  Remark({.on = guarded, .text = "bbt_magazinetable_not_elf_4"});
  Use({.event = "use_elf_4_4",
       .zz = zz,
       .item = "inv_elf_4",
       .place = "obj_magazinetable_use_elf_4",
       .sound = "levelext/aud_use_elf_4_firstfloor",
       .show = Now({.hidden = {calm}}),
       .changes = {.gone = {calm, angry, guarded},
                   .enabled = {"spr_magazinetable_design_4", "obj_magazinetable_use_arrtificialflower",
                               "obj_magazinetable_use_modelpart_4_1", "obj_magazinetable_use_modelpart_4_2",
                               "obj_magazinetable_use_modelpart_4_3", "obj_magazinetable_use_signet"}},
       .afar = {.gone = {"anm_firstfloor_magazinetable_cat_1", "spr_firstfloor_magazinetable_cat_hi",
                         "obj_firstfloor_look_shadow"}},
       .errand = "vid_magazinetable_use_elf"});
  PickUp({.event = "get_design_4", .zz = zz, .gone = {"spr_firstfloor_magazinetable_note"}});
  Fragment("get_collect_2_4_4", zz);
}

// It lets go of its treasure when it isn't alone any more.
void FirstFloor::Tulip() {
  const std::string zz = "zz_magazinetable", shut = "spr_magazinetable_close_flower",
                    open = "spr_magazinetable_open_flower", friendly = "obj_magazinetable_flover_up";
  // The artificial flower, found in the wardrobe in the snow, fades in first and stands for .3
  // before the shut one opens. Both stay, and the stash part for the wall is enabled.
  Use({.event = "use_arrtificialflower",
       .zz = zz,
       .needs = {"use_elf_4_4"},
       .sound = "levelext/aud_use_arrtificialflower_firstfloor",
       .show = InTurn({FadeIn({friendly}), Wait(.3), ChangeOnce({shut}, {open})}),
       .stays = {friendly, open},
       .changes = {.enabled = {"spr_magazinetable_stashpart_4_2"}},
       .afar = {.gone = {"spr_firstfloor_magazinetable_close_flower"},
                .shown = {"spr_firstfloor_magazinetable_flower"}}});
  PickUp({.event = "get_stashpart_4_2", .zz = zz, .gone = {"spr_firstfloor_magazinetable_amulet"}});
}

// The model of a car opens when it stands on all its wheels.
void FirstFloor::Car() {
  const std::string zz = "zz_magazinetable", car = "anm_magazinetable_car", open = "spr_magazinetable_car_open";
  // Does two things for one wheel: it registers the remark for its empty place at once and returns
  // the row for the set. The afar number is separate because the room picture counts the other way
  // round, wheel 1 being car_3 and wheel 3 being car_1.
  const auto wheel = [=, this](const std::string& number, const std::string& afar) {
    const std::string place = "obj_magazinetable_use_modelpart_4_" + number;
    // The car goes back to frame 0 after it has played, so it rests in its first picture and can
    // play again.
    Remark({.on = place,
            .text = "bbt_magazinetable_use_modelpart_4_" + number,
            .sound = "levelext/aud_touch_model_firstfloor",
            .show = InTurn({Play(car), Do([=] { Object(car).SetFrame(0); })})});
    return UseRow{.event = "use_modelpart_4_" + number,
                  .needs = {"use_elf_4_4"},
                  .sound = "levelext/aud_use_modelpart_4_firstfloor",
                  .stays = {"spr_magazinetable_amulet_" + number},
                  .afar = {.shown = {"spr_firstfloor_magazinetable_amulet_car_" + afar}}};
  };
  PartSet({.zz = zz,
           .parts = {wheel("1", "3"), wheel("2", "2"), wheel("3", "1")},
           .sound = "levelext/aud_touch_modelpart_4_firstfloor",
           .show = FadeIn({open}),
           .changes = {.enabled = {open}},
           .afar = {.shown = {"spr_firstfloor_magazinetable_open_car"}}});
  PickUp({.event = "get_bureauamulet_4_1", .zz = zz, .gone = {"spr_firstfloor_magazinetable_amulet_2"}});
}

void FirstFloor::Casket() {
  const std::string zz = "zz_magazinetable", place = "obj_magazinetable_use_signet",
                    shut = "obj_magazinetable_close_box", open = "obj_magazinetable_open_box",
                    rattling = "anm_magazinetable_casket";
  // The casket rattles while its rings are nudged, and the animation is put back to frame 0 only
  // when both are over.
  Remark({.on = place,
          .text = "bbt_magazinetable_use_signet_4_1",
          .sound = "levelext/aud_touch_casket_firstfloor",
          .show = InTurn({Together({Play(rattling), Nudge("obj_magazinetable_rings", -3)}),
                          Do([=] { Object(rattling).SetFrame(0); })})});
  const auto ring = [](const std::string& number) {
    return UseRow{.event = "use_signet_4_" + number,
                  .needs = {"use_elf_4_4"},
                  .sound = "levelext/aud_use_signet_4_firstfloor",
                  .stays = {"spr_magazinetable_ring_" + number}};
  };
  // Both rings go to one place, and the shut box is exchanged for the open one after the second.
  // The first signet comes from the watch in the central hall.
  PartSet({.zz = zz,
           .place = place,
           .parts = {ring("1"), ring("2")},
           .sound = "levelext/aud_touch_signet_4_firstfloor",
           .opens = {shut, open},
           .changes = {.enabled = {"spr_magazinetable_stapleremover"}},
           .afar = {.shown = {"spr_firstfloor_magazinetable_open_box"}}});
  PickUp({.event = "get_stapleremover", .zz = zz});
}

// ---- the portrait: two pictures on the hooks beside it pull it aside

void FirstFloor::Portrait() {
  const std::string zz = "zz_picture_4", portrait = "obj_picture_4_mainpic";
  // How far the portrait moves for each picture hung, in the close-up and in the room, where it
  // starts from 380. One picture puts it at -100 and 330, two at -200 and 280.
  constexpr double WAY = -100, AFAR = 380, WAY_AFAR = -50;
  // Counts the pictures from the events instead of keeping a number, so the place of the portrait
  // follows from what has been done, whichever picture came first.
  const auto hung = [] { return int{IsEventDone("use_picture_4_1")} + int{IsEventDone("use_picture_4_2")}; };
  Remark({.on = "spr_picture_4_picture_main",
          .text = "bbt_picture_4_use_picture_4_1",
          .sound = "levelext/aud_touch_picture_firstfloor",
          .show = Nudge(portrait, 2, .6, Prop::X)});

  const auto picture = [=, this](const std::string& number, const std::string& afar) {
    const std::string gear = "spr_picture_4_gear_" + number, hanging = "spr_pictire_4_picture_" + number;
    Remark({.on = "obj_picture_4_use_picture_4_" + number,
            .text = "bbt_picture_4_use_picture_4_2",
            .sound = "levelext/aud_touch_mount_firstfloor",
            .show = Together({Nudge("spr_picture_4_hook_" + number, -2), Nudge(gear + "_1", 3.14, .6, Prop::Angle),
                              Nudge(gear + "_2", 3.14, .6, Prop::Angle)})});
    // Choose() puts off the choice until the show runs, as the count changes between the pictures.
    // The event doesn't count yet at that moment: the first slide goes from 0 to -100, the second
    // from -100 to -200.
    const Action slides = Choose([=] {
      return Move(portrait, Prop::X, {{0, 0, WAY * hung()}, {.3, 0, WAY * (hung() + 1)}});
    });
    // By the time .also runs the event counts, so hung() + 1 of the slide has become hung() here
    // and the portrait stays where it stopped. It takes presses after the first picture and none
    // after the second.
    return UseRow{.event = "use_picture_4_" + number,
                  .sound = "levelext/aud_use_picture_4_firstfloor",
                  .show = InTurn({FadeIn({hanging}), slides}),
                  .stays = {hanging},
                  .changes = {.also = [=] { Object(portrait).SetX(WAY * hung()).SetInput(hung() < 2); }},
                  .afar = {.shown = {"spr_firstfloor_picture_4_pic_" + afar},
                           .also = [=] { Object("spr_firstfloor_picture_4_pic_1").SetX(AFAR + WAY_AFAR * hung()); }}};
  };
  // In the room picture number 1 is the portrait itself, so the hung pictures are 2 and 3 there.
  PartSet({.zz = zz,
           .parts = {picture("1", "2"), picture("2", "3")},
           .changes = {.gone = {"obj_picture_4_look_lamp"},
                       .enabled = {"spr_picture_4_zarinething", "spr_picture_4_collect_2_4_7",
                                   "obj_picture_4_look_portrait"}}});
  PickUp({.event = "get_zarinething",
          .zz = zz,
          .gone = {"spr_firstfloor_picture_4_crown"},
          .changes = {.gone = {"spr_picture_4_zarinething_shadow_1"}}});
  Fragment("get_collect_2_4_7", zz);
}

// ---- the way up

void FirstFloor::Ladder() {
  const std::string zz = "zz_ladderparts";
  PickUp({.event = "get_artssymbol_4_2", .zz = zz});
  Remark({.on = "obj_ladderparts_use_metalladder", .show = Play("anm_ladderparts_clk")});
  // The ladder waits until the art symbol that lies here has been taken; the wardrobe lock in the
  // base needs it. Setting the ladder enables the way to the second floor and ends the goal set on
  // arrival.
  Use({.event = "use_metalladder",
       .zz = zz,
       .needs = {"get_artssymbol_4_2"},
       .sound = "levelext/aud_use_metalladder_firstfloor",
       .stays = {"obj_ladderparts_stairs"},
       .afar = {.shown = {"spr_firstfloor_ladderparts_ladder"}, .enabled = {"grm_firstfloor_secondfloor_4"}},
       .after = [] { interface::KeyTaskDone("climb_floor"); }});
}

}  // namespace
}  // namespace levelext
