#include "engine/paint.h"

#include <gtest/gtest.h>

#include <random>

using namespace engine;

namespace {

Surface Paper(int width, int height, Uint32 color) {
  Surface paper(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
  SDL_FillRect(paper.get(), nullptr, color);
  return paper;
}

Uint32 At(const SDL_Surface& surface, int x, int y) { return PixelRow(surface, y)[x]; }

constexpr Uint32 BLACK = 0xff000000, WHITE = 0xffffffff;

}  // namespace

TEST(PaintTest, TurnedPicturesAreWholeAndStayInTheirPlace) {
  const Sheet picture(Paper(61, 40, WHITE));
  const SDL_Rect clip{20, 0, 130, 90};
  const Surface frame = Paper(160, 120, BLACK);
  Painter painter(*frame);
  for (int step = 0; step < 64; ++step) {
    const double angle = step * .1, size = .4 + step % 8 * .4, sine = std::sin(angle), cosine = std::cos(angle);
    const Matrix shape =
        Matrix{cosine * size, sine * size, -sine * size, cosine * size, 80.3, 60.7} * Matrix{1, 0, 0, 1, -30.5, -20};
    painter.Add(picture, clip, shape);
    painter.Finish();
    const double edge = 1 / size;  // a pixel of the frame
    for (int y = 0; y < 120; ++y) {
      for (int x = 0; x < 160; ++x) {
        const Vec from = shape.Inverse() * Vec{x + .5, y + .5};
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
    EXPECT_EQ(At(*frame, 80, 60), test.tint.alpha == 0 || test.tint.additive ? WHITE : 0xff204060);
  }
}

TEST(PaintTest, ScaledPicturesChangeSmoothlyFromPixelToPixel) {
  Surface paper = Paper(31, 23, BLACK);
  for (int y = 0; y < 23; ++y) {
    for (int x = 0; x < 31; ++x) PixelRow(*paper, y)[x] = BLACK | Uint32(x * 8) << 16 | Uint32(y * 10);
  }
  const Sheet picture(std::move(paper));
  const Surface frame = Paper(200, 150, BLACK);
  Painter painter(*frame);
  for (const double size : {.4, .7, 1.1, 2.5, 6.}) {
    for (const double slant : {0., .01}) {
      const Matrix shape{size, slant, 0, size, 3.3, 1.7};
      painter.Add(picture, {0, 0, 200, 150}, shape);
      painter.Finish();
      for (int y = 0; y < 150; ++y) {
        for (int x = 0; x < 200; ++x) {
          const Vec from = shape.Inverse() * Vec{x + .5, y + .5} - Vec{.5, .5};
          if (from.x < .1 || from.y < .1 || from.x > 29.9 || from.y > 21.9) continue;
          ASSERT_NEAR(At(*frame, x, y) >> 16 & 255, from.x * 8, 1.1) << size << ": " << x << " " << y;
          ASSERT_NEAR(At(*frame, x, y) & 255, from.y * 10, 1.1) << size << ": " << x << " " << y;
        }
      }
    }
  }
}

// Of a crowd of pictures of all kinds some move, come or go with each frame, and a window gets only what changes.
TEST(PaintTest, AFrameLooksAsIfItHadBeenPaintedAnew) {
  constexpr int WIDTH = 331, HEIGHT = 203;
  std::minstd_rand random(7);
  const auto chance = [&](int sides) { return static_cast<int>(random() % static_cast<unsigned>(sides)); };
  std::vector<Sheet> sheets;
  for (int i = 0; i < 6; ++i) {
    Surface paper = Paper(20 + chance(200), 20 + chance(150), i % 2 ? 0 : 0xff000000 | random() % 0xffffff);
    for (int spot = 0; spot < 9; ++spot) {
      const SDL_Rect area{chance(paper->w), chance(paper->h), chance(40), chance(40)};
      const Uint32 alpha = random() % 256;
      SDL_FillRect(paper.get(), &area, alpha << 24 | alpha << 16 | alpha / 2 << 8 | alpha / 3);
    }
    sheets.emplace_back(std::move(paper));
  }
  struct Thing {
    const Sheet* picture;
    SDL_Rect clip;
    Matrix shape;
    Tint tint;
  };
  const auto thing = [&]() -> Thing {
    const double size = chance(2) ? 1 : .3 + chance(20) * .1, angle = chance(3) ? 0 : chance(60) * .1;
    const Matrix shape{std::cos(angle) * size, std::sin(angle) * size,      -std::sin(angle) * size,
                       std::cos(angle) * size, chance(WIDTH * 9) / 9. - 40, chance(HEIGHT * 9) / 9. - 40};
    const SDL_Rect clip{chance(4) ? 0 : chance(99), 0, WIDTH, chance(4) ? HEIGHT : chance(HEIGHT)};
    return {&sheets[random() % sheets.size()],
            clip,
            shape,
            {.color = Color::Grey(chance(3) ? 1 : .5), .alpha = chance(3) ? 1 : .7, .additive = chance(9) == 0}};
  };
  std::vector<Thing> things;
  const auto paint = [&](Painter& painter) {
    for (const Thing& each : things) painter.Add(*each.picture, each.clip, each.shape, each.tint);
    painter.Fill({30, 30, 99, 66}, {Color::Grey(0), .3});
    painter.Finish();
  };
  const Surface frame = Paper(WIDTH, HEIGHT, BLACK);
  Painter painter(*frame);
  const Surface window = Paper(WIDTH, HEIGHT, WHITE);
  for (int round = 0; round < 200; ++round) {
    if (things.size() < 20) things.insert(things.begin() + chance(static_cast<int>(things.size()) + 1), thing());
    if (chance(3) == 0) things.erase(things.begin() + chance(static_cast<int>(things.size())));
    if (!things.empty()) things[random() % things.size()] = thing();
    paint(painter);
    for (SDL_Rect& area : painter.TakeChanges()) {
      for (int y = area.y; y < area.y + area.h; ++y) {
        std::copy_n(PixelRow(*frame, y) + area.x, area.w, PixelRow(*window, y) + area.x);
      }
    }
    const Surface frameAnew = Paper(WIDTH, HEIGHT, BLACK);
    Painter anew(*frameAnew);
    paint(anew);
    for (int y = 0; y < HEIGHT; ++y) {
      const Uint32 *row = PixelRow(*window, y), *expected = PixelRow(*frameAnew, y);
      ASSERT_TRUE(std::equal(row, row + WIDTH, expected)) << "round " << round << ", row " << y;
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
  EXPECT_EQ(paint(0, 1), 320 * 160);
  EXPECT_EQ(paint(0, 1), 0);
  EXPECT_LE(paint(1, 1), 64 * 48);
  EXPECT_LE(paint(1, .5), 80 * 64);
}
