// The slots of the inventory and of the item panel: a row of items with two arrows to page, which grow under the
// pointer and can be dragged away. What happens to an item that is dropped is up to its own drop handler: it removes
// the item from the bar, or else the item flies back.
#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>

#include "engine/object.h"
#include "game/interface/common/slot_strip.h"

namespace interface {

class ItemBar {
 public:
  struct Sizes {
    double rest, focus, carried;
  };
  // `widget` names the objects of the document: "obj_int_inventory" is the row, "obj_int_inventory_btn_left" an arrow.
  ItemBar(std::string widget, Sizes sizes);
  void Init();

  const SlotStrip& Strip() const { return strip_; }
  // The item's object moves into a slot of its own.
  void Add(const std::string& item);
  // Its object gets its handlers back and hangs nowhere.
  void Remove(const std::string& item);
  void Reveal(const std::string& item);
  void OrderLike(const std::vector<std::string>& list);
  // What is just let go stays on the pointer.
  void Keep() { stays_ = true; }
  // What is on the pointer flies back, unused. False when nothing is.
  bool PutBack();

  // What an item's slot holds; scaled to 0 it looks empty.
  engine::Object Content(const std::string& item) const;
  // Where the slot is on the field as soon as everything has come to rest.
  engine::Vec PlaceOf(const std::string& item) const;
  // The item whose slot is seen there, or "".
  std::string ItemAt(engine::Vec point) const;

  // The item that is being let go was pressed, not dragged, and so is the next.
  bool IsPressed() const { return hangs_; }
  // An item is being dragged or flies back.
  bool IsBusy() const { return !carried_.empty() || !returning_.empty(); }
  // Runs when an item has been dropped and, if nothing took it, is back.
  void OnRest(engine::Callback code) { rest_ = std::move(code); }

 private:
  engine::Object Part(const char* prefix, const std::string& item) const;
  engine::Object Arrow(int side) const;
  void Page(int step);
  void Arrange();
  void BindItem(const std::string& item);
  void Zoom(const std::string& item, double scale) const;
  void Take(const std::string& item);
  void Hang(const std::string& item);
  void Drop(const std::string& item);
  void PressNext(const std::string& item) const;
  void Return(const std::string& item);

  std::string widget_;
  Sizes sizes_;
  SlotStrip strip_;
  std::map<std::string, engine::Handlers> own_;  // the items' own handlers
  std::string carried_;
  bool hangs_ = false;  // on the pointer, without being held
  bool stays_ = false;  // there, though it was let go
  std::set<std::string> returning_;
  engine::Callback rest_;
};

}  // namespace interface
