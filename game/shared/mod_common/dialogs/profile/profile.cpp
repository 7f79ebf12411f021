// The players of this machine: choose one, make a new one, delete one.
#include "game/shared/mod_common/profile.h"

#include "engine/cursor.h"
#include "engine/profiles.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/dialogs/controls.h"
#include "game/shared/mod_common/dialogs/dialog.h"

namespace common {

using namespace engine;

namespace {

// Also the limit for new profiles, and as an index one past the last row, which pointed_ uses for
// "none".
constexpr size_t ROWS = 8;
constexpr Color CHOSEN{0.85, 0.98, 1}, POINTED{0.8588, 0.8588, 0.8588}, OTHER{0.52, 0.94, 0.98};

std::string Row(size_t row) { return "dialog_profile_names_" + std::to_string(row + 1); }

// Pressing a row just moves current_; the player changes when Choose runs. names_ is a copy taken
// in Open, so whatever alters the profiles must be followed by another Open.
class ProfileDialog : public Dialog {
 public:
  void Init() override {
    for (size_t row = 0; row < ROWS; ++row) {
      const Object plate(Row(row));
      plate.OnEnter([this, row] { Point(row, true); });
      plate.OnLeave([this, row] { Point(row, false); });
      plate.OnPress([this, row] {
        button_click_sound();
        current_ = row;
        Paint();
      });
    }
    BindButton("dialog_profile_button_left", [] { DialogWindowShow("addprofile", {}, true); });
    BindButton("dialog_profile_button_center", [this] { Choose(); });
    BindButton("dialog_profile_button_right", [this] { AskToDelete(); });
  }
  // current_ keeps its old value when no name matches, and may then lie past the end of names_.
  // Paint, Choose and AskToDelete test for that.
  void Open(const std::string&) override {
    names_ = profiles::Names();
    for (size_t row = 0; row < ROWS; ++row) {
      const bool taken = row < names_.size();
      Object(Row(row)).SetInput(taken);
      Object("txt_" + Row(row)).SetText(taken ? "str_dialog_profile_name" : "", {taken ? names_[row] : ""});
      if (taken && names_[row] == profiles::Current()) current_ = row;
    }
    // With all eight rows taken there is no place to show another player.
    ButtonEnable("dialog_profile_button_left", names_.size() < ROWS);
    Paint();
  }

 private:
  void Point(size_t row, bool on) {
    engine::ShowCursor(on ? common::CURSOR_HAND : common::CURSOR_DEFAULT);
    if (on) common::PlayAudio(common::sfx, "aud_guidance");
    interface::HoverFade("spr_" + Row(row) + "_focus", on, 0.2);
    pointed_ = on ? row : ROWS;
    Paint();
  }
  void Paint() const {
    for (size_t row = 0; row < ROWS; ++row) {
      Object("spr_" + Row(row)).SetAlpha(row == current_ && row < names_.size() ? 1 : 0);
      // Chosen goes before pointed, so the chosen row doesn't change colour under the pointer.
      Object("txt_" + Row(row)).SetColor(row == current_ ? CHOSEN : row == pointed_ ? POINTED : OTHER);
    }
  }
  void Choose() {
    Hide();
    // Without a name at current_ the window just closes and the player stays the same.
    if (current_ < names_.size()) ProfileSet(names_[current_]);
  }
  void AskToDelete() {
    // Delete indexes names_ without a test of its own and relies on this one.
    if (current_ >= names_.size()) return;
    QuestionShow(
        "delprofile", [this] { Delete(); }, "yes", names_[current_]);
  }
  void Delete() {
    ProfileDelete(names_[current_]);
    Open({});
  }

  std::vector<std::string> names_;
  size_t current_ = 0, pointed_ = ROWS;
};
REGISTER_DIALOG(ProfileDialog, "profile");

}  // namespace
}  // namespace common
