// The player's settings. They take effect at once and are saved when the window closes. Opened from the main menu
// ("menu") or from a chapter ("game"), which stands still meanwhile.
#include <cmath>

#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/settings.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/mod_common/application.h"
#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/profile.h"

namespace common {

using namespace engine;
using sound::Group;

namespace {

struct VolumeRow {
  const char* name;
  Group group;
};
constexpr VolumeRow VOLUMES[] = {
    {"options_sfx", Group::Sfx}, {"options_env", Group::Env}, {"options_mus", Group::Mus}, {"options_voc", Group::Voc}};
constexpr const char* GAMMA = "options_gamma";
constexpr const char* VIDEO = "int_dialog_video";
constexpr double DARKEST = 0.5, SAMPLE_SECONDS = 2;

// One tick box: `lit` reads the real setting, `flip` turns it over. Both are plain function
// pointers, so the lambdas in the table may capture nothing.
struct CheckRow {
  const char* name;
  bool (*lit)();
  void (*flip)();
  bool desktopOnly = true;
};
// The cursor's light is turned round: it is lit while the system's own cursor is off. The last row
// alone is offered away from the PC too.
constexpr CheckRow CHECKS[] = {
    {"options_fullscreen", FullScreen, [] { SetFullScreen(!FullScreen()); }},
    {"options_widescreen", WideScreen, [] { SetWideScreen(!WideScreen()); }},
    {"options_cursor", [] { return !SystemCursor(); }, [] { SetSystemCursor(!SystemCursor()); }},
    {"options_perfmode", [] { return GetPerformance() == Performance::FullEffects; },
     [] {
       const bool full = GetPerformance() == Performance::FullEffects;
       SetPerformance(full ? Performance::Reduced : Performance::FullEffects);
       UpdatePerformanceMode();
     },
     false}};

// Long words need room on the button.
struct ModeCaption {
  const char* text;
  double x, size;
};
// In the order of GameMode's values, since Open uses the mode as the index. A new mode needs its
// row at the same place.
constexpr ModeCaption MODES[] = {{"str_dialog_casual", 9, 20},
                                 {"str_dialog_advanced", 3, 20},
                                 {"str_dialog_hardcore", 9, 18},
                                 {"str_dialog_custom", 2, 20}};

void WritePercent(const std::string& slider, double value) {
  Object("txt_dialog_" + slider).SetText("str_dialog_options_value", {std::to_string(std::lround(value * 100))});
}

void LightChecks() {
  for (const CheckRow& check : CHECKS) CheckSet(check.name, check.lit());
}

// Its locks too: they lie above the window.
void PauseLevel(bool on) {
  for (const char* name :
       {"jorv_level_internal", "int_lock", "int_button_hint", "int_button_skip", interface::InterfaceWidget_Top_Name}) {
    Object(name).SetActive(!on);
  }
}

class OptionsDialog : public Dialog {
 public:
  void Init() override {
    for (const auto& [name, group] : VOLUMES) {
      BindSlider(
          name,
          [this, name = name, group = group](double value) {
            SetVolume(group, value);
            WritePercent(name, value);
            PlaySample(name, group);
          },
          [this](bool dragged) { EndSample(dragged ? 0 : SAMPLE_SECONDS); });
    }
    // The slider covers gamma 0.5 to 1.5: its middle, 0.5, gives 1 and is written as 100. The text
    // is taken from Gamma(), so it shows what was really set.
    BindSlider(GAMMA, [](double value) {
      SetGamma(DARKEST + value);
      WritePercent(GAMMA, Gamma());
    });
    for (const CheckRow& check : CHECKS) {
      // The reference stays good because CHECKS lives as long as the program.
      BindCheck(check.name, [&check] {
        check.flip();
        // All lights are read anew, so a box shows the state that came of the press, even where
        // the change was refused or touched another row.
        LightChecks();
      });
      if (check.desktopOnly) Object("dialog_" + std::string(check.name)).SetOn(port::IsPC());
    }
    Subscribe<ScreenChanged>([](const ScreenChanged&) { LightChecks(); });

    BindButton("dialog_options_button_gamemode", [] { DialogWindowShow("gamemode", "options", true); });
    BindButton("dialog_options_button_credits", [this] {
      Close();
      MenuCredits();
    });
    BindButton("dialog_options_button_left", [this] { Leave(); });
    BindButton("dialog_options_button_center", [this] { Close(); });
    BindButton("dialog_options_button_right", [this] { Close(); });
  }

