// A room of the story, written as the story goes. Its Story() lists what can be done there, a row for each step:
//   PickUp({.event = "get_awl", .zz = "zz_snowpile", .gone = {"spr_square_snowpile_awl"}});
// A row does everything that its step needs: it binds the presses and drops, answers what comes too early, gives the
// hint, and shows the step as done after a load. Names that follow the room's pattern needn't be written: "get_awl" in
// "zz_snowpile" takes the picture "spr_snowpile_awl" with its sparkle "gfx_snowpile_awl" and gives the item "inv_awl".
//
// An area "obj_square_look_statue" needs no row: it says "bbt_square_look_statue".
//
// In all rows `changes` is what is different from then on where the step is done, in the close-up or, without one, in
// the room; `afar` is what the room shows of a close-up. Both run once more after a load.
//
// A close-up in which everything is done closes, and its gate goes. What only one room does is a function of that room.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "game/levels/common/frames/actions.h"
#include "game/levels/common/mod_common_impl/dialogue.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

// To a room, and into a close-up as soon as the room is open: the way back from a search or puzzle that lies behind it.
// The player also comes there when the game was closed on the way.
void GotoCloseUp(const std::string& room, const std::string& zz);
// The same for whoever comes to the room next, in his own way. "" takes it back.
void LeadToCloseUp(const std::string& room, const std::string& zz);

class StoryRoom : public room::Room {
 public:
  // What the player is told to do from a scene, a talk or his arrival on: the goal that is reached, and the next.
  struct Goal {
    std::string done = {}, next = {};
  };
  struct Setting {
    std::string ambience = {};
    Names effects = {};  // stand still with reduced effects, beside "obj_<room>_anim"
    // For who comes here for the first time: the step that begins a chapter, music, and what he is to do.
    std::string begins = {}, music = {};
    Goal goal = {};
  };
  explicit StoryRoom(Setting setting) : setting_(std::move(setting)) {}

  Names Ambience() const override;
  void Init() override;
  void PreOpen() override;
  void Open() override;
  void Close() override;

  using Code = engine::Callback;

  // Something shut that is open from then on: after all else that is seen, the one fades into the other.
  struct Opening {
    std::string shut = {}, open = {};
  };

