#include "game/interface/int_deploy_inv/int_deploy_inv.h"

#include "engine/platform.h"
#include "engine/settings.h"
#include "game/interface/int_lock/int_lock.h"
#include "game/levels/common/mod_common_impl/closeup.h"
#include "game/levels/common/mod_common_impl/cursors.h"
#include "game/shared/interface/motion.h"

namespace interface {

using namespace engine;

REGISTER_WIDGET(IntDeployInv);

namespace {

constexpr double SHOW_ANIM_TIME = 0.5, SKIP_MOUSE_OVER_ANIM_TIME = 0.5;
constexpr Vec CLOSE_PLACE{310, -250}, CLOSE_PLACE_WIDE{453, -272};

Panel Body() {
  return {.body = "obj_int_deploy_inv", .seconds = SHOW_ANIM_TIME, .easeIn = SlowBoth, .easeOut = SlowBoth};
}

void BindExit(const std::string& name, common_impl::Cursor cursor) {
  const Object exit(name), focus(name + "_focus");
  exit.OnPress([] { common_impl::HideDeployInv(); });
  exit.OnEnter([=] {
    SetCursor(cursor);
    HoverFade(focus, true, SKIP_MOUSE_OVER_ANIM_TIME);
  });
  exit.OnLeave([=] {
    SetCursor(common_impl::CURSOR_DEFAULT);
    HoverFade(focus, false, SKIP_MOUSE_OVER_ANIM_TIME);
  });
}

}  // namespace

void IntDeployInv::Init() {
  BindExit("spr_int_deploy_inv_close", common_impl::CURSOR_HAND);
  BindExit("int_deploy_inv_exit", common_impl::CURSOR_DOWN);
  Object("spr_int_deploy_inv_back").OnPress([] { common_impl::HideDeployInv(); });
}

void IntDeployInv::WideScreenUpdate() {
  Object("spr_int_deploy_inv_close").SetPosition(WideScreen() ? CLOSE_PLACE_WIDE : CLOSE_PLACE);
}

void IntDeployInv::Show(const std::string& closeUp, const Callback& opened) {
  const Object object(closeUp);
  if (shown_ || !object) return;
  const RunAs itself(GetOwner());
  shown_ = object;
  home_ = object.Parent();
  object.SetPosition({}).SetOn(true).Attach("obj_int_deploy_inv");
  Lock(SHOW_ANIM_TIME);
  Body().Show([=, this] {
    open_ = true;
    opened();
  });
}

void IntDeployInv::Hide() {
  if (!open_) return;
  const RunAs itself(GetOwner());
  open_ = false;
  Lock(SHOW_ANIM_TIME);
  Body().Hide([this] {
    home_ ? shown_.Attach(home_) : shown_.Detach();
    shown_ = {};
  });
}

bool IntDeployInv::Back() {
  if (!open_) return false;
  common_impl::HideDeployInv();
  return true;
}

}  // namespace interface
