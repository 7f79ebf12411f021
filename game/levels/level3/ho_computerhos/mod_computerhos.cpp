// The desktop of the computer in the hall. Things to find lie on it and in its windows; a window opens from its icon,
// is dragged by its curtain and closed by its knob. What an open window covers can't be taken until that window is out
// of the way. The plan comes last: the printer brings it when everything else is found.
#include <algorithm>
#include <string>
#include <vector>

#include "engine/settings.h"
#include "game/interface/int_effects/int_effects.h"
#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/port.h"

namespace level3 {

using namespace common;
using namespace common_impl;
using engine::Object;
using engine::Prop;
using engine::Vec;

namespace {

constexpr const char* MUSIC = "aud_ho_mus";
constexpr const char* PLANS_WORD = "obj_int_taskpanel_task_12";  // the last one, which nobody is to read
constexpr double PANEL = 680;                                    // where the desk ends
constexpr double PLAN_HEIGHT = 100;
constexpr int TRACKS = 3;

// A window's icon, and how far the player can drag it: the knob stays in reach everywhere.
struct Span {
  const char *window, *icon;
  double left, right, top, bottom = 720;
};
constexpr Span SPANS[] = {
    {"music", "obj_*_clk_4", 220, 750, 230},
    {"empty_1", "obj_*_clk_1", 350, 680, 230},
    {"empty_2", "obj_*_clk_2", 350, 680, 230},
    {"empty_3", "obj_*_clk_3", 350, 680, 230},
    {"photo_1", "obj_*_clk_photo_1", 220, 750, 230},
    {"photo_2", "obj_*_clk_photo_2", 220, 750, 230},
    {"photo_3", "obj_*_clk_photo_3", 220, 750, 320},
    {"photo_4", "obj_*_clk_photo_4", 220, 750, 320},
    {"error", "", 0, 0, 0},  // open from the start, and gone for good once it is closed
};

std::string Track(int number) { return "level3/aud_ho_computer_" + std::to_string(number) + "_mus"; }

}  // namespace

class Desktop : public SearchScene {
 public:
  Desktop()
      : SearchScene({.room = "rm_centralhall",
                     .effects = {"anm_*_back", "anm_*_back_cat"},
                     .ambience = "level3/aud_centralhall_env"}) {}

  void PreOpen() override;
  void Close() override;
  bool HoHintShow() override;
  bool PlayHoVideo() override;

 private:
  struct Window {
    Span span;
    Object frame, icon, knob;
    Vec home;
    bool open;
    Vec grip = {};  // from the pointer that drags it
  };

  void Story() override;
  void Arrange() override;
  void Print();

  void Bind(Window& window);
  void OpenWindow(Window& window);
  void CloseWindow(Window& window);
  void Settle(const Window& window);
  void Raise(const Window& window) { window.frame.SetZ(++front_); }
  void Drag(Window& window);

  const Window* Around(Object thing) const;
  const Window* Over(Object thing) const;
  Object WayTo(Object thing) const;
  bool IsInReach(Object thing) const { return WayTo(thing) == thing; }

  Window& Player() { return windows_.front(); }  // the one with the music
  void BindPlayer();
  void Choose(int track);
  void Play(int track);
  void Stop();
  void SetPlaying(bool on);

