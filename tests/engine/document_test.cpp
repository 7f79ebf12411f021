// What the scene compiler makes of a document, read back by the engine.
#include "engine/document.h"

#include <SDL.h>
#include <gtest/gtest.h>
#include <librsvg/rsvg.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/engine.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// Each test starts from an empty tree under root_: Write puts documents into game, Compile turns
// them into out, and Load starts the engine on out. Load needs a successful Compile before it, for
// it reads only what was compiled.
class Documents : public testing::Test {
 protected:
  // The tree is cleared here and not in TearDown, so the files of the last test stay on disk to be
  // looked at.
  void SetUp() override {
    fs::remove_all(root_);
    fs::create_directories(root_ / "game/levels/a/rm_a");
    fs::create_directories(root_ / "out");
    std::ofstream(root_ / "out/strings.txt");  // as the build merges it first
  }
  void TearDown() override { Stop(); }

  void Write(const std::string& file, const std::string& content) {
    std::ofstream(root_ / "game" / file) << R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1024 768">)svg"
                                         << content << "</svg>";
  }
  // What the compiler prints; empty when all is well.
  std::string Compile() {
    const std::string log = root_ / "log";
    // The tool's path is relative, so the tests have to run from the folder that holds tools.
    const std::string command =
        "tools/compile-scenes " + root_.string() + " " + (root_ / "out").string() + " 2> " + log;
    const int code = std::system(command.c_str());
    std::ifstream file(log);
    const std::string text(std::istreambuf_iterator<char>(file), {});
    // The exit code and the messages must agree: a failure without a message is wrong, and so is a
    // message with exit code 0.
    EXPECT_EQ(code == 0, text.empty()) << text;
    return text;
  }
  void Load(const std::string& folder = "game/levels/a/rm_a") {
    Start({.assets = root_ / "out", .data = root_ / "data", .window = false, .sound = false});
    for (const Object& object : LoadDocuments(folder)) object.Attach(Stage());
  }

  // The name is the same for each run, so two runs at the same time would clear each other's
  // files.
  fs::path root_ = fs::temp_directory_path() / "documents_test";
};

TEST_F(Documents, AnElementSaysHowItsObjectStarts) {
  // The group around obj_box has no id, so it becomes no object of its own and its shift has to
  // end up in the box.
  Write("levels/a/rm_a/rm_a.svg", R"svg(<g id="rm_a"><g transform="translate(10 20)">
    <g id="obj_box" transform="translate(5 5) rotate(90) scale(2)" opacity=".5" data-z="3" data-active="0" pointer-events="none" data-drag="return">
      <rect width="30" height="10" fill="#ff0000"/>
      <rect id="obj_area" x="-5" y="-5" width="40" height="20" fill="none"/>
      <text x="0" y="0" font-size="20" text-anchor="middle">str_hello</text>
    </g></g></g>)svg");
  ASSERT_EQ(Compile(), "");
  Load();
  const Object box = "obj_box";
  // The shifts of both groups add up: 10 + 5 and 20 + 5.
  EXPECT_EQ(box.Position(), (Vec{15, 25}));
  EXPECT_NEAR(box.Angle(), -1.5708, 1e-3);  // SVG turns the other way
  EXPECT_NEAR(box.ScaleX(), 2, 1e-9);
  EXPECT_EQ(box.Alpha(), .5);
  EXPECT_EQ(box.Z(), 3);
  EXPECT_FALSE(box.Active());
  EXPECT_FALSE(box.Input());
  EXPECT_EQ(box.GetDrag(), Drag::Return);
  // This is in the box's own units, before its turn and its scale of 2, and the children obj_area
  // and the text don't count.
  EXPECT_EQ(box.Drawn(), (Rect{0, 0, 30, 10}));
  // A rectangle with no fill shows nothing but still gives its object a place to be hit.
  EXPECT_EQ(Object("obj_area").HitArea(), (Rect{-5, -5, 40, 20}));
  EXPECT_EQ(box.Children().back().Text(), "str_hello");
}

// The document drawn in one piece, by what draws its objects one by one for the game.
std::vector<uint32_t> DrawWhole(const std::string& file) {
  std::vector<uint32_t> pixels(1024 * 768, 0xff000000);
  // Cairo draws straight into the vector's memory, so the vector must outlive the surface. A row
  // takes 1024 * 4 = 4096 bytes.
  cairo_surface_t* surface = cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data()),
                                                                 CAIRO_FORMAT_ARGB32, 1024, 768, 4096);
  cairo_t* cairo = cairo_create(surface);
  RsvgHandle* handle = rsvg_handle_new_from_file(file.c_str(), nullptr);
  const RsvgRectangle field{0, 0, FIELD.w, FIELD.h};
  EXPECT_TRUE(rsvg_handle_render_document(handle, cairo, &field, nullptr));
  g_object_unref(handle);
  cairo_destroy(cairo);
  // With the last reference gone cairo has finished drawing, so the pixels are complete when they
  // are returned.
  cairo_surface_destroy(surface);
  return pixels;
}

