// Ways out of a room, notes, and what the map shows of the rooms.
#include "game/levels/common/mod_common_impl/gates.h"

#include "game/interface/int_map/int_map.h"
#include "game/levels/common/mod_common_impl/map.h"
#include "game/levels/common/mod_common_impl/notes.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/mod_common/events.h"
#include "tests/game/game_test.h"
#include "tests/game/interface_test.h"

using namespace common;
using namespace common_impl;
using namespace engine;

class GatesTest : public InterfaceTest {
 protected:
  // The base class comes first, since the room is hung under its level_.
  void SetUp() override {
    InterfaceTest::SetUp();
    interface::WidgetAdd(interface::InterfaceWidget_Popup);
    interface::WidgetAdd(interface::InterfaceWidget_Lock);
    room_ = Create(Kind::Group, "rm_a", level_);
  }
  // Makes a way out to rm_b. The tests choose its kind by the name's beginning, and must make it
  // before BindGates(), which goes over the room.
  Object Gate(const std::string& name, double alpha) {
    const Object gate = Create(Kind::Group, name, room_).SetAlpha(alpha).SetHitArea({0, 0, 50, 50});
    return gate.SetData("target", "rm_b").SetData("popup", "lane");
  }

  Object room_;
};

// There are two ways to light up: the outline fades in itself, while the area stays as it is and
// the object with its name and "_focus" fades in for it.
TEST_F(GatesTest, LightUpUnderThePointer) {
  const Object outline = Gate("gzz_a_outline", 0), area = Gate("gho_a_area", 1);
  const Object beside = Create(Kind::Group, "gho_a_area_focus", room_).SetAlpha(0);
  BindGates(room_);
  outline.GetHandlers().enter();
  area.GetHandlers().enter();
  // Half of the way in after 0.15 seconds. From there 0.2 seconds are enough to fade out again.
  Run(0.15);
  EXPECT_NEAR(outline.Alpha(), 0.5, 0.05);
  EXPECT_NEAR(beside.Alpha(), 0.5, 0.05);

  outline.GetHandlers().leave();
  area.GetHandlers().leave();
  Run(0.2);
  EXPECT_EQ(outline.Alpha(), 0);
  EXPECT_EQ(beside.Alpha(), 0);
  EXPECT_EQ(area.Alpha(), 1);
}

TEST_F(GatesTest, AreNamedByTheStoryInPlay) {
  const Object gate = Gate("grm_a_b", 0), name("txt_int_popup");
  BindGates(room_);
  // The gate's "lane" becomes "pop_lane", and the Ext story alone puts "_ce" behind it.
  for (const auto& [story, text] :
       {std::pair{Story::Std, "pop_lane"}, {Story::Ext, "pop_lane_ce"}, {Story::Scr, "pop_lane"}}) {
    Saved().currentprogress = story;
    gate.GetHandlers().enter();
    Run(0.5);
    EXPECT_EQ(name.Text(), text);
    gate.GetHandlers().leave();
  }
}

TEST_F(GatesTest, ANoteOpensLargeAndClosesWithAnyPress) {
  const Object note = Create(Kind::Group, "spr_note", room_).SetPosition({100, 100}).SetHitArea({0, 0, 50, 50});
  const Object big = Create(Kind::Group, "spr_note_big", room_).SetPosition({500, 300});
  big.SetOn(false).SetAlpha(0);
  BindNote(note);
  const auto press = [](Vec place) {
    Press(place);
    Run(0.4);
  };
  // Inside the note, which covers 100 to 150 both ways. After 0.4 seconds the large one must have
  // reached its own place and the small one be gone.
  press({120, 120});
  EXPECT_TRUE(IsNoteOpen());
  EXPECT_EQ(big.Position(), (Vec{500, 300}));
  EXPECT_EQ(note.Alpha(), 0);

  // Far from both pictures, so closing doesn't depend on hitting the note.
  press({20, 700});
  EXPECT_FALSE(IsNoteOpen());
  EXPECT_FALSE(big.Input());
  EXPECT_EQ(note.Alpha(), 1);

  press({120, 120});
  // The room goes while the note is open. It must not count as open afterwards, when nothing is
  // left to press it away.
  room_.Detach();
  EXPECT_FALSE(IsNoteOpen());
}

class MapTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Enter("testchapter");
  }

  // How a room is marked on the map, opened afresh.
  static std::string Marker(const std::string& room) {
    interface::GetIntShown();  // closes it, if it is open
    interface::MapShow(GetMapRooms());
    const std::string name = "map_1_screen_1_" + room;
    if (!Object("obj_" + name).Visible()) return "none";
    std::string look;
    for (const char* which : {"_marker", "_marker_light", "_marker_blocked"}) {
      if (Object("spr_" + name + which).Visible()) look += which;
    }
    return look + (Object("obj_" + name + "_marker").Input() ? " open" : "");
  }
};

TEST_F(MapTest, MarksWhatThePlayerKnowsAndCanDo) {
  // A reference to the game's own save, so each change below shows in the next Marker().
  SaveData& save = Saved();
  EXPECT_EQ(Marker("yard"), "_marker_light open");
  EXPECT_EQ(Marker("hall"), "none");

  VisitMapRoom("hall");
  EXPECT_EQ(Marker("hall"), "_marker open");  // its steps wait for others
  // With this event one of the hall's steps can be done, and the marker turns light.
  SetEventDone("use_key");
  EXPECT_EQ(Marker("hall"), "_marker_light open");

  LockMapRoom("hall", true);
  EXPECT_EQ(Marker("hall"), "_marker_blocked");
  // Hardcore hides what would help: the plain and the light marker go, while a blocked room is
  // still shown as blocked.
  save.gamemode = GameMode::Hardcore;
  EXPECT_EQ(Marker("hall"), "_marker_blocked");
  EXPECT_EQ(Marker("yard"), " open");
  LockMapRoom("hall", false);
  EXPECT_EQ(Marker("hall"), " open");

  save.gamemode = GameMode::Custom;
  // Without the help for tasks the yard keeps its marker but loses the light that tells of
  // something to do.
  save.gamemode_custom.tasks = false;
  EXPECT_EQ(Marker("yard"), "_marker open");
}

TEST_F(MapTest, ThePlayerIsWhereTheSearchLeadsBackTo) {
  for (const char* room : {"opn_yard", "opn_hall", "opn_cellar"}) SetEventDone(room);
  // The search itself is no place on the map. The player is shown in the hall, neither in the
  // first room opened nor in the last.
  Saved().Current().currentroom = "ho_attic";
  Enter("testchapter");
  EXPECT_EQ(GetMapRooms().player, "hall");
}
