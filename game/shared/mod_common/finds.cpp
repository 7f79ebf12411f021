/*
 * Reads and writes the list of finds inside the record of a search's step. The list is stored as
 * pairs of names, task first and object second; adding to it means reading it, appending and
 * storing it whole.
 */
#include "game/shared/mod_common/finds.h"

#include <algorithm>

#include "game/shared/mod_common/events.h"

namespace common {

namespace {

using Names = std::vector<std::string>;
using Finds = std::vector<Names>;

EventRecord& Record(std::string_view search) { return Event("win_" + std::string(search)); }

}  // namespace

void BeginSearch(std::string_view search) {
  EventRecord& record = Record(search);
  record.start = true;
  record.own.Clear();
}

std::vector<HoFind> HoFound(std::string_view search) {
  std::vector<HoFind> finds;
  for (const Names& find : Record(search).own.Get<Finds>("found")) {
    // An entry that isn't a pair can't be read as a find and is passed over.
    if (find.size() == 2) finds.push_back({find[0], find[1]});
  }
  return finds;
}

void AddFind(std::string_view search, const HoFind& find) {
  EventRecord& record = Record(search);
  record.start = true;
  Finds finds = record.own.Get<Finds>("found");
  finds.push_back({find.task, find.object});
  record.own.Set("found", finds);
}

void ForgetOtherFinds(std::string_view search, const std::vector<HoFind>& possible) {
  const std::vector<HoFind> finds = HoFound(search);
  Finds kept;
  for (const HoFind& find : possible) {
    if (std::ranges::count(finds, find)) kept.push_back({find.task, find.object});
  }
  // Finds a, b, x with a, b, c possible keep two of three, so x goes. When nothing falls out, the
  // stored list is left alone.
  if (kept.size() < finds.size()) Record(search).own.Set("found", kept);
}

}  // namespace common
