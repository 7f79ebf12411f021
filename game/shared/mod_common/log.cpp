/*
 * Puts a fixed tag before each line and hands it to the engine's trace.
 */
#include "game/shared/mod_common/log.h"

#include <string>

#include "engine/platform.h"

namespace common {

void LogTrace(std::string_view text) {
  if (!engine::platform::CheatBuild() || !engine::platform::EditorBuild()) return;
  engine::Trace("[ cmn.UNKNOWN ] || " + std::string(text));
}

}  // namespace common
