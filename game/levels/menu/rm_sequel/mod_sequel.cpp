// What the next story will look like, for players on phones: three pictures to take up and leaf through, and ways to
// say what they think of this one.
#include <string>

#include "engine/platform.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;
using engine::SlowBoth;
using engine::Vec;

namespace {

// Shows small pictures, one of which at a time can be brought to the middle, exchanged for its
// neighbour and put back. large_ is the number of that picture, or 0 for none, and home_ remembers
// where each belongs; Init has to fill it before anything moves. Grow brings a picture forward and
// Shrink sends it home: Take uses the first, PutBack the second and Leaf both.
constexpr int PICTURES = 3;
constexpr Vec MIDDLE = engine::FIELD.Centre();
constexpr double SMALL = 0.3, IN_FRONT = 11, DIM = 0.6;
constexpr double MARKS[PICTURES] = {-48, 0, 47};
constexpr double TAKE = 0.3, TAP = 0.7, LEAF = 1, LEAF_TAP = 1.3;

Object Picture(int number) { return "spr_sequel_screen_" + std::to_string(number); }

}  // namespace

class Sequel : public room::Room {
 public:
  void Init() override {
    for (int number = 1; number <= PICTURES; ++number) {
      const Object picture = Picture(number);
      // The depth is kept too, as Grow lifts the picture in front of the others.
      home_[number - 1] = {picture.Position(), picture.Z()};
      // large_ is read at the press, so the same picture is taken up by one press and put back by
      // the next.
      picture.OnPress([=, this] { large_ == number ? PutBack() : Take(number); });
    }
    Object("spr_sequel_screen_black").OnPress([this] { PutBack(); });
    Button("btn_sequel_arrow_left", [this] { Leaf(-1); });
    Button("btn_sequel_arrow_right", [this] { Leaf(1); });
    Button("btn_sequel_back", [] { GotoRoom("rm_menu"); });
    for (const std::string way : {"rate", "feedback"}) {
      Button("btn_sequel_" + way, [=] {
        // The name of the button makes the name of the service: rate_prompt or feedback_prompt.
        engine::platform::Service(way + "_prompt");
        GotoRoom("rm_menu");
      });
    }
  }

  void PreClose() override { engine::platform::Service("usage_event", "0"); }

  bool Back() override {
    // The first press of the key puts a large picture back, and only the next one leaves the room.
    large_ ? PutBack() : GotoRoom("rm_menu");
    return true;
  }

 private:
  struct Home {
    Vec position;
    double z = 0;
  };

  static void Button(const Object& button, const engine::Callback& action) {
    interface::HoverButton(button);
    button.OnPress([=] {
      button_click_sound();
      action();
    });
  }

  void Take(int number) {
    button_click_sound();
    port::TapDown(TAP);
    large_ = number;
    Object("obj_sequel_btn_screen_hub").SetOn(true);
    ShowAround(true);
    // Numbers start at 1 and the marks at index 0: picture 3 puts the circle at 47.
    Object("spr_sequel_circle").SetX(MARKS[number - 1]);
    Grow(number, TAKE);
  }

  void PutBack() {
    button_click_sound();
    port::TapDown(TAP);
    Object("obj_sequel_btn_screen_hub").SetOn(false);
    ShowAround(false);
    // large_ becomes 0 before the picture is home, so from now on none counts as taken up.
    Shrink(std::exchange(large_, 0), MIDDLE, TAKE);
  }

  static void ShowAround(bool on) {
    const Object backdrop("spr_sequel_screen_black");
    backdrop.SetInput(on).AnimateTo(Prop::Alpha, on ? DIM : 0, .2);
    Object("spr_sequel_circles").AnimateTo(Prop::Alpha, on, TAKE);
  }

  void Grow(int number, double seconds) const {
    const Object picture = Picture(number);
    const auto& [from, z] = home_[number - 1];
    picture.SetZ(IN_FRONT);
    // The way to the middle takes TAKE for each caller, and only the scale follows seconds: in
    // Leaf the picture is in place after .3 seconds and goes on growing until 1.3.
    picture.SetPosition(from).MoveTo(MIDDLE, TAKE, SlowBoth);
    picture.SetScale(SMALL).AnimateTo(Prop::Scale, 1, seconds, SlowBoth);
  }

  void Shrink(int number, Vec by, double seconds) const {
    const Object picture = Picture(number);
    const auto [home, z] = home_[number - 1];
    picture.SetPosition(by).MoveTo(home, seconds, SlowBoth);
    // The old depth returns only at the end, so the picture stays in front on its way home.
    picture.SetScale(1).AnimateTo(Prop::Scale, SMALL, seconds, SlowBoth, [=, z = z] { picture.SetZ(z); });
  }

  // One goes out at the side, the next one grows out of its place.
  void Leaf(int way) {
    port::TapDown(LEAF_TAP);
    const int old = large_;
    // Wraps round: back from picture 1 gives (1 - 1 - 1 + 3) % 3 + 1 = 3.
    large_ = (large_ - 1 + way + PICTURES) % PICTURES + 1;
    const Object picture = Picture(old), mark("spr_sequel_circle");
    // Goes out on the side that way points to. Then Shrink runs from home to home in 0 seconds,
    // which simply resets place, size and depth.
    picture.SetPosition(MIDDLE).MoveTo({MIDDLE.x + 1100 * way, MIDDLE.y}, LEAF, SlowBoth,
                                       [=, this] { Shrink(old, home_[old - 1].position, 0); });
    // The circle jumps to its new place while it is invisible. x is fixed here, after large_ has
    // changed, so it belongs to the new picture.
    mark.AnimateTo(Prop::Alpha, 0, .3, engine::Linear, [=, x = MARKS[large_ - 1]] {
      mark.SetX(x);
      mark.AnimateTo(Prop::Alpha, 1, .7);
    });
    Grow(large_, LEAF_TAP);
  }

  Home home_[PICTURES];
  int large_ = 0;  // the picture that was taken up
};
REGISTER_MODULE(Sequel, "assets/levels/menu/rm_sequel/mod_sequel", "rm_sequel");

}  // namespace menu
