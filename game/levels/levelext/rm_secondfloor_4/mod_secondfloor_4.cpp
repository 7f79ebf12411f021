// The second floor: the man behind it all freezes his own helper, whose brother stays behind. Crate, trunk and basket,
// a bureau without its stones, and two doors: the swing doors to the central hall, and a padded one with a bar across.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/events.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;

// Story() declares the rows place by place, and SwitchFrase() changes the speaker's pose during
// the talk. No progress is kept in fields: the bureau asks IsEventDone each time. Several finds
// are used at another place of the same room, such as the stone from the trunk, which goes into
// the bureau.
class SecondFloor : public StoryRoom {
 public:
  SecondFloor() : StoryRoom({.ambience = "levelext/aud_secondfloor_4_env"}) {}

  void SwitchFrase(std::string_view dialogue, int phrase) override;

 private:
  void Story() override;
  void Brothers();
  void Boxes();
  void Bureau();
  void SwingDoors();
  void PaddedDoor();
};
REGISTER_MODULE(SecondFloor, "assets/levels/levelext/rm_secondfloor_4/mod_secondfloor_4", "rm_secondfloor_4");

void SecondFloor::Story() {
  Brothers();
  Boxes();
  Bureau();
  SwingDoors();
  PaddedDoor();
  MorphItem("get_collect_morph_item_4_7");
}

// ---- the brothers: one stands in the ice, the other wants to make good for it

void SecondFloor::Brothers() {
  // The frozen brother's picture serves three rows: the video shows it, the talk names it under
  // .away, and the row for the end removes it. The talk's event also ends the hum of the ice.
  const std::string brother = "anm_secondfloor_4_man", talk = "dlg_secondfloor_4_fey";
  // After the video the brother fades in, and a pause of 2 follows before the sequence is over. He
  // is listed under .changes as well, so that he belongs to the room's lasting state.
  Video({.event = "vid_secondfloor_4_kill",
         .sound = "levelext/aud_secondfloor_4_kill",
         .voice = "levelext/aud_secondfloor_4_kill_voc",
         .music = "aud_danger2_mus",
         .then = InTurn({FadeIn({brother}), Wait(2)}),
         .changes = {.shown = {brother}}});
  Hum({.afar = "levelext/aud_prisonwing_env", .since = {"vid_secondfloor_4_kill"}, .until = talk});  // the ice
  // The talk hands over the first model part. The second lies among the boxes and the third at the
  // swing doors, each with a pick-up of its own.
  Talk({.event = talk,
        .needs = {"vid_secondfloor_4_kill"},
        .talk = {.name = "fey", .phrases = 2, .away = brother},
        .gives = "inv_modelpart_4_1",
        .picture = "spr_secondfloor_4_element",
        .goal = {.next = "neutralize_vill"}});
  // After the end they are at home.
  Other("vid_conferenceroom_autro", "",
        {.gone = {brother, "obj_secondfloor_4_look_brother", "spr_secondfloor_4_ice", "anm_secondfloor_4_drops",
                  "obj_secondfloor_4_look_ice"},
         .enabled = {"obj_secondfloor_4_look_puddle"}});
}

// One pose is visible for each phrase: phrase 1 gives the first figure alpha 1 and the second 0,
// and phrase 2 the reverse. Another number hides both, so a third phrase in Brothers() would need
// a third figure here. The dialogue's name is ignored, as the room declares just one talk.
void SecondFloor::SwitchFrase(std::string_view /*dialogue*/, int phrase) {
  Object("anm_secondfloor_4_fey_1").SetAlpha(phrase == 1 ? 1 : 0);
  Object("anm_secondfloor_4_fey_2").SetAlpha(phrase == 2 ? 1 : 0);
}

// ---- crate, trunk and basket, and a note that says what opens what

