/*
 * Runs a phone call from the first ring to the talk. An incoming call rings and goes straight to
 * the talk once answered; a call the player must make first brings up the big phone with its
 * numbers, and the right one leads to the same talk. The call is kept in call_ throughout, and an
 * empty contact in it marks the incoming kind.
 */
#include "game/interface/int_button_phone/int_button_phone.h"

#include <algorithm>

#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/motion.h"
#include "game/shared/interface/widget.h"
#include "game/shared/mod_common/audio.h"

namespace interface {

using namespace engine;
using common::PlayAudio, common::sfx, common::StopAudio;

namespace {

constexpr double SHOW_ANIM_TIME = 0.6, SLIDE = 0.3;
constexpr Vec BIGPHONE_ANIM_COORD_START{-300, 800}, BIGPHONE_ANIM_COORD_END{-441, 208};
constexpr const char* CONTACTS[] = {"police", "hospital", "store", "home"};
constexpr const char *RINGS = "aud_call_mobilephone", *WAITS = "level3/aud_call_ready";

// Nothing else can be pressed during a call.
class IntButtonPhone : public Widget {
 public:
  static constexpr WidgetId ID = InterfaceWidget_Phone;

  void Init() override {
    Object("obj_int_button_phone_answer").OnPress([this] { Answer(); });
    int place = 0;
    for (const std::string contact : CONTACTS) {
      // Lines count from 1 in the order of CONTACTS. TakeUp relies on the same order when it
      // switches them on.
      const Object area = Line(++place);
      Hover(area, "spr_int_button_phone_big_" + contact + "_focus");
      area.OnPress([=, this] { Choose(contact); });
    }
  }

  void Ring(const PhoneCall& call) {
    call_ = call;
    // The root takes input from here until Talk, which is what blocks the rest of the screen.
    Root().SetInput(true);
    ShowLook(call.contact.empty() ? "anm_int_button_phone" : "anm_int_button_phone_self");
    PlayAudio(sfx, call.contact.empty() ? RINGS : WAITS, true);
    // The phone can be answered once it has slid in, not on the way.
    Small().Show([] { Object("obj_int_button_phone_answer").SetInput(true); });
  }

 private:
  static Object Line(int place) { return "obj_int_button_phone_big_contact_" + std::to_string(place); }
  static Panel Small() { return {.body = "obj_int_button_phone", .seconds = SHOW_ANIM_TIME}; }

  static void ShowLook(const std::string& shown) {
    for (const char* look : {"spr_int_button_phone_no_active", "anm_int_button_phone", "anm_int_button_phone_self"}) {
      Object(look).SetAlpha(look == shown ? 1 : 0);
    }
  }

  void Answer() {
    StopAudio(RINGS, 0.5);
    StopAudio(WAITS, 1);
    BBTHide();
    ShowLook("spr_int_button_phone_no_active");
    // Off before the phone slides away, so a second press can't answer the same call again.
    Object("obj_int_button_phone_answer").SetInput(false);
    Small().Hide();
    call_.contact.empty() ? Talk() : TakeUp();
  }

  void Talk() {
    // Gives the screen back before the talk starts.
    Root().SetInput(false);
    PlayAudio(sfx, "aud_call_get");
    call_.talk();
  }

  // ---- the phone in the hand, with its list of numbers

  void TakeUp() {
    for (size_t i = 0; i < std::size(CONTACTS); ++i) {
      // The number to call is listed even if the caller left it out of contacts; otherwise the
      // player could not go on.
      const bool known = CONTACTS[i] == call_.contact || std::ranges::count(call_.contacts, CONTACTS[i]);
      Line(static_cast<int>(i) + 1).SetOn(known);
    }
    PlayAudio(sfx, "level3/aud_take_phone");
    Slide(BIGPHONE_ANIM_COORD_START, BIGPHONE_ANIM_COORD_END, {});
  }

  static void Slide(Vec from, Vec to, const Callback& end) {
    Lock(SLIDE);
    Object("obj_int_button_phone_big").SetOn(true).SetAlpha(1).SetPosition(from).MoveTo(to, SLIDE, Linear, end);
  }

  void Choose(const std::string& contact) {
    // A wrong number brings a remark, such as "bbt_int_button_phone_store", and leaves the list
    // open for another try.
    if (contact != call_.contact) return BBTShow("bbt_int_button_phone_" + contact);
    BBTHide();
    // The talk waits until the phone has slid back the way it came.
    Slide(BIGPHONE_ANIM_COORD_END, BIGPHONE_ANIM_COORD_START, [this] {
      Object("obj_int_button_phone_big").SetOn(false);
      Talk();
    });
  }

  PhoneCall call_;
};
REGISTER_WIDGET(IntButtonPhone);

}  // namespace

void PhoneRing(const PhoneCall& call) { Bring(&IntButtonPhone::Ring, call); }

}  // namespace interface
