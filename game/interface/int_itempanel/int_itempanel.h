// The loose items of a search, which are dragged to their places in the picture. The search opens its panel in PreOpen
// and hides it in PreClose. What its items do when they are dropped is bound to them, as in a room:
//   Object("itm_shedhos_boot").OnDrop([] { common_impl::HoItemFind("itm_shedhos_boot"); });
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/object.h"

namespace interface {

struct PanelItem {
  std::string item;         // "boot" is the object "itm_<search>_boot"
  std::string target = {};  // what a hint shows; "obj_<search>_boot" when empty
};

// What has found its place before is left out.
void ItemPanelShow(const std::vector<PanelItem>& items);
void ItemPanelHide();

// An item has found its place: its object goes. True when it was the last.
bool ItemPanelItemRemove(std::string_view object);
// Ends the search when nothing is left.
void ItemPanelTryToComplete();

// Marks one of the items and its place. False when there is none to be placed now.
bool ItemPanelHoHintShow();

}  // namespace interface
