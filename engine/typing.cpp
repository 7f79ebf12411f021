// What the player types: into the text entry that is shown, or else as a key for the game.
#include <algorithm>
#include <cctype>
#include <cstdlib>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/letters.h"
#include "engine/node.h"
#include "engine/platform.h"

namespace engine {
namespace {

// The text entry that the player writes into: the front-most one that takes input.
Node* Entry(Node* node) {
  if (!IsOpen(*node) || !node->visible) return nullptr;
  for (auto child = node->children.rbegin(); child != node->children.rend(); ++child) {
    if (Node* found = Entry(*child)) return found;
  }
  return node->kind == Kind::TextEntry ? node : nullptr;
}

bool Edit(TextState& text, std::string_view key) {
  const size_t caret = text.caret = std::min(text.caret, text.id.size());
  if (key == "left") {
    text.caret = LetterBefore(text.id, caret);
  } else if (key == "right") {
    text.caret = LetterAfter(text.id, caret);
  } else if (key == "home") {
    text.caret = 0;
  } else if (key == "end") {
    text.caret = text.id.size();
  } else if (key == "backspace") {
    text.caret = LetterBefore(text.id, caret);
    text.id.erase(text.caret, caret - text.caret);
  } else if (key == "delete") {
    text.id.erase(caret, LetterAfter(text.id, caret) - caret);
  } else {
    return false;
  }
  text.drawn.reset();
  Changed();
  return true;
}

// Cheats know keys by number: 112 is "f1", 72 is "h". What is typed into a text is no cheat.
int NumberOf(const std::string& key) {
  if (key == "return") return 13;
  if (key == "space") return 32;
  if (key == "pause") return 19;
  if (key == "+" || key == "=" || key == "keypad +") return 187;
  if (key == "-" || key == "keypad -") return 189;
  if (key.size() == 1) return std::toupper(static_cast<unsigned char>(key[0]));
  return key[0] == 'f' ? 111 + std::atoi(key.c_str() + 1) : 0;
}

// A text that was only proposed goes at the first edit.
bool DropProposal(Node& entry) {
  Object field(&entry);
  if (field.Data("proposal").empty()) return false;
  field.SetData("proposal", "");
  field.SetText("");
  return true;
}

}  // namespace

const Node* TypedInto() { return Entry(Root()); }

void TypeText(std::string_view typed) {
  Node* entry = Entry(Root());
  if (!entry) return;
  DropProposal(*entry);
  const std::string& limit = Object(entry).Data("limit");
  const size_t most = limit.empty() ? SIZE_MAX : std::stoul(limit);
  TextState& text = entry->text;
  text.caret = std::min(text.caret, text.id.size());
  while (!typed.empty() && CountLetters(text.id) < most) {
    const size_t letter = LetterAfter(typed, 0);
    text.id.insert(text.caret, typed.substr(0, letter));
    text.caret += letter;
    typed.remove_prefix(letter);
  }
  text.drawn.reset();
  Changed();
}

void PressKey(std::string_view key) {
  if (platform::CheatBuild() && (!Entry(Root()) || key.size() > 1)) Send(CheatKey{NumberOf(std::string(key))});
  Node* entry = Entry(Root());
  if (entry && (key == "backspace" || key == "delete") && DropProposal(*entry)) return;
  if (!entry || !Edit(entry->text, key)) Send(KeyPress{std::string(key)});
}

}  // namespace engine