  // An item is taken.
  struct PickUpRow {
    std::string event;
    std::string zz = {};       // the close-up; without one it lies in the room
    std::string picture = {};  // by pattern when empty, as in all rows
    std::string item = {};     // it may come in parts: "txt_<item>" counts them, "spr_<item>_2" is the second
    std::string flies = {};    // the picture of such a part, by its path
    Names gone = {};           // what shows it from afar
    Changes items = {};        // what it changes about the items
    Changes changes = {}, afar = {};
    std::string brings = {};  // another PickUp that comes along, unless it is taken already
    bool cools = false;       // the player feels the cold when the close-up is closed
    Code after = {};
  };
  // An item is used on its place. A press there says what is missing: "bbt_bus_use_coin", or a Remark. An item that
  // comes too early gets the reason: "bbt_safe_not_lamp", when "get_lamp" or "use_lamp" is missing.
  struct UseRow {
    std::string event;
    std::string zz = {};
    std::string item = {}, place = {};  // several steps may have one place: it goes with the last
    Names needs = {};                   // steps before it can be used, or open the close-up from the room
    Names inside = {};                  // further ones, which don't keep it from opening the close-up
    std::string sound = {};
    Action show = {};
    Opening opens = {};
    Names stays = {};  // what is seen to come in, and is there from then on
    Changes changes = {}, afar = {};
    bool keepsItem = false;
    // The item itself goes and does it: this video is seen, and out of it the item comes back, to "bbt_<video>".
    std::string errand = {};
    std::string brings = {};  // a PickUp that comes along with it: "get_lockpart_2"
    bool cools = false;
    bool closes = false;  // the close-up, whatever else is in it
    Code after = {};
  };
  // Several items that belong together; the last one opens something.
  struct PartSetRow {
    std::string zz = {};
    std::string place = {};     // of all parts, unless each has its own
    std::vector<UseRow> parts;  // need only what is theirs: {.event = "use_emblem_1", .stays = {"spr_box_emblem_1"}}
    std::string sound = {};     // with the last
    Action show = {};           // as well
    Opening opens = {};
    Changes changes = {}, afar = {};
    bool closes = false;
    Code after = {};
  };
  // A remark: something is touched that can't be done, or not yet.
  struct RemarkRow {
    std::string on = {};
    std::string text = {};  // "bbt_cage_use_key" for "obj_cage_use_key", if that is written
    std::string sound = {};
    Action show = {};
  };
  // Something is pressed and happens.
  struct ClickRow {
    std::string event;
    std::string zz = {};
    std::string area = {};
    Names needs = {};
    RemarkRow early = {};  // the answer while a need is missing, if the reason alone won't do
    std::string sound = {};
    Action show = {};
    Opening opens = {};
    Changes changes = {}, afar = {};
    std::string brings = {};
    bool cools = false, closes = false;
    Code after = {};
  };
  // Something hums, cries or crackles as long as it goes on. It stops when the step `until` is done, or as soon as the
  // item of that step is used.
  struct HumRow {
    std::string zz = {};               // where it is heard as `near`, and from the rest of the room as `afar`
    std::string near = {}, afar = {};  // its sounds; without a close-up `afar` is heard everywhere
    Names since = {};
    std::string until = {};
    common::Channel channel = common::env;
  };
  // A story video: music stops, sounds play, and one ending comes, by its end or by the player's skip.
  struct VideoRow {
    std::string event;
    Names needs = {};
    std::string video = {};
    std::string inRoom = {};  // an animation that is played in the room, in place of a video
    std::string sound = {}, voice = {};
    double soundDelay = 0;
    std::string music = {};  // afterwards, once
    Action then = {};        // seen in the room before the story goes on
    Changes changes = {};
    Goal goal = {};
    std::string leadsTo = {};  // the scene ends in another room, where its remark is made
    Code after = {};
  };
  // A talk with people of the document "dlg_<room>_<name>".
  struct TalkRow {
    std::string event;
    std::string area = {};  // who is pressed for it; without one it begins by itself
    Names needs = {};
    Dialogue talk;
    std::string gives = {}, picture = {};  // an item, and where it flies from
    Changes changes = {};
    Goal goal = {};
    Code after = {};
  };

 protected:
  virtual void Story() = 0;

  void PickUp(const PickUpRow& row);
  void Use(UseRow row);
  void PartSet(const PartSetRow& row);
  void Remark(const RemarkRow& row);
  void Click(const ClickRow& row);
  // The same without a press: it happens once, as soon as the player can see it. If it follows on steps that were done
  // elsewhere, its close-up opens for who comes back from there.
  void Follow(const ClickRow& row);
  void Hum(const HumRow& row);
  Action Hushed(const Action& show) const;  // nothing hums while it is seen
  void Hear() const;                        // what hums, after somebody else has changed the ambience
  // A step that has its own way of being done, like a puzzle in a close-up.
  void Other(const std::string& event, const std::string& zz = "", const Changes& changes = {},
             const Changes& afar = {});

  // Scenes of the story. They begin by themselves, in the order of their rows, as soon as their needs are done and
  // nothing lies over the room: when the player comes in, closes a close-up, or has seen the scene before. Who comes in
  // to a scene that fills the picture sees nothing of the room before it, for that would show how the scene ends.
  void Video(const VideoRow& row);
  void Talk(const TalkRow& row);
  // Any other scene: `start` sees to it that the step gets done.
  void Due(const std::string& event, const Names& needs, const Code& start);
  // At once, for a scene that the player sets off.
  void PlayVideo(const VideoRow& row);

