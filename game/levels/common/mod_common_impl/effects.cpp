/*
 * Plays the two ways a thing is seen to go, a fading copy with sparks and a spark that flies to a
 * place, both on clones in the top widget, so that the thing itself is free at once.
 */
#include "game/levels/common/mod_common_impl/effects.h"

#include <string>

#include "game/shared/interface/flight.h"
#include "game/shared/interface/mod_interface.h"
#include "game/shared/mod_common/audio.h"

namespace common_impl {

using namespace common;
using namespace engine;

namespace {

const char *const TOP = interface::InterfaceWidget_Top_Name, *const SPARK = "anm_int_effects_flight";

// A copy above everything, so that the thing can go while it is still seen to go.
Object CopyOf(const Object& thing) {
  const Object copy = thing.Clone("_effect");
  interface::Lift(copy);
  return copy;
}

void FadeOut(const Object& copy, double seconds, const Callback& end) {
  copy.SetAlpha(1).AnimateTo(Prop::Alpha, 0, seconds, Linear, [=] {
    // The callback comes first, because it deletes the sparks, which use this copy as their mask.
    end();
    copy.Delete();
  });
}

}  // namespace

void PlayEffectHO(Object object, Callback end, double seconds) {
  const RunAs level(nullptr);
  if (object.Name().find("collect_2") != std::string::npos) PlayAudio(sfx, "aud_paper_close");
  // Cloned before the original is hidden, so the copy starts out visible.
  const Object copy = CopyOf(object);
  object.SetInput(false).SetVisible(false);
  const Object sparks = Object("pfx_effect_ho").Clone("_" + object.Name(), TOP);
  sparks.SetPosition(copy.Position()).SetZ(10).SetOn(true).SetAdditive(true).SetMask(copy);
  FadeOut(copy, seconds, [=] {
    end();
    sparks.Delete();
  });
}

void FlySpark(const std::string& thing, Vec to, Callback end) {
  const RunAs level(nullptr);
  const Object spark = Object(SPARK).Clone("_" + thing, TOP);
  spark.SetOn(true).PlayLoop();
  // The start is read once, so the thing may move or go during the flight. The spark is deleted
  // before `end` runs, which leaves its name free for another.
  spark.SetPosition(Object(thing).FieldMiddle()).MoveTo(to, SPARK_TIME, Linear, [=] {
    spark.Delete();
    end();
  });
}

// Builds the name that FlySpark gave its clone, so `thing` must be the same string in both calls.
void StopSpark(const std::string& thing) { Object(SPARK + ("_" + thing)).Delete(); }

}  // namespace common_impl
