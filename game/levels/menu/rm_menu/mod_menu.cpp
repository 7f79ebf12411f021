// The main menu: a signpost at the river, and an elf who waits for the player.
#include <numbers>

#include "engine/bus.h"
#include "engine/platform.h"
#include "engine/profiles.h"
#include "engine/settings.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/int_window/int_window.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/menu.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/port.h"
#include "game/shared/mod_common/profile.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

// Binds the buttons once in Init and offers those that have somewhere to go; PreOpen then starts
// the scene afresh at each visit. The gear, the voices, the shadow and the leaflets are loops
// without a central clock: each plays once and starts itself again through a timer of its own.
// Open comes last and tells of a newly unlocked story. Presses on the boards go through Button,
// which gives them their sound, their movement and a short lock.
constexpr double TAP = 0.2;         // a pressed board gives way for so long
constexpr double VOICE_PAUSE = 28;  // between two sighs of the wind
constexpr const char* GEAR_PAGES[] = {"support", "forum", "terms", "privacy"};

// What leads nowhere isn't there.
void Offer(const Object& button, bool on) { button.SetOn(on).SetAlpha(on ? 1 : 0); }

// Steps on by 1 or 2 among three voices, so none comes twice running: after 1 comes 1 % 3 + 1 = 2
// or 2 % 3 + 1 = 3. From the initial 0 it gives 1 or 2.
int NextVoice(int last) { return (last + Random(1, 2) - 1) % 3 + 1; }

}  // namespace

class MainMenu : public room::Room {
 public:
  std::vector<std::string> Ambience() const override { return {"aud_menu_env"}; }
  void Init() override {
    RestWhenReduced(Name(), {"obj_menu_anim", "anm_menu_back_sky", "anm_menu_snow", "anm_menu_add_lightning",
                             "anm_menu_object", "anm_menu_pfx", "anm_menu_lightbulb"});
    // Sent whenever a player's save has been read.
    engine::Subscribe<GameModeChanged>([this](const auto&) { Greet(); });
    Button("menu_but_play", MenuPlay);
    Button("menu_but_profile", MenuProfile);
    Button("menu_but_options", MenuOptions);
    Button("menu_but_credits", MenuCredits);
    Button("menu_but_quit", MenuQuit);
    Offer("menu_but_quit", port::IsPC());  // a phone has a key for it
    Way("menu_but_extra", "rm_extra");
    Way("menu_but_sequel", "rm_sequel");
    // Has to follow Way, which offers the button whenever the room is found.
    Offer("menu_but_sequel", false);  // until a phone says otherwise
    Page("moregames");
    bool gear = false;
    // |= calls Page for each name even when gear is already true. A short-circuiting || would
    // leave the later buttons unbound, and those without an address on show.
    for (const char* page : GEAR_PAGES) gear |= Page(page);
    // After the loop, since Page offers the button if it has an address.
    if (engine::platform::Name() == "android") Offer("menu_but_forum", false);
    Offer("menu_but_gear", gear);
    Button("menu_but_gear", [this] { ShowGearMenu(true); });
    Button("spr_menu_but_back_button", [this] { ShowGearMenu(false); });
    HandCursor("spr_menu_man", CURSOR_LOUPE);
    // The ground is measured once, while he stands still. Read at each press, it could be taken in
    // the middle of a hop, and he would climb higher and higher.
    Object("spr_menu_man").OnPress([ground = Object("spr_menu_man").Position().y] { Hop(ground); });
  }

  void PreOpen() override {
    if (!port::IsPC()) GreetPhone();
    Greet();
    ShowGearMenu(false);
    TurnGear();
    PlayAudio(mus, "aud_maintheme_mus", true);
    Speak();
    Shadow();
    Leaflet("1", .1);
    Leaflet("2", .7);
  }

  void Open() override {
    StartChecks();
    // News that finds a window open isn't lost: its flag is set only when it is told, so it comes
    // at a later opening.
    if (interface::WindowOnTop().empty()) TellOfUnlocked();
  }

  void PreClose() override {
    // The gear is either turning or resting on its timer, so both have to be stopped to end its
    // loop.
    Object("spr_menu_but_gear").StopAnimation(Prop::Angle);
    Object("tmr_gear").StopTimer();
    Object("tmr_menu_sneakpeak").StopTimer();
  }
  void Close() override { StopAllVoc(); }

  bool Back() override {
    // With the gear menu shut, false leaves the key to the caller.
    if (!gearMenu_) return false;
    ShowGearMenu(false);
    return true;
  }

 private:
  void Button(const Object& button, std::function<void()> action) {
    interface::HoverButton(button);
    button.OnPress([=] {
      PlayAudio(sfx, "aud_click_menu");
      // Swells to 1.08 within .1 seconds and is back at 1 after .2, which is also how long the
      // lock lasts.
      button.Animate(engine::Prop::Scale,
                     {{0, engine::SlowEnd, 1}, {TAP / 2, engine::SlowEnd, 1.08}, {TAP, engine::SlowStart, 1}});
      interface::Lock(TAP);  // from the back key, too
      port::TapDown(TAP, action);
    });
  }

