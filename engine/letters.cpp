/*
 * Moves byte positions through UTF-8 text letter by letter with GLib.
 */
#include "engine/letters.h"

#include <glib.h>

namespace engine {

// In "aé", place 3 gives 1, since é takes two bytes; place 0 stays 0.
size_t LetterBefore(std::string_view text, size_t at) {
  const char* found = g_utf8_find_prev_char(text.data(), text.data() + at);
  return found ? static_cast<size_t>(found - text.data()) : 0;
}

size_t LetterAfter(std::string_view text, size_t at) {
  // After the last letter GLib gives null, which becomes the text's size.
  const char* found = at < text.size() ? g_utf8_find_next_char(text.data() + at, text.data() + text.size()) : nullptr;
  return found ? static_cast<size_t>(found - text.data()) : text.size();
}

size_t CountLetters(std::string_view text) {
  return static_cast<size_t>(g_utf8_strlen(text.data(), static_cast<gssize>(text.size())));
}

std::string Capital(const std::string& letter) {
  char capital[6];
  const int size = g_unichar_to_utf8(g_unichar_toupper(g_utf8_get_char(letter.c_str())), capital);
  // The buffer has no closing zero, so the size counts.
  return {capital, static_cast<size_t>(size)};
}

}  // namespace engine
