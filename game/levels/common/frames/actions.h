// What is seen when something is done: things that fade, move and play, together or in turn.
//   Run(InTurn({Sound("aud_key"), FadeIn({"spr_key"}), Play("anm_door")}), [] { ... });
// No press reaches the scene while an action runs, unless it only answers one (Aside). It takes its time and ends,
// whatever becomes of its things: they may be deleted, take up another movement, or lie in a room that is covered or
// left. What only goes on while it is seen is no action: play the object itself.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/object.h"

namespace common_impl {

using Names = std::vector<std::string>;

// Most are made by the functions below; one of its own calls `end` when it has been seen. An empty one ends at once.
struct Action {
  std::function<void(engine::Callback end)> start = {};
  // What is gone and what is there from then on. The row that shows it sees to it, also after a load.
  Names gone = {}, stays = {};

  void operator()(engine::Callback end) const { start ? start(std::move(end)) : end(); }
  explicit operator bool() const { return !!start; }
  void Settle() const;
};

// What is different from then on. `also` is for all that names can't say.
struct Changes {
  Names gone = {}, hidden = {}, shown = {};
  Names played = {};   // animations, which stand as they do at their end
  Names enabled = {};  // takes presses, and is shown unless it stands in `hidden`, too
  engine::Callback also = {};
  void operator()() const;
};

Action FadeIn(Names objects, double seconds = 0.3);
Action FadeOut(Names objects, double seconds = 0.3);
Action Change(const Names& from, const Names& to, double seconds = 0.3);  // one fades into the other
Action Play(std::string animation, std::string sequence = "DoAnim");
Action PlayAndHide(const std::string& animation);                      // until the next time
Action PlayInstead(const Names& still, const std::string& animation);  // in the place of what stood still
Action Rattle(const Names& still, const std::string& animation);       // and then it stands still again
// For the `show` of a row: when its step is done the animation is gone for good, and so is what stood still.
Action PlayOnce(const std::string& animation);
Action PlayOnce(const Names& still, const std::string& animation);
// The same for one thing that gives way to another for good: a lid, an open box.
Action ChangeOnce(const Names& from, const Names& to, double seconds = 0.3);
// Along keys of time, easing and value; the thing stays where the last one leaves it.
Action Move(std::string object, engine::Prop property, std::vector<engine::Key> keys);
// There and back, for a thing that doesn't give way: its y, or another property, by `way`.
Action Nudge(std::string object, double way, double seconds = 0.6, engine::Prop property = engine::Prop::Y);
Action Sound(std::string path);
Action Wait(double seconds);
Action Do(std::function<void()> code);
Action Now(Changes changes);                       // Now({.hidden = {lid}})
Action Choose(std::function<Action()> whatToSee);  // asked when it begins, for what depends on how things stand then

Action Together(std::vector<Action> actions);  // ends with the last
Action InTurn(std::vector<Action> actions);

void Run(const Action& action, engine::Callback end = {});
// What only answers a press, while the player goes on. One of that name that is still seen doesn't begin again, and
// what Run shows waits until all have ended, for it may change the same things.
void Aside(const std::string& name, const Action& action);

// The same without being seen to change: for what was done earlier.
void Delete(const Names& objects);
void Enable(const Names& objects);           // active and taking presses, with their sparkles
void Show(const Names& objects);             // alpha 1
void Hide(const Names& objects);             // alpha 0
void ShowEnd(const std::string& animation);  // as it stands when it has played

// Lamps that breathe for as long as the chapter runs: from one alpha to another and back.
void Glow(const Names& lamps, double from, double to, double seconds);

}  // namespace common_impl
