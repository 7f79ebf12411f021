// What the player sets for the whole machine, in every profile. A change takes effect at once; SaveSettings writes it.
#pragma once

#include <string>
#include <string_view>

#include "engine/geometry.h"
#include "engine/sound.h"

namespace engine {

enum class Performance { FullEffects = 0, Reduced = 1 };

double Volume(sound::Group group);
void SetVolume(sound::Group group, double volume);  // 0 to 1
double Gamma();
void SetGamma(double gamma);  // 0.5 to 1.5
bool FullScreen();
void SetFullScreen(bool on);
bool WideScreen();
void SetWideScreen(bool on);
bool SystemCursor();
void SetSystemCursor(bool on);
Performance GetPerformance();
void SetPerformance(Performance mode);
void SaveSettings();

// Values that the game is shipped with, from game/config.json: Config("casual", "hint", 60).
double Config(std::string_view section, std::string_view key, double otherwise);
std::string ConfigText(std::string_view section, std::string_view key);  // "" without one

// What the window shows: FIELD or WIDE_FIELD.
Rect ShownField();

// Sent after the window or the field has changed its size. Both false: the machine refused the change.
struct ScreenChanged {
  bool fullScreen = true, wideScreen = true;
};

// For the engine's own start.
void OpenSettings(const std::string& assets, const std::string& data);

}  // namespace engine
