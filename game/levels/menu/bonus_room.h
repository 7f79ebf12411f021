// What the rooms of the awards, the toys and the photos have in common. They are visited from the extras, or in the
// middle of a story, which goes on afterwards as if nothing had been.
#pragma once

#include <string>

#include "game/shared/mod_room/mod_room.h"

namespace menu {

class BonusRoom : public room::Room {
 public:
  struct Setting {
    std::string ambience;
    std::string goodbye = {};   // the sound of going back to the story
    std::string backdrop = {};  // darkens the room behind what is enlarged
  };
  explicit BonusRoom(Setting setting) : setting_(std::move(setting)) {}

  std::vector<std::string> Ambience() const override { return {setting_.ambience}; }
  void Init() override;
  void PreOpen() override;
  void Close() override;
  bool Back() override;

 protected:
  void Leave();

  // A kept thing comes to the middle of the field, large, and goes back with the next press. What is in its place
  // on the shelf fades meanwhile. `middle` is where that is for the big picture's parent.
  void Enlarge(engine::Object small, engine::Object big, engine::Vec middle);
  virtual void IsBack(engine::Object /*big*/) {}

 private:
  void PutBack();
  void Darken(bool on) const;

  Setting setting_;
  engine::Object small_, big_;
  engine::Vec home_;
};

}  // namespace menu
