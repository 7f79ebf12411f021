// A room, a search or a puzzle is one class in one folder. It overrides what it needs, and the game calls it:
//   struct Square : room::Room { void Init() override; void Open() override; };
//   REGISTER_MODULE(Square, "assets/levels/level1/rm_square/mod_square", "rm_square");
// To bring the player somewhere, call common::GotoRoom.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/module.h"
#include "engine/object.h"

namespace room {

class Room : public engine::Module {
 public:
  // Init() comes once, when the level loads: bind the presses and subscribe to the steps of the story there.
  // Load() comes when the player's save is known, but not to rooms of the front end.
  virtual void Load() {}
  virtual void PreOpen() {}   // the room hangs under the black screen: set it up
  virtual void Open() {}      // it is seen and played from now on
  virtual void PreClose() {}  // the player is leaving
  virtual void Close() {}     // the room is gone from the screen

  // A search or puzzle: the room that it leads back to, set in Init.
  std::string exitroom;
  // What everybody hears who comes there, from wherever. A search or puzzle sounds like its room. Nothing leaves what
  // was heard before.
  virtual std::vector<std::string> Ambience() const;

  virtual void ItemFound(std::string_view /*item*/) {}  // an item of the panel was put in its place
  virtual void HoComplete() {}                          // everything is found
  // True when the scene shows its own ending, in place of the reward window.
  virtual bool PlayHoVideo() { return false; }
  virtual bool HoCompleteFunction() { return false; }
  // True when the scene has shown a hint of its own.
  virtual bool HoHintShow() { return false; }

  // A search or puzzle that is played again: the room of the replays puts it back to its start.
  virtual void Reset(std::string_view /*event*/) {}

  // A talk in the room has come to this phrase, counted from 1.
  virtual void SwitchFrase(std::string_view /*dialogue*/, int /*phrase*/) {}

  // The back key, when nothing lies over the room. True when the room has answered it itself.
  virtual bool Back() { return false; }

  engine::Object Root() const { return Name(); }
};

// For the game core. A room asked for while others change comes after them.
void Switch(std::string_view room);
// The room on the screen: while it changes, the old one until the screen is black. "" before the first.
std::string GetCurrent();
// Its class; nullptr before the first.
Room* Current();
// False until the level's first room has opened.
bool HasOpened();
// Whether the game saves by itself: at every switch, when a close-up or an item closes, with every find, and when the
// player pauses in a puzzle, so that a crash or a power cut costs little.
void SetAutosave(bool on);
// Whether the player sees black between two rooms, as at first, or one fades into the other: for a dream, or a place
// that has changed.
void SetViaBlackScreen(bool on);
void Autosave();
// A room under a close-up stands still and takes no input.
void SetCurrentRoomActive(bool on);

}  // namespace room
