#include <vector>

#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/sound.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/widget.h"

namespace interface {

using namespace engine;

namespace {

// While the application is away, the level, the other widgets and all sounds stand still.
class IntPause : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Pause;

  void Init() override {
    if (platform::EditorBuild()) return;
    Root().Attach(JORV_INTERFACE);  // above everything, also when the other widgets are hidden or take no input
    overlay_.OnPress([this] { Hide(); });
    Subscribe<ApplicationPaused>([this](const ApplicationPaused&) { Show(); });
    Subscribe<ApplicationResumed>([this](const ApplicationResumed&) {
      if (platform::Name() != "android") Hide();  // there the player says when to go on
    });
  }

  bool Back() override {
    if (!overlay_.Input()) return false;
    Hide();
    return true;
  }

 private:
  void Show() {
    overlay_.StopAnimation(Prop::Alpha).SetAlpha(1).SetOn(true);
    Object("spr_int_pause_pause_text").StopAnimation(Prop::Scale).SetScale(1);
    if (std::exchange(paused_, true)) return;
    HoldStill("jorv_level_internal");
    HoldStill(InterfaceWidget_Top_Name);
    for (const Object& widget : Object(originhub).Children()) HoldStill(widget);
    sound::PauseAll();
  }

  // What stood still before, such as a level under the options, keeps doing so afterwards.
  void HoldStill(const Object& object) {
    if (!object.Active()) return;
    object.SetActive(false);
    held_.push_back(object);
  }

  void Hide() {
    if (!std::exchange(paused_, false)) return;
    overlay_.SetInput(false);
    overlay_.Animate(Prop::Alpha, {{0, SlowBoth, 1}, {0.2, SlowBoth, 1}, {0.5, SlowBoth, 0}},
                     [this] { overlay_.SetOn(false); });
    Object("spr_int_pause_pause_text")
        .Animate(Prop::Scale, {{0, SlowBoth, 1}, {0.2, SlowBoth, 0.7}, {0.4, SlowBoth, 1}});
    for (const Object& object : held_) object.SetActive(true);
    held_.clear();
    sound::ResumeAll();
  }

  const Object overlay_ = "obj_int_pause_pause";
  std::vector<Object> held_;
  bool paused_ = false;
};
REGISTER_WIDGET(IntPause);

}  // namespace
}  // namespace interface
