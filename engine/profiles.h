// The players of this machine and their saves. A save is written to a new file, flushed and renamed, so that the old or
// the new one is there at any moment. What can't be read is kept aside under another name and reported.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/file.h"

namespace engine::profiles {

using Status = DataStatus;

// Ok: there is a current profile. None: no profile yet. Damaged: the list could not be read; it was kept aside, and the
// names were taken from the saves. That is over once a profile is selected or added.
Status ListStatus();
std::vector<std::string> Names();
// Name of the current profile, "" when there is none.
const std::string& Current();
// False for an unknown name, which changes nothing.
bool Select(std::string_view name);
// False when the name is empty or taken. A new profile stands last in the list; the first one made is current at once.
// On a full disk it lasts for this run, and Save tells of the trouble.
bool Add(std::string_view name);
// False when the disk refuses. When the current profile goes, the first one that is left becomes current.
bool Delete(std::string_view name);

// The current profile's save. None: the profile is new and holds no save. Damaged: kept aside, the player must be told.
Status Load(nlohmann::json& save);
// For one that could be read, but holds no game.
void KeepSaveAside();
// False when the disk refuses; the earlier save is then still there.
bool Save(const nlohmann::json& save);

// For the engine's own start: the folder of the player's files, made when it is missing.
void Open(const std::string& folder);

}  // namespace engine::profiles
