// What the scene compiler makes of a document, read back by the engine.
#include "engine/document.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/engine.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

class Documents : public testing::Test {
 protected:
  void SetUp() override {
    fs::remove_all(root_);
    fs::create_directories(root_ / "game/levels/a/rm_a");
  }
  void TearDown() override { Stop(); }

  void Write(const std::string& file, const std::string& content) {
    std::ofstream(root_ / "game" / file) << R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1024 768">)svg"
                                         << content << "</svg>";
  }
  // What the compiler prints; empty when all is well.
  std::string Compile() {
    const std::string log = root_ / "log";
    const std::string command =
        "tools/compile-scenes " + root_.string() + " " + (root_ / "out").string() + " 2> " + log;
    const int code = std::system(command.c_str());
    std::ifstream file(log);
    const std::string text(std::istreambuf_iterator<char>(file), {});
    EXPECT_EQ(code == 0, text.empty()) << text;
    return text;
  }
  void Load(const std::string& folder = "game/levels/a/rm_a") {
    Start({.assets = root_ / "out", .data = root_ / "data", .window = false, .sound = false});
    for (const Object& object : LoadDocuments(folder)) object.Attach(Stage());
  }

  fs::path root_ = fs::temp_directory_path() / "documents_test";
};

TEST_F(Documents, AnElementSaysHowItsObjectStarts) {
  Write("levels/a/rm_a/rm_a.svg", R"svg(<g id="rm_a"><g transform="translate(10 20)">
    <g id="obj_box" transform="translate(5 5) rotate(90) scale(2)" opacity=".5" data-z="3" data-active="0" pointer-events="none" data-drag="return">
      <rect width="30" height="10" fill="#ff0000"/>
      <rect id="obj_area" x="-5" y="-5" width="40" height="20" fill="none"/>
      <text x="0" y="0" font-size="20" text-anchor="middle">str_hello</text>
    </g></g></g>)svg");
  ASSERT_EQ(Compile(), "");
  Load();
  const Object box = "obj_box";
  EXPECT_EQ(box.Position(), (Vec{15, 25}));
  EXPECT_NEAR(box.Angle(), -1.5708, 1e-3);  // SVG turns the other way
  EXPECT_NEAR(box.ScaleX(), 2, 1e-9);
  EXPECT_EQ(box.Alpha(), .5);
  EXPECT_EQ(box.Z(), 3);
  EXPECT_FALSE(box.Active());
  EXPECT_FALSE(box.Input());
  EXPECT_EQ(box.GetDrag(), Drag::Return);
  EXPECT_EQ(box.Drawn(), (Rect{0, 0, 30, 10}));
  EXPECT_EQ(Object("obj_area").HitArea(), (Rect{-5, -5, 40, 20}));
  EXPECT_EQ(box.Children().back().Text(), "str_hello");
}

TEST_F(Documents, AnimationsKeepTheirTimes) {
  Write("levels/a/rm_a/rm_a.svg", R"svg(<g id="rm_a">
    <g id="anm_once"><rect width="10" height="10"><animateTransform attributeName="transform" type="translate" values="0 0;90 0" dur="3s"/></rect></g>
    <g id="anm_ever"><rect width="10" height="10"><animate attributeName="opacity" values="1;0;1" dur="2s" repeatCount="indefinite"/></rect></g>
    <g id="anm_two"><g data-sequence="open"><rect width="9" height="9"><set attributeName="visibility" to="hidden" dur="1.5s"/></rect></g>
      <g data-sequence="close"><rect width="9" height="9"><set attributeName="visibility" to="hidden" dur=".5s"/></rect></g></g></g>)svg");
  ASSERT_EQ(Compile(), "");
  Load();
  EXPECT_EQ(Object("anm_once").Length(), 3);
  EXPECT_FALSE(Object("anm_once").Playing());
  EXPECT_TRUE(Object("anm_ever").Playing());
  EXPECT_EQ(Object("anm_two").Length("open"), 1.5);
  EXPECT_EQ(Object("anm_two").Length("close"), .5);
  int ends = 0;
  Object("anm_once").Play("DoAnim", [&] { ++ends; });
  for (int tick = 0; tick < 31; ++tick) Tick(.1);
  EXPECT_EQ(ends, 1);
}

TEST_F(Documents, MistakesAreToldWithFileAndName) {
  fs::create_directories(root_ / "game/levels/b");
  const std::string rect = R"svg(<rect width="9" height="9"/>)svg";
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
    EXPECT_EQ(told.empty(), test.told.empty()) << told;
    fs::remove(root_ / "game" / test.file);
  }
}

TEST_F(Documents, AReplayIsTheSceneUnderOtherNames) {
  Write("levels/a/rm_a/ho_shop.svg", R"svg(<g id="ho_shop"><g id="spr_shop_key"/></g>)svg");
  ASSERT_EQ(Compile(), "");
  Load();
  LoadDocuments("game/levels/a/rm_a", {"shop", "shop_scr"});
  EXPECT_TRUE(Object("spr_shop_scr_key").Within("ho_shop_scr"));
  EXPECT_TRUE(Object("spr_shop_key").Within("ho_shop"));
}

}  // namespace
}  // namespace engine
