// The testers' panel of a game that is started with --cheat: Alt+F1 shows it. It goes to any room, takes and undoes
// steps of the story, skips videos, and holds the game for notes on a picture of it. Each level makes it anew, hidden.
#include <map>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "engine/window.h"
#include "game/interface/int_dialog_video/int_dialog_video.h"
#include "game/levels/common/cheater/keyboard.h"
#include "game/levels/common/cheater/name_list.h"
#include "game/levels/common/cheater/review.h"
#include "game/levels/common/cheater/steps.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/log.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace cheater {

using namespace common;
using namespace engine;

namespace {

constexpr double ABOVE_ALL = 1000, REFRESH = .2, RESIZE = .1;
constexpr const char *LISTS[] = {"room", "progress", "execute"}, *LINE = "ted_cheater_execute";
enum Key { PAUSE = 19, Q = 81, S = 83, F12 = 123, PLUS = 187, MINUS = 189 };

// Done steps are pale yellow whatever the setting. The others get the default colour unless
// Saved().cheater is on, which the paint button switches; then the prefix of the name decides.
Color ColorOf(const std::string& step) {
  if (IsEventDone(step)) return {1, 1, .8};
  if (!Saved().cheater) return {};
  const std::string kind = GetObjectPrefix(step);
  if (kind == "opn") return {1, .5, .5};
  if (kind == "clk") return {1, .5, 1};
  if (kind == "win") return {1, 1, 0};
  if (kind == "dlg") return {1, .5, 0};
  if (kind == "vid") return {1, .7, .4};
  return {};
}

Color ColorOfRoom(const std::string& room) {
  const std::string kind = GetObjectPrefix(room);
  return {1, kind == "ho" ? 1 : .95, kind == "mg" ? 1 : .95};
}

// A talk or a video would stay over the new room, so there the chapter begins anew.
void Visit(const std::string& room) {
  // The menu button's input stands for a room that can be left at once. Otherwise the room is
  // saved before LevelSwitch, so that the chapter can begin there.
  const bool isFree = Object("int_button_menu").Input();
  if (isFree) return GotoRoom(room);
  Saved().Current().currentroom = room;
  LevelSwitch(Saved().Current().chapter);
}

// Silence lasts into the next level, whose panel is another.
std::map<sound::Group, double> volumes;

void SwitchSound() {
  // A filled map means silence. The first press stores the four volumes and sets 0; the second
  // sets them back and must then empty the map, or the next press would restore again instead of
  // silencing.
  const bool silent = !volumes.empty();
  for (const sound::Group group : {sfx, env, mus, voc}) {
    if (!silent) volumes[group] = Volume(group);
    SetVolume(group, silent ? volumes[group] : 0);
  }
  if (silent) volumes.clear();
}

}  // namespace

// Rows are built when a list opens, so they show the state of that moment; FillProgress also runs
// when a button changes which steps it shows or how they are coloured.
class Cheater : public Module {
 public:
  void Init() override;

 private:
  void Show(bool on);
  void Refresh();
  void Press(int key);

  void Open(const std::string& list);
  void FillRooms();
  void FillProgress();
  void Console();

  void Buttons();
  void SetHeight(bool wide);

  NameList rooms_{"room"}, progress_{"progress"};
  Keyboard keyboard_;
  Review review_;
  std::string open_;  // the list that hangs down
  bool shown_ = false, showsDone_ = false, wide_ = false;
};
REGISTER_MODULE(Cheater, "assets/levels/common/cheater/mod_cheater", "cheater");

void Cheater::Init() {
  Object("cheater").SetZ(ABOVE_ALL).Attach(Stage());
  rooms_.Init();
  progress_.Init();
  progress_.MarkAllBefore();
  keyboard_.Init([this] { Console(); });
  Buttons();
  SetHeight(false);
  Object("txt_cheater_current_version").SetText("ver: " + std::to_string(std::lround(Config("project", "version", 1))));
  for (const char* group : {"cheater_progress", "cheater_room"}) Object(group).SetOn(!is_inmenunow());
  // Brings the lists, the colours of their buttons and cheater_close into the closed state,
  // whatever the scene holds.
  Open("");
  Refresh();

  Subscribe<KeyPress>([this](const KeyPress& press) {
    if (press.key == "alt+f1") Show(!shown_);
    // Return ends a note while the review is on, even if the console hangs open; otherwise it runs
    // the console if that list is open, or does nothing.
    if (press.key == "return") review_.IsOn() ? review_.EndNote() : open_ == "execute" ? Console() : void();
  });
  Subscribe<CheatKey>([this](const CheatKey& press) { Press(press.key); });
}

void Cheater::Show(bool on) {
  shown_ = on;
  Object("cheater").SetOn(on);
}

// What the player sees now, five times in a second.
void Cheater::Refresh() {
  char rate[16];
  // At most 15 characters fit: "fps: 60.0" takes 9, and a longer text is cut by snprintf instead
  // of running past the array.
  std::snprintf(rate, sizeof rate, "fps: %.1f", engine::window::FrameRate());
  Object("txt_cheater_current_fps").SetText(rate);
  Object("txt_cheater_current_room").SetText(room::GetCurrent());
  Object("txt_cheater_current_subroom").SetText(GetCurrentSubRoom());
  Object("tmr_cheater_fps").StartTimer(REFRESH, [this] { Refresh(); });
}

