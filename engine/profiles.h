// The players of this machine and their saves. A save is written to a new file, flushed and renamed, so that the old or
// the new one is there at any moment. What can't be read is kept aside under another name and reported.
#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <vector>

namespace engine::profiles {

enum class Status { Ok, None, Damaged };

// Ok: there is a current profile. None: no profile yet. Damaged: the list could not be read; it was kept aside.
Status ListStatus();
const std::vector<std::string>& Names();
// Name of the current profile, "" when there is none.
const std::string& Current();
bool Select(std::string_view name);
// False when the name is empty or taken, or the disk refuses. A new profile stands last in the list.
bool Add(std::string_view name);
bool Delete(std::string_view name);

// The current profile's save. None: the profile is new and holds no save. Damaged: kept aside, the player must be told.
Status Load(nlohmann::json& save);
// False when the disk refuses; the earlier save is then still there.
bool Save(const nlohmann::json& save);

// For the engine's own start.
void Open(const std::string& data);

}  // namespace engine::profiles
