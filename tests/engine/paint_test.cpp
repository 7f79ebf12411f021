/*
 * Paints small sheets through a Painter and compares the frame's pixels with values worked out by
 * hand, by formula or by a plain second painter. Pictures are added from back to front, Finish
 * brings them into the frame, and TakeChanges then tells which areas became different. A Painter
 * keeps its frame from one Finish to the next, so several tests use one Painter for many rounds to
 * see that nothing old is left behind. Pixels are 32-bit ARGB, with colours already multiplied by
 * their alpha.
 */
#include "engine/paint.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <random>

#include "engine/sampler.h"

using namespace engine;

namespace {

// The colour is written as it is, without blending, so one that is partly clear must come
// multiplied with its alpha.
Surface Paper(int width, int height, Uint32 color) {
  Surface paper(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
  SDL_FillRect(paper.get(), nullptr, color);
  return paper;
}

// Nothing checks the bounds, so x and y must lie within the surface.
Uint32 At(const SDL_Surface& surface, int x, int y) { return PixelRow(surface, y)[x]; }

// BLACK also serves as the bare alpha bits, to be joined with other colours by OR.
constexpr Uint32 BLACK = 0xff000000, WHITE = 0xffffffff;

}  // namespace

TEST(PaintTest, TurnedPicturesAreWholeAndStayInTheirPlace) {
  const Sheet picture(Paper(61, 40, WHITE));
  const SDL_Rect clip{20, 0, 130, 90};
  const Surface frame = Paper(160, 120, BLACK);
  Painter painter(*frame);
  // The 64 steps of .1 make about one full turn, while the size runs through eight values from .4
  // to 3.2.
  for (int step = 0; step < 64; ++step) {
    const double angle = step * .1, size = .4 + step % 8 * .4, sine = std::sin(angle), cosine = std::cos(angle);
    // The right matrix brings the picture's middle, 30.5 and 20, to the origin; the left one turns
    // and scales it there and puts it at 80.3, 60.7.
    const Matrix shape =
        Matrix{cosine * size, sine * size, -sine * size, cosine * size, 80.3, 60.7} * Matrix{1, 0, 0, 1, -30.5, -20};
    // The frame is not cleared between the steps, so the painter has to bring back the black where
    // the last picture was.
    painter.Add(picture, clip, shape);
    painter.Finish();
    const double edge = 1 / size;  // a pixel of the frame
    for (int y = 0; y < 120; ++y) {
      for (int x = 0; x < 160; ++x) {
        const Vec from = shape.Inverse() * Vec{x + .5, y + .5};
        // The distance to the nearest edge in the picture's units, negative outside. Pixels within
        // half a unit and one frame pixel of the edge may be mixed and are not checked.
        const double depth = std::min({from.x, from.y, 61 - from.x, 40 - from.y});
        const bool seen = x >= 20 && x < 150 && y < 90;
        if (seen && depth > .5 + edge) {
          ASSERT_EQ(At(*frame, x, y), WHITE) << step << ": " << x << " " << y;
        }
        if (!seen || depth < -.5 - edge) {
          ASSERT_EQ(At(*frame, x, y), BLACK) << step << ": " << x << " " << y;
        }
      }
    }
  }
}

TEST(PaintTest, EnlargedPicturesFadeOutAtTheirEdge) {
  const Sheet picture(Paper(10, 10, WHITE));
  const Surface frame = Paper(160, 160, BLACK);
  Painter painter(*frame);
  // Eight times enlarged, the picture covers 40 to 120 in both directions.
  painter.Add(picture, {0, 0, 160, 160}, {8, 0, 0, 8, 40, 40});
  painter.Finish();
  for (int x = 20; x < 100; ++x) {
    // The fade is one picture pixel wide, here 8 frame pixels from 36 to 44, with the edge in its
    // middle. At x = 40 that gives .5 / 8 + .5 = .5625, so about 143.
    const double inside = std::clamp((x + .5 - 40) / 8 + .5, 0., 1.);
    EXPECT_NEAR(At(*frame, x, 80) & 255, inside * 255, 2) << x;
    EXPECT_NEAR(At(*frame, 80, x) & 255, inside * 255, 2) << x;
    // 40 to 120 lies evenly within 160, so the right edge mirrors the left.
    EXPECT_NEAR(At(*frame, 159 - x, 80) & 255, inside * 255, 2) << x;
  }
}

TEST(PaintTest, ColoursMixAsLightAndPaintDo) {
  // In the third case half of what is below stays: red 80 + 10 = 90, green 20, blue 30, all in
  // hex. An additive picture takes nothing away from what is below, and its sum stops at ff.
  const struct {
    Uint32 below, above;  // the latter multiplied with its alpha
    Tint tint;
    Uint32 mixed;
  } cases[] = {
      {0xff204060, 0x00000000, {}, 0xff204060},
      {0xff204060, 0xff010203, {}, 0xff010203},
      {0xff204060, 0x80800000, {}, 0xff902030},
      {0xff204060, 0xffffffff, {.alpha = .5}, 0xff90a0b0},
      {0xff204060, 0xffffffff, {.color = {1, .5, 0}}, 0xffff8000},
      {0xff204060, 0xffffffff, {.color = {1, .5, 0}, .alpha = .5, .additive = true}, 0xffa08060},
      {0xff204060, 0xffffffff, {.additive = true}, 0xffffffff},
  };
  for (const auto& test : cases) {
    // Rows of several short lengths, so that a result depending on a pixel's place in its row
    // would show.
    for (const int width : {1, 3, 4, 9}) {
      const Sheet below(Paper(width, 1, test.below)), above(Paper(width, 1, test.above));
      const Surface frame = Paper(width, 1, BLACK);
      Painter painter(*frame);
      painter.Add(below, {0, 0, width, 1}, {});
      painter.Add(above, {0, 0, width, 1}, {}, test.tint);
      painter.Finish();
      for (int x = 0; x < width; ++x) {
        for (const int shift : {0, 8, 16}) {
          EXPECT_NEAR(At(*frame, x, 0) >> shift & 255, test.mixed >> shift & 255, 1) << std::hex << test.mixed;
        }
      }
    }
  }
}

TEST(PaintTest, OnlyWhatIsWhollyCoveredIsLeftOut) {
  const Sheet below(Paper(160, 120, WHITE)), cover(Paper(100, 100, 0xff204060));
  const SDL_Rect screen{0, 0, 160, 120};
  // Doubled, the cover is 200 wide and reaches from -10 to 190, over the whole screen. Moved to 20
  // it leaves the left columns free. Turned by 45 degrees its bounding box still holds the whole
  // screen but its corners are bare, so the box alone must not decide what is hidden.
  const struct {
    Matrix shape;
    Tint tint;
    Uint32 corner;
  } cases[] = {
      {{2, 0, 0, 2, -10, -10}, {}, 0xff204060},
      {{2, 0, 0, 2, 20, -10}, {}, WHITE},
      {{1.4, 1.4, -1.4, 1.4, 80, -10}, {}, WHITE},
      {{2, 0, 0, 2, -10, -10}, {.alpha = 0}, WHITE},
      {{2, 0, 0, 2, -10, -10}, {.additive = true}, WHITE},
  };
  const Surface frame = Paper(160, 120, BLACK);
  Painter painter(*frame);
  for (const auto& test : cases) {
    painter.Add(below, screen, {});
    painter.Add(cover, screen, test.shape, test.tint);
    painter.Finish();
    EXPECT_EQ(At(*frame, 0, 0), test.corner);
    // The middle lies under the cover in each case, so white is right only if the cover is clear
    // or adds its light to white.
    EXPECT_EQ(At(*frame, 80, 60), test.tint.alpha == 0 || test.tint.additive ? WHITE : 0xff204060);
  }
}

TEST(PaintTest, ScaledPicturesChangeSmoothlyFromPixelToPixel) {
  Surface paper = Paper(31, 23, BLACK);
  for (int y = 0; y < 23; ++y) {
    // Red grows by 8 with each column and blue by 10 with each row, up to 240 and 220, so both fit
    // into a byte.
    for (int x = 0; x < 31; ++x) PixelRow(*paper, y)[x] = BLACK | Uint32(x * 8) << 16 | Uint32(y * 10);
  }
  const Sheet picture(std::move(paper));
  const Surface frame = Paper(200, 150, BLACK);
  Painter painter(*frame);
  for (const double size : {.4, .7, 1.1, 2.5, 6.}) {
    // The slight slant takes the shape off the straight axes, where rows and columns could be
    // scaled apart.
    for (const double slant : {0., .01}) {
      const Matrix shape{size, slant, 0, size, 3.3, 1.7};
      painter.Add(picture, {0, 0, 200, 150}, shape);
      painter.Finish();
      for (int y = 0; y < 150; ++y) {
        for (int x = 0; x < 200; ++x) {
          // A pixel's colour holds at its centre, so half a pixel is taken off to make column 10
          // read exactly 10, which is red 80.
          const Vec from = shape.Inverse() * Vec{x + .5, y + .5} - Vec{.5, .5};
          // Near the rim the picture fades out and the slope no longer holds.
          if (from.x < .1 || from.y < .1 || from.x > 29.9 || from.y > 21.9) continue;
          ASSERT_NEAR(At(*frame, x, y) >> 16 & 255, from.x * 8, 1.1) << size << ": " << x << " " << y;
          ASSERT_NEAR(At(*frame, x, y) & 255, from.y * 10, 1.1) << size << ": " << x << " " << y;
        }
      }
    }
  }
}

namespace {

// The width must not exceed Sampler::MOST, the length of the rows in PaintEverything.
constexpr int WIDTH = 251, HEIGHT = 203;

// The picture is only pointed to, so the sheets must stay where they are as long as things use
// them.
struct Thing {
  const Sheet* picture;
  SDL_Rect clip;
  Matrix shape;
  Tint tint;
};

// Without any care for what is hidden or clear, or was there before.
void PaintEverything(const std::vector<Thing>& things, SDL_Surface& frame) {
  SDL_FillRect(&frame, nullptr, BLACK);
  for (const auto& [picture, clip, shape, tint] : things) {
    const SDL_Surface& pixels = picture->Pixels();
    // This is enough to tell a mere shift, because the things below are turned only when their
    // size isn't 1. Shifts go to the nearest whole pixel.
    const bool shaped = shape.a != 1 || shape.d != 1;
    const int left = static_cast<int>(std::lround(shape.e)), top = static_cast<int>(std::lround(shape.f));
    Sampler sampler(pixels, shape.Inverse(), 0, WIDTH);
    for (int y = clip.y; y < std::min(clip.y + clip.h, HEIGHT); ++y) {
      // Zeroed anew for each row, so what the picture doesn't reach stays clear and blends to
      // nothing.
      std::array<Uint32, Sampler::MOST> row{};
      if (shaped) sampler.FindRow(y, row.data());
      for (int x = 0; !shaped && x < WIDTH; ++x) {
        const bool inside = x >= left && y >= top && x < left + pixels.w && y < top + pixels.h;
        if (inside) row[static_cast<size_t>(x)] = At(pixels, x - left, y - top);
      }
      // The clip's width is not looked at: each thing's clip is WIDTH wide and so reaches the
      // right edge from wherever it starts.
      BlendRow(PixelRow(frame, y) + clip.x, row.data() + clip.x, WIDTH - clip.x, Mix(tint));
    }
  }
}

}  // namespace

// Of a crowd of pictures of all kinds some move, come or go with each frame, and a window gets only what changes.
TEST(PaintTest, WhatIsLeftOutIsNotMissed) {
  // The fixed seed makes each run the same, so a round that fails can be repeated.
  std::minstd_rand random(7);
  const auto chance = [&](int sides) { return static_cast<int>(random() % static_cast<unsigned>(sides)); };
  std::vector<Sheet> sheets;
  for (int i = 0; i < 6; ++i) {
    Surface paper = Paper(20 + chance(200), 20 + chance(150), i % 2 ? 0 : BLACK | random() % 0xffffff);
    for (int spot = 0; spot < 9; ++spot) {
      const SDL_Rect area{chance(paper->w), chance(paper->h), chance(40), chance(40)};
      const Uint32 alpha = random() % 256;
      // Green is half and blue a third of the alpha, so no colour exceeds it. The fill replaces
      // what was there, which also cuts clear spots into opaque sheets.
      SDL_FillRect(paper.get(), &area, alpha << 24 | alpha << 16 | alpha / 2 << 8 | alpha / 3);
    }
    sheets.emplace_back(std::move(paper));
  }
  const auto thing = [&]() -> Thing {
    const double size = chance(2) ? 1 : .6 * (1 + chance(3)), angle = size == 1 || chance(2) ? 0 : chance(60) * .1;
    const Matrix shape{std::cos(angle) * size, std::sin(angle) * size,      -std::sin(angle) * size,
                       std::cos(angle) * size, chance(WIDTH * 9) / 9. - 40, chance(HEIGHT * 9) / 9. - 40};
    return {&sheets[random() % sheets.size()],
            {chance(4) ? 0 : chance(99), 0, WIDTH, chance(4) ? HEIGHT : chance(HEIGHT)},
            shape,
            {.color = Color::Grey(chance(3) ? 1 : .5), .alpha = chance(3) ? 1 : .7, .additive = chance(9) == 0}};
  };
  std::vector<Thing> things(20);
  std::generate(things.begin(), things.end(), thing);
  // The window starts white and the frame black, so an area that is changed but not reported
  // stands out.
  const Surface frame = Paper(WIDTH, HEIGHT, BLACK), window = Paper(WIDTH, HEIGHT, WHITE),
                expected = Paper(WIDTH, HEIGHT, BLACK);
  Painter painter(*frame);
  for (int round = 0; round < 300; ++round) {
    things[random() % things.size()] = thing();
    // A change of order alone must be noticed too.
    if (chance(5) == 0) std::swap(things[random() % things.size()], things[random() % things.size()]);
    for (const Thing& each : things) painter.Add(*each.picture, each.clip, each.shape, each.tint);
    painter.Finish();
    // The window gets nothing but the reported areas, as a real one would.
    for (SDL_Rect& area : painter.TakeChanges()) SDL_BlitSurface(frame.get(), &area, window.get(), &area);
    PaintEverything(things, *expected);
    for (int y = 0; y < HEIGHT; ++y) {
      const Uint32 *row = PixelRow(*window, y), *wanted = PixelRow(*expected, y);
      ASSERT_TRUE(std::equal(row, row + WIDTH, wanted)) << "round " << round << ", row " << y;
    }
  }
}

TEST(PaintTest, NothingIsPaintedAgainThatStays) {
  const Sheet picture(Paper(50, 40, WHITE));
  const Surface frame = Paper(320, 160, BLACK);
  Painter painter(*frame);
  const auto paint = [&](int x, double alpha) {
    painter.Add(picture, {0, 0, 320, 160}, {1, 0, 0, 1, x * 1., 32});
    painter.Add(picture, {0, 0, 320, 160}, {1, 0, 0, 1, 200, 100}, {.alpha = alpha});
    painter.Finish();
    int pixels = 0;
    for (const SDL_Rect& area : painter.TakeChanges()) pixels += area.w * area.h;
    return pixels;
  };
  // The first time everything counts as changed.
  EXPECT_EQ(paint(0, 1), 320 * 160);
  EXPECT_EQ(paint(0, 1), 0);
  // The picture at its old and new place takes 51 * 40 pixels; the limit leaves room for areas
  // rounded up to larger blocks.
  EXPECT_LE(paint(1, 1), 64 * 48);
  // Only the second picture's alpha differs now, so the first must not be painted again.
  EXPECT_LE(paint(1, .5), 80 * 64);
}
