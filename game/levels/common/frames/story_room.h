// A room of the story, written as the story goes. Its Story() lists what can be done there, a row for each step:
//   PickUp({.event = "get_awl", .zz = "zz_snowpile", .gone = {"spr_square_snowpile_awl"}});
// A row does everything that its step needs: it binds the presses and drops, gives the hint, and shows the step as done
// after a load. Names that follow the room's pattern needn't be written: "get_awl" in "zz_snowpile" takes the picture
// "spr_snowpile_awl" with its sparkle "gfx_snowpile_awl" and gives the item "inv_awl".
//
// A close-up whose steps are all done closes, and its gate goes. What only one room does is a function of that room.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/levels/common/frames/steps.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

// To a room, and into a close-up as soon as the room is open: the way back from a search or puzzle that lies behind it.
// The player also comes there when the game was closed on the way.
void GotoCloseUp(const std::string& room, const std::string& zz);

class StoryRoom : public room::Room {
 public:
  struct Setting {
    std::string ambience = {};
    Names effects = {};  // stand still with reduced effects, beside "obj_<room>_anim"
  };
  explicit StoryRoom(Setting setting) : setting_(std::move(setting)) {}

  void Init() override;
  void PreOpen() override;
  void Open() override;
  void Close() override;

  using Code = engine::Callback;

  // An item is taken.
  struct PickUpRow {
    std::string event;
    std::string zz = {};       // the close-up; without one it lies in the room
    std::string picture = {};  // by pattern when empty, as in all rows
    Names gone = {};           // what shows it from afar
    Code item = {};            // what it changes about the items
    Code room = {};            // what it changes in the room, beside `gone`
    bool cools = false;        // the player feels the cold when the close-up is closed
    Code after = {};
  };
  // An item is used on its place.
  struct UseRow {
    std::string event;
    std::string zz = {};
    std::string item = {}, place = {};
    Names needs = {}, gateNeeds = {};  // steps before it can be used, and before it can open the close-up from the room
    std::string sound = {};
    Step show = {};
    Names stays = {};              // what is seen to come in, and is there from then on
    Code closeUp = {}, room = {};  // what else is different from then on
    bool keepsItem = false;
    Code after = {};
  };
  // A remark: something is touched that can't be done, or not yet.
  struct RemarkRow {
    std::string on = {};
    std::string text = {}, sound = {};
    Step show = {};
  };
  // Something is pressed and happens.
  struct ClickRow {
    std::string event;
    std::string zz = {};
    std::string area = {};
    Names needs = {};
    RemarkRow early = {};  // the answer while a need is missing
    std::string sound = {};
    Step show = {};
    Code closeUp = {}, room = {};
    Code after = {};
  };
  // A story video: music stops, sounds play, and one ending comes, by its end or by the player's skip.
  struct VideoRow {
    std::string event;
    std::string video = {};
    std::string inRoom = {};  // an animation of the room, where the scene is played in place of a video
    std::string sound = {}, voice = {};
    double soundDelay = 0;
    std::string music = {};  // afterwards, once
    Code after = {};
  };

 protected:
  virtual void Story() = 0;

  void PickUp(const PickUpRow& row);
  void Use(const UseRow& row);
  void Remark(const RemarkRow& row);
  void Click(const ClickRow& row);
  void PlayVideo(const VideoRow& row);
  // A fragment of a photo lies in a close-up, a collectible and a warm cloth in the room.
  void Fragment(const std::string& event, const std::string& zz);
  void Collectible(const std::string& event);
  void WarmCloth(const std::string& hint);
  // A search or puzzle behind a gate: the gate goes when it is won.
  void Scene(const std::string& event, const std::string& gate);

  // "square" of "rm_square".
  std::string ShortName() const;
  bool IsFinished(const std::string& zz) const;
  // Closes the close-up that has nothing left to do.
  void CloseFinished(const std::string& zz) const;

 private:
  // As in the names of what lies in a close-up or, without one, in the room.
  std::string Place(const std::string& zz) const;
  std::string Gate(const std::string& zz) const;
  HintRecord HintTo(const std::string& zz, const std::string& place, const std::string& item = "") const;
  // What a step changes, shown at once, or when the player next comes there.
  void Subscribe(const std::string& event, const std::string& zz, const Code& closeUp, const Code& room);
  void Finish(const std::string& event, const std::string& zz, const Code& after) const;
  void OpenAskedCloseUp() const;
  void UpdateGameMode() const;
  void UpdatePerformanceMode() const;

  Setting setting_;
  std::map<std::string, Names> steps_;  // of each close-up
};

}  // namespace common_impl
