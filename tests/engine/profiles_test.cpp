/*
 * Runs the profile module against a real temporary folder and checks what survives on disk when
 * files are damaged, the folder vanishes, the disk is full or the process is killed. The fixture
 * opens the folder before each test, and Restart opens it again so that the module has to go by
 * what lies there. The list of players is in profiles.json, and each save is in a numbered save
 * file that also tells its player's name. Tests that spoil or copy a file therefore do so first,
 * restart, and then compare names, list status and the saved room.
 */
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
  // The temporary stream is closed at the end of the statement, so the half-written JSON is on the
  // disk before the next call reads it.
  void Damage(const std::string& file) { std::ofstream(folder_ / file) << "{\"half\": "; }
  static void AddWithSave(const std::string& name, int room) {
    // A failed ASSERT leaves only this helper, not the test that called it, so the test goes on
    // and may report further failures.
    ASSERT_TRUE(profiles::Add(name));
    ASSERT_TRUE(profiles::Select(name));
    ASSERT_TRUE(profiles::Save({{"room", room}}));
  }
  // The room that the current profile's save tells, -1 when there is none.
  static int Room() {
    json save;
    // A damaged save gives -1 as well, since only Status::Ok lets the room be read.
    return profiles::Load(save) == Status::Ok ? save["room"].get<int>() : -1;
  }

  TempFolder folder_;
};

// The names are chosen to be bad file names: "../ANNA" would lead out of the folder if it were
// used as a path, and the other holds a letter outside ASCII.
TEST_F(Profiles, KeepEachPlayersSave) {
  EXPECT_EQ(profiles::ListStatus(), Status::None);
  // With no player there is nobody to save for, so Save must refuse.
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
  // The deleted player was the current one, so the one who is left takes the place.
  EXPECT_EQ(profiles::Current(), "JÜRGEN");
  EXPECT_TRUE(profiles::Add("NEW"));
  EXPECT_TRUE(profiles::Select("NEW"));
  EXPECT_EQ(Room(), -1) << "a new player must not find the save of a deleted one";
}

