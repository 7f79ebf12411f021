#include "game/shared/mod_common/mode.h"

#include "engine/bus.h"
#include "engine/settings.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/names.h"
#include "game/shared/mod_room/mod_room.h"

namespace common {

using namespace engine;

namespace {

constexpr Rect WHOLE{-1000, -1000, 2000, 2000};

// Items that open carry a plus in the inventory. Their close-ups hang under the chapter's node, the open one in its
// panel.
void ShowPlusMarks(Object closeUps) {
  for (const Object closeUp : closeUps.Children()) {
    if (!closeUp.Name().starts_with("deploy_inv_")) continue;
    const std::string mark = "spr_" + GetObjectName(GetObjectName(closeUp.Name())) + "_plus";
    Object(mark).SetVisible(HelpOn(&GamemodeCustom::plus_inv));
    Object(mark + "_light").SetVisible(HelpOn(&GamemodeCustom::plus_inv));
  }
}

}  // namespace

GameMode GetGameMode() { return Saved().gamemode; }

bool HelpOn(bool GamemodeCustom::*help) {
  const GameMode mode = GetGameMode();
  return mode == GameMode::Custom ? Saved().gamemode_custom.*help : mode != GameMode::Hardcore;
}

void UpdateGameMode() {
  const std::string room = room::GetCurrent().empty() ? Saved().Current().currentroom : room::GetCurrent();
  if (GetObjectPrefix(room) == "rm") CallEventHandler("update_game_mode_" + GetObjectName(room));
  const std::string closeUps = Saved().Current().chapter + "_inv_deploy";
  CallEventHandler("update_game_mode_" + closeUps);
  ShowPlusMarks(closeUps);
  ShowPlusMarks("obj_int_deploy_inv");
  Send(GameModeChanged{});
}

void UpdatePerformanceMode() {
  std::vector<std::string> rooms = game().room_names;
  if (rooms.empty()) rooms = {room::GetCurrent()};  // in the front end
  for (const std::string& room : rooms) CallEventHandler("update_performance_mode_" + GetObjectName(room));
}

void RestWhenReduced(const std::string& room, const std::vector<std::string>& effects) {
  const auto update = [=] {
    const bool full = GetPerformance() == Performance::FullEffects;
    for (const Object effect : effects) {
      effect.SetActive(full);
      if (effect.Name().find("fog") != std::string::npos) effect.SetVisible(full);
    }
  };
  AddSubscriber("update_performance_mode_" + GetObjectName(room), update, room);
}

void TurnChildGfx(const std::vector<Object>& parents, bool on) {
  for (const Object parent : parents) {
    // Cut to nothing rather than hidden: whether a sparkle is there at all is a matter of the story.
    if (GetObjectPrefix(parent.Name()) == "gfx") parent.SetCrop(on ? WHOLE : Rect{});
    TurnChildGfx(parent.Children(), on);
  }
}

}  // namespace common
