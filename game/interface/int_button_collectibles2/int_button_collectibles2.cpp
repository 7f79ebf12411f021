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
  }

  void Show(const std::string& fragment) {
    std::string path = "assets/interface/int_collect_2/" + fragment;
    path.replace(path.rfind('_'), 1, "/");
    Object("spr_int_button_collectibles2_icon").SetPicture(path);
    SlideIn();
  }
};
REGISTER_WIDGET(IntButtonCollectibles2);

}  // namespace

void Collectible2Show(const std::string& fragment) { Tell(&IntButtonCollectibles2::Show, fragment); }

}  // namespace interface
