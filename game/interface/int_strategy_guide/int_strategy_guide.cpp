/*
 * Shows the strategy guide over the level: its contents, its pages and an enlarged picture. Show
 * reads the book at the first call, stops what lies behind and opens the frame; Hide undoes this.
 * All turning of leaves goes through Turn, which checks and saves the page, fades out the view
 * that is seen and calls Fill to choose and fill the next. Fill relies on book_ being there and
 * page_ being in range, which Show and Turn see to.
 */
#include "game/interface/int_strategy_guide/int_strategy_guide.h"

#include "engine/document.h"
#include "engine/file.h"
#include "engine/platform.h"
#include "game/interface/common/hud_guard.h"
#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/interface/int_strategy_guide/guide_book.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/save.h"

namespace interface {

using namespace engine;
using common::PlayAudio;
using common::sfx;

namespace {

constexpr size_t CHAPTERS = 9;  // that the contents have a place for
constexpr double FADE = 0.6, PAGE_CHANGE_ANIM_TIME = 0.2;
constexpr const char *BASE = "assets/interface/int_strategy_guide/guide", *AMBIENCE = "aud_strategy_guide_env",
                     *WINDOW = "wnd_int_strategy_guide_image", *FRAME = "int_strategy_guide_impl",
                     *TEXT = "txt_int_strategy_guide_page";
// Behind the guide. What locks the level lies above it.
constexpr const char* STILL[] = {"jorv_level_internal", "obj_int_lock"};

constexpr WidgetId HIDDEN[] = {
    InterfaceWidget_Inventory, InterfaceWidget_BtnHint, InterfaceWidget_BtnReset, InterfaceWidget_BtnInfo,
    InterfaceWidget_TaskPanel, InterfaceWidget_BtnMenu, InterfaceWidget_BtnSkip,  InterfaceWidget_BtnGuide,
    InterfaceWidget_BtnMap,    InterfaceWidget_Dialog,
};

// He reads along, and thinks that nobody has seen him. His mittens stay where they are.
void Duck(const Object& elf, double rest) {
  const double below = rest + 90;
  PlayAudio(sfx, "aud_strategy_guide_elf");
  // Down within 0.15 seconds, hidden until 0.9, and up again by 1.3.
  elf.Animate(Prop::Y, {{0, Linear, rest}, {.15, SlowEnd, below}, {.9, Linear, below}, {1.3, SlowBoth, rest}});
}

// With more than three pictures there are two columns of them, and less room for the text.
double TextWidth(size_t pictures) { return pictures == 0 ? 650 : pictures <= 3 ? 500 : 400; }
Vec PicturePlace(size_t number, size_t pictures) {
  constexpr double LEFT = -85, RIGHT = 95, TOP = -145, ROW = 110;
  if (pictures <= 3) return {RIGHT, TOP + ROW * static_cast<double>(number)};
  // Five pictures make rows of two, two and one. Numbers 0 and 2 stand left, 1 and 3 right, and 4
  // would be left by its even number but goes right, as it is the odd one out.
  const bool alone = number + 1 == pictures && pictures % 2;
  return {number % 2 || alone ? RIGHT : LEFT, TOP + ROW * static_cast<double>(number / 2)};
}

// Indices count from 0, the names of the objects from 1.
std::string Link(size_t number) { return "int_strategy_guide_toc_chapter_" + std::to_string(number + 1); }
std::string Holder(size_t number) { return "int_strategy_guide_page_image_" + std::to_string(number + 1); }

class IntStrategyGuide : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_StrategyGuide;
  void Init() override;
  void Show();
  void Hide();
  bool Back() override;

 private:
  void Turn(int page);
  void Fill();
  void FillContents() const;
  void FillPage(const GuideBook::Page& page) const;
  void Enlarge(size_t number) const;

