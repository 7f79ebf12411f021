// Whether a player who closes the game and comes back finds everything as it was. Two copies of the running game are
// made: one plays on for a moment, the other is closed and started again. Both then look into every close-up of the
// room and tell what is there, what moves and what can be pressed, what is carried and what is to be done.
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

#include "engine/engine.h"
#include "engine/window.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

using engine::Object;

constexpr double UNTIL_SETTLED = 12, ZOOM = 1.2;

// What comes and goes by the clock or the pointer, whatever was played.
bool IsPassing(const std::string& name) {
  for (const char* part : {"_focus", "_cloth_", "_collect_item", "_replace_item", "_morph_item", "int_frame_subroom",
                           "int_tutorial", "tmr_achiev_", "_rat"}) {
    if (name.find(part) != std::string::npos) return true;
  }
  return name.empty();
}

// Gates light up under the pointer, and of the items those are seen whose page is open.
bool ComesAndGoes(const std::string& name) { return name.starts_with("g") || name.starts_with("hub_int_inventory_"); }

void Tell(const Object& object, std::set<std::string>& found) {
  const bool gone = !object.Visible() && !object.Active();  // such as a video that was shown
  if (gone || IsPassing(object.Name())) return;
  const bool unseen = object.Alpha() == 0 && !ComesAndGoes(object.Name());
  found.insert(object.Name() + (object.Active() ? "" : " stands still") + (object.Input() ? "" : " takes no press") +
               (unseen ? " unseen" : ""));
  for (const Object& child : object.Children()) Tell(child, found);
}

std::vector<std::string> CloseUps(const Object& object) {
  std::vector<std::string> names;
  for (const Object& child : object.Children()) {
    if (child.Name().starts_with("gzz_") && child.TakesInput()) names.push_back(child.Data("target"));
    for (std::string& name : CloseUps(child)) names.push_back(std::move(name));
  }
  return names;
}

std::set<std::string> Everything() {
  common::CloseSubRoomAll();
  Advance(ZOOM);
  const Object room(room::GetCurrent());
  std::set<std::string> found{"in " + room.Name(), "to do: " + common::Saved().Current().task_current};
  for (const Object& item : Object("obj_int_inventory").Children()) Tell(item, found);
  for (const std::string& closeUp : CloseUps(room)) {
    common::GotoSubRoom(closeUp);
    Advance(ZOOM);
    Tell(closeUp, found);
    common::CloseSubRoomAll();
    Advance(ZOOM);
  }
  // Items that open, whether they are open or not.
  for (const Object hub : {Object(common::game().level + "_inv_deploy"), Object("obj_int_deploy_inv")}) {
    for (const Object& child : hub.Children()) {
      if (child.Name().starts_with("deploy_inv_")) Tell(child, found);
    }
  }
  Tell(room, found);
  return found;
}

// A copy has only the thread that makes it. What another one holds at that moment, such as the lock of the fonts, would
// be held in the copy for ever.
void WaitForOtherThreads() {
  const auto rests = [](const std::filesystem::path& thread) {
    std::ifstream stat(thread / "stat");
    std::string text;
    std::getline(stat, text);  // nothing, if it has just ended
    return text.empty() || text[text.rfind(')') + 2] == 'S' || thread.filename() == std::to_string(getpid());
  };
  const std::filesystem::directory_iterator none;
  while (std::find_if_not(std::filesystem::directory_iterator("/proc/self/task"), none, rests) != none) usleep(1000);
}

// Runs `code` in a copy of this process and answers what it tells.
template <class Code>
std::set<std::string> InCopy(Code code) {
  int ends[2];
  if (pipe(ends) != 0) throw Failure{"no pipe"};
  std::fflush(stdout);
  engine::window::Close();  // a copy has no other threads, and would wait for the one that reads pictures
  WaitForOtherThreads();
  const pid_t copy = fork();
  if (copy == 0) {
    close(ends[0]);
    code();
    std::string text;
    for (const std::string& line : Everything()) text += line + "\n";
    for (size_t at = 0; at < text.size();)
      at += static_cast<size_t>(std::max<ssize_t>(0, write(ends[1], &text[at], text.size() - at)));
    _exit(0);
  }
  close(ends[1]);
  std::set<std::string> found;
  std::string line;
  for (char letter; read(ends[0], &letter, 1) == 1;) {
    if (letter != '\n') {
      line += letter;
      continue;
    }
    found.insert(std::exchange(line, {}));
  }
  close(ends[0]);
  int status = 0;
  waitpid(copy, &status, 0);
  if (status != 0) throw Failure{"the game crashed while it was closed and started again"};
  return found;
}

std::string FirstOf(const std::set<std::string>& these, const std::set<std::string>& others) {
  std::string text;
  int told = 0;
  for (const std::string& line : these) {
    if (!others.contains(line) && ++told <= 6) text += "\n    " + line;
  }
  return text;
}

}  // namespace

void CheckReload() {
  const auto before = InCopy([] { Advance(UNTIL_SETTLED); });
  const auto after = InCopy([] {
    Advance(UNTIL_SETTLED);
    ContinueLater();
  });
  if (before == after) return;
  throw Failure{"after a restart things are different. Only before it:" + FirstOf(before, after) +
                "\n  Only after it:" + FirstOf(after, before)};
}

}  // namespace playtest
