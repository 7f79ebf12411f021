// The 22 awards of a player: some for a feat, some for the third, fifth or tenth time of something. Each is earned
// once, and a toast tells of it. Rules call GiveAchiev for the feat and CountForAchiev for one more time.
#pragma once

#include <string>
#include <string_view>

namespace common_impl {

void GiveAchiev(std::string_view name);
// Tells of the awards that were earned before, when the player had no eyes for them: at the start of a level.
void TellAwards();

// What is counted: "win_mg" puzzles without skip, "win_ho" searches without hint, "ho_3" quick searches in a row,
// "get_collect", "get_star_collect", "get_morph_collect" finds, "win_secretroom" replays.
void CountForAchiev(std::string_view counter);

// The number of an award's badge, 1 to 22, is its place on the wall and the name of its picture; -1 for no award.
int GetPosAchiev(std::string_view name);
// The award of a badge, "" when there is none.
std::string GetNameAchiev(int badge);

}  // namespace common_impl
