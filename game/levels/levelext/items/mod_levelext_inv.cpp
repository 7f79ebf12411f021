// What lies in the player's pockets in the bonus chapter, and the items that open.
#include "game/levels/common/frames/chapter_items.h"

namespace levelext {

class LevelExtInv : public common_impl::ChapterItems {
 private:
  void Items() override {}
};
REGISTER_MODULE(LevelExtInv, "assets/levels/levelext/mod_levelext_inv", "levelext_inv");

}  // namespace levelext
