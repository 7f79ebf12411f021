// The four game modes, for a new game ("newgame") or changed in the options ("options").
#include "engine/cursor.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/mode.h"

namespace common {

using namespace engine;

namespace {

struct Card {
  const char* name;
  GameMode mode;
};
constexpr Card CARDS[] = {{"gamemode_casual", GameMode::Casual},
                          {"gamemode_advanced", GameMode::Advanced},
                          {"gamemode_hardcore", GameMode::Hardcore},
                          {"gamemode_custom", GameMode::Custom}};

// Pressing a card only moves lit_; the saved mode changes in Close. So the choice can still be
// dropped by a way out that doesn't pass through Close.
class GameModeDialog : public Dialog {
 public:
  void Init() override {
    for (const auto& [name, mode] : CARDS) {
      BindCheck(name, [this, mode = mode] { Choose(mode); });
    }
    BindButton("dialog_gamemode_button_left", [this] { Close(); });
    BindButton("dialog_gamemode_button_center", [this] { NewGame(); });
    // Hide, not Close: lit_ is thrown away and the saved mode stays as it was.
    BindButton("dialog_gamemode_button_right", [this] { Hide(); });
  }
  void Open(const std::string& from) override {
    const bool options = from == "options";
    ButtonsSet("gamemode", {.left = options, .center = !options, .right = options});
    Light(Saved().gamemode);
  }
  // The back key comes here too and so keeps the choice. UpdateGameMode follows once the save has
  // the new mode, and the options window is refilled last, so that its caption isn't written from
  // the mode before.
  void Close() override {
    Hide();
    Saved().gamemode = lit_;
    UpdateGameMode();
    if (DialogWindowShown("options")) DialogWindowShow("options", "gamemode");  // which names the mode
  }

 private:
  void Light(GameMode lit) {
    lit_ = lit;
    for (const auto& [name, mode] : CARDS) CheckSet(name, mode == lit);
  }
  void Choose(GameMode mode) {
    Light(mode);
    if (mode == GameMode::Custom) DialogWindowShow("gamemode_custom", {}, true);
  }
  // Close stores the mode before the chapter is loaded. The start is marked on the progress now
  // current, whose chapter is then opened.
  void NewGame() {
    Close();
    DialogWindowHide("playchoice");
    engine::ShowCursor(common::CURSOR_NULL);
    Saved().Current().gamestart = true;
    LevelSwitch(Saved().Current().chapter);
  }

  GameMode lit_ = GameMode::Casual;
};
REGISTER_DIALOG(GameModeDialog, "gamemode");

}  // namespace
}  // namespace common
