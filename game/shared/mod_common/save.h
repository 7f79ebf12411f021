// What the game remembers of a player: Saved() is the save of the current profile, in memory for the whole run. Write
// into it at any time; it soon reaches the disk (profile.h). What a step of the story, a search or a puzzle remembers
// of its own goes into the `own` values of its event.
#pragma once

#include <array>
#include <map>
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace common {

// Values by name, of the types that save.cpp lists at its end. A value that is missing or of another type reads as
// `otherwise`, so a damaged save only puts its puzzle back to the start.
class OwnValues {
 public:
  OwnValues();
  OwnValues(const OwnValues& other);
  OwnValues& operator=(const OwnValues& other);
  ~OwnValues();

  template <class T>
  T Get(std::string_view name, const T& otherwise = {}) const;
  template <class T>
  void Set(std::string_view name, const T& value);
  bool Has(std::string_view name) const;
  void Clear();

  nlohmann::json& Json() { return *values_; }
  const nlohmann::json& Json() const { return *values_; }

 private:
  std::unique_ptr<nlohmann::json> values_;
};

// A step of the story (events.h).
struct EventRecord {
  bool done = false, start = false;
  OwnValues own;
};

enum class GameMode { Casual, Advanced, Hardcore, Custom };

// The helps that the player can switch off one by one, and the seconds until hint and skip are ready again.
struct GamemodeCustom {
  bool skip = true, hint = true, cursor = true, plus_inv = true, sparkle_area = true, sparkle_ho = true;
  bool tutorial = true, tasks = true, text = true;
  double hint_value = 60, skip_value = 60;
};

// The cold of the main story: cloths found and steps taken down, by name.
struct Mask {
  std::vector<std::string> found = {}, down = {};
  bool gamemode_mask = true;  // the player plays with it
  bool clk_switch = false;    // it was switched off before: that isn't asked again
  bool game = false;          // this chapter has begun
  int index = 5;              // 5 is warm, 1 is freezing
};

struct Tutorial {
  bool done = false, start = false;
  int no = 0;  // 1: refused for now, -1: refused for good
  std::string currentpage = "tutorial_page_1";
  std::set<std::string> shown;
};

// The main story, the bonus chapter and the secret level are played apart from one another.
enum class Story { Std, Ext, Scr };

struct Diary {
  int last_page = 0, current = 0;
};

struct Progress {
  bool gamestart = false, gamewin = false;
  std::string chapter;      // the level to play
  std::string currentroom;  // the room to resume in; "" for the level's first
  double hinttimer = 0;     // the share of the hint's wait that is left
  std::string task_current;
  std::vector<std::string> inventory;  // as the items stand in the bar
  Diary diary;
  Mask mask;
  Tutorial see_tutorial;
  std::map<std::string, EventRecord, std::less<>> events;
  OwnValues unknown;  // what only a later version of the game understands goes back into the file
};

// A story that hasn't begun.
Progress FreshProgress(Story story);

struct Achievements {
  std::map<std::string, int> count;
  std::set<std::string> done;
  std::vector<std::string> untold;  // earned, but the player hasn't been free to see the sign
  std::vector<std::string> win_secretroom_objects_name;
};

struct Collectibles2 {
  int cookies = 1;
  std::set<std::string> done;
};

struct SaveData {
  GameMode gamemode = GameMode::Casual;
  GamemodeCustom gamemode_custom;
  bool inventory_autohide = false;
  Story currentprogress = Story::Std;
  std::array<Progress, 3> progress;  // by Story

  Achievements achievements;
  std::vector<std::string> collect, morph;  // what was found, in the order of finding
  Collectibles2 collectibles2;
  std::map<std::string, int> bbt;                  // the variant of a remark that was shown last
  bool is_scr = false;                             // the player comes from the secret level
  bool bonusunlock = false, secretunlock = false;  // the news of it was told
  int strategy_guide_page = -1;
  bool cheater = false;  // the testers' panel shows kinds of steps by colours
  OwnValues unknown;

  SaveData();
  Progress& Of(Story story) { return progress[static_cast<size_t>(story)]; }
  // The story that is being played.
  Progress& Current() { return Of(currentprogress); }
};

SaveData& Saved();

// What is read from a save is checked: a missing or wrong value keeps its start value.
nlohmann::json WriteSave(const SaveData& save);
SaveData ReadSave(const nlohmann::json& data);

}  // namespace common
