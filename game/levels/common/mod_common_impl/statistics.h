// How long and how well the player searches and solves, for the awards. A scene or puzzle starts its stopwatch when it
// is seen, stops it when it is left, and tells when it is won. A puzzle is called by its short name: "van".
#pragma once

#include <string>
#include <string_view>

namespace common_impl {

void PassingHoStart();
void PassingHoStop();
void PassingHoWin();
void PassingHoCheck();  // after each find

void PassingMgStart(const std::string& puzzle);
void PassingMgStop(const std::string& puzzle);
void PassingMgWin(const std::string& puzzle);

// A replay of the secret level was won.
void PassingHoWinScr(std::string_view scene);
void PassingMgWinScr(std::string_view puzzle);
bool HasWonScr(std::string_view scene);  // without skipping it

}  // namespace common_impl