TEST_F(Profiles, DamagedSaveIsKeptAside) {
  AddWithSave("ANNA", 1);
  // A million open brackets try how the reader copes with very deep nesting. In the third case all
  // of them are closed again, so that text is well-formed JSON and must still count as damaged.
  const std::string endless = R"({"room": )" + std::string(1000000, '[');
  // The folder isn't emptied between the rounds, so each damaged save needs a new name: the first
  // goes without a number, the next ones get 2 and 3.
  for (const auto& [damage, aside] : {std::pair{std::string(R"({"half": )"), "save-1.json.damaged"},
                                      {endless, "save-1.json.damaged2"},
                                      {endless + std::string(1000000, ']') + "}", "save-1.json.damaged3"}}) {
    std::ofstream(folder_ / "save-1.json") << damage;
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
  // The names come back from the save files, but the status stays Damaged until Select writes a
  // whole list again. The second restart proves that this list reached the disk.
  EXPECT_EQ(profiles::ListStatus(), Status::Damaged);
  EXPECT_EQ(profiles::Names(), (Names{"ANNA", "BOB"}));
  EXPECT_TRUE(profiles::Select("ANNA"));
  EXPECT_EQ(profiles::ListStatus(), Status::Ok);
  Restart();
  EXPECT_EQ(profiles::ListStatus(), Status::Ok);
  EXPECT_EQ(Room(), 1);
}

TEST_F(Profiles, ListThatDoesntFitTheSavesIsMadeAnew) {
  AddWithSave("ANNA", 1);
  AddWithSave("BOB", 2);
  // Each round patches this good copy, so the mistakes don't add up. ANNA has save 1 and BOB save
  // 2. The patches drop ANNA while her save still lies there, give her Bob's save, one that
  // doesn't exist or one of the wrong type, change her name to a taken or an unknown one, or break
  // the list's shape.
  const json whole = json::parse(std::ifstream(folder_ / "profiles.json"));
  for (const char* patch : {
           R"([{"op": "remove", "path": "/profiles/0"}])",
           R"([{"op": "replace", "path": "/profiles/0/save", "value": 2}])",
           R"([{"op": "replace", "path": "/profiles/0/save", "value": 3}])",
           R"([{"op": "replace", "path": "/profiles/0/save", "value": "1"}])",
           R"([{"op": "replace", "path": "/profiles/0/name", "value": "BOB"}])",
           R"([{"op": "replace", "path": "/profiles/0/name", "value": "ANNE"}])",
           R"([{"op": "replace", "path": "/profiles/0", "value": "ANNA"}])",
           R"([{"op": "replace", "path": "/current", "value": "ANNE"}])",
           R"([{"op": "remove", "path": "/profiles"}])",
       }) {
    SCOPED_TRACE(patch);
    // The file put aside in the round before must go, or the check below would pass without a new
    // one. In the first round there is none, and remove then just returns false.
    std::filesystem::remove(folder_ / "profiles.json.damaged");
    std::ofstream(folder_ / "profiles.json") << whole.patch(json::parse(patch));
    Restart();
    EXPECT_EQ(profiles::ListStatus(), Status::Damaged);
    EXPECT_EQ(profiles::Names(), (Names{"ANNA", "BOB"}));
    EXPECT_TRUE(std::filesystem::exists(folder_ / "profiles.json.damaged"));
    EXPECT_TRUE(profiles::Select("ANNA"));
    EXPECT_EQ(Room(), 1);
    EXPECT_TRUE(profiles::Select("BOB"));
    EXPECT_EQ(Room(), 2);
  }
}

TEST_F(Profiles, CopiedSaveIsAPlayerOfItsOwn) {
  AddWithSave("ANNA", 1);
  // The copy still tells the name ANNA, which is taken, so its player is named after the file's
  // number: save-7.json gives "ANNA 7". The second restart checks that this name stays and doesn't
  // grow again.
  std::filesystem::copy(folder_ / "save-1.json", folder_ / "save-7.json");
  Restart();
  EXPECT_EQ(profiles::Names(), (Names{"ANNA", "ANNA 7"}));
  EXPECT_TRUE(profiles::Select("ANNA 7"));
  Restart();
  EXPECT_EQ(profiles::ListStatus(), Status::Ok);
  EXPECT_EQ(profiles::Names(), (Names{"ANNA", "ANNA 7"}));
}

TEST_F(Profiles, SaveOfNobodyIsKeptAside) {
  // This save tells no player's name, yet it lies where the first new player's save would go.
  std::ofstream(folder_ / "save-1.json") << "{}";
  Restart();
  AddWithSave("ANNA", 1);
  Restart();
  EXPECT_EQ(profiles::ListStatus(), Status::Ok);
}

TEST_F(Profiles, FolderThatVanishesIsMadeAgain) {
  AddWithSave("ANNA", 1);
  std::filesystem::remove_all(folder_.Path());
  // Save has to make the folder again and write enough for the next start to find the player as
  // well as the room.
  EXPECT_TRUE(profiles::Save({{"room", 2}}));
  Restart();
  EXPECT_EQ(profiles::Current(), "ANNA");
  EXPECT_EQ(Room(), 2);
}

TEST_F(Profiles, FolderThatCantBeEnteredLetsOnePlay) {
  std::filesystem::create_symlink("loop", folder_ / "loop");
  // The first name is longer than the 255 bytes that common file systems allow, and the second is
  // a link to itself, so neither can be opened or made. Players then live in memory only: Add
  // works and Save tells that nothing was kept.
  for (const std::string& folder : {folder_ / std::string(300, 'x'), folder_ / "loop"}) {
    profiles::Open(folder);
    EXPECT_EQ(profiles::ListStatus(), Status::None);
    EXPECT_TRUE(profiles::Add("ANNA"));
    EXPECT_FALSE(profiles::Save({{"room", 1}}));
  }

  // It opens while she plays, and Bob's save lies there.
  const TempFolder real;
  std::filesystem::remove(folder_ / "loop");
  std::filesystem::create_symlink(real.Path(), folder_ / "loop");
  std::ofstream(real / "save-1.json") << R"({"profile": "BOB", "room": 2})";
  // Her save must take another file than save-1.json. If it overwrote that one, BOB would be
  // missing from the names below.
  EXPECT_TRUE(profiles::Save({{"room", 1}}));
  profiles::Open(real.Path());
  EXPECT_EQ(profiles::Names(), (Names{"BOB", "ANNA"}));
}

TEST_F(Profiles, FolderBelongsToOneGame) {
  // Both locks live in one process, so a kind of lock that the system grants per process, such as
  // fcntl's record locks, would let the second one in and fail here.
  FolderLock first, second;
  EXPECT_TRUE(first.Take(folder_.Path()));
  EXPECT_FALSE(second.Take(folder_.Path()));
  first.Release();
  EXPECT_TRUE(second.Take(folder_.Path()));
}

// Nothing can be written while it lives.
class FullDisk {
 public:
  FullDisk() {
    // Writing past the size limit sends SIGXFSZ, which ends the process by default. When it is
    // ignored, the write fails with an error that the code under test can handle.
    std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &before_);
    // Only the soft limit drops to 0. A process without privileges can't raise a lowered hard
    // limit, so the destructor couldn't restore it.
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
    // A Save that emptied the old file before writing the new one would leave no room to read
    // after the restart.
    EXPECT_FALSE(profiles::Save({{"room", 2}}));
  }
  Restart();
  EXPECT_EQ(Room(), 1);
}