  void Open(const std::string& from) override {
    const ModeCaption& mode = MODES[static_cast<size_t>(GetGameMode())];
    Object("txt_dialog_options_button_gamemode").SetX(mode.x).SetTextSize(mode.size);
    Object("txt_dialog_options_button_gamemode_mode").SetText(mode.text).SetTextSize(mode.size);
    // The mode window asks for its caption alone. The window is open already, so the pausing below
    // must not be done a second time.
    if (from == "gamemode") return;

    const bool game = from == "game";
    ButtonsSet("options", {.left = game, .center = !game, .right = game});
    for (const auto& [name, group] : VOLUMES) {
      SliderSet(name, Volume(group));
      WritePercent(name, Volume(group));
    }
    SliderSet(GAMMA, Gamma() - DARKEST);
    WritePercent(GAMMA, Gamma());
    LightChecks();
    if (game) PauseLevel(true);
    PauseVideo();
    port::Scale(false);
    platform::Service("usage_event", "3");
  }

  void Close() override {
    EndSample(0);
    SaveProfiles();
    SaveSettings();
    Hide();
    // Open paused the level for "game" alone, but this is called for the menu as well, as the
    // window doesn't keep where it was opened from.
    PauseLevel(false);
    ResumeVideo();
    port::Scale(true);
  }

 private:
  // A story video is no part of the level, and the sounds of a scene would run ahead of it.
  void PauseVideo() {
    const bool shown = Object(VIDEO).Visible();
    Object("dialog_options_button_credits").SetOn(!shown);
    // videoWaits_ makes the pause happen once until ResumeVideo, so PauseAll and ResumeAll stay
    // paired. Without a video on show the flag isn't touched.
    if (!shown || std::exchange(videoWaits_, true)) return;
    Object(VIDEO).SetActive(false);
    sound::PauseAll();
  }
  void ResumeVideo() {
    if (!std::exchange(videoWaits_, false)) return;
    Object(VIDEO).SetActive(true);
    sound::ResumeAll();
  }

  void Leave() {
    ApplicationClose();
    Close();
    LevelSwitch("menu");
  }

  // The player hears how loud the group is now.
  void PlaySample(const std::string& slider, Group group) {
    // Takes what follows the last underscore: "options_mus" gives
    // "assets/levels/common/ad_temp_mus".
    const std::string sample = "assets/levels/common/ad_temp_" + slider.substr(slider.rfind('_') + 1);
    // EndSample stops the sample in sample_, so it has to come before the new name is stored.
    // Dragging the same slider goes on with the sound that plays.
    if (sample != sample_) EndSample(0);
    sample_ = sample;
    // A stop still pending from an earlier press would cut this sound off.
    Object("tmr_dialog_options_sample").StopTimer();
    if (!sound::Playing(sample)) sound::Play(group, sample, {.loop = true});
  }
  void EndSample(double seconds) {
    const Object timer("tmr_dialog_options_sample");
    if (seconds > 0) {
      timer.StartTimer(seconds, [this] { EndSample(0); });
      return;
    }
    timer.StopTimer();
    sound::Stop(sample_);
  }

  std::string sample_;
  bool videoWaits_ = false;
};
REGISTER_DIALOG(OptionsDialog, "options");

}  // namespace
}  // namespace common
