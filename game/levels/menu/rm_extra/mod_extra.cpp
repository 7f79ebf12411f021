// The extras, an attic with a projector: pictures, sketches and music to look at, to hear and to keep, the ways to the
// bonus chapter and the secret level, and those to the rooms of what the player has collected.
#include <map>
#include <string>

#include "engine/cursor.h"
#include "engine/platform.h"
#include "game/levels/common/mod_common_impl/remarks.h"
#include "game/shared/interface/int_lock/int_lock.h"
#include "game/shared/interface/motion.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/cursors.h"
#include "game/shared/mod_common/dialogs/dialog.h"
#include "game/shared/mod_common/level.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_common/save.h"
#include "game/shared/mod_room/mod_room.h"

namespace menu {

using namespace common;
using engine::Object;
using engine::Prop;

namespace {

// Runs four screens in one window. screen_ says which one is open and shown_ keeps a number from 1
// for each; Choose and Leaf change them, and Arrange then sets buttons, picture and counter to
// match. Music takes a path of its own: Listen moves the number, the light and the sound without
// Arrange, and Silence undoes what Listen has set going. playing_ is kept apart from the number on
// show, because a piece can stay chosen after it has stopped.
constexpr const char* LAYERS = "assets/levels/menu/rm_extra/layers/";
constexpr double FADE = 0.2, SLIDE = 0.6;
constexpr double TITLE_WIDTH = 330;  // a longer one runs through its window
constexpr int PIECES = 4, PIECES_ON_A_PAGE = 3;
constexpr double ROWS[PIECES_ON_A_PAGE] = {-23, 41, 108};  // of the pieces on a page

// The input changes at once, not at the end of the fade, so a button on its way out takes no more
// presses.
void Offer(const Object& object, bool on) {
  interface::FadeVisible(object, on, FADE);
  object.SetInput(on);
}

// It lies beside what the player may keep, not among the game's sounds.
std::string Track(int piece) { return LAYERS + ("music/track_" + std::to_string(piece)); }

void Notice() { PlayAudio(sfx, "aud_hint_txt_sfx"); }

// The story is chosen before Current() is asked for the mark and the chapter. While gamestart is
// set, the main menu doesn't count this story as won; the credits clear it again.
void Play(Story story) {
  Saved().currentprogress = story;
  Saved().Current().gamestart = true;
  engine::ShowCursor(CURSOR_DEFAULT);
  LevelSwitch(Saved().Current().chapter);
}

}  // namespace

class Extra : public room::Room {
 public:
  std::vector<std::string> Ambience() const override { return {"aud_bonus_env"}; }
  void Init() override {
    // Each name is the end of a button's name and a key in shown_, and the first three are also
    // folders under LAYERS. Renaming one here means renaming all of these.
    for (const std::string screen : {"wallpapers", "conceptart", "music", "bonus_chapter"})
      Button("btn_extra_" + screen, [=, this] { Choose(screen); });
    Button(
        "btn_extra_change_lft", [this] { Leaf(-1); }, "aud_bonus_change");
    Button(
        "btn_extra_change_rgt", [this] { Leaf(1); }, "aud_bonus_change");
    // Leafs forwards like the right arrow. Arrange takes its input away on the music and bonus
    // screens.
    Button(
        "obj_extra_leaf", [this] { Leaf(1); }, "aud_bonus_change");
    common_impl::BindLooks(Root(), common_impl::AnswerAlike);
    Button("btn_extra_save", [this] { AskToSave(); });
    for (int piece = 1; piece <= PIECES; ++piece) {
      const std::string number = std::to_string(piece);
      Button("btn_extra_music_" + number, [=, this] { PressPiece(piece); });
      // The window that long titles run through in Listen. It is 340 wide, a little more than
      // TITLE_WIDTH.
      Object("obj_extra_music_title_" + number).SetCrop({-130, -26, 340, 52});
    }
    Button("spr_extra_play_now", [] { Play(Story::Ext); });
    // gamewin is looked up at the press, so the answer fits the save of that moment.
    Button("btn_extra_secretroom", [] {
      if (Saved().Of(Story::Ext).gamewin) return Play(Story::Scr);
      MessageShow("unlocksecret");
      Notice();
    });
    Way("btn_extra_achievements", "rm_achievements");
    Way("btn_extra_collectibles", "rm_collectibles");
    Way("btn_extra_collectibles_2", "rm_collectibles2");
    Way("btn_extra_mainmenu", "rm_menu");
  }

