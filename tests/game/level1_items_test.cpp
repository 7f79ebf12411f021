// What the items of chapter 1 that open want and give, beside the man bag, which has a script of its own.
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/profiles.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/closeup.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/profile.h"
#include "tests/playtest/playtest.h"
#include "tests/temp_folder.h"

using interface::HasItem;

namespace {

using Words = std::vector<std::string>;

class Level1ItemsTest : public testing::Test {
 protected:
  void SetUp() override {
    engine::Start({.assets = ASSETS, .data = folder_.Path(), .window = false, .sound = false});
    engine::profiles::Add("ANNA");
    common::ProfileStart();
    common::SetEventDone("see_intro");
    common::Start("level1");
    playtest::Advance(2);
  }
  void TearDown() override { engine::Stop(); }

  static void Do(const Words& line) {
    try {
      playtest::Do(line);
    } catch (const playtest::Failure& failure) {
      FAIL() << failure.text;
    }
    playtest::Advance(4);
  }

  TempFolder folder_;
};

}  // namespace

TEST_F(Level1ItemsTest, AreOpenedByToolsAndGiveWhatIsInThem) {
  const std::string close = "spr_int_deploy_inv_close";
  struct Case {
    std::string item, tool, place, result, press;  // what gives the result
    bool keepsTool = false;
    Words before = {};
  };
  const Case cases[] = {
      {"inv_gasolinecan", "inv_awl", "obj_gasolinecan_use_awl", "inv_opengasolinecan", close},
      {"inv_rollofwire", "inv_nippers", "obj_rollofwire_use_nippers", "inv_wirepiece", "spr_rollofwire_wirepiece",
       true},
      {"inv_package", "inv_scarfwithshard", "obj_package_use_scarfwithshard", "inv_auger", "spr_package_auger"},
      {"inv_burner",
       "inv_gascylinder",
       "obj_burner_use_gascylinder",
       "inv_workingburner",
       "obj_burner_get_workingburner",
       false,
       {"press", "obj_burner_clk_burner"}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.item);
    interface::InventoryItemAdd(c.item);
    interface::InventoryItemAdd(c.tool);
    playtest::Advance(1);
    Do({"press", c.item});
    EXPECT_EQ(common_impl::GetCurrentInv(), "deploy_" + c.item);

    if (!c.before.empty()) {
      Do({"drag", c.tool, "to", c.place});
      EXPECT_TRUE(HasItem(c.tool)) << "too early";
      Do(c.before);
    }
    Do({"drag", c.tool, "to", c.place});
    EXPECT_EQ(HasItem(c.tool), c.keepsTool);
    EXPECT_FALSE(HasItem(c.result));

    Do({"press", c.press});
    EXPECT_EQ(common_impl::GetCurrentInv(), "");
    EXPECT_TRUE(HasItem(c.result));
    EXPECT_FALSE(HasItem(c.item));
  }
}