void Cheater::Press(int key) {
  if (key == PAUSE || key == F12) return review_.Toggle();
  if (key == PLUS) return review_.Resize(RESIZE);
  if (key == MINUS) return review_.Resize(-RESIZE);
  // While the review is on, no video is skipped and no step is taken from here; its own keys are
  // handled above.
  if (review_.IsOn()) return;
  if (key == S) interface::DialogVideoSkip();
  if (key == Q && !is_inmenunow()) CompleteNext();
}

// ---- the lists, of which one hangs down at a time

void Cheater::Open(const std::string& list) {
  open_ = list;
  if (list == "room") FillRooms();
  if (list == "progress") FillProgress();
  for (const std::string each : LISTS) {
    Object("cheater_" + each + "_list").SetOn(each == list);
    // Without blue the open list's button is yellow, the others white.
    Object("spr_cheater_" + each + "_back").SetColor({1, 1, each == list ? 0. : 1.});
  }
  // It takes presses just while a list hangs down, so that it doesn't catch those meant for the
  // game.
  Object("cheater_close").SetInput(!list.empty());
}

void Cheater::FillRooms() {
  std::vector<NameList::Row> rows;
  for (const std::string& room : game().room_names) {
    if (!Object(room)) continue;
    rows.push_back({room, ColorOfRoom(room), [=, this] {
                      // Closed first, since Visit may switch the level and with it this panel.
                      Open("");
                      Visit(room);
                    }});
  }
  rooms_.Fill(rows);
}

void Cheater::FillProgress() {
  std::vector<NameList::Row> rows;
  for (const ProgressEvent& step : game().progress_names_room) {
    const bool done = IsEventDone(step.name);
    if (done && !showsDone_) continue;
    // done is fixed when the list is filled: a row undoes or completes as it looked then. The name
    // is copied because the row outlives the loop.
    rows.push_back({step.name, ColorOf(step.name), [=, this, name = step.name] {
                      Open("");
                      done ? Undo(name) : CompleteUpTo(name);
                    }});
  }
  progress_.Fill(rows);
}

// Nothing of what is written here is ever carried out.
void Cheater::Console() { LogTrace("Code executed: " + Object(LINE).Text()); }

// ---- buttons

void Cheater::Buttons() {
  const auto button = [](const std::string& name, const Callback& press) {
    const Object object("spr_cheater_" + name);
    object.OnPress(press);
    object.OnEnter([=] {
      engine::ShowCursor(CURSOR_HAND);
      // Hovering changes red alone, because blue tells which list is open: an open yellow button
      // turns green and a closed white one cyan.
      object.SetColor({0, object.GetColor().g, object.GetColor().b});
    });
    object.OnLeave([=] {
      engine::ShowCursor(CURSOR_DEFAULT);
      object.SetColor({1, object.GetColor().g, object.GetColor().b});
    });
  };
  for (const std::string list : LISTS) {
    // A press on the open list's button closes it.
    button(list + "_back", [=, this] { Open(open_ == list ? "" : list); });
  }
  Object("cheater_close").OnPress([this] { Open(""); });
  button("but", [] { Object("cheater_content").SetOn(!Object("cheater_content").Visible()); });
  button("progress_step", CompleteNext);
  button("progress_check_back", [this] {
    showsDone_ = !showsDone_;
    Object("txt_cheater_progress_check").SetText(showsDone_ ? "hide done" : "show done");
    FillProgress();
  });
  button("paint_back", [this] {
    Saved().cheater = !Saved().cheater;
    // Colours are set as rows are filled, so the list must be filled again to show the change.
    FillProgress();
  });
  button("mode_back", [this] { SetHeight(!wide_); });
  button("skip_back", interface::DialogVideoSkip);
  button("sound_back", SwitchSound);
  button("console_clear", [] { Object(LINE).SetText(""); });
  button("console_keyboard", [this] { keyboard_.Show(!Object("cheater_console_keyboard_keys").Visible()); });
}

// Higher buttons are for fingers.
void Cheater::SetHeight(bool wide) {
  wide_ = wide;
  // The upper buttons stand at y = height and their lists 10 further, at 20 or 40; the lower ones
  // mirror this at -20 or -40. ScaleX is passed back unchanged.
  const double height = wide ? 30 : 10;
  for (const std::string list : LISTS) {
    const Object back("spr_cheater_" + list + "_back");
    back.SetScale(back.ScaleX(), height);
    Object("cheater_" + list + "_back").SetY(height);
    Object("cheater_" + list + "_list").SetY(height + 10);
  }
  for (const std::string name : {"progress_check", "console_clear", "console_keyboard"}) {
    const Object back("spr_cheater_" + name);
    back.SetScale(back.ScaleX(), height);
    Object("cheater_" + name).SetY(-height - 10);
  }
  const Object main("spr_cheater_but");
  main.SetScale(main.ScaleX(), height).SetY(height);
  // This gives 0 for the low buttons and 20 for the high ones.
  Object("cheater_buttons").SetY(height - 10);
}

}  // namespace cheater
