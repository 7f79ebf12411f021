// The interrogation room, where the bonus chapter begins: the player is arrested for what he didn't do, and locked in
// with the man who did. Behind the mirror and behind the steel door it goes on; the cabinet hides a puzzle and a safe.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/events.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// Each place in the room has its own method, and these methods declare rows: an event, what it
// needs, and what it shows, hides or enables. The class holds no fields. The rows find each other
// by event name, so renaming an event means following it through the other methods and also the
// other rooms of this level.
class InterrogationRoom : public StoryRoom {
 public:
  InterrogationRoom()
      : StoryRoom({.ambience = "levelext/aud_interrogationroom_env",
                   .effects = {"spr_investigatordesk_light", "anm_investigatordesk_back", "anm_mirror_4_hotspot",
                               "anm_officecabinet_web"},
                   .begins = "beg_levelext"}) {}

 private:
  void Story() override;
  void Arrival();
  void Desk();
  void Chair();
  void Mirror();
  void Door();
  void Cabinet();
  void Safe();
};
REGISTER_MODULE(InterrogationRoom, "assets/levels/levelext/rm_interrogationroom/mod_interrogationroom",
                "rm_interrogationroom");

// Desk() and Chair() both work in zz_investigatordesk, Cabinet() and Safe() both in
// zz_officecabinet. Check both methods of a pair before changing objects in either place.
void InterrogationRoom::Story() {
  Arrival();
  Desk();
  Chair();
  Mirror();
  Door();
  Cabinet();
  Safe();
  Collectible("get_collect_item_4_1");
  MorphItem("get_collect_morph_item_4_1");
}

// ---- arrival: two officers, a photo, and a visitor whose cuffs don't hold

void InterrogationRoom::Arrival() {
  // These names stand for two figures that take turns: the intro removes the officer and shows the
  // visitor, and the escape removes the visitor again.
  const std::string officer = "anm_interrogationroom_man", visitor = "anm_interrogationroom_statics";
  Video({.event = "vid_interrogationroom_intro",
         .sound = "levelext/aud_interrogationroom_intro",
         .voice = "levelext/aud_interrogationroom_intro_voc",
         .music = "aud_danger_moment3_mus",
         .then = InTurn({Sound("levelext/aud_winston_shows_his_big"), Play(officer)}),
         .changes = {.gone = {officer}, .shown = {visitor, "spr_interrogationroom_investigatordesk_armchair"}}});
  // The arrival is a chain: this talk names the intro under its needs, and the escape names this
  // talk. A step put between them has to be entered in the needs of the one that follows.
  Talk({.event = "dlg_interrogationroom_cianeed",
        .needs = {"vid_interrogationroom_intro"},
        .talk = {.name = "cianeed", .phrases = 2, .away = "anm_interrogationroom_cianeed_loc"}});
  // The elf and the book shown here are the same pictures that get_elf_4 and get_case_4_1 take
  // away in Desk(), so their names must agree in both methods. The goal get_room set here is
  // marked done by the first video in SuperPrison.
  Video({.event = "vid_interrogationroom_escape",
         .needs = {"dlg_interrogationroom_cianeed"},
         .sound = "levelext/aud_interrogationroom_escape",
         .voice = "levelext/aud_interrogationroom_escape_voc",
         .music = "aud_danger1_mus",
         .changes = {.gone = {visitor},
                     .shown = {"spr_interrogationroom_steps", "spr_interrogationroom_investigatordesk_elf",
                               "spr_interrogationroom_investigatordesk_book"}},
         .goal = {.next = "get_room"}});
}

// ---- the investigator's desk: the elf, some evidence, and a drawer without a handle

