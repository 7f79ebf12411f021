// Items that open large: what comes of them, and when they count as open.
#include "game/levels/common/mod_common_impl/item_close_up.h"

#include "engine/bus.h"
#include "game/levels/common/frames/chapter_items.h"
#include "game/shared/mod_common/events.h"
#include "tests/game/interface_test.h"

using namespace common;
using namespace common_impl;
using engine::Object;

namespace {

// A key comes out of the bag after two steps.
struct Pockets : ChapterItems {
  // The order matters: the key is due only after use_pin and win_bag, both of which belong to the
  // same item.
  void Items() override {
    Use({.event = "use_pin", .inv = "inv_bag"});
    Other("win_bag", "inv_bag", {});
    Take({.event = "get_key", .inv = "inv_bag"});
  }
};
// The module is registered under the path by which the test loads it; the two must stay alike.
REGISTER_MODULE(Pockets, "assets/levels/testpockets/mod_testpockets_inv", "testpockets_inv");

}  // namespace

class CloseUpTest : public InterfaceTest {
 protected:
  void SetUp() override {
    InterfaceTest::SetUp();
    interface::WidgetAdd(interface::InterfaceWidget_Lock);
    interface::WidgetAdd(interface::InterfaceWidget_Deploy_Inv);
    home_ = engine::Create(engine::Kind::Group, "home");
    // The close-ups begin under a node of their own, so that a test can see whether an item is put
    // back where it came from.
    for (const char* item : {"deploy_inv_bag", "deploy_inv_can"}) engine::Create(engine::Kind::Group, item, home_);
  }
  // Each 0.6 seconds outlasts a fade, so the item has been fully open and is fully closed on
  // return.
  void OpenAndClose(std::string_view item) {
    ShowDeployInv(item);
    Run(0.6);
    HideDeployInv();
    Run(0.6);
  }

  Object home_;
};

// With one step of two done, closing the bag gives nothing. With both done, closing another item
// gives nothing either. Closing the bag then gives the key, and closing it again does not give it
// twice.
TEST_F(CloseUpTest, GivesWhatWasForgottenOnceEverythingIsDone) {
  engine::LoadModule("assets/levels/testpockets/mod_testpockets_inv")->Init();
  SetEventDone("use_pin");
  OpenAndClose("inv_bag");
  EXPECT_FALSE(IsEventDone("get_key"));
  SetEventDone("win_bag");
  OpenAndClose("inv_can");
  EXPECT_FALSE(IsEventDone("get_key"));
  int given = 0;
  AddSubscriber("get_key", [&] { ++given; });
  OpenAndClose("inv_bag");
  OpenAndClose("inv_bag");
  EXPECT_EQ(given, 1);
}

TEST_F(CloseUpTest, IsOpenFromTheEndOfItsFadeToTheStartOfTheNext) {
  std::string told;
  engine::Subscribe<ItemOpened>([&](const ItemOpened& item) { told += "+" + item.item; });
  engine::Subscribe<ItemClosed>([&](const ItemClosed& item) { told += "-" + item.item; });
  ShowDeployInv("inv_bag");
  Run(0.4);
  EXPECT_EQ(GetCurrentInv(), "");
  // Asked to hide during the opening fade, the item opens all the same: 0.2 seconds later it is
  // current and takes input.
  HideDeployInv();
  Run(0.2);
  EXPECT_EQ(GetCurrentInv(), "deploy_inv_bag");
  EXPECT_TRUE(Object("deploy_inv_bag").TakesInput());

  // Showing the can while the bag is open only closes the bag. The bag stops being current at
  // once, though it stays in the scene until its fade ends, and the can does not follow.
  ShowDeployInv("inv_can");
  EXPECT_EQ(GetCurrentInv(), "");
  EXPECT_TRUE(Object("deploy_inv_bag").InScene());
  Run(0.6);
  EXPECT_EQ(Object("deploy_inv_bag").Parent(), home_);
  EXPECT_FALSE(Object("deploy_inv_can").InScene());
  EXPECT_EQ(told, "+inv_bag-inv_bag");
}
