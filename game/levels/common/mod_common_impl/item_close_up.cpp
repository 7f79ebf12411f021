#include "game/levels/common/mod_common_impl/item_close_up.h"

#include <algorithm>

#include "engine/bus.h"
#include "engine/module.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_deploy_inv/int_deploy_inv.h"
#include "game/interface/int_dialog_hint/int_dialog_hint.h"
#include "game/levels/common/mod_common_impl/audio.h"
#include "game/levels/common/mod_common_impl/hint.h"
#include "game/levels/common/mod_common_impl/puzzle.h"
#include "game/levels/common/mod_common_impl/statistics.h"
#include "game/levels/common/mod_common_impl/tutorial.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"

namespace common_impl {

using common::IsEventDone;

namespace {

struct State {
  std::vector<DeployInventory> items;
  std::vector<DeploySound> sounds;
};
engine::PerLevel<State> state;

constexpr std::string_view CLOSE_UP = "deploy_";
constexpr double SOUND_FADE = 0.2;

template <class Code>
void ForEachSound(std::string_view item, const Code& code) {
  for (const DeploySound& sound : state->sounds) {
    if (sound.item == item && IsEventDone(sound.event)) code(sound.path);
  }
}

void GiveResults(std::string_view item) {
  const std::vector<DeployInventory> items = state->items;
  for (const DeployInventory& row : items) {
    if (row.item != item || !common::AllDone(row.needs)) continue;
    for (const std::string& result : row.results) {
      if (!IsEventDone(result)) row.give(result);
    }
  }
}

}  // namespace

void AddDeployInventory(DeployInventory row) { state->items.push_back(std::move(row)); }
void AddDeploySound(DeploySound row) { state->sounds.push_back(std::move(row)); }

void ShowDeployInv(std::string_view name) {
  if (!GetCurrentInv().empty()) return HideDeployInv();
  const engine::RunAs level(nullptr);
  const std::string item(name);
  TutorialPass();
  interface::BBTHide();
  HideHints();
  common::CallRoomEventHandlers(item);
  interface::DeployInvShow(std::string(CLOSE_UP) + item, [item] { engine::Send(ItemOpened{item}); });
  common::CloseSubRoomAll();
  interface::DialogHintHide();
  ForEachSound(item, [](const std::string& path) { PlayAudio(sfx, path, true); });
}

void HideDeployInv() {
  const std::string closeUp = GetCurrentInv();
  if (closeUp.empty()) return;
  const engine::RunAs level(nullptr);
  const std::string item = closeUp.substr(CLOSE_UP.size());
  interface::DeployInvHide();
  if (const std::string puzzle = common::GetObjectName(item); MiniGameHide(puzzle)) PassingMgStop(puzzle);
  engine::Send(ItemClosed{item});
  ForEachSound(item, [](const std::string& path) { StopAudio(path, SOUND_FADE); });
  GiveResults(item);
}

std::string GetCurrentInv() { return interface::DeployInvCurrent(); }

}  // namespace common_impl
