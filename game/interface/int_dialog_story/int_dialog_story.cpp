/*
 * Shows a portrait with a text beside it and lets the player go on or skip, by the caller's code
 * or, without any, by closing. Show compares the portrait with the one kept in dialog_: the same
 * one while open means just a new text, any other brings the whole window in afresh. The skip
 * button is offered after the window has come in, at once or after a delay. The inventory takes no
 * input from DialogStoryShow until DialogStoryHide.
 */
#include "game/interface/int_dialog_story/int_dialog_story.h"

#include <utility>

#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"

namespace interface {

using namespace engine;

namespace {

constexpr double SHOW_ANIM_TIME = 0.6, CHANGE_ANIM_TIME = 0.3, SKIP_SHOW_ANIM_TIME = 0.3;
// The portrait is attached to the root beside the buttons and texts, and this depth keeps it
// behind them.
constexpr double BEHIND_CONTROLS = -1000;

class IntDialogStory : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_DialogStory;

  void Init() override {
    const Object skip("obj_int_dialog_story_skip");
    skip.OnPress([this] { Answer(dialog_.skip); });
    HoverButton(skip, false);
    for (const char* place : {"obj_int_dialog_story_input", "obj_int_dialog_story_continue"}) {
      Object(place).OnPress([this] { Answer(dialog_.next); });
    }
  }

  void Show(const StoryDialog& dialog) {
    // With the same portrait just the text is used: next, skip and skipDelay of the new dialog are
    // not taken over, and those of the first one stay in force.
    if (std::exchange(open_, true) && dialog.portrait == dialog_.portrait) return Change(dialog.text);
    // The old portrait has to leave the window before dialog_ is overwritten, as nothing else here
    // keeps hold of it.
    dialog_.portrait.Detach();
    dialog_ = dialog;
    dialog_.portrait.SetZ(BEHIND_CONTROLS).SetOn(true).Attach(Root());
    Object("txt_int_dialog_story").SetText(dialog.text).StopAnimation(Prop::Alpha).SetAlpha(1);
    // Without a delay the button is seen from the start, but it takes no press before OfferSkip
    // runs at the end of the opening.
    Object("obj_int_dialog_story_skip").SetInput(false).SetVisible(dialog.skipDelay == 0).SetAlpha(1);
    Lock(SHOW_ANIM_TIME);
    Root().SetVisible(false);  // another portrait comes in like the first
    Whole().Show([this] { OfferSkip(); });
  }

  void Hide() {
    if (!std::exchange(open_, false)) return;
    // Otherwise a delay still running would bring the skip button into a window that is going.
    Object("tmr_int_dialog_story_skip").StopTimer();
    Lock(SHOW_ANIM_TIME);
    // The portrait stays in the window until it has faded, or it would vanish ahead of the rest.
    Whole().Hide([this] { dialog_.portrait.Detach(); });
  }

 private:
  Panel Whole() const { return {.body = Root(), .seconds = SHOW_ANIM_TIME, .easeIn = SlowBoth, .easeOut = SlowBoth}; }

  static void Answer(const Callback& code) { code ? code() : DialogStoryHide(); }

  static void Change(const std::string& text) {
    constexpr double HALF = CHANGE_ANIM_TIME / 2;
    const Object words("txt_int_dialog_story");
    // The old text goes in 0.15 seconds and the new one, set while nothing is seen, comes in
    // another 0.15.
    words.AnimateTo(Prop::Alpha, 0, HALF, SlowStart,
                    [=] { words.SetText(text).SetAlpha(0).AnimateTo(Prop::Alpha, 1, HALF, SlowEnd); });
  }

  void OfferSkip() const {
    const Object skip("obj_int_dialog_story_skip");
    if (dialog_.skipDelay == 0) return void(skip.SetInput(true));
    // The delay counts from the end of the opening. With skipDelay 2 the button begins to appear
    // 2.6 seconds after Show and can be pressed at 2.9.
    Object("tmr_int_dialog_story_skip").StartTimer(dialog_.skipDelay, [skip] {
      skip.SetVisible(true).SetAlpha(0).AnimateTo(Prop::Alpha, 1, SKIP_SHOW_ANIM_TIME, SlowBoth,
                                                  [skip] { skip.SetInput(true); });
    });
  }

  StoryDialog dialog_;
  bool open_ = false;
};
REGISTER_WIDGET(IntDialogStory);

}  // namespace

void DialogStoryShow(const StoryDialog& dialog) {
  Object("int_inventory").SetInput(false);
  BBTHide();
  Tell(&IntDialogStory::Show, dialog);
}

void DialogStoryHide() {
  Object("int_inventory").SetInput(true);
  Tell(&IntDialogStory::Hide);
}

}  // namespace interface
