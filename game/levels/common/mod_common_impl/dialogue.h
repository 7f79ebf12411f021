// Talks with people over the darkened room. The room's folder holds the people as a document of their own,
// "dlg_<room>_<name>". Phrase 1 is the text "str_<room>_<name>_1" with the voice "aud_<name>_1_voc" of the chapter; the
// picture "vid_<room>_<name>_1" is seen with it and moves, over and over, while the voice is heard. With each phrase
// the room's SwitchFrase is called:
//   DialogCharacterStart({.name = "grin", .phrases = 3, .away = "anm_storeroom_2_grin_loc", .end = [this] { ... }});
#pragma once

#include <string>

#include "engine/object.h"

namespace common_impl {

struct Dialogue {
  std::string name;
  int phrases = 1;
  engine::Object away = {};   // the speaker's picture in the room, which makes way for the people
  bool waits = false;         // the first phrase is only read, until the room calls DialogCharacterSpeak
  engine::Callback end = {};  // also after a skip; the room can be played again
};
void DialogCharacterStart(const Dialogue& dialogue);
void DialogCharacterSpeak();
bool DialogCharacterIsOpen();

// One of several people comes forward, "obj_<room>_<name>_<person>", and the others stand in the shade.
void DialogCharacterChangeCharacters(const std::string& person);

// The player goes on to the next phrase, or skips the rest.
void DialogCharacterContinueClick();
void DialogCharacterSkipClick();

// A small thing to do in the middle of a talk, "obj_<room>_<name>_mmg", in front of the people. Whoever wants a press
// on the talk to open it binds "obj_int_dialog_character_input"; that holds until the next phrase, which hiding it
// shows.
void DialogCharacterMmgShow(engine::Vec place);
void DialogCharacterMmgHide();

}  // namespace common_impl
