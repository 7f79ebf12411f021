// The rules of the safe's lock: a drop runs through pipes from one ring to the next. It follows a program of arrows
// that was written before it starts, and must come to the flame. A program that leads anywhere else is lost.
#pragma once

#include <vector>

namespace levelext {

class ArrowProgram {
 public:
  enum Arrow { UP = 1, RIGHT, DOWN, LEFT };
  static constexpr int LENGTH = 10;

  const std::vector<int>& Arrows() const { return arrows_; }
  bool IsFull() const { return arrows_.size() == LENGTH; }
  void Add(int arrow);
  void TakeBack();

  struct Ring {
    double x, y;
  };
  // Where the drop comes by, from its start on.
  std::vector<Ring> Way() const;
  // Lets the drop go. False when it doesn't come to the flame.
  bool Start();

  std::vector<int> Saved() const;  // whether it has started, and the arrows
  void Restore(const std::vector<int>& saved);
  bool IsSolved() const { return started_; }
  void Solve();

 private:
  std::vector<int> Rings() const;

  std::vector<int> arrows_;
  bool started_ = false;
};

}  // namespace levelext
