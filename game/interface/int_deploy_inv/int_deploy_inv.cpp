/*
 * Borrows an object from the document, shows it in a sliding panel and puts it back afterwards.
 * Show remembers the object and its parent, and Hide returns it when the slide is over. Close
 * buttons and Back don't hide the panel themselves but send a message.
 */
#include "game/interface/int_deploy_inv/int_deploy_inv.h"

#include "engine/bus.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/press.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/cursors.h"

namespace interface {

using namespace engine;

namespace {

constexpr double SHOW_ANIM_TIME = 0.5, SKIP_MOUSE_OVER_ANIM_TIME = 0.5;

Panel Body() {
  return {.body = "obj_int_deploy_inv", .seconds = SHOW_ANIM_TIME, .easeIn = SlowBoth, .easeOut = SlowBoth};
}

class IntDeployInv : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Deploy_Inv;
  void Init() override;
  bool Back() override;

  void Show(const std::string& closeUp, const Callback& opened);
  void Hide();
  std::string Current() const { return open_ ? shown_.Name() : ""; }

 private:
  // shown_ is set from the start of Show to the end of Hide, open_ just between the two slides.
  // While shown_ is set and open_ is not, the panel is moving, and both Show and Hide do nothing.
  Object shown_, home_;
  bool open_ = false;
};
REGISTER_WIDGET(IntDeployInv);

void IntDeployInv::Init() {
  const Object close("spr_int_deploy_inv_close"), exit("int_deploy_inv_exit"), around("spr_int_deploy_inv_back");
  for (const Object& way : {close, exit, around}) way.OnPress([] { Send(Event_DeployInv_Close{}); });
  Hover(close, "spr_int_deploy_inv_close_focus", common::CURSOR_HAND, SKIP_MOUSE_OVER_ANIM_TIME);
  Hover(exit, "int_deploy_inv_exit_focus", common::CURSOR_DOWN, SKIP_MOUSE_OVER_ANIM_TIME);
}

void IntDeployInv::Show(const std::string& closeUp, const Callback& opened) {
  const Object object(closeUp);
  // With a panel already up or no object of that name the call is dropped, and `opened` doesn't
  // run.
  if (shown_ || !object) return;
  shown_ = object;
  // Read before Attach below changes the parent.
  home_ = object.Parent();
  object.SetPosition({}).SetOn(true).Attach("obj_int_deploy_inv");
  Lock(SHOW_ANIM_TIME);
  KeepNextOrLeave();
  Body().Show([=, this] {
    open_ = true;
    opened();
    DoNext();
  });
}

void IntDeployInv::Hide() {
  if (!open_) return;
  // Cleared at the start of the slide, so Current gives an empty name from here on.
  open_ = false;
  Lock(SHOW_ANIM_TIME);
  KeepNext();
  Body().Hide([this] {
    // An object that had no parent is detached again instead of being left in the panel.
    home_ ? shown_.Attach(home_) : shown_.Detach();
    shown_ = {};
    DoNext();
  });
}

bool IntDeployInv::Back() {
  // False tells the caller that nothing was open to close.
  if (!open_) return false;
  Send(Event_DeployInv_Close{});
  return true;
}

}  // namespace

void DeployInvShow(const std::string& closeUp, const Callback& opened) { Tell(&IntDeployInv::Show, closeUp, opened); }
void DeployInvHide() { Tell(&IntDeployInv::Hide); }
std::string DeployInvCurrent() {
  // Without a loaded widget the answer is the same as for a closed panel.
  const auto* panel = Loaded<IntDeployInv>();
  return panel ? panel->Current() : "";
}

}  // namespace interface
