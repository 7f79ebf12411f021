// A player who has found out how each puzzle is solved.
#include <algorithm>
#include <sstream>
#include <string>

#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/aim.h"
#include "tests/playtest/moves.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

// One row for each puzzle. Every part of `moves` between commas is put into `move`, and the result
// is run like lines of a script: for firstaidkit the first one becomes "drag
// obj_firstaidkit_lever_1 by 0 -120".
struct Solution {
  const char* puzzle;  // "van" for the step "win_van"
  // May hold several lines with a semicolon between them, all of them run for each move. A line
  // without a * is simply repeated, as "press obj_fight_4_clk" is.
  const char* move;    // as a script says it
  // The order counts, and so does the starting position: each move builds on what the ones before
  // it left behind.
  const char* moves;   // from the start: what stands for the * in each
};

// The first row whose puzzle is seen is taken. Strings broken over several rows are joined as they
// stand, so a break between two words needs its space, as after "6 by " in van.
constexpr Solution SOLUTIONS[] = {
    // Chapter 1
    {"manbag", "press *",
     "spr_deploy_manbag_chip_2, obj_deploy_manbag_4, spr_deploy_manbag_chip_2, obj_deploy_manbag_1, "
     "spr_deploy_manbag_chip_1, obj_deploy_manbag_4, spr_deploy_manbag_chip_3, obj_deploy_manbag_3, "
     "spr_deploy_manbag_chip_2, obj_deploy_manbag_2, spr_deploy_manbag_chip_1, obj_deploy_manbag_1"},
    {"van", "drag obj_van_slot_*",
     "16 by -600 0, 15 by 0 -120 -120 0, 17 by 0 -120 -360 0, 10 by 0 -240 -240 0, 12 by 120 0 0 -240 -120 0, 6 by "
     "-120 0 0 -120, 19 by 0 120, 21 by 0 120 -120 0 0 120, 7 by 360 0 0 -120, 14 by 0 -120, 21 by 120 0, 20 by 480 0 "
     "0 120, 13 by 600 0, 11 by 0 -120 120 0, 8 by 0 -120 -120 0, 9 by -120 0 0 -120, 18 by 360 0, 15 by 0 240 -120 0, "
     "17 by -120 0 0 240 120 0, 16 by 120 0 0 240, 9 by -120 0, 10 by -120 0 0 120, 12 by 0 120"},
    {"firstaidkit", "drag obj_firstaidkit_lever_*", "1 by 0 -120, 3 by 0 120"},
    {"controlunit", "press obj_controlunit_mmg_*_clk",
     "2, 4, 5, 6, 4, 7, 8, 9, 3, 2, 7, 6, 11, 10, 8, 3, 7, 10, 9, 12"},
    {"entrance", "press obj_entrance_*",
     "romb_4, romb_5, romb_5, round_2, round_3, romb_3, romb_3, romb_4, round_3, romb_3, round_4, romb_4, romb_3, "
     "round_3, romb_5, romb_3, round_4, romb_3, romb_2, round_2, romb_2, round_2, romb_3, romb_3, round_2, romb_3, "
     "romb_5, romb_1, round_1, round_4, romb_3, romb_1, romb_3, romb_5, round_4, romb_5, round_1, romb_3, romb_3, "
     "romb_3, romb_2, romb_2, romb_1, romb_4, romb_4, romb_1, round_2, round_3, romb_4, romb_4, romb_4"},
    {"breaking", "press obj_corridordoor_square_*",
     "2_1, 2_3, 2_5, 3_2, 3_2, 3_4, 3_4, 3_6, 4_1, 4_3, 4_3, 4_5, 4_5, 5_2, 5_4, 5_6, 6_3, 6_3"},
    {"stand", "press obj_recerptionstand_mmg_clk_*", "4, 7, 1, 5, 2, 8, 6, 9, 3"},
    {"safe", "press spr_safe_mmg_button_*", "5, 6, 8, 4"},
    {"superpuzzle_1", "press obj_superpuzzle_1_element_*", "2_7, 2_6, 3_6, 3_5, 3_4, 3_3, 4_3, 5_3, 6_3, 6_2, 6_1"},
    // Chapter 2
    {"cupboard", "press obj_slidingdoorcabinet_clk_*",
     "left, left, bottom, right, bottom, right, right, top, left, left, left"},
    {"miracle", "press obj_slidingdoorcabinet_mmg_2_*_reel", "1, 1, 2, 2, 2, 2, 2, 2, 2, 3, 4, 4, 4, 4, 4, 4, 4"},
    {"enginemg", "drag spr_enginemg_cog_* to obj_enginemg_use_*", "1, 2, 3, 4, 5, 6, 7, 8, 9"},
    {"doormg", "drag spr_doormg_token_7 by *", "-144 0, 0 104, -144 0, 0 -104, -144 0, 0 208, -144 0, 0 104, 144 0"},
    {"laserdoor", "press obj_laserdoor_mmg_part_*", "1, 3, 3, 7, 7, 5, 5, 4, 4, 2, 2, 8"},
    {"hatchmg", "press spr_hatchmg_point_*_mirror", "4, 3, 3, 3, 2, 9, 5, 5, 5, 14, 14, 14, 10, 13, 16, 16, 16, 15"},
    // Chapter 3
    {"prison", "press spr_bars_grill_part_*", "2, 2, 2, 2, 2, 3, 4, 4, 4, 4, 6, 6, 7, 7, 7, 7"},
    {"figure", "press obj_securitydesk_mmg_*_clk", "1, 2, 3, 3"},
    {"elevatormg", "until takes obj_elevatormg_mg_*; press obj_elevatormg_mg_*",
     "1_clk_elem_1, 1_clk_elem_1, 1_clk_elem_1, 1_clk_elem_4, 1_clk_elem_4, 1_clk_elem_6, 1_clk_elem_6, 1_clk_elem_7, "
     "1_clk_elem_8, 1_clk_elem_9, 1_clk_elem_9, 1_clk_elem_9, 1_clk_elem_11, 2_clk_elem_1, 2_clk_elem_1, 2_clk_elem_1, "
     "2_clk_elem_2, 2_clk_elem_4, 2_clk_elem_4, 2_clk_elem_6, 2_clk_elem_7, 2_clk_elem_8, 2_clk_elem_10, "
     "2_clk_elem_10, 2_clk_elem_10, 2_clk_elem_12"},
    {"casemg", "press obj_casemg_comb_*",
     "3_7, 2_4, 5_3, 7_7, 6_12, 6_10, 5_5, 3_5, 4_6, 5_9, 4_10, 1_9, 1_11, 2_10, 3_11, 3_13, 4_14"},
    {"cabinet_3", "press spr_cabinet_3_frag_*", "10, 9, 18, 11"},
    {"code_3", "press obj_controlunit_3_mmg_clk_*", "1, 7, 3, 3, 25"},
    {"switchoff", "press spr_switchoff_clk_*",
     "1_2, 3_2, 1_3, 3_4, 1_4, 4_4, 2_1, 3_1, 2_2, 3_3, 2_3, 4_3, 2_4, 5_3, 2_5, 4_2, 3_1, 4_3, 3_2, 4_1, 3_3, 4_5, "
     "3_4, 4_3, 3_5, 5_2, 4_1, 4_5, 4_2, 5_2, 4_3, 4_4, 4_4, 5_3, 4_5, 5_4"},
    // The bonus chapter
    {"officemg_4", "drag *",
     "spr_officemg_4_circle_1 by -73 -35, spr_officemg_4_circle_2 by 16 89, spr_officemg_4_circle_3 by -29 53, "
     "obj_officemg_4_chip by 154 3 -3 0 27 102 75 74 101 27 102 -27 74 -74 27 -102 -72 0 -18 -66 -48 -47 -65 -18 -66 "
     "18 -47 48 -18 65 18 66 47 47 66 18 0 -60"},
    {"bookshelf", "press spr_shelves_4_book_*", "10, 1, 10, 7, 3, 2, 4, 3, 6, 4, 9, 5, 12, 8, 12, 11"},
    {"safe_4", "press obj_safe_4_clk_arrow_*", "2, 3, 2, 1, 4, 1, 2, 3, start"},
    {"box_4", "press obj_snowpile_4_mmg_clk_*", "1, 2, 3, 4, 1, 2, 4, 5, 6, 4"},
    {"lovelystash", "drag spr_lovelystash_part_*",
     "1 by 30 0, 1 by 0 -30, 2 by 0 30, 3 by 30 0, 1 by 30 0, 4 by -30 0, 6 by 30 0, 3 by 0 30, 2 by 30 0, 2 by 0 30, "
     "4 by 0 30, 5 by 0 30, 6 by -30 0, 6 by 0 30"},
    {"fight_4",
     "until takes obj_fight_4_clk; until touches spr_fight_4_arrow spr_fight_4_sector*; press obj_fight_4_clk",
     "1, 2, 3"},
};

