// The inventory's bar in the yard of the test chapter, when it comes and goes by itself.

#include "game/interface/int_inventory/int_inventory.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/items.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "tests/game/game_test.h"

using namespace common;
using namespace engine;

namespace {

class InventoryTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    AddPlayer();
    Saved().inventory_autohide = true;
    Enter("testchapter");
  }

  // The bar rests at 710 when open and at 790 when closed. While it slides, neither this nor
  // IsClosed is true, so tests let the slide end before they ask.
  static bool IsOpen() { return Object("int_inventory_impl").Position().y == 710; }
  static bool IsClosed() { return Object("int_inventory_impl").Position().y == 790; }
  static void PressBar() { Press(Object("int_inventory_impl").FieldPosition() + Vec{500, -34}); }
  // Takes the item by its middle. The pointer has to be on it before it goes down, and must reach
  // the place before it goes up, as the drop is judged where the pointer is let go.
  static void DragTo(Object item, Vec place) {
    PointerMove(item.FieldMiddle());
    PointerDown();
    PointerMove(place);
    PointerUp();
  }
};

}  // namespace

TEST_F(InventoryTest, OpensForAnItemAndClosesAfterIt) {
  EXPECT_TRUE(IsClosed());
  interface::InventoryItemAdd("inv_key", "spr_yard_key");
  Run(0.5);
  EXPECT_TRUE(IsOpen());
  Run(1.5);
  EXPECT_TRUE(IsClosed());
  EXPECT_FALSE(Object("spr_yard_key"));
}

// The key is taken away 0.4 seconds into its flight. Its callback must come all the same, for a
// caller may wait for it; the bar must still close, and nothing may be left behind in int_top, the
// layer above.
TEST_F(InventoryTest, ClosesAlthoughTheFlyingItemIsTakenAway) {
  bool arrived = false;
  interface::InventoryItemAdd("inv_key", "spr_yard_key", [&] { arrived = true; });
  interface::InventoryItemAdd("inv_coin", "spr_yard_coin");
  Run(0.4);
  interface::InventoryItemRemove("inv_key");
  Run(2);
  EXPECT_TRUE(arrived);
  EXPECT_TRUE(IsClosed());
  EXPECT_TRUE(Object("int_top").Children().empty());
}

TEST_F(InventoryTest, FliesInWithoutTakingAnItemOfASimilarName) {
  // A second object that goes by the item's name stands in the scene. Adding the item must not
  // pick up or delete this one.
  const Object other = Object("inv_key").Clone("_1", "inv_key");
  interface::InventoryItemAdd("inv_key", "spr_yard_key");
  Run(2);
  EXPECT_TRUE(other);
}

// One press keeps the bar open for more than 9 seconds and less than 11. A second press closes it
// early: after the two presses only 2 seconds have passed.
TEST_F(InventoryTest, StaysOpenForAWhileWhenItIsPressed) {
  PressBar();
  Run(9);
  EXPECT_TRUE(IsOpen());
  Run(2);
  EXPECT_TRUE(IsClosed());

  PressBar();
  Run(1);
  PressBar();
  Run(1);
  EXPECT_TRUE(IsClosed());
}

TEST_F(InventoryTest, TriesTheUsesOfAnItemInTurn) {
  std::string tried;
  // Uses are asked in the order they were added, until one takes the item: a refuses, b takes it,
  // and c is not asked, hence "ab".
  for (const auto& [name, takes] : {std::pair{'a', false}, {'b', true}, {'c', true}}) {
    // Name and answer are copied, because the loop's variables are gone when the item is dropped.
    common_impl::OnItemDrop("inv_coin", [&tried, name = name, takes = takes] {
      tried += name;
      return takes;
    });
  }
  EXPECT_TRUE(common_impl::DropItem("inv_coin"));
  EXPECT_EQ(tried, "ab");
}

