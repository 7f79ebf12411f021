// A small sign at the left edge that tells one thing and goes by itself. What comes meanwhile waits for its turn. Who
// presses it is told where to go: subscribe to Event_PanelNotification_Click.
#pragma once

#include <string>
#include <vector>

namespace interface {

struct Notification {
  std::string type;  // "achievement" or "coin"
  std::string text;
  std::vector<std::string> params = {};
};
void PanelNotificationShow(const Notification& notification);
// The one that is read goes before its time.
void PanelNotificationHide();

}  // namespace interface
