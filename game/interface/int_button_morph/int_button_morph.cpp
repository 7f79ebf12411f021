/*
 * Shows a count on a toast as two digits that roll up from the number before. Show sets the old
 * number and slides the toast in; Arrived then rolls the digits to the count kept in count_.
 */
#include "game/interface/int_button_morph/int_button_morph.h"

#include "game/interface/common/toast.h"

namespace interface {

using namespace engine;

namespace {

constexpr double ROLL = 0.4, PITCH = 70;  // of the digits on their wheel

Object Units() { return "txt_int_button_morph_num_coins_unit"; }
Object Tens() { return "txt_int_button_morph_num_coins_scores"; }

void Roll(const Object& digit, int to) {
  const std::string next = std::to_string(to);
  if (digit.Text() == next) return;
  // A copy brings the new digit in from above while the old one moves out below. At the end the
  // lasting object takes the new text, goes back to 0 and the copy is deleted, so the next roll
  // finds the same object.
  const Object coming = digit.Clone("_2").SetText(next);
  coming.SetY(-PITCH).AnimateTo(Prop::Y, 0, ROLL);
  digit.AnimateTo(Prop::Y, PITCH, ROLL, Linear, [=] {
    digit.SetText(next).SetY(0);
    coming.Delete();
  });
}

class IntButtonMorph : public Toast {
 public:
  static constexpr WidgetId ID = InterfaceWidget_morph;
  IntButtonMorph() : Toast({.away = -340, .shown = 85}) {}
  void Init() override;
  // It rolls from the number before.
  void ShowThings(int count) { Show("thing", count); }
  void ShowCloths(int count) { Show("cloth", count); }

 private:
  void Show(const std::string& kind, int count);
  void Arrived() override;
  int count_ = 0;
};
REGISTER_WIDGET(IntButtonMorph);

void IntButtonMorph::Init() {
  Toast::Init();
  Object("obj_int_button_morph_button_crop").SetCrop({-53, -29, 106, 50});
}

void IntButtonMorph::Show(const std::string& kind, int count) {
  count_ = count;
  for (const std::string picture : {"thing", "cloth"}) {
    Object("spr_int_button_morph_" + picture).SetVisible(picture == kind);
  }
  // The count must be at least 1. For 20 the wheels start at 1 and 9 and roll to 2 and 0; for 5
  // the units go from 4 to 5 and the tens stay still.
  Units().SetText(std::to_string((count - 1) % 10));
  Tens().SetText(std::to_string((count - 1) / 10));
  SlideIn();
}

void IntButtonMorph::Arrived() {
  Roll(Units(), count_ % 10);
  Roll(Tens(), count_ / 10);
}

}  // namespace

void MorphShow(int count) { Tell(&IntButtonMorph::ShowThings, count); }
void WarmClothShow(int count) { Tell(&IntButtonMorph::ShowCloths, count); }

}  // namespace interface
