#include "game/levels/common/mod_common_impl/remarks.h"

#include <string>

#include "game/interface/int_blackbartext/int_blackbartext.h"
#include "game/shared/mod_common/audio.h"
#include "game/shared/mod_common/chance.h"
#include "game/shared/mod_common/mode.h"
#include "game/shared/mod_common/texts.h"

namespace common_impl {

using namespace common;

namespace {

// The variant after `last`, or by chance another one. `last` is 0 before the first.
int NextVariant(int last, int count, bool random) {
  if (!random) return last % count + 1;
  if (last == 0) return Random(1, count);
  const int other = Random(1, count - 1);
  return other < last ? other : other + 1;
}

}  // namespace

void ShowBbt(std::string_view text, int count, bool random) {
  if (!HelpOn(&GamemodeCustom::text)) return;
  std::string id(text);
  if (count > 1) {
    int& variant = Saved().bbt[id];
    variant = NextVariant(variant, count, random);
    id += "_" + std::to_string(variant);
  }
  interface::BBTShow(StoryText(id));
}

void WrongApply() {
  constexpr int REMARKS = 4;
  int& variant = Saved().bbt["bbt_wrongapply"];
  variant = NextVariant(variant, REMARKS, true);
  interface::BBTShow("bbt_wrongapply_" + std::to_string(variant));
  PlayWrongApply();
}

void PlayWrongApply() { PlayAudio(sfx, "common/audio/aud_wrongapply" + std::to_string(Random(1, 3))); }

}  // namespace common_impl
