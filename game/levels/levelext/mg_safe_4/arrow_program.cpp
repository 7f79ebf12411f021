/*
 * Follows a list of arrows through a fixed table of pipes, beginning at one ring. Rings() does the
 * walking, and the drawn way, the start and the restored state all rest on it, so they can't
 * disagree. The arrows can be changed until Start() judges them: it keeps a program that ends at
 * the flame and clears one that doesn't.
 */
#include "game/levels/levelext/mg_safe_4/arrow_program.h"

#include <algorithm>
#include <array>

namespace levelext {

namespace {

struct Crossing {
  ArrowProgram::Ring at;
  std::array<int, 4> ways;  // by arrow, the ring that comes next, 0 for none
};

// The pipes as they are drawn. Not every way leads back.
constexpr std::array<Crossing, 32> PIPES{{
    {{388, 160}, {0, 2, 10, 0}},    //
    {{572, 160}, {0, 0, 4, 1}},     //
    {{435, 205}, {0, 4, 5, 0}},     //
    {{572, 205}, {2, 0, 0, 3}},     //
    {{435, 253}, {3, 7, 0, 0}},     // 5
    {{572, 253}, {0, 7, 20, 5}},    //
    {{715, 253}, {0, 0, 13, 5}},    //
    {{623, 300}, {0, 9, 16, 0}},    //
    {{670, 300}, {0, 0, 0, 8}},     //
    {{388, 345}, {1, 11, 0, 0}},    // 10
    {{526, 345}, {0, 0, 15, 10}},   //
    {{670, 345}, {0, 13, 16, 0}},   //
    {{715, 345}, {7, 0, 0, 12}},    //
    {{295, 394}, {0, 15, 0, 0}},    //
    {{526, 394}, {11, 0, 25, 14}},  // 15
    {{623, 394}, {8, 17, 0, 0}},    //
    {{715, 394}, {0, 0, 32, 16}},   //
    {{295, 442}, {0, 19, 22, 0}},   //
    {{479, 442}, {0, 0, 24, 18}},   //
    {{572, 442}, {6, 21, 0, 0}},    // 20
    {{670, 442}, {0, 0, 26, 20}},   //
    {{295, 488}, {18, 23, 0, 0}},   //
    {{435, 488}, {0, 0, 29, 22}},   //
    {{479, 488}, {19, 26, 0, 0}},   //
    {{526, 488}, {15, 26, 0, 24}},  // 25
    {{670, 488}, {21, 0, 0, 24}},   //
    {{479, 537}, {0, 28, 30, 0}},   //
    {{715, 537}, {17, 0, 32, 27}},  //
    {{435, 582}, {23, 30, 0, 0}},   //
    {{479, 582}, {27, 0, 0, 29}},   // 30
    {{526, 582}, {0, 32, 0, 0}},    //
    {{715, 582}, {28, 0, 0, 31}},   //
}};
// Ring numbers count from 1, which leaves 0 free to mean no way. The index into PIPES is therefore
// one less.
constexpr int START = 14, FLAME = 13;

bool IsArrow(int number) { return number >= ArrowProgram::UP && number <= ArrowProgram::LEFT; }

}  // namespace

// Expects an arrow from UP to LEFT, as Rings() uses it as an index. A full program stays as it is.
void ArrowProgram::Add(int arrow) {
  if (!IsFull()) arrows_.push_back(arrow);
}

void ArrowProgram::TakeBack() {
  if (!arrows_.empty()) arrows_.pop_back();
}

std::vector<int> ArrowProgram::Rings() const {
  std::vector<int> rings{START};
  for (const int arrow : arrows_) {
    const int next = PIPES[rings.back() - 1].ways[arrow - 1];
    // The walk ends at the flame or where no pipe leads on, and later arrows are ignored. UP as
    // the first arrow finds 0 at ring 14, so the way is that ring alone.
    if (rings.back() == FLAME || next == 0) break;
    rings.push_back(next);
  }
  return rings;
}

std::vector<ArrowProgram::Ring> ArrowProgram::Way() const {
  std::vector<Ring> way;
  for (const int ring : Rings()) way.push_back(PIPES[ring - 1].at);
  return way;
}

bool ArrowProgram::Start() {
  started_ = Rings().back() == FLAME;
  // Whoever wants to show the failed way must take it, and the arrows, before calling Start().
  if (!started_) arrows_.clear();
  return started_;
}

std::vector<int> ArrowProgram::Saved() const {
  std::vector<int> saved{started_ ? 1 : 0};
  saved.insert(saved.end(), arrows_.begin(), arrows_.end());
  return saved;
}

void ArrowProgram::Restore(const std::vector<int>& saved) {
  // The test for empty comes first, since the range below begins one after the front.
  if (saved.empty() || saved.size() > LENGTH + 1 || !std::all_of(saved.begin() + 1, saved.end(), IsArrow)) return;
  arrows_.assign(saved.begin() + 1, saved.end());
  // A saved start counts only if the arrows just restored really lead to the flame.
  started_ = saved.front() == 1 && Rings().back() == FLAME;
}

void ArrowProgram::Solve() {
  // Runs through rings 14, 15, 11, 10, 1, 2, 4, 3, 5, 7 and 13, which takes all ten places. A
  // change to PIPES must keep this way open.
  arrows_ = {RIGHT, UP, LEFT, UP, RIGHT, DOWN, LEFT, DOWN, RIGHT, DOWN};
  started_ = true;
}

}  // namespace levelext
