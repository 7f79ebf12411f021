/*
 * Shows the phrases of a talk one after another, with up to three answers over them, and turns
 * presses into Next and Skip events. It doesn't choose the phrases: whoever hears the events calls
 * in again with the next one. shown_ tells a first phrase, which brings in the whole panel, from a
 * further one, which fades over in place. Ask and MakeWay switch off the area that takes the press
 * for Next, and the following Show switches it on again.
 */
#include "game/interface/int_dialog_character/int_dialog_character.h"

#include <cmath>
#include <string>
#include <utility>

#include "engine/bus.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"

namespace interface {

using namespace engine;

namespace {

constexpr double SHOW_ANIM_TIME = 0.6, CHANGE_ANIM_TIME = 0.8, MAKE_WAY_TIME = 0.3;

// While it is open it keeps every press from the room, also when it takes none itself.
class IntDialogCharacter : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_DialogCharacter;

  void Init() override {
    const Object skip("obj_int_dialog_character_skip");
    skip.OnPress([] { Send(Event_DialogCharacter_Skip{}); });
    HoverButton(skip, false);
  }

  void Show(const std::string& text) {
    Object("obj_int_dialog_character_input").SetInput(true).OnPress([] { Send(Event_DialogCharacter_Next{}); });
    // The flag is set in the same step as it is read, so the first call goes on to open the panel
    // and later ones only change the words, until Hide clears it.
    if (std::exchange(shown_, true)) return Change(text);
    Object("txt_int_dialog_character").SetText(text);
    // MakeWay or a change may have left the words faint or still fading, so a newly opened panel
    // starts with them at full strength.
    Object("obj_int_dialog_character").StopAnimation(Prop::Alpha).SetAlpha(1);
    Object("int_dialog_character_impl").SetInput(true);
    Lock(SHOW_ANIM_TIME);
    Whole().Show();
  }

  void Hide() {
    shown_ = false;
    HideAnswers();
    Lock(SHOW_ANIM_TIME);
    Whole().Hide();
  }

  void Ask(const std::vector<std::string>& answers, const std::function<void(int)>& chosen) {
    // While answers are offered, a press beside them must not send Next and pass over the
    // question.
    Object("obj_int_dialog_character_input").SetInput(false);
    // No more answers than ANSWERS may come in, as HideAnswers closes just that many.
    for (int number = 1; number <= static_cast<int>(answers.size()); ++number) {
      const Object answer = Answer(number);
      // The text belongs to the button by name: "obj" is cut off and "txt" put in front, so
      // "obj_int_dialog_character_choise_2" gives "txt_int_dialog_character_choise_2".
      Object("txt" + answer.Name().substr(3)).SetText(answers[static_cast<size_t>(number) - 1]);
      HoverButton(answer);
      answer.OnPress([=] {
        HideAnswers();
        // The choice is told before Next is sent, so that the talk goes on with the answer already
        // known.
        chosen(number);
        Send(Event_DialogCharacter_Next{});
      });
      Panel{.body = answer}.Show();
    }
  }

  void MakeWay() {
    Object("obj_int_dialog_character_input").SetInput(false);
    Fade(0, MAKE_WAY_TIME);
  }

 private:
  static constexpr int ANSWERS = 3;
  static Object Answer(int number) { return "obj_int_dialog_character_choise_" + std::to_string(number); }
  static void HideAnswers() {
    for (int number = 1; number <= ANSWERS; ++number) {
      if (Answer(number).Visible()) Panel{.body = Answer(number)}.Hide();
    }
  }

  Panel Whole() const { return {.body = Root(), .seconds = SHOW_ANIM_TIME, .easeIn = SlowBoth, .easeOut = SlowBoth}; }

  void Change(const std::string& text) {
    const Object controls("int_dialog_character_impl");
    // The controls rest until the new words are fully there, or a quick press could pass over a
    // phrase not yet read.
    controls.SetInput(false);
    Fade(0, CHANGE_ANIM_TIME / 2, [=] {
      Object("txt_int_dialog_character").SetText(text);
      Fade(1, CHANGE_ANIM_TIME / 2, [=] { controls.SetInput(true); });
    });
  }

  // Half of the way takes half of the time.
  static void Fade(double alpha, double seconds, Callback end = {}) {
    const Object words("obj_int_dialog_character");
    const double from = words.Alpha();
    const int ease = alpha > from ? SlowEnd : SlowStart;
    // The time shrinks with the way left. With 0.4 seconds for the full way, words at 1 take 0.4
    // to go and words at 0.5 take 0.2; after MakeWay they are at 0 already and the new text comes
    // without a wait.
    words.AnimateTo(Prop::Alpha, alpha, seconds * std::abs(alpha - from), ease, std::move(end));
  }

  bool shown_ = false;
};
REGISTER_WIDGET(IntDialogCharacter);

}  // namespace

void DialogCharacterShow(std::string_view text) { Tell(&IntDialogCharacter::Show, std::string(text)); }
void DialogCharacterHide() { Tell(&IntDialogCharacter::Hide); }
void DialogCharacterAsk(const std::vector<std::string>& answers, const std::function<void(int)>& chosen) {
  Tell(&IntDialogCharacter::Ask, answers, chosen);
}
void DialogCharacterMakeWay() { Tell(&IntDialogCharacter::MakeWay); }

}  // namespace interface
