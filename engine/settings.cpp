/*
 * Keeps the player's settings in memory and answers questions about them, next to a read-only
 * table of values shipped with the game. OpenSettings fills both and must run first, since it also
 * sets the path that SaveSettings writes to. The setters change memory only, and those for the
 * screen and the cursor also pass the change on to the window, the listeners or the cursor.
 */
#include "engine/settings.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "engine/bus.h"
#include "engine/cursor.h"
#include "engine/file.h"
#include "engine/platform.h"
#include "engine/window.h"

namespace engine {
namespace {

struct Settings {
  std::array<double, 4> volumes{1, 1, 1, 1};
  double gamma = 1;
  bool fullScreen = false, wideScreen = true, systemCursor = false;
  int performance = 0;
};

// Keys that are missing in the file get the values of a fresh Settings, so a file that lacks some
// of them can still be read.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Settings, volumes, gamma, fullScreen, wideScreen, systemCursor,
                                                performance)

Settings settings;
nlohmann::json config;
std::string file;

}  // namespace

void OpenSettings(const std::string& assets, const std::string& data) {
  file = data + "/settings.json";
  settings = {.performance = platform::Name() == "android" ? 1 : 0};  // until the player wants more
  nlohmann::json saved;
  if (ReadData(file, saved) == DataStatus::Ok) {
    try {
      // The conversion builds a whole new object before it is assigned. If a value has the wrong
      // type, it throws first and the usual settings stay as they were.
      settings = saved;
    } catch (const nlohmann::json::exception& error) {
      Report(file + ": " + error.what() + ". The usual settings are used.");
    }
  }
  for (double& volume : settings.volumes) volume = std::clamp(volume, 0., 1.);
  settings.gamma = std::clamp(settings.gamma, .5, 1.5);

  // Comments are allowed in this file. Parsing is told not to throw: broken text gives a discarded
  // value, which is no object, and Configured then finds nothing in it.
  config = nlohmann::json::parse(ReadFile(assets + "/config.json").value_or(""), nullptr, false, true);
  if (!config.is_object()) Report(assets + "/config.json can't be read: usual values are used.");
}

void SaveSettings() { WriteData(file, settings); }

double Volume(sound::Group group) { return settings.volumes[static_cast<size_t>(group)]; }
void SetVolume(sound::Group group, double volume) {
  settings.volumes[static_cast<size_t>(group)] = std::clamp(volume, 0., 1.);
}
double Gamma() { return settings.gamma; }
void SetGamma(double gamma) { settings.gamma = std::clamp(gamma, .5, 1.5); }

bool FullScreen() { return settings.fullScreen; }
void SetFullScreen(bool on) {
  if (settings.fullScreen == on) return;
  // The window is asked first, and the setting follows only if it agreed. Listeners hear of a
  // refusal too, as false in both fields.
  const bool done = window::SetFullScreen(on);
  if (done) settings.fullScreen = on;
  Send(ScreenChanged{done, done});
}
bool WideScreen() { return settings.wideScreen; }
void SetWideScreen(bool on) {
  if (settings.wideScreen == on) return;
  // Set before sending, so that a listener that asks ShownField gets the new field.
  settings.wideScreen = on;
  Send(ScreenChanged{});
}
Rect ShownField() { return settings.wideScreen ? WIDE_FIELD : FIELD; }

bool SystemCursor() { return settings.systemCursor; }
void SetSystemCursor(bool on) {
  settings.systemCursor = on;
  UpdateCursor();
}
Performance GetPerformance() { return settings.performance == 1 ? Performance::Reduced : Performance::FullEffects; }
void SetPerformance(Performance mode) { settings.performance = static_cast<int>(mode); }

static nlohmann::json Configured(std::string_view section, std::string_view key) {
  // Both levels are checked before they are indexed, because [] would add a missing section to
  // `config`. The null returned instead is neither number nor text, so the callers fall back.
  if (!config.is_object() || !config.contains(section)) return {};
  const nlohmann::json& values = config[std::string(section)];
  return values.is_object() && values.contains(key) ? values[std::string(key)] : nlohmann::json();
}

double Config(std::string_view section, std::string_view key, double otherwise) {
  const nlohmann::json value = Configured(section, key);
  return value.is_number() ? value.get<double>() : otherwise;
}

std::string ConfigText(std::string_view section, std::string_view key) {
  const nlohmann::json value = Configured(section, key);
  return value.is_string() ? value.get<std::string>() : "";
}

}  // namespace engine
