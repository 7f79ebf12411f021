// Asks a new player for a name, with keys of its own for those who have no keyboard.
#include <glib.h>

#include <algorithm>

#include "engine/bus.h"
#include "engine/engine.h"
#include "engine/letters.h"
#include "engine/platform.h"
#include "engine/profiles.h"
#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/profile.h"

namespace common {

using namespace engine;

namespace {

constexpr const char* ENTRY = "ted_dialog_addprofile";

// Any language but French and German gets the English word.
std::string DefaultName() {
  const std::string language = port::ios_lang();
  return language == "fr" ? "JOUEUR" : language == "de" ? "SPIELER" : "PLAYER";
}

// Only ASCII letters are compared without regard to case: "Anna" and "ANNA" are the same name, but
// "É" and "é" differ.
bool Taken(const std::string& name) {
  const auto names = profiles::Names();
  return std::ranges::any_of(
      names, [&](const std::string& other) { return g_ascii_strcasecmp(other.c_str(), name.c_str()) == 0; });
}

// What a key writes: a name begins with a capital.
std::string Letter(const std::string& key, bool first) {
  if (key == "space") return " ";
  return first ? Capital(key) : key;
}

// The keys on the screen write into the same field as the real keyboard, and the button and the
// return key both end in Add.
class AddProfileDialog : public Dialog {
 public:
  void Init() override {
    const Object keyboard("wnd_dialog_addprofile_keyboard");
    for (const Object key : keyboard.Children()) key.OnPress([key] { Tap(key); });
    BindButton("dialog_addprofile_button_center", [this] { Add(); });
    Subscribe<KeyPress>([this](const KeyPress& pressed) {
      // Return counts only while the field takes input.
      if (pressed.key == "return" && Object(ENTRY).TakesInput()) Add();
    });
  }
  void Open(const std::string&) override {
    Object field(ENTRY);
    field.SetText(DefaultName());
    // Marks the text as a mere proposal. While the mark stands, Tap writes a capital although the
    // field isn't empty.
    field.SetData("proposal", "yes");
  }

 private:
  static void Tap(const Object& key) {
    button_click_sound();
    key.Animate(Prop::Color, {{0, Linear, 1}, {0.15, Linear, 0.6}, {0.3, Linear, 1}});
    // The last part of the object's name is the key: a name ending in "_a" writes "a". Without an
    // underscore the whole name is taken.
    const std::string name = key.Name().substr(key.Name().rfind('_') + 1);
    // Backspace goes on as a key press, since it has no letter to type.
    if (name == "backspace") return PressKey(name);
    const Object field(ENTRY);
    TypeText(Letter(name, field.Text().empty() || !field.Data("proposal").empty()));
  }
  void Add() {
    const std::string name = ProfileNameTrim(Object(ENTRY).Text());
    if (name.empty()) return MessageShow("emptyfield");
    // A taken name never gets to profiles::Add, and a failure there is told with the same message.
    // The window stays open in both cases.
    if (Taken(name) || !profiles::Add(name)) return MessageShow("existprofile");
    ProfileSet(name);
    Hide();
    // If the list of profiles is open, it is shown again now that the new profile is set.
    if (DialogWindowShown("profile")) DialogWindowShow("profile");
  }
};
REGISTER_DIALOG(AddProfileDialog, "addprofile");

}  // namespace
}  // namespace common
