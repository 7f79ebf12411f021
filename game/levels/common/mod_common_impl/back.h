// The back key of phones, and Escape: one step back for each press.
#pragma once

namespace common_impl {

void AndroidBackPressed();

}  // namespace common_impl
