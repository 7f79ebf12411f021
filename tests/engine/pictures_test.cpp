/*
 * Checks that the shaped pictures used in each frame survive ForgetOldest however large they are,
 * and that those unused for some frames are let go.
 */
#include "engine/pictures.h"

#include <gtest/gtest.h>

#include "engine/document.h"

using namespace engine;

// On a large screen that alone can be more than is otherwise kept.
TEST(PicturesTest, WhatIsOnTheScreenStays) {
  OpenDocuments(ASSETS);
  pictures::Open(nullptr);
  const std::string path = FindPicture("assets/window_icon").path;
  const double size = 3400. / pictures::Get(path, true)->width;
  // Each which gives another height and so a shape of its own; without waiting, null means it
  // isn't at hand.
  const auto shown = [&](int which, bool wait) {
    return pictures::GetShaped(path, {size, 0, 0, size + which, 0, 0}, wait) != nullptr;
  };
  for (int frame = 0; frame < 5; ++frame) {
    pictures::ForgetOldest();
    for (int which = 0; which < 5; ++which) EXPECT_TRUE(shown(which, frame == 0)) << frame << ": " << which;
  }
  for (int frame = 0; frame < 5; ++frame) {
    pictures::ForgetOldest();
    EXPECT_TRUE(shown(4, false));
  }
  EXPECT_FALSE(shown(0, false));
  pictures::Close();
}
