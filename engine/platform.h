// What the machine is, and the services of phones and stores. This build has none of the services: each call is traced
// and answers neutrally. The platform's name is a setting, so that the phone branches can be run.
#pragma once

#include <string>
#include <string_view>

namespace engine {

// One line of the trace log, on standard error when asked for with --trace.
void Trace(std::string_view text);
// Something that whoever started the game should know and can mend: always on standard error.
void Report(std::string_view text);

namespace platform {

const std::string& Name();  // "ios", "android", otherwise the desktop
bool CheatBuild();
bool EditorBuild();
std::string Language();  // "en"
bool ForcedFullScreen();
bool SoundDevice();

// A service by name with one value: Service("usage_event", "9"). Answers "" unless a test has set an answer.
std::string Service(std::string_view name, std::string_view value = {});

// In the player's browser.
void OpenPage(const std::string& address);
// Copies a picture or a sound of the game to the player's documents; false when that fails.
bool CopyToDocuments(std::string_view asset);
// What is on the screen, as a picture "NAME-1.png" in the player's documents.
bool SaveScreenshot(const std::string& name);
void Quit();
bool QuitAsked();

// For the engine's own start.
void Open(bool trace, std::string_view name);
// For tests: what a service answers from now on.
void Answer(std::string_view service, std::string_view answer);

}  // namespace platform

// Messages that the platform sends. ApplicationClosing reaches everybody before the save in memory is written.
struct ApplicationClosing {};
struct ApplicationPaused {};
struct ApplicationResumed {};
struct BackKey {};
// After a press has reached whatever it was meant for, and before a drop does.
struct PointerPress {};
struct PointerRelease {};
struct CheatKey {
  int key;
};
// A key that no text entry has used: "return", "escape", "f1".
struct KeyPress {
  std::string key;
};
struct Subtitle {
  bool show;
  std::string text;
};

// Of the file that some phones fetch after the game.
struct DownloadProgress {
  double total, progress;
};
struct DownloadState {
  int code;
  std::string name;
};
struct DownloadCompleted {};

}  // namespace engine
