// playtest [--data DIR] [--shots DIR] FILE.play...
#include <cstdio>
#include <filesystem>
#include <vector>

#include "tests/playtest/playtest.h"

int main(int argc, char** argv) {
  namespace fs = std::filesystem;
  playtest::Folders folders{
      .assets = fs::read_symlink("/proc/self/exe").parent_path() / "assets", .data = "", .shots = "."};
  std::vector<std::string> scripts;
  for (int i = 1; i < argc; ++i) {
    const std::string word = argv[i];
    const bool folder = word == "--data" || word == "--shots";
    if (word.starts_with("-") && (!folder || i + 1 == argc)) {
      std::fputs("playtest [--data DIR] [--shots DIR] FILE.play...\n", stderr);
      return 2;
    }
    if (!folder) scripts.push_back(word);
    if (folder) (word == "--data" ? folders.data : folders.shots) = argv[++i];
  }

  std::string own;  // without --data nothing is left behind
  if (folders.data.empty()) {
    own = fs::temp_directory_path() / "playtest-XXXXXX";
    folders.data = mkdtemp(own.data());
  }
  bool well = true;
  for (size_t i = 0; i < scripts.size() && well; ++i) well = playtest::PlayScript(scripts[i], folders);
  if (!own.empty()) fs::remove_all(own);
  return well ? 0 : 1;
}
