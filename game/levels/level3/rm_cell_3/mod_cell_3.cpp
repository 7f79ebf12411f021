// The cell, in which the player is locked up: a rusty cabinet, a washbasin with a stubborn lever, a wall that crumbles,
// and a door whose bars are a puzzle. Some of it only opens to who comes back with the right tools.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/level3/rm_cell_3/bars_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;

class Cell : public StoryRoom {
 public:
  Cell()
      : StoryRoom({.ambience = "level3/aud_cell_3_env",
                   .effects = {"anm_cell_3_dust", "anm_cell_3_grate", "anm_cell_3_shine_1", "anm_cell_3_shine_2",
                               "anm_washbasin_drop", "anm_bars_monster"},
                   .goal = {.next = "get_out"}}) {}

  void Open() override;
  void Close() override;

 private:
  void Story() override;
  void Cabinet();
  void Mattress();
  void Wall();
  void Medals();
  void Washbasin();
  void Drain();
  void Bars();
  void Ball();
  void Rats();
  void LetRatsIn();

  BarsLock barsLock_;
};
REGISTER_MODULE(Cell, "assets/levels/level3/rm_cell_3/mod_cell_3", "rm_cell_3");

// Each call below declares rows for one spot of the room. The spots hang together through events
// and not through the order of these calls: the long hook brings the broom, the broom frees the
// hairpin at the washbasin, and the hairpin gives access to the puzzle on the bars.
void Cell::Story() {
  // Nobody travels out of a cell. The prison wing opens on the map when the player has seen what waits there.
  AddSubscriber("opn_cell_3", [] {
    // The event is tested whenever the room opens, not once when the story is declared, so a later
    // visit sees what has happened since.
    if (!IsEventDone("vid_prisonwing_monster")) LockMapRoom("prisonwing", true);
  });
  Cabinet();
  Mattress();
  Wall();
  Medals();
  Washbasin();
  Drain();
  Bars();
  Ball();
  Rats();
  Collectible("get_collect_item_3_1");
  WarmCloth("get_mask_8");
}

// ---- the cabinet: a pie on it, and doors that want oil and a brush

void Cell::Cabinet() {
  // The doors have two touch animations, one for rusty and one for oiled hinges. Oiling replaces
  // the first by the second, and opening removes the second, so the remarks and uses below must
  // agree on which one is on show.
  const std::string zz = "zz_prisoncabinet", rusty = "anm_prisoncabinet_clk", oiled = "anm_prisoncabinet_clk_1",
                    oil = "anm_prisoncabinet_butter", opening = "anm_prisoncabinet_open",
                    open = "obj_prisoncabinet_open", rattle = "level3/aud_touch_cabinet_cell";
  PickUp({.event = "get_patty",
          .zz = zz,
          .gone = {"spr_prisoncabinet_patty_over", "spr_cell_3_prisoncabinet_pie", "spr_cell_3_prisoncabinet_pie_hi"},
          .afar = {.also = [] { Object("gfx_cell_3_prisoncabinet").SetX(918).SetY(430); }},  // it sparkled on the pie
          .cools = true});
  Remark({.on = "obj_prisoncabinet_use_oilcan_3", .sound = rattle, .show = Play(rusty)});
  Use({.event = "use_oilcan_3",
       .zz = zz,
       .sound = "level3/aud_use_oilcan_3_cell_3",
       .show = PlayOnce({rusty}, oil),
       .changes = {.shown = {oiled}, .enabled = {"obj_prisoncabinet_use_hairbrush_3"}},
       .afar = {.gone = {"spr_cell_3_prisoncabinet_rust"}}});
  Remark({.on = "obj_prisoncabinet_use_hairbrush_3", .sound = rattle, .show = Play(oiled)});
  // The hairbrush is held back twice: its area is enabled by the oilcan row, and needs names the
  // same event. The brush itself comes out of the mattress in this room.
  Use({.event = "use_hairbrush_3",
       .zz = zz,
       .needs = {"use_oilcan_3"},
       .sound = "level3/aud_use_hairbrush_3_cell_3",
       .show = PlayInstead({oiled}, opening),
       .opens = {opening, open},
       .changes = {.gone = {oiled}},
       .afar = {.gone = {"spr_cell_3_prisoncabinet_doors_1"},
                .enabled = {"obj_cell_3_look_cabinet", "gho_cell_3_cabinethos_3"},
                .also = [] { Object("anm_cell_3_door4").SetActive(true).SetAlpha(1); }}});
  // Opening the doors enables this gate; win_cabinethos_3 is the event that settles it, and the
  // rats below wait for the same one.
  GateTo("win_cabinethos_3", "gho_cell_3_cabinethos_3");
}

