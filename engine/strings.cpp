/*
 * Reads the table of texts into a map and builds a text from its pattern and parameters.
 * OpenStrings replaces the whole table; until it has run, an id is its own pattern.
 */
#include "engine/strings.h"

#include <fstream>
#include <unordered_map>

#include "engine/platform.h"

namespace engine {

static std::unordered_map<std::string, std::string> strings;

void OpenStrings(const std::string& assets) {
  strings.clear();
  std::ifstream file(assets + "/strings.txt");
  if (!file) Report(assets + "/strings.txt can't be read: texts are shown by their ids.");
  for (std::string line; std::getline(file, line);) {
    // Only the first " = " divides, so the text may hold another. When an id comes twice, the
    // later line wins.
    const size_t equals = line.find(" = ");
    if (line.starts_with('#') || equals == std::string::npos) continue;
    std::string text = line.substr(equals + 3);
    for (size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) text.replace(at, 2, "\n");
    strings.insert_or_assign(line.substr(0, equals), std::move(text));
  }
}

bool HasString(std::string_view id) { return strings.contains(std::string(id)); }

std::string String(std::string_view id, const std::vector<std::string>& params) {
  const auto found = strings.find(std::string(id));
  // Both branches give a temporary string, which the reference keeps alive to the end of the
  // function.
  const std::string& pattern = found == strings.end() ? std::string(id) : found->second;
  std::string text;
  for (size_t i = 0; i < pattern.size(); ++i) {
    const bool parameter =
        pattern[i] == '%' && i + 1 < pattern.size() && pattern[i + 1] >= '0' && pattern[i + 1] <= '4';
    if (!parameter) {
      text += pattern[i];
      continue;
    }
    const size_t number = static_cast<size_t>(pattern[++i] - '0');
    // A number without a parameter leaves nothing behind. What is put in isn't searched again, so
    // a "%1" within a parameter stays, as does the sign in "50%".
    if (number < params.size()) text += params[number];
  }
  return text;
}

}  // namespace engine