// In seconds of game time: the pause before each move, and the longest wait for the reset button,
// which makes about 50 rounds of .6 s.
constexpr double MOVE = .6, PATIENCE = 30;

// What lies between the marks, without the spaces around it.
std::vector<std::string> Parts(const std::string& text, char mark) {
  // Spaces are skipped before each part is read, so the one after a comma or semicolon is dropped,
  // and with a space as the mark several in a row count as one. Nothing after the last mark gives
  // no empty part. Quotes mean nothing here, so a name in the table can't contain a space.
  std::vector<std::string> parts;
  std::istringstream in(text);
  for (std::string part; std::getline(in >> std::ws, part, mark);) parts.push_back(part);
  return parts;
}

// Fills in every *, since a move may need its name twice: elevatormg first waits until an element
// takes a press and then presses that same one. The part itself must not contain a *, or the loop
// would never end.
std::string Replace(std::string text, const std::string& part) {
  for (size_t star; (star = text.find('*')) != std::string::npos;) text.replace(star, 1, part);
  return text;
}

// Tells whether this puzzle is the one to solve now: its step has a hint record, has started and
// isn't done, and the player is at its place. A puzzle without a hint record is therefore never
// found, even with a row in the table.
bool IsSeen(const Solution& solution) {
  const std::string step = std::string("win_") + solution.puzzle;
  const common_impl::HintRecord* record = common_impl::FindHint(step);
  if (!record || !common::IsEventStart(step) || common::IsEventDone(step)) return false;
  // The inner place counts when the record has one; standing in the outer one is then not enough.
  const std::string& place = record->subzz.empty() ? record->zz : record->subzz;
  // A puzzle can fill a room, a close-up or an opened item, so all three are compared.
  return place == room::GetCurrent() || place == common::GetCurrentSubRoom() || place == common_impl::GetCurrentInv();
}

}  // namespace

