// Which story to go on with: the main one, and beside it the bonus chapter once that is won.
#include "engine/document.h"
#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/profile.h"

namespace common {

using namespace engine;

namespace {

constexpr double ASIDE = 206;

struct Half {
  const char* name;
  Story story;
};
constexpr Half HALVES[] = {{"std", Story::Std}, {"ext", Story::Ext}};

// Where the player goes on. A story that has ended well shows how.
std::string PictureOf(const Progress& progress, const std::string& story) {
  const std::string common = "assets/levels/common/playchoice/playchoice_" + story, won = common + "_won",
                    room = "assets/levels/" + progress.chapter + "/" + progress.currentroom + "/miniback";
  const auto isDrawn = [](const std::string& picture) { return !FindPicture(picture).path.empty(); };
  if (progress.gamewin && isDrawn(won)) return won;
  // The room's name is tested first: without one the path in `room` has an empty part and names no
  // room. If neither picture is found, the story's general one is used.
  return !progress.currentroom.empty() && isDrawn(room) ? room : common + "_miniback";
}

class PlayChoiceDialog : public Dialog {
 public:
  void Init() override {
    for (const auto& [name, story] : HALVES) {
      BindButton("dialog_playchoice_" + std::string(name) + "_button_play", [this, story = story] { Play(story); });
      BindButton("spr_dialog_playchoice_" + std::string(name) + "_button_reset",
                 [this, story = story] { Reset(story); });
    }
    BindButton("dialog_playchoice_button_center", [this] { Close(); });
  }
  void Open(const std::string&) override {
    const bool won = Saved().Of(Story::Std).gamewin;
    // Alone, the main story stands in the middle; with the bonus chapter the two go to -206 and
    // 206.
    Object("spr_dialog_playchoice_std").SetX(won ? -ASIDE : 0);
    Object("spr_dialog_playchoice_ext").SetX(ASIDE).SetOn(won);
    for (const auto& [name, story] : HALVES) Fill(name, Saved().Of(story));
  }

 private:
  static void Fill(const std::string& story, const Progress& progress) {
    // A won story counts as begun even if gamestart is off, so it offers "continue" and can be
    // reset.
    const bool begun = progress.gamestart || progress.gamewin;
    Object("txt_dialog_playchoice_" + story + "_button_play")
        .SetText(begun ? "str_dialog_playchoice_continue" : "str_dialog_playchoice_play");
    Object("spr_dialog_playchoice_" + story + "_miniback").SetPicture(PictureOf(progress, story));
    ButtonEnable("spr_dialog_playchoice_" + story + "_button_reset", begun);
  }
  void Play(Story story) {
    Hide();
    // The story is chosen first, because the two lines below go through Current() and must reach
    // this story's progress.
    Saved().currentprogress = story;
    Saved().Current().gamestart = true;
    LevelSwitch(Saved().Current().chapter);
  }
  // Nothing changes until the player confirms. The reset story then becomes the current one, since
  // the mode window opened last starts its new game from Current(). Open comes after the reset so
  // that buttons and pictures are filled from the progress as it is now.
  void Reset(Story story) {
    QuestionShow("reset", [this, story] {
      ProgressReset(story);
      Saved().currentprogress = story;
      SaveProfiles();
      Open({});
      DialogWindowShow("gamemode", "newgame");
    });
  }
};
REGISTER_DIALOG(PlayChoiceDialog, "playchoice");

}  // namespace
}  // namespace common