void InterrogationRoom::Desk() {
  const std::string zz = "zz_investigatordesk";
  Hum({.zz = zz, .near = "levelext/aud_elf_stat", .until = "get_elf_4"});
  const std::string elf = "spr_interrogationroom_investigatordesk_elf";
  // The room has two pictures of the elf, the plain one and one whose name ends in _hi: both
  // spr_interrogationroom_investigatordesk_elf and spr_interrogationroom_investigatordesk_elf_hi
  // have to go, or he would still be seen on the desk after he was taken.
  PickUp({.event = "get_elf_4",
          .zz = zz,
          .picture = "vid_investigatordesk_elf_4",
          .gone = {"gfx_investigatordesk_elf_4s", elf, elf + "_hi"},
          .after = [] { ShowBbt("bbt_investigatordesk_get_elf_4"); }});
  const std::string eraser = "spr_interrogationroom_investigatordesk_eraser";
  PickUp({.event = "get_erasor", .zz = zz, .gone = {eraser, eraser + "_hi"}});
  // Chair() depends on this event twice: the chair doesn't rock before it, and use_coin_4 lists it
  // under .inside.
  PickUp({.event = "get_case_4_1", .zz = zz, .gone = {"spr_interrogationroom_investigatordesk_book"}});

  // The closed drawer's name is also a prefix: the handle and its shadow are
  // spr_investigatordesk_close_handle and spr_investigatordesk_close_handle_shadow.
  const std::string drawer = "spr_investigatordesk_close", opening = "anm_investigatordesk_open";
  Remark({.on = "obj_investigatordesk_use_drawerhandle_4",
          .sound = "levelext/aud_touch_drawer_interrogationroom",
          .show = Nudge(drawer, 2)});
  // This area has only a remark. It goes when clk_drawerhandle_4 opens the drawer.
  const std::string below = "obj_investigatordesk_clk_drawer";
  Remark({.on = below});
  // The drawer takes two steps. Using the handle leaves it on the drawer and enables the area to
  // click; the click, which needs this event, then opens the drawer.
  Use({.event = "use_drawerhandle_4",
       .zz = zz,
       .sound = "levelext/aud_use_drawerhandle_4_interrogationroom",
       .stays = {drawer + "_handle", drawer + "_handle_shadow"},
       .changes = {.enabled = {"obj_investigatordesk_clk_drawerhandle_4"}}});
  // What lies in the drawer becomes available here: the quarter of the badge is enabled together
  // with the open drawer, and get_emblempart_4_3 below picks it up.
  Click({.event = "clk_drawerhandle_4",
         .zz = zz,
         .needs = {"use_drawerhandle_4"},
         .sound = "levelext/aud_touch_drawerhandle_4_interrogationroom",
         .show = PlayOnce({drawer}, opening),
         .changes = {.gone = {below},
                     .shown = {"obj_investigatordesk_open"},
                     .enabled = {"spr_investigatordesk_emblempart_4_3"}}});
  // The quarter goes into the shared item inv_emblempart_4 and not into one of its own. The other
  // quarters are found in Surveillance, where use_emblempart_4 lists this event.
  PickUp({.event = "get_emblempart_4_3", .zz = zz, .item = "inv_emblempart_4"});
  Fragment("get_collect_2_4_1", zz, "spr_model_collect_2_4_1");
  Glow({"spr_investigatordesk_light"}, .5, 1, 3);
}

// The chair has a short leg. It comes down on whatever lies under it, and that makes a coin sharp.
void InterrogationRoom::Chair() {
  const std::string zz = "zz_investigatordesk", chair = "obj_investigatordesk_chair",
                    rocking = "anm_investigatordesk_clk_chair_xx", pressing = "anm_investigatordesk_use_chair";
  // The lambda below copies this action and hands it back for a remark. It must capture by value,
  // since it is asked after Chair() has returned.
  const Action rocks = Rattle({chair}, rocking);
  Remark({.on = "spr_investigatordesk_chair",
          .text = "bbt_investigatordesk_use_coin_4",
          .sound = "levelext/aud_touch_chair_interrogationroom",
          .show = Choose([=] {
            const bool isFree = IsEventDone("get_case_4_1");  // the book lies on it
            // An empty Action means that nothing moves. The text and the sound belong to the
            // remark itself and don't depend on this choice.
            return isFree ? rocks : Action();
          })});
  // The coin comes from get_coin_4 at the cabinet. Using it shows the pressing animation and
  // enables the area for clk_chair, but the sharp coin isn't there before that click.
  Use({.event = "use_coin_4",
       .zz = zz,
       .inside = {"get_case_4_1"},
       .sound = "levelext/aud_use_coin_4_interrogationroom",
       .changes = {.shown = {pressing},
                   .enabled = {"obj_investigatordesk_clk_chair"},
                   .also =
                       [=] {
                         // The pressing animation shows the chair in its stead, so the chair
                         // itself is hidden. Once clk_chair is done it must stay visible, and
                         // hiding it here would undo the SetAlpha(1) of that row.
                         if (!IsEventDone("clk_chair")) Hide({chair});
                       }},
       .after = [] { ShowBbt("bbt_investigatordesk_clk_chair"); }});
  Click({.event = "clk_chair",
         .zz = zz,
         .needs = {"use_coin_4"},
         .sound = "levelext/aud_use_chair_interrogationroom",
         .show = PlayOnce(pressing),
         .changes = {.enabled = {"spr_investigatordesk_sharp_coin", "obj_investigatordesk_look_chair"}, .also = [=] {
                       // This takes back the hiding done by use_coin_4.
                       Object(chair).SetAlpha(1);
                       // As long as the coin is under the leg, the chair stands crooked: moved to
                       // 19, -6 and turned by -.11. If get_sharp_coin is already done, this is
                       // skipped, so that a chair which was set straight doesn't tilt again.
                       if (!IsEventDone("get_sharp_coin")) Object(chair).SetPosition({19, -6}).SetAngle(-.11);
                     }}});
  // With the coin gone the chair returns to its default position and angle 0. This is the
  // counterpart of the tilt in clk_chair, and both must speak of the same object.
  PickUp(
      {.event = "get_sharp_coin", .zz = zz, .changes = {.also = [=] { Object(chair).SetPosition({}).SetAngle(0); }}});
}

