/*
 * Answers questions about the machine and deals with the player's system: log lines, the browser
 * and the documents folder. One state holds the settings and the answers given to services, and a
 * service without an answer gives an empty text. Open replaces that whole state, so answers must
 * be set after it. Work on files tells of failure both on standard error and in its result.
 */
#include "engine/platform.h"

#include <SDL_image.h>
#include <glib.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>

#include "engine/document.h"
#include "engine/engine.h"
#include "engine/sound.h"

namespace engine {
namespace {

struct State {
  bool trace = false, quit = false;
  std::string name;
  std::map<std::string, std::string, std::less<>> answers;
};
State state;

// Where a picture or a sound lies, by the name that the game gives it.
std::filesystem::path ShippedFile(std::string_view asset) {
  // Only what follows the first slash counts: a/b looks for b among the sounds. Without a slash,
  // npos + 1 is 0 and the whole name is used.
  const std::string sound = FileOfAsset("sounds/" + std::string(asset.substr(asset.find('/') + 1))) + ".ogg";
  std::error_code error;
  return std::filesystem::exists(sound, error) ? sound : FileOfAsset(FindPicture(asset).path) + ".png";
}

// Their folder has a name in the player's language.
std::filesystem::path Documents() {
  // GLib gives null when the system names no such folder.
  if (const char* documents = g_get_user_special_dir(G_USER_DIRECTORY_DOCUMENTS)) return documents;
  const char* home = std::getenv("HOME");
  return std::filesystem::path(home ? home : ".") / "Documents";
}

}  // namespace

void Trace(std::string_view text) {
  // A string_view needn't end in a zero, so its length goes along.
  if (state.trace) std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data());
}

void Report(std::string_view text) { std::fprintf(stderr, "%.*s\n", static_cast<int>(text.size()), text.data()); }

namespace platform {

void Open(bool trace, std::string_view name) {
  state = {.trace = trace, .quit = false, .name = std::string(name), .answers = {}};
}
void Answer(std::string_view service, std::string_view answer) {
  state.answers.insert_or_assign(std::string(service), std::string(answer));
}

const std::string& Name() { return state.name; }
bool CheatBuild() { return Service("cheat_build") == "1"; }
bool EditorBuild() { return Service("editor_build") == "1"; }
std::string Language() {
  const std::string answer = Service("language");
  return answer.empty() ? "en" : answer;
}
bool ForcedFullScreen() { return Service("forced_full_screen") == "1"; }
bool SoundDevice() { return !sound::DeviceFailed(); }

std::string Service(std::string_view name, std::string_view value) {
  const auto answer = state.answers.find(name);
  // A mere question, without a value, leaves no line in the trace.
  if (!value.empty()) Trace("service " + std::string(name) + " " + std::string(value));
  return answer == state.answers.end() ? "" : answer->second;
}

void OpenPage(const std::string& address) {
  Service("open_page", address);
  // Without SDL's video the address is only traced and no browser opens.
  const bool played = SDL_WasInit(SDL_INIT_VIDEO);  // and not tested
  if (played && SDL_OpenURL(address.c_str()) != 0) Report(address + " can't be opened: " + SDL_GetError());
}

bool CopyToDocuments(std::string_view asset) {
  const std::filesystem::path from = ShippedFile(asset), name = std::filesystem::path(asset).filename();
  std::error_code error;
  std::filesystem::create_directories(Documents(), error);
  if (!error) {
    // The copy is named after the last part of the asset, with the extension of the file that was
    // found: a sound a/b becomes b.ogg. An older copy is replaced.
    std::filesystem::copy_file(from, Documents() / (name.string() + from.extension().string()),
                               std::filesystem::copy_options::overwrite_existing, error);
  }
  if (error) Report(from.string() + " can't be copied to " + Documents().string() + ": " + error.message());
  return !error;
}

bool SaveScreenshot(const std::string& name) {
  std::error_code error;
  std::filesystem::create_directories(Documents(), error);
  std::filesystem::path file;
  // Takes the first free number, so 3 when 1 and 2 are there. If the folder can't be looked into,
  // exists gives false and the loop still ends.
  for (int number = 1; file.empty() || std::filesystem::exists(file, error); ++number) {
    file = Documents() / (name + "-" + std::to_string(number) + ".png");
  }
  const auto shot = Screenshot();
  const bool saved = shot && IMG_SavePNG(shot.get(), file.c_str()) == 0;
  Report(saved ? "The picture is " + file.string() : file.string() + " can't be written");
  return saved;
}

// Only sets a mark that QuitAsked gives back; nothing is closed here.
void Quit() { state.quit = true; }
bool QuitAsked() { return state.quit; }

}  // namespace platform
}  // namespace engine
