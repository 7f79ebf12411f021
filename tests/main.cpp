#include <gtest/gtest.h>

#include <filesystem>

// Tests run in the build folder, where the compiled assets lie, wherever they are called from.
int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  std::filesystem::current_path(std::filesystem::read_symlink("/proc/self/exe").parent_path());
  return RUN_ALL_TESTS();
}
