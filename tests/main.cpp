#include <gtest/gtest.h>

#include "tests/temp_folder.h"

// Tests run in the build folder, where the compiled assets lie, and with temporary files of their own, since many run
// at the same time.
int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  std::filesystem::current_path(std::filesystem::read_symlink("/proc/self/exe").parent_path());
  const TempFolder folder;
  setenv("TMPDIR", folder.Path().c_str(), 1);
  setenv("TEST_TMPDIR", folder.Path().c_str(), 1);
  return RUN_ALL_TESTS();
}
