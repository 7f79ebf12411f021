// The toy house: twelve wooden toys, a floor for each chapter. A floor opens when its chapter is reached.
#include <algorithm>
#include <string>

#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/menu/bonus_room.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/save.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

constexpr int FLOORS = 4, TOYS = 3;

int ReachedFloor() {
  const auto& chapters = ChapterNames();
  // The third chapter has two before it and gives floor 3; a fifth would give 5 and is cut to 4. A
  // chapter that isn't in the list counts as lying after its end, so it opens as many floors as
  // the list and FLOORS allow.
  const auto before = std::ranges::find(chapters, Saved().Current().chapter) - chapters.begin();
  return std::min(static_cast<int>(before) + 1, FLOORS);
}

template <class Code>
void EachToy(Code code) {
  for (int floor = 1; floor <= FLOORS; ++floor) {
    // The third toy of the second floor is "2_3", the same form in which found toys are saved.
    for (int toy = 1; toy <= TOYS; ++toy) code(floor, std::to_string(floor) + "_" + std::to_string(toy));
  }
}

Object Toy(const std::string& number) { return "obj_collectibles_item_" + number; }
Object EmptyPlace(const std::string& number) { return "spr_collectibles_item_" + number + "_back"; }
Object BigToy(const std::string& number) { return "obj_collectibles_big_item_" + number; }

}  // namespace

class ToyHouse : public BonusRoom {
 public:
  ToyHouse() : BonusRoom({.ambience = "aud_collectibles_1_env", .backdrop = "spr_collectibles_big_back"}) {}

  void Init() override {
    BonusRoom::Init();
    RestWhenReduced(Name(), {"obj_collectibles_anims"});
    Object("spr_collectibles_light_1").AnimateLoop(Prop::Alpha, {{0, 0, .5}, {1.5, 0, 1}, {3, 0, .5}});
    EachToy([this](int, const std::string& number) {
      const Object toy = Toy(number), big = BigToy(number);
      interface::HoverButton(toy);
      // Enlarge takes the middle in the coordinates of the big toy's parent, so that parent has to
      // share its origin with the field.
      toy.OnPress([=, this] { Enlarge(toy, big, engine::FIELD.Centre()); });
      HandCursor(big);
      EmptyPlace(number).OnPress([] { common_impl::AnswerAlike("bbt_collectibles_missing"); });
    });
    const Object exit("obj_collectibles_btn_exit");
    interface::HoverButton(exit);
    exit.OnPress([this] { Leave(); });
  }

  void PreOpen() override {
    BonusRoom::PreOpen();
    const int reached = ReachedFloor();
    // Floors are only switched on here, never off. When the player changes, the menu loads its
    // rooms anew.
    for (int floor = 1; floor <= reached; ++floor) {
      const std::string name = "collectibles_" + std::to_string(floor);
      Object("spr_" + name + "_back").SetVisible(true);
      Object("obj_" + name).SetVisible(true);
    }
    EachToy([=](int floor, const std::string& number) {
      const bool found = std::ranges::count(Saved().collect, number) > 0;
      // A found toy is shown whatever floor is reached.
      Toy(number).SetVisible(found).SetInput(found);
      // With floor 2 reached, a missing toy of floor 3 shows neither itself nor its empty place.
      EmptyPlace(number).SetVisible(!found && floor <= reached).SetInput(!found);
    });
  }
};
REGISTER_MODULE(ToyHouse, "assets/levels/menu/rm_collectibles/mod_collectibles", "rm_collectibles");

}  // namespace menu
