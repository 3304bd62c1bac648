// What aims at a point, and marks that slide to what is touched.
#include "battle/view/actions/AimIKTarget.h"
#include "battle/view/actions/TracerApproch.h"
#include "engine/core/Engine.h"
#include "tests/engine/core/fixture.h"
#include "ui/buttons/PressingHoverListener.h"

namespace {

using engine::Vec3;
struct Aim : engine::EngineTest {};

TEST_F(Aim, ARigLooksAtItsPinAndKnowsItsTarget) {
  const Ref<Object> gun = Object::make("Gun"), pin = Object::make("Pin"), marked = Object::make("Target");
  const auto target = marked->add<AimIKTarget>();
  target->aimIK = gun->add<AimIK>();
  target->aimIK->transform = gun;
  target->pin = pin;
  pin->setPosition({5, 0, 0});
  marked->setPosition({1, 2, 3});
  engine.step(0.1f);
  // The rig turns to the pin, five units along x, and not to the marked object, whose position it
  // only holds as its target.
  EXPECT_GT(gun->forward().x, 0.999f);
  EXPECT_EQ(target->aimIK->target, Vec3(1, 2, 3));
}

TEST_F(Aim, AMarkSetsOutAnewFromWhereItStands) {
  const Ref<Object> button = Object::make("Button"), mark = Object::make("Mark"), goal = Object::make("Goal");
  const auto tracer = button->add<TracerApproch>();
  tracer->tracer = mark;
  tracer->targetObject = goal;
  goal->setLocalPosition({8, 0, 0});
  engine.step(0.1f);
  const auto touched = button->component<PressingHoverListener>();
  // Half a second is about half the way of what is left: from 0 to 8 that is 4, and from there 6.
  // A mark that began again at 0 would be at 4 once more.
  for (const float halfway : {4, 6}) {
    touched->onStartHoverE();
    for (int i = 0; i < 5; ++i) engine.step(0.1f);
    EXPECT_NEAR(mark->localPosition().x, halfway, 0.9f);
  }
  for (int i = 0; i < 10; ++i) engine.step(0.1f);
  // The last second lets the slide end, and then it stands on the goal exactly.
  EXPECT_EQ(mark->localPosition().x, 8);
}

}  // namespace