// ---- the mirror, with a room behind it

void InterrogationRoom::Mirror() {
  // The text about the open mirror waits this long from the start of the glass animation. If the
  // animation is retimed, this number has to follow.
  constexpr double FALLS = 2.4;  // the pane
  const std::string zz = "zz_mirror_4", glass = "anm_mirror_4_coin";
  PickUp({.event = "get_wallet",
          .zz = zz,
          .picture = "spr_mirror_4_wallet_4",
          .gone = {"spr_interrogationroom_mirror_4_object_2"}});
  // This is the first of three parts for the cabinet's lock. The second is at the steel door, and
  // Cabinet() sets them in with use_cabinetpart_4_1 to use_cabinetpart_4_3.
  PickUp({.event = "get_cabinetpart_4_1", .zz = zz, .gone = {"spr_interrogationroom_mirror_4_object_1"}});
  // The animation and the delayed text run side by side, so the text comes at 2.4 whether or not
  // the glass has finished. Afterwards the room shows the open mirror, and the way to the
  // surveillance room is enabled.
  Use({.event = "use_sharp_coin",
       .zz = zz,
       .sound = "levelext/aud_use_sharp_coin_interrogationroom",
       .show = Together({PlayOnce(glass), InTurn({Wait(FALLS), Do([] { ShowBbt("bbt_mirror_4_open"); })})}),
       .afar = {.shown = {"spr_interrogationroom_mirror_4_open", "spr_investigatordesk_mirror"},
                .enabled = {"grm_interrogationroom_surveillanceroom"}},
       .closes = true});
}

// ---- the steel door

void InterrogationRoom::Door() {
  // There are two animations of the locked door, one for the time before get_cabinetpart_4_2 and
  // one for the time after it.
  const std::string zz = "zz_rommdoor", full = "anm_roomdoor_clk_1", empty = "anm_roomdoor_clk_2";
  PickUp({.event = "get_cabinetpart_4_2",
          .zz = zz,
          .gone = {"spr_interrogationroom_rommdoor_obj_2"},
          .changes = {.gone = {full}, .shown = {empty}}});
  PickUp({.event = "get_firstaiddressingpackage", .zz = zz, .gone = {"spr_interrogationroom_rommdoor_obj"}});
  // The choice is made when the door is touched, by asking whether the first animation's object is
  // still there. get_cabinetpart_4_2 lists that object as gone, so from then on the second one
  // plays.
  Remark({.on = "obj_rommdoor_use_interrogationroomkey",
          .sound = "levelext/aud_touch_door_interrogationroom",
          .show = Choose([=] { return Play(Object(full) ? full : empty); })});
  Use({.event = "use_interrogationroomkey",
       .zz = zz,
       .sound = "levelext/aud_use_interrogationroomkey_interrogationroom",
       .stays = {"obj_rommdoor_key_1"},
       .changes = {.enabled = {"obj_rommdoor_clk_interrogationroomkey"}},
       .afar = {.shown = {"spr_interrogationroom_rommdoor_key"}}});
  // The key changes to its turned picture, rests for .3, and then fades together with the door.
  // The same two objects are listed as gone in .changes, so the lasting state is declared apart
  // from the animation. The far key disappears as well, and the way to the prison is enabled.
  Click({.event = "clk_interrogationroomkey",
         .zz = zz,
         .needs = {"use_interrogationroomkey"},
         .sound = "levelext/aud_touch_interrogationroomkey_interrogationroom",
         .show = InTurn({ChangeOnce({"obj_rommdoor_key_1"}, {"obj_rommdoor_key_2"}), Wait(.3),
                         FadeOut({"spr_rommdoor_door", "obj_rommdoor_key_2"})}),
         .changes = {.gone = {"spr_rommdoor_door", "obj_rommdoor_key_2"}},
         .afar = {.gone = {"spr_interrogationroom_rommdoor_key"},
                  .shown = {"spr_interrogationroom_rommdoor_open"},
                  .enabled = {"grm_interrogationroom_superprison"}},
         .closes = true});
}

// ---- the lion's cabinet: its lock is a paw in three parts, and behind that a puzzle

