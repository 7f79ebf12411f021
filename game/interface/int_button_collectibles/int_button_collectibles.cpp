#include "game/interface/int_button_collectibles/int_button_collectibles.h"

namespace interface {

REGISTER_WIDGET(IntButtonCollectibles);

void IntButtonCollectibles::Show(const std::string& toy) {
  const std::string chapter = toy.substr(0, toy.find('_'));
  engine::Object("spr_int_button_collectibles_icon")
      .SetPicture("assets/interface/int_collect/level" + chapter + "/" + toy);
  engine::Object("txt_int_button_collectibles_button_name").SetText("str_collectibles_name_" + toy);
  SlideIn();
}

}  // namespace interface