  Names things_;
  std::vector<Window> windows_;
  double front_ = 0;  // z of the window before all others
  int track_ = 1;
  bool playing_ = false;
};
REGISTER_SEARCH(Desktop, "level3", "computerhos");

void Desktop::Story() {
  for (const int number : {1, 2, 3, 4, 5, 7, 8, 9, 10, 11, 12, 6}) {
    things_.push_back("object" + std::to_string(number));
    Task({.name = things_.back()});
  }
  for (const Span& span : SPANS) {
    const std::string name = std::string("_*_window_") + span.window;
    const Object frame(Own("spr" + name));
    windows_.push_back({.span = span,
                        .frame = frame,
                        .icon = Own(span.icon),
                        .knob = Own("obj" + name + "_close"),
                        .home = frame.Position(),
                        .open = frame.ScaleX() > 0});
  }
  for (Window& window : windows_) Bind(window);
  BindPlayer();
  if (port::ios_lang() != "ja") return;
  for (const std::string text : {"doc", "mess", "track_1", "track_2", "track_3"}) {
    Object(Own("txt_*_" + text)).SetTextSize(16);  // the signs are wide
  }
}

void Desktop::PreOpen() {
  SearchScene::PreOpen();
  Object(PLANS_WORD).SetAlpha(0);
  Object(Own("spr_*_music_open_volume")).SetY(56 - 100 * engine::Volume(mus));
}

void Desktop::Close() {
  Player().open = false;
  Settle(Player());
  SearchScene::Close();
  Object(PLANS_WORD).SetAlpha(1);
}

// The plan waits in the printer of the hall, so nothing is won here but the way back.
bool Desktop::PlayHoVideo() {
  if (IsReplay()) return false;
  PlayAudio(mus, "aud_adventure1_mus");
  DialogHo_Hide();
  return true;
}

// ---- what can be reached

// The window in which a thing lies.
const Desktop::Window* Desktop::Around(Object thing) const {
  const auto window = std::ranges::find(windows_, thing.Parent(), &Window::frame);
  return window == windows_.end() ? nullptr : &*window;
}

// The foremost window that covers a thing. What lies in a window is covered only by those before it.
const Desktop::Window* Desktop::Over(Object thing) const {
  const Object holder = thing.Parent();
  const Window* front = nullptr;
  for (const Window& window : windows_) {
    if (!window.open || window.frame == holder || window.frame.Z() < holder.Z()) continue;
    if (front && window.frame.Z() < front->frame.Z()) continue;
    if (engine::Overlap(window.frame, thing)) front = &window;
  }
  return front;
}

// What to press to get at a thing: itself, or the icon of the window it lies in, or a knob, when a window lies over it
// or was dragged down so far that the thing is behind the task panel.
Object Desktop::WayTo(Object thing) const {
  const Window* around = Around(thing);
  if (around && !around->open) return WayTo(around->icon);
  if (around && thing.FieldMiddle().y > PANEL) return WayTo(around->knob);
  const Window* over = Over(thing);
  return over ? WayTo(over->knob) : thing;
}

void Desktop::Arrange() {
  ShowWords(Left() > 1);
  if (Left() == 1) Print();
  if (playing_ && !Player().open) {
    StopAudio(Track(track_), 1);
    SetPlaying(false);
  }
  for (const std::string& thing : things_) {
    const std::string object = Own("spr_*_" + thing);
    if (!IsFound(object)) SetMarked(thing, !IsInReach(object));
  }
  for (const Window& window : windows_) window.icon.SetInput(!window.open && IsInReach(window.icon));
}

// What can be taken at once comes first.
bool Desktop::HoHintShow() {
  Object target;
  for (const std::string& name : things_) {
    const Object thing(Own("spr_*_" + name));
    if (IsFound(thing.Name()) || !thing.Active()) continue;
    const Object way = WayTo(thing);
    if (!target || way == thing) target = way;
    if (way == thing) break;
  }
  if (target) interface::ShowHoHint({target});
  return true;
}

// ---- windows

void Desktop::Bind(Window& window) {
  HandCursor(window.icon);
  window.icon.OnPress([&window, this] { OpenWindow(window); });
  interface::HoverButton(window.knob, false);
  window.knob.OnPress([&window, this] {
    PlayAudio(sfx, "level3/aud_ho_computer_close");
    CloseWindow(window);
  });
  window.frame.OnPress([&window, this] {
    Raise(window);
    Arrange();
  });
  Drag(window);
}

void Desktop::OpenWindow(Window& window) {
  PlayAudio(sfx, "level3/aud_ho_computer_open");
  window.open = true;
  window.frame.StopAnimation(Prop::Alpha).SetAlpha(1);
  Raise(window);
  const Vec from = window.icon.PositionIn(window.frame.Parent()), to = window.home;
  const std::string frame = window.frame.Name();
  See(Together({Move(frame, Prop::Scale, {{0, 0, 0}, {.3, 0, 1}}),
                Move(frame, Prop::Position, {{0, 0, from.x, from.y}, {.3, 0, to.x, to.y}})}),
      [&window, this] { Settle(window); });
  Arrange();
}

void Desktop::CloseWindow(Window& window) {
  window.open = false;
  window.frame.SetInput(false);
  See(FadeOut({window.frame.Name()}, .2), [&window, this] { Settle(window); });
  Arrange();
  if (&window == &Player()) Choose(1);
}

// Whatever it was doing.
void Desktop::Settle(const Window& window) {
  for (const Prop moved : {Prop::Scale, Prop::Alpha}) window.frame.StopAnimation(moved);
  window.frame.SetScale(window.open ? 1 : 0).SetAlpha(1).SetInput(window.open);
  Arrange();
}

void Desktop::Drag(Window& window) {
  const Object bar(Own(std::string("obj_*_window_") + window.span.window + "_drag")), frame = window.frame;
  HandCursor(bar);
  bar.OnDragStart([&window, frame, this] {
    PlayAudio(sfx, "level2/aud_ho_computerhos_touch_window");
    Raise(window);
    window.grip = frame.Position() - engine::Pointer();
  });
  bar.OnDrag([&window, frame] {
    const Vec to = engine::Pointer() + window.grip;
    const Span& span = window.span;
    frame.SetPosition({std::clamp(to.x, span.left, span.right), std::clamp(to.y, span.top, span.bottom)});
  });
  bar.OnDrop([this] {
    PlayAudio(sfx, "level2/aud_ho_computerhos_drop_window");
    Arrange();
  });
}

// ---- the printer

// The plan comes out of it in four pushes, and nothing lies before it.
void Desktop::Print() {
  const Object plan(Own("spr_*_object6"));
  if (plan.Active()) return;
  plan.SetActive(true).SetAlpha(1);
  for (Window& window : windows_) {
    if (window.open) CloseWindow(window);
  }
  const double y = plan.Position().y, push = PLAN_HEIGHT / 4;
  std::vector<engine::Key> keys;
  for (int left = 4; left > 0; --left) {
    const double begin = .6 * (4 - left);
    keys.push_back({begin, engine::Linear, y + left * push});
    keys.push_back({begin + .4, engine::Linear, y + (left - 1) * push});
  }
  See(Together({Sound("level3/aud_ho_computer_win"), Move(plan.Name(), Prop::Y, keys)}), {});
}

// ---- the music player, heard in place of the search's own music for as long as its window is open

void Desktop::BindPlayer() {
  const auto button = [this](const char* name, const engine::Callback& press) {
    const Object area(Own(std::string("obj_*_music_") + name));
    interface::HoverButton(area);
    area.OnPress([=] {
      PlayAudio(sfx, "level3/aud_ho_computer_pleer_on");
      press();
    });
  };
  button("play", [this] { playing_ ? Stop() : Play(track_); });
  button("next", [this] { Play(track_ % TRACKS + 1); });
  button("prev", [this] { Play((track_ + TRACKS - 2) % TRACKS + 1); });
}

void Desktop::Choose(int track) {
  track_ = track;
  const Object row(Own("obj_*_music_track_" + std::to_string(track)));
  Object(Own("spr_*_music_track_add")).SetY(row.Position().y);
}

void Desktop::Play(int track) {
  Choose(track);
  SetPlaying(true);
  PlayAudio(mus, Track(track), true, .5);
}

void Desktop::Stop() {
  SetPlaying(false);
  PlayAudio(mus, MUSIC, true);
}

void Desktop::SetPlaying(bool on) {
  playing_ = on;
  Object(Own("spr_*_music_stop")).SetAlpha(on ? 1 : 0);
}

}  // namespace level3
