// A small sign that slides in from the edge, tells what the player has earned, and goes by itself. It stays while the
// pointer rests on it, or while the tutorial speaks of it. A press leads to the room where such things are kept, unless
// it was meant for something that the sign has just covered.
#pragma once

#include <string>

#include "game/shared/interface/widget.h"

namespace interface {

class Toast : public Widget {
 public:
  void Init() override;
  void Hide();

 protected:
  struct Row {
    double away, shown;     // x beyond the edge, and in sight
    std::string room = {};  // where a press leads
    std::string page = {};  // of the tutorial, for the first of its kind
  };
  explicit Toast(Row row) : row_(std::move(row)) {}

  // Fill it first. A sign that is still out goes back to the edge and comes again.
  static constexpr double STAY = 2;
  void SlideIn(double stay = STAY);
  virtual void Arrived() {}
  // On a press: the sign goes, and what lies under the pointer in the room gets the press, if anything does.
  bool GivesWay();

 private:
  engine::Object Sign() const { return "obj_" + Name(); }
  engine::Object Timer() const { return "tmr_" + Name() + "_hide"; }
  void LeaveWhenRead();
  bool IsRead() const;  // the page that explains it lies open
  void Press();

  const Row row_;
};

}  // namespace interface
