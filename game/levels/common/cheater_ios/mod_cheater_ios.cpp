// The testers' panel of phones and tablets, which comes with --cheat there: large buttons, and lists to scroll and
// search with a finger.
#include <algorithm>
#include <vector>

#include "engine/bus.h"
#include "engine/module.h"
#include "engine/platform.h"
#include "engine/profiles.h"
#include "game/levels/common/cheater/steps.h"
#include "game/levels/common/mod_common_impl/cold.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace cheater {

using namespace common;
using namespace engine;

namespace {

constexpr double REFRESH = .2, TAP = .1, ROW = 32, LIST_TOP = -233, THUMB_TRAVEL = 474, DIM = .3;
constexpr std::string_view KEY = "wnd_cheater_ios_keyboard_";
constexpr size_t SEEN = 16, LONGEST = 15;
constexpr int H = 72, F1 = 112, LEVELS = 5;
constexpr const char *LIST = "obj_dialog_cheater_list", *THUMB = "spr_dialog_cheater_scroll",
                     *FOUND = "txt_dialog_cheater_keyboard_info";

// Alpha goes along with the switch, since the press that shows or hides the buttons reads their
// state from it.
void Put(const Object& object, bool on) { object.SetOn(on).SetAlpha(on ? 1 : 0); }

Color ColorOf(const std::string& name) {
  // The kind may stand anywhere in the name, and the first group that fits wins: a name with both
  // "win_" and "use_" gets the first colour.
  const auto is = [&](const char* kind) { return name.find(kind) != std::string::npos; };
  if (is("win_") || is("opn_") || is("mg_")) return {1, .7, .7};
  if (is("vid_") || is("clk_") || is("ho_")) return {.7, .7, 1};
  return is("use_") ? Color{.7, 1, .7} : Color{};
}

}  // namespace

// The panel's buttons, its list and the search in it. ShowList fills rows_ with clones and sets
// factor_, Scroll moves the list, Search dims rows by name, and HideList deletes them and puts
// list and thumb back to the top. There is one list at a time, of rooms or of steps, and the
// keyboard comes with the steps alone.
class TouchCheater : public Module {
 public:
  void Init() override;

 private:
  void Refresh();
  void ShowButtons(bool on);
  void Button(const std::string& name, const Callback& action) const;
  void JumpTo(int level) const;

  struct Row {
    std::string name;
    Callback press;
  };
  void ShowList(const std::string& kind, const std::vector<Row>& rows);
  void HideList();
  void ShowRooms();
  void ShowSteps();
  void Scroll();

  void Type(const std::string& letter);
  void Search();

  std::vector<std::pair<std::string, Object>> rows_;
  std::string text_;
  double factor_ = 0;  // how far the list goes while the thumb goes by one
};
REGISTER_MODULE(TouchCheater, "assets/levels/common/cheater_ios/mod_cheater_ios", "cheater_ios");

void TouchCheater::Init() {
  const Object panel("wnd_dialog_cheater");
  panel.SetZ(Object("int_window").Z() - .5).Attach(interface::originhub);  // only windows cover it
  Put(panel, true);
  Object("spr_dialog_cheater_visible").OnPress([this] {
    ShowButtons(Object("wnd_dialog_cheater_button").Alpha() < 1);
  });
  Button("next", CompleteNext);
  Button("hint", [] { Send(CheatKey{H}); });
  Button("finish", [] {
    for (const Story story : {Story::Std, Story::Ext}) Saved().Of(story).gamewin = true;
  });
  Button("rooms", [this] { ShowRooms(); });
  Button("progress", [this] { ShowSteps(); });
  Button("button_example", [] { common_impl::MaskMinus(std::to_string(Random(1, 100))); });
  for (int level = 1; level <= LEVELS; ++level) Button("f" + std::to_string(level), [=, this] { JumpTo(level); });
  Object("wnd_dialog_cheater_f6").SetOn(false);  // no level is behind it
  Button("drag1", [] { port::DragMode(true); });
  Button("drag0", [] { port::DragMode(false); });

  Object(THUMB).OnDrag([this] { Scroll(); });
  for (const Object& key : Object("obj_dialog_cheater_keyboard").Children()) {
    if (!key.Name().starts_with(KEY)) continue;
    // What follows the prefix in the key's name is what it types; "backspace" is the one that Type
    // treats differently.
    key.OnPress([=, this] { Type(key.Name().substr(KEY.size())); });
  }
  ShowButtons(false);
  Refresh();
}

void TouchCheater::Refresh() {
  Object("txt_dialog_cheater_room").SetText(room::GetCurrent());
  // The timer calls this method again, so the one call in Init keeps the room's name up to date,
  // within about .2 seconds.
  Object("tmr_dialog_cheater_fps").StartTimer(REFRESH, [this] { Refresh(); });
}

void TouchCheater::ShowButtons(bool on) {
  Put("wnd_dialog_cheater_button", on);
  Object("txt_dialog_cheater_fps").SetText(on ? "Hide" : "Show");
  HideList();
  // Whether a menu is open is asked only here, so these five stay grey or pressable until the
  // buttons are next shown or hidden. The other buttons don't depend on it.
  for (const char* name : {"hint", "next", "rooms", "progress", "button_example"}) {
    const Object button("wnd_dialog_cheater_" + std::string(name));
    button.SetInput(!is_inmenunow()).SetColor(Color::Grey(is_inmenunow() ? .5 : 1));
  }
}

