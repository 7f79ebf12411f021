// Talks with people. A room's document holds the node "dlg_<room>_<name>" with the people; the phrases are the texts
// "str_<room>_<name>_1" and so on, each with its voice and its moving picture "vid_<room>_<name>_1".
#pragma once

#include <string>
#include <string_view>

#include "engine/object.h"

namespace common_impl {

struct Dialogue {
  std::string name;
  int phrases = 1;
  engine::Object away = {};  // a picture of the room that makes way for the people
  bool tellsRoom = false;    // the room's SwitchFrase is called with each phrase
  engine::Callback end = {};
};

void DialogCharacterStart(const Dialogue& dialogue);
void DialogCharacterContinueClick();
void DialogCharacterSkipClick();

// A small thing to do in the middle of a talk.
void DialogCharacterMmgShow(std::string_view dialogue, engine::Vec place, engine::Callback end = {}, bool sound = true);
void DialogCharacterMmgHide(std::string_view dialogue, engine::Callback end = {});

}  // namespace common_impl