// ---- the mattress, and what somebody has sewn into it

void Cell::Mattress() {
  const std::string seam = "spr_cell_3_seam", cut = "anm_cell_3_incision";
  // Where the event carries a number of its own, as here, item and place are written out, since
  // neither could be read from the event's name. The blade stays with the player afterwards.
  Use({.event = "use_blade_3_1",
       .item = "inv_blade_3",
       .place = "obj_cell_3_use_blade_3",
       .sound = "level3/aud_use_blade_3_cell_3",
       .show = PlayOnce({seam}, cut),
       .changes = {.enabled = {"spr_cell_3_hairbrush_3", "spr_cell_3_hacksaw_3"}},
       .keepsItem = true});
  PickUp({.event = "get_hairbrush_3"});
  PickUp({.event = "get_hacksaw_3"});
}

// ---- the wall: under the plaster are two niches, one for prisoners' tags, one for the medals of the condemned

// Where something is left.
static void SparkleOnWall() {
  // The glint's place is worked out from the events and not handed in, so the order of the
  // pick-ups does not matter. While the oilcan is there the upper niche wins, whatever the lower
  // one holds. With the oilcan and the file taken but the ampoule file left, it goes to 324, 338;
  // with all three taken, to 238, 352.
  const bool upper = !IsEventDone("get_oilcan_3"), lower = !AllDone({"get_file_3", "get_ampoulefile"});
  Object("gfx_cell_3_wall")
      .SetPosition(upper   ? engine::Vec{264, 268}
                   : lower ? engine::Vec{324, 338}
                           : engine::Vec{238, 352});
}

void Cell::Wall() {
  const std::string zz = "zz_wall", crumbles = "level3/aud_touch_wall_cell";
  // Builds the row for one piece of plaster from its number: "2" gives the event clk_plaster_2 and
  // the animation anm_wall_plaster_2. The row is returned by value, so the caller can still add to
  // it before handing it to Click. The parameter frees lists what becomes usable behind the piece,
  // and gone what disappears from the view of the whole room.
  const auto plaster = [=](const std::string& n, const Names& frees, const Names& gone) {
    const std::string patch = "anm_wall_plaster_" + n;
    return ClickRow{.event = "clk_plaster_" + n,
                    .zz = zz,
                    .sound = crumbles,
                    .show = PlayOnce(patch),
                    .changes = {.enabled = frees},
                    .afar = {.gone = gone}};
  };
  // Each piece is wedged in by the one before.
  ClickRow upper = plaster("1", {"obj_wall_clk_plaster_2", "obj_wall_use_prisonersamulet"}, {});
  // This has to be set before Click receives the row. The look areas go together with the plaster
  // they lay on.
  upper.changes.gone = {"obj_wall_look_lower"};
  Click(upper);
  ClickRow lower = plaster("2", {"obj_wall_clk_plaster_3"}, {"spr_cell_3_wall_plaster_2"});
  lower.changes.gone = {"obj_wall_look_right"};
  Click(lower);
  Click(plaster("3", {"obj_wall_use_sentencedtodeathemblem"}, {}));

  const std::string wire = "spr_wall_wire", opening = "anm_wall_open_2";
  // One number ties together the event, the sprite that stays in the wall and the brick seen from
  // afar: "1" gives use_prisonersamulet_3_1, spr_wall_prisonersamulet_3_1 and
  // spr_cell_3_wall_brick_1_1. In the brick's name the first figure is the niche, 1 for tags and 2
  // for medals.
  const auto tag = [](const std::string& number) {
    return UseRow{.event = "use_prisonersamulet_3_" + number,
                  .needs = {"clk_plaster_1"},
                  .sound = "level3/aud_use_prisonersamulet_3_cell_3",
                  .stays = {"spr_wall_prisonersamulet_3_" + number},
                  .afar = {.shown = {"spr_cell_3_wall_brick_1_" + number}}};
  };
  // Both tags go to the same place but have events of their own, so they can be told apart in
  // either order. The opening and the oilcan belong to the set and not to a single tag. One tag is
  // found at the washbasin, the other on the barred door.
  PartSet({.zz = zz,
           .place = "obj_wall_use_prisonersamulet",
           .parts = {tag("1"), tag("2")},
           .sound = "level3/aud_touch_prisonersamulet_3_cell_3",
           .show = PlayOnce({wire}, opening),
           .changes = {.enabled = {"spr_wall_oilcan_3"}},
           .afar = {.gone = {"spr_cell_3_wall_brick_1"}}});
  PickUp({.event = "get_oilcan_3", .zz = zz, .gone = {"spr_cell_3_wall_oiler"}, .afar = {.also = SparkleOnWall}});
}

