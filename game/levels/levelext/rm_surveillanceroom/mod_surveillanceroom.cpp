// The surveillance room: an old officer who needs help, a badge in quarters, a shelf with a secret, a kitchen with a
// lock, a sofa with a seam too many, and a safe that nothing burns.
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/levels/levelext/rm_surveillanceroom/bookshelf_lock.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;

// Every item used in this room, apart from the dressing itself, needs this event. The pick-ups
// don't, so the player may collect things before the officer is helped.
const Names HELPED{"use_firstaiddressingpackage"};

// Besides the rows, the room has three kinds of state: finished events, the doughnut's mark in
// Kept(), and two fields. The badge ties the places together, because its quarters come from the
// officer, the shelf and the interrogation room.
class Surveillance : public StoryRoom {
 public:
  Surveillance() : StoryRoom({.ambience = "levelext/aud_surveillanceroom_env", .effects = {"anm_shelves_4_back"}}) {}

  void SwitchFrase(std::string_view dialogue, int phrase) override;

 private:
  void Story() override;
  void Officer();
  void Bookshelf();
  void Badge();
  void Kitchen();
  void Doughnut();
  void Couch();
  void Safe();

  // The puzzle is a member because the handler for win_bookshelf calls it later through this, long
  // after Bookshelf() has returned.
  BookshelfLock bookshelfLock_;
  // Counts how often the sofa was opened. It isn't written to Kept(), so a new room object starts
  // again at 0.
  int couchVisits_ = 0;
};
REGISTER_MODULE(Surveillance, "assets/levels/levelext/rm_surveillanceroom/mod_surveillanceroom", "rm_surveillanceroom");

// Doughnut() is missing from this list because Kitchen() calls it.
void Surveillance::Story() {
  Officer();
  Bookshelf();
  Badge();
  Kitchen();
  Couch();
  Safe();
  MorphItem("get_collect_morph_item_4_2");
}

// ---- the officer: somebody has hurt him, and he has a quarter of the badge

void Surveillance::Officer() {
  const std::string hurt = "anm_surveillanceroom_oldman_static", groans = "anm_surveillanceroom_oldman_clk",
                    place = "obj_surveillanceroom_use_firstaiddressingpackage";
  Video({.event = "vid_surveillanceroom_emergency",
         .sound = "levelext/aud_surveillanceroom_emergency",
         .music = "aud_danger2_mus"});
  // The groaning is heard from the emergency video until the dressing is used, the same event that
  // removes both of the hurt man's pictures below.
  Hum({.afar = "levelext/aud_officer_surveillanceroom_env",
       .since = {"vid_surveillanceroom_emergency"},
       .until = "use_firstaiddressingpackage"});
  Remark({.on = place,
          .text = "bbt_surveillanceroom_use_firstaiddressingpackage",
          .sound = "levelext/aud_touch_officer_surveillanceroom",
          .show = Hushed(Rattle({hurt}, groans))});
  // The hurt man is exchanged for the one sitting up, and a new area is enabled for him. From here
  // on HELPED is fulfilled and the talk can follow.
  Use({.event = "use_firstaiddressingpackage",
       .sound = "levelext/aud_use_firstaiddressingpackage_surveillanceroom",
       .changes = {.gone = {hurt, groans},
                   .shown = {"anm_surveillanceroom_man_2"},
                   .enabled = {"obj_surveillanceroom_clk_oldman"}}});
  Remark({.on = "obj_surveillanceroom_clk_oldman"});

  const std::string talk = "dlg_surveillanceroom_officer";
  Talk({.event = talk,
        .needs = {"use_firstaiddressingpackage"},
        .talk = {.name = "officer", .phrases = 3, .away = "anm_surveillanceroom_officer_loc"},
        .gives = "inv_emblempart_4",
        .picture = "spr_surveillanceroom_element"});
  // The first quarter comes from the talk and not from a pick-up, so its picture is tied to the
  // talk's event by hand.
  AddItemPart("inv_emblempart_4", talk, "spr_emblempart_4_1");
}

