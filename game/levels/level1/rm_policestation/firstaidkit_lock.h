// The lock of the first-aid kit, which two emblems complete. Its levers are dragged.
#pragma once

#include "game/levels/common/frames/puzzle.h"
#include "game/levels/level1/rm_policestation/firstaidkit_levers.h"

namespace level1 {

class FirstAidKitLock : public common_impl::PuzzleOf<FirstAidKitLevers> {
 public:
  FirstAidKitLock();

 private:
  void Bind() override;
  void Draw() override;
  void DrawLever(int lever) const;
  void Drag(int lever);
  common_impl::Action Opens() override;
};

}  // namespace level1
