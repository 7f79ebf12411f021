// The quay: a red boat without a crew. Its engine lacks a cogwheel, its wheelhouse is shut, and a gull has what the
// player needs.
#include "game/levels/common/frames/story_room.h"

namespace level2 {

using namespace common;
using namespace common_impl;
using engine::Object;

// Two strands meet at the ignition key: Engine() leads to win_enginemg, and Wheelhouse() lets the
// key be placed and then turned. Turning it enables the gangway and allows the trip to the shore.
// Sack() and Post() form a side strand, in which the scoop filled at the sack feeds the gull.
class Quay : public StoryRoom {
 public:
  Quay()
      : StoryRoom({.ambience = "level2/aud_quay_env",
                   .effects = {"spr_cabin_2_light", "spr_cabin_2_light_2", "spr_post_light_add", "anm_quay_smoke",
                               "anm_quay_post_bird_1", "anm_quay_post_bird_2", "anm_post_bird",
                               "anm_post_bird_2_static", "anm_post_water", "anm_post_back"}}) {}

 private:
  void Story() override;
  void Engine();
  void Wheelhouse();
  void Casket();
  void Sack();
  void Post();
};
REGISTER_MODULE(Quay, "assets/levels/level2/rm_quay/mod_quay", "rm_quay");

// Shared by two rows of Engine(): clk_engine shows the door in the room, and close_enginemg_cap
// plays it shut after the win. Both must name the same object.
constexpr const char* ENGINE_DOOR = "anm_quay_engine_door_open_to_close";

void Quay::Story() {
  Video({.event = "vid_quay_goal",
         .inRoom = "anm_quay_goal",
         .sound = "level2/aud_quay_goal",
         .voice = "level2/aud_quay_goal_voc",
         .music = "aud_danger1_mus",
         .goal = {.done = "getting_hospital", .next = "getting_island"}});
  Engine();
  Wheelhouse();
  Casket();
  Sack();
  Post();
  // The trip waits for the turned key, the same event that enables the gangway, and takes the
  // player to rm_shore.
  Video({.event = "vid_quay_trip",
         .needs = {"clk_ignitionkey"},
         .sound = "level2/aud_quay_trip",
         .voice = "level2/aud_quay_trip_voc",
         .music = "aud_adventure1_mus",
         .leadsTo = "rm_shore"});
  Collectible("get_collect_item_2_1");

  // All of the boat leads where its gangway does.
  const Object way("grm_quay_shore");
  // The handlers are fetched at the moment of each press, enter or leave, so the tug follows
  // whatever the gangway has by then, even if that was set after this line. The lambdas hold their
  // own copy of way, which is a local. The ignition key enables tug and gangway together.
  Object("obj_quay_tug")
      .OnPress([=] { way.GetHandlers().press(); })
      .OnEnter([=] { way.GetHandlers().enter(); })
      .OnLeave([=] { way.GetHandlers().leave(); });
}

// ---- the engine: somebody's wrench keeps its cover shut, and its cogwheel is in three parts

void Quay::Engine() {
  const std::string zz = "zz_engine", closed = "spr_engine_cover_closed", opening = "anm_engine_cover_open";
  PickUp({.event = "get_wrench_2", .zz = zz, .gone = {"spr_quay_engine_tool"}});
  // The cover opens only after the wrench is taken, and that enables the place where the cogwheel
  // goes.
  Click({.event = "clk_engine",
         .zz = zz,
         .needs = {"get_wrench_2"},
         .sound = "level2/aud_touch_hover_compartment_quay",
         .show = PlayOnce({closed}, opening),
         .changes = {.shown = {"spr_engine_cover_opened"}, .enabled = {"obj_engine_use_gear"}},
         .afar = {.gone = {"spr_quay_engine_door"}, .shown = {ENGINE_DOOR}}});
  // One item, inv_gear_2, stands for all three parts, so three events must be done before it can
  // be used, and three gears then stay in the engine. Item and place are given because the event
  // ends in 2_1 and theirs do not. The last line enables the gate that the next row waits behind.
  Use({.event = "use_gear_2_1",
       .zz = zz,
       .item = "inv_gear_2",
       .place = "obj_engine_use_gear",
       .needs = {"win_boxhos", "get_gear_2_2", "get_gear_2_3"},
       .inside = {"clk_engine"},
       .sound = "level2/aud_use_gear_quay",
       .stays = {"spr_engine_gear_1", "spr_engine_gear_2", "spr_engine_gear_3"},
       .afar = {.enabled = {"gmg_quay_enginemg"}}});
  GateTo("win_enginemg", "gmg_quay_enginemg", zz);
  // The win also reaches beyond the close-up: it puts out a cabin light and starts the smoke,
  // while the ignition key waits for the same event.
  Other("win_enginemg", "", {.gone = {"spr_cabin_2_light_2", "anm_quay_boat"}, .shown = {"anm_quay_smoke"}});
  // Comes after the win without a click of its own. The door is listed as played too, because its
  // closed end is what has to last.
  Follow({.event = "close_enginemg_cap",
          .needs = {"win_enginemg"},
          .show = Play(ENGINE_DOOR),
          .changes = {.played = {ENGINE_DOOR}}});
}

// ---- the wheelhouse: its key starts the engine, once that is whole

void Quay::Wheelhouse() {
  const std::string zz = "zz_cabin_2", amulet = "spr_cabin_2_boxamulet_2_1", door = "anm_cabin_2_open_door",
                    key = "obj_cabin_2_ignitionkey", turned = "spr_cabin_2_ignitionkey_1";
  Glow({"spr_cabin_2_light", "spr_cabin_2_light_2"}, 1, .6, .8);
  // Opening the door enables the spots for the suitcase button and the ignition key as well as the
  // amulet, so Casket() depends on this row too.
  Click({.event = "clk_cabin_2",
         .zz = zz,
         .sound = "level2/aud_touch_hover_door_quay",
         .show = PlayOnce(door),
         .changes = {.enabled = {"obj_cabin_2_use_suitcasebutton", "obj_cabin_2_use_ignitionkey", amulet}},
         .afar = {.gone = {"spr_quay_boat"}, .shown = {"spr_quay_cabin_2_door", "anm_quay_boat"}}});
  // The amulet has a second sprite, spr_cabin_2_boxamulet_2_1_add, which has to vanish along with
  // it.
  PickUp({.event = "get_boxamulet_2_1", .zz = zz, .gone = {amulet + "_add"}});
  Remark({.on = "obj_cabin_2_clk_wheel",
          .text = "bbt_cabin_2_clk",
          .sound = "level2/aud_touch_hover_steering_wheel_quay",
          .show = Play("anm_cabin_2_clk")});
  // Placing the key and turning it are two events, so the key can already be in its lock while the
  // engine is still in parts.
  Use({.event = "use_ignitionkey",
       .zz = zz,
       .inside = {"clk_cabin_2"},
       .sound = "level2/aud_use_ignitionkey_quay",
       .stays = {key},
       .changes = {.enabled = {"obj_cabin_2_clk_ignitionkey"}}});

  const std::string turning = "level2/aud_touch_ignitionkey_quay";
  // Exact opposites: turn hides key and shows turned, back undoes just that. A try that comes too
  // early therefore ends with the same picture it began with.
  const Action turn = Change({key}, {turned}), back = Change({turned}, {key});
  // Until win_enginemg is done, the early answer plays: the text, the turn and the turn back, with
  // nothing changed for good. Afterwards the same turn is the show, and the changes make it last.
  // The room then loses its spot for looking at the boat, and the gangway and the tug take over.
  Click({.event = "clk_ignitionkey",
         .zz = zz,
         .needs = {"win_enginemg"},
         .early = {.text = "bbt_cabin_2_not_enginemg", .sound = turning, .show = InTurn({turn, Sound(turning), back})},
         .sound = turning,
         .show = turn,
         .changes = {.gone = {key}, .shown = {turned}},
         .afar = {.gone = {"obj_quay_look_boat"}, .enabled = {"grm_quay_shore", "obj_quay_tug"}},
         .closes = true});
}

// Works in the same close-up as Wheelhouse(). The spot for the button is enabled there by
// clk_cabin_2, which is why the use below asks for that event.
void Quay::Casket() {
  const std::string zz = "zz_cabin_2", closed = "spr_cabin_2_close", opening = "anm_cabin_2_chest_open",
                    button = "spr_cabin_2_amulet";
  Remark(
      {.on = "obj_cabin_2_use_suitcasebutton", .sound = "level2/aud_touch_hover_box_quay", .show = Nudge(closed, -2)});
  // The button appears on the shut lid and rests there for .3. The opening then replaces lid and
  // button together; with the button left out of that list it would stay in the air over the open
  // chest.
  Use({.event = "use_suitcasebutton",
       .zz = zz,
       .inside = {"clk_cabin_2"},
       .sound = "level2/aud_use_suitcasebutton_quay",
       .show = InTurn({FadeIn({button}), Wait(.3), PlayOnce({closed, button}, opening)}),
       .changes = {.enabled = {"spr_cabin_2_open", "spr_cabin_2_pencil", "spr_cabin_2_snowflakeemblem_2_1"}}});
  PickUp({.event = "get_pencil", .zz = zz});
  PickUp({.event = "get_snowflakeemblem_2_1", .zz = zz});
}

// ---- a sack of grain

void Quay::Sack() {
  const std::string zz = "zz_sack", cut = "anm_sack_scalpel", grain = "anm_sack_corn",
                    scoop = "spr_sack_scoopwithgrain";
  // The cut leaves the grain's animation on show, unplayed, and the scoop then plays that same
  // object.
  Use({.event = "use_scalpel_2",
       .zz = zz,
       .sound = "level2/aud_use_scalpel_2_quay",
       .show = PlayOnce(cut),
       .changes = {.shown = {grain}, .enabled = {"obj_sack_use_scoop_2"}},
       .afar = {.shown = {"spr_quay_sack_open"}}});
  // Using the empty scoop yields the full one: brings names the event of the pick-up below, so the
  // two names must stay equal.
  Use({.event = "use_scoop_2",
       .zz = zz,
       .needs = {"use_scalpel_2"},
       .sound = "level2/aud_use_scoop_2_quay",
       .show = PlayOnce(grain),
       .changes = {.shown = {"obj_sack_open"}, .enabled = {scoop}},
       .brings = "get_scoopwithgrain"});
  PickUp({.event = "get_scoopwithgrain", .zz = zz});
}

// ---- the gull's post: signs open its box, and grain is worth a medallion

void Quay::Post() {
  const std::string zz = "zz_post", door = "anm_post_use_opendoor";
  Glow({"spr_post_light_add"}, 1, .4, 2);
  // For "1" this gives the event use_signpost_2_1, the sign obj_post_signpost_2_1 that stays, and
  // in the room spr_quay_post_arrow_1 with spr_quay_post_arrow_1_lit.
  const auto sign = [](const std::string& number) {
    const std::string afar = "spr_quay_post_arrow_" + number;
    return UseRow{.event = "use_signpost_2_" + number,
                  .sound = "level2/aud_use_signpost_quay",
                  .stays = {"obj_post_signpost_2_" + number},
                  .afar = {.shown = {afar, afar + "_lit"}}};
  };
  // The door opens when both signs are in place, in either order. Lists of names can only show,
  // hide or enable, so the door's position comes from the extra step, which sets frame 40. It
  // copies the name, since door is a local of this method.
  PartSet({.zz = zz,
           .parts = {sign("1"), sign("2")},
           .sound = "level2/aud_touch_signpost_quay",
           .show = Play(door),
           .changes = {.gone = {"obj_post_door_closed", "obj_post_look_door"},
                       .shown = {"obj_post_door_open"},
                       .enabled = {"spr_post_sack"},
                       .also = [=] { Object(door).SetFrame(40); }},
           .afar = {.gone = {"spr_quay_post_door"}, .shown = {"spr_quay_post_door_open"}}});
  PickUp({.event = "get_sack", .zz = zz, .gone = {"spr_quay_post_sack"}});

  const std::string feeding = "anm_post_use_scoopwithgrain", gull = "anm_post_bird", flight = "anm_post_bird_fly",
                    eating = "anm_post_bird_2_static", amulet = "spr_post_boxamulet_2_2";
  // After the feeding, one step hides that animation and the sitting gull and puts down the corn,
  // so there are never two gulls when the flight begins. The changes state the result again and
  // add the eating gull, whose loop has to be started by the extra step because being shown does
  // not say that it plays.
  Use({.event = "use_scoopwithgrain",
       .zz = zz,
       .sound = "level2/aud_use_scoopwithgrain_quay",
       .show = InTurn({Play(feeding), Now({.hidden = {feeding, gull}, .shown = {"spr_post_corn"}}), PlayOnce(flight)}),
       .changes = {.gone = {feeding, gull},
                   .shown = {"spr_post_corn", eating},
                   .enabled = {amulet},
                   .also = [=] { Object(eating).PlayLoop(); }},
       .afar = {.gone = {"anm_quay_post_bird_1"},
                .shown = {"spr_quay_post_emblem", "anm_quay_post_bird_2", "spr_quay_post_corn"}}});
  PickUp({.event = "get_boxamulet_2_2", .zz = zz, .gone = {"spr_quay_post_emblem"}});
  Fragment("get_collect_2_2_2", zz);
}

}  // namespace level2