void Cell::Medals() {
  const std::string zz = "zz_wall", lattice = "spr_wall_lattice", opening = "anm_wall_open_1";
  // Built like the tags, but bound to the third piece of plaster, which covers this niche. The
  // medals, unlike the tags, are not picked up anywhere in this room.
  const auto medal = [](const std::string& number) {
    return UseRow{.event = "use_sentencedtodeathemblem_3_" + number,
                  .needs = {"clk_plaster_3"},
                  .sound = "level3/aud_use_sentencedtodeathemblem_3_cell_3",
                  .stays = {"spr_wall_sentencedtodeathemblem_3_" + number},
                  .afar = {.shown = {"spr_cell_3_wall_brick_2_" + number}}};
  };
  PartSet({.zz = zz,
           .place = "obj_wall_use_sentencedtodeathemblem",
           .parts = {medal("1"), medal("2")},
           .sound = "level3/aud_touch_sentencedtodeathemblem_3_cell_3",
           .show = PlayOnce({lattice}, opening),
           .changes = {.enabled = {"spr_wall_file_3", "spr_wall_ampoulefile"}},
           .afar = {.gone = {"spr_cell_3_wall_brick_2"}}});
  // Either tool may be taken first. Both rows move the glint, which stays on this niche until the
  // second is gone, provided that the oilcan has been taken.
  PickUp({.event = "get_file_3", .zz = zz, .afar = {.also = SparkleOnWall}});
  PickUp({.event = "get_ampoulefile", .zz = zz, .afar = {.also = SparkleOnWall}});
  Fragment("get_collect_2_3_3", zz);
}

// ---- the washbasin: a lever that needs a broom, a drain that needs a key

static constexpr const char* DROPS = "level3/aud_drops_cell";

// Hands itself to Play as what follows the animation, so every drop starts the next one together
// with its sound. This goes on by itself and has to be broken from outside, by StopDrip.
static void Drip() {
  PlayAudio(sfx, DROPS);
  Object("anm_washbasin_drop").Play("DoAnim", Drip);
}

// Both halves have to be stopped: the sound that is playing, and the animation whose end would
// start another round.
static void StopDrip() {
  StopAudio(DROPS, .2);
  Object("anm_washbasin_drop").Stop();
}

void Cell::Washbasin() {
  const std::string zz = "zz_washbasin", shaken = "anm_washbasin_click", pushed = "anm_washbasin_lever",
                    whole = "spr_washbasin_over", crack = "spr_washbasin_chip", chip = "spr_washbasin_chip_over";
  // Tied to the opening and closing of the close-up, so that the drops are not heard in the rest
  // of the cell.
  subroom::Define(zz, {.open = Drip, .close = StopDrip});
  PickUp({.event = "get_prisonersamulet_3_1", .zz = zz});
  // Whatever lies on the basin jumps with it.
  Remark({.on = "obj_washbasin_use_broom_3",
          .sound = "level3/aud_touch_sink_cell",
          .show = Together({Play(shaken), Nudge("spr_washbasin_collect_2_3_2", -2, .4),
                            Nudge("obj_washbasin_prisonersamulet_3_1", -2, .4)})});
  // The intact basin is swapped for the cracked one at once, before the lever moves, so that the
  // chip fades away over the crack. The changes name the whole end state again, including what the
  // animation has already shown or hidden, so it does not hang on the animation alone.
  Use({.event = "use_broom_3",
       .zz = zz,
       .sound = "level3/aud_use_broom_3_cell_3",
       .show =
           InTurn({Now({.hidden = {shaken, whole}, .shown = {crack}}), Together({Play(pushed), FadeOut({chip}, 1.8)})}),
       .changes = {.gone = {whole, shaken, chip, pushed}, .shown = {crack}, .enabled = {"spr_washbasin_hairpin_3"}},
       .afar = {.gone = {"spr_cell_3_washbasin_push"},
                .shown = {"spr_cell_3_washbasin_shell", "spr_cell_3_washbasin_broom",
                          "spr_cell_3_washbasin_push_broom_over"}}});
  PickUp({.event = "get_hairpin_3", .zz = zz, .gone = {"spr_cell_3_washbasin_hairpin"}, .cools = true});
  Fragment("get_collect_2_3_2", zz);
}

