// What lies in the player's pockets in chapter 3, and the items that open.
#include "game/levels/common/frames/chapter_items.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/events.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;

// Each method binds one item under its inventory name. Click and Use describe the steps that
// change its picture, and a Take comes last for what the player gets out of it. Where steps must
// follow one another, a step enables the area of the next, or names the earlier one in its needs.
class Level3Inv : public ChapterItems {
 private:
  void Items() override {
    Patty();
    ClothesHanger();
    SuitAmulet();
    Ampoule();
  }
  void Patty();
  void ClothesHanger();
  void SuitAmulet();
  void Ampoule();
};
REGISTER_MODULE(Level3Inv, "assets/levels/level3/mod_level3_inv", "level3_inv");

// ---- the pie: somebody has baked a knife and a plan into it

void Level3Inv::Patty() {
  const std::string inv = "inv_patty", crust = "anm_deploy_patty";
  const std::string plan = "spr_deploy_patty_note";
  // The note is bound here, but the plan is enabled only by the changes of the click below, when
  // the crust is open.
  BindNote(plan, "bbt_patty_note");
  // The crust is listed both as the animation to play and as played afterwards, so that the pie
  // stays open. The last callback runs long after this method has returned, so it keeps its own
  // copy of the plan's name.
  Click({.event = "clk_patty",
         .inv = inv,
         .sound = "level3/aud_clk_patty_patty",
         .show = Play(crust),
         .changes = {.shown = {"spr_patty_blade", "spr_patty_paper"}, .played = {crust}, .enabled = {plan}},
         .looks = "inv_pie_1",
         .after = [=] { OpenNote(plan); }});  // who takes the knife throws the rest away
  Take({.event = "get_blade_3", .inv = inv});
}

// ---- the clothes hanger: without its wood it is a good piece of wire, and bends

void Level3Inv::ClothesHanger() {
  const std::string inv = "inv_clotheshanger", bend = "obj_clotheshanger_clk_clotheshanger_",
                    part = "spr_deploy_clotheshanger_part_", hook = "spr_clotheshanger_longhook",
                    wood = "spr_deploy_clotheshanger_base", saw = "anm_deploy_clotheshanger_use_nippers";
  // The saw animation takes the place of part 1 and leaves part 2. Only this step enables the
  // first bending area, so the wire can't be bent before it is cut.
  Use({.event = "use_hacksaw_3",
       .inv = inv,
       .sound = "level3/aud_use_pliers_hanger",
       .show = PlayOnce({part + "1"}, saw),
       .changes = {.gone = {"spr_deploy_clotheshanger_nippers"}, .shown = {part + "2"}, .enabled = {bend + "1"}},
       .looks = "inv_hanger_1"});
  // Makes one bend: a click changes the pictures in from into the one in to, then enables the
  // areas in next. With time "2" the event is clk_clotheshanger_2: part 3 becomes part 4, and area
  // 3 opens.
  const auto bends = [=, this](const std::string& time, const Names& from, const std::string& to, const Names& next,
                               const std::string& looks) {
    Click({.event = "clk_clotheshanger_" + time,
           .inv = inv,
           .sound = "level3/aud_hanger_touch",
           .show = ChangeOnce(from, {to}),
           .changes = {.enabled = next},
           .looks = looks});
  };
  // The wood goes with the first bend, so two pictures turn into one here. The order of the bends
  // rests on the names passed along: each starts from the picture that the one before it left, and
  // the third has no area to enable.
  bends("1", {wood, part + "2"}, part + "3", {bend + "2"}, "");
  bends("2", {part + "3"}, part + "4", {bend + "3"}, "inv_hanger_2");
  bends("3", {part + "4"}, hook, {}, "inv_hanger_3");
  Take({.event = "get_longhook", .inv = inv});
}

// ---- the plate that wants three suits to its own

void Level3Inv::SuitAmulet() {
  const std::string inv = "inv_suitamulet";
  // The suit and the item that brings it are named apart, because the item names follow no common
  // pattern: "diamond" comes with "diamondamulet", but "spade" with "spadesemblem". No suit needs
  // another, so they can be set in any order.
  const auto suit = [=, this](const std::string& name, const std::string& item) {
    const std::string placed = "spr_suitamulet_" + name + "s", place = "obj_suitamulet_use_" + item;
    Object(place).OnPress([] { Answer("bbt_suitamulet_use_emblem"); });
    // Only the plural picture fades in, such as spr_suitamulet_diamonds. The singular one is shown
    // with the changes.
    Use({.event = "use_" + item,
         .inv = inv,
         .sound = "level3/aud_use_emblem_suitamulet",
         .show = FadeIn({placed}),
         .changes = {.shown = {placed, "spr_suitamulet_" + name}}});
  };
  suit("diamond", "diamondamulet");
  suit("spade", "spadesemblem");
  suit("heart", "heartsemblem");
  Take({.event = "get_allsuitsamulet", .inv = inv});
}

// ---- the ampoule: a file opens it, and a syringe takes the antidote out

void Level3Inv::Ampoule() {
  const std::string inv = "inv_antidoteampoule", files = "anm_deploy_use_ampoule", fills = "anm_deploy_use_syringe",
                    full = "spr_antidoteampoule_antidotesyringe";
  Use({.event = "use_ampoulefile",
       .inv = inv,
       .sound = "level3/aud_use_ampoulefile_antidoteamoule",
       .show = Play(files),
       .changes = {.gone = {"spr_deploy_antidoteampoule_ampoule_cap", "spr_deploy_antidoteampoule_sawing",
                            "spr_deploy_antidoteampoule_sawing_over"},
                   .played = {files},
                   .enabled = {"obj_antidoteampoule_use_syringe_3"}},
       .looks = "inv_syringe2"});
  // This depends on the file twice: its place is enabled by that step, and needs names its event.
  // The filing animation was left standing as played, so it must go here, or it would lie under
  // the filling one.
  Use({.event = "use_syringe_3",
       .inv = inv,
       .needs = {"use_ampoulefile"},
       .sound = "level3/aud_use_syringe_3_antidoteamoule",
       .show = PlayInstead({files}, fills),
       .changes = {.gone = {"spr_deploy_antidoteampoule_ampoule_liquid", files},
                   .shown = {full + "_vacc"},
                   .played = {fills},
                   .also = [=] { Object(full + "_1").SetX(321).SetY(-133); }},
       .after = HideDeployInv});  // the syringe comes along
  Take({.event = "get_antidotesyringe", .inv = inv});
}

}  // namespace level3
