/*
 * Shows the diary as a book of pages laid over each other, of which one is opaque at a time. Show
 * reads from the save how far the story has come, reveals the entries up to there and works out
 * the first, last and current page; Turn then moves between these bounds. The pages are found
 * through the entries, since each entry's parent is its page. The arrows keep the bounds, as
 * WritePage switches off the one that would lead beyond them.
 */
#include "game/interface/int_diary/int_diary.h"

#include <algorithm>
#include <string>

#include "engine/bus.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/messages.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/save.h"

namespace interface {

using namespace engine;

namespace {

constexpr double FADE = 0.3, TURN = 0.1, ARROW_OFF = 0.4;
constexpr int PAGES = 9;
// The last part of the book belongs to the bonus chapter, and counts its pages from 1.
constexpr int BONUS_ENTRY = 12, BONUS_PAGE = 7;

Panel Book() { return {.body = "obj_int_diary", .seconds = FADE, .easeIn = SlowBoth, .easeOut = SlowBoth}; }

Object Page(int page) { return "obj_diary_page_" + std::to_string(page); }

// Each entry lies in its page; 0 without an entry.
int PageOf(int entry) {
  const std::string page = Object("spr_diary_page_event_" + std::to_string(entry)).Parent().Name();
  // The number is the last character: "obj_diary_page_3" gives 3. This holds for numbers of one
  // digit, so PAGES can't go above 9 without a change here.
  return page.empty() ? 0 : page.back() - '0';
}

void Glow(const Object& light, double dim, double seconds) {
  light.AnimateLoop(Prop::Alpha, {{0, Linear, dim}, {seconds / 2, Linear, 1}, {seconds, Linear, dim}});
}

class IntDiary : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Diary;

  void Init() override {
    Glow("spr_diary_light_1", 0.3, 3);
    Glow("spr_diary_light_2", 0.6, 4);
    const Object close("obj_diary_close"), left("obj_diary_add_arrow_left"), right("obj_diary_add_arrow_right");
    Hover(close, "spr_diary_button_close_focus");
    Hover(left, "spr_diary_arrow_left");
    Hover(right, "spr_diary_arrow_right");
    left.OnPress([this] { Turn(-1); });
    right.OnPress([this] { Turn(1); });
    close.OnPress([this] {
      common::PlayAudio(common::sfx, "aud_turn_page");
      Hide();
      // Sent by this button alone; Back and Toggle close the book without it.
      Send(Event_ButtonMap_Click{});
    });
  }

  void Toggle() { open_ ? Hide() : Show(); }

  bool Back() override {
    if (!open_) return false;
    Hide();
    return true;
  }

 private:
  void Show() {
    open_ = true;
    // An item that stands open has to make way before the book covers it.
    Send(Event_DeployInv_Close{.covered = true});
    const bool bonus = common::Saved().currentprogress == common::Story::Ext;
    // A reference into the save, so the raised numbers below are kept there too.
    common::Diary& diary = common::Saved().Current().diary;
    // In the bonus chapter neither number may lie before its first entry: a last_page of 4 becomes
    // 12, and 14 stays.
    if (bonus) diary = {std::max(diary.last_page, BONUS_ENTRY), std::max(diary.current, BONUS_ENTRY)};
    for (int entry = 1; entry <= diary.last_page; ++entry) {
      for (const char* part : {"spr", "txt"}) Object(part + ("_diary_page_event_" + std::to_string(entry))).SetAlpha(1);
    }
    first_ = bonus ? BONUS_PAGE : 1;
    // Without an entry PageOf gives 0, which is raised to the first page. This also keeps last_
    // from falling below first_, as the clamp in the next step requires.
    last_ = std::max(PageOf(diary.last_page), first_);
    page_ = std::clamp(PageOf(diary.current), first_, last_);
    // All pages are set, for the book may have been closed on another one.
    for (int page = 1; page <= PAGES; ++page) Page(page).SetAlpha(page == page_ ? 1 : 0);
    WritePage();
    Lock(FADE);
    Book().Show();
  }

  void Hide() {
    open_ = false;
    Lock(FADE);
    Book().Hide();
  }

  // Doesn't check the bounds itself: step must come from an arrow that is switched on. The lock
  // covers the change of pages, so that a second press can't start another in the middle of it.
  void Turn(int step) {
    Lock(TURN);
    common::PlayAudio(common::sfx, "aud_turn_page_" + std::to_string(common::Random(1, 3)));
    Page(page_).AnimateTo(Prop::Alpha, 0, TURN);
    page_ += step;
    Page(page_).SetAlpha(0).AnimateTo(Prop::Alpha, 1, TURN);
    WritePage();
  }

  void WritePage() const {
    // Counted from the first page of the part: page 8 of the bonus chapter, which begins at 7,
    // reads 2.
    Object("txt_diary_page_number").SetText(std::to_string(page_ - first_ + 1));
    for (const auto& [side, on] : {std::pair{"left", page_ > first_}, {"right", page_ < last_}}) {
      // At an end the arrow stays in sight but faint, and takes no press.
      Object(std::string("obj_diary_add_arrow_") + side).SetInput(on).SetAlpha(on ? 1 : ARROW_OFF);
    }
  }

  bool open_ = false;
  int page_ = 1, first_ = 1, last_ = 1;
};
REGISTER_WIDGET(IntDiary);

}  // namespace

void DiaryShow() { Tell(&IntDiary::Toggle); }

}  // namespace interface
