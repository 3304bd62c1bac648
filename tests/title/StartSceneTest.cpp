// The start scene as a player sees it: drawn off-screen, every kind of widget leaves its mark on the picture.
#include "engine/core/Engine.h"
#include "engine/draw/Display.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "engine/view/Camera.h"
#include "engine/view/Screen.h"
#include "engine/view/Stage.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(StartScene, ShowsEveryKindOfWidgetAndAnswers) {
  Display display(Display::Kind::offscreen, 1136, 640);
  ASSERT_TRUE(display.canDraw());
  Engine engine{CONTENT_DIR};
  module<Screen>().resize(1136, 640);
  module<Stage>().showOn(&display);
  engine.scenes.load("SplashScene");
  auto run = [&](float seconds) {
    for (float t = 0; t < seconds; t += 0.1f) engine.step(0.1f);
  };
  run(0.9f);
  EXPECT_EQ(engine.scenes.active(), "SplashScene");
  run(0.5f);
  ASSERT_EQ(engine.scenes.active(), "StartScene");

  // How many pixels differ from the empty background around an object.
  auto mark = [&](const char* path, int reach) {
    const Ref<Object> object = engine.world.find(path);
    EXPECT_TRUE(object) << path;
    if (!object) return 0;
    const Vec2 at(Camera::forLayer(object->layer)->worldToScreen(object->position()));
    const Image picture = display.read();
    const Color empty = picture.at(2, 2);
    int marked = 0;
    for (int y = -reach; y <= reach; ++y)
      for (int x = -reach; x <= reach; ++x)
        marked += !(picture.at(static_cast<int>(at.x) + x, static_cast<int>(at.y) + y) == empty);
    return marked;
  };
  EXPECT_GT(mark("UI Root/Heading", 15), 50);                // letters
  EXPECT_GT(mark("UI Root/greet", 20), 1600);                // a button's face
  EXPECT_GT(mark("UI Root/List/Content/Pilots", 20), 1600);  // a row of the list
  EXPECT_GT(mark("Space/Box", 50), 8000);                    // the box behind them
  EXPECT_EQ(mark("UI Root/answer", 10), 0);

  const Vec2 button(Camera::forLayer(5)->worldToScreen(engine.world.find("UI Root/greet")->position()));
  module<Input>().press(Input::mouse, button);
  run(0.1f);
  module<Input>().release(Input::mouse);
  run(0.2f);
  EXPECT_GT(mark("UI Root/answer", 10), 30);
}
