// The stapled crate on the second floor: a town of cats, built of kitchen things. Its bank opens to whoever puts the
// fat cat's medal into the gable, and the big present opens by a press.
#include "game/levels/common/frames/search_scene.h"
#include "game/levels/common/mod_common_impl/hint.h"

namespace levelext {

using namespace common_impl;

class CatTown : public SearchScene {
 public:
  CatTown()
      : SearchScene({.room = "rm_secondfloor_4",
                     .reward = "inv_screwdriver_4",
                     .effects = {"anm_*_back"},
                     .ambience = "levelext/aud_secondfloor_4_env"}) {}

  void Init() override;

 private:
  void Story() override;
  Action Opens(const std::string& box) const;
  void SetOpen(const std::string& box) const;
};
REGISTER_SEARCH(CatTown, "levelext", "boxhos_4");

void CatTown::Init() {
  SearchScene::Init();
  // Its gate has a shorter name than the pattern.
  if (!IsReplay()) {
    AddHint("win_boxhos_4", {.room = "rm_secondfloor_4", .zz = "ho_boxhos_4", .zz_gate = "gho_secondfloor_4_boxhos"});
  }
}

void CatTown::Story() {
  for (int number = 1; number <= 12; ++number) Task({.name = "object_" + std::to_string(number)});
  const std::string bank = "object_4", present = "object_11", medal = Own("obj_*_object_4_amulet");
  Tool({.task = bank,
        .tool = "spr_*_object_4_amulet",
        .place = "obj_*_object_4_use_amulet",
        .sound = "levelext/aud_ho_box_4_insert",
        .show = InTurn({FadeIn({medal}), Wait(.3), Opens(bank)}),
        .end = {.shown = {medal}, .also = [=, this] { SetOpen(bank); }}});
  Press({.on = "obj_*_object_11_clk_box",
         .task = present,
         .sound = "levelext/aud_ho_box_4_open",
         .show = InTurn({Wait(.3), Opens(present)}),
         .end = {.also = [=, this] { SetOpen(present); }}});
}

Action CatTown::Opens(const std::string& box) const {
  return Change({Own("spr_*_" + box + "_closed")}, {Own("obj_*_" + box + "_open")});
}

void CatTown::SetOpen(const std::string& box) const {
  Delete({Own("spr_*_" + box + "_closed")});
  Show({Own("obj_*_" + box + "_open")});
}

}  // namespace levelext
