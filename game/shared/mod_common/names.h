// An object's name says what it is and what it belongs to: "zz_snowpile_4" is the close-up "snowpile_4".
#pragma once

#include <string>
#include <string_view>

namespace common {

// "zz_snowpile_4" is "zz" and "snowpile_4"; both are "" for a name without an underscore.
std::string GetObjectPrefix(std::string_view name);
std::string GetObjectName(std::string_view name);
// The given name, or the other one when it is empty.
std::string Or(std::string_view given, const std::string& otherwise);

}  // namespace common
