// A chapter for tests of the rules that all chapters share. Scripts begin with: start testchapter
#include "game/shared/mod_common/level.h"

namespace {

// Describes a whole chapter as data and hands it to LevelLoad when the chapter starts. The names
// in it tie the modules together: rooms, searches and the puzzle are listed by the names they go
// by, and the events by those that their stories use. A name changed here must change in the
// module that uses it too.
class TestChapter : public common::Level {
 public:
  void Start(common::Entry entry) override {
    // An event entry is a name, then perhaps a room, then perhaps a list of other events, and each
    // event in such a list has its own entry further up. Followed backwards, win_clock names
    // use_crowbar, that names use_pump and get_crowbar, use_pump names use_key and get_pump, and
    // use_key names get_key. The start room is one of the listed rooms. The yard builds its names
    // from "get_" and a thing, so a thing added to its loop belongs in this table as well.
    common::LevelLoad({.level = "testchapter",
                       .start_room = "rm_yard",
                       .room_names = {"rm_yard", "rm_hall", "rm_cellar", "rm_study", "rm_gallery", "mg_clock",
                                      "ho_shelf", "ho_attic", "ho_drawer"},
                       .progress_names_room = {{"opn_yard"},
                                               {"opn_hall"},
                                               {"opn_cellar"},
                                               {"opn_study"},
                                               {"opn_gallery"},
                                               {"get_key", "rm_yard"},
                                               {"use_key", "rm_yard", {"get_key"}},
                                               {"get_auger", "rm_yard"},
                                               {"get_coin", "rm_yard"},
                                               {"get_pump", "rm_yard"},
                                               {"get_awl", "rm_yard"},
                                               {"get_crowbar", "rm_yard"},
                                               {"get_ruler", "rm_yard"},
                                               {"get_handle", "rm_yard"},
                                               {"get_burner", "rm_yard"},
                                               {"use_handle"},
                                               {"get_torch"},
                                               {"clk_bell", "rm_hall", {"use_key"}},
                                               {"opn_attic", "rm_hall"},
                                               {"win_attic", "rm_hall", {"use_key"}},
                                               {"win_mini_ho_lantern"},
                                               {"win_mini_ho_chest", "rm_hall"},
                                               {"use_pump", "rm_hall", {"use_key", "get_pump"}},
                                               {"use_crowbar", "rm_hall", {"use_pump", "get_crowbar"}},
                                               {"win_clock", "rm_hall", {"use_crowbar"}},
                                               {"win_shelf", "rm_yard"},
                                               {"clk_ice", "rm_cellar"},
                                               {"clk_snow", "rm_cellar"},
                                               {"clk_latch", "rm_cellar"},
                                               {"get_collect_item_1_1", "rm_cellar"},
                                               {"win_drawer", "rm_study"},
                                               {"clk_light", "rm_gallery"},
                                               {"clk_study_point_1", "rm_study"},
                                               {"clk_study_point_2", "rm_study"},
                                               {"clk_study_numbers", "rm_study"},
                                               {"clk_visor_study", "rm_study", {"clk_study_numbers"}}},
                       .menu_moduls = {"rm_credits"}},
                      entry);
  }
};
// The last name is the same as the level's name above, and REGISTER_PUZZLE for the clock gives it
// as well.
REGISTER_MODULE(TestChapter, "assets/levels/testchapter/mod_testchapter", "testchapter");

}  // namespace
