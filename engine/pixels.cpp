/*
 * Mixes one row of pixels into another in one of three ways, chosen by the tint: added as light,
 * laid over unchanged, or laid over after multiplying. Each way is a small function on 16-bit
 * lanes, and a common loop feeds it four pixels at a time.
 */
#include "engine/pixels.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// The product of two shares of 255, rounded.
Lanes Times(Lanes a, Lanes b) {
  // The most is 255 * 255 + 128 = 65153, and 65407 after the second addition, so 16 bits suffice.
  const Lanes product = a * b + 128;
  return (product + (product >> 8)) >> 8;
}

// No colour above may exceed its alpha, or the sum could pass 255 and Pack would cut it. Colour
// and alpha 128 over 200 give 128 + 100 = 228.
Lanes Over(Lanes below, Lanes above) {
  const Lanes alpha = __builtin_shufflevector(above, above, 3, 3, 3, 3, 7, 7, 7, 7);
  return above + Times(below, 255 - alpha);
}
Lanes Plus(Lanes below, Lanes above) {
  const Lanes sum = below + above;
  return sum > 255 ? Lanes{} + 255 : sum;
}

// `mix` works on two pixels.
template <class Mixed>
void MixRow(Uint32* below, const Uint32* above, int count, const Mixed& mixed) {
  const auto four = [&](Uint32* under, const Uint32* over) {
    const Bytes a = Load(under), b = Load(over);
    Store(under, Pack(mixed(First(a), First(b)), mixed(Second(a), Second(b))));
  };
  for (; count >= 4; count -= 4, below += 4, above += 4) four(below, above);
  if (count == 0) return;
  const size_t bytes = static_cast<size_t>(count) * sizeof(Uint32);
  // The last one to three pixels go through copies, so nothing beyond the row is touched.
  Uint32 under[4]{}, over[4]{};
  std::memcpy(under, below, bytes);
  std::memcpy(over, above, bytes);
  four(under, over);
  std::memcpy(below, under, bytes);
}

}  // namespace

// Colours are multiplied with alpha here too: 0.5 at alpha 0.5 is 0.25 * 255, rounded to 64.
Mix::Mix(const Tint& tint) : additive(tint.additive) {
  const auto share = [&](double level) {
    return static_cast<uint16_t>(std::lround(std::clamp(level * tint.alpha, 0., 1.) * 255));
  };
  factors = {share(tint.color.b), share(tint.color.g), share(tint.color.r), share(1)};
}

void BlendRow(Uint32* below, const Uint32* above, int count, const Mix& mix) {
  const auto [b, g, r, a] = mix.factors;
  const Lanes factors{b, g, r, a, b, g, r, a};
  if (mix.additive) {
    MixRow(below, above, count, [&](Lanes under, Lanes over) { return Plus(under, Times(over, factors)); });
  } else if ((b & g & r & a) == 255) {
    MixRow(below, above, count, [](Lanes under, Lanes over) { return Over(under, over); });
  } else {
    MixRow(below, above, count, [&](Lanes under, Lanes over) { return Over(under, Times(over, factors)); });
  }
}

}  // namespace engine
