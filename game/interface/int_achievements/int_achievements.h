// Tells that an award is earned. The rules queue them: common_impl::GiveAchiev.
#pragma once

#include <string>

namespace interface {

void AchievementShow(const std::string& award);

}  // namespace interface
