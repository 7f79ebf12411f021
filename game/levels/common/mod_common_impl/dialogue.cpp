/*
 * Runs a talk phrase by phrase, from one state per level that holds the talk, its id and the
 * current phrase. DialogCharacterStart darkens the room, attaches the people to the dialog widget
 * and calls ShowNext, which a click calls again for each further phrase. After the last phrase, or
 * on a skip, Finish brings room and interface back. Names of texts, pictures and people are built
 * from the state, so it must be set before they are asked for.
 */
#include "game/levels/common/mod_common_impl/dialogue.h"

#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_dialog_character/int_dialog_character.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
using namespace engine;

namespace {

constexpr double FADE = 0.3, DARK = 0.5;
constexpr double BEHIND_CONTROLS = -1000, IN_FRONT = 101;

struct State {
  Dialogue talk;
  std::string id;  // "lane_infected": the room and the name, as in the names of all that belongs to the talk
  int phrase = 0;  // 0 while nobody talks
};
PerLevel<State> state;

std::string Numbered(const char* prefix, int phrase) { return prefix + state->id + "_" + std::to_string(phrase); }
interface::Panel Mmg() {
  return {.body = "obj_" + state->id + "_mmg"};
}

Object Speaker() { return Numbered("vid_", state->phrase); }

// The mouth stands still, but the face stays.
void Hush() {
  StopAllVoc();
  Speaker().Stop();
}

void Finish() {
  Hush();
  VolumeFadingOff();
  interface::DialogCharacterHide();
  Mmg().Hide();
  // Taken before the phrase becomes 0, because Speaker builds its name from that number. From then
  // on the talk counts as closed, and clicks during the fade do nothing.
  const Object speaker = Speaker();
  state->phrase = 0;
  Object(room::GetCurrent()).AnimateTo(Prop::Color, 1, FADE);
  state->talk.away.AnimateTo(Prop::Alpha, 1, FADE);
  const Object people("dlg_" + state->id);
  // `end` is copied, so a change of the state during the fade can't replace it. The interface
  // returns before it runs, so a talk begun there can hide it again.
  people.AnimateTo(Prop::Alpha, 0, FADE, Linear, [=, end = state->talk.end] {
    InterfaceSetVisible(true);
    end();  // something may fly from the people into the inventory
    people.Detach();
    speaker.SetAlpha(0);
  });
}

void ShowNext() {
  const RunAs level(nullptr);
  // With 3 phrases the fourth call ends the talk. This stands before the increment, so Finish
  // still finds the last speaker.
  if (state->phrase == state->talk.phrases) return Finish();
  Hush();
  Speaker().SetAlpha(0);
  ++state->phrase;
  interface::DialogCharacterShow(Numbered("str_", state->phrase));
  // Only a first phrase can wait. Its picture stays unseen too, as DialogCharacterSpeak is what
  // shows it.
  if (state->phrase > 1 || !state->talk.waits) DialogCharacterSpeak();
  if (room::Room* room = room::Current()) Call(room, &room::Room::SwitchFrase, state->talk.name, state->phrase);
}

}  // namespace

void DialogCharacterStart(const Dialogue& dialogue) {
  const RunAs level(nullptr);
  CloseSubRoomAll();
  interface::BBTHide();
  const std::string room = room::GetCurrent();
  *state = {dialogue, GetObjectName(room) + "_" + dialogue.name};
  InterfaceSetVisible(false);
  VolumeFadingOn();
  Object(room).AnimateTo(Prop::Color, DARK, FADE);
  dialogue.away.AnimateTo(Prop::Alpha, 0, FADE);
  const Object people("dlg_" + state->id);
  people.SetZ(BEHIND_CONTROLS).SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE);
  people.Attach("int_dialog_character_impl");
  ShowNext();
}

void DialogCharacterSpeak() {
  if (state->phrase == 0) return;
  const RunAs level(nullptr);
  const Object speaker = Speaker();
  speaker.SetAlpha(1).PlayLoop();
  // The voice goes by the talk's name without the room: phrase 2 of "grin" is "aud_grin_2_voc".
  const std::string voice = state->talk.name + "_" + std::to_string(state->phrase) + "_voc";
  // The speaker is held by value, since the state may be at another phrase when the voice ends.
  sound::Play(voc, "assets/levels/common/audio/" + game().level + "/aud_" + voice,
              {.end = [speaker] { speaker.Stop().SetFrame(0); }});
}

bool DialogCharacterIsOpen() { return state->phrase > 0; }

void DialogCharacterChangeCharacters(const std::string& person) {
  constexpr double SHADE = 0.4, NEARER = 1.05;
  const Object speaker("obj_" + state->id + "_" + person);
  for (const Object other : Object("obj_" + state->id + "_characters").Children()) {
    // If no child bears the person's name, everybody ends up in the shade.
    const bool speaks = other == speaker;
    other.SetZ(speaks ? 10 : 1).SetColor(Color::Grey(speaks ? 1 : SHADE));
    other.AnimateTo(Prop::Scale, speaks ? NEARER : 1, FADE);
  }
}

void DialogCharacterContinueClick() {
  if (state->phrase > 0) ShowNext();
}

void DialogCharacterSkipClick() {
  const RunAs level(nullptr);
  if (state->phrase > 0) Finish();
}

void DialogCharacterMmgShow(Vec place) {
  Hush();
  PlayAudio(sfx, "aud_interactive_begin");
  interface::DialogCharacterMakeWay();
  Mmg().body.SetPosition(place).SetZ(IN_FRONT).Attach("int_dialog_character_impl");
  Mmg().Show();
}

void DialogCharacterMmgHide() {
  PlayAudio(sfx, "aud_interactive_end");
  Mmg().Hide();
  // Closing the small task counts as a click, so on the last phrase it ends the talk.
  DialogCharacterContinueClick();
}

}  // namespace common_impl
