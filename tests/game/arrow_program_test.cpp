// The program of arrows that opens the fireproof safe.
#include "game/levels/levelext/mg_safe_4/arrow_program.h"

#include <gtest/gtest.h>

namespace levelext {
namespace {

// Short names let the tables below be read as paths.
constexpr int U = ArrowProgram::UP, R = ArrowProgram::RIGHT, D = ArrowProgram::DOWN, L = ArrowProgram::LEFT;

ArrowProgram Written(const std::vector<int>& arrows) {
  ArrowProgram program;
  for (const int arrow : arrows) program.Add(arrow);
  return program;
}

TEST(ArrowProgram, LeadsTheDropAsFarAsThePipesGo) {
  // The moves are the steps that the drop really takes. R, R, U gives 1, because no pipe leads on
  // to the right after the first step, and the arrows after that don't count.
  const struct {
    std::vector<int> arrows;
    size_t moves;
    bool home;
  } cases[] = {{{R, U, L, U, R, D, L, D, R, D}, 10, true},
               {{R, D, R, U, L, U, R, D}, 8, true},
               {{R, D, R, U, L, U, R, D, L, L}, 8, true},  // it stops at the flame
               {{R, D, R, U, L, U, R}, 7, false},          // one short of it
               {{U}, 0, false},
               {{R, R, U}, 1, false},
               {{}, 0, false}};
  for (const auto& [arrows, moves, home] : cases) {
    ArrowProgram program = Written(arrows);
    // The way includes the place where the drop begins, hence one more than the moves.
    EXPECT_EQ(program.Way().size(), moves + 1);
    EXPECT_FALSE(program.IsSolved());
    EXPECT_EQ(program.Start(), home);
    EXPECT_EQ(program.IsSolved(), home);
    // A failed start clears the program, while a solved one keeps its arrows, even those left over
    // behind the flame.
    EXPECT_EQ(program.Arrows(), home ? arrows : std::vector<int>());
  }
}

TEST(ArrowProgram, HasTenArrows) {
  const std::vector<int> full(ArrowProgram::LENGTH, R);
  ArrowProgram program = Written(full);
  // An arrow beyond the full length is dropped and pushes out none of the others.
  program.Add(L);
  EXPECT_EQ(program.Arrows(), full);
}

TEST(ArrowProgram, RestoresOnlyWhatCanBe) {
  // A saved program is one leading number and then the arrows. Wrong here are an empty one, arrows
  // of 5 and 0, and twelve numbers, where one and ten arrows make eleven at most.
  const std::vector<int> bad[] = {{}, {0, 5}, {0, R, 0}, std::vector<int>(12, 1)};
  const ArrowProgram written = Written({R, D});
  for (const auto& saved : bad) {
    ArrowProgram program = written;
    program.Restore(saved);
    // A bad save must leave the program just as it was, not half restored.
    EXPECT_EQ(program.Saved(), written.Saved());
  }
  ArrowProgram program;
  // The leading 1 alone isn't believed, since R, D doesn't bring the drop home.
  program.Restore({1, R, D});
  EXPECT_FALSE(program.IsSolved());
  program.Solve();
  ArrowProgram again;
  again.Restore(program.Saved());
  EXPECT_TRUE(again.IsSolved());
}

}  // namespace
}  // namespace levelext