void Cell::Drain() {
  const std::string zz = "zz_washbasin", key = "anm_washbasin_key", door = "anm_washbasin_open";
  // Opening the drain takes two steps. The key brings up the little door and its area, and the
  // click on that area then plays the door open and frees the figurine part.
  Use({.event = "use_trihedron_3",
       .zz = zz,
       .sound = "level3/aud_use_trihedron_3_cell_3",
       .show = PlayOnce(key),
       .changes = {.shown = {door}, .enabled = {"obj_washbasin_clk_drain"}}});
  Click({.event = "clk_drain",
         .zz = zz,
         .sound = "level3/aud_touch_trihedron_3_cell_3",
         .show = PlayOnce(door),
         .changes = {.shown = {"spr_washbasin_sink"}, .enabled = {"spr_washbasin_figurinepart_3_2"}}});
  PickUp({.event = "get_figurinepart_3_2", .zz = zz});
}

// ---- the barred door, the way out

void Cell::Bars() {
  const std::string zz = "zz_bars", tagged = "anm_bars_clk", bare = "anm_bars_clk_1",
                    tag = "spr_bars_prisonersamulet_3_2";
  // The door is drawn with or without the tag on it, and each version has its own touch animation.
  // Taking the tag must swap them, or the rattling door would still show it.
  PickUp({.event = "get_prisonersamulet_3_2",
          .zz = zz,
          .gone = {"spr_cell_3_bars_amulet"},
          .changes = {.gone = {tagged}, .shown = {bare}}});
  // Both actions are made here, but the choice between them is made at each touch. Asking for the
  // event right here would fix the answer for as long as these rows stand. The lambda copies the
  // actions, because these locals are gone by the time it runs.
  const Action rattle = Play(bare), rattleWithTag = InTurn({PlayInstead({tag}, tagged), Now({.shown = {tag}})});
  Remark({.on = "obj_bars_use_hairpin_3",
          .sound = "level3/aud_touch_door_cell",
          .show = Choose([=] { return IsEventDone("get_prisonersamulet_3_2") ? rattle : rattleWithTag; })});

  const std::string lies = "spr_bars_broom_3_1", outside = "anm_bars_open_1", fished = "anm_bars_broom";
  // The view outside is hidden while the fishing animation runs, since that replaces it, and must
  // be shown again afterwards. The broom then goes to the washbasin, where it pushes the lever.
  Use({.event = "use_longhook",
       .zz = zz,
       .sound = "level3/aud_use_longhook_cell_3",
       .show = InTurn({PlayInstead({outside, lies}, fished), Now({.shown = {outside}})}),
       .changes = {.gone = {lies, fished}, .enabled = {"spr_bars_broom_3"}},
       .afar = {.gone = {"spr_cell_3_bars_broom"}},
       .brings = "get_broom_3"});
  PickUp({.event = "get_broom_3", .zz = zz});

  const std::string picked = "anm_bars_open", area = "obj_bars_clk_mmg";
  // The hairpin does not open the door yet. It uncovers the grill and enables the area whose
  // click, clk_mmg, is what the lock names as its need.
  Use({.event = "use_hairpin_3",
       .zz = zz,
       .sound = "level3/aud_use_hairpin_3_cell_3",
       .show = PlayOnce({bare}, picked),
       .changes = {.shown = {"obj_bars_grill_front"}, .enabled = {area}},
       .afar = {.gone = {"spr_cell_3_bars_cap"}, .shown = {"spr_cell_3_bars_cap_2"}}});
  Click({.event = "clk_mmg",
         .zz = zz,
         .show = FadeIn({"spr_bars_shadow", "obj_bars_mmg"}),
         .changes = {.shown = {"spr_bars_shadow"}}});
  barsLock_.Init(Name());
  // The event is win_ followed by the name that the lock was given, prison. What its opening
  // animation fades or slides away is listed here as gone for good, and the way to the prison wing
  // is enabled.
  Other("win_prison", zz, {.gone = {"spr_bars_grill_front_1", "obj_bars_mmg", "spr_bars_shadow"}},
        {.gone = {"spr_cell_3_bars_door"}, .enabled = {"grm_cell_3_prisonwing"}});
}

