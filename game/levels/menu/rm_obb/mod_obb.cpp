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

// Asks on opening whether the file has to be fetched, then follows the download by its messages.
// The three subscriptions are made once in Init and outlast the wait, so waiting_ decides whether
// they count: PreOpen sets it, and completion or PreClose clears it. A finished download goes
// through Arrive and Leave to the intro, a failed one through Fail to the end of the program, and
// if nothing is to be fetched PreOpen leaves at once.
constexpr double FADE = 0.6, TEXT_FADE = 0.4;
constexpr double EMPTY = -393, FULL = -130;  // where the train stands
constexpr int FIRST_FAILURE = 16, LAST_FAILURE = 19;

void Leave(double seconds) {
  // Input goes off before the fade, so nothing in the hub can be pressed on the way out.
  const Object hub("obj_obb_hub");
  hub.SetInput(false).AnimateTo(Prop::Alpha, 0, seconds, engine::Linear, [] { GotoRoom("rm_intro"); });
}

}  // namespace

class Download : public room::Room {
 public:
  void Init() override {
    engine::Subscribe<engine::DownloadProgress>([this](const auto& message) {
      if (!waiting_) return;
      // Until something has arrived, the text stays as it was.
      if (message.progress > 0)
        Object("txt_obb_progress_download").SetText(engine::String("str_rm_obb_progress_download") + "...");
      ShowProgress(message.total, message.progress);
    });
    engine::Subscribe<engine::DownloadState>([this](const auto& message) {
      if (!waiting_) return;
      // The name of the state is for editor and cheat builds; others see only the progress.
      if (engine::platform::EditorBuild() || engine::platform::CheatBuild())
        Object("txt_obb_progress_download").SetText("str_rm_obb_progress_" + message.name);
      // Both ends belong to the range; a code outside it doesn't end the wait.
      if (message.code >= FIRST_FAILURE && message.code <= LAST_FAILURE) Fail();
    });
    engine::Subscribe<engine::DownloadCompleted>([this](const auto&) {
      // The exchange lets a repeated message pass without a second arrival.
      if (std::exchange(waiting_, false)) Arrive();
    });
  }

  void PreOpen() override {
    const std::string answer = engine::platform::Service("expansion_file");
    waiting_ = answer == "download";
    // Any answer but these two means there is nothing to wait for. With "error" the room still
    // opens, to have the message shown over it.
    if (answer != "download" && answer != "error") return Leave(.2);
    ShowProgress(0, 0);
    const Object hub("obj_obb_hub"), train("anm_obb_process");
    hub.SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE, engine::Linear, [=] { hub.SetInput(true); });
    train.SetActive(true).SetVisible(true).Play("loading_start", [=] { train.PlayLoop("loading_edle"); });
    Object("txt_obb_progress_download").SetAlpha(0).AnimateTo(Prop::Alpha, 1, TEXT_FADE);
    if (answer == "error") Fail();
  }
  void PreClose() override { waiting_ = false; }

 private:
  static void ShowProgress(double total, double progress) {
    // Drops a message whose progress exceeds its total, such as one with the total still at 0.
    if (total < progress) return;
    const auto whole = [](double number) { return std::to_string(static_cast<long long>(number)); };
    Object("txt_obb_progress_bar").SetText("str_rm_obb_progress_count", {whole(progress), whole(total)});
    // Guards against dividing by 0, as in the first call from PreOpen, and keeps the bar from
    // going below empty.
    const double done = total > 0 ? std::max(0., progress / total) : 0;
    const Object bar("grd_obb_progress_bar_fill");
    // Half done gives -393 + 263 * .5 = -261.5.
    bar.AnimateTo(Prop::X, EMPTY + (FULL - EMPTY) * done, .1, engine::SlowEnd);
  }

  static void Arrive() {
    const Object train("anm_obb_process");
    Object("txt_obb_progress_download").AnimateTo(Prop::Alpha, 0, TEXT_FADE);
    Object("obj_obb_progress_bar").AnimateTo(Prop::Alpha, 0, TEXT_FADE);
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
