// What the items of chapter 1 that open want and give, beside the man bag, which has a script of its own.

#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "tests/game/game_test.h"

using interface::HasItem;

namespace {

using Words = std::vector<std::string>;

class Level1ItemsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    EnterSquare();
    Do({"press", "obj_int_tutorial_buttons_right"});  // no tutorial
  }

  static void Do(const Words& line) {
    GameTest::Do(line);
    Run(4);
  }
  // A place without its tool, or a tool that comes too early, is told why nothing happens.
  static void ExpectRemark(const Words& line) {
    interface::BBTHide();
    Do(line);
    GameTest::Do({"expect", "shown", "txt_int_blackbartext"});
  }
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
    Run(1);
    Do({"press", c.item});
    EXPECT_EQ(common_impl::GetCurrentInv(), "deploy_" + c.item);

    ExpectRemark({"press", c.place});
    if (!c.before.empty()) {
      ExpectRemark({"drag", c.tool, "to", c.place});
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