// ---- the iron ball, in which somebody keeps his tools

void Cell::Ball() {
  const std::string place = "obj_cell_3_use_tongs_3", grill = "anm_cell_3_forceps_press", tongs = "anm_cell_3_forceps",
                    inside = "spr_cell_3_superlockpick_1", glint = "anm_cell_3_shine_1",
                    picks = "spr_cell_3_superlockpick";
  Remark({.on = place, .text = "bbt_bed_use_tongs_3", .sound = "level3/aud_touch_ball_cell", .show = Play(grill)});
  // The picks have two sprites: one inside the ball, hidden while the tongs work, and one that can
  // be taken and is enabled afterwards. The first glint is hidden for the animation and comes
  // back; the second goes for good.
  Use({.event = "use_tongs_3_1",
       .item = "inv_tongs_3",
       .place = place,
       .sound = "level3/aud_use_tongs_3_cell_3",
       .show = InTurn({PlayInstead({grill, inside, glint}, tongs), Now({.shown = {glint}})}),
       .stays = {"spr_cell_3_grill_over"},
       .changes = {.gone = {grill, tongs, inside, "anm_cell_3_shine_2"}, .enabled = {picks}},
       .keepsItem = true,
       .brings = "get_superlockpick"});
  PickUp({.event = "get_superlockpick", .cools = true});
}

// ---- rats: whoever has been in the cabinet gets company at every second visit, and once a very large one

static constexpr const char *COMES = "anm_cell_3_rat", *SITS = "anm_cell_3_rat_1", *FLEES = "anm_cell_3_rat_2",
                            *BIG_ONE = "anm_cell_3_rat_3", *RAT = "obj_cell_3_rat_clk";

void Cell::Rats() {
  // Until the cabinet's search is won, this object stays out of play, in line with LetRatsIn,
  // which lets no rat in before that event.
  Other("win_cabinethos_3", "", {.also = [] { Object("obj_cell_3_anim_rat").SetAlpha(1).SetInput(true); }});
  Remark({.on = RAT,
          .text = "bbt_cell_3_clk_rat",
          .sound = "level3/aud_touch_rat_cell",
          .show = InTurn({Do([] {
                            // The area is shut before the rat runs, so a second click cannot start
                            // the flight again.
                            Hide({SITS});
                            Object(RAT).SetInput(false);
                          }),
                          PlayAndHide(FLEES)})});
}

void Cell::LetRatsIn() {
  OwnValues& own = Kept();
  // Visits are counted before the cabinet is looked at, so earlier ones matter for the rhythm. If
  // the search is won between visits 3 and 4, visit 4 brings the large rat and a small one, visit
  // 5 none, visit 6 a small one. If it is won between visits 2 and 3, visit 3 brings the large one
  // alone.
  const int visit = own.Get("rat_clk", 0) + 1;
  own.Set("rat_clk", visit);
  if (!IsEventDone("win_cabinethos_3")) return;
  if (!own.Get("rat_big", false)) {
    // Kept before the animation starts, so leaving the room halfway does not bring the large rat a
    // second time.
    own.Set("rat_big", true);
    PlayAudio(sfx, "level3/aud_rat_cell");
    // The action is called directly because it belongs to no row here; the empty argument means
    // that nothing follows it.
    PlayAndHide(BIG_ONE)({});
  }
  if (visit % 2 != 0) return;
  PlayAudio(sfx, "level3/aud_show_rat_cell");
  Object(RAT).SetInput(false);  // one at a time
  // The area takes clicks from the moment the rat has arrived and sits. Until then a click would
  // set it fleeing while it is still on its way.
  Object(COMES).SetActive(true).SetAlpha(1).Play("DoAnim", [] {
    Hide({COMES});
    Object(SITS).SetActive(true).SetAlpha(1);
    Object(RAT).SetInput(true);
  });
}

void Cell::Open() {
  StoryRoom::Open();
  LetRatsIn();
}

// A rat that nobody chased off has to go as well. Otherwise one that came at visit 4 would still
// sit there at visit 5, when none is due.
void Cell::Close() {
  StoryRoom::Close();
  Object(COMES).Stop();
  Hide({COMES, SITS});
}

}  // namespace level3
