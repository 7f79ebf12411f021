/*
 * Registers the chapters, switches between them and builds the one to be played. A switch leads to
 * Start, which makes the shared scene and loads the level's module; for a chapter that module
 * calls LevelLoad. LevelLoad sets the chapter in play, on which game() and its users depend, then
 * makes the rooms, queues the story steps already taken and goes to the room where the player left
 * off.
 */
#include "game/shared/mod_common/level.h"

#include <algorithm>
#include <cmath>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "engine/document.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "engine/strings.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/application.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"
#include "game/shared/mod_subroom/mod_subroom.h"

namespace common {

using namespace engine;

namespace {

PerLevel<Chapter> chapterInPlay;
// A count, not a flag: with one InPlace inside another, the inner one's end brings it from 2 to 1
// and IsLoading stays true.
int inPlace = 0;

// A static inside a function is made at first use, so a chapter can register even while the
// program's globals are still being set up.
std::vector<std::string>& Registered() {
  static std::vector<std::string> names;
  return names;
}

class ChapterLevel : public Level {
 public:
  explicit ChapterLevel(Chapter chapter) : chapter_(std::move(chapter)) {}
  void Start(Entry entry) override { LevelLoad(chapter_, entry); }

 private:
  const Chapter chapter_;
};

void TraceProject() {
  const std::string stars(92, '*');
  const std::string version = std::to_string(std::lround(Config("project", "version", 1)));
  Trace(stars);
  Trace("Project < " + String("window_title_ce") + " > version: " + version + " ( COLLECTORS " +
        (platform::CheatBuild() ? "CHEATER " : "") + ").");
  Trace(stars);
}

void Make(const std::string& path) {
  if (Module* module = LoadModule(path)) Call(module, &Module::Init);
}

void MakeScene() {
  LoadDocuments("game/shared/mod_common");
  Object("jorv_level").Attach(Stage());
  subroom::Init();
  interface::Init();
  common::LoadCursors();
  Make("assets/levels/common/mod_common_impl");
}

void LoadLevelModules() {
  for (const std::string& name : game().room_names) {
    if (auto* room = Loaded<room::Room>(name)) Call(room, &room::Room::Load);
  }
}

// A jump into a chapter, for those who test the game, plays it from its beginning.
void StartAfresh() {
  Progress& progress = Saved().Current();
  progress.currentroom.clear();
  progress.mask = {};
  // Just this chapter's steps are wiped; those of other chapters stay in the same progress.
  for (const ProgressEvent& step : game().progress_names_room) progress.events.erase(step.name);
}

// Where the player has left the chapter, or else its first room. The story's last words are rooms of the menu.
std::string RoomToOpen() {
  const std::string& saved = Saved().Current().currentroom;
  const auto has = [&](const std::vector<std::string>& rooms) { return std::ranges::count(rooms, saved) > 0; };
  // A saved room counts only if its object exists and this chapter lists it; a name left from
  // another chapter leads to the first room.
  return Object(saved) && (has(game().room_names) || has(game().menu_moduls)) ? saved : game().start_room;
}

void ReplayEvents() {
  for (const ProgressEvent& step : game().progress_names_room) {
    const EventRecord& event = Event(step.name);
    // Queued here, not run: the handlers wait for a call with their place.
    if (event.done || event.start) AddSubscribersToQueue(step.name);
  }
}

}  // namespace

// `row` is called when the level's module is made, not at registration, so the chapter's table is
// built at need. A chapter that names no level gets its registered name.
bool RegisterChapter(const std::string& name, const std::string& folder, std::function<Chapter()> row) {
  Registered().push_back(name);
  std::ranges::sort(Registered());
  return RegisterModule({"assets/levels/" + name + "/mod_" + name, name, folder, [=] {
                           Chapter chapter = row();
                           if (chapter.level.empty()) chapter.level = name;
                           return std::make_unique<ChapterLevel>(std::move(chapter));
                         }});
}
const std::vector<std::string>& ChapterNames() { return Registered(); }

void Start() {
  const RunAs everyone(nullptr);
  SubscribeEvents();
  ProfileStart();
  TraceProject();
  Start("menu", Entry::Launch);
}

void Start(const std::string& level, Entry entry) {
  const RunAs everyone(nullptr);
  MakeScene();
  auto* driver = dynamic_cast<Level*>(LoadModule("assets/levels/" + level + "/mod_" + level));
  if (driver) return Call(driver, &Level::Start, entry);
  Report("There is no level \"" + level + "\".");
  // The menu is the way out for a missing chapter; a missing menu must not switch to itself
  // without end.
  if (level != "menu") LevelSwitch("menu");
}

void LevelSwitch(std::string_view level, Entry entry) {
  ApplicationClose();
  // The view may be gone by the time the switch happens, so the name goes along as a string.
  SwitchLevel([level = std::string(level), entry] { Start(level, entry); });
}

void NextChapter(std::string_view level) {
  Progress& story = Saved().Current();
  story.chapter = level;
  // Without a saved room, RoomToOpen falls back to the next chapter's first one.
  story.currentroom.clear();
  story.mask.game = false;
  engine::ShowCursor(CURSOR_DEFAULT);
  LevelSwitch(level);
}

void InitLevelModules(const std::string& level, const std::vector<std::string>& names) {
  for (const std::string& name : names) {
    std::string path = "assets/levels/";
    path.append(level).append("/").append(name).append("/mod_").append(GetObjectName(name));
    Module* module = LoadModule(path);
    if (!module) continue;
    // Attached before its Init; RoomMade is sent after it, so its listeners find the room set up.
    Object(name).Attach("room_hub");
    Call(module, &Module::Init);
    Send(RoomMade{name});
  }
}

void LevelLoad(Chapter chapter, Entry entry) {
  const RunAs everyone(nullptr);
  // Without a save the player would play for nothing. The main menu's checks say what is wrong.
  if (!IsProfileLoaded()) {
    Trace("FATAL ERROR!!! Save doesn't exist!");
    return LevelSwitch("menu", Entry::Launch);
  }
  *chapterInPlay = std::move(chapter);
  const std::string& level = game().level;
  interface::WidgetsAdd(game().story == Story::Scr ? interface::Hud::SecretLevel : interface::Hud::Chapter);
  Make("assets/levels/" + level + "/mod_" + level + "_inv");
  InitLevelModules(level, game().room_names);
  InitLevelModules("menu", game().menu_moduls);

  // Set before Current() is used, so that the chapter, the wiping and the replay all work on this
  // story's progress.
  Saved().currentprogress = game().story;
  Saved().Current().chapter = level;
  // Has to come before ReplayEvents, which would otherwise queue the steps that are to be
  // forgotten.
  if (entry == Entry::Afresh) StartAfresh();
  Send(LevelMade{});
  UpdateGameMode();
  interface::WidgetsLoad();
  ReplayEvents();
  LoadLevelModules();

  const std::string room = RoomToOpen();
  if (!Object(room)) {
    Report("The story of \"" + level + "\" isn't told yet.");
    return LevelSwitch("menu");
  }
  engine::ShowCursor(common::CURSOR_DEFAULT);
  room::SetAutosave(true);
  GotoRoom(room);
  LoadCheats();
  Send(LevelOpened{});
}

void LoadCheats() {
  if (!platform::CheatBuild()) return;
  const std::string panel = port::IsPC() ? "cheater" : "cheater_ios";
  Make("assets/levels/common/" + panel + "/mod_" + panel);
}

const Chapter& game() { return *chapterInPlay; }

bool IsLoading() { return !room::HasOpened() || inPlace > 0; }
InPlace::InPlace() { ++inPlace; }
InPlace::~InPlace() { --inPlace; }

}  // namespace common
