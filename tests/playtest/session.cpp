// A script runs in a process of its own, watched by the one that started it: so a game can be killed and started again
// like a real one, and a crash is a failure with its line.
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <vector>

#include "engine/document.h"
#include "engine/engine.h"
#include "engine/platform.h"
#include "engine/profiles.h"
#include "engine/sound.h"
#include "engine/strings.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/save.h"
#include "tests/playtest/playtest.h"

namespace playtest {
namespace {

namespace fs = std::filesystem;

constexpr double OPENING = 3;  // seconds until a chapter's room is open

struct Line {
  int number;
  std::vector<std::string> words;
};

// Shared by both processes.
struct Progress {
  size_t line = 0;  // that is being done
  bool again = false;
  char level[32] = "";  // that the script began in, without the front end
  double played = 0;    // seconds of game time
};
Progress* progress = nullptr;
Folders folders;
int course = 1;

std::vector<std::string> Split(const std::string& line) {
  std::vector<std::string> words;
  bool quoted = false, inside = false;
  for (const char letter : line) {
    if (letter == '#' && !inside) break;
    if (letter == '"') quoted = !quoted;
    if (std::isspace(static_cast<unsigned char>(letter)) && !quoted) {
      inside = false;
      continue;
    }
    if (!inside) words.emplace_back();
    inside = true;
    if (letter != '"') words.back() += letter;
  }
  return words;
}

std::vector<Line> ReadScript(const std::string& file) {
  std::vector<Line> lines;
  std::ifstream in(file);
  int number = 0;
  for (std::string line; std::getline(in, line);) {
    ++number;
    if (auto words = Split(line); !words.empty()) lines.push_back({number, std::move(words)});
  }
  return lines;
}

void StartEngine() {
  engine::Start({.assets = folders.assets,
                 .data = folders.data,
                 .window = false,
                 .sound = false,
                 .trace = folders.trace,
                 .platform = folders.platform});
}

void StartGame(const std::string& room = "") {
  common::SeedRandom(1);
  StartEngine();
  const std::string level = progress->level;
  if (!level.empty()) engine::profiles::Add("PLAYER");  // who is there already after a restart
  common::Start();
  if (!room.empty()) {
    for (common::Progress& story : common::Saved().progress) story.currentroom = room;
  }
  // The elf offers his help in the first chapter.
  if (!level.empty() && level != "level1") common::Saved().Current().see_tutorial.shown.emplace("tutorial_page_1");
  if (!level.empty()) common::LevelSwitch(level);
}

// Without the programs that make sounds all are missing.
void CheckSounds() {
  if (!fs::exists(folders.assets + "/sounds/levels")) return;
  for (const std::string& sound : engine::sound::Missing()) throw Failure{"nobody has made the sound " + sound};
}

void CheckPictures() {
  if (!fs::exists(folders.assets + "/pictures.txt")) return;
  for (const std::string& picture : engine::MissingPictures()) throw Failure{"nobody has drawn " + picture};
}

// The names that code puts together are only known now. The rules' own small chapter does without most.
void CheckNames() {
  if (std::string(progress->level) == "testchapter") return;
  CheckSounds();
  CheckPictures();
}

// The game's process: from the present line to the end, or to a line that ends the process.
int Play(const std::string& file, const std::vector<Line>& lines) {
  if (std::exchange(progress->again, false)) StartGame();
  for (; progress->line < lines.size(); ++progress->line) {
    const Line& line = lines[progress->line];
    try {
      Do(line.words);
      CheckNames();
    } catch (const Failure& failure) {
      std::printf("%s:%d: %s\n", file.c_str(), line.number, failure.text.c_str());
      engine::Stop();
      return 1;
    }
  }
  engine::Stop();
  return 0;
}

// In the bonus chapter he has words of his own.
void CheckTexts() {
  for (const engine::Object shown : {"txt_int_blackbartext", "txt_int_dialog_task_description"}) {
    const std::string& text = shown.Text();
    const bool isId = text.starts_with("bbt_") || text.starts_with("str_");
    if (isId && !engine::HasString(text)) throw Failure{"nobody has written " + text};
  }
}

}  // namespace

void Advance(double seconds) {
  for (double left = seconds; left > tick / 2 && !engine::platform::QuitAsked(); left -= tick) {
    engine::Tick(tick);
    CheckTexts();
    if (progress) progress->played += tick;
  }
}

void StartFresh(const std::string& level, const std::string& room) {
  engine::Stop();
  fs::remove_all(folders.data);
  std::snprintf(progress->level, sizeof progress->level, "%s", level.c_str());
  StartGame(room);
}

void ContinueLater() {
  const std::string chapter = common::Saved().Current().chapter;
  engine::Stop();
  StartEngine();
  common::Start();
  common::LevelSwitch(chapter);
  Advance(OPENING);
}

void StartAgain(Ending ending) {
  ++progress->line;
  progress->again = true;
  std::fflush(stdout);
  if (ending == Ending::Killed) kill(getpid(), SIGKILL);
  engine::Stop();
  std::exit(0);
}

std::string ShotFile(const std::string& name) {
  const fs::path file = fs::path(folders.shots) / name;
  if (file.has_parent_path()) fs::create_directories(file.parent_path());
  return file;
}

int Seed(int written) { return written + (course - 1) * 1000; }

bool PlayScript(const std::string& file, const Folders& all, int which) {
  const std::vector<Line> lines = ReadScript(file);
  if (lines.empty()) {
    std::printf("%s: there is nothing to play\n", file.c_str());
    return false;
  }
  course = which;
  folders = all;
  folders.data = fs::path(all.data) / fs::path(file).filename().replace_extension(".data");
  setenv("HOME", folders.data.c_str(), 1);  // what the player keeps of the extras
  unsetenv("XDG_CONFIG_HOME");
  progress = new (mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Progress;
  const auto begin = std::chrono::steady_clock::now();
  int status = 0;
  do {
    std::fflush(stdout);
    const pid_t game = fork();
    if (game == 0) std::exit(Play(file, lines));
    waitpid(game, &status, 0);
  } while (progress->again);
  const std::chrono::duration<double> took = std::chrono::steady_clock::now() - begin;
  if (WIFSIGNALED(status)) {
    std::printf("%s:%d: the game crashed: %s\n", file.c_str(), lines[progress->line].number,
                strsignal(WTERMSIG(status)));
  }
  if (status != 0) return false;
  std::printf("%s: %.0f s played in %.2f s\n", file.c_str(), progress->played, took.count());
  return true;
}

}  // namespace playtest
