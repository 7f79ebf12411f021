/*
 * Shows a found photo fragment on a toast, and the whole photo too when the set is complete. Show
 * fills in the pictures and the words before it slides the toast in, and a complete photo stays
 * for a time of its own.
 */
#include "game/interface/int_button_collectibles2/int_button_collectibles2.h"

#include "game/interface/common/toast.h"

namespace interface {

using engine::Object;

namespace {

class IntButtonCollectibles2 : public Toast {
 public:
  static constexpr WidgetId ID = InterfaceWidget_collectibles2;
  IntButtonCollectibles2()
      : Toast({.away = 1180, .shown = 905, .room = "rm_collectibles2", .page = "tutorial_page_13"}) {}

  void Init() override {
    Toast::Init();
    Object("spr_int_button_collectibles2_back").OnPress([this] { GivesWay(); });
    // The photo takes over the button's handlers, so a press on either does the same.
    Object("spr_int_button_collectibles2_photo")
        .SetHandlers(Object("obj_int_button_collectibles2_button").GetHandlers());
  }

  void Show(const std::string& fragment, bool whole) {
    // "3_8" splits into folder "3" and picture "8"; the whole photo is "whole" in that same
    // folder.
    const size_t photo = fragment.find('_');
    const std::string path = "assets/interface/int_collect_2/" + fragment.substr(0, photo) + "/";
    Object("spr_int_button_collectibles2_icon").SetPicture(path + fragment.substr(photo + 1));
    Object("spr_int_button_collectibles2_photo").SetPicture(path + "whole").SetOn(whole);
    Object("txt_int_button_collectibles2_button_name")
        .SetText(whole ? "str_int_button_collectibles2_whole" : "str_int_button_collectibles2");
    SlideIn(whole ? LOOK : STAY);
  }

 private:
  static constexpr double LOOK = 6;  // at who is on it
};
REGISTER_WIDGET(IntButtonCollectibles2);

}  // namespace

void Collectible2Show(const std::string& fragment, bool whole) { Tell(&IntButtonCollectibles2::Show, fragment, whole); }

}  // namespace interface
