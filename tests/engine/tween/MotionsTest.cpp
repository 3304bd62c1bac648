#include "engine/tween/motions.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/view/MeshView.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

class Motions : public EngineTest {
 protected:
  Ref<Object> robot = Object::make("robot");
  std::string heard;
  std::function<void()> note(const std::string& what) {
    return [this, what] { heard += what + " "; };
  }
};

TEST_F(Motions, EachArrivesWhereItShould) {
  const Vec3 start{1, 2, 3};
  const auto motion = [] { return Motion{.seconds = 0.5f}; };
  const struct {
    const char* name;
    std::function<void()> begin;
    Vec3 place, angles, scale;
  } cases[] = {
      {"move",
       [&] {
         moveTo(robot, {5, 6, 7}, motion());
       },
       {5, 6, 7},
       {0, 350, 0},
       {1, 1, 1}},
      {"path",
       [&] {
         moveAlong(robot, {{9, 9, 9}, {5, 6, 7}}, false, motion());
       },
       {5, 6, 7},
       {0, 350, 0},
       {1, 1, 1}},
      {"turn",
       [&] {
         turnTo(robot, {0, 20, 0}, motion());
       },
       start,
       {0, 20, 0},
       {1, 1, 1}},
      {"scale",
       [&] {
         scaleTo(robot, {2, 2, 2}, motion());
       },
       start,
       {0, 350, 0},
       {2, 2, 2}},
      {"shake",
       [&] {
         shake(robot, {1, 1, 1}, motion());
       },
       start,
       {0, 350, 0},
       {1, 1, 1}},
      {"punch",
       [&] {
         punch(robot, {0, 0, -1}, motion());
       },
       start,
       {0, 350, 0},
       {1, 1, 1}},
  };
  for (const auto& [name, begin, place, angles, scale] : cases) {
    robot->setLocalPosition(start);
    robot->setLocalAngles({0, 350, 0});
    robot->setLocalScale({1, 1, 1});
    begin();
    float farthestTurn = 0;
    for (int i = 0; i < 30; ++i) {
      engine.step(0.02f);
      farthestTurn = std::max(farthestTurn, std::abs(std::remainder(robot->localAngles().y - 5, 360.0f)));
    }
    EXPECT_LT(length(robot->localPosition() - place), 1e-4f) << name;
    EXPECT_LT(length(robot->localScale() - scale), 1e-4f) << name;
    EXPECT_NEAR(std::remainder(robot->localAngles().y - angles.y, 360.0f), 0, 0.01f) << name;
    EXPECT_LE(farthestTurn, 15.01f) << name;  // the shorter way round
    EXPECT_FALSE(isInMotion(*robot)) << name;
  }
}

TEST_F(Motions, ANewOneReplacesTheOldWithoutItsEnd) {
  moveTo(robot, {9, 0, 0}, {.seconds = 0.1f, .end = note("first")});
  scaleTo(robot, {2, 2, 2}, {.seconds = 0.1f, .end = note("size")});
  engine.step(0.05f);
  moveLocalTo(robot, {0, 5, 0}, {.seconds = 0.1f, .delay = 0.1f, .end = note("second")});
  frames(10, 0.05f);
  EXPECT_EQ(heard, "size second ");
  EXPECT_EQ(robot->localPosition(), Vec3(0, 5, 0));

  const Ref<Object> arm = Object::make("arm", robot.get());
  moveTo(arm, {1, 1, 1}, {.end = note("arm")});
  stopMotions(*robot);
  moveTo(robot, {1, 1, 1}, {.end = note("gone")});
  robot->destroyNow();
  frames(50);
  EXPECT_EQ(heard, "size second ");
  EXPECT_TRUE(log.empty());
}

TEST_F(Motions, AFadeTakesTheWholeSubtreeAlong) {
  Object::make("screen")->add<Panel>();
  robot->setParent(engine.world.find("screen").get());
  const auto window = Object::make("window", robot.get())->add<Sprite>(),
             button = Object::make("button", &window->object())->add<Sprite>();
  const auto outer = Object::make("outer", robot.get())->add<MeshView>(),
             inner = Object::make("inner", &button->object())->add<MeshView>();
  fadeTo(robot, 0.5f, {.seconds = 0.1f});
  frames(10);
  EXPECT_FLOAT_EQ(window->alpha(), 0.5f);
  EXPECT_FLOAT_EQ(button->alpha(), 1);  // it fades with the window
  EXPECT_FLOAT_EQ(button->visibleAlpha(), 0.5f);
  EXPECT_FLOAT_EQ(outer->opacity, 0.5f);
  EXPECT_FLOAT_EQ(inner->opacity, 0.5f);
}

}  // namespace
}  // namespace engine
