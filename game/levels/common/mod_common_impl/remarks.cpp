/*
 * Turns the name of a text into a remark in the bar or, where none is written or wanted, into a
 * sound and a shake of the picture. The Answer functions choose between the two. Written finds the
 * name that really has a text, ShowBbt picks a variant, and Speak shows the result and takes it
 * away again in a search. The last variant told is kept with the saved game, the counters only per
 * level.
 */
#include "game/levels/common/mod_common_impl/remarks.h"

#include <algorithm>

#include "engine/module.h"
#include "engine/strings.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/levels/common/mod_common_impl/item_close_up.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/texts.h"
#include "game/shared/mod_room/mod_room.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

// The variant after `last`, or by chance another one. `last` is 0 before the first.
int NextVariant(int last, int count, bool random) {
  // In turn, with a count of 4: 0 gives 1, 3 gives 4, and 4 starts again at 1.
  if (!random) return last % count + 1;
  if (last == 0) return Random(1, count);
  // Draws from one number fewer and steps over the last. With a count of 4 and 2 as the last, the
  // draws 1, 2, 3 become 1, 3, 4. The count must be at least 2.
  const int other = Random(1, count - 1);
  return other < last ? other : other + 1;
}

void ShakeHead() {
  PlayWrongApply();
  const std::string item = GetCurrentInv();
  // Shakes what lies on top: the open item, else the close-up, else the room.
  const Object view = !item.empty() ? item : IsInSubRoom() ? GetCurrentSubRoom() : room::GetCurrent();
  if (view.Animating(engine::Prop::X)) return;  // else it would come to rest where it is just now
  const double rest = view.Position().x;
  view.Animate(engine::Prop::X, {{0, 0, rest}, {.06, 0, rest - 3}, {.18, 0, rest + 3}, {.24, 0, rest}});
}

engine::PerLevel<int> spoken;  // how many remarks
engine::PerLevel<int> beside;  // how many presses on nothing that matters

// The same in every chapter.
void SpeakOneOf(const std::string& text, int count) {
  int& variant = Saved().bbt[text];
  variant = NextVariant(variant, count, true);
  Speak(text + "_" + std::to_string(variant));
}

}  // namespace

void Speak(std::string_view text) {
  constexpr double READ = 5;
  interface::BBTShow(text);
  // Each remark remembers its number, so its timer hides the bar only if nothing was said since.
  // If a second one follows after 3 seconds, the first timer finds a higher count at 5 and leaves
  // the bar alone.
  const int own = ++*spoken;
  if (!room::GetCurrent().starts_with("ho_")) return;
  const auto makeWay = [=] {
    if (own == *spoken) interface::BBTHide();
  };
  engine::After(READ, makeWay, "cmn_timers");
}

std::string Written(std::string text) {
  while (!engine::HasString(StoryText(text))) {
    const size_t end = text.find_last_not_of("0123456789");
    // Only a number after an underscore may be cut off: "bbt_x_12" becomes "bbt_x", while "bbt_x"
    // and "bbt_x2" end the search. An empty text ends it too, since size() - 1 wraps round to
    // npos, just what the search returns.
    if (end == text.size() - 1 || text[end] != '_') return "";
    text.resize(end);
  }
  return text;
}

void ShowBbt(std::string_view text, int count, bool random) {
  if (!HelpOn(&GamemodeCustom::text)) return;
  std::string id(text);
  if (count > 1) {
    int& variant = Saved().bbt[id];
    // Kept under the name without its number, so all variants share one memory.
    variant = NextVariant(variant, count, random);
    id += "_" + std::to_string(variant);
  }
  Speak(StoryText(id));
}

void Say(const std::string& text) {
  if (const std::string written = Written(text); !written.empty()) ShowBbt(written);
}

void WrongApply() {
  SpeakOneOf("bbt_wrongapply", 4);
  PlayWrongApply();
}

void PlayWrongApply() { PlayAudio(sfx, "aud_wrongapply" + std::to_string(Random(1, 3))); }

void Answer(const std::string& text) {
  const std::string written = Written(text);
  written.empty() || !HelpOn(&GamemodeCustom::text) ? ShakeHead() : ShowBbt(written);
}

void AnswerAlike(const std::string& text) { HelpOn(&GamemodeCustom::text) ? Speak(text) : ShakeHead(); }

void AnswerPress(Object place) { Answer("bbt_" + GetObjectName(place.Name())); }

void AnswerByHand() { HelpOn(&GamemodeCustom::text) ? SpeakOneOf("bbt_byhand", 3) : ShakeHead(); }

void AnswerBeside() {
  constexpr int PRESSES = 3;
  // Speaks on the first press, the fourth, the seventh and so on. With remarks switched off the
  // presses aren't counted.
  const bool speaks = HelpOn(&GamemodeCustom::text) && (*beside)++ % PRESSES == 0;
  speaks ? SpeakOneOf("bbt_beside", 4) : ShakeHead();
}

void BindLooks(Object place, const std::function<void(const std::string&)>& say) {
  for (const Object thing : place.Children()) {
    const std::string name = GetObjectName(thing.Name());
    const size_t look = name.find("_look_");
    if (look != std::string::npos) {
      // The replay mark is taken only from the part before "_look_", so a replayed place shares
      // the remarks of the first one.
      const std::string text = "bbt_" + WithoutReplay(name.substr(0, look)) + name.substr(look);
      thing.OnPress([=] { say(text); });
    }
    BindLooks(thing, say);
  }
}

void AnswerEarly(const std::string& where, const std::vector<std::string>& needs) {
  // The first step not done gives the reason, so the order of needs matters.
  const auto missing = std::ranges::find_if(needs, [](const std::string& step) { return !IsEventDone(step); });
  if (missing == needs.end()) return Answer("");
  const std::string reason = "_not_" + GetObjectName(*missing);
  Answer(Or(Written("bbt_" + where + reason), "bbt_" + GetObjectName(room::GetCurrent()) + reason));
}

}  // namespace common_impl
