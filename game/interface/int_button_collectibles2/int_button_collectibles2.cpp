#include "game/interface/int_button_collectibles2/int_button_collectibles2.h"

namespace interface {

REGISTER_WIDGET(IntButtonCollectibles2);

void IntButtonCollectibles2::Init() {
  Toast::Init();
  engine::Object("spr_int_button_collectibles2_back").OnPress([this] { Hide(); });
}

void IntButtonCollectibles2::Show(const std::string& fragment) {
  std::string path = "assets/interface/int_collect_2/" + fragment;
  path.replace(path.rfind('_'), 1, "/");
  engine::Object("spr_int_button_collectibles2_icon").SetPicture(path);
  SlideIn();
}

}  // namespace interface
