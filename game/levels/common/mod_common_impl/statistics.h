// How long and how well the player searches and solves, for the awards. A scene or puzzle starts its stopwatch when it
// is seen, stops it when it is left, and tells when it is won. Names are short: "van". Without a name it is the scene
// or puzzle on the screen.
#pragma once

#include <string_view>

namespace common_impl {

void PassingHoStart();
void PassingHoStop();
void PassingHoWin();
void PassingHoCheck();  // after each find

void PassingMgStart(std::string_view puzzle = "");
void PassingMgStop(std::string_view puzzle = "");
void PassingMgWin(std::string_view puzzle = "");

// A replay of the secret level was won.
void PassingHoWinScr(std::string_view scene);
void PassingMgWinScr(std::string_view puzzle);

}  // namespace common_impl
