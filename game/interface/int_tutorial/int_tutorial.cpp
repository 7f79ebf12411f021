/*
 * Shows one bubble of advice at a time and reports the player's answers on the bus, without acting
 * on them. Show keeps the new bubble in next_; if one is open, it fades first and the end of Close
 * fetches the next. ShowNext tries again until the place is in view and free, then lays out text,
 * buttons and arrows. Buttons, presses and Back send Event_Tutorial_Click, but the bubble stays
 * until Show or Hide is called. open_ holds through the closing fade, and closing_ marks that part
 * of it, in which no answer is sent.
 */
#include "game/interface/int_tutorial/int_tutorial.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/bus.h"
#include "engine/platform.h"
#include "game/interface/common/stage.h"
#include "game/shared/interface/frame.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/press.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace interface {

using namespace engine;

namespace {

constexpr double FADE = 0.3, READING = 1.2;
constexpr double PAUSE = 0.1;  // between two bubbles
constexpr FrameRules FRAME{.w = {.fixed = 495}, .h = {.border = 150}};
constexpr double ELF = 74;  // he looks over the bubble's edge
constexpr double ABOVE_BUTTONS = -24, BETWEEN_BUTTONS = 148;

class IntTutorial : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Tutorial;

  void Init() override {
    BindButton("left", "yes");
    BindButton("mid", "no");
    BindButton("right", "skipall");
    // A page that needn't be answered goes with a press, and when it has been read, with one anywhere.
    Object("int_tutorial_impl").OnPress([this] { Pass(); });
    Object("obj_int_tutorial_input").OnPress([this] { PressTarget(); });
    Subscribe<PointerPress>([this](const PointerPress&) {
      if (read_) Pass();
    });
  }

  void Show(const TutorialBubble& bubble) {
    next_ = bubble;
    // There is room for one waiting bubble, so a later one replaces it. During a fade Close
    // returns at once, and the fade's end finds next_.
    open_ ? Close() : ShowNext();
  }

  void Hide() {
    // Emptied first, or the end of the fade would bring the waiting bubble. It also ends the
    // retries of ShowNext.
    next_.reset();
    Close();
  }

  bool Back() override {
    if (!open_ || closing_) return false;
    Send(Event_Tutorial_Click{offer_ ? "skipall" : "yes"});  // who sends the elf away wants no help
    return true;
  }

  bool IsOpen(std::string_view text) const {
    return (next_ && next_->text == text) || (open_ && !closing_ && text_ == text);
  }