  void Way(const Object& button, const std::string& room) {
    // A room that isn't built in has no module, and its button isn't offered.
    Offer(button, engine::FindModule(room) != nullptr);
    Button(button, [room] { GotoRoom(room, false); });
  }
  // Tells whether the page has an address, from which Init learns if the gear menu has anything to
  // show.
  bool Page(const std::string& name) {
    const Object button("menu_but_" + name);
    const std::string address = engine::ConfigText("pages", name);
    Offer(button, !address.empty());
    Button(button, [address] { engine::platform::OpenPage(address); });
    return !address.empty();
  }

  void GreetPhone() {
    engine::platform::Service("usage_event", "2");
    if (engine::platform::Name() != "android") {
      Object("tmr_menu_performance").StartTimer(.5, [] { engine::platform::Service("performance_warning", "1"); });
    }
    OfferSequel();
  }

  // To phones that are connected, until the player has rated the game.
  void OfferSequel() {
    // Only "1" counts as rated and only "0" as offline; any other answer leaves the offer
    // standing.
    const bool rated = engine::platform::Service("rated") == "1", online = engine::platform::Service("internet") != "0";
    Offer("menu_but_sequel", engine::FindModule("rm_sequel") && !rated && online);
    // Asks again every half second, so the button follows the connection while the menu is open.
    // It stops once the game is rated, or in PreClose.
    if (!rated) Object("tmr_menu_sneakpeak").StartTimer(.5, [this] { OfferSequel(); });
  }

  void ShowGearMenu(bool on) {
    gearMenu_ = on;
    Offer("menu_port_hub_sub_menu", on);
  }

  // An eighth of the way round, a rest, and on.
  void TurnGear() {
    const Object gear("spr_menu_but_gear");
    // Starts from the present angle, so a turn broken off by PreClose goes on from where it
    // stopped. Eight steps of 1 second and a rest of .5 make a full round in 12 seconds.
    gear.AnimateTo(Prop::Angle, gear.Angle() + std::numbers::pi / 4, 1, engine::Linear,
                   [this] { Object("tmr_gear").StartTimer(.5, [this] { TurnGear(); }); });
  }

  // Called on opening and again whenever a save has been read, as the player may have changed.
  // Without a player the line is emptied.
  void Greet() {
    const std::string& player = engine::profiles::Current();
    Object("txt_menu_profile").SetText(player.empty() ? "" : "str_menu_greeting", {player});
  }

  // The elf is glad of company.
  static void Hop(double ground) {
    PlayAudio(sfx, "aud_menu_elf");
    // Both get the same heights, so the bulb goes along: 40 up in .18 seconds and down again by
    // .36.
    for (const Object part : {"spr_menu_man", "anm_menu_lightbulb"}) {
      part.Animate(
          Prop::Y,
          {{0, engine::Linear, ground}, {.18, engine::SlowEnd, ground - 40}, {.36, engine::SlowStart, ground}});
    }
  }

  // Something walks along the far bank, now and then.
  void Shadow() {
    // The 10 seconds begin when the animation has ended.
    Object("anm_menu_dark").Play("DoAnim", [this] { Object("tmr_menu_anim").StartTimer(10, [this] { Shadow(); }); });
  }

  void Leaflet(const std::string& number, double delay) {
    // The delay comes before each run, not just the first.
    Object("tmr_menu_leaflet_" + number).StartTimer(delay, [=, this] {
      Object("anm_menu_leaflet_" + number).Play("DoAnim", [=, this] { Leaflet(number, delay); });
    });
  }

  void Speak() {
    voice_ = NextVoice(voice_);
    PlayAudio(voc, "aud_menu_voice_" + std::to_string(voice_) + "_voc");
    // Counts from the start of one voice to the start of the next, not from its end.
    Object("tmr_menu_voc").StartTimer(VOICE_PAUSE, [this] { Speak(); });
  }

  // A story that was won opens the next one. Each news is told once, and one at a time.
  void TellOfUnlocked() {
    // Won and not begun again: a new start of the same story sets gamestart.
    const auto won = [](Story story) { return Saved().Of(story).gamewin && !Saved().Of(story).gamestart; };
    // && asks for the win first, so the flag isn't used up by a story still unfinished. If both
    // stories are won, the second news waits for the next opening.
    if (won(Story::Std) && !std::exchange(Saved().bonusunlock, true)) {
      MessageShow("bonusunlock");
    } else if (won(Story::Ext) && !std::exchange(Saved().secretunlock, true)) {
      MessageShow("secretunlock");
    } else {
      // Nothing was told and no flag has changed, so there is nothing to save.
      return;
    }
    SaveProfiles();
  }

  int voice_ = 0;
  bool gearMenu_ = false;
};
REGISTER_MODULE(MainMenu, "assets/levels/menu/rm_menu/mod_menu", "rm_menu");

}  // namespace menu
