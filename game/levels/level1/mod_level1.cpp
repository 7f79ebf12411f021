// Chapter 1: the town and the hospital.
#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/level1/story.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/level.h"

namespace level1 {

class Level1 : public common::Level {
 public:
  void Start(const std::string& param) override {
    interface::WidgetsAdd(interface::Hud::Chapter);
    common_impl::SetTutorialPages(TutorialPages());
    if (engine::Module* items = engine::LoadModule("assets/levels/level1/mod_level1_inv"))
      engine::Call(items, &engine::Module::Init);
    common::LevelLoad({.level = "level1",
                       .story = common::Story::Std,
                       .start_room = "rm_square",
                       .room_names = {"rm_square", "ho_storehos"},
                       .progress_names_room = ProgressEvents(),
                       .menu_moduls = {"rm_credits"}},
                      param);
    common_impl::SetCollectEventDone();
    common_impl::Collectibles2Load();
  }
};
REGISTER_MODULE(Level1, "assets/levels/level1/mod_level1", "level1");

}  // namespace level1