void InterrogationRoom::Cabinet() {
  // The lion's name is used with endings: _hi is removed along with the plain picture, and _free
  // is the one shown when the elf has done his work.
  const std::string zz = "zz_officecabinet", lion = "spr_interrogationroom_officecabinet_lion",
                    spider = "anm_officecabinet_web", movesOut = "anm_officecabinet_spider";
  PickUp({.event = "get_coin_4", .zz = zz, .gone = {"spr_interrogationroom_officecabinet_coin"}});
  // The elf is used in two rooms, so the event has a number which the item lacks. That is why
  // .item and .place are written out here; use_elf_4_2 at the sofa does the same.
  Use({.event = "use_elf_4_1",
       .zz = zz,
       .item = "inv_elf_4",
       .place = "obj_officecabinet_use_elf_4",
       .sound = "levelext/aud_use_elf_4_interrogationroom",
       .show = Do([=] {  // while he works
         Hide({spider});
         // An Action is called with what should happen when it ends. The empty lambda means that
         // nothing waits for the spider, so it moves while the row goes on.
         Play(movesOut)([] {});
       }),
       .changes = {.gone = {spider, movesOut, "obj_officecabinet_look_spider"},
                   .shown = {"obj_officecabinet_lionemblem"},
                   .enabled = {"spr_officecabinet_lionemblem"}},
       .afar = {.gone = {lion, lion + "_hi"}, .shown = {lion + "_free"}},
       .errand = "vid_officecabinet_use_elf"});
  PickUp({.event = "get_lionemblem", .zz = zz, .gone = {lion + "_free"}});

  Remark({.on = "obj_officecabinet_use_cabinetpart",
          .text = "bbt_officecabinet_use_cabinetpart_4_1",
          .sound = "levelext/aud_touch_cabinet_interrogationroom",
          .show = Together({Play("anm_officecabinet_door_clk"), Nudge("spr_officecabinet_lock", 4, .3, Prop::X)})});
  // The number runs through all the names of a row: part("2") gives the event use_cabinetpart_4_2,
  // the piece spr_officecabinet_lock_part_2 in the lock, and
  // spr_interrogationroom_officecabinet_part_2 in the room.
  const auto part = [](const std::string& number) {
    return UseRow{.event = "use_cabinetpart_4_" + number,
                  .sound = "levelext/aud_use_cabinetpart_4_interrogationroom",
                  .stays = {"spr_officecabinet_lock_part_" + number},
                  .afar = {.shown = {"spr_interrogationroom_officecabinet_part_" + number}}};
  };
  PartSet({.zz = zz,
           .place = "obj_officecabinet_use_cabinetpart",
           .parts = {part("1"), part("2"), part("3")},
           .closes = true});
  // These are the three events that part() builds above. If a part is added or renamed, both lists
  // have to change.
  LeadsTo(zz, "mg_officemg_4", {"use_cabinetpart_4_1", "use_cabinetpart_4_2", "use_cabinetpart_4_3"});
  // Winning the puzzle removes the closed door and enables the area of the safe's wheel, which is
  // where Safe() takes over.
  Other("win_officemg_4", zz,
        {.gone = {"obj_officecabinet_door_close"},
         .enabled = {"obj_officecabinet_door_open", "obj_officecabinet_use_pinwheel"}},
        {.shown = {"spr_interrogationroom_officecabinet_open"}});
}

void InterrogationRoom::Safe() {
  const std::string zz = "zz_officecabinet", door = "spr_officecabinet_safe_door_close",
                    opening = "anm_officecabinet_open";
  Remark({.on = "obj_officecabinet_use_pinwheel",
          .sound = "levelext/aud_touch_safe_interrogationroom",
          .show = Nudge(door, 1, .6, Prop::X)});
  // The handle fades in first and the door opens after it. The wheel comes from the sofa in the
  // surveillance room, and the row also needs the puzzle to be won.
  Use({.event = "use_pinwheel",
       .zz = zz,
       .needs = {"win_officemg_4"},
       .sound = "levelext/aud_use_pinwheel_interrogationroom",
       .show = InTurn({FadeIn({"obj_officecabinet_handle"}), PlayOnce({door}, opening)}),
       .changes = {.shown = {"spr_officecabinet_safe_door_open"},
                   .enabled = {"spr_officecabinet_safepart_4", "spr_officecabinet_pliers_4"}},
       .afar = {.gone = {"spr_interrogationroom_officecabinet_door"},
                .shown = {"spr_interrogationroom_officecabinet_door_open"}}});
  // This part is for the fireproof safe in the surveillance room, where use_safepart_4 takes it.
  PickUp({.event = "get_safepart_4", .zz = zz, .gone = {"spr_interrogationroom_officecabinet_amulet_1"}});
  PickUp({.event = "get_pliers_4", .zz = zz, .gone = {"spr_interrogationroom_officecabinet_nippers"}});
}

}  // namespace levelext
