/*
 * Tells the player which toy was found: Show puts its picture and name on the toast and then
 * slides it in.
 */
#include "game/interface/int_button_collectibles/int_button_collectibles.h"

#include "game/interface/common/toast.h"

namespace interface {

using engine::Object;

namespace {

class IntButtonCollectibles : public Toast {
 public:
  static constexpr WidgetId ID = InterfaceWidget_collectibles;
  IntButtonCollectibles()
      : Toast({.away = -160, .shown = 100, .room = "rm_collectibles", .page = "tutorial_page_10"}) {}

  void Show(const std::string& toy) {
    // The part before the underscore names the folder: "1_2" gives chapter "1" and the picture
    // "level1/1_2". The name text uses the whole of "1_2".
    const std::string chapter = toy.substr(0, toy.find('_'));
    Object("spr_int_button_collectibles_icon").SetPicture("assets/interface/int_collect/level" + chapter + "/" + toy);
    Object("txt_int_button_collectibles_button_name").SetText("str_collectibles_name_" + toy);
    SlideIn();
  }
};
REGISTER_WIDGET(IntButtonCollectibles);

}  // namespace

void CollectibleShow(const std::string& toy) { Tell(&IntButtonCollectibles::Show, toy); }

}  // namespace interface