void TouchCheater::Button(const std::string& name, const Callback& action) const {
  const Object button("wnd_dialog_cheater_" + name);
  button.OnPress([=] {
    button.Animate(Prop::Alpha, {{0, Linear, 1}, {.2, Linear, .5}, {.4, Linear, 1}});
    port::TapDown(TAP);
    action();
  });
}

void TouchCheater::JumpTo(int level) const {
  // With no current profile one is made first, and it is chosen only if it could be added; the key
  // is sent either way. Level 1 is sent as 112, level 5 as 116.
  if (profiles::Current().empty() && profiles::Add("Cheater")) ProfileSet("Cheater");
  Send(CheatKey{F1 + level - 1});
}

// ---- the lists of rooms and of steps

void TouchCheater::ShowList(const std::string& kind, const std::vector<Row>& rows) {
  // rows_ has to be empty from here on, as its size numbers and places the new clones: the fourth
  // gets suffix 3 and y 96.
  HideList();
  const Object list(LIST);
  for (const Row& row : rows) {
    const auto place = static_cast<double>(rows_.size());
    const Object added = Object("obj_dialog_cheater_" + kind + "_").Clone(std::to_string(rows_.size()), list);
    added.SetPosition({0, ROW * place});
    // Counts on the template having its back as the first child and its text as the last.
    const Object back = added.Children().front(), text = added.Children().back();
    // The list is taken down before the action starts. `row` is held as a copy, since the caller's
    // vector is gone by the time of a press.
    back.SetColor(Color::Grey(rows_.size() % 2 ? .5 : 1)).OnPress([=, this] {
      HideList();
      row.press();
    });
    text.SetText(row.name).SetColor(ColorOf(row.name)).SetInput(false);
    rows_.emplace_back(row.name, added);
  }
  // Turned into double before subtracting, for a difference of two size_t would wrap with fewer
  // than 16 rows. Of 40 rows 24 are hidden, 768 units, and factor_ is 768 / 474, about 1.62; with
  // 10 rows it is 0 and the scroll bar stays off.
  const double hidden = ROW * (static_cast<double>(rows.size()) - static_cast<double>(SEEN));
  factor_ = std::max(0., hidden / THUMB_TRAVEL);
  Object("obj_dialog_cheater_full").SetCrop({-122, -249, 244, 512});
  Put("obj_dialog_cheater_list_full", true);
  Put("obj_dialog_cheater_scroll_full", hidden > 0);
}

void TouchCheater::HideList() {
  for (const auto& [name, row] : std::exchange(rows_, {})) row.Delete();
  Object(THUMB).SetY(0);
  Object(LIST).SetY(LIST_TOP);
  Put("obj_dialog_cheater_list_full", false);
  Put("obj_dialog_cheater_keyboard", false);
}

void TouchCheater::ShowRooms() {
  std::vector<Row> rows;
  for (const std::string& room : game().room_names) {
    if (Object(room)) rows.push_back({room, [room] { GotoRoom(room); }});
  }
  ShowList("room", rows);
}

void TouchCheater::ShowSteps() {
  std::vector<Row> rows;
  for (const ProgressEvent& step : game().progress_names_room) {
    if (!IsEventDone(step.name)) rows.push_back({step.name, [name = step.name] { CompleteUpTo(name); }});
  }
  ShowList("progress", rows);
  // Has to follow ShowList, because that begins with HideList, which switches the keyboard off.
  Put("obj_dialog_cheater_keyboard", true);
  text_.clear();
  Search();
}

void TouchCheater::Scroll() {
  const double top = Object("obj_dialog_cheater_scroll_full").FieldPosition().y;
  // Kept on its track when the finger goes beyond it. With 40 rows the thumb's last place, 474,
  // puts the list at -233 - 768 = -1001, which brings the last 16 rows into view.
  const double y = std::clamp(Pointer().y - top, 0., THUMB_TRAVEL);
  Object(THUMB).SetY(y);
  Object(LIST).SetY(LIST_TOP - y * factor_);
}

// ---- the search: what doesn't match is dimmed

void TouchCheater::Type(const std::string& letter) {
  PlayAudio(sfx, "aud_click_menu");
  const Object key(std::string(KEY) + letter);
  key.Animate(Prop::Color, {{0, Linear, 1}, {.15, Linear, .6}, {.3, Linear, 1}});
  if (letter != "backspace") {
    // Presses past 15 characters still click and blink but add nothing.
    if (text_.size() < LONGEST) text_ += letter;
  } else if (!text_.empty()) {
    text_.pop_back();
  }
  Search();
}

void TouchCheater::Search() {
  const auto matches = [this](const auto& row) { return row.first.find(text_) != std::string::npos; };
  const auto count = std::ranges::count_if(rows_, matches);
  // Without a hit nothing is dimmed; the red "Not Found" tells it instead.
  for (const auto& row : rows_) row.second.SetColor(Color::Grey(count == 0 || matches(row) ? 1 : DIM));
  Object("txt_dialog_cheater_keyboard").SetText(text_);
  const Object found(FOUND);
  found.SetColor({1, count ? 1. : 0., 0});
  found.SetText(text_.empty() ? "" : count ? "Found: " + std::to_string(count) : "Not Found");
}

}  // namespace cheater
