// Two tabs for searches in which the player needs the inventory: one brings the list of tasks to the front, the other
// the items. A search shows it after its task panel, and hides it when it closes.
#pragma once

namespace interface {

void TaskHeaderShow();
void TaskHeaderHide();
// The list comes to the front, as it does with each find.
void TaskHeaderTurnToTasks();

}  // namespace interface
