// The panel's keys on the screen, for devices without any. They write into the console's command line.
#pragma once

#include <string>

#include "engine/callback.h"

namespace cheater {

class Keyboard {
 public:
  // `enter` is what the enter key does.
  void Init(const engine::Callback& enter);
  void Show(bool on);

 private:
  void Type(const std::string& text);
  void Label() const;

  engine::Callback enter_;
  bool digits_ = false, shift_ = false;
};

}  // namespace cheater
