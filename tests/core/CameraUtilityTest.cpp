/*
 * Gives two cameras a CameraUtility, runs one step for each of four screen sizes and checks how
 * much of the screen the first camera fills. It then doubles the width and reads the area again
 * without another step.
 */
#include "core/CameraUtility.h"
#include "engine/core/Engine.h"
#include "engine/view/Screen.h"

#include <gtest/gtest.h>

namespace {

TEST(CameraUtility, LeavesBarsAroundTheDesignShape) {
  const struct {
    int width, height;
    // A share of the screen: 0.75 of 2560 is 1920, which is 16:9 at 1080, and half of the
    // remaining 0.25 lies on the left.
    engine::Rect area;
  } cases[] = {{1920, 1080, {0, 0, 1, 1}},
               {2048, 1536, {0, 0, 1, 1}},
               {1280, 1024, {0, 0.03125f, 1, 0.9375f}},  // the 4:3 that the scene says
               {2560, 1080, {0.125f, 0, 0.75f, 1}}};
  for (const auto& [width, height, area] : cases) {
    engine::Engine engine{CONTENT_DIR};
    engine::module<engine::Screen>().resize(width, height);
    Ref<engine::Camera> first, second;
    for (auto* camera : {&first, &second}) {
      Ref<Object> object = Object::make("camera");
      *camera = object->add<engine::Camera>();
      object->add<CameraUtility>();
    }
    engine.step(0.02f);
    EXPECT_NEAR(first->area.x, area.x, 1e-6);
    EXPECT_NEAR(first->area.y, area.y, 1e-6);
    EXPECT_NEAR(first->area.width, area.width, 1e-6);
    EXPECT_NEAR(first->area.height, area.height, 1e-6);
    EXPECT_EQ(engine::Camera::all().size(), 3u);  // one draws the bars for both
    EXPECT_EQ(engine::Camera::all().front()->order, -99);

    engine::module<engine::Screen>().resize(width * 2, height);
    // The shape found in the step is kept: for 1280 x 1024, 1 / 0.9375 / 2 is 0.5333, and that
    // part of 2560 x 1024 is 4:3 again.
    EXPECT_NEAR(first->area.width, area.width / area.height / 2, 1e-6);
  }
}

}  // namespace
