// The photo kitchen: four torn photos under ice, as far as their fragments were found, and a jar with three cookies.
#include <algorithm>
#include <string>

#include "game/levels/common/mod_common_impl/collectibles.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/levels/menu/bonus_room.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/save.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

constexpr int PHOTOS = 4, COOKIES = 3;
constexpr engine::Vec ABOVE_REMARKS{512, 314};  // the middle of a large photo
constexpr int LAST_FRAME = 200;                 // and beyond: an animation stays on its last picture

Object Cookie(int number) { return "anm_collectibles2_cookies_" + std::to_string(number); }

}  // namespace

class PhotoKitchen : public BonusRoom {
 public:
  PhotoKitchen() : BonusRoom({.ambience = "aud_collectibles_2_env", .backdrop = "spr_collectibles2_big_back"}) {}

  void Init() override {
    BonusRoom::Init();
    Object("spr_collectibles2_light").AnimateLoop(Prop::Alpha, {{0, 0, .5}, {1.5, 0, 1}, {3, 0, .5}});
    const Object exit("obj_collectibles2_btn_exit");
    interface::HoverButton(exit, false);
    exit.OnPress([this] { Leave(); });
    for (int photo = 1; photo <= PHOTOS; ++photo) {
      const std::string number = std::to_string(photo);
      const Object whole("obj_collectibles2_photo_" + number);
      HandCursor(whole, CURSOR_LOUPE);
      whole.OnPress([=, this] { LookAt(number); });
    }
    HandCursor("obj_collectibles2_clk_cookies");
    Object("obj_collectibles2_clk_cookies").OnPress([this] { TakeCookie(); });
  }

  void PreOpen() override {
    BonusRoom::PreOpen();
    NextCookie() = std::clamp(NextCookie(), 1, COOKIES + 1);
    for (int cookie = 1; cookie < NextCookie(); ++cookie) Cookie(cookie).SetFrame(LAST_FRAME);
    CloseEmptyJar();
    for (int photo = 1; photo <= PHOTOS; ++photo) ShowPhoto(std::to_string(photo));
  }

 private:
  // As far as its fragments were found. A whole one can be looked at.
  void ShowPhoto(const std::string& photo) {
    int found = 0;
    for (int fragment = 1; fragment <= common_impl::FRAGMENTS; ++fragment) {
      const std::string number = photo + "_" + std::to_string(fragment);
      if (!common_impl::IsGetCollect("get_collect_2_" + number)) continue;
      Object("spr_collectibles2_puzzle_part_" + number).SetVisible(true);
      ++found;
    }
    Object("obj_collectibles2_photo_" + photo).SetInput(found == common_impl::FRAGMENTS);
  }

  void LookAt(const std::string& photo) {
    Enlarge("obj_collectibles2_photo_" + photo, "obj_collectibles2_big_photo_" + photo, ABOVE_REMARKS);
    if (HelpOn(&GamemodeCustom::text)) common_impl::Speak("bbt_collectibles2_photo_" + photo);
  }

  static int& NextCookie() { return Saved().collectibles2.cookies; }
  static void CloseEmptyJar() { Object("obj_collectibles2_clk_cookies").SetInput(NextCookie() <= COOKIES); }

  void TakeCookie() {
    PlayAudio(sfx, "aud_collectibles_2_cookie");
    common_impl::ShowBbt("bbt_collectibles_2_cookies");
    // It is eaten, whatever the player does until it is seen.
    const Object cookie = Cookie(NextCookie()++);
    cookie.Play("DoAnim", [lock = interface::LockShow()] { CloseEmptyJar(); });
  }
};
REGISTER_MODULE(PhotoKitchen, "assets/levels/menu/rm_collectibles2/mod_collectibles2", "rm_collectibles2");

}  // namespace menu
