/*
 * Draws one frame by walking the node tree from the root, through an SDL renderer or a Painter.
 * DrawScene sets up the shared pen, then DrawNode hands a Look down the tree, so matrix, alpha,
 * color, blending and movement build up from parent to child. DrawOwn chooses how a node's content
 * is drawn, and pictures end in PaintQuad when they have a sheet, otherwise in DrawQuad. The
 * counts of still shapes and the kept texts outlive a frame, so DrawScene has to renew the counts
 * and advance the frame number before anything is drawn.
 */
#include "engine/draw.h"

#include <algorithm>
#include <map>
#include <random>
#include <set>

#include "engine/node.h"
#include "engine/paint.h"
#include "engine/pictures.h"
#include "engine/settings.h"
#include "engine/text.h"

namespace engine {
namespace {

// What a thing inherits from all above it.
struct Look {
  Matrix matrix;
  double alpha = 1;
  Color color;
  bool additive = false;
  // Set while something other than alpha or color is animated here or above. DrawUpright then
  // keeps fractions of pixels instead of rounding.
  bool moves = false;
};

struct Pen {
  SDL_Renderer* renderer = nullptr;  // of the graphics card
  Painter* painter = nullptr;        // without one
  // SetClip keeps this equal to the renderer's own clip. A painter has no such state, so Fill and
  // PaintQuad apply it themselves.
  SDL_Rect clip{};                   // in pixels
  bool wait = false;
};
Pen pen;

// How pictures lay on the screen in the last frame and in this one, without their places, and for how many frames.
std::map<std::string, int> shapesBefore, shapesNow;
// A shape counts as still once it was drawn in more than this many frames in a row, so from the
// eleventh on.
constexpr int STILL = 10;

constexpr Rect WHOLE{0, 0, 1, 1};

SDL_FPoint Point(Vec v) { return {static_cast<float>(v.x), static_cast<float>(v.y)}; }

// Clamping comes first, since a share above 1 would wrap around in a byte. A share of .5 gives
// 127.5 and rounds to 128.
Uint8 Byte(double share) { return static_cast<Uint8>(std::lround(std::clamp(share, 0., 1.) * 255)); }

// The comparisons are strict, so a rectangle that only touches the clip's edge is not seen.
bool Seen(const Rect& r) {
  return r.x < pen.clip.x + pen.clip.w && r.y < pen.clip.y + pen.clip.h && r.x + r.w > pen.clip.x &&
         r.y + r.h > pen.clip.y;
}

SDL_Rect WholePixels(const Rect& r) {
  const int left = static_cast<int>(std::lround(r.x)), top = static_cast<int>(std::lround(r.y));
  return {left, top, static_cast<int>(std::lround(r.x + r.w)) - left, static_cast<int>(std::lround(r.y + r.h)) - top};
}

void SetClip(const SDL_Rect& clip) {
  pen.clip = clip;
  if (pen.renderer) SDL_RenderSetClipRect(pen.renderer, &clip);
}

void Fill(const Rect& pixels, const Tint& tint) {
  SDL_Rect area = WholePixels(pixels);
  // A narrow bar such as the caret could round to no width at all and vanish at small scales.
  area.w = std::max(1, area.w);
  if (pen.painter) {
    if (SDL_IntersectRect(&area, &pen.clip, &area)) pen.painter->Fill(area, tint);
    return;
  }
  SDL_SetRenderDrawBlendMode(pen.renderer, tint.additive ? SDL_BLENDMODE_ADD : SDL_BLENDMODE_BLEND);
  SDL_SetRenderDrawColor(pen.renderer, Byte(tint.color.r), Byte(tint.color.g), Byte(tint.color.b), Byte(tint.alpha));
  SDL_RenderFillRect(pen.renderer, &area);
}

// `area` in the thing's units shows the part `source` of the picture, in shares of its size.
void PaintQuad(const Sheet& picture, const Rect& area, const Rect& source, const Look& look) {
  SDL_Rect clip = pen.clip;
  // The painter is given the whole picture below, so a mere part of it is cut out by narrowing the
  // clip to where that part lands.
  if (source.w < 1 || source.h < 1) {
    const Vec from = look.matrix * Vec{area.x, area.y}, to = look.matrix * Vec{area.x + area.w, area.y + area.h};
    const SDL_Rect part = WholePixels({from.x, from.y, to.x - from.x, to.y - from.y});
    if (!SDL_IntersectRect(&clip, &part, &clip)) return;
  }
  const int width = picture.Pixels().w, height = picture.Pixels().h;
  // Units per picture pixel, then the shift that brings the source's corner to the area's corner.
  // For a picture 30 pixels wide, with its middle third shown from 100 to 120, x is 20 / (1/3) /
  // 30 = 2 and the shift is 100 - 10 * 2 = 80. Pixel 10 then lands on 100 and pixel 20 on 120.
  const double x = area.w / source.w / width, y = area.h / source.h / height;
  const Matrix place{x, 0, 0, y, area.x - source.x * width * x, area.y - source.y * height * y};
  pen.painter->Add(picture, clip, look.matrix * place, {look.color, look.alpha, look.additive});
}

void DrawTurned(SDL_Texture* texture, const std::vector<Vec>& corners, const Rect& source, const Look& look) {
  const SDL_Color color{Byte(look.color.r), Byte(look.color.g), Byte(look.color.b), Byte(look.alpha)};
  // Here the tint travels in the vertices. The texture's own modulation, which DrawUpright may
  // have left set, goes back to neutral.
  SDL_SetTextureColorMod(texture, 255, 255, 255);
  SDL_SetTextureAlphaMod(texture, 255);
  const float u = static_cast<float>(source.x), v = static_cast<float>(source.y),
              u2 = static_cast<float>(source.x + source.w), v2 = static_cast<float>(source.y + source.h);
  const SDL_Vertex vertices[]{{Point(corners[0]), color, {u, v}},
                              {Point(corners[1]), color, {u2, v}},
                              {Point(corners[2]), color, {u2, v2}},
                              {Point(corners[3]), color, {u, v2}}};
  // Two triangles that share the diagonal from corner 0 to corner 2. The corners must therefore go
  // round the quad, not row by row.
  const int order[]{0, 1, 2, 0, 2, 3};
  SDL_RenderGeometry(pen.renderer, texture, vertices, 4, order, 6);
}

void DrawUpright(SDL_Texture* texture, const Rect& area, const Rect& source, const Look& look) {
  SDL_SetTextureColorMod(texture, Byte(look.color.r), Byte(look.color.g), Byte(look.color.b));
  SDL_SetTextureAlphaMod(texture, Byte(look.alpha));
  int width = 0, height = 0;
  SDL_QueryTexture(texture, nullptr, nullptr, &width, &height);
  const SDL_Rect from{static_cast<int>(std::lround(source.x * width)), static_cast<int>(std::lround(source.y * height)),
                      static_cast<int>(std::lround(source.w * width)),
                      static_cast<int>(std::lround(source.h * height))};
  if (look.moves) {  // slow things would jerk from pixel to pixel
    const SDL_FRect to{static_cast<float>(area.x), static_cast<float>(area.y), static_cast<float>(area.w),
                       static_cast<float>(area.h)};
    SDL_RenderCopyF(pen.renderer, texture, &from, &to);
    return;
  }
  // On whole pixels the picture stays sharp.
  SDL_Rect to = WholePixels(area);
  to.w = std::max(1, to.w);
  to.h = std::max(1, to.h);
  // Within one pixel of the source's size the picture is copied at exactly that size, so nothing
  // is resampled. A 64 pixel picture placed from 10.4 to 74.9 rounds to 65 pixels and is drawn 64
  // wide.
  if (std::abs(to.w - from.w) <= 1 && std::abs(to.h - from.h) <= 1) {
    to.w = from.w;
    to.h = from.h;
  }
  SDL_RenderCopy(pen.renderer, texture, &from, &to);
}

void DrawQuad(SDL_Texture* texture, bool opaque, const Rect& area, const Rect& source, const Look& look) {
  const std::vector<Vec> corners = Corners(area, look.matrix);
  const Rect bounds = Bounds(corners);
  if (!Seen(bounds)) return;
  // Adding goes before all else. An opaque picture skips blending only at full alpha, because a
  // faded one must still let the ground through.
  SDL_SetTextureBlendMode(texture, look.additive               ? SDL_BLENDMODE_ADD
                                   : opaque && look.alpha >= 1 ? SDL_BLENDMODE_NONE
                                                               : SDL_BLENDMODE_BLEND);
  const Matrix& m = look.matrix;
  // Mirrored pictures, with a negative a or d, also count as turned: their bounds have lost the
  // direction, while the four corners keep it.
  const bool upright = std::abs(m.b) < 1e-9 && std::abs(m.c) < 1e-9 && m.a > 0 && m.d > 0;
  upright ? DrawUpright(texture, bounds, source, look) : DrawTurned(texture, corners, source, look);
}

void DrawImage(const pictures::Picture& picture, const Rect& area, const Rect& source, const Look& look) {
  if (picture.sheet) return PaintQuad(*picture.sheet, area, source, look);
  DrawQuad(picture.texture, picture.opaque, area, source, look);
}

// Counts in how many frames in a row this shape was drawn. It reads the last frame's count and
// writes this frame's, so several equal things in one frame count once, and a frame without the
// shape starts it again at 1. While waiting, as for a screenshot, everything counts as still at
// once.
bool StandsStill(const std::string& what, const Matrix& shape) {
  const std::string key = what + pictures::ShapeKey(shape);
  const auto before = shapesBefore.find(key);
  const int frames = before == shapesBefore.end() ? 1 : before->second + 1;
  shapesNow[key] = frames;
  return pen.wait || frames > STILL;
}

// Turning and scaling in memory takes its time, so what stands still is turned once and then copied.
bool DrawShaped(const PictureDef& def, const pictures::Picture& picture, const Look& look) {
  const double x = def.area.w / picture.width, y = def.area.h / picture.height;
  // From picture pixels to screen pixels, without the place, so that a thing that only slides by
  // keeps its shape.
  const Matrix shape{look.matrix.a * x, look.matrix.b * x, look.matrix.c * y, look.matrix.d * y, 0, 0};
  const Vec far = shape * Vec{picture.width * 1., picture.height * 1.};
  // Plain means not turned and within a pixel of the picture's own size: 100 pixels shown as 100.6
  // are plain, shown as 102 they are not. Such a picture gains nothing from being shaped and isn't
  // counted either.
  const bool plain =
      shape.b == 0 && shape.c == 0 && std::abs(far.x - picture.width) < 1 && std::abs(far.y - picture.height) < 1;
  if (plain || !StandsStill(def.path, shape)) return false;
  const pictures::Picture* shaped = pictures::GetShaped(def.path, shape, pen.wait);
  // On false the caller draws the unshaped picture, so the thing is seen even while no shaped one
  // is at hand.
  if (!shaped) return false;
  const Vec corner = look.matrix * Vec{def.area.x, def.area.y} + shaped->corner;
  Look upright = look;
  // The turning and scaling is already in the shaped pixels, so only a shift is left. It is
  // rounded to whole pixels to copy them one to one.
  upright.matrix = {1, 0, 0, 1, std::round(corner.x), std::round(corner.y)};
  PaintQuad(*shaped->sheet, {0, 0, shaped->width * 1., shaped->height * 1.}, WHOLE, upright);
  return true;
}

void DrawPicture(const PictureDef& def, const Look& look) {
  if (def.path.empty() || look.alpha <= 0) return;
  const pictures::Picture* picture = pictures::Get(def.path, pen.wait);
  // A picture that can't be had now is left out of this frame, and the next frame asks again. Only
  // the painter takes the shaped way.
  if (!picture || (pen.painter && DrawShaped(def, *picture, look))) return;
  DrawImage(*picture, def.area, WHOLE, look);
}

// ---- texts are drawn once and kept while they are in use

struct TextPicture {
  SDL_Texture* texture = nullptr;  // on a graphics card
  std::optional<Sheet> sheet;      // without one
  Rect area;                       // in pixels, from the text's origin
  // The frame it was last drawn in, by which DropOldTexts judges its age.
  uint64_t used = 0;
};
std::map<std::string, TextPicture> texts;
uint64_t frame = 0;

// The raw bytes of the numbers follow the words, so the slightest difference in size or color
// gives another picture. The look's alpha and color are not in the key: a text that fades keeps
// its picture and is tinted when drawn.
std::string TextKey(const TextState& text) {
  std::string key = Words(text);
  const Color &fill = text.color, &line = text.outlineColor;
  for (const double part : {text.size, text.width, text.align * 1., fill.r, fill.g, fill.b, text.bold * 1.,
                            text.outline, line.r, line.g, line.b}) {
    key.append(reinterpret_cast<const char*>(&part), sizeof part);
  }
  return key;
}

const TextPicture& GetText(const TextState& text, const std::string& key, const Matrix& shape) {
  TextPicture& picture = texts[key + pictures::ShapeKey(shape)];
  // Marked as used even when nothing can be rendered. Such an entry stays empty, DrawText draws
  // nothing for it, and the next call tries again.
  picture.used = frame;
  if (picture.texture || picture.sheet) return picture;
  Vec corner;
  Surface surface = RenderText(text, shape, corner);
  if (!surface) return picture;
  picture.area = {corner.x, corner.y, surface->w * 1., surface->h * 1.};
  if (pen.painter) {
    picture.sheet.emplace(std::move(surface));
    return picture;
  }
  // SDL's blend mode multiplies the color by alpha itself, so the color must not come multiplied
  // already, or soft edges would turn dark.
  DivideByAlpha(*surface);
  picture.texture = SDL_CreateTextureFromSurface(pen.renderer, surface.get());
  if (picture.texture) SDL_SetTextureScaleMode(picture.texture, SDL_ScaleModeLinear);
  return picture;
}

// Below 100 entries nothing is dropped, however old. From then on a text goes after 60 frames
// without use: one last drawn in frame 40 stays in frame 99 and goes in frame 100. Textures have
// to be destroyed by hand, sheets go with their entry.
void DropOldTexts() {
  if (texts.size() < 100) return;
  std::erase_if(texts, [](auto& entry) {
    if (entry.second.used + 60 > frame) return false;
    if (entry.second.texture) SDL_DestroyTexture(entry.second.texture);
    return true;
  });
}

// Letters are drawn for the very pixels they stand on. Only while a text turns or grows one picture of it serves.
void DrawText(const Node& node, const Look& look) {
  if (node.text.id.empty()) return;
  const std::string key = TextKey(node.text);
  const Matrix& m = look.matrix;
  Matrix shape{m.a, m.b, m.c, m.d, 0, 0};
  // The length that one unit along the text's baseline has on the screen, whichever way it is
  // turned.
  const double scale = std::hypot(m.a, m.b);
  if (scale > 4 || !StandsStill(key, shape)) {
    // Steps of 1/64 let a growing text use one picture for several frames: 1.3 becomes 83/64,
    // about 1.297, and so does 1.295. The lower bound also keeps the shape invertible for the
    // matrix below.
    const double about = std::clamp(std::round(scale * 64) / 64, .1, 4.);
    shape = {about, 0, 0, about, 0, 0};
  }
  const TextPicture& picture = GetText(node.text, key, shape);
  Look drawn = look;
  // Takes the picture's pixels back to text units and from there to the screen. With the exact
  // shape only the shift remains. With the rounded one the rest of the scaling and the turn are
  // left to the drawing.
  drawn.matrix = m * shape.Inverse();
  if (picture.sheet) PaintQuad(*picture.sheet, picture.area, WHOLE, drawn);
  if (picture.texture) DrawQuad(picture.texture, false, picture.area, WHOLE, drawn);
}

void DrawCaret(const Node& node, const Look& look) {
  // The caret blinks by the clock, half a second on and half a second off: at 1200 ms the count is
  // 2 and it shows, at 1700 ms it is 3 and it doesn't.
  if (SDL_GetTicks() / 500 % 2 || TypedInto() != &node) return;
  const double x = DrawnArea(node).x + CaretPlace(node.text), half = node.text.size / 2;
  const Vec from = look.matrix * Vec{x, -half}, to = look.matrix * Vec{x + 1.5, half};
  Fill({from.x, from.y, to.x - from.x, to.y - from.y}, {node.text.color, look.alpha});
}

// ---- sprite animations

struct Placed {
  Look look;
  bool shown = true;
};

// At rest, before it has ever played, an animation shows the document as it is drawn.
Placed Place(const Part& part, const Placed& above, double time, bool rest) {
  Matrix own = part.matrix;
  double opacity = part.opacity;
  bool shown = part.shown;
  // Tracks apply in their order. A later opacity or visibility replaces an earlier one, and so
  // does a matrix unless its track is additive. A track without a value at this time leaves things
  // as they are.
  for (const Track& track : part.tracks) {
    if (rest) break;
    const auto value = track.At(time);
    if (!value) continue;
    if (track.change == Track::Opacity) {
      opacity = (*value)[0];
    } else if (track.change == Track::Shown) {
      shown = (*value)[0] > .5;
    } else {
      own = track.additive ? own * track.MatrixOf(*value) : track.MatrixOf(*value);
    }
  }
  Placed placed = above;
  // The comparison relies on the order of Track's kinds: those up to Rotate count as movement, so
  // new kinds must be put in on the right side of it.
  placed.look.moves |=
      !rest && std::ranges::any_of(part.tracks, [](const Track& track) { return track.change <= Track::Rotate; });
  placed.look.matrix = above.look.matrix * own;
  placed.look.alpha *= opacity;
  placed.shown = above.shown && shown;
  return placed;
}

// What lies under such a part isn't seen, also when all of them together are faded.
bool CoversField(const Part& part, const Placed& placed, double alpha) {
  const auto& [matrix, ownAlpha, color, additive, moves] = placed.look;
  const bool upright = matrix.b == 0 && matrix.c == 0;
  if (part.picture.path.empty() || !placed.shown || ownAlpha < alpha || additive || !upright) return false;
  const Rect& area = part.picture.area;
  const Vec from = matrix * Vec{area.x, area.y}, to = matrix * Vec{area.x + area.w, area.y + area.h};
  const SDL_Rect pixels = WholePixels({from.x, from.y, to.x - from.x, to.y - from.y});
  SDL_Rect covered;
  // The cut equals the clip only when the part reaches over the whole clip.
  if (!SDL_IntersectRect(&pixels, &pen.clip, &covered) || !SDL_RectEquals(&covered, &pen.clip)) return false;
  const pictures::Picture* picture = pictures::Get(part.picture.path, pen.wait);
  return picture && picture->opaque;
}

void DrawAnimation(const Node& node, const Look& look) {
  const std::vector<Part>& parts = node.playback.sequence->parts;
  const Playback& playback = node.playback;
  const bool rest = !playback.playing && playback.time == 0;
  std::vector<Placed> placed;
  placed.reserve(parts.size());
  for (const Part& part : parts) {
    // A parent has to stand before its children in the list, since its place is looked up among
    // those already worked out. A negative parent means the animation itself.
    const Placed above = part.parent < 0 ? Placed{look, true} : placed[static_cast<size_t>(part.parent)];
    placed.push_back(Place(part, above, playback.time, rest));
  }
  // Searches from the topmost part down for one that hides all below it. If part 3 of 6 covers the
  // field, first stops at 4 and drawing starts with part 3. If none does, first reaches 0 and all
  // shown parts are drawn.
  size_t first = parts.size();
  while (first > 0 && !CoversField(parts[first - 1], placed[first - 1], look.alpha)) --first;
  for (size_t i = first > 0 ? first - 1 : 0; i < parts.size(); ++i) {
    if (placed[i].shown) DrawPicture(parts[i].picture, placed[i].look);
  }
}

// ---- nine slices: sixteen corners, and the picture cut by its own corner sizes

void DrawGrid(const Node& node, const Look& look) {
  const pictures::Picture* picture = pictures::Get(node.picture.path, pen.wait);
  if (!picture) return;
  const Object object(&node);
  const double cornerX = object.Number("corner-x") / node.picture.area.w,
               cornerY = object.Number("corner-y") / node.picture.area.h;
  // The cuts in shares of the picture: a corner of 15 in an area 60 wide gives 0, .25, .75 and 1.
  const std::array<double, 4> u{0, cornerX, 1 - cornerX, 1}, v{0, cornerY, 1 - cornerY, 1};
  const auto& corners = *node.grid;
  for (size_t row = 0; row < 3; ++row) {
    for (size_t column = 0; column < 3; ++column) {
      // The corners lie in rows of four, so the one diagonally across is five further: the middle
      // slice spans corners 5 and 10.
      const Vec from = corners[row * 4 + column], to = corners[row * 4 + column + 5];
      const Rect source{u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]};
      DrawImage(*picture, {from.x, from.y, to.x - from.x, to.y - from.y}, source, look);
    }
  }
}

// ---- particles: each one's way follows from its number alone, so nothing has to be remembered

// How much is seen of a particle at a point of its mask.
double CoverAt(const Node& mask, Vec point) {
  const pictures::Picture* picture = pictures::Get(mask.picture.path, pen.wait);
  const Rect& area = mask.picture.area;
  // Without the mask's picture the particle is shown in full.
  return picture ? picture->CoverAt((point.x - area.x) / area.w, (point.y - area.y) / area.h) : 1;
}

void DrawParticles(const Node& node, const Look& look) {
  const Object object(&node);
  const double rate = object.Number("rate", 20), life = object.Number("life", 1), speed = object.Number("speed", 60),
               spread = object.Number("spread", 20), gravity = object.Number("gravity"), now = node.timer.seconds;
  const Node* mask = node.mask.Get();
  const Rect source = mask ? node.mask.HitArea() : Rect{-spread, -spread, 2 * spread, 2 * spread};
  // Both go by way of the world, as the mask may hang anywhere in the tree. Particles start in the
  // mask's units but move in those of this node.
  const Matrix fromMask = mask ? WorldMatrix(node).Inverse() * WorldMatrix(*mask) : Matrix{},
               toMask = fromMask.Inverse();
  // Particle i is born at i / rate, so only those young enough are visited. With 20 a second, a
  // life of 1 and now at 3, these are numbers 40 to 60.
  const auto last = static_cast<int64_t>(now * rate),
             first = std::max<int64_t>(0, static_cast<int64_t>((now - life) * rate));
  for (int64_t i = first; i <= last; ++i) {
    // The seed is the particle's number, so it gets the same random values in every frame. The
    // order of the share() calls is part of its way: one more or one fewer in between would change
    // all that follow.
    std::minstd_rand random(static_cast<unsigned>(i * 7919 + 17));
    const auto share = [&] { return static_cast<double>(random() % 10000) / 10000; };
    share();
    const double age = now - static_cast<double>(i) / rate, angle = share() * 2 * std::acos(-1),
                 pace = speed * (.5 + share() / 2);
    // Cutting to whole numbers can let in one that is already too old: at 3.02 seconds the first
    // is still 40, whose age is 1.02.
    if (age < 0 || age > life) continue;
    const Vec start = fromMask * Vec{source.x + share() * source.w, source.y + share() * source.h};
    const Vec at{start.x + std::cos(angle) * pace * age,
                 start.y + std::sin(angle) * pace * age + gravity * age * age / 2};
    // Half a sine wave: 0 at birth, 1 at half its life and 0 at the end. It drives both size and
    // alpha, so particles don't pop in or out.
    const double grown = std::sin(age / life * std::acos(-1));
    Look particle = look;
    particle.moves = true;
    particle.matrix = look.matrix * Matrix{grown, 0, 0, grown, at.x, at.y};
    // The mask is read where the particle is now, not where it started, so it fades on leaving the
    // mask's shape.
    particle.alpha *= mask ? grown * CoverAt(*mask, toMask * at) : grown;
    DrawPicture(node.picture, particle);
  }
}

void DrawOwn(const Node& node, const Look& look) {
  // A grid goes before a sequence, and a sequence before the node's kind, so a text with a
  // sequence shows the animation.
  if (node.grid) return DrawGrid(node, look);
  if (node.playback.sequence) return DrawAnimation(node, look);
  switch (node.kind) {
    case Kind::Text:
      return DrawText(node, look);
    case Kind::TextEntry:
      DrawText(node, look);
      return DrawCaret(node, look);
    case Kind::Particles:
      return DrawParticles(node, look);
    default:
      return DrawPicture(node.picture, look);
  }
}

void DrawNode(const Node& node, const Look& above) {
  // Leaves out the children too, whatever they are set to themselves. A scale of 0 would also make
  // a matrix that can't be inverted further down.
  if (!node.visible || node.alpha <= 0 || !node.scaleX || !node.scaleY) return;
  Look look = above;
  look.matrix = above.matrix * LocalMatrix(node);
  look.alpha *= node.alpha;
  look.color = {above.color.r * node.color.r, above.color.g * node.color.g, above.color.b * node.color.b};
  look.additive = above.additive || node.additive;
  look.moves = above.moves || std::ranges::any_of(node.animations, [](const Animated& animation) {
                 return animation.property != Prop::Alpha && animation.property != Prop::Color;
               });

  const SDL_Rect before = pen.clip;
  if (node.crop) {
    // The clip is an upright rectangle, so a turned crop cuts at its bounds. It is intersected
    // with the clip from above, and a child can never show more than its parent's crop.
    SDL_Rect clip = WholePixels(Bounds(Corners(*node.crop, look.matrix)));
    if (!SDL_IntersectRect(&clip, &before, &clip)) return;
    SetClip(clip);
  }
  DrawOwn(node, look);
  // Children come after the node's own content and in their order, so later ones lie on top.
  for (const Node* child : node.children) DrawNode(*child, look);
  if (node.crop) SetClip(before);
}

// Brighter adds a white veil, darker lays a black one over all.
void DrawGamma(const Rect& screen) {
  // A gamma of 1.5 adds white at .2, one of .7 lays black at .3, and 1 draws nothing.
  const double gamma = Gamma();
  if (gamma > 1) Fill(screen, {Color::Grey(1), (gamma - 1) * .4, true});
  if (gamma < 1) Fill(screen, {Color::Grey(0), 1 - gamma});
}

// Goes through hidden nodes and all sequences as well, so that their pictures are asked for before
// they are first shown.
void AskFor(const Node& node) {
  pictures::Ask(node.picture.path);
  if (node.sequences) {
    for (const auto& [name, sequence] : *node.sequences) {
      for (const Part& part : sequence.parts) pictures::Ask(part.picture.path);
    }
  }
  for (const Node* child : node.children) AskFor(*child);
}

}  // namespace

