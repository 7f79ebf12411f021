/*
 * Cuts names in two at the first underscore; later ones stay in the second part.
 */
#include "game/shared/mod_common/names.h"

namespace common {

std::string GetObjectPrefix(std::string_view name) {
  const size_t end = name.find('_');
  return end == std::string_view::npos ? "" : std::string(name.substr(0, end));
}

std::string GetObjectName(std::string_view name) {
  const size_t end = name.find('_');
  // Applied twice it drops two parts: "deploy_inv_x" gives "inv_x", then "x".
  return end == std::string_view::npos ? "" : std::string(name.substr(end + 1));
}

std::string Or(std::string_view given, const std::string& otherwise) {
  return given.empty() ? otherwise : std::string(given);
}

}  // namespace common