 private:
  void ShowNext() {
    // Two calls of Show may leave two timers running; the first that succeeds empties next_, and
    // the other stops here.
    if (open_ || !next_) return;
    if (!IsPlaceInView() || IsCovered(*next_)) {
      return After(
          PAUSE, [this] { ShowNext(); }, "int_top");
    }
    const TutorialBubble bubble = *std::exchange(next_, {});
    open_ = true;
    read_ = false;
    text_ = bubble.text;
    blocks_ = bubble.blocksInput;
    offer_ = bubble.offer;
    LayOut(bubble);
    for (const TutorialArrow& arrow : bubble.arrows) ShowArrow(arrow);
    FollowTargets();
    Root().SetOn(true).SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE, SlowEnd, [this] {
      // Alpha goes from 1 to 1, so this is just a clock: read_ turns true 0.3 + 1.2 = 1.5 seconds
      // after the start.
      Root().AnimateTo(Prop::Alpha, 1, READING, Linear, [this] { read_ = true; });
    });
    Object("obj_int_tutorial_input").SetInput(blocks_);
  }

  // What points at the room waits until no close-up lies over it, and so does the first question.
  static bool IsCovered(const TutorialBubble& bubble) {
    // An arrow at a button of the interface doesn't wait, as its target isn't within the room.
    const auto inRoom = [](const TutorialArrow& arrow) { return Object(arrow.target).Within(room::GetCurrent()); };
    return common::IsInSubRoom() && (bubble.offer || std::ranges::any_of(bubble.arrows, inRoom));
  }

  void Pass() {
    if (open_ && !closing_ && !blocks_) Send(Event_Tutorial_Click{"empty"});
  }

  // "Press here", it may say, and then that can be pressed, though nothing else can.
  void PressTarget() {
    const bool isMeant = std::ranges::any_of(arrows_, [](const Arrow& arrow) {
      return arrow.target.HitArea().Contains(Pointer() - arrow.target.FieldPosition());
    });
    if (!isMeant) return;
    Send(Event_Tutorial_Click{"yes"});
    // After the answer, since that may run Close, which turns this layer on. It must be off before
    // PressAgain, or it would catch the repeated press instead of the target.
    Object("obj_int_tutorial_input").SetInput(false);
    After(0, PressAgain);
  }

  void Close() {
    if (!open_ || closing_) return;
    closing_ = true;
    // The pictures hang beside their targets, not under the root, so its fade wouldn't take them
    // along.
    for (const Arrow& arrow : arrows_) arrow.picture.Delete();
    arrows_.clear();
    // The layer catches presses during the fade; with arrows_ empty PressTarget finds no target
    // and sends nothing.
    Object("obj_int_tutorial_input").SetInput(true);
    Root().AnimateTo(Prop::Alpha, 0, FADE, SlowEnd, [this] {
      Root().SetOn(false);
      open_ = closing_ = false;
      if (!next_) return;
      Lock(PAUSE);
      After(
          PAUSE, [this] { ShowNext(); }, "int_top");
    });
  }

  struct Arrow {
    Object picture, target;
  };

  static Object Button(const std::string& side) { return "obj_int_tutorial_buttons_" + side; }

  void BindButton(const std::string& side, const std::string& answer) {
    HoverButton(Button(side));
    Button(side).OnPress([this, answer] {
      if (!closing_) Send(Event_Tutorial_Click{answer});
    });
  }

  void LayOut(const TutorialBubble& bubble) {
    const Object text("txt_int_tutorial"), panel("int_tutorial_impl");
    const Rect drawn = text.SetText(bubble.text).Drawn();
    const Vec size = FrameGridSet("int_tutorial", GetParamsForGrid(FRAME, {drawn.w, drawn.h}));
    text.SetY(ABOVE_BUTTONS);
    Object("spr_int_tutorial_elf").SetVisible(bubble.adviser == Adviser::Elf).SetY(-size.y / 2 - 11);
    Object("spr_int_tutorial_robin").SetVisible(bubble.adviser == Adviser::Robin).SetY(-size.y / 2);
    // A frame 200 high has its centre at y = 174 or more (100 + 74), which leaves room for the elf
    // above it.
    panel.SetPosition({bubble.place.x, std::max(bubble.place.y, size.y / 2 + ELF)})
        .SetHitArea({-size.x / 2, -size.y / 2, size.x, size.y});

    Object("txt_int_tutorial_buttons_left").SetText(bubble.offer ? "str_int_tutorial_yes" : "str_int_tutorial_ok");
    Object("txt_int_tutorial_buttons_mid").SetText(bubble.offer ? "str_int_tutorial_no" : "str_int_tutorial_enough");
    // Buttons are filled from the left and centred: three stand at -148, 0 and 148, two at -74 and
    // 74, a single one at 0.
    const int buttons = bubble.offer ? 3 : bubble.refused ? 1 : 2;
    int place = 0;
    for (const char* side : {"left", "mid", "right"}) {
      Button(side).SetOn(place < buttons).SetX((place - (buttons - 1) / 2.) * BETWEEN_BUTTONS);
      ++place;
    }
  }

  // It hangs beside what it points at, for that may be as clear as a gate, and pecks at it.
  void ShowArrow(const TutorialArrow& arrow) {
    const Object target(arrow.target);
    if (!target) return;
    // A sibling of its target, it shares its coordinates, and FollowTargets can tell by the parent
    // when the target has gone.
    const Object picture =
        Object("spr_int_tutorial_arrow").Clone("_" + std::to_string(arrows_.size() + 1), target.Parent());
    arrows_.push_back({picture, target});
    const Vec from = target.Position() + target.HitArea().Centre() + arrow.place;
    // Angles are in radians: 0 swings 20 units along y, a quarter turn 20 along x.
    const Vec to = from + Vec{std::sin(arrow.angle), std::cos(arrow.angle)} * 20;
    picture.SetVisible(true).SetPosition(from).SetAngle(arrow.angle).SetZ(1000);
    picture.AnimateLoop(Prop::Position,
                        {{0, SlowBoth, from.x, from.y}, {.7, SlowBoth, to.x, to.y}, {1.4, SlowBoth, from.x, from.y}});
    picture.SetAlpha(0).AnimateTo(Prop::Alpha, 1, FADE, SlowBoth);
  }

  // What has been taken needs no arrow, and when everything has, the player has understood.
  void FollowTargets() {
    // A bubble without arrows ends here and sends no Event_Tutorial_Pass; that is for arrows whose
    // targets were all taken.
    if (arrows_.empty()) return;
    std::erase_if(arrows_, [](const Arrow& arrow) {
      const bool taken = arrow.target.Parent() != arrow.picture.Parent();
      if (taken) arrow.picture.Delete();
      return taken;
    });
    if (arrows_.empty()) return Send(Event_Tutorial_Pass{});
    After(
        .1, [this] { FollowTargets(); }, "int_top");
  }

  bool open_ = false, closing_ = false, blocks_ = false, offer_ = false, read_ = false;
  std::string text_;
  std::vector<Arrow> arrows_;
  std::optional<TutorialBubble> next_;
};
REGISTER_WIDGET(IntTutorial);

}  // namespace

void TutorialShow(TutorialBubble bubble) { Tell(&IntTutorial::Show, bubble); }

void TutorialHide() { Tell(&IntTutorial::Hide); }

bool TutorialWantsAnswer() { return Object("obj_int_tutorial_input").TakesInput(); }
bool IsTutorialOpen(std::string_view text) {
  const auto* bubble = Loaded<IntTutorial>();
  return bubble && bubble->IsOpen(text);
}

}  // namespace interface
