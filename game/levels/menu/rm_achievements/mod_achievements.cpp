// The awards in a cabin: each one won lights a candle, opens a cupboard or lifts a cloth.
#include <string>

#include "engine/cursor.h"
#include "game/levels/common/mod_common_impl/awards.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/menu/bonus_room.h"
#include "game/shared/interface/frame.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/save.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Vec;

namespace {

constexpr int AWARDS = 22;
constexpr interface::FrameRules CARD {
  .w = {.border = 100, .min = 380, .max = 580}, .h = {.min = 180, .max = 580}
};
constexpr double TITLE_HEIGHT = 50, GAP = 90, LEFTMOST = 171, FADE = 0.3;

// Badge 7 gives "achievements_award_7"; callers put "spr_" or "obj_" before it and "_big", "_open"
// or "_close" after it.
std::string Award(int badge) { return "achievements_award_" + std::to_string(badge); }

// Beside the award, on the left if there is room.
Vec CardPlace(Vec award, Vec size) {
  // The result is the centre of the card. At a width of 400, an award at x = 700 gets 700 - 200 -
  // 90 = 410; one at 300 would get 10, less than LEFTMOST, so the card goes right, to 590. At a
  // height of 200, an award at y = 500 gets 400, level with the card's lower edge; one at 250
  // would get 150, less than the height, so the card is put at 100, with its top at 0.
  const double left = award.x - size.x / 2 - GAP, above = award.y - size.y / 2;
  return {left < LEFTMOST ? award.x + size.x / 2 + GAP : left, above < size.y ? size.y / 2 : above};
}

}  // namespace

class Achievements : public BonusRoom {
 public:
  Achievements() : BonusRoom({.ambience = "aud_achievements_env", .goodbye = "aud_achievement_zoom_out"}) {}

  void Init() override {
    BonusRoom::Init();
    for (int badge = 1; badge <= AWARDS; ++badge) {
      const Object award("spr_" + Award(badge)), big("spr_" + Award(badge) + "_big");
      award.OnEnter([=] { ShowCard(badge); });
      award.OnLeave([] { HideCard(); });
      // This is the answer of an award not yet won; ShowWon gives the others their own.
      award.OnPress([] { common_impl::AnswerAlike("bbt_achievements_missing"); });
      HandCursor(big, CURSOR_LOUPE);
    }
    for (const Object button : {"obj_achievements_btn_exit", "obj_achievements_btn_close"}) {
      interface::HoverButton(button);
      button.OnPress([this] { Leave(); });
    }
  }

  void PreOpen() override {
    BonusRoom::PreOpen();
    for (int badge = 1; badge <= AWARDS; ++badge) {
      // Awards are kept by name, not by number. They are looked up at each opening, as more may
      // have been won since the last.
      if (Saved().achievements.done.contains(common_impl::GetNameAchiev(badge))) ShowWon(badge);
    }
  }

 private:
  void ShowWon(int badge) {
    const Object award("spr_" + Award(badge));
    award.SetAlpha(1);
    Object("spr_" + Award(badge) + "_close").SetAlpha(0);
    for (const char* kind : {"spr_", "obj_"}) Object(kind + Award(badge) + "_open").SetAlpha(1);
    award.OnPress([=, this] {
      // The pointer is still on the award, so OnLeave hasn't hidden the card yet.
      HideCard();
      const Object big("spr_" + Award(badge) + "_big");
      // Must precede Enlarge, which measures the way from the new parent; {0, 0} is that parent's
      // origin.
      big.Attach("obj_achievements_award_big");
      Enlarge(award, big, {0, 0});
    });
  }
  // Called when the picture has shrunk and is switched off, so the change of parent isn't seen.
  void IsBack(Object big) override { big.Attach("obj_achievements_award_big_hub"); }

  static void ShowCard(int badge) {
    engine::ShowCursor(CURSOR_LOUPE);
    const std::string award = common_impl::GetNameAchiev(badge);
    Object("txt_achievements_window_title").SetText("str_achievements_name_" + award);
    // The text is set first, since its drawn size decides that of the card.
    const engine::Rect text =
        Object("txt_achievements_window").SetText("str_achievements_description_" + award).Drawn();
    Vec size = interface::GetParamsForGrid(CARD, {text.w, text.h});
    // Added after the rules of CARD have been applied, which thus concern the text without its
    // title.
    size.y += TITLE_HEIGHT;
    size = interface::FrameGridSet("achievements_window", size);
    // Set in from the lower corners: on a card of 400 by 300 they stand at x = -181 and 181, both
    // at y = 108.
    Object("spr_achievements_window_decor_left").SetPosition({-size.x / 2 + 19, size.y / 2 - 42});
    Object("spr_achievements_window_decor_right").SetPosition({size.x / 2 - 19, size.y / 2 - 42});
    const Object card("obj_achievements_window");
    card.SetActive(true).SetPosition(CardPlace(Object("spr_" + Award(badge)).Position(), size));
    interface::FadeVisible(card, true, FADE);
  }
  static void HideCard() {
    engine::ShowCursor(CURSOR_DEFAULT);
    interface::FadeVisible("obj_achievements_window", false, FADE);
  }
};
REGISTER_MODULE(Achievements, "assets/levels/menu/rm_achievements/mod_achievements", "rm_achievements");

}  // namespace menu
