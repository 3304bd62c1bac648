#include "engine/animation/Animator.h"
#include "engine/system/files.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

struct Fighter : Component {
  std::string heard;
  void OnHit(int power) { heard += "hit" + std::to_string(power) + " "; }
  void OnEnd() { heard += "end "; }
};
COMPONENT(Fighter, OnHit, OnEnd)

class Animators : public EngineTest {
 protected:
  Ref<Object> robot = Object::make("robot");
  Ref<Fighter> fighter = robot->add<Fighter>();
  Ref<Animator> animator = robot->add<Animator>();
};

TEST_F(Animators, AStandInMakesTheCallsThatTheGameWaitsFor) {
  animator->setClip("attack", Clip::load("no/such/clip",
                                         {.length = 0.5f,
                                          .calls = {{0, "OnHit", 1}, {0.3f, "OnHit", 2}, {0.5f, "OnEnd"}}}));
  animator->play("attack");
  frames(3, 0.1f);
  EXPECT_EQ(fighter->heard, "hit1 hit2 ");
  frames(5, 0.1f);
  EXPECT_EQ(fighter->heard, "hit1 hit2 end ");
  EXPECT_TRUE(animator->isOver());
  animator->play("attack", 0.5f);  // not what lies before
  frames(5, 0.1f);
  EXPECT_EQ(fighter->heard, "hit1 hit2 end hit2 end ");
}

TEST_F(Animators, ALoopMakesItsCallsInEachRound) {
  animator->setClip(
      "run", Clip::load("run", {.length = 0.2f, .calls = {{0.1f, "OnHit", 1}, {0.2f, "OnEnd"}}}), true);
  animator->play("run");
  engine.step(0.5f);
  engine.step(0.15f);
  EXPECT_EQ(fighter->heard, "hit1 end hit1 end hit1 end ");
  EXPECT_NEAR(animator->normalizedTime(), 3.25f, 0.01f);
}

TEST_F(Animators, AControllerGoesFromStateToStateAndMovesWhatItAnimates) {
  const std::string folder = testing::TempDir() + "/animator-test";
  writeFile(folder + "/animators/robot.json",
            R"({"start": "idle", "parameters": {"moving": false}, "states": {
    "idle": {"clip": "idle", "loop": true, "next": [{"to": "walk", "when": {"moving": true}}]},
    "walk": {"clip": "walk", "next": [{"to": "idle", "atEnd": true}]}}})");
  writeFile(folder + "/clips/walk.json", R"({"length": 1, "tracks": [
    {"path": "leg", "what": "position", "keys": [[0, 0, 0, 0], [1, 0, 0, 10]]}]})");
  engine.resources.addFolder(folder);
  Ref<Object> leg = Object::make("leg", robot.get());
  animator->setController("robot");
  frames(3);
  EXPECT_EQ(animator->state(), "idle");
  animator->trigger("moving");
  engine.step(0.1f);
  EXPECT_EQ(animator->state(), "walk");
  engine.step(0.5f);
  EXPECT_NEAR(leg->localPosition().z, 5, 0.01f);
  frames(2, 0.5f);
  EXPECT_EQ(animator->state(), "idle");  // the trigger is used up
}

}  // namespace
}  // namespace engine