TEST_F(Profiles, NewPlayerOnAFullDiskIsSavedWhenThereIsRoomAgain) {
  AddWithSave("ANNA", 1);
  {
    const FullDisk full;
    // Adding works in memory alone, so one can play on. The later Save, with room on the disk,
    // must then bring both the name and the save there.
    EXPECT_TRUE(profiles::Add("BOB"));
    EXPECT_TRUE(profiles::Select("BOB"));
    EXPECT_FALSE(profiles::Save({{"room", 2}}));
  }
  EXPECT_TRUE(profiles::Save({{"room", 3}}));
  {
    const FullDisk full;
    EXPECT_FALSE(profiles::Delete("BOB")) << "he would be back at the next start";
  }
  Restart();
  EXPECT_EQ(profiles::Current(), "BOB");
  EXPECT_EQ(Room(), 3);
}

// A process saves without a pause and is killed somewhere in its next two saves, however long the disk takes for one.
// What it was told to be saved must be there, whole.
TEST_F(Profiles, SurviveBeingKilledWhileSaving) {
  AddWithSave("ANNA", 0);
  // Memory shared over fork lets the parent see the child's progress even after the kill.
  // Anonymous pages begin as zeros, which fits room 0 saved above.
  auto* saved = static_cast<std::atomic<int>*>(
      mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  // A large save takes longer to write, so the kill is likelier to fall in the middle of it.
  const std::string filler(300000, 'x');
  for (int round = 0; round < 40; ++round) {
    const int before = *saved;
    const auto start = std::chrono::steady_clock::now();
    const pid_t child = fork();
    if (child == 0) {
      // The child never leaves this loop, so it can't run on into the rest of the test. It counts
      // a room as saved only after Save has said so.
      for (int room = *saved + 1;; ++room) {
        if (profiles::Save({{"filler", filler}, {"room", room}})) *saved = room;
      }
    }
    while (*saved == before) usleep(50);
    // The wait grows with the round from 0 to 1.9 times what the first save took. If that was 4
    // ms, round 15 waits 4 * 15 / 10 = 6 ms more.
    std::this_thread::sleep_for((std::chrono::steady_clock::now() - start) * (round % 20) / 10);
    kill(child, SIGKILL);
    // The child must be gone before its files are read, and waiting for it leaves no zombie
    // behind.
    waitpid(child, nullptr, 0);
    Restart();
    // The kill may fall between a finished save and the count of it, so one room more than counted
    // is right. Fewer means a lost save, and -1 a broken one.
    ASSERT_GE(Room(), *saved);
    ASSERT_LE(Room(), *saved + 1);
  }
  munmap(saved, sizeof *saved);
}

}  // namespace
