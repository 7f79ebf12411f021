/*
 * Ties the messages of the interface and the events of the engine to the code that answers them.
 * Button handlers mostly pass the click on to common_impl, with the flag the message carries, if
 * it has one; the menu button also opens the options window. When the application closes, what the
 * widgets know goes into the save in memory, and then the save is written.
 */
#include "game/shared/mod_common/messages.h"

#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/interface/int_frame_subroom/int_frame_subroom.h"
#include "game/levels/common/mod_common_impl/back.h"
#include "game/levels/common/mod_common_impl/buttons.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/puzzle.h"
#include "game/levels/common/mod_common_impl/search.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/log.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_common/rooms.h"

namespace common {

using namespace engine;

namespace {

// The order matters: the index is the distance of the key from F1, so a new entry in the middle
// moves the later levels to other keys.
constexpr const char* JUMPS[] = {"level1", "level2", "level3", "levelext", "levelscr"};
constexpr int F1 = 112;

void Jump(int key) {
  const int number = key - F1;
  // Key 114 gives 2, which is level3. Key 111 gives -1 and key 117 gives 5, one past the end, so
  // both are ignored.
  if (number < 0 || number >= static_cast<int>(std::size(JUMPS))) return;
  LevelSwitch(JUMPS[number], std::to_string(number + 1));
}

}  // namespace

void SubscribeEvents() {
  Subscribe<Event_ButtonHint_Click>([](const auto& click) { common_impl::ButtonHint_Click(click.hint_state); });
  Subscribe<Event_ButtonSkip_Click>([](const auto& click) { common_impl::ButtonSkip_Click(click.skip_ready); });
  Subscribe<Event_ButtonInfo_Click>([](const auto&) { common_impl::ButtonInfo_Click(); });
  Subscribe<Event_ButtonReset_Click>([](const auto&) { common_impl::ButtonReset_Click(); });
  Subscribe<Event_ButtonLock_Click>([](const auto&) { common_impl::ButtonLock_Click(); });
  Subscribe<Event_ButtonMap_Click>([](const auto&) { common_impl::ButtonMap_Click(); });
  Subscribe<Event_ButtonMenu_Click>([](const auto&) {
    common_impl::ButtonMenu_Click();
    DialogWindowShow("options", "game", true);
  });
  Subscribe<Event_DialogHo_Show>([](const auto&) { common_impl::DialogHo_Show(); });
  Subscribe<Event_DialogHo_Hide>([](const auto&) { common_impl::DialogHo_Hide(); });
  Subscribe<interface::Event_FrameSubroom_Click>([](const auto&) { CloseSubRoom(); });

  Subscribe<ScreenChanged>([](const ScreenChanged& change) {
    // Either flag is enough to stay silent; the notice comes only when both are false.
    if (change.fullScreen || change.wideScreen) return;
    LogTrace("[ ! ] Изменение режима экрана: невозможно.");
    ScreenNoticeShow(false);
  });
  Subscribe<BackKey>([](const auto&) { common_impl::AndroidBackPressed(); });
  Subscribe<KeyPress>([](const KeyPress& press) {
    const bool busy = Object("obj_int_lock").Input();  // the story goes on by itself for a moment
    // While the lock takes input, Escape is dropped rather than kept for later.
    if (press.key == "escape" && !busy) common_impl::AndroidBackPressed();
  });
  Subscribe<CheatKey>([](const CheatKey& press) { Jump(press.key); });
  Subscribe<ScriptError>([](const ScriptError& error) { Trace("Handle_Script_Error sError = " + error.text); });
  Subscribe<ApplicationClosing>([](const auto&) {
    // ApplicationClose changes only the save in memory. If the write came first, the last state of
    // the widgets would be missing from the file.
    ApplicationClose();
    SaveProfiles();
  });
}

void ApplicationClose() {
  // The front end is passed over, so its widgets put nothing into the player's save.
  if (!is_inmenunow()) interface::WidgetsSave();
}

}  // namespace common
