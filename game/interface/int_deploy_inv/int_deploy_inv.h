// The panel in which an item is seen large. It only shows: what opening and closing mean for the game is in
// mod_common_impl/item_close_up.h, which everybody else calls.
#pragma once

#include <string>

#include "engine/callback.h"

namespace interface {

// A close-up is an object "deploy_inv_<item>". Nothing happens while another one is seen.
void DeployInvShow(const std::string& closeUp, const engine::Callback& opened);
void DeployInvHide();
// The close-up that stands open: "" while it comes and as soon as it goes.
std::string DeployInvCurrent();

}  // namespace interface
