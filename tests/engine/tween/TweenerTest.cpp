/*
 * Checks how a tween component turns passing time into a place between its two ends. The door goes
 * from 0 to 100 along x in one second, so a position reads as a percentage of the way. Steps drive
 * it, while setFactor puts it somewhere at once.
 */
#include "engine/tween/Tweener.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

class Tweeners : public EngineTest {
 protected:
  Ref<Object> door = Object::make("door");
  Ref<TweenPosition> tween = door->add<TweenPosition>();
  Tweeners() { tween->to = {100, 0, 0}; }
};

TEST_F(Tweeners, EachStyleGoesItsWay) {
  using Style = Tweener::Style;
  // After 1.2 seconds, once stands at 100, loop has begun again and is at 20, and pingPong is on
  // its way back at 80.
  const struct {
    Style style;
    std::vector<float> places;  // every 0.3 seconds of a tween of one
  } cases[] = {{Style::once, {30, 60, 90, 100, 100, 100, 100}},
               {Style::loop, {30, 60, 90, 20, 50, 80, 10}},
               {Style::pingPong, {30, 60, 90, 80, 50, 20, 10}}};
  for (const auto& [style, places] : cases) {
    tween->style = style;
    // The last style may have left the tween turned round or at its end, so direction and place
    // are both set anew.
    tween->playForward();
    tween->reset();
    for (size_t i = 0; i < places.size(); ++i) {
      engine.step(0.3f);
      EXPECT_NEAR(door->localPosition().x, places[i], 0.01f) << static_cast<int>(style) << " " << i;
    }
  }
}

TEST_F(Tweeners, TurnAroundWaitAndBend) {
  tween->delay = 0.2f;
  engine.step(0.1f);
  EXPECT_FLOAT_EQ(door->localPosition().x, 0);
  engine.step(0.6f);  // half a second after the delay
  EXPECT_NEAR(door->localPosition().x, 50, 0.01f);
  tween->delay = 0;
  tween->playReverse();
  // Back from 50 at the same speed: 0.2 seconds take off 20.
  engine.step(0.2f);
  EXPECT_NEAR(door->localPosition().x, 30, 0.01f);
  door->setActive(false);  // it stands still
  engine.step(0.2f);
  door->setActive(true);
  EXPECT_NEAR(door->localPosition().x, 30, 0.01f);

  tween->points = {{0, 0}, {0.5f, 1}, {1, 0}};  // there and back
  // A quarter of the time is half the way up to the peak at 0.5, thus 50.
  tween->setFactor(0.25f);
  EXPECT_NEAR(door->localPosition().x, 50, 0.01f);
  tween->gameTime = true;
  // With game time standing still, the tween must not move.
  engine.clock.scale = 0;
  tween->playForward();
  frames(10);
  EXPECT_NEAR(door->localPosition().x, 50, 0.01f);
}

TEST_F(Tweeners, APanelThatClosedOpensFromItsBeginning) {
  tween->restart(true);
  frames(6, 0.2f);
  tween->restart(false);
  // 0.6 seconds are too short for the whole way back, so the next restart finds the door in
  // between and must still begin at 0.
  frames(3, 0.2f);
  tween->restart(true);
  EXPECT_FLOAT_EQ(door->localPosition().x, 0);
  engine.step(0.2f);
  EXPECT_NEAR(door->localPosition().x, 20, 0.01f);
}

TEST(Easing, ACurveThatNobodyKnowsIsStraight) { EXPECT_EQ(ease(static_cast<Ease>(253), 0.25f), 0.25f); }

}  // namespace
}  // namespace engine