// He puts down his cup to look for the quarter, and holds it out.
void Surveillance::SwitchFrase(std::string_view /*dialogue*/, int phrase) {
  constexpr double LOOK_UP = .58;
  const Object cup("obj_surveillanceroom_officer_lips_over");
  // Exactly one pose is visible for phrases 1 to 3: phrase 2 gives the second figure alpha 1 and
  // the other two 0. The count must match .phrases in Officer().
  for (int pose = 1; pose <= 3; ++pose) {
    Object("anm_surveillanceroom_officer_" + std::to_string(pose)).SetAlpha(pose == phrase ? 1 : 0);
  }
  // The cup over his lips appears .58 into the first phrase, stays through the second and is
  // hidden in the third. The lambda copies the cup, since it runs after this method has returned.
  if (phrase == 1)
    engine::After(
        LOOK_UP, [=] { cup.SetAlpha(1); }, Root());
  if (phrase == 3) cup.SetAlpha(0);
}

// ---- the bookshelf: two books are missing, and then nothing is where it belongs

void Surveillance::Bookshelf() {
  const std::string zz = "zz_shelves_4";
  PickUp({.event = "get_emblempart_4_2",
          .zz = zz,
          .item = "inv_emblempart_4",
          .gone = {"spr_surveillanceroom_shelves_4_amulet"}});
  // This helper may capture by reference because it is called only within Bookshelf(). Lambdas
  // that are handed to a row, as elsewhere in this room, must copy what they use.
  const auto book = [&](const std::string& event, const std::string& stays, const std::string& afar) {
    Use({.event = event,
         .zz = zz,
         .place = "obj_shelves_4_use_case",
         .needs = HELPED,
         .sound = "levelext/aud_use_case_4_surveillanceroom",
         .stays = {stays},
         .afar = {.shown = {afar}}});
  };
  // The pictures left standing are pieces of the puzzle itself: spr_shelves_4_book_2 is what
  // BookshelfLock::Piece(2) returns, and the next line adds book 6. The puzzle lists both events
  // under its needs.
  book("use_case_4_1", "spr_shelves_4_book_2", "spr_surveillanceroom_shelves_4_case");
  book("use_case_4_2", "spr_shelves_4_book_6", "spr_surveillanceroom_shelves_4_case_2");

  bookshelfLock_.Init(Name());
  // The win removes the lid and enables the last quarter. ShowWon() also puts the books in their
  // final order and takes away their input.
  Other("win_bookshelf", zz,
        {.gone = {"obj_shelves_4_mmg", "anm_shelves_4_book"},
         .enabled = {"spr_shelves_4_emblempart_4_4"},
         .also = [this] { bookshelfLock_.ShowWon(); }});
  PickUp({.event = "get_emblempart_4_4", .zz = zz, .item = "inv_emblempart_4"});
}

// ---- the badge on the wall: a baton lies on it, and it lacks its middle

void Surveillance::Badge() {
  const std::string zz = "zz_policebadge", search = "gho_surveillanceroom_emblemhos";
  // Two things must be done before the search opens, in either order, so both rows below call
  // this. If the baton is taken first, the badge isn't complete and nothing happens; when the
  // badge is completed, both events are done and the entrance is enabled.
  const auto showWay = [=] {
    if (AllDone({"get_extendablebaton", "use_emblempart_4"})) Enable({search});
  };
  PickUp({.event = "get_extendablebaton",
          .zz = zz,
          .gone = {"spr_surveillanceroom_policebadge_obj"},
          .changes = {.gone = {"spr_policebadge_extendablebaton_shadow_1", "spr_policebadge_extendablebaton_shadow_2",
                               "spr_policebadge_extendablebaton_over"}},
          .afar = {.also = showWay}});
  // The three quarters with pick-ups are listed under .inside. The first has no such event, as the
  // officer gives it. All four are put in at once and stay on the badge.
  Use({.event = "use_emblempart_4",
       .zz = zz,
       .needs = HELPED,
       .inside = {"get_emblempart_4_2", "get_emblempart_4_3", "get_emblempart_4_4"},
       .sound = "levelext/aud_use_emblempart_4_surveillanceroom",
       .stays = {"spr_policebadge_emblempart_4_1", "spr_policebadge_emblempart_4_2", "spr_policebadge_emblempart_4_3",
                 "spr_policebadge_emblempart_4_4"},
       .afar = {.shown = {"obj_surveillanceroom_policebadge_amulet"}, .also = showWay}});
  GateTo("win_emblemhos", search, zz);
  Other("win_emblemhos", "",
        {.gone = {"spr_surveillanceroom_policebadge_key"}, .shown = {"obj_surveillanceroom_policebadge_open"}});
}

// ---- the kitchen: a book beside the coffee, and a cupboard that only a cup opens

