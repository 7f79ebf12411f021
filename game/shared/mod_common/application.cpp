/*
 * Ties events from outside the levels to the game: a screen change that failed, the cheat keys and
 * the closing of the application.
 */
#include "game/shared/mod_common/application.h"

#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/log.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/profile.h"

namespace common {

using namespace engine;

namespace {

constexpr int F1 = 112;

// Into the first chapter, and so on.
void Jump(int key) {
  // F1 gives 0, the first chapter, and F2 (113) gives 1. Keys below F1 or past the last chapter do
  // nothing.
  const int number = key - F1;
  if (number < 0 || number >= std::ssize(ChapterNames())) return;
  LevelSwitch(ChapterNames()[number], Entry::Afresh);
}

}  // namespace

void SubscribeEvents() {
  Subscribe<ScreenChanged>([](const ScreenChanged& change) {
    if (change.fullScreen || change.wideScreen) return;
    LogTrace("[ ! ] Изменение режима экрана: невозможно.");
    ScreenNoticeShow();
  });
  Subscribe<CheatKey>([](const CheatKey& press) { Jump(press.key); });
  // The order matters: ApplicationClose first brings the widgets' state into the save, and only
  // then are the profiles written.
  Subscribe<ApplicationClosing>([](const auto&) {
    ApplicationClose();
    SaveProfiles();
    SaveSettings();
  });
}

void ApplicationClose() {
  // In the menu there is no level to leave, so nothing is sent or saved.
  if (is_inmenunow()) return;
  Send(LevelLeft{});
  interface::WidgetsSave();
}

}  // namespace common
