// The villain's base, in the thaw: a loading bay, a forensic kit with three seals, a frozen door, a wardrobe in the
// snow and a hungry fox. Half of it is done only when the player comes back from the floors above.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/levelext/rm_base_4/box_lock.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;

// Sets up the base as rows of events tied together by name: a method describes what can be taken,
// used or pressed in a close-up, and what one row enables another takes up. Story() registers
// them. The threads cross: emblems from the door, the snow and the fox open the forensic kit,
// while the sword from the first floor frees the ladder that is needed up there. In a row,
// .changes keeps the close-up and .afar the room picture in step with the event.
class Base4 : public StoryRoom {
 public:
  // The goals form a chain: this room ends get_prison and sets enter_base, which the arrival on
  // the first floor ends in turn.
  Base4()
      : StoryRoom({.ambience = "levelext/aud_base_4_env",
                   .effects = {"anm_hole_4_fox", "anm_hole_4_fox_eating", "anm_hole_4_back"},
                   .goal = {.done = "get_prison", .next = "enter_base"}}) {}

 private:
  void Story() override;
  void LoadingBay();
  void Crate();
  void ForensicKit();
  void Door();
  void Wardrobe();
  void WardrobeLock();
  void Fox();

  BoxLock boxLock_;
};
REGISTER_MODULE(Base4, "assets/levels/levelext/rm_base_4/mod_base_4", "rm_base_4");

void Base4::Story() {
  LoadingBay();
  Crate();
  ForensicKit();
  Door();
  Wardrobe();
  Fox();
  MorphItem("get_collect_morph_item_4_4");
  MorphItem("get_collect_morph_item_4_5", "_2");
}

// ---- the loading bay: a ladder tied up with a sword's sign on it, and a crate with a padlock

void Base4::LoadingBay() {
  const std::string zz = "zz_freightarea";
  Glow({"spr_freightarea_light_add", "spr_freightarea_light_add_1"}, .5, 1, 3);
  PickUp(
      {.event = "get_matches_4", .zz = zz, .gone = {"spr_freightarea_matches_shadow", "spr_base_4_freightarea_box"}});
  // The sprite is named because it doesn't follow the usual pattern of zone and event, as
  // spr_hole_4_expertemblem_4_3 does for get_expertemblem_4_3: here a _4 is added that get_saw
  // lacks.
  PickUp({.event = "get_saw",
          .zz = zz,
          .picture = "spr_freightarea_saw_4",
          .gone = {"spr_freightarea_saw_shadow", "spr_base_4_freightarea_saw"}});

  const std::string tied = "obj_freightarea_ladder", cut = "anm_freightarea_use_sword";
  Remark({.on = "obj_freightarea_use_elegantsword",
          .sound = "levelext/aud_touch_ladder_base",
          .show = Nudge(tied, -2, .6, Prop::X)});
  // The cut animation and the fixing go here, but the tied ladder isn't in .gone: it leaves with
  // get_metalladder, which this row brings and whose own row removes it.
  Use({.event = "use_elegantsword",
       .zz = zz,
       .sound = "levelext/aud_use_elegantsword_base_4",
       .show = PlayInstead({"obj_freightarea_fix", tied}, cut),
       .changes = {.gone = {cut, "obj_freightarea_fix"},
                   .also = [=] { Object("spr_freightarea_metalladder").SetOn(true); }},
       .brings = "get_metalladder"});
  PickUp({.event = "get_metalladder", .zz = zz, .gone = {tied, "spr_base_4_freightarea_stairs"}});
}

void Base4::Crate() {
  const std::string zz = "zz_freightarea", flap = "anm_freightarea_use_awl", opening = "anm_freightarea_open_capknife",
                    lid = "obj_freightarea_open_knifecap";
  // The crate opens in two steps, and this first one only frees the lid for a click. The player
  // keeps the awl, since use_awl_4_2 at the birdcage in the central hall asks for the same
  // inv_awl_4.
  Use({.event = "use_awl_4_1",
       .zz = zz,
       .item = "inv_awl_4",
       .place = "obj_freightarea_use_awl_4",
       .sound = "levelext/aud_use_awl_4_base_4",
       .show = Play(flap),
       .changes = {.played = {flap}, .enabled = {lid}},
       .keepsItem = true});
  // The bent flap was left as played by the awl and must go now, or it would stand together with
  // the opened lid. The room picture shows the crate open from this click on, not from the awl.
  Click({.event = "clk_knifecap",
         .zz = zz,
         .area = lid,
         .needs = {"use_awl_4_1"},
         .sound = "levelext/aud_touch_awl_4_base_4",
         .show = PlayInstead({flap}, opening),
         .changes = {.gone = {flap}, .played = {opening}, .enabled = {"obj_freightarea_open_stash"}},
         .afar = {.shown = {"spr_base_4_freightarea_open"}}});
  PickUp({.event = "get_militaryknife", .zz = zz, .gone = {"spr_base_4_freightarea_knife"}});
  Fragment("get_collect_2_4_5", zz);
}