  void PreOpen() override {
    Object("spr_extra_lamp").AnimateLoop(Prop::Alpha, {{0, 0, 0}, {.5, 0, 1}, {1, 0, 0}});
    Object("anm_extra_menu").PlayLoop();
    // The flag itself serves as the alpha: 1 for a story that was won, 0 for one that wasn't.
    Object("spr_extra_bonus_chapter_open").SetAlpha(Saved().Of(Story::Std).gamewin);
    Object("spr_extra_secretroom_open").SetAlpha(Saved().Of(Story::Ext).gamewin);
    // Only what the screen shows comes with the room.
    for (const Object part : {"obj_extra_music_list", "spr_extra_play_now"}) part.SetAlpha(0);
    // Neither screen_ nor shown_ is reset here, so the room opens on what was last looked at.
    Arrange();
  }

  // Also clears playing_ and turns the stop button back into a play button, so the next visit
  // starts with nothing marked as playing.
  void Close() override { Silence(); }

  bool Back() override {
    GotoRoom("rm_menu");
    return true;
  }

 private:
  static void Button(const Object& button, const engine::Callback& action,
                     const std::string& sound = "aud_bonus_click") {
    interface::HoverButton(button);
    // Captures copies of the sound and the action: both parameters are references, and the
    // temporaries behind them are gone when the button is pressed.
    button.OnPress([=] {
      PlayAudio(sfx, sound);
      action();
    });
  }
  static void Way(const Object& button, const std::string& room) {
    Button(button, [room] { GotoRoom(room); });
  }

  // A press on the open screen changes nothing, and the bonus chapter only gives a message until
  // the Std story is won. In both cases screen_ stays as it was.
  void Choose(const std::string& screen) {
    if (screen == screen_) return;
    if (screen == "bonus_chapter" && !Saved().Of(Story::Std).gamewin) return MessageShow("unlockextra");
    // Who looks at the way to the bonus chapter may go on listening, also on the way back.
    if (screen == "wallpapers" || screen == "conceptart") Silence();
    screen_ = screen;
    Arrange();
  }

  // Works out each control from screen_ alone, so no screen has to undo what the one before it
  // did.
  void Arrange() {
    const bool music = screen_ == "music", bonus = screen_ == "bonus_chapter";
    Offer("obj_extra_music_list", music);
    Offer("spr_extra_play_now", bonus);
    // The bonus screen has nothing to keep, and on iOS music isn't offered for keeping.
    Offer("btn_extra_save", !bonus && !(music && engine::platform::Name() == "ios"));
    interface::FadeVisible("obj_extra_numbers", !bonus, FADE);
    Offer("btn_extra_change_lft", !bonus);
    Offer("btn_extra_change_rgt", !bonus);
    Object("obj_extra_leaf").SetInput(!bonus && !music);
    if (music) {
      interface::FadeVisible("spr_extra_window_picture", false, FADE);
    } else {
      // Picture 3 of the sketches is conceptart/mini/3, a small copy beside the full one that Save
      // takes. The bonus screen has one fixed picture.
      ShowPicture(bonus ? "bonus_level" : screen_ + "/mini/" + std::to_string(shown_[screen_]));
    }
    Count();
  }

  void Count() {
    const bool music = screen_ == "music";
    // Whole division gives the page: pieces 1 to 3 are on page 1, and piece 4 is on page 2, as (4
    // - 1) / 3 + 1 = 2.
    const int shown = shown_[screen_], page = (shown - 1) / PIECES_ON_A_PAGE + 1;
    Object("txt_extra_play_number_1").SetText(std::to_string(shown));
    Object("txt_extra_play_number_2").SetText(std::to_string(CountOf(screen_)));
    if (!music) return;
    for (const int number : {1, 2}) Object("obj_extra_music_list_" + std::to_string(number)).SetOn(number == page);
  }

  // The bonus chapter gets 8 as well, which doesn't show: its counter and arrows are hidden.
  static int CountOf(const std::string& screen) { return screen == "music" ? PIECES : 8; }

