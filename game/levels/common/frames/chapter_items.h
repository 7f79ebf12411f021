// The items of a chapter that open, written as the story goes. Its Items() lists what can be done in each of them, a
// row for each step, and at the end what the item gives:
//   Use({.event = "use_awl", .inv = "inv_gasolinecan", .show = PlayOnce("anm_gasolinecan_use_awl")});
//   Take({.event = "get_opengasolinecan", .inv = "inv_gasolinecan"});
// A press on the item opens its close-up, "deploy_inv_gasolinecan". What it gives can be taken when all its steps are
// done, and comes along when the player only closes it. Its plus is lit while he has something for it. Names that
// follow the pattern needn't be written.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/levels/common/frames/actions.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

class ChapterItems : public room::Room {
 public:
  void Init() override;

 protected:
  virtual void Items() = 0;

  using Code = engine::Callback;

  // An item is used in the open one.
  struct UseRow {
    std::string event;
    std::string inv;                    // the one that is open
    std::string item = {}, place = {};  // by pattern when empty: "inv_awl" on "obj_gasolinecan_use_awl"
    Names needs = {};
    std::string sound = {};
    Action show = {};
    Changes changes = {};    // what is different from then on, in the close-up and in the bar
    std::string looks = {};  // the open one's picture in the bar from then on, "inv_box"
    bool keepsItem = false;
    Code after = {};
  };
  // Something is pressed in it.
  struct ClickRow {
    std::string event;
    std::string inv;
    std::string area = {};  // "obj_burner_clk_burner"
    std::string sound = {};
    Action show = {};
    Changes changes = {};
    std::string looks = {};
    Code after = {};
  };
  // A new item comes out of it, and the old one is used up.
  struct TakeRow {
    std::string event;
    std::string inv;
    std::string picture = {};  // "spr_gasolinecan_opengasolinecan"
    std::string item = {};     // of which it is a part, as in StoryRoom::PickUpRow
    std::string flies = {};    // the picture of such a part, by its path
    Code after = {};
  };

  void Use(const UseRow& row);
  void Click(const ClickRow& row);
  void Take(const TakeRow& row);
  // What a press on a place shows while its tool is missing, beside its text.
  void Remark(const std::string& place, const std::string& sound, const Action& show);
  // A step that has its own way of being done, like a puzzle.
  void Other(const std::string& event, const std::string& inv, const Changes& changes, const std::string& looks = "");

 private:
  void Finish(const std::string& event, const std::string& inv, const Code& after) const;
  void UpdateGameMode() const;
  void LightPluses() const;

  std::map<std::string, Names> steps_;  // of each item that opens
  std::vector<UseRow> uses_;
};

}  // namespace common_impl
