// The conference room: the man behind it all stands on a table, with a glass that must not fall. Who brings him down
// and throws a net over him has won the bonus chapter.
#include "game/interface/int_task/int_task.h"
#include "game/levels/common/frames/story_room.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/mod_common/events.h"

namespace levelext {

using namespace common;
using namespace common_impl;

// Carries the finale as a line of events: the attack video leads to the fight, the won fight
// allows the net, and the net starts the last video, which leads to the credits. The steps hang
// together by .needs and by what a step enables, so a renamed event breaks the line.
class ConferenceRoom : public StoryRoom {
 public:
  ConferenceRoom() : StoryRoom({.ambience = "levelext/aud_conferenceroom_4_env"}) {}

  void Open() override;

 private:
  void Story() override;
};
REGISTER_MODULE(ConferenceRoom, "assets/levels/levelext/rm_conferenceroom_4/mod_conferenceroom_4",
                "rm_conferenceroom_4");

void ConferenceRoom::Story() {
  const std::string standing = "anm_conferenceroom_4_people_1", sitting = "anm_conferenceroom_4_people_2",
                    people = "obj_conferenceroom_4_look_people", hat = "obj_conferenceroom_4_look_hat",
                    fight = "conferenceroom_4_fight_4";
  Video({.event = "vid_conferenceroom_attack",
         .sound = "levelext/aud_conferenceroom_attack",
         .voice = "levelext/aud_conferenceroom_attack_voc",
         .music = "aud_danger1_mus",
         .changes = {.enabled = {"gmg_" + fight}},
         .leadsTo = "mg_fight_4"});
  GateTo("win_fight_4", "gmg_" + fight);
  // Swaps the standing man for the sitting one and enables the place for the net, which
  // use_netthrower then needs.
  Other("win_fight_4", "",
        {.gone = {standing}, .shown = {sitting}, .enabled = {"obj_conferenceroom_4_use_netthrower", hat}});

  Use({.event = "use_netthrower", .needs = {"win_fight_4"}});
  // Takes away what the won fight had put there, and sets the task story_told afterwards.
  Video({.event = "vid_conferenceroom_autro",
         .needs = {"use_netthrower"},
         .sound = "levelext/aud_conferenceroom_autro",
         .voice = "levelext/aud_conferenceroom_autro_voc",
         .changes = {.gone = {sitting, people, hat}},
         .leadsTo = "rm_credits",
         .after = [] { interface::KeyTaskSet("story_told"); }});
}

// The reminder belongs to one state alone: fight won, net not yet thrown. Before and after that,
// entering the room shows none.
void ConferenceRoom::Open() {
  StoryRoom::Open();
  if (IsEventDone("win_fight_4") && !IsEventDone("use_netthrower")) ShowBbt("bbt_conferenceroom_4_use_netthrower");
}

}  // namespace levelext
