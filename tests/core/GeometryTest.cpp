/*
 * Compares angles, layer changes, screen shapes and hash tables with fixed results. The layer and
 * screen tests each build an Engine first; the angle tests need none.
 */
#include "core/geometry.h"
#include "core/hashtable.h"
#include "core/prelude.h"
#include "engine/core/Engine.h"
#include "engine/view/Screen.h"
#include "tests/core/DebugLines.h"

using namespace Common;
using engine::Vec3;

namespace {

// Headings start at +z, grow towards +x and ignore height. In the last case a full turn added to
// the tiny negative angle would round to 360, but the result has to be 0.
TEST(Geometry, HeadingsTurnClockwiseOnTheGround) {
  const struct {
    Vec3 to;
    float heading;
  } cases[] = {{{0, 3, 2}, 0},    {{1, 5, 0}, 90}, {{0, 0, -1}, 180},
               {{-1, 0, 0}, 270}, {{0, 1, 0}, 0},  {{-1e-9f, 0, 1}, 0}};
  for (const auto& [to, heading] : cases) EXPECT_FLOAT_EQ(GetRotationAngle(Vec3(0), to), heading);
}

// These angles start at up and grow towards the left, so (-1, 0) is 90. No offset at all counts as
// 0.
TEST(Geometry, CursorAnglesCoverTheFullTurn) {
  const float cases[][3] = {{0, 0, 0},   {0, 1, 0},    {0, -1, 180}, {1, 0, 270}, {-1, 0, 90},
                            {1, 1, 225}, {-1, -1, 45}, {1, -1, 315}, {-1, 1, 135}};
  for (const auto& [x, y, angle] : cases) EXPECT_NEAR(GetRotationAngle(x, y), angle, 1e-4) << x << ", " << y;
}

TEST(Geometry, TellsTheSideOfATarget) {
  const Vec3 up(0, 1, 0), ahead(0, 0, 1);
  EXPECT_EQ(AngleDir(ahead, {1, 0, 1}, up), 1);
  EXPECT_EQ(AngleDir(ahead, {-1, 0, 0}, up), -1);
  // Straight behind is in line too, so it counts as neither side.
  EXPECT_EQ(AngleDir(ahead, {0, 0, -2}, up), 0);
}

TEST(Geometry, LayersMoveExceptIgnoredOnes) {
  engine::Engine engine{CONTENT_DIR};
  Ref<Object> unit = Object::make("unit"), effect = Object::make("effect", unit.get()),
              spark = Object::make("spark", effect.get());
  effect->layer = 25;
  spark->layer = 3;  // has no name
  spark->setActive(false);
  // The effect is skipped, but its child is still reached, even inactive. Bit 3 doesn't hold spark
  // back, because that layer has no name.
  SetLayer(21, *unit, 1 << 25 | 1 << 3);
  EXPECT_EQ(unit->layer, 21);
  EXPECT_EQ(effect->layer, 25);
  EXPECT_EQ(spark->layer, 21);
}

TEST(Geometry, ScreensHaveAShape) {
  engine::Engine engine{CONTENT_DIR};
  const struct {
    int width, height;
    // This is 16:9 divided by the shape the screen is counted as: 1280 x 800 counts as 1.5 and not
    // 1.6, and 1.7777778 / 1.5 is 1.1851852.
    float rate;
  } cases[] = {{1024, 768, 1.3333333f},
               {1280, 800, 1.1851852f},
               {1920, 1080, 1},
               {800, 800, 1.7777778f},
               {1300, 1000, 1.7777778f}};  // 1.3f lies below 1.3
  for (const auto& [width, height, rate] : cases) {
    engine::module<engine::Screen>().resize(width, height);
    EXPECT_FLOAT_EQ(getAspectRate(), rate) << width << " x " << height;
  }
}

TEST(Hash, TakesKeysAndValuesInTurn) {
  auto table = Hash("self", 7, std::string("mode"), "fast");
  EXPECT_EQ(std::any_cast<int>(table->at("self")), 7);
  EXPECT_EQ(std::any_cast<std::string>(table->at("mode")), "fast");

  DebugLines log;
  // An odd count is logged and gives null, while a repeated key throws.
  EXPECT_EQ(Hash("a", 1, "b"), nullptr);
  EXPECT_THAT(log.errors,
              testing::ElementsAre("Create Hash Error: Hash requires an even number of arguments!"));
  EXPECT_THROW(Hash("a", 1, "a", 2), std::invalid_argument);
}

}  // namespace
