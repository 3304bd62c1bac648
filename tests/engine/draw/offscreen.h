// A small picture to draw on, one unit for each pixel, and what one of its pixels looks like.
#pragma once

#include "engine/draw/Display.h"
#include "engine/draw/View.h"
#include "engine/math/projection.h"

#include <cmath>
#include <gtest/gtest.h>

namespace engine {

constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white{1, 1, 1, 1};

class OffscreenTest : public testing::Test {
 protected:
  static constexpr int side = 64;
  Display display{Display::Kind::offscreen, side, side};
  View view;  // the origin at the centre of the picture

  OffscreenTest() {
    view.viewport = {0, 0, side, side};
    view.projection = orthographic(side / 2.0f, 1, -100, 100);
  }
  void SetUp() override { ASSERT_TRUE(display.canDraw()); }

  // As "RRGGBB", counted from the lower left pixel.
  std::string pixel(int x, int y) const {
    const Color color = display.read().at(x, y);
    char text[8];
    const auto byte = [](float part) { return static_cast<int>(std::lround(part * 255)); };
    std::snprintf(text, sizeof text, "%02X%02X%02X", byte(color.r), byte(color.g), byte(color.b));
    return text;
  }
};

}  // namespace engine
