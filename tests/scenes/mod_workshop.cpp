// A toymaker's table with one of each kind of thing that a scene can hold. Scripts begin with: start workshop
#include <cmath>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "game/shared/interface/frame.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace {

using namespace engine;

REGISTER_CHAPTER(workshop, {.start_room = "rm_workshop", .room_names = {"rm_workshop"}});

class Workshop : public room::Room {
 public:
  // Wires up each thing; after that the handlers set here do the work when the player presses,
  // drags or drops.
  void Init() override {
    Light();
    Sign();
    Box();
    Theatre();
    Sand();
    Star();
    Music();
    Object("pfx_workshop_snow").SetMask("gfx_workshop_glass");
  }

 private:
  void Light() {
    Object("spr_workshop_lamp").OnPress([] {
      // Starts from the alpha of this moment, so a press in the middle of a fade turns it round
      // without a jump: from .7 it goes to 0, from .2 to 1.
      const Object light = "spr_workshop_light";
      const double from = light.Alpha();
      light.Animate(Prop::Alpha, {{0, Linear, from}, {.3, Linear, from > .5 ? 0. : 1.}});
    });
  }

  void Sign() {
    const Rect words = Object("txt_workshop_sign").Drawn();
    // Words drawn 200 by 30 get a frame of 260 by 70.
    interface::FrameGridSet("workshop_sign", {words.w + 60, words.h + 40});
  }

  void Box() {
    Object("anm_workshop_box").OnPress([this] {
      // Flipped before it is read, so the first press plays "open".
      open_ = !open_;
      Object("anm_workshop_box").Play(open_ ? "open" : "close");
    });
  }

  void Theatre() {
    Subscribe<Subtitle>(
        [](const Subtitle& line) { Object("txt_workshop_subtitle").SetText(line.show ? line.text : ""); });
    Object("vid_workshop_theatre").OnPress([] {
      Object("vid_workshop_theatre").Play("DoAnim", [] { Object("txt_workshop_subtitle").SetText("The end"); });
    });
  }

  void Sand() {
    Object("obj_workshop_sand").OnPress([] {
      Object("tmr_workshop_sand").StartTimer(3, [] { Object("txt_workshop_seconds").SetText("Ding!"); });
    });
  }

  void Star() {
    const Object star = "spr_workshop_star";
    star.OnDrop([=] {
      // Fixed only when it lies over the table top; dropped elsewhere, it can be dragged again.
      if (Overlap(star, "obj_workshop_top")) star.SetDrag(Drag::None).SetPosition({480, 340});
    });
  }

  void Music() {
    const Object crank = "spr_workshop_crank";
    crank.OnDrag([=] {
      const Vec way = Pointer() - crank.FieldPosition();
      // The field's y grows downwards while angles grow the other way, hence the minus: a pointer
      // right above the crank, way (0, -10), gives atan2(10, 0), a quarter turn.
      crank.SetAngle(std::atan2(-way.y, way.x));
    });
  }

  bool open_ = false;
};
REGISTER_MODULE(Workshop, "assets/levels/workshop/rm_workshop/mod_workshop", "rm_workshop");

}  // namespace
