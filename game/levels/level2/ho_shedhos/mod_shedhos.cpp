// The shed at the shore: everything in it lacks something, and the panel holds what. The last thing is a key, and what
// it opens is the prize.
#include "game/levels/common/frames/search_scene.h"

namespace level2 {

using namespace common_impl;
using engine::Object;

class Shed : public SearchScene {
 public:
  Shed()
      : SearchScene({.room = "rm_shore",
                     .reward = "inv_hacksaw",
                     .effects = {"anm_*_back"},
                     .cools = true,
                     .ambience = "level2/aud_shed_env"}) {}

 private:
  void Story() override;
};
REGISTER_SEARCH(Shed, "level2", "shedhos");

void Shed::Story() {
  const std::string sounds = "level2/aud_ho_shed_";

  Item({.name = "fishingrod", .sound = sounds + "float"});
  Item({.name = "hammer", .sound = sounds + "thermos", .show = PlayOnce(Own("anm_*_use_thermos"))});
  Item({.name = "harpoon", .sound = sounds + "fan"});
  Item({.name = "map", .sound = sounds + "map"});
  Item({.name = "lamp",
        .sound = sounds + "match",
        .show = Play(Own("anm_*_use_lamp")),
        .end = {.played = {Own("anm_*_use_lamp")}}});  // it burns on
  Item({.name = "mask", .sound = sounds + "can_opener", .show = PlayOnce(Own("vid_*_use_mask"))});
  Item({.name = "pump", .sound = sounds + "scissors", .show = PlayOnce(Own("anm_*_use_scissors"))});
  Item({.name = "shell", .sound = sounds + "pearl"});
  Item({.name = "boot", .sound = sounds + "boot"});
  Item({.name = "ship", .sound = sounds + "sail"});
  Item({.name = "bottle",
        .show = Together({InTurn({Wait(.8), Sound(sounds + "bottle_opener")}), PlayOnce(Own("anm_*_use_bottle"))})});
  Item({.name = "hacksaw", .sound = sounds + "key", .show = PlayOnce(Own("anm_*_use_key")), .last = true});
  Remark("obj_*_hacksaw_case", "bbt_shedhos_use_hacksaw");
}

}  // namespace level2
