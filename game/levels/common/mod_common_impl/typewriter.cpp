/*
 * Writes a text piece by piece with a timer. PrintText registers the writing under the text's name
 * and calls Write, which shows one more piece and has the timer call it again for the next. At the
 * end, or when interrupted, ShowText removes the entry, stops timer and sound, and calls the end
 * callback.
 */
#include "game/levels/common/mod_common_impl/typewriter.h"

#include <map>

#include "engine/letters.h"
#include "engine/module.h"
#include "engine/strings.h"
#include "game/shared/mod_common/audio.h"

namespace common_impl {

using namespace common;
using engine::Object;

namespace {

constexpr const char* PEN = "aud_global_task_print";

struct Writing {
  std::string id;
  Print print;
  Object timer;
};
engine::PerLevel<std::map<std::string, Writing>> writings;  // by the name of the text

// The place after the next letter, or after the whole of what is coloured.
size_t After(const std::string& words, size_t at) {
  constexpr std::string_view END = "</color>";
  // A coloured run is taken whole, so that no half of a tag is ever shown. Without a closing tag
  // the whole rest comes at once.
  if (words.compare(at, 6, "<color") == 0) {
    const size_t end = words.find(END, at);
    return end == std::string::npos ? words.size() : end + END.size();
  }
  return engine::LetterAfter(words, at);
}

void Write(const Object& text, const std::string& words, size_t shown) {
  const Writing& writing = writings->at(text.Name());
  if (shown >= words.size()) return ShowText(text);
  const size_t next = After(words, shown);
  text.SetText(words.substr(0, next));
  // Each piece waits for its share of the length, so the waits add up to print.seconds: at 3
  // seconds and a length of 60, a piece of 1 waits .05 and a coloured run of 20 a full second.
  const double share = static_cast<double>(next - shown) / static_cast<double>(words.size());
  writing.timer.StartTimer(writing.print.seconds * share, [=] { Write(text, words, next); });
}

}  // namespace

void PrintText(Object text, const std::string& id, const Print& print) {
  // Ends a writing still running on this text, including its end callback, before its entry is
  // replaced.
  ShowText(text);
  const engine::RunAs level(nullptr);
  (*writings)[text.Name()] = {id, print, engine::Create(engine::Kind::Timer, "", text)};
  if (!print.silent) PlayAudio(sfx, PEN, true);
  Write(text, engine::String(id), 0);
}

void ShowText(Object text) {
  // The entry leaves the map before the end callback runs, so the callback can start a new writing
  // on the same text. A text that isn't being written is left alone.
  auto found = writings->extract(text.Name());
  if (found.empty()) return;
  found.mapped().timer.Delete();
  StopAudio(PEN);
  text.SetText(found.mapped().id);
  found.mapped().print.end();
}

}  // namespace common_impl
