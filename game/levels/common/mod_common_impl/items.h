// Items and what they are used on. A room says what happens when an item is dropped somewhere:
//   OnItemDrop("inv_key", [this] { return UseKey(); });
// The functions of an item are tried in turn until one answers true; if none does, the item flies back.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/object.h"

namespace common_impl {

void OnItemDrop(std::string_view item, std::function<bool()> use);
// A function that answers false may say why: the answer comes if no other takes the item either.
void RefuseItem(std::function<void()> answer);
// Who lets a key go on the door means the lock in it: "obj_shed_look_door" takes what is for a place that lies on it,
// unless the item was let go on another such place.
bool IsMeantFor(const engine::Object& item, const engine::Object& place);
// Tries them; for the inventory. Who presses one item after another only changes his mind.
bool DropItem(std::string_view item, bool pressed = false);

// An item that is found in parts: the step gives one of them, after which it is called. In the inventory "txt_gear"
// tells how many there are, and "spr_gear_2", or `picture`, shows what "get_gear_2" gave.
void AddItemPart(const std::string& item, const std::string& step, const std::string& picture = "");

}  // namespace common_impl
