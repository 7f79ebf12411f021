// A search with a pair, and a lamp in a box that must be opened first.
#include "game/levels/common/frames/search_scene.h"

namespace {

class Attic : public common_impl::SearchScene {
 public:
  Attic() : SearchScene({.room = "rm_hall", .reward = "inv_lantern"}) {}

 private:
  void Story() override {
    Task({.name = "ball"});
    Task({.name = "cup", .objects = {"spr_*_cup_1", "spr_*_cup_2"}});
    Task({.name = "lamp"});
    Tool({.task = "lamp", .tool = "spr_*_awl", .place = "obj_*_use_awl", .end = {.also = [] {
                                                                           common_impl::Delete({"spr_attic_box"});
                                                                           common_impl::Enable({"spr_attic_lamp"});
                                                                         }}});
  }
};
REGISTER_MODULE(Attic, "assets/levels/testchapter/ho_attic/mod_attic", "ho_attic");

}  // namespace
