// compile-scenes SOURCE OUT: turns every SVG document below SOURCE/game and SOURCE/tests into what the engine loads.
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <list>
#include <map>
#include <memory>

#include "engine/strings.h"
#include "tools/scenes/document.h"
#include "tools/scenes/guide.h"

namespace fs = std::filesystem;

namespace {

constexpr double GUIDE_PICTURE = .6;  // pixels for a unit

struct Job {
  std::string file, level;
  fs::path out;
  std::unique_ptr<scenes::Reader> reader;
};

std::vector<fs::path> Sources(const fs::path& root) {
  std::vector<fs::path> files;
  for (const char* folder : {"game", "tests"}) {
    if (!fs::exists(root / folder)) continue;
    for (const auto& entry : fs::recursive_directory_iterator(root / folder)) {
      if (entry.path().extension() == ".svg") files.push_back(entry.path());
    }
  }
  std::sort(files.begin(), files.end());
  return files;
}

std::vector<fs::path> Compiled(const fs::path& out) {
  std::vector<fs::path> files;
  for (const auto& entry : fs::recursive_directory_iterator(out)) {
    if (entry.path().extension() == ".scene") files.push_back(entry.path());
  }
  return files;
}

// "game/levels/menu/rm_menu.svg" becomes "levels/menu/rm_menu.scene".
fs::path PlaceInGame(const fs::path& file, const fs::path& root) {
  fs::path place = fs::relative(file, root);
  if (*place.begin() == "game") place = fs::relative(place, "game");
  return place.replace_extension(".scene");
}

bool UpToDate(const std::vector<fs::path>& sources, const std::vector<fs::path>& guide, const fs::path& out,
              const fs::path& index, const char* self) {
  if (!fs::exists(index) || Compiled(out).size() != sources.size()) return false;
  const auto made = fs::last_write_time(index);
  const auto older = [&](const fs::path& file) { return fs::last_write_time(file) < made; };
  // A folder is younger when a document was added to it or taken away.
  return older(self) && older(out / "strings.txt") && std::ranges::all_of(guide, older) &&
         std::all_of(sources.begin(), sources.end(),
                     [&](const fs::path& file) { return older(file) && older(file.parent_path()); });
}

// Documents of one level are loaded together, and those that belong to no level with each of them.
std::string LevelOf(const fs::path& place) {
  auto part = place.begin();
  if (*part == "tests") return place.parent_path();
  const fs::path level = *part == "levels" ? *++part : fs::path();
  return level == "common" ? "" : level.string();
}

// A name must stand once among the documents that are loaded together.
void FindDoubles(const std::list<Job>& jobs, std::vector<scenes::Problem>& problems) {
  std::map<std::string, std::map<std::string, std::string>> owners;  // name, then level, to file
  for (const Job& job : jobs) {
    for (const engine::ObjectDef& object : job.reader->Finish().objects) {
      auto& levels = owners[object.name];
      if (object.name.empty()) continue;
      for (const auto& [level, file] : levels) {
        if (level == job.level || level.empty() || job.level.empty()) {
          problems.push_back({job.file, 0, object.name, "this name also stands in " + file});
        }
      }
      levels[job.level] = job.file;
    }
  }
}

// A half scene would pass for a compiled one.
bool Write(const Job& job) {
  std::ofstream stream(job.out);
  if (stream << engine::WriteDocument(job.reader->Finish()) << std::flush) return true;
  fs::remove(job.out);
  return false;
}

void RemoveStale(const fs::path& out, const std::list<Job>& jobs) {
  for (const fs::path& file : Compiled(out)) {
    if (std::none_of(jobs.begin(), jobs.end(), [&](const Job& job) { return job.out == file; })) fs::remove(file);
  }
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 3) {
    std::fputs("compile-scenes SOURCE OUT\n", stderr);
    return 2;
  }
  const fs::path root = argv[1], out = argv[2], index = out / "pictures.txt";
  const auto sources = Sources(root);
  if (UpToDate(sources, scenes::GuideSources(root), out, index, argv[0])) return 0;
  const auto began = fs::file_time_type::clock::now();
  engine::OpenStrings(out);

  scenes::Gallery gallery(out);
  std::list<Job> jobs;
  std::vector<scenes::Problem> problems;
  for (const fs::path& file : sources) {
    const fs::path place = PlaceInGame(file, root);
    Job& job = jobs.emplace_back(file, LevelOf(place), out / place,
                                 std::make_unique<scenes::Reader>(file, place.parent_path(), gallery));
    problems.insert(problems.end(), job.reader->Problems().begin(), job.reader->Problems().end());
    fs::create_directories(job.out.parent_path());
  }
  scenes::CompileGuide(
      root, out,
      [&](const std::string& scene, const std::string& picture) {
        const auto job = std::ranges::find(jobs, scene, [](const Job& each) { return each.out.stem().string(); });
        if (job == jobs.end()) return false;
        job->reader->AddView(picture, GUIDE_PICTURE);
        return true;
      },
      problems);
  for (const std::string& error : gallery.Draw(problems.empty())) problems.push_back({"pictures", 0, "", error});
  FindDoubles(jobs, problems);
  const auto unwritten = std::ranges::find_if_not(jobs, Write);
  if (unwritten != jobs.end()) problems.push_back({unwritten->out, 0, "", "can't be written: is the disk full?"});
  RemoveStale(out, jobs);

  for (const auto& problem : problems) {
    std::fprintf(stderr, "%s:%d: %s: %s\n", problem.file.c_str(), problem.line, problem.object.c_str(),
                 problem.text.c_str());
  }
  if (!problems.empty()) {
    // As old as this program: all is looked at again next time, but only what is new is drawn.
    if (fs::exists(index)) fs::last_write_time(index, fs::last_write_time(argv[0]));
    return 1;
  }
  fs::last_write_time(index, began);  // what was saved since then is younger
  return 0;
}
