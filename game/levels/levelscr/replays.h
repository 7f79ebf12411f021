// What can be played again, in the order of the cinema's pictures: "van" is the replay "mg_van_scr".
#pragma once

namespace levelscr {

inline constexpr const char* PUZZLES[] = {"casemg",    "doormg",      "elevatormg", "enginemg", "entrance",
                                          "hatchmg",   "lovelystash", "officemg_4", "safe_4",   "superpuzzle_1",
                                          "switchoff", "van",         "fight_4"};
inline constexpr const char* SEARCHES[] = {
    "anatomyhos",   "boxhos",   "boxhos_4",    "cabinethos_3", "computerhos", "deskhos",  "emblemhos", "forensichos",
    "geographyhos", "medicine", "morphinghos", "picture",      "shedhos",     "shelfhos", "shiphos",   "storehos"};

}  // namespace levelscr
