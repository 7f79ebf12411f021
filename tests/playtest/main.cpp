// playtest [--data DIR] [--shots DIR] [--platform NAME] [--trace] [--seeds N | --seed K] FILE.play...
// With --seeds each script is played N times, on all cores, and `follow any`, `follow impatiently` and `fumble`
// take another course each time. With --seed it is the Kth of these courses alone.
#include <sys/wait.h>
#include <unistd.h>

#include <charconv>
#include <cstdio>
#include <filesystem>
#include <map>
#include <set>
#include <thread>
#include <vector>

#include "tests/playtest/playtest.h"

namespace {

namespace fs = std::filesystem;

constexpr const char* USAGE =
    "playtest [--data DIR] [--shots DIR] [--platform NAME] [--trace] [--seeds N | --seed K] FILE.play...\n";

struct Arguments {
  playtest::Folders folders;
  std::vector<std::string> scripts = {};
  std::string seeds = "0", seed = "1";
};

// False when they aren't understood.
bool Read(int argc, char** argv, Arguments& arguments) {
  for (int i = 1; i < argc; ++i) {
    const std::string word = argv[i];
    if (!word.starts_with("-")) {
      arguments.scripts.push_back(word);
      continue;
    }
    if (word == "--trace") {
      arguments.folders.trace = true;
      continue;
    }
    std::string* value = word == "--data"       ? &arguments.folders.data
                         : word == "--shots"    ? &arguments.folders.shots
                         : word == "--platform" ? &arguments.folders.platform
                         : word == "--seeds"    ? &arguments.seeds
                         : word == "--seed"     ? &arguments.seed
                                                : nullptr;
    if (!value || ++i == argc) return false;
    *value = argv[i];
  }
  return !arguments.scripts.empty();
}

int Number(const std::string& word) {
  int number = -1;
  std::from_chars(word.data(), word.data() + word.size(), number);
  return number;
}

// A process for each core; each course keeps its player in a folder of its own.
bool PlaySeeds(const std::string& script, const playtest::Folders& folders, int seeds) {
  std::map<pid_t, int> running;  // the seed of each process
  std::set<int> failed;
  const auto wait = [&] {
    int status = 0;
    const pid_t process = ::wait(&status);
    if (status != 0) failed.insert(running[process]);
    running.erase(process);
  };
  for (int seed = 1; seed <= seeds; ++seed) {
    if (running.size() == std::thread::hardware_concurrency()) wait();
    std::fflush(stdout);
    if (const pid_t process = fork(); process != 0) {
      running[process] = seed;
      continue;
    }
    playtest::Folders own = folders;
    own.data = fs::path(folders.data) / std::to_string(seed);
    std::exit(playtest::PlayScript(script, own, seed) ? 0 : 1);
  }
  while (!running.empty()) wait();
  std::printf("%s: %zu of %d courses fail", script.c_str(), failed.size(), seeds);
  for (const int seed : failed) std::printf("%s%d", seed == *failed.begin() ? ": " : ", ", seed);
  std::printf("\n");
  return failed.empty();
}

}  // namespace

int main(int argc, char** argv) {
  const fs::path build = fs::read_symlink("/proc/self/exe").parent_path();
  Arguments arguments{.folders = {.assets = build / "assets", .data = "", .shots = build / "shots"}};
  const bool understood = Read(argc, argv, arguments);
  const int seeds = Number(arguments.seeds), seed = Number(arguments.seed);
  if (!understood || seeds < 0 || seed < 1) {
    std::fputs(USAGE, stderr);
    return 2;
  }
  playtest::Folders& folders = arguments.folders;
  std::string own;  // without --data nothing is left behind
  if (folders.data.empty()) {
    own = fs::temp_directory_path() / "playtest-XXXXXX";
    folders.data = mkdtemp(own.data());
  }
  bool well = true;
  for (const std::string& script : arguments.scripts) {
    well = (seeds > 0 ? PlaySeeds(script, folders, seeds) : playtest::PlayScript(script, folders, seed)) && well;
  }
  if (!own.empty()) fs::remove_all(own);
  return well ? 0 : 1;
}
