#include "engine/paint.h"

#include <gtest/gtest.h>

#include "engine/surface.h"

using namespace engine;

namespace {

Surface Sheet(int width, int height, Uint32 color) {
  Surface sheet(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
  SDL_FillRect(sheet.get(), nullptr, color);
  return sheet;
}

Uint32 At(const Surface& sheet, int x, int y) {
  return static_cast<const Uint32*>(sheet->pixels)[y * sheet->pitch / 4 + x];
}

constexpr Uint32 BLACK = 0xff000000, WHITE = 0xffffffff;

}  // namespace

TEST(PaintTest, TurnedPicturesAreWholeAndStayInTheirPlace) {
  const Surface picture = Sheet(61, 40, WHITE);
  const SDL_Rect clip{20, 0, 130, 90};
  for (int step = 0; step < 64; ++step) {
    const double angle = step * .1, size = .4 + step % 8 * .4, sine = std::sin(angle), cosine = std::cos(angle);
    const Matrix shape =
        Matrix{cosine * size, sine * size, -sine * size, cosine * size, 80.3, 60.7} * Matrix{1, 0, 0, 1, -30.5, -20};
    const Surface target = Sheet(160, 120, BLACK);
    Painter painter(*target);
    painter.Add(*picture, clip, shape);
    painter.Finish();
    const double edge = 1 / size;  // a pixel of the target
    for (int y = 0; y < 120; ++y) {
      for (int x = 0; x < 160; ++x) {
        const Vec from = shape.Inverse() * Vec{x + .5, y + .5};
        const double depth = std::min({from.x, from.y, 61 - from.x, 40 - from.y});
        const bool seen = x >= 20 && x < 150 && y < 90;
        if (seen && depth > .5 + edge) {
          ASSERT_EQ(At(target, x, y), WHITE) << step << ": " << x << " " << y;
        }
        if (!seen || depth < -.5 - edge) {
          ASSERT_EQ(At(target, x, y), BLACK) << step << ": " << x << " " << y;
        }
      }
    }
  }
}

TEST(PaintTest, ColoursMixAsLightAndPaintDo) {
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
    for (const int width : {1, 3, 4, 9}) {
      const Surface target = Sheet(width, 1, test.below), picture = Sheet(width, 1, test.above);
      Painter painter(*target);
      painter.Add(*picture, {0, 0, width, 1}, {}, test.tint);
      painter.Finish();
      for (int x = 0; x < width; ++x) {
        for (const int shift : {0, 8, 16}) {
          EXPECT_NEAR(At(target, x, 0) >> shift & 255, test.mixed >> shift & 255, 1) << std::hex << test.mixed;
        }
      }
    }
  }
}

TEST(PaintTest, OnlyWhatIsWhollyCoveredIsLeftOut) {
  const Surface below = Sheet(160, 120, WHITE), cover = Sheet(100, 100, 0xff204060);
  SDL_SetSurfaceBlendMode(cover.get(), SDL_BLENDMODE_NONE);
  const SDL_Rect screen{0, 0, 160, 120};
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
  for (const auto& test : cases) {
    const Surface target = Sheet(160, 120, BLACK);
    Painter painter(*target);
    painter.Add(*below, screen, {});
    painter.Add(*cover, screen, test.shape, test.tint);
    painter.Finish();
    EXPECT_EQ(At(target, 0, 0), test.corner);
    EXPECT_EQ(At(target, 80, 60), test.tint.alpha == 0 || test.tint.additive ? WHITE : 0xff204060);
  }
}

TEST(PaintTest, ScaledPicturesChangeSmoothlyFromPixelToPixel) {
  const Surface picture = Sheet(31, 23, BLACK);
  for (int y = 0; y < 23; ++y) {
    for (int x = 0; x < 31; ++x) {
      static_cast<Uint32*>(picture->pixels)[y * picture->pitch / 4 + x] = BLACK | Uint32(x * 8) << 16 | Uint32(y * 10);
    }
  }
  for (const double size : {.4, .7, 1.1, 2.5, 6.}) {
    for (const double slant : {0., .01}) {
      const Matrix shape{size, slant, 0, size, 3.3, 1.7};
      const Surface target = Sheet(200, 150, BLACK);
      Painter painter(*target);
      painter.Add(*picture, {0, 0, 200, 150}, shape);
      painter.Finish();
      for (int y = 0; y < 150; ++y) {
        for (int x = 0; x < 200; ++x) {
          const Vec from = shape.Inverse() * Vec{x + .5, y + .5} - Vec{.5, .5};
          if (from.x < .1 || from.y < .1 || from.x > 29.9 || from.y > 21.9) continue;
          ASSERT_NEAR(At(target, x, y) >> 16 & 255, from.x * 8, 1.1) << size << ": " << x << " " << y;
          ASSERT_NEAR(At(target, x, y) & 255, from.y * 10, 1.1) << size << ": " << x << " " << y;
        }
      }
    }
  }
}
