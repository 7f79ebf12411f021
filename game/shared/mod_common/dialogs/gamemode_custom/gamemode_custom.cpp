// The helps of the player's own mode, one by one, and how long hint and skip take to come back.
#include <cmath>

#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/mode.h"

namespace common {

using namespace engine;

namespace {

// Pairs a tick box with the field it turns, as a pointer to member, so one loop serves all nine,
// and a new switch needs just a row here and its controls in the document.
struct Switch {
  const char* name;
  bool GamemodeCustom::*on;
};
constexpr Switch SWITCHES[] = {{"gamemode_custom_hint", &GamemodeCustom::hint},
                               {"gamemode_custom_skip", &GamemodeCustom::skip},
                               {"gamemode_custom_tutorial", &GamemodeCustom::tutorial},
                               {"gamemode_custom_tasks", &GamemodeCustom::tasks},
                               {"gamemode_custom_text", &GamemodeCustom::text},
                               {"gamemode_custom_cursor", &GamemodeCustom::cursor},
                               {"gamemode_custom_sparkle_area", &GamemodeCustom::sparkle_area},
                               {"gamemode_custom_sparkle_ho", &GamemodeCustom::sparkle_ho},
                               {"gamemode_custom_plus_inv", &GamemodeCustom::plus_inv}};

// Shares its names with two of the switches: the slider and the tick box of "gamemode_custom_hint"
// differ in the endings that BindSlider and BindCheck add.
struct Wait {
  const char* name;
  double GamemodeCustom::*seconds;
};
constexpr Wait WAITS[] = {{"gamemode_custom_hint", &GamemodeCustom::hint_value},
                          {"gamemode_custom_skip", &GamemodeCustom::skip_value}};
constexpr double SHORTEST = 15, LONGEST = 90;

GamemodeCustom& Custom() { return Saved().gamemode_custom; }

void WriteSeconds(const std::string& slider, double seconds) {
  const std::string header = "dialog_" + slider + "_header";
  Object("txt_" + header).SetText("str_" + header, {std::to_string(std::lround(seconds))});
}

// The controls write straight into the save as they are used, so there is nothing to cancel; Close
// then calls UpdateGameMode once for all the changes.
class CustomDialog : public Dialog {
 public:
  void Init() override {
    for (const auto& [name, on] : SWITCHES) {
      BindCheck(name, [name = name, on = on] {
        Custom().*on = !(Custom().*on);
        CheckSet(name, Custom().*on);
      });
    }
    for (const auto& [name, seconds] : WAITS) {
      BindSlider(name, [name = name, seconds = seconds](double value) {
        // The slider's 0 to 1 is stretched over 15 to 90 seconds: 0.4 gives 15 + 0.4 * 75 = 45.
        Custom().*seconds = SHORTEST + value * (LONGEST - SHORTEST);
        WriteSeconds(name, Custom().*seconds);
      });
    }
    BindButton("dialog_gamemode_custom_button_center", [this] { Close(); });
  }
  void Open(const std::string&) override {
    for (const auto& [name, on] : SWITCHES) CheckSet(name, Custom().*on);
    for (const auto& [name, seconds] : WAITS) {
      // The way back from seconds to the knob: 45 gives (45 - 15) / 75 = 0.4. A stored wait
      // outside 15 to 90 would fall outside the slider's 0 to 1.
      SliderSet(name, (Custom().*seconds - SHORTEST) / (LONGEST - SHORTEST));
      WriteSeconds(name, Custom().*seconds);
    }
  }
  void Close() override {
    Hide();
    UpdateGameMode();
  }
};
REGISTER_DIALOG(CustomDialog, "gamemode_custom");

}  // namespace
}  // namespace common
