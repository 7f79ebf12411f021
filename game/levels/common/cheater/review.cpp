/*
 * Puts marks with written notes on a held picture of the game and saves it as a screenshot. Toggle
 * opens the field and closes it; in between, a press on it while no note is open makes a link, a
 * mark, a paper and a text under one number. EndNote closes the open note, and dragging a mark or
 * paper draws its link anew. Parts are found again by name and number.
 */
#include "game/levels/common/cheater/review.h"

#include <cmath>
#include <utility>

#include "engine/platform.h"

namespace cheater {

using namespace engine;

namespace {

constexpr const char *LEVEL = "jorv_level", *TEMPLATE = "cheater_default_review_field",
                     *LABEL = "txt_cheater_review_field";
constexpr double ABOVE_ALL = 2000, NOTE_AWAY = 186, MARK_SIDE = 32, NOTE_SIDE = 150, LINK_LENGTH = 24, LOOK = .05;

std::string TypeOf(const std::string& kind) { return kind == "text" ? "ted_" : kind == "link" ? "grd_" : "spr_"; }

}  // namespace

Object Review::Part(const std::string& kind, const std::string& number) const {
  return TypeOf(kind) + TEMPLATE + "_" + kind + number;
}

Object Review::Add(const std::string& kind, Vec place) {
  // Mark raises marks_ first, as the suffix comes from it and Part later builds the same name.
  return Object(TypeOf(kind) + TEMPLATE + "_" + kind).Clone(std::to_string(marks_), field_).SetPosition(place);
}

void Review::Toggle() {
  if (!IsOn()) {
    Object(LEVEL).SetActive(false);
    field_ = Object(std::string("obj_") + TEMPLATE).Clone("_now", Stage()).SetOn(true).SetZ(ABOVE_ALL);
    field_.OnPress([this] { Mark(); });
    const Object label(LABEL);
    label.Attach(field_);
    label.SetVisible(true).AnimateLoop(Prop::Alpha, {{0, SlowBoth, .5}, {1.5, SlowBoth, 1}, {3, SlowBoth, .5}});
    return;
  }
  // The order counts: an empty note is removed before the picture is taken, and the label leaves
  // the field before that is deleted, as the next review attaches it again.
  EndNote();
  platform::SaveScreenshot("review");
  Object(LABEL).Detach();
  std::exchange(field_, Object()).Delete();
  Object(LEVEL).SetActive(true);
}

void Review::Mark() {
  if (std::exchange(writing_, true)) return;
  const std::string number = std::to_string(++marks_);
  const Vec place = Pointer();
  // Towards the middle: a press 100 right of the centre puts the note 86 left of it.
  const Vec beside{place.x + (place.x > FIELD.Centre().x ? -NOTE_AWAY : NOTE_AWAY), place.y};
  Add("link", place);
  Add("mark", place).AnimateLoop(Prop::Color, {{0, SlowBoth, 1}, {.3, SlowBoth, .4}, {.6, SlowBoth, 1}});
  const Object back = Add("back", beside), text = Add("text", beside);
  Movable("mark", number);
  Movable("back", number);
  Link(number);
  FitPaper(back, text);
}

void Review::FitPaper(const Object& paper, const Object& text) const {
  if (!writing_) return;
  // The paper counts as 64 high at scale 1, so a text 96 high stretches it to 1.5 and a short one
  // leaves it at 1.
  paper.SetScale(1, std::max(1., text.Drawn().h / (2 * MARK_SIDE)));
  After(
      LOOK, [=, this] { FitPaper(paper, text); }, field_);
}

void Review::EndNote() {
  // Toggle calls this with no note open, too, and then nothing happens.
  if (!std::exchange(writing_, false)) return;
  const std::string number = std::to_string(marks_);
  const Object text = Part("text", number), mark = Part("mark", number);
  text.SetInput(false);
  mark.StopAnimation(Prop::Color).SetColor({1, 0, 0});
  if (!text.Text().empty()) return;
  for (const char* kind : {"text", "mark", "back", "link"}) Part(kind, number).Delete();
}

void Review::Movable(const std::string& kind, const std::string& number) {
  const Object object = Part(kind, number);
  object.SetDrag(Drag::Report).OnDragStart([=, this] { dragged_ = object; });
  object.OnDrag([=, this] {
    object.SetPosition(Pointer());
    if (kind == "back") Part("text", number).SetPosition(Pointer());
    Link(number);
  });
  object.OnDrop([this] { dragged_ = {}; });
}

void Review::Resize(double by) const {
  if (dragged_.Name().find("_mark") != std::string::npos) dragged_.SetScale(dragged_.ScaleX() + by);
}

// From the side of the mark that faces the note to the side of the note that faces the mark.
void Review::Link(const std::string& number) const {
  const Object mark = Part("mark", number), note = Part("back", number), link = Part("link", number);
  const Vec way = note.Position() - mark.Position();
  // The longer way decides which sides are joined. With the mark at 0, 0 and the note at 186, 0,
  // both at scale 1, the link goes from 32 to 36, so its centre is 34 and its scale 4 / 24.
  const bool beside = std::abs(way.x) >= std::abs(way.y);
  const double side = (beside ? way.x : way.y) < 0 ? -1 : 1;
  const double fromMark = side * MARK_SIDE * mark.ScaleX(),
               fromNote = -side * (beside ? NOTE_SIDE : MARK_SIDE * note.ScaleY());
  const Vec from = mark.Position() + (beside ? Vec{fromMark, 0} : Vec{0, fromMark}),
            to = note.Position() + (beside ? Vec{fromNote, 0} : Vec{0, fromNote}), line = to - from;
  link.SetPosition((from + to) * .5).SetAngle(-std::atan2(line.y, line.x));
  link.SetScale(std::hypot(line.x, line.y) / LINK_LENGTH, 1);
}

}  // namespace cheater