TEST_F(Documents, ThePiecesLookLikeTheWhole) {
  // Each group tries something that could get lost when objects are drawn apart: a fill inherited
  // from outside, a mirrored copy, a clip, a hidden group. In spr_pale the square and the circle
  // overlap, so its opacity has to apply to both together and not to each by itself.
  Write(
      "levels/a/rm_a/rm_a.svg",
      R"svg(<defs><radialGradient id="glow"><stop stop-color="#fff"/><stop offset="1" stop-color="#f40" stop-opacity="0"/></radialGradient>
    <g id="leaf"><path d="M0 0C40-60 90-60 120 0 90 40 40 40 0 0Z"/></g><clipPath id="hole"><circle cx="60" cy="60" r="50"/></clipPath></defs>
    <g id="rm_a"><rect width="1024" height="768" fill="#1e3270"/><g transform="translate(300 200) scale(1.5)" fill="#58b368">
      <g id="spr_turned" transform="rotate(30)"><use href="#leaf"/><circle id="spr_inner" cx="60" r="12" fill="#f4c95d" opacity=".6"/></g>
      <use id="spr_mirrored" href="#leaf" transform="translate(-40 90) scale(-1 2)"/></g>
    <g id="spr_pale" opacity=".5"><path d="M600 100H800V300H600Z" fill="#cf4338"/><circle cx="800" cy="300" r="90" fill="url(#glow)"/></g>
    <g id="spr_hidden" visibility="hidden"><rect width="500" height="500"/></g>
    <g transform="translate(600 450)"><g id="spr_cut"><g clip-path="url(#hole)"><rect width="200" height="90" fill="#eaf3fc"/></g></g></g></g>)svg");
  ASSERT_EQ(Compile(), "");
  Load();
  const auto whole = DrawWhole(root_ / "game/levels/a/rm_a/rm_a.svg");
  const auto pieces = Screenshot();
  // The screenshot may be wider than the field, which lies in its middle.
  const int left = (pieces->w - 1024) / 2;
  int different = 0;
  for (int y = 0; y < 768; ++y) {
    // The pitch counts bytes, hence the step through char before the row is read as pixels.
    const auto* row = reinterpret_cast<const uint32_t*>(static_cast<const char*>(pieces->pixels) + y * pieces->pitch);
    for (int x = 0; x < 1024; ++x) {
      const uint32_t a = row[left + x], b = whole[static_cast<size_t>(y) * 1024 + static_cast<size_t>(x)];
      // Red, green and blue are compared apart, so one pixel can count three times; the alpha byte
      // is left out.
      for (const int shift : {0, 8, 16}) {
        if (std::abs(static_cast<int>(a >> shift & 255) - static_cast<int>(b >> shift & 255)) > 40) ++different;
      }
    }
  }
  EXPECT_LT(different, 400) << "more than a few pixels along the edges";
}

TEST_F(Documents, AnimationsKeepTheirTimes) {
  // The spark is reached in two ways, by a use that is itself the object and by a use inside an
  // object. Its time has to come through both.
  Write("levels/a/rm_a/rm_a.svg",
        R"svg(<defs><g id="spark"><circle r="3"/><animate attributeName="opacity" values="0;1" dur="4s"/></g></defs>
    <g id="rm_a"><use id="anm_spark" href="#spark" x="50" y="60"/><g id="anm_sparks"><use href="#spark" x="7"/></g>
    <g id="anm_once"><rect width="10" height="10"><animateTransform attributeName="transform" type="translate" values="0 0;90 0" dur="3s"/></rect></g>
    <g id="anm_ever"><rect width="10" height="10"><animate attributeName="opacity" values="1;0;1" dur="2s" repeatCount="indefinite"/></rect></g>
    <g id="anm_two"><g data-sequence="open"><rect width="9" height="9"><set attributeName="visibility" to="hidden" dur="1.5s"/></rect></g>
      <g data-sequence="close"><rect width="9" height="9"><set attributeName="visibility" to="hidden" dur=".5s"/></rect></g></g></g>)svg");
  ASSERT_EQ(Compile(), "");
  Load();
  EXPECT_EQ(Object("anm_spark").Length(), 4);
  EXPECT_EQ(Object("anm_spark").Position(), (Vec{50, 60}));
  EXPECT_EQ(Object("anm_sparks").Length(), 4);
  // Here the x of the inner use moves the drawing inside the object, while for anm_spark it became
  // the object's position.
  EXPECT_EQ(Object("anm_sparks").HitArea().Centre(), (Vec{7, 0}));
  EXPECT_EQ(Object("anm_once").Length(), 3);
  // An animation that runs once waits for Play, while one that repeats without end runs from the
  // start.
  EXPECT_FALSE(Object("anm_once").Playing());
  EXPECT_TRUE(Object("anm_ever").Playing());
  EXPECT_EQ(Object("anm_two").Length("open"), 1.5);
  EXPECT_EQ(Object("anm_two").Length("close"), .5);
  int ends = 0;
  Object("anm_once").Play("DoAnim", [&] { ++ends; });
  // 31 ticks make 3.1 seconds, just past the length of 3, so the end must have been told, and only
  // once.
  for (int tick = 0; tick < 31; ++tick) Tick(.1);
  EXPECT_EQ(ends, 1);
}

