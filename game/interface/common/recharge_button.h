// A button that needs time before it helps again: the hint button and the skip button. Here is how they charge; what
// they do when they are pressed say hint.h and puzzle_buttons.h.
#pragma once

#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/save.h"

namespace interface {

class RechargeButton : public Widget {
 public:
  void Init() override;
  void Show();
  void Hide();

  // Begins a wait with this share of it still to run: 1 for the whole wait, 0 for none.
  void Reload(double share);
  // The help has been given: the light goes out, and the whole wait begins.
  void Spend();
  // The share of the wait that is still to run.
  double GetTime() const;

 protected:
  struct Kind {
    std::string name;      // of its objects, and of its wait in the configuration
    std::string progress;  // the animation that shows the wait
    std::string excuse;    // what a press is told meanwhile
    bool common::GamemodeCustom::*allowed;
    double common::GamemodeCustom::*seconds;
  };
  explicit RechargeButton(Kind kind) : kind_(std::move(kind)) {}
  virtual void Press(bool ready) = 0;

 private:
  enum class Look { Ready, Waiting, Finishing };
  engine::Object Part(const std::string& prefix, const std::string& name) const;
  Panel Body() const;
  void SetLook(Look look);
  void SetHardcore(bool on);
  double FullTime() const;
  void Tick();
  void Finish();

  const Kind kind_;
  bool charging_ = false;
  double full_ = 0;  // seconds of the whole wait that runs
};

}  // namespace interface