void Preload(Object object) {
  if (const Node* node = object.Get()) AskFor(*node);
}

void DrawScene(const Screen& screen, const Matrix& fieldToPixels, bool wait) {
  // This frame starts with an empty count, so shapes that were not drawn in the last one are
  // forgotten.
  shapesBefore = std::exchange(shapesNow, {});
  ++frame;
  DropOldTexts();
  pictures::ForgetOldest();
  pen = {.renderer = screen.renderer, .painter = screen.painter, .wait = wait};
  if (screen.renderer) {
    SDL_RenderSetClipRect(screen.renderer, nullptr);
    SDL_SetRenderDrawColor(screen.renderer, 0, 0, 0, 255);
    SDL_RenderClear(screen.renderer);
  }
  // What lies outside the field stays black.
  const Rect field = Bounds(Corners(ShownField(), fieldToPixels));
  SetClip(WholePixels(field));
  DrawNode(*Root(), {.matrix = fieldToPixels, .alpha = 1, .color = {}, .additive = false});
  // Comes after the tree, when DrawNode has put the clip back to the field, so it veils every node
  // but not the black border.
  DrawGamma(field);
  if (screen.painter) screen.painter->Finish();
}

// SDL's textures die with their renderer, so this has to run while that renderer still exists.
void ForgetTexts() {
  for (auto& [key, picture] : texts) {
    if (picture.texture) SDL_DestroyTexture(picture.texture);
  }
  texts.clear();
}

}  // namespace engine
