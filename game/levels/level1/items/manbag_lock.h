// The lock in the open man bag, as it is seen and played. It is there as soon as the bag's pieces are back in place.
#pragma once

#include "game/levels/level1/items/manbag_chips.h"

namespace level1 {

class ManBagLock {
 public:
  void Init();

  // The first time.
  void Start();
  // Each time the bag opens, until it is solved.
  void Enter();
  // As the player has left it, after a load.
  void Restore();

  void Reset();
  void Skip();

 private:
  void Choose(int chip);
  void Move(int slot);
  void Win();
  // Every chip in its slot, the chosen one and its ways lit.
  void Show() const;
  void ShowWays() const;
  void Save() const;

  ManBagChips chips_;
};

}  // namespace level1
