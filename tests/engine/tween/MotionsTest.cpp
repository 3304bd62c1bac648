/*
 * Checks the motions that move, turn, scale and fade an object over time. A motion is begun by a
 * call and then carried on by the engine's steps, so the tests begin one, step past its end and
 * look at the object. Ends are heard through note, which adds a word to a text, so that their
 * order shows as well.
 */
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
  struct Pose {
    Vec3 place{1, 2, 3}, angles{0, 350, 0}, scale{1, 1, 1};
  };
  // Puts the robot back to its start, runs one motion and compares the whole pose. Whatever the
  // end does not name keeps its start, so a motion must also leave the other parts alone.
  const auto expectEnd = [&](const char* name, const Pose& end, const std::function<void()>& begin) {
    const Pose start;
    robot->setLocalPosition(start.place);
    robot->setLocalAngles(start.angles);
    robot->setLocalScale(start.scale);
    begin();
    float farthestTurn = 0;
    // 30 steps of 0.02 are 0.6 seconds, a little more than the motion's 0.5.
    for (int i = 0; i < 30; ++i) {
      engine.step(0.02f);
      // 5 degrees is the middle between 350 and 20. The short way stays within 15 degrees of it,
      // the long way would pass its opposite. The remainder makes 350 and -10 the same angle.
      farthestTurn = std::max(farthestTurn, std::abs(std::remainder(robot->localAngles().y - 5, 360.0f)));
    }
    EXPECT_LT(length(robot->localPosition() - end.place), 1e-4f) << name;
    EXPECT_LT(length(robot->localScale() - end.scale), 1e-4f) << name;
    EXPECT_NEAR(std::remainder(robot->localAngles().y - end.angles.y, 360.0f), 0, 0.01f) << name;
    EXPECT_LE(farthestTurn, 15.01f) << name;  // the shorter way round
    EXPECT_FALSE(isInMotion(*robot)) << name;
  };
  const Motion motion{.seconds = 0.5f};
  expectEnd("move", {.place = {5, 6, 7}}, [&] { moveTo(robot, {5, 6, 7}, motion); });
  expectEnd("path", {.place = {5, 6, 7}}, [&] { moveAlong(robot, {{9, 9, 9}, {5, 6, 7}}, false, motion); });
  expectEnd("turn", {.angles = {0, 20, 0}}, [&] { turnTo(robot, {0, 20, 0}, motion); });
  expectEnd("scale", {.scale = {2, 2, 2}}, [&] { scaleTo(robot, {2, 2, 2}, motion); });
  // A shake and a punch end where they began.
  expectEnd("shake", {}, [&] { shake(robot, {1, 1, 1}, motion); });
  expectEnd("punch", {}, [&] { punch(robot, {0, 0, -1}, motion); });
}

TEST_F(Motions, ANewOneReplacesTheOldWithoutItsEnd) {
  moveTo(robot, {9, 0, 0}, {.seconds = 0.1f, .end = note("first")});
  scaleTo(robot, {2, 2, 2}, {.seconds = 0.1f, .end = note("size")});
  engine.step(0.05f);
  // Both moves drive the position, so the first ends unheard, even though the second still waits
  // for its delay. The scaling is another kind of motion and goes on.
  moveLocalTo(robot, {0, 5, 0}, {.seconds = 0.1f, .delay = 0.1f, .end = note("second")});
  frames(10, 0.05f);
  EXPECT_EQ(heard, "size second ");
  EXPECT_EQ(robot->localPosition(), Vec3(0, 5, 0));

  const Ref<Object> arm = Object::make("arm", robot.get());
  moveTo(arm, {1, 1, 1}, {.end = note("arm")});
  stopMotions(*robot);
  moveTo(robot, {1, 1, 1}, {.end = note("gone")});
  // The robot takes its arm along. Steps after this must neither call an end nor touch what is
  // gone.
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
  // The button keeps its own alpha, as it is multiplied by that of the window above it; halving
  // both would show it at a quarter. Meshes have no such inheritance here, so both get the opacity
  // themselves.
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
