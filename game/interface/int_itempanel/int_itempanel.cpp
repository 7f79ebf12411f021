/*
 * Runs the strip of loose items during a search. Show fills the bar with the rows that aren't
 * placed yet and notes in targets_ where each belongs; Remove takes an item out of both, and
 * ShowHint picks among what is left. The bar and targets_ must hold the same names, since Clear
 * empties the bar by going through targets_. The functions at the end pass calls on to the widget
 * and set the inventory aside meanwhile.
 */
#include "game/interface/int_itempanel/int_itempanel.h"

#include <algorithm>

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/interface/common/item_bar.h"
#include "game/interface/int_effects/int_effects.h"
#include "game/interface/int_inventory/int_inventory.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/finds.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

constexpr int SPACE = 32;  // the key that ends a search for those who test the game

// The room's name without its prefix: "ho_shedhos" gives "shedhos", from which "itm_shedhos_boot"
// is built.
std::string Search() { return common::GetObjectName(room::GetCurrent()); }

class IntItemPanel : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_ItemPanel;

  void Init() override {
    bar_.Init();
    Subscribe<CheatKey>([](const CheatKey& press) {
      if (press.key == SPACE && room::GetCurrent().starts_with("ho_")) Send(Event_DialogHo_Show{});
    });
  }

  bool Back() override { return bar_.PutBack(); }

  void Show(const std::vector<PanelItem>& items);
  void Hide();
  bool Remove(const std::string& item);
  void TryToComplete() {
    // An empty bar alone proves nothing: it is empty before the first Show too, so shown_ is asked
    // as well.
    if (shown_ && bar_.Strip().Items().empty()) Send(Event_DialogHo_Show{});
  }
  bool ShowHint();

 private:
  void Clear();

  const Panel panel_{.body = "obj_int_itempanel_impl",
                     .moved = "int_itempanel_impl",
                     .property = Prop::Y,
                     .closed = 790,
                     .open = 710,
                     .seconds = 0.4,
                     .easeIn = SlowBoth,
                     .easeOut = SlowBoth};
  ItemBar bar_{"int_itempanel", {.rest = 0.8, .focus = 0.9, .carried = 1}};
  std::map<std::string, Object> targets_;
  bool shown_ = false;
};
REGISTER_WIDGET(IntItemPanel);

void IntItemPanel::Show(const std::vector<PanelItem>& items) {
  // Rows of an earlier search must go before targets_ is filled anew, or they would be offered as
  // hints in this one.
  Clear();
  shown_ = true;
  const std::string search = Search();
  const auto found = common::HoFound(search);
  Object("obj_" + search + "_items").Detach();  // they are seen in the panel only
  for (const PanelItem& row : items) {
    const std::string item = "itm_" + search + "_" + row.item;
    if (std::ranges::count(found, item, &common::HoFind::task) > 0) continue;
    targets_[item] = row.target.empty() ? Object("obj_" + search + "_" + row.item) : Object(row.target);
    bar_.Add(item);
  }
  panel_.Show();
}

void IntItemPanel::Hide() {
  // A second Hide finds shown_ already false and does nothing.
  if (!std::exchange(shown_, false)) return;
  panel_.Hide([this] { Clear(); });
}

void IntItemPanel::Clear() {
  for (const auto& [item, target] : targets_) bar_.Remove(item);
  targets_.clear();
}

// False means either that the item isn't in the bar or that others remain; only taking out the
// last one gives true.
bool IntItemPanel::Remove(const std::string& item) {
  if (!bar_.Strip().Has(item)) return false;
  bar_.Remove(item);
  targets_.erase(item);
  Object(item).Delete();
  return bar_.Strip().Items().empty();
}

bool IntItemPanel::ShowHint() {
  std::vector<std::string> choice;
  for (const auto& [item, target] : targets_) {
    // An item whose place takes no input at the moment is no use as a hint, so it isn't a
    // candidate.
    if (target.TakesInput()) choice.push_back(item);
  }
  if (!shown_ || choice.empty()) return false;
  // With three candidates the index is drawn from 0 to 2. The list can't be empty here, as that
  // case has returned.
  const std::string& item = choice[common::Random(0, static_cast<int>(choice.size()) - 1)];
  bar_.Reveal(item);
  ShowHoHint({item, targets_[item]});
  return true;
}

}  // namespace

void ItemPanelShow(const std::vector<PanelItem>& items) {
  InventorySetAside(true);
  Tell(&IntItemPanel::Show, items);
}
void ItemPanelHide() {
  InventorySetAside(false);
  Tell(&IntItemPanel::Hide);
}
bool ItemPanelItemRemove(std::string_view object) {
  auto* panel = Loaded<IntItemPanel>();
  return panel && Call(panel, &IntItemPanel::Remove, std::string(object));
}
void ItemPanelTryToComplete() { Tell(&IntItemPanel::TryToComplete); }
bool ItemPanelHoHintShow() {
  auto* panel = Loaded<IntItemPanel>();
  return panel && Call(panel, &IntItemPanel::ShowHint);
}

}  // namespace interface
