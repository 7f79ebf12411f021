// Behind the operating room's door: what doctors need. The scissors are locked in, and the syringe has lost its needle.
#include "game/levels/common/frames/search_scene.h"

namespace level1 {

using namespace common_impl;

class Medicine : public SearchScene {
 public:
  Medicine()
      : SearchScene({.room = "rm_corridor",
                     .reward = "inv_ultravioletlamp",
                     .effects = {"obj_*_anim", "anm_*_snow"},
                     .ambience = "level1/aud_ho_corridor_env"}) {}

 private:
  void Story() override;
};
REGISTER_SEARCH(Medicine, "level1", "medicine");

void Medicine::Story() {
  // These names are the keys of the tasks: "scissors" and "syringe" must be spelled the same in
  // the Tool calls below, which refer to them.
  for (const char* thing : {"bowl", "scalpel", "mask", "syringe", "warmer", "paper", "glove", "patch", "scissors",
                            "bottle", "stethoscope", "lamp"}) {
    Task({.name = thing});
  }
  // The names are resolved once here because the action uses them in two steps: the used part
  // fades in on the closed box, then both give way to the opened box. The part therefore stands in
  // both steps.
  const std::string closed = Own("spr_*_scissors_box_closed"), part = Own("spr_*_scissors_box_used"),
                    opened = Own("spr_*_scissors_box_opened");
  Tool({.task = "scissors",
        .tool = "spr_*_scissors_box_part",
        .place = "obj_*_scissors_use_part",
        .sound = "level1/aud_ho_corridor_needle",
        .show = InTurn({FadeIn({part}), ChangeOnce({closed, part}, {opened})})});
  // The needle's sprite is named twice: .show fades it in as the tool is used, and .end lists it
  // among what is shown afterwards. Change both together.
  Tool({.task = "syringe",
        .tool = "spr_*_syringe_needle",
        .place = "obj_*_syringe_use_needle",
        .sound = "level1/aud_ho_corridor_casket",
        .show = FadeIn({Own("spr_*_syringe_part")}),
        .end = {.shown = {Own("spr_*_syringe_part")}}});
}

}  // namespace level1
