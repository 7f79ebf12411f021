// The inventory, as rooms use it. An item is the object "inv_<item>" of the chapter's item document.
#pragma once

#include <string_view>

#include "engine/object.h"

namespace interface {

enum class Flying { Picture, Video };

// The thing `from` of the scene flies into the item's slot, and is gone. While a level loads it just is there.
void InventoryItemAdd(std::string_view item, engine::Object from = {}, engine::Callback end = {},
                      Flying as = Flying::Picture);
// Whatever its count; a drag of it ends.
void InventoryItemRemove(std::string_view item);
bool HasItem(std::string_view item);

}  // namespace interface
