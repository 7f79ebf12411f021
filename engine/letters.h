// Letters of a text, of which some take several bytes. Places in a text count bytes.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// Where the letter before a place begins, and where the one that begins there ends.
size_t LetterBefore(std::string_view text, size_t at);
size_t LetterAfter(std::string_view text, size_t at);
size_t CountLetters(std::string_view text);

std::string Capital(const std::string& letter);

}  // namespace engine