// ---- the forensic kit: three seals, and then there is a lot to be found in it

void Base4::ForensicKit() {
  const std::string zz = "zz_forensicscientistkit", cap = "spr_forensicscientistkit_cap",
                    search = "gho_base_4_forensichos";
  PickUp({.event = "get_canopener",
          .zz = zz,
          .gone = {"spr_forensicscientistkit_canopener_add", "spr_base_4_forensicscientistkit_opener"}});
  Remark({.on = "obj_forensicscientistkit_use_expertemblem",
          .sound = "levelext/aud_touch_forensicscientistkit_base",
          .show = Together({Nudge(cap, .01, .6, Prop::Scale), Nudge(cap, -2, .6, Prop::X), Nudge(cap, -2)})});
  // Builds the row of one seal from its number: seal("2") answers to use_expertemblem_4_2 and
  // leaves symbol_2 both in the close-up and in the room picture.
  const auto seal = [](const std::string& number) {
    return UseRow{.event = "use_expertemblem_4_" + number,
                  .sound = "levelext/aud_use_expertemblem_4_base_4",
                  .stays = {"spr_forensicscientistkit_symbol_" + number},
                  .afar = {.shown = {"spr_base_4_forensicscientistkit_symbol_" + number}}};
  };
  // The seals share one place, and each stays visible when set. When the third is in, the cap
  // fades and the gate to the search is enabled, which GateTo() below ties to win_forensichos.
  PartSet({.zz = zz,
           .place = "obj_forensicscientistkit_use_expertemblem",
           .parts = {seal("1"), seal("2"), seal("3")},
           .sound = "levelext/aud_open_forensicscientistkit",
           .show = FadeOut({cap}),
           .changes = {.gone = {cap}},
           .afar = {.gone = {"spr_base_4_forensicscientistkit_close"},
                    .shown = {"spr_base_4_forensicscientistkit_open"},
                    .enabled = {search}}});
  GateTo("win_forensichos", search, zz);
}

// ---- the door: ice over the lock, and then still a lock

void Base4::Door() {
  const std::string zz = "zz_basedoor_4", ice = "vid_basedoor_4_match_use", door = "anm_basedoor_4_jimmy_use";
  PickUp({.event = "get_expertemblem_4_1",
          .zz = zz,
          .gone = {"spr_basedoor_4_expertemblem_4_1_over", "spr_base_4_basedoor_4_amulet"}});
  // The lock is held back twice until the ice has melted: its place is enabled here, and
  // use_lockpick_4 also names this event as a need.
  Use({.event = "use_matches_4",
       .zz = zz,
       .sound = "levelext/aud_use_matches_4_base_4",
       .show = PlayOnce(ice),
       .changes = {.enabled = {"obj_basedoor_4_use_lockpick_4"}},
       .afar = {.gone = {"spr_base_4_basedoor_4_snow"}}});
  // InTurn sets the depth of the door animation before it starts to play. The same event enables
  // the way to the first floor, so that way stays shut until the lock is picked.
  Use({.event = "use_lockpick_4",
       .zz = zz,
       .needs = {"use_matches_4"},
       .sound = "levelext/aud_use_lockpick_4_base_4",
       .show = InTurn({Do([=] { Object(door).SetZ(4); }), Play(door)}),
       .afar = {.shown = {"spr_base_4_basedoor_4_open"}, .enabled = {"grm_base_4_firstfloor"}},
       .closes = true});
}

// ---- the wardrobe in the snow: the elf digs it out, a crown opens its left door, and the arts open the right one