TEST_F(Documents, AFadedAnimationHidesWhatItsLastPictureCovers) {
  // Red fades in over green until it covers it fully. The rectangles reach from -400 to 1600,
  // beyond both sides of the field.
  Write("levels/a/rm_a/rm_a.svg",
        R"svg(<g id="rm_a"><g id="anm_curtain"><rect x="-400" width="2000" height="768" fill="#0f0"/>
    <g><rect x="-400" width="2000" height="768" fill="#f00"/><animate attributeName="opacity" values="0;1" dur="1s"/></g></g></g>)svg");
  ASSERT_EQ(Compile(), "");
  Load();
  // If each layer were faded by itself, green would shine through: half of 255 from its own layer,
  // halved again by the red, leaves about 64.
  Object("anm_curtain").SetAlpha(.5).Play();
  for (int tick = 0; tick < 11; ++tick) Tick(.1);
  const auto picture = Screenshot();
  const auto* middle = static_cast<const char*>(picture->pixels) + 384 * picture->pitch + picture->w / 2 * 4;
  Uint8 red = 0, green = 0, blue = 0;
  SDL_GetRGB(*reinterpret_cast<const uint32_t*>(middle), picture->format, &red, &green, &blue);
  // Half of 255 over black.
  EXPECT_NEAR(red, 128, 2);
  EXPECT_EQ(green, 0);
}

TEST_F(Documents, MistakesAreToldWithFileAndName) {
  fs::create_directories(root_ / "game/levels/b");
  const std::string rect = R"svg(<rect width="9" height="9"/>)svg";
  // The cases are an unclosed group, a misspelt attribute, a name used twice within a level and
  // the same name in another level. An empty told means that nothing may be reported.
  const struct {
    std::string file, content, told;
  } cases[] = {
      {"levels/a/rm_a/x.svg", "<g id=\"spr_x\">" + rect, "x.svg:1"},
      {"levels/a/rm_a/x.svg", "<g id=\"spr_x\" data-actve=\"0\"/>", "data-actve"},
      {"levels/a/x.svg", "<g id=\"rm_a\"/>", "also stands in"},
      {"levels/b/x.svg", "<g id=\"rm_a\"/>", ""},  // another level's scenes are never loaded with these
  };
  for (const auto& test : cases) {
    Write("levels/a/rm_a/rm_a.svg", "<g id=\"rm_a\"/>");
    Write(test.file, test.content);
    const std::string told = Compile();
    EXPECT_NE(told.find(test.told), std::string::npos) << told;
    // An empty text is found in any other, so the check above says nothing for the last case; this
    // one does.
    EXPECT_EQ(told.empty(), test.told.empty()) << told;
    // Otherwise the mistake would be told again in the next case.
    fs::remove(root_ / "game" / test.file);
  }
}

TEST_F(Documents, AReplayIsTheSceneUnderOtherNames) {
  Write("levels/a/rm_a/ho_shop.svg", R"svg(<g id="ho_shop"><g id="spr_shop_key"/></g>)svg");
  ASSERT_EQ(Compile(), "");
  Load();
  // The second loading puts shop_scr in place of shop within the names, so ho_shop becomes
  // ho_shop_scr and spr_shop_key becomes spr_shop_scr_key.
  LoadDocuments("game/levels/a/rm_a", {"shop", "shop_scr"});
  EXPECT_TRUE(Object("spr_shop_scr_key").Within("ho_shop_scr"));
  // The first set must still be there under its own names.
  EXPECT_TRUE(Object("spr_shop_key").Within("ho_shop"));
}

}  // namespace
}  // namespace engine