// The use removes the coin and gives it back while the coin is still being dropped. The bar holds
// coin, key; with the coin gone the key moves up, and the new coin comes last, where the key was.
// That is why the key's place is measured before the drag. The coin must also take input again,
// not stay as inert as a dropped one.
TEST_F(InventoryTest, AnItemThatIsGivenBackHasANewSlot) {
  common_impl::OnItemDrop("inv_coin", [] {
    interface::InventoryItemRemove("inv_coin");
    interface::InventoryItemAdd("inv_coin");
    return true;
  });
  interface::InventoryItemAdd("inv_coin");
  interface::InventoryItemAdd("inv_key");
  interface::InventoryShowObject("inv_coin");
  Run(0.5);
  const double slot = Object("inv_key").FieldPosition().x;
  DragTo("inv_coin", {500, 300});
  Run(0.4);
  EXPECT_EQ(Object("inv_coin").FieldPosition().x, slot);
  EXPECT_TRUE(Object("inv_coin").TakesInput());
  Run(1);
  EXPECT_TRUE(IsClosed());
}

TEST_F(InventoryTest, TwoOfAKindShareASlot) {
  interface::InventoryItemAdd("inv_coin", "spr_yard_coin");
  interface::InventoryItemAdd("inv_coin", "spr_yard_key");
  Run(2);
  EXPECT_EQ(Object("obj_int_inventory").Children().size(), 1u);
  // One removal takes the item away altogether, even though it was added twice: a slot keeps no
  // count.
  interface::InventoryItemRemove("inv_coin");
  EXPECT_FALSE(interface::HasItem("inv_coin"));
  EXPECT_TRUE(Object("obj_int_inventory").Children().empty());
}

TEST_F(InventoryTest, ComesBackInTheMiddleOfGoing) {
  const Object bar("int_inventory");
  common_impl::InterfaceSetVisible(false);
  // Short enough to catch the bar half faded, so that showing it again has to turn a running fade
  // round instead of starting from a hidden bar.
  Run(0.1);
  EXPECT_LT(bar.Alpha(), 1);
  common_impl::InterfaceSetVisible(true);
  Run(0.5);
  EXPECT_EQ(bar.Alpha(), 1);
  EXPECT_TRUE(bar.TakesInput());
}

// Two things can hide the bar, the whole interface and a search that sets it aside. Showing the
// interface lifts only the first; the bar returns when InventorySetAside(false) lifts the second.
TEST_F(InventoryTest, StaysAwayFromASearchWhenTheInterfaceComesBack) {
  interface::InventorySetAside(true);
  common_impl::InterfaceSetVisible(false);
  Run(1);
  common_impl::InterfaceSetVisible(true);
  Run(1);
  EXPECT_FALSE(Object("obj_int_inventory_impl").Visible());
  EXPECT_FALSE(Object("spr_int_inventory").TakesInput());
  interface::InventorySetAside(false);
  Run(1);
  EXPECT_TRUE(Object("spr_int_inventory").TakesInput());
}

TEST_F(InventoryTest, NothingIsUsedBehindAWindow) {
  bool used = false;
  common_impl::OnItemDrop("inv_coin", [&used] { return used = ApplyObj("inv_coin", "spr_yard_key"); });
  interface::InventoryItemAdd("inv_coin");
  // The pass with the window comes first, while `used` is still false. The second makes the same
  // drag without a window and proves that the place does take the coin, so the first was stopped
  // by the window alone.
  for (const bool window : {true, false}) {
    interface::InventoryShowObject("inv_coin");
    Run(1);
    PointerMove(Object("inv_coin").FieldMiddle());
    PointerDown();
    PointerMove(Object("spr_yard_key").FieldMiddle());
    // The window opens while the coin is held over its place, between pointer down and pointer up.
    if (window) DialogWindowShow("options", "game", true);  // by the back key
    PointerUp();
    EXPECT_EQ(used, !window);
    // Closes the window again, or the second pass would be behind it too.
    if (window) Do({"key", "back"});
    Run(1);
  }
}
