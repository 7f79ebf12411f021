// The map: every place of the chapter that the player has been to. A press on one brings the player there.
//
// A chapter draws its pages in its own folder, as groups "obj_map_1_screen_<page>", and the map finds them. The room
// "rm_square" on page 1 is the group "obj_map_1_screen_1_square". In it "obj_..._marker" is what is pressed, and
// "spr_..._marker", "spr_..._marker_light" and "spr_..._marker_blocked" are its looks.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "game/shared/interface/widget.h"

namespace interface {

class IntMap : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Map;
  void Init() override;
  void Show();
  void Hide();
  bool Back() override;

 private:
  struct Room {
    std::string key;   // "square"
    std::string name;  // "map_1_screen_1_square"
    engine::Object Marker() const { return "obj_" + name + "_marker"; }
    engine::Object Look(const char* which) const { return "spr_" + name + "_marker" + which; }
  };
  struct Page {
    engine::Object object;
    std::vector<Room> rooms;
  };

  void AddPage(const engine::Object& page);
  void Bind(const Room& room);
  void Mark(const Room& room, const std::set<std::string>& tasks) const;
  void Travel(const Room& room);
  void ShowPopup(const Room& room);
  void HidePopup() const;

  std::vector<Page> pages_;
  engine::Vec popupStart_;
  bool open_ = false;
};

}  // namespace interface
