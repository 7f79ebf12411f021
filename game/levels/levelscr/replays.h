// What can be played again, in the order of the cinema's pictures: "mg_van" as "mg_van_scr".
#pragma once

namespace levelscr {

inline constexpr const char* PUZZLES[] = {
    "mg_casemg",     "mg_doormg", "mg_elevatormg",    "mg_enginemg",  "mg_entrance", "mg_hatchmg", "mg_lovelystash",
    "mg_officemg_4", "mg_safe_4", "mg_superpuzzle_1", "mg_switchoff", "mg_van",      "mg_fight_4"};
inline constexpr const char* SEARCHES[] = {"ho_anatomyhos",   "ho_boxhos",   "ho_boxhos_4",    "ho_cabinethos_3",
                                           "ho_computerhos",  "ho_deskhos",  "ho_emblemhos",   "ho_forensichos",
                                           "ho_geographyhos", "ho_medicine", "ho_morphinghos", "ho_picture",
                                           "ho_shedhos",      "ho_shelfhos", "ho_shiphos",     "ho_storehos"};

}  // namespace levelscr
