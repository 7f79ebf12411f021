// Three hands that a press turns by a quarter: all must point up.
#include "game/levels/common/mod_common_impl/puzzle.h"
#include "game/shared/mod_common/events.h"
#include "game/shared/mod_common/rooms.h"
#include "game/shared/mod_room/mod_room.h"

using namespace common;

namespace {

using common_impl::MiniGameHide;
using common_impl::MiniGameShow;

class Clock : public room::Room {
 public:
  void Init() override {
    for (int hand = 0; hand < HANDS; ++hand) {
      Hand(hand).OnPress([=, this] {
        turns_[hand] = (turns_[hand] + 1) % 4;
        Store();
        if (turns_ == std::vector<int>(HANDS)) Win();
      });
    }
  }
  void Open() override {
    if (!IsEventDone("win_clock")) MiniGameShow();
    turns_ = Event("win_clock").own.Get("turns", START);
    Draw();
  }
  void PreClose() override { MiniGameHide(); }
  void Reset(std::string_view) override {
    turns_ = START;
    Store();
  }
  void Skip(std::string_view) override {
    turns_.assign(HANDS, 0);
    Store();
    Win();
  }

 private:
  static constexpr int HANDS = 3;
  static inline const std::vector<int> START{1, 2, 3};

  static engine::Object Hand(int hand) { return "spr_clock_hand_" + std::to_string(hand + 1); }

  void Store() {
    Event("win_clock").own.Set("turns", turns_);
    Draw();
  }
  void Draw() const {
    for (int hand = 0; hand < HANDS; ++hand) Hand(hand).SetAngle(-turns_[hand] * 1.5708);
  }
  void Win() {
    MiniGameHide();
    SetEventDone("win_clock");
    CallEventHandler("win_clock");
    GotoRoom("rm_hall");
  }

  std::vector<int> turns_ = START;
};
REGISTER_MODULE(Clock, "assets/levels/testchapter/mg_clock/mod_clock", "mg_clock");

}  // namespace