void Base4::Wardrobe() {
  const std::string zz = "zz_snowpile_4", left = "obj_snowpile_4_close_door_1", opened = "obj_snowpile_4_open_door_1";
  // One event enables the things under the snow, the right door and the place for the crown. The
  // two room pictures it shows are taken away again by the pick-ups of the emblem and of the first
  // stash part.
  Use({.event = "use_elf_4_3",
       .zz = zz,
       .item = "inv_elf_4",
       .place = "obj_snowpile_4_use_elf_4",
       .sound = "levelext/aud_use_elf_4_base_4",
       .changes = {.enabled = {"obj_snowpile_4_items_under_snow", "obj_snowpile_4_close_door_2",
                               "obj_snowpile_4_use_zarinething"}},
       .afar = {.gone = {"spr_base_4_snowpile_snow"},
                .shown = {"spr_base_4_snowpile_detail_3_clone", "spr_base_4_snowpile_emblem"}},
       .errand = "vid_snowpile_4_elf_use"});
  PickUp({.event = "get_expertemblem_4_2", .zz = zz, .gone = {"spr_base_4_snowpile_emblem"}});
  PickUp({.event = "get_stashpart_4_1", .zz = zz, .gone = {"spr_base_4_snowpile_detail_3_clone"}});

  // The crown comes from behind the portrait on the first floor. In .opens the shut door stands
  // first and the open one second.
  Use({.event = "use_zarinething",
       .zz = zz,
       .inside = {"use_elf_4_3"},
       .sound = "levelext/aud_use_zarinething_base_4",
       .show = FadeIn({"spr_snowpile_4_zarinething"}),
       .opens = {left, opened},
       .changes = {.enabled = {opened}},
       .afar = {.shown = {"spr_base_4_snowpile_open_2"}}});
  PickUp({.event = "get_stashpart_4_3", .zz = zz, .gone = {"spr_base_4_snowpile_detail_3"}});
  Fragment("get_collect_2_4_6", zz);

  WardrobeLock();
  PickUp({.event = "get_picture_4_2", .zz = zz, .gone = {"spr_base_4_snowpile_picture_2"}});
  PickUp({.event = "get_arrtificialflower", .zz = zz, .gone = {"spr_base_4_snowpile_flower"}});
}

void Base4::WardrobeLock() {
  const std::string outer = "zz_snowpile_4", zz = "zz_snowpile_4_2";
  Inside(zz, outer);
  const auto sign = [&](const std::string& number, const std::string& stays, const std::string& afar) {
    const std::string place = "obj_snowpile_4_use_artssymbol_4_" + number;
    Remark({.on = place, .text = "bbt_snowpile_4_use_artssymbol_4_1"});
    Use({.event = "use_artssymbol_4_" + number,
         .zz = zz,
         .place = place,
         .needs = {"use_elf_4_3"},
         .sound = "levelext/aud_use_artssymbol_4_base_4",
         .stays = {stays},
         .afar = {.shown = {afar}}});
  };
  // The numbers don't run alike: symbol 1 is sign 2 of the puzzle and symbol 2 is sign 3, by the
  // sprite names that BoxLock::Piece() builds. The small picture of the lock counts one higher
  // still, 3 and 4.
  sign("1", "spr_snowpile_4_element_mmg_2", "spr_snowpile_4_mmg_element_3");
  sign("2", "spr_snowpile_4_element_mmg_3", "spr_snowpile_4_mmg_element_4");

  boxLock_.Init(Name());
  // The win comes from the puzzle and not from a row here, so its hint spells out the way: from
  // the room into the wardrobe, and from there through a second gate to the lock.
  AddHint("win_box_4", {.room = Name(),
                        .zz = outer,
                        .zz_gate = "gzz_base_4_snowpile_4",
                        .subzz = zz,
                        .subzz_gate = "gzz_snowpile_4_snowpile_4_2"});
  Other("win_box_4", zz);
  // The win is bound to both close-ups, because the lock sits in the inner one while the door that
  // it opens belongs to the outer one.
  Other("win_box_4", outer, {.gone = {"obj_snowpile_4_close_door_2"}, .enabled = {"obj_snowpile_4_open_door_2"}},
        {.shown = {"spr_base_4_snowpile_open_1"}});
}

// ---- the fox: he lets nobody near before he has eaten

void Base4::Fox() {
  const std::string zz = "zz_hole_4", hungry = "anm_hole_4_fox", growls = "anm_hole_4_fox_clk",
                    comes = "anm_hole_4_fox_go", eats = "anm_hole_4_fox_eating";
  // One event ends this hum and starts the next, so the growling and the eating don't sound
  // together.
  Hum({.zz = zz, .near = "levelext/aud_fox_zz_base_env", .until = "use_canopening"});
  Hum({.zz = zz, .near = "levelext/aud_fox_zz_eating_base_env", .since = {"use_canopening"}});
  Remark({.on = "obj_hole_4_use_canopening", .sound = "levelext/aud_touch_fox_base", .show = Rattle({hungry}, growls)});
  // The eating fox is shown before the coming one fades, so the hole isn't empty in between. His
  // emblem is enabled here and can't be taken while he is hungry.
  Use({.event = "use_canopening",
       .zz = zz,
       .sound = "levelext/aud_use_canopening_base_4",
       .show = InTurn({PlayOnce({hungry}, comes), Now({.shown = {eats}}), FadeOut({comes}, .6)}),
       .changes = {.gone = {growls}, .shown = {eats}, .enabled = {"spr_hole_4_expertemblem_4_3"}},
       .afar = {.gone = {"anm_base_4_fox"}, .shown = {"anm_base_4_fox_1"}}});
  PickUp({.event = "get_expertemblem_4_3", .zz = zz, .gone = {"spr_base_4_hole_4_simbol"}});
}

}  // namespace levelext
