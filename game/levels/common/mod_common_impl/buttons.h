// The buttons around the scene: what the map, the menu and the lock of the inventory set off, and how all make way.
#pragma once

namespace common_impl {

void ButtonLock_Click();
void ButtonMap_Click();
void ButtonMenu_Click();

// Shows or hides the inventory, the buttons and the thermometer, for scenes that want the whole picture.
void InterfaceSetVisible(bool on);

}  // namespace common_impl
