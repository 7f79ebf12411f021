/*
 * Shows the chapter's map and takes the player to the room whose marker is pressed. Init collects
 * the page groups that exist and binds their markers and arrows; from then on the rooms are known
 * by their keys. Each Show sets all rooms anew from the sets it is given, so nothing about visits
 * or tasks is stored here, and turns to the page with the player on it. page_ is an index into
 * pages_, and open_ keeps Show and Hide from running twice.
 */
#include "game/interface/int_map/int_map.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;
using common::PlayAudio;
using common::sfx;

namespace {

constexpr double FADE = 0.3, POPUP = 0.2;
constexpr int PAGES = 6;
constexpr const char *NORMAL = "", *LIGHT = "_light", *BLOCKED = "_blocked";

// The popup stays inside the narrow field.
constexpr Vec POPUP_WAY{100, -75};
// Limits for the popup's position, in the coordinates of the map's body.
constexpr double POPUP_LEFT = -512, POPUP_RIGHT = 420, POPUP_TOP = -180;

Panel Body() { return {.body = "obj_int_map_impl", .seconds = FADE, .easeIn = SlowBoth, .easeOut = SlowBoth}; }

// Swings two units up and down around the place the object has now, with a slight pulse. The first
// and last keys are equal, so the loop has no jump.
void Bob(const Object& object) {
  const double y = object.Position().y;
  object.AnimateLoop(Prop::Y, {{0, Linear, y}, {1, Linear, y - 2}, {2, Linear, y + 2}, {3, Linear, y}});
  object.AnimateLoop(Prop::Scale, {{0, Linear, 1}, {1, Linear, 1.05}, {2, Linear, 0.95}, {3, Linear, 1}});
}

struct BonusButton {
  const char *name, *room;
};
constexpr BonusButton BONUS[] = {
    {"obj_map_1_btn_collectibles_1", "rm_collectibles"},
    {"obj_map_1_btn_collectibles_2", "rm_collectibles2"},
    {"obj_map_1_btn_achievements", "rm_achievements"},
};

class IntMap : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Map;
  void Init() override;
  void Show(const MapRooms& rooms);
  void Hide();
  bool Back() override;

 private:
  struct Room {
    std::string key;   // "square"
    std::string name;  // "map_1_screen_1_square"
    Object Marker() const { return "obj_" + name + "_marker"; }
    Object Look(const char* which) const { return "spr_" + name + "_marker" + which; }
  };
  struct Page {
    Object object;
    std::vector<Room> rooms = {};
  };

  void AddPage(const Object& page);
  void Bind(const Room& room);
  void BindArrow(const Object& arrow, int pages);
  void Turn(int pages);
  void Mark(const Room& room, const MapRooms& rooms) const;
  static void DrawWay(const Room& room);
  void Travel(const Room& room);
  void ShowPopup(const Room& room);
  void HidePopup() const;

  std::vector<Page> pages_;
  int page_ = 0;  // that is seen
  Vec popupStart_;
  bool open_ = false;
};
REGISTER_WIDGET(IntMap);

void IntMap::Init() {
  // Up to six pages are tried; AddPage skips those the chapter doesn't draw.
  for (int page = 1; page <= PAGES; ++page) AddPage("obj_map_1_screen_" + std::to_string(page));
  Bob("obj_map_marker_player_here");

  const Object close("obj_map_btn_close"), around("obj_map_back_empty_clk");
  HoverButton(close, false);
  close.OnPress([this] { Hide(); });
  around.OnPress([this] { Hide(); });
  common::HandCursor(around, common::CURSOR_DOWN);
  for (const auto& [name, room] : BONUS) {
    HoverButton(name, false);
    Object(name).OnPress([room = room] {
      PlayAudio(sfx, "aud_click_menu");
      Send(Event_BonusRoom_Click{room});
    });
  }
}

// Splits names by the page's stem. On "obj_map_1_screen_1" the child "obj_map_1_screen_1_square"
// gives the key "square" and the name "map_1_screen_1_square". Arrows and children without the
// stem, such as an "anm_" way, are no rooms.
void IntMap::AddPage(const Object& page) {
  if (!page) return;
  page.Attach("obj_int_map_1");
  const std::string stem = page.Name() + "_", arrow = stem + "transition_";
  BindArrow(arrow + "previous", -1);
  BindArrow(arrow + "next", 1);
  Page& added = pages_.emplace_back(Page{page});
  for (const Object& child : page.Children()) {
    const std::string& name = child.Name();
    if (!name.starts_with(stem) || name.starts_with(arrow)) continue;
    added.rooms.push_back({name.substr(stem.size()), common::GetObjectName(name)});
    Bind(added.rooms.back());
  }
}

// The handlers hold their own copy of the room. A reference would dangle, because the vectors of
// rooms and pages move their elements as they grow.
void IntMap::Bind(const Room& room) {
  for (const char* look : {NORMAL, LIGHT, BLOCKED}) Bob(room.Look(look));
  const Object focus("spr_" + room.name + "_focus");
  room.Marker().OnPress([=, this] { Travel(room); });
  room.Marker().OnEnter([=, this] {
    engine::ShowCursor(common::CURSOR_HAND);
    HoverFade(focus, true);
    ShowPopup(room);
  });
  room.Marker().OnLeave([=, this] {
    engine::ShowCursor(common::CURSOR_DEFAULT);
    HoverFade(focus, false);
    HidePopup();
  });
}

void IntMap::BindArrow(const Object& arrow, int pages) {
  HoverButton(arrow, false);
  arrow.OnPress([=, this] { Turn(pages); });
}

