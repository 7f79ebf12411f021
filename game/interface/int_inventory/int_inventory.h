// The inventory, as rooms use it. An item is the object "inv_<item>" of the chapter's item document; its name for the
// player is the text of the same id. What it is used on is told in items.h.
#pragma once

#include <string>
#include <string_view>

#include "engine/object.h"

namespace interface {

// The thing `from` of the scene flies into the item's slot, and is gone. While a level loads the item just is there.
// `picture` is what flies, when that isn't the item itself: a part of it.
void InventoryItemAdd(std::string_view item, engine::Object from = {}, engine::Callback end = {},
                      std::string_view picture = {});
// Whatever its count; a drag of it ends.
void InventoryItemRemove(std::string_view item);
bool HasItem(std::string_view item);
// The item in the slot that is seen there, or "".
std::string InventoryItemAt(engine::Vec point);

// Opens the bar with the item in view, if it is held.
void InventoryShowObject(std::string_view item);
// Told while an item is let go: it stays on the pointer.
void InventoryKeep();
// Opens the bar, or closes it as soon as nothing needs it.
void InventoryOpen(bool open);

// It makes way for the panel of a search, and comes back.
void InventorySetAside(bool aside);

}  // namespace interface
