// Behind the badge: a wall of hundreds of badges, and twelve things among them that are none.
#include "game/levels/common/frames/search_scene.h"
#include "game/shared/mod_common/audio.h"

namespace levelext {

using namespace common;
using namespace common_impl;
using engine::Object;

class Emblems : public SearchScene {
 public:
  Emblems()
      : SearchScene({.room = "rm_surveillanceroom",
                     .reward = "inv_interrogationroomkey",
                     .effects = {"anm_*_web", "obj_*_anim"},
                     .ambience = "levelext/aud_ho_surveillanceroom_env"}) {}

  void PreOpen() override;

 private:
  void Story() override;
};
REGISTER_SEARCH(Emblems, "levelext", "emblemhos");

void Emblems::Story() {
  for (int number = 1; number <= 12; ++number) {
    const std::string task = "object_" + std::to_string(number);
    Task({.name = task});
    const Object thing(Own("spr_*_" + task));
    thing.OnPress([=, this] {
      PlayAudio(sfx, "levelext/aud_ho_emblem_select");
      Find(thing.Name(), task);
      thing.AnimateTo(engine::Prop::Scale, 1.1, .3);
    });
  }
}

// The screens of the room can still be heard.
void Emblems::PreOpen() {
  SearchScene::PreOpen();
  if (!IsReplay()) PlayAudio(env, "levelext/aud_surveillanceroom_env", true, .2);
}

}  // namespace levelext