void SecondFloor::Boxes() {
  const std::string zz = "zz_boxes", touch = "levelext/aud_touch_box_secondfloor";
  BindNote("spr_boxes_note");
  PickUp({.event = "get_modelpart_4_2", .zz = zz});

  // The ribbon is one object for two uses: a touch nudges it, and the knife plays it as the
  // cutting animation.
  const std::string ribbon = "anm_boxes_use_knife", trunk = "obj_boxes_box_2";
  Remark({.on = "obj_boxes_use_militaryknife", .sound = touch, .show = Nudge(ribbon, -1.8)});
  // Cutting the ribbon shows the open trunk and enables the second stone for the bureau, which
  // get_bureauamulet_4_2 then picks up.
  Use({.event = "use_militaryknife",
       .zz = zz,
       .sound = "levelext/aud_use_militaryknife_secondfloor_4",
       .show = PlayOnce(ribbon),
       .changes = {.shown = {trunk}, .enabled = {"spr_boxes_bureauamulet_4_2"}},
       .afar = {.shown = {"spr_secondfloor_4_boxes_open_1"}}});
  PickUp({.event = "get_bureauamulet_4_2", .zz = zz, .gone = {"spr_secondfloor_4_boxes_jewel"}});

  // The closed basket's name is also the prefix for its ornament: spr_boxes_basket_close_amulet
  // fades in before the basket changes from closed to open.
  const std::string basket = "spr_boxes_basket_close", openBasket = "spr_boxes_basket_open";
  Use({.event = "use_basketamulet",
       .zz = zz,
       .sound = "levelext/aud_use_basketamulet_secondfloor_4",
       .show = FadeIn({basket + "_amulet"}),
       .opens = {basket, openBasket},
       .changes = {.enabled = {"spr_boxes_signet_4_2"}},
       .afar = {.gone = {"spr_secondfloor_4_boxes_cover"}}});
  PickUp({.event = "get_signet_4_2", .zz = zz});

  const std::string lid = "anm_boxes_open", crate = "obj_boxes_box_1";
  Remark({.on = "obj_boxes_use_stapleremover", .sound = touch, .show = Nudge(lid, -1.5)});
  // The crate holds no item of its own. Opening it enables gho_secondfloor_4_boxhos, the entrance
  // that GateTo() below ties to win_boxhos_4.
  Use({.event = "use_stapleremover",
       .zz = zz,
       .sound = "levelext/aud_use_stapleremover_secondfloor_4",
       .show = PlayOnce(lid),
       .changes = {.shown = {crate}},
       .afar = {.shown = {"spr_secondfloor_4_boxes_open_2"}, .enabled = {"gho_secondfloor_4_boxhos"}}});
  GateTo("win_boxhos_4", "gho_secondfloor_4_boxhos", zz);
}

// ---- the bureau: its shutter rolls up for two stones

void SecondFloor::Bureau() {
  // Three animations show the shut bureau: without stones, with stone 1 and with stone 2. Mind the
  // numbers, which cross: stone 1 belongs to anm_bureau_clk_3 and stone 2 to anm_bureau_clk_2.
  const std::string zz = "zz_bureau", bare = "anm_bureau_clk_1", first = "anm_bureau_clk_3",
                    second = "anm_bureau_clk_2", opening = "anm_bureau_open";
  PickUp({.event = "get_awl_4", .zz = zz});
  Remark({.on = "obj_bureau_use_bureauamulet",
          .sound = "levelext/aud_touch_bureau_secondfloor",
          .show = Choose([=] {
            // The stones may be set in either order, so both are asked at each touch. With only
            // stone 2 set, hasFirst is false and hasSecond true: the text is the one ending in
            // 4_2, and anm_bureau_clk_2 plays. With none set, the bare bureau plays and the text
            // ends in 4_1.
            const bool hasFirst = IsEventDone("use_bureauamulet_4_1"), hasSecond = IsEventDone("use_bureauamulet_4_2");
            ShowBbt(hasFirst || hasSecond ? "bbt_bureau_use_bureauamulet_4_2" : "bbt_bureau_use_bureauamulet_4_1");
            return Play(hasFirst ? first : hasSecond ? second : bare);
          })});
  // A set stone stays visible as the animation that includes it, and the remark above plays that
  // same object. So stone("1", first) must keep its pairing with hasFirst.
  const auto stone = [](const std::string& number, const std::string& set) {
    return UseRow{.event = "use_bureauamulet_4_" + number,
                  .sound = "levelext/aud_use_bureauamulet_4_secondfloor_4",
                  .stays = {set},
                  .afar = {.shown = {"spr_secondfloor_4_bureau_amulet_" + number}}};
  };
  // When both stones are in, the opening replaces all three shut pictures, because which of them
  // is visible depends on the order the player chose. In the room both far stones give way to the
  // open bureau, and the entrance to win_morphinghos is enabled.
  PartSet({.zz = zz,
           .place = "obj_bureau_use_bureauamulet",
           .parts = {stone("1", first), stone("2", second)},
           .sound = "levelext/aud_touch_bureauamulet_4_secondfloor_4",
           .show = PlayInstead({bare, first, second}, opening),
           .changes = {.gone = {bare, first, second}, .played = {opening}},
           .afar = {.gone = {"spr_secondfloor_4_bureau_amulet_1", "spr_secondfloor_4_bureau_amulet_2"},
                    .shown = {"spr_secondfloor_4_bureau_open"},
                    .enabled = {"gho_secondfloor_4_morphinghos"}}});
  GateTo("win_morphinghos", "gho_secondfloor_4_morphinghos", zz);
}