void IntMap::Turn(int pages) {
  const int to = page_ + pages;
  // Before the first page and after the last there is nothing to turn to: from page_ 0 a step of
  // -1 gives -1, and neither sound nor page changes.
  if (to < 0 || to >= std::ssize(pages_)) return;
  PlayAudio(sfx, "aud_turn_page_1");
  pages_[page_].object.SetOn(false);
  pages_[to].object.SetOn(true);
  page_ = to;
}

void IntMap::Show(const MapRooms& rooms) {
  if (open_) return;
  open_ = true;
  for (const Page& page : pages_) {
    // Every page goes off first; the one that holds the player's room is put on again below.
    page.object.SetOn(false);
    for (const Room& room : page.rooms) {
      Mark(room, rooms);
      DrawWay(room);
      if (room.key != rooms.player) continue;
      page.object.SetOn(true);
      // The loop goes over the vector by reference, so the distance from its first element is the
      // index.
      page_ = static_cast<int>(&page - pages_.data());
      const Object here("obj_map_marker_player_here");
      // The sign hangs on the marker and would turn with it. The opposite angle cancels that and
      // keeps it upright.
      here.SetAngle(-room.Marker().Angle()).Attach(room.Marker());
    }
  }
  // A bonus button shows only when its room exists as an object.
  for (const auto& [name, room] : BONUS) Object(name).SetOn(bool(Object(room)));
  Lock(FADE);
  Body().Show();
}

// A locked room shows the blocked look alone and takes no press. An open one shows the light look
// with a task and the normal look without. In Hardcore open rooms show neither, so the map doesn't
// give away where there is something to do.
void IntMap::Mark(const Room& room, const MapRooms& rooms) const {
  const bool locked = rooms.locked.contains(room.key), task = rooms.tasks.contains(room.key);
  const bool marked = !locked && common::GetGameMode() != common::GameMode::Hardcore;
  Object("obj_" + room.name).SetOn(rooms.visited.contains(room.key));
  room.Marker().SetInput(!locked);
  room.Look(NORMAL).SetVisible(marked && !task);
  room.Look(LIGHT).SetVisible(marked && task);
  room.Look(BLOCKED).SetVisible(locked);
}

// It is drawn before the player's eyes once.
void IntMap::DrawWay(const Room& room) {
  constexpr int DRAWN = 200;
  const Object way("anm_" + room.name);
  if (!way) return;
  const std::string step = "opn_" + room.key;
  // Stopped first, as it may still be playing from the last time the map was open. Until the
  // room's "opn_" step is done the way stays invisible.
  way.Stop().SetAlpha(common::IsEventDone(step) ? 1 : 0);
  if (!common::IsEventDone(step)) return;
  // A reference into the event's own values, so the mark set below stays with the event and not
  // with this widget.
  common::OwnValues& seen = common::Event(step).own;
  if (seen.Get("anm_map", false)) return void(way.SetFrame(DRAWN));
  // Set before playing: a way cut short by closing the map counts as drawn, and next time stands
  // at its last frame used here, 200.
  seen.Set("anm_map", true);
  way.SetFrame(0).Play();
}

void IntMap::Hide() {
  if (!open_) return;
  open_ = false;
  PlayAudio(sfx, "aud_closemap");
  Lock(FADE);
  Body().Hide();
}

// True when there was an open map to close, false when there was nothing to do.
bool IntMap::Back() {
  if (!open_) return false;
  Hide();
  return true;
}

void IntMap::Travel(const Room& room) {
  PlayAudio(sfx, "aud_click_menu");
  const std::string target = "rm_" + room.key;
  // A press on the room where the player already is only closes the map.
  if (room::GetCurrent() != target) common::GotoRoom(target);
  Hide();
}

// ---- the picture and name of a room, which grow out of its marker

void IntMap::ShowPopup(const Room& room) {
  const std::string picture = "assets/levels/" + common::game().level + "/rm_" + room.key + "/miniback";
  Object("spr_map_popup_window_ico").SetPicture(picture);
  Object("txt_map_popup_window_ico_name").SetText(common::StoryText("pop_" + room.key));

  // Taken in the body's coordinates, because markers sit in nested groups while the popup is
  // placed in the body.
  const Vec marker = room.Marker().PositionIn("obj_int_map_impl");
  const Vec from{std::min(marker.x, POPUP_RIGHT), marker.y};
  // A marker at (400, -150) would send the popup to (500, -225); the limits make that (420, -180).
  const Vec to{std::clamp(from.x + POPUP_WAY.x, POPUP_LEFT, POPUP_RIGHT), std::max(from.y + POPUP_WAY.y, POPUP_TOP)};
  // Leaving the marker passes no room, so HidePopup needs this to shrink the popup back to where
  // it came from.
  popupStart_ = from;
  const Object popup("obj_map_popup_window");
  // Without input the popup can't come between the pointer and the marker, which would end the
  // hover that opened it.
  popup.SetOn(true).SetInput(false);
  popup.SetPosition(from).MoveTo(to, POPUP, SlowStart);
  popup.SetScale(0).AnimateTo(Prop::Scale, 1, POPUP, SlowStart);
  popup.SetAlpha(0).AnimateTo(Prop::Alpha, 1, POPUP, SlowStart);
}

// Starts from wherever the popup is, so it also works when it hasn't fully grown. The object stays
// on, with scale and alpha 0.
void IntMap::HidePopup() const {
  const Object popup("obj_map_popup_window");
  popup.MoveTo(popupStart_, POPUP, SlowStart);
  popup.AnimateTo(Prop::Scale, 0, POPUP, SlowStart);
  popup.AnimateTo(Prop::Alpha, 0, POPUP, SlowStart);
}

}  // namespace

void MapShow(const MapRooms& rooms) { Tell(&IntMap::Show, rooms); }

}  // namespace interface