  std::optional<GuideBook> book_;
  int page_ = GuideBook::CONTENTS;
  double textTop_ = 0;
  Object view_;  // the one that is seen, of three
  HudGuard hud_;
  bool open_ = false;
};
REGISTER_WIDGET(IntStrategyGuide);

void IntStrategyGuide::Init() {
  const auto button = [](const std::string& name, const char* sound, const Callback& action) {
    const Object object("btn_int_strategy_guide_button_" + name);
    HoverButton(object);
    object.OnPress([=] {
      if (*sound) PlayAudio(sfx, sound);
      action();
    });
  };
  button("close", "aud_bonus_click", [this] { Hide(); });
  button("toc", "", [this] { Turn(GuideBook::CONTENTS); });
  // The book is looked up at the press, not now: it isn't read until Show, which doesn't turn the
  // guide on without it.
  button("next", "aud_bonus_page", [this] { Turn(book_->Next(page_)); });
  button("prev", "aud_bonus_page", [this] { Turn(book_->Previous(page_)); });
  for (size_t number = 0; number < CHAPTERS; ++number) {
    HoverButton("obj_" + Link(number));
    // The index stays within the contents because FillContents turns off the links that have no
    // entry.
    Object("obj_" + Link(number)).OnPress([=, this] { Turn(book_->contents[number].page); });
  }
  for (size_t number = 0; number < GuideBook::MOST_PICTURES; ++number) {
    const Object holder("obj_" + Holder(number));
    Hover(holder, "grd_" + Holder(number) + "_focus");
    holder.OnPress([=, this] { Enlarge(number); });
  }
  const Object elf("spr_int_strategy_guide_elf");
  common::HandCursor(elf, common::CURSOR_LOUPE);
  // The place of rest is taken once, here. Read at the press, it would be wrong whenever he is
  // pressed while still down.
  elf.OnPress([elf, rest = elf.Position().y] { Duck(elf, rest); });
  // Kept before FillPage first moves the text; measured later, the top would shift from page to
  // page.
  textTop_ = Object(TEXT).Position().y;
  const Object window(WINDOW);
  Hover(window, {}, common::CURSOR_DOWN);
  window.OnPress([] { WindowHide(WINDOW); });
}

void IntStrategyGuide::Show() {
  if (open_) return;
  const std::string base = BASE;
  // A book that has been read is kept. After a failure the next Show tries again.
  if (!book_) book_ = ReadGuide(ReadFile(FileOfAsset(base + "_" + port::ios_lang() + ".xml")).value_or(""), base);
  if (!book_) {
    Report("The strategy guide is missing or damaged: " + FileOfAsset(base));
    return BBTShow("bbt_strategy_guide_damaged");
  }
  // Set only once there is a book, so that a failed Show leaves nothing for Hide to undo.
  open_ = true;
  PlayAudio(sfx, "aud_click_menu");
  PlayAudio(common::env, AMBIENCE, true, FADE);
  hud_.Hide(HIDDEN);
  BBTHide();
  for (const Object still : STILL) still.SetActive(false);
  for (const Object view :
       {"obj_int_strategy_guide_toc", "obj_int_strategy_guide_page", "obj_int_strategy_guide_empty"}) {
    view.SetOn(false).SetAlpha(0);
  }
  // Without a view Turn has nothing to fade out and fills the page at once.
  view_ = {};
  // The saved page may not exist in this book; Turn then falls back to the contents.
  Turn(common::Saved().strategy_guide_page);
  Root().SetOn(true);
  Lock(FADE);
  Panel{.body = FRAME, .seconds = FADE}.Show();
}

void IntStrategyGuide::Hide() {
  if (!open_) return;
  // Cleared before the frame moves, so a second Hide returns at once and the callback below can
  // tell whether the guide was opened again meanwhile.
  open_ = false;
  common::StopAudio(AMBIENCE, FADE);
  hud_.Restore();
  for (const Object still : STILL) still.SetActive(true);
  Panel{.body = FRAME, .seconds = FADE}.Hide([this] {
    // A guide reopened during the closing must not be turned off or lose its pictures.
    if (open_) return;
    Root().SetOn(false);
    // The pictures go only after the frame has closed, or they would vanish before the player's
    // eyes.
    for (size_t number = 0; number < GuideBook::MOST_PICTURES; ++number) Object("spr_" + Holder(number)).SetPicture("");
    Object("spr_int_strategy_guide_image").SetPicture("");
  });
}

bool IntStrategyGuide::Back() {
  if (!open_) return false;
  Hide();
  return true;
}

// Who turns the leaves fast sees only the last page that he asks for.
void IntStrategyGuide::Turn(int page) {
  const bool known = page >= GuideBook::CONTENTS && page <= static_cast<int>(book_->pages.size());
  // With 20 pages, -1 to 20 are accepted, and a 25 from the save becomes the contents.
  page_ = known ? page : GuideBook::CONTENTS;
  common::Saved().strategy_guide_page = page_;
  if (!view_) return Fill();
  // The old view loses its input at once, since page_ is already the new one and a press on a
  // picture would look it up on the wrong page. The callback reads page_ only when the fade ends.
  view_.SetInput(false).AnimateTo(Prop::Alpha, 0, PAGE_CHANGE_ANIM_TIME, SlowStart, [this] {
    view_.SetOn(false);
    Fill();
  });
}

void IntStrategyGuide::Fill() {
  const bool contents = page_ == GuideBook::CONTENTS, empty = page_ == GuideBook::EMPTY;
  // Page 1 is element 0. The contents and the empty page have no element, so the pointer stays
  // null and must be checked before use.
  const auto* page = contents || empty ? nullptr : &book_->pages[static_cast<size_t>(page_) - 1];
  view_ = contents ? "obj_int_strategy_guide_toc"
          : empty  ? "obj_int_strategy_guide_empty"
                   : "obj_int_strategy_guide_page";
  Object("txt_int_strategy_guide_title").SetText(contents ? book_->title : page ? page->chapter : "");
  // The number shown is one higher than the page: page 1 shows 2, and the empty page shows 1.
  Object("txt_int_strategy_guide_count").SetText(contents ? "" : std::to_string(page_ + 1));
  if (contents) FillContents();
  if (page) FillPage(*page);
  // The callback holds its own copy of the view, as view_ may be another one by then. Links and
  // pictures take presses only when fully visible.
  view_.SetOn(true).SetInput(false).SetAlpha(0).AnimateTo(Prop::Alpha, 1, PAGE_CHANGE_ANIM_TIME, SlowEnd,
                                                          [view = view_] { view.SetInput(true); });
}

void IntStrategyGuide::FillContents() const {
  for (size_t number = 0; number < CHAPTERS; ++number) {
    // Places without an entry are turned off; entries beyond the ninth have no place and aren't
    // shown.
    const bool there = number < book_->contents.size();
    Object("obj_" + Link(number)).SetOn(there);
    if (there) Object("txt_" + Link(number)).SetText(book_->contents[number].text);
  }
}

void IntStrategyGuide::FillPage(const GuideBook::Page& page) const {
  const size_t pictures = page.pictures.size();
  const Object text(TEXT);
  // The width comes first, because it decides where the lines break and so the height measured
  // next.
  text.SetTextWidth(TextWidth(pictures)).SetText(page.text);
  // A text 300 high is set 150 below the top, so its upper edge is in the same place on every
  // page.
  text.SetY(textTop_ + text.Drawn().h / 2);  // it hangs on its middle
  for (size_t number = 0; number < GuideBook::MOST_PICTURES; ++number) {
    const bool there = number < pictures;
    const Object holder("obj_" + Holder(number));
    holder.SetOn(there).SetPosition(there ? PicturePlace(number, pictures) : holder.Position());
    // Places that this page doesn't use also drop the picture of the page before.
    Object("spr_" + Holder(number)).SetPicture(there ? page.pictures[number] : "");
  }
}

void IntStrategyGuide::Enlarge(size_t number) const {
  PlayAudio(sfx, "aud_bonus_click");
  // Within bounds, because FillPage turns off the holders beyond the page's pictures. The path is
  // copied into the callback, which then doesn't depend on the page.
  const std::string picture = book_->pages[static_cast<size_t>(page_) - 1].pictures[number];
  WindowShow({.name = WINDOW,
              .open = [picture] { Object("spr_int_strategy_guide_image").SetPicture(picture); },
              .from = Object("obj_" + Holder(number)).FieldPosition()});
}

}  // namespace

void StrategyGuideShow() { Tell(&IntStrategyGuide::Show); }
void StrategyGuideHide() { Tell(&IntStrategyGuide::Hide); }

}  // namespace interface
