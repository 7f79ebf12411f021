// Tells that an award is earned. The rules queue them: common_impl::GiveAchiev.
#pragma once

#include <string>

namespace interface {

// False while a talk, a story scene, a reward, the map or a bonus room has the player's eyes, while no press gets
// through, as when the rooms change, and in a search: the sign would cover things that are to be found.
bool AchievementWouldBeSeen();
// The badge is the number of its picture.
void AchievementShow(const std::string& award, int badge);

}  // namespace interface
