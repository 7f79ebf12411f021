// Levels: the front end ("menu") and the chapters. A chapter is a row:
//   REGISTER_CHAPTER(level1, {.start_room = "rm_square", .room_names = {"rm_square", "rm_lane"}});
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/module.h"
#include "game/shared/mod_common/save.h"

namespace common {

// How a level begins.
enum class Entry {
  Resume,  // a chapter where the player has left it, the front end in its main menu
  Launch,  // the front end with the intro and the checks of a fresh start
  Afresh,  // a chapter from its first room, whatever has been done, for those who test the game
};

class Level : public engine::Module {
 public:
  virtual void Start(Entry entry) = 0;
};

// Begins the game, in the front end.
void Start();
// Begins a level when there is none. Later ones come by LevelSwitch.
void Start(const std::string& level, Entry entry = Entry::Resume);

// Leaves the level once the running callback has returned. Nothing is saved, but the save in memory goes along.
void LevelSwitch(std::string_view level, Entry entry = Entry::Resume);
// The story goes on with this chapter, from its first room.
void NextChapter(std::string_view level);

// A step of the story. Rows stand in play order: so they are replayed, and so hints choose the next one.
struct ProgressEvent {
  std::string name;
  std::string room = {};                // where it happens
  std::vector<std::string> needs = {};  // the steps before it; then the map marks the room
};

struct Chapter {
  std::string level = {};  // as it is registered
  Story story = Story::Std;
  std::string start_room;
  std::vector<std::string> room_names = {};  // rooms, searches and puzzles
  std::vector<ProgressEvent> progress_names_room = {};
  // Rooms of the front end that can be visited from here.
  std::vector<std::string> menu_moduls = {"rm_credits", "rm_collectibles2", "rm_collectibles", "rm_achievements"};
};

// Makes a chapter known. Its row is read when it begins.
bool RegisterChapter(const std::string& name, const std::string& folder, std::function<Chapter()> row);
#define REGISTER_CHAPTER(name, ...)                                                 \
  [[maybe_unused]] static const bool registered_##name = ::common::RegisterChapter( \
      #name, ::engine::FolderOf(__FILE__), []() -> ::common::Chapter { return __VA_ARGS__; })
// All of them. Their names follow each other as the story goes.
const std::vector<std::string>& ChapterNames();

// Makes widgets, items and rooms, replays what the player has done and opens the room to resume in.
void LevelLoad(Chapter chapter, Entry entry);
// Sent while a chapter loads. The rooms are made, but nothing of what the player has done is in place:
struct LevelMade {};
// everything is, and the first room opens:
struct LevelOpened {};

// The testers' panel, if the game was started with it. Each level start calls this when its first room is chosen.
void LoadCheats();

// The chapter that is being played; empty in the front end.
const Chapter& game();

// Loads rooms of a level, which wait in "room_hub" until the player comes. One that is there already begins anew.
void InitLevelModules(const std::string& level, const std::vector<std::string>& rooms);
// Sent for each of them:
struct RoomMade {
  std::string room;
};

// True until the level's first room has opened: what the player has long done is then put in place without a show.
bool IsLoading();
// While one lives, new steps are put in place like that, too.
class InPlace {
 public:
  InPlace();
  ~InPlace();
  InPlace(const InPlace&) = delete;
  InPlace& operator=(const InPlace&) = delete;
};

}  // namespace common
