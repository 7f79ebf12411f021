// A machine without a graphics card paints only what differs from the frame before. In every room, close-up and story
// scene that must look as if all were painted anew.
#include <filesystem>

#include "engine/draw.h"
#include "engine/paint.h"
#include "engine/window.h"
#include "game/shared/mod_common/rooms.h"
#include "tests/chapters.h"
#include "tests/game/game_test.h"

using namespace engine;

namespace {

// painter_ lives as long as the test and carries its last frame into the next Draw(), while each
// comparison gets a new painter on new paper. frame_ must be declared before painter_, which is
// built on it.
class Drawing : public GameTest, public testing::WithParamInterface<std::string> {
 protected:
  static constexpr int WIDTH = 1366, HEIGHT = 768;

  // Four bytes for a pixel, which is why the rows can be compared as Uint32.
  static Surface Paper() {
    return Surface(SDL_CreateRGBSurfaceWithFormat(0, WIDTH, HEIGHT, 32, SDL_PIXELFORMAT_RGB888));
  }
  static void Draw(Painter& painter) { DrawScene({.painter = &painter}, window::FieldToPixels(WIDTH, HEIGHT), true); }
  // Takes three shots spread evenly over the time given, so that things in motion are caught at
  // different places: with .4 seconds, after about .13, .26 and .39.
  void ExpectAsPaintedAnew(const std::string& place, double seconds = .4) {
    // Once anything in this test has failed, later places are no longer drawn, so one fault isn't
    // told again for each room.
    for (int shot = 0; shot < 3 && !HasFailure(); ++shot) {
      Run(seconds / 3);
      Draw(painter_);
      const Surface frame = Paper();
      Painter anew(*frame);
      Draw(anew);
      for (int y = 0; y < HEIGHT; ++y) {
        const Uint32 *row = PixelRow(*frame_, y), *expected = PixelRow(*frame, y);
        ASSERT_TRUE(std::equal(row, row + WIDTH, expected)) << place << ", row " << y;
      }
    }
  }
  void VisitDocuments(const std::string& folder) {
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
      const std::string name = file.path().stem();
      const Object object(name);
      // Files are tried by their names alone. A name that belongs to no object is passed over.
      if (name.starts_with("zz_") && object) {
        common::GotoSubRoom(name);
        ExpectAsPaintedAnew(name);
        common::CloseSubRoomAll();
      } else if (name.starts_with("vid_") && object.Length() > 0) {
        object.SetOn(true).SetAlpha(1).SetZ(1000).Attach(Stage());
        object.Play();
        // The last shot comes just before the end: a scene of 2 seconds is compared at about .63,
        // 1.26 and 1.89.
        ExpectAsPaintedAnew(name, object.Length() - .1);
        object.Stop().Detach();
      }
    }
  }

  const Surface frame_ = Paper();
  Painter painter_{*frame_};
};

}  // namespace

TEST_P(Drawing, LooksAsIfPaintedAnew) {
  AddPlayer();
  common::SetEventDone("see_intro");
  Enter(GetParam());
  Screenshot();  // the first one brings the pictures
  // A copy, so the loop doesn't depend on the game's own list while GotoRoom() changes the game.
  const std::vector<std::string> rooms = common::game().room_names;
  for (const std::string& room : rooms) {
    if (!Object(room)) continue;
    common::GotoRoom(room);
    ExpectAsPaintedAnew(room);
    VisitDocuments(ASSETS "/levels/" + GetParam() + "/" + room);
  }
}

// The chapter's name becomes the name of its test, so it should hold only letters, digits and
// underscores, as googletest asks.
INSTANTIATE_TEST_SUITE_P(, Drawing, testing::ValuesIn(Chapters()), [](const auto& chapter) { return chapter.param; });