// Clears the view, resets the puzzle, finds its row and plays the moves one by one. A Failure from
// any line passes straight on to the caller.
void Solve() {
  // Each round closes one thing that lies in the way, or else looks whether the reset button can
  // be reached, and lets the game run on if not. When patience runs out the press below is tried
  // all the same.
  for (double waited = 0; waited < PATIENCE && (ClearTheWay() || !Aim(RESET)); waited += MOVE) Advance(MOVE);
  // The table counts from the start, so whatever was moved before has to be undone first.
  Press(RESET);
  const auto* solution = std::ranges::find_if(SOLUTIONS, IsSeen);
  if (solution == std::end(SOLUTIONS))
    throw Failure{"no row of solve.cpp solves what is seen in " + room::GetCurrent()};
  for (const std::string& move : Parts(solution->moves, ',')) {
    // Comes before the first move too, which gives the reset time to play out. Where .6 s may not
    // be enough, the row brings its own "until".
    Advance(MOVE);
    for (const std::string& line : Parts(solution->move, ';')) Do(Parts(Replace(line, move), ' '));
  }
  // The moves alone prove nothing: only the finished step does. Without a number the wait is 30 s,
  // and then it throws.
  Do({"until", "done", std::string("win_") + solution->puzzle});
}

}  // namespace playtest
