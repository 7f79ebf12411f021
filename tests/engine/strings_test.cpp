/*
 * Tests the build's text merger and the game's reader together: Merge runs tools/merge-texts on
 * two files, and OpenStrings reads the strings.txt that comes out. The second test reads the
 * merger's complaints instead.
 */
#include "engine/strings.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <fstream>

#include "tests/temp_folder.h"

using engine::String;

namespace {

// Merges the two texts as the build does; false when the build would fail.
bool Merge(const TempFolder& folder, const std::string& first, const std::string& second) {
  std::ofstream(folder / "1.txt") << first;
  std::ofstream(folder / "2.txt") << second;
  // It runs inside the folder so that errors name plain "2.txt", without the temporary path.
  const std::string command = "cd " + folder.Path() + " && " + SOURCE_FOLDER + "/tools/merge-texts 1.txt 2.txt";
  return std::system((command + " > strings.txt 2> errors").c_str()) == 0;
}

TEST(Strings, ComeFromEveryFileWithTheirParameters) {
  const TempFolder folder;
  ASSERT_TRUE(Merge(folder, "# Rooms\npop_lane = Lane\n\nfound = %1 of %0, %0! 100%\n", "lines = One\\nTwo = 2\n"));
  engine::OpenStrings(folder.Path());
  EXPECT_EQ(String("pop_lane"), "Lane");
  // A "%0" that comes in as a parameter stays as it is and isn't filled in again.
  EXPECT_EQ(String("found", {"9", "%0"}), "%0 of 9, 9! 100%");
  // A missing parameter leaves nothing in its place.
  EXPECT_EQ(String("found", {"9"}), " of 9, 9! 100%");
  EXPECT_EQ(String("lines"), "One\nTwo = 2");
  EXPECT_EQ(String("12 %0", {"s"}), "12 s") << "an unknown id is its own text";
  EXPECT_FALSE(engine::HasString("# Rooms"));
}

TEST(Strings, MistakesFailTheBuildWithTheirPlace) {
  const TempFolder folder;
  EXPECT_FALSE(Merge(folder, "a = 1\n", "b = 1\na = 2\nnonsense\n"));
  std::ifstream errors(folder / "errors");
  const std::string text(std::istreambuf_iterator<char>(errors), {});
  // The merger goes on after the first mistake, so both are told at once.
  EXPECT_EQ(text, "2.txt:2: a stands already in 1.txt:1\n2.txt:3: expected `id = text`\n");
}

}  // namespace
