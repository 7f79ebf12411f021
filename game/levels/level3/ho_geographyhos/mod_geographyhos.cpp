// A map of the world whose landmarks lie in the panel: each belongs where its shadow is. When all stand, a brush comes
// for the spider's web, and what is wrapped up in it is the prize.
#include "game/levels/common/frames/search_scene.h"

namespace level3 {

using namespace common_impl;

class Geography : public SearchScene {
 public:
  Geography()
      : SearchScene({.room = "rm_conferencehall",
                     .reward = "inv_sparepartsemblem",
                     .effects = {"anm_*_web", "anm_*_web_2"},
                     .cools = true,
                     .ambience = "level3/aud_ho_geography_env"}) {}

 private:
  void Story() override;
  void HoComplete() override {}  // the brush's own sound ends in the fanfare
};
REGISTER_SEARCH(Geography, "level3", "geographyhos");

void Geography::Story() {
  const std::string web = Own("anm_*_web"), sweep = Own("anm_*_use_brush");
  for (const char* landmark : {"opera", "stbasil", "budda", "tiantan", "pyramid", "pisa", "sensoji", "bigben",
                               "tajmahal", "sacred", "eiffel", "acropolis"}) {
    Item({.name = landmark, .sound = "level3/aud_ho_geography_set"});
  }
  Item({.name = "brush", .sound = "level3/aud_ho_geography_brush", .show = PlayInstead({web}, sweep), .last = true});
}

}  // namespace level3
