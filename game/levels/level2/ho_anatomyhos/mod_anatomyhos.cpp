// Inside the sailor in chains: what a person is made of, one thing behind the other. He has lost an eye and three
// teeth.
#include <algorithm>

#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/remarks.h"

namespace level2 {

using namespace common_impl;

class Anatomy : public SearchScene {
 public:
  Anatomy()
      : SearchScene({.room = "rm_storeroom_2",
                     .reward = "inv_keycard_2",
                     .effects = {"anm_*_back"},
                     .ambience = "level2/aud_storeroom_2_env"}) {}

 private:
  void Story() override;
  void Arrange() override;
  void Eye();
  void Teeth();
};
REGISTER_SEARCH(Anatomy, "level2", "anatomyhos");

void Anatomy::Story() {
  for (const char* part : {"intestines", "stomach", "gallbladder", "liver", "card", "wrist", "heart", "lungs", "rib",
                           "bud", "eye", "jaw"}) {
    Task({.name = part});
  }
  Remark("spr_*_cage", "bbt_anatomyhos_cage");
  Eye();
  Teeth();
}

// What lies behind something can be taken once that is gone.
void Anatomy::Arrange() {
  struct Hidden {
    std::string part, behind;
  };
  // Read as a chain, card waits for heart, heart for lungs and lungs for rib, so the card comes
  // free only after three others. The liver alone bars both stomach and gallbladder.
  const Hidden parts[] = {
      {"lungs", "rib"}, {"heart", "lungs"}, {"card", "heart"}, {"stomach", "liver"}, {"gallbladder", "liver"}};
  // Worked out anew from what has been found, not switched step by step, so it can be run again at
  // any time with the same result.
  for (const auto& [part, behind] : parts) SetMarked(part, !IsFound(Own("spr_*_" + behind)));
  engine::Object(Own("spr_*_cage")).SetInput(!IsFound(Own("spr_*_rib")));
  engine::Object(Own("obj_*_look_blanket")).SetInput(!IsFound(Own("spr_*_liver")));
}

void Anatomy::Eye() {
  // The whole eye lends its name to the other two, and ChangeOnce() puts it in their place.
  const std::string eye = Own("spr_*_eye"), socket = eye + "_2", lid = eye + "_3";
  Tool({.task = "eye",
        .tool = "spr_*_eye_1",
        .place = "obj_*_use_eye",
        .sound = "level2/aud_ho_anatomy_eye",
        .show = ChangeOnce({socket, lid}, {eye}),
        .end = {.enabled = {eye}}});
}

void Anatomy::Teeth() {
  const Names teeth = {"1", "2", "3"};
  engine::Object(Own("obj_*_use_tooth")).OnPress([=, this] {
    // Counted at each press, so the text fits the moment: with one tooth in, two are missing and
    // bbt_anatomyhos_use_tooth_2 is the answer.
    const auto missing =
        std::ranges::count_if(teeth, [this](const std::string& n) { return !IsDone("spr_*_tooth_" + n + "_2"); });
    Answer("bbt_anatomyhos_use_tooth_" + std::to_string(missing));
  });
  for (const std::string& n : teeth) {
    const std::string tooth = Own("spr_*_tooth_" + n);
    // The three teeth share one task and one place, so they can be put in in any order.
    Tool({.task = "jaw",
          .tool = "spr_*_tooth_" + n + "_2",
          .place = "obj_*_use_tooth",
          .sound = "level2/aud_ho_anatomy_tooth",
          .show = FadeIn({tooth}),
          .end = {.shown = {tooth}, .also = [=, this] {
                    // Asked after each tooth, but the jaw is enabled only when its task lacks no
                    // other.
                    if (IsReady("jaw")) Enable({Own("spr_*_jaw")});
                  }}});
  }
}

}  // namespace level2