void Surveillance::Kitchen() {
  const std::string zz = "zz_minikitchen", shut = "spr_minikitchen_close", opens = "anm_minikitchen_open",
                    emblem = "spr_minikitchen_kitchenemblem";
  // The second book for the shelf; use_case_4_2 puts it there. The first comes from the
  // investigator's desk.
  PickUp({.event = "get_case_4_2", .zz = zz, .gone = {"spr_surveillanceroom_minikitchen_case"}});
  Remark({.on = "obj_minikitchen_use_kitchenemblem",
          .sound = "levelext/aud_touch_kithen_cabinet_surveillanceroom",
          .show = Nudge(shut, 2)});
  // The emblem fades in, rests for .3, and then the shut door fades while the opening plays. Only
  // the door is listed as gone, since the lasting state needs no more than that.
  Use({.event = "use_kitchenemblem",
       .zz = zz,
       .needs = HELPED,
       .sound = "levelext/aud_use_kitchenemblem_surveillanceroom",
       .show = InTurn({FadeIn({emblem}), Wait(.3), Together({FadeOut({shut}), PlayOnce(opens)})}),
       .changes = {.gone = {shut}, .enabled = {"spr_minikitchen_open"}},
       .afar = {.shown = {"obj_surveillanceroom_minikitchen_open"}}});
  // The can is enabled by taking the fork, so the two leave the cupboard in this order.
  PickUp({.event = "get_fork",
          .zz = zz,
          .picture = "spr_minikitchen_fork_4",
          .gone = {"spr_surveillanceroom_minikitchen_fork"},
          .changes = {.enabled = {"spr_minikitchen_can_4"}}});
  PickUp({.event = "get_can",
          .zz = zz,
          .picture = "spr_minikitchen_can_4",
          .gone = {"spr_surveillanceroom_minikitchen_can"}});
  Fragment("get_collect_2_4_2", zz, "spr_model_collect_2_4_2");
  Remark({.on = "obj_minikitchen_clk_cup",
          .sound = "levelext/aud_touch_cup_surveillanceroom",
          .show = Play("anm_minikitchen_cup")});
  Doughnut();
}

// It is eaten once. The crumbs are gone when the player comes back.
void Surveillance::Doughnut() {
  const std::string doughnut = "obj_minikitchen_clk_piece", afar = "spr_surveillanceroom_minikitchen_piece";
  Remark({.on = doughnut,
          .text = "bbt_minikitchen_clk_donut",
          .sound = "levelext/aud_touch_donut_surveillanceroom",
          .show = InTurn({Play("anm_minikitchen_donuts"), Do([=, this] {
                            // This runs after the eating animation, being second in the sequence.
                            // It remembers the doughnut as eaten, hides it in the room and takes
                            // away its input, so it can't be clicked again; what is left on the
                            // plate stays until the next visit.
                            Kept().Set("piece", true);
                            Hide({afar});
                            Object(doughnut).SetInput(false);
                          })})});
  // The mark is asked each time the room opens. Its default is false, so a doughnut nobody has
  // touched stays. The near object and the far picture are deleted together.
  AddSubscriber("opn_surveillanceroom", [=, this] {
    if (Kept().Get("piece", false)) Delete({doughnut, afar});
  });
}

// ---- the sofa: things get lost in it, and others are sewn in

void Surveillance::Couch() {
  const std::string zz = "zz_couch";
  // The insect comes at every third opening, beginning with the first. The count is compared
  // before it is raised: 0 plays, 1 and 2 return early, 3 plays again. The early return still
  // counts, because the increment stands in the condition.
  subroom::Define(zz, {.preOpen = [this] {
                    if (couchVisits_++ % 3 > 0) return;
                    PlayAudio(sfx, "levelext/aud_insect");
                    Object("anm_couch_cockroach2").Play();
                  }});
  // The elf's work enables the button and also brings its pick-up, so get_triangularbutton must
  // keep this name.
  Use({.event = "use_elf_4_2",
       .zz = zz,
       .item = "inv_elf_4",
       .place = "obj_couch_use_elf_4",
       .needs = HELPED,
       .sound = "levelext/aud_use_elf_4_surveillanceroom",
       .changes = {.enabled = {"spr_couch_triangularbutton"}},
       .errand = "vid_couch_use_elf",
       .brings = "get_triangularbutton"});
  const std::string button = "spr_surveillanceroom_couch_object";
  PickUp({.event = "get_triangularbutton", .zz = zz, .gone = {button, button + "_hi"}});
  // The paper knife comes from the fuse box in the prison. The cut enables the pinwheel, which
  // opens the safe in the interrogation room.
  Use({.event = "use_paperknife",
       .zz = zz,
       .needs = HELPED,
       .sound = "levelext/aud_use_paperknife_surveillanceroom",
       .show = PlayOnce("anm_couch_use_knife"),
       .changes = {.gone = {"spr_couch_thread", "obj_couch_knife"},
                   .shown = {"obj_couch_cut"},
                   .enabled = {"spr_couch_pinwheel"}},
       .afar = {.shown = {"obj_surveillanceroom_couch_open"}}});
  PickUp({.event = "get_pinwheel", .zz = zz, .gone = {"spr_surveillanceroom_couch_knob"}});
}