  // A fragment of a photo lies in a close-up, a collectible, a warm cloth and a thing of two shapes in the room.
  void Fragment(const std::string& event, const std::string& zz, const std::string& picture = "");
  void Collectible(const std::string& event);
  void MorphItem(const std::string& event, const std::string& number = "");  // "_2" for the second in a room
  void WarmCloth(const std::string& hint);

  // A search or puzzle in a room of its own, behind this gate: the gate goes when it is won. Where a close-up is the
  // way there, `from` is it: who has done everything in it goes on by closing it, and only who comes back needs the
  // gate.
  void GateTo(const std::string& event, const std::string& gate, const std::string& from = "");
  // A close-up goes on with a search or puzzle in a room of its own. When its needs are done, who closes the close-up
  // comes there, and the gate to it takes the place of the close-up's until it is won.
  void LeadsTo(const std::string& zz, const std::string& place, const Names& needs);
  // A close-up that lies in another one. Say it before their rows.
  void Inside(const std::string& zz, const std::string& outer);

  // "square" of "rm_square".
  std::string ShortName() const;
  // What the room keeps of its own.
  common::OwnValues& Kept() const;
  bool IsFinished(const std::string& zz) const;
  // Closes the close-up that has nothing left to do.
  void CloseFinished(const std::string& zz) const;

 private:
  struct DueScene {
    std::string event;
    Names needs;
    Code start;
    bool hidesRoom = false;
  };

  struct Ending {
    std::string event;
    Goal goal = {};
    std::string leadsTo = {};
    Code after = {};
  };
  struct Done {
    std::string event, zz;
    std::string brings = {};
    bool cools = false, closes = false;
    Code after = {};
    bool taken = false;  // and nothing new to be seen
  };

  // The room and its close-ups: story_room.cpp.
  void UpdateGameMode() const;
  void Light(bool on) const;
  bool IsPlayed() const;  // no longer when the player leaves, though its close-ups are only closing then
  std::string TakeWish(const std::string& what) const;
  void Hush(const std::string& until = "") const;  // what ends with that step, or everything
  // As in the names of what lies in a close-up or, without one, in the room.
  std::string Place(const std::string& zz) const;
  std::string Gate(const std::string& zz) const;
  // The gate on the way to a close-up that an item was dropped on, "" for none.
  std::string GateUnder(const std::string& item, const std::string& zz) const;
  void DeleteFinishedGates(std::string zz) const;
  static void CloseSoon(const std::string& zz);  // for what has changed in it is worth a look

  // What the player does: story_room_steps.cpp.
  HintRecord HintTo(const std::string& zz, const std::string& place, const std::string& item = "",
                    const Names& needs = {}) const;
  // The close-up isn't finished without it. What it changes is shown at once, or when the player next comes there.
  void AddStep(const std::string& event, const std::string& zz, const Code& changes, const Code& afar);
  void CoolsAfter(const std::string& zz, const std::string& event) const;
  void Finish(const Done& done) const;
  bool TakeItem(const UseRow& row) const;
  void UseItem(const UseRow& row) const;
  void AddErrand(UseRow& row) const;
  static bool IsDue(const ClickRow& row);
  void Happen(const ClickRow& row) const;

  // What the player watches: story_room_scenes.cpp.
  const DueScene* NextScene() const;
  void LookForScene();
  void StartTalk(const TalkRow& row);
  void EndVideo(const VideoRow& row);
  void EndScene(const Ending& ending);
  static void SetGoal(const Goal& goal, const Code& end);  // `end` comes when the player has read it

  Setting setting_;
  std::map<std::string, Names> steps_;        // of each close-up
  std::map<std::string, std::string> outer_;  // of a close-up, the one that it lies in
  std::map<std::string, Names> usedAt_;       // of each place, the steps that need it
  std::map<std::string, Code> pickUps_;       // what a press on the thing does, by step
  std::vector<ClickRow> follows_;
  std::vector<HumRow> hums_;
  std::vector<DueScene> due_;
  bool inScene_ = false;
};

}  // namespace common_impl
