/*
 * Earned awards go into the saved set of done ones and, once each, into the queue untold, from
 * which toasts are shown one by one on timers. CountForAchiev raises a saved counter and gives the
 * award whose threshold it has just reached. The flag showing keeps a level to a single chain of
 * timers, which ends when the queue is empty; what is left in it can be told by a later
 * TellAwards.
 */
#include "game/levels/common/mod_common_impl/awards.h"

#include <algorithm>

#include "engine/module.h"
#include "engine/object.h"
#include "game/interface/int_achievements/int_achievements.h"
#include "game/shared/mod_common/save.h"

namespace common_impl {

using namespace common;

namespace {

constexpr double NEXT_TOAST = 3.2;  // a sign has come, was read and is gone
constexpr double LOOK_AGAIN = 0.5, A_MOMENT = 0.1;

struct Award {
  std::string_view name;
  int badge;
  std::string_view counter = {};  // an award without one is given for a feat
  int threshold = 0;
};

// Names and badges must each stay unique, as the lookups take the first match. A feat's threshold
// of 0 is never met by counting, which starts at 1.
constexpr Award AWARDS[] = {
    {"not_skip_mg_1", 12, "win_mg", 3},
    {"not_skip_mg_2", 13, "win_mg", 5},
    {"not_skip_mg_3", 14, "win_mg", 10},
    {"not_skip_mg_4", 15, "win_mg", 28},
    {"not_skip_ho_1", 1, "win_ho", 3},
    {"not_skip_ho_2", 2, "win_ho", 5},
    {"not_skip_ho_3", 3, "win_ho", 10},
    {"not_skip_ho_4", 4, "win_ho", 16},
    {"ho_three_1", 5, "ho_3", 3},
    {"ho_three_2", 6, "ho_3", 5},
    {"ho_three_3", 7, "ho_3", 10},
    {"ho_three_obj_three", 8},
    {"ho_five_obj_five", 9},
    {"ho_ten_min", 10},
    {"ho_one_min", 11},
    {"mg_one_min", 17},
    {"get_collect_1", 19, "get_collect", 1},
    {"get_collect_2", 21, "get_collect", 12},
    {"get_morph_collect", 22, "get_morph_collect", 10},
    {"get_star_collect_1", 18, "get_star_collect", 1},
    {"get_star_collect_2", 16, "get_star_collect", 32},
    {"win_secret_4", 20, "win_secretroom", 29},
};

engine::PerLevel<bool> showing;

void ShowNext() {
  std::vector<std::string>& untold = Saved().achievements.untold;
  *showing = !untold.empty();
  if (!*showing) return;
  // While a toast wouldn't be seen, the name stays in the queue and is tried again after
  // LOOK_AGAIN.
  if (!interface::AchievementWouldBeSeen()) return engine::After(LOOK_AGAIN, ShowNext, "cmn_timers");
  const std::string name = untold.front();
  untold.erase(untold.begin());
  interface::AchievementShow(name, GetPosAchiev(name));
  engine::After(NEXT_TOAST, ShowNext, "cmn_timers");
}

}  // namespace

void GiveAchiev(std::string_view name) {
  if (!Saved().achievements.done.emplace(name).second) return;
  Saved().achievements.untold.emplace_back(name);
  TellAwards();
}

void TellAwards() {
  const engine::RunAs level(nullptr);
  // What it was given for may be about to show its reward.
  if (!std::exchange(*showing, true)) engine::After(A_MOMENT, ShowNext, "cmn_timers");
}

void CountForAchiev(std::string_view counter) {
  const int count = ++Saved().achievements.count[std::string(counter)];
  for (const Award& award : AWARDS) {
    // Equality gives an award just when its number is reached: the fifth "win_mg" gives
    // not_skip_mg_2 and doesn't ask for not_skip_mg_1 again.
    if (award.counter == counter && award.threshold == count) GiveAchiev(award.name);
  }
}

int GetPosAchiev(std::string_view name) {
  const auto award = std::ranges::find(AWARDS, name, &Award::name);
  return award == std::end(AWARDS) ? -1 : award->badge;
}

std::string GetNameAchiev(int badge) {
  const auto award = std::ranges::find(AWARDS, badge, &Award::badge);
  return award == std::end(AWARDS) ? "" : std::string(award->name);
}

}  // namespace common_impl
