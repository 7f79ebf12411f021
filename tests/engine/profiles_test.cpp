#include "engine/profiles.h"

#include <gtest/gtest.h>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <csignal>
#include <fstream>
#include <nlohmann/json.hpp>
#include <thread>

#include "tests/temp_folder.h"

using namespace engine;
using nlohmann::json;
using profiles::Status;
using Names = std::vector<std::string>;

namespace {

class Profiles : public testing::Test {
 protected:
  void SetUp() override { profiles::Open(folder_.Path()); }

  void Restart() { profiles::Open(folder_.Path()); }
  void Damage(const std::string& file) { std::ofstream(folder_ / file) << "{\"half\": "; }
  static void AddWithSave(const std::string& name, int room) {
    ASSERT_TRUE(profiles::Add(name));
    ASSERT_TRUE(profiles::Select(name));
    ASSERT_TRUE(profiles::Save({{"room", room}}));
  }
  // The room that the current profile's save tells, -1 when there is none.
  static int Room() {
    json save;
    return profiles::Load(save) == Status::Ok ? save["room"].get<int>() : -1;
  }

  TempFolder folder_;
};

TEST_F(Profiles, KeepEachPlayersSave) {
  EXPECT_EQ(profiles::ListStatus(), Status::None);
  EXPECT_FALSE(profiles::Save({{"room", 1}}));
  AddWithSave("../ANNA", 1);
  AddWithSave("JÜRGEN", 2);
  EXPECT_FALSE(profiles::Add("JÜRGEN"));
  EXPECT_FALSE(profiles::Add(""));
  EXPECT_FALSE(profiles::Select("nobody"));

  Restart();
  EXPECT_EQ(profiles::Names(), (Names{"../ANNA", "JÜRGEN"}));
  EXPECT_EQ(profiles::Current(), "JÜRGEN");
  EXPECT_EQ(Room(), 2);
  EXPECT_TRUE(profiles::Select("../ANNA"));
  EXPECT_EQ(Room(), 1);

  EXPECT_TRUE(profiles::Delete("../ANNA"));
  EXPECT_EQ(profiles::Current(), "JÜRGEN");
  EXPECT_TRUE(profiles::Add("NEW"));
  EXPECT_TRUE(profiles::Select("NEW"));
  EXPECT_EQ(Room(), -1) << "a new player must not find the save of a deleted one";
}

TEST_F(Profiles, DamagedSaveIsKeptAside) {
  AddWithSave("ANNA", 1);
  for (const char* aside : {"save-1.json.damaged", "save-1.json.damaged2"}) {
    Damage("save-1.json");
    json save;
    EXPECT_EQ(profiles::Load(save), Status::Damaged);
    EXPECT_TRUE(profiles::Save({{"room", 5}}));
    EXPECT_EQ(Room(), 5);
    EXPECT_TRUE(std::filesystem::exists(folder_ / aside)) << aside;
  }
}

TEST_F(Profiles, DamagedListLosesNobody) {
  AddWithSave("ANNA", 1);
  AddWithSave("BOB", 2);
  Damage("profiles.json");
  Restart();
  EXPECT_EQ(profiles::ListStatus(), Status::Damaged);
  EXPECT_EQ(profiles::Names(), (Names{"ANNA", "BOB"}));
  EXPECT_TRUE(profiles::Select("ANNA"));
  EXPECT_EQ(profiles::ListStatus(), Status::Ok);
  Restart();
  EXPECT_EQ(profiles::ListStatus(), Status::Ok);
  EXPECT_EQ(Room(), 1);
}

// Nothing can be written while it lives.
class FullDisk {
 public:
  FullDisk() {
    std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &before_);
    const rlimit none{0, before_.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
  }
  ~FullDisk() { setrlimit(RLIMIT_FSIZE, &before_); }

 private:
  rlimit before_;
};

TEST_F(Profiles, FullDiskLeavesTheOldSave) {
  AddWithSave("ANNA", 1);
  {
    const FullDisk full;
    EXPECT_FALSE(profiles::Save({{"room", 2}}));
  }
  Restart();
  EXPECT_EQ(Room(), 1);
}

TEST_F(Profiles, NewPlayerOnAFullDiskIsSavedWhenThereIsRoomAgain) {
  AddWithSave("ANNA", 1);
  {
    const FullDisk full;
    EXPECT_TRUE(profiles::Add("BOB"));
    EXPECT_TRUE(profiles::Select("BOB"));
    EXPECT_FALSE(profiles::Save({{"room", 2}}));
  }
  EXPECT_TRUE(profiles::Save({{"room", 3}}));
  Restart();
  EXPECT_EQ(profiles::Current(), "BOB");
  EXPECT_EQ(Room(), 3);
}

// A process saves without a pause and is killed somewhere in its next two saves, however long the disk takes for one.
// What it was told to be saved must be there, whole.
TEST_F(Profiles, SurviveBeingKilledWhileSaving) {
  AddWithSave("ANNA", 0);
  auto* saved = static_cast<std::atomic<int>*>(
      mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  const std::string filler(300000, 'x');
  for (int round = 0; round < 40; ++round) {
    const int before = *saved;
    const auto start = std::chrono::steady_clock::now();
    const pid_t child = fork();
    if (child == 0) {
      for (int room = *saved + 1;; ++room) {
        if (profiles::Save({{"filler", filler}, {"room", room}})) *saved = room;
      }
    }
    while (*saved == before) usleep(50);
    std::this_thread::sleep_for((std::chrono::steady_clock::now() - start) * (round % 20) / 10);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    Restart();
    ASSERT_GE(Room(), *saved);
    ASSERT_LE(Room(), *saved + 1);
  }
  munmap(saved, sizeof *saved);
}

}  // namespace
