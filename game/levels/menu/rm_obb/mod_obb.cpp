// The wait for the second file of the game, which some phones get after the first: a train that comes nearer.
#include <algorithm>
#include <string>

#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/strings.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

constexpr double FADE = 0.6, TEXT_FADE = 0.4;
constexpr double EMPTY = -393, FULL = -130;  // where the train stands
constexpr int FIRST_FAILURE = 16, LAST_FAILURE = 19;

void Fade(const Object& object, double from, double to, double seconds, const engine::Callback& end = {}) {
  object.Animate(Prop::Alpha, {{0, 0, from}, {seconds, 0, to}}, end);
}

void Leave(double seconds) {
  const Object hub("obj_obb_hub");
  hub.SetInput(false);
  Fade(hub, hub.Alpha(), 0, seconds, [] { GotoRoom("rm_intro"); });
}

}  // namespace

class Download : public room::Room {
 public:
  void Init() override {
    engine::Subscribe<engine::DownloadProgress>([this](const auto& message) {
      if (!waiting_) return;
      if (message.progress > 0)
        Object("txt_obb_progress_download").SetText(engine::String("str_rm_obb_progress_download") + "...");
      ShowProgress(message.total, message.progress);
    });
    engine::Subscribe<engine::DownloadState>([this](const auto& message) {
      if (!waiting_) return;
      if (engine::platform::EditorBuild() || engine::platform::CheatBuild())
        Object("txt_obb_progress_download").SetText("str_rm_obb_progress_" + message.name);
      if (message.code >= FIRST_FAILURE && message.code <= LAST_FAILURE) Fail();
    });
    engine::Subscribe<engine::DownloadCompleted>([this](const auto&) {
      if (std::exchange(waiting_, false)) Arrive();
    });
  }

  void PreOpen() override {
    const std::string answer = engine::platform::Service("expansion_file");
    waiting_ = answer == "download";
    if (answer != "download" && answer != "error") return Leave(.2);
    ShowProgress(0, 0);
    const Object hub("obj_obb_hub"), train("anm_obb_process");
    Fade(hub, 0, 1, FADE, [=] { hub.SetInput(true); });
    train.SetActive(true).SetVisible(true).Play("loading_start", [=] { train.PlayLoop("loading_edle"); });
    Fade("txt_obb_progress_download", 0, 1, TEXT_FADE);
    if (answer == "error") Fail();
  }
  void PreClose() override { waiting_ = false; }

 private:
  static void ShowProgress(double total, double progress) {
    if (total < progress) return;
    const auto whole = [](double number) { return std::to_string(static_cast<long long>(number)); };
    Object("txt_obb_progress_bar").SetText("str_rm_obb_progress_count", {whole(progress), whole(total)});
    const double done = total > 0 ? std::max(0., progress / total) : 0;
    const Object bar("grd_obb_progress_bar_fill");
    bar.Animate(Prop::X,
                {{0, engine::SlowEnd, bar.Position().x}, {.1, engine::SlowEnd, EMPTY + (FULL - EMPTY) * done}});
  }

  static void Arrive() {
    const Object train("anm_obb_process");
    Fade("txt_obb_progress_download", 1, 0, TEXT_FADE);
    Fade("obj_obb_progress_bar", 1, 0, TEXT_FADE);
    train.Play("loading_end", [=] {
      train.SetActive(false).SetVisible(false);
      Leave(FADE);
    });
  }

  // Without the file there is no game.
  static void Fail() { MessageShow("downloaderror", engine::platform::Quit, false); }

  bool waiting_ = false;
};
REGISTER_MODULE(Download, "assets/levels/menu/rm_obb/mod_obb", "rm_obb");

}  // namespace menu