// ---- the swing doors, which don't swing before a key is turned

void SecondFloor::SwingDoors() {
  // Two sets of names are at work here: the anm_ ones are the animations of the shut door and its
  // key, the spr_ ones the still pictures that are exchanged when it opens.
  const std::string zz = "zz_swingdoors_4", shut = "anm_secondfloor_4_clk", key = "anm_secondfloor_4_key",
                    turning = "anm_secondfloor_4_open", closed = "spr_swingdoors_4_door_close",
                    open = "spr_swingdoors_4_door_open";
  PickUp({.event = "get_modelpart_4_3", .zz = zz});
  Remark({.on = "obj_swingdoors_4_use_hallkey", .sound = "levelext/aud_touch_door_secondfloor", .show = Play(shut)});
  // The key only takes the place of the shut door's animation and enables the next area. The way
  // to the hall stays closed until clk_hallkey.
  Use({.event = "use_hallkey",
       .zz = zz,
       .sound = "levelext/aud_use_hallkey_secondfloor_4",
       .show = PlayInstead({shut}, key),
       .changes = {.gone = {shut}, .played = {key}, .enabled = {"obj_swingdoors_4_clk_hallkey"}},
       .afar = {.shown = {"spr_secondfloor_4_swingdoors_4_key"}}});
  // Turning the key starts from the key's animation left by use_hallkey, which is why this click
  // needs that event. Then the closed door gives way to the open one, and the key disappears from
  // the room too.
  Click({.event = "clk_hallkey",
         .zz = zz,
         .needs = {"use_hallkey"},
         .sound = "levelext/aud_touch_hallkey_secondfloor_4",
         .show = PlayOnce({key}, turning),
         .opens = {closed, open},
         .afar = {.gone = {"spr_secondfloor_4_swingdoors_4_close", "spr_secondfloor_4_swingdoors_4_key"},
                  .shown = {"spr_secondfloor_4_swingdoors_4_open"},
                  .enabled = {"grm_secondfloor_4_centralhall_4"}},
         .closes = true});
}

// ---- the padded door: whoever laughs behind it has put a bar across

void SecondFloor::PaddedDoor() {
  const std::string sawing = "vid_officedoor_4_hacksaw";
  // The laughter starts with the talk to the brother. This row names no event that ends it.
  Hum({.afar = "levelext/aud_cyanide_secondfloor_env", .since = {"dlg_secondfloor_4_fey"}});
  // Sawing through the bar does everything in one step, unlike the swing doors: the open door is
  // shown and the way to the conference room enabled, with no click in between.
  Use({.event = "use_workingsaw_4",
       .zz = "zz_officedoor_4",
       .sound = "levelext/aud_use_workingsaw_4_secondfloor_4",
       .show = PlayOnce(sawing),
       .changes = {.shown = {"spr_officedoor_4_door_open"}},
       .afar = {.shown = {"obj_secondfloor_4_officedoor_4_open"}, .enabled = {"grm_secondfloor_4_conferenceroom_4"}}});
}

}  // namespace levelext