// ---- the fireproof safe: a handle on top of it, and a plate that its lock has lost

void Surveillance::Safe() {
  const std::string zz = "zz_fireproofcabinet", reach = "anm_fireproofcabinet_use_long",
                    rattle = "anm_fireproofcabinet_clk_door_xx", cap = "spr_fireproofcabinet_cap";
  // The baton reaches the handle on top of the safe and brings its pick-up along. The handle
  // belongs to the drawer of the investigator's desk.
  Use({.event = "use_longbaton",
       .zz = zz,
       .needs = HELPED,
       .sound = "levelext/aud_use_longbaton_surveillanceroom",
       .show = PlayOnce(reach),
       .changes = {.enabled = {"spr_fireproofcabinet_drawerhandle_4"}},
       .brings = "get_drawerhandle_4"});
  // The shadow and the overlay are separate objects, so they have to be removed together with the
  // handle.
  PickUp({.event = "get_drawerhandle_4",
          .zz = zz,
          .gone = {"spr_surveillanceroom_fireproofcabinet_knob", "spr_surveillanceroom_fireproofcabinet_knob_hi"},
          .changes = {.gone = {"spr_fireproofcabinet_handle_shadow", "spr_fireproofcabinet_handle_over"}}});

  Remark({.on = "obj_fireproofcabinet_use_safepart_4",
          .sound = "levelext/aud_touch_fireproofcabinet_surveillanceroom",
          .show = Play(rattle)});
  // Shows the safe with its lock bare: the rattling door is hidden, and the background and its
  // overlay get new pictures, the second from the same path with _over. It is used both as the
  // first step of the animation and in .changes, which does no harm, as a second run sets the same
  // values.
  const auto showLock = [=] {
    const std::string path = "assets/levels/levelext/rm_surveillanceroom/zz_fireproofcabinet/anims/back";
    Hide({rattle});
    Object("zz_fireproofcabinet").SetPicture(path);
    Object("spr_fireproofcabinet_back_over").SetPicture(path + "_over");
  };
  // After the background has changed, the plate fades in while the cap falls. The cap's Y stays at
  // 41 until .3 and reaches 241 at .8; its alpha stays 1 until .8 and is 0 at 1.1, so it fades
  // only after it has landed.
  Use({.event = "use_safepart_4",
       .zz = zz,
       .needs = HELPED,
       .sound = "levelext/aud_use_safepart_4_surveillanceroom",
       .show = InTurn({Do(showLock), Together({FadeIn({"spr_fireproofcabinet_amulet"}),
                                               Move(cap, engine::Prop::Y, {{0, 0, 41}, {.3, 0, 41}, {.8, 0, 241}}),
                                               Move(cap, engine::Prop::Alpha, {{0, 0, 1}, {.8, 0, 1}, {1.1, 0, 0}})})}),
       .changes = {.gone = {rattle, cap}, .also = showLock},
       .afar = {.gone = {"spr_surveillanceroom_fireproofcabinet_cover"}},
       .closes = true});
  LeadsTo(zz, "mg_safe_4", {"use_safepart_4"});
  // Winning opens the safe and enables the shield emblem, which the fuse box in the prison needs
  // for use_shieldemblem.
  Other("win_safe_4", zz, {.enabled = {"spr_fireproofcabinet_open_door", "spr_fireproofcabinet_shieldemblem"}},
        {.shown = {"obj_surveillanceroom_fireproofcabinet_open"}});
  PickUp({.event = "get_shieldemblem", .zz = zz, .gone = {"spr_surveillanceroom_fireproofcabinet_amulet"}});
}

}  // namespace levelext