  static void ShowPicture(const std::string& name) {
    // Covers the fade out and the fade in, .4 seconds together, so a second press can't start
    // another change halfway.
    interface::Lock(2 * FADE);
    const Object window("spr_extra_window_picture");
    // Made visible first, since the music screen hides the window. The picture is exchanged at
    // alpha 0, where the change can't be seen.
    window.SetVisible(true).AnimateTo(Prop::Alpha, 0, FADE, engine::Linear, [=] {
      window.SetPicture(LAYERS + name);
      window.AnimateTo(Prop::Alpha, 1, FADE);
    });
  }

  void Leaf(int way) {
    // Wraps round at both ends. Back from picture 1 of 8: (1 - 1 - 1 + 8) % 8 + 1 = 8. Without
    // adding count, the remainder would be negative there.
    const int count = CountOf(screen_), next = (shown_[screen_] - 1 + way + count) % count + 1;
    // Leafing through the music also plays it, and Listen stores the number itself.
    if (screen_ == "music") return Listen(next);
    shown_[screen_] = next;
    Arrange();
  }

  // ---- music

  void PressPiece(int piece) {
    // The button of the piece that plays stops it; any other one changes over to its own piece.
    if (piece == playing_) return Silence();
    Listen(piece);
  }

  void Listen(int piece) {
    // Must come before playing_ is overwritten, as it needs the old number to reset that piece's
    // buttons and title.
    Silence();
    playing_ = shown_["music"] = piece;
    Count();
    const std::string number = std::to_string(piece);
    StopAllMus();
    engine::sound::Play(mus, Track(piece), {.loop = true});
    ShowPlaying(number, true);
    const Object light("spr_extra_music_choise_light"), title("txt_extra_music_" + number);
    // The rows repeat on each page: piece 4 has index (4 - 1) % 3 = 0 and so lies at -23, like
    // piece 1.
    light.AnimateTo(Prop::Y, ROWS[(piece - 1) % PIECES_ON_A_PAGE], SLIDE);
    // A title wider than 330 slides from -125 to -400 in 10 seconds, again and again. Silence puts
    // it back to -125.
    if (title.Drawn().w > TITLE_WIDTH) title.AnimateLoop(Prop::X, {{0, 0, -125}, {10, 0, -400}});
  }

  void Silence() {
    // 0 stands for no piece, so Choose, Close and Listen can call this without asking first.
    if (!playing_) return;
    engine::sound::Stop(Track(playing_), .2);
    // Cleared only now, because Stop needed the number to name the track.
    const std::string number = std::to_string(std::exchange(playing_, 0));
    ShowPlaying(number, false);
    Object("txt_extra_music_" + number).StopAnimation(Prop::X).SetX(-125);
  }

  static void ShowPlaying(const std::string& number, bool on) {
    Object("spr_extra_stop_" + number).SetAlpha(on ? 1 : 0);
    Object("spr_extra_play_" + number).SetAlpha(on ? 0 : 1);
  }

  // ---- keeping

  void AskToSave() {
    QuestionShow(
        screen_ == "music" ? "savemusic" : "saveart", [this] { Save(); }, "ok");
    Notice();
  }

  // Pictures are named after their folder and music has a prefix: wallpapers/wallpapers2, but
  // music/soundtrack_2. The latter is not the file that Listen plays, which is music/track_2.
  void Save() {
    const std::string file = screen_ == "music" ? "soundtrack_" : screen_;
    const bool saved =
        engine::platform::CopyToDocuments(LAYERS + screen_ + "/" + file + std::to_string(shown_[screen_]));
    MessageShow(saved ? "extrasaved" : "extranotsaved", {}, false);
  }

  std::string screen_ = "wallpapers";
  // The picture or piece on show, by screen.
  std::map<std::string, int> shown_{{"wallpapers", 1}, {"conceptart", 1}, {"music", 1}, {"bonus_chapter", 1}};
  // 0 when nothing plays, while shown_["music"] keeps the last piece.
  int playing_ = 0;
};
REGISTER_MODULE(Extra, "assets/levels/menu/rm_extra/mod_extra", "rm_extra");

}  // namespace menu
