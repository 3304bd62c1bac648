/*
 * Plays clips on objects and checks what they do in time: the calls they make, the values they
 * move and the states a controller passes through. Most tests write small JSON files to a
 * temporary folder, add it to the resources and step the engine by hand, so that each expected
 * value follows from the sum of the steps. The fixture holds one robot with an Animator and a
 * Fighter that writes down the calls it gets. Later tests turn to layered tracks with their events
 * and to a joint with a limit.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/RotationLimit.h"
#include "engine/animation/SkeletalAnimation.h"
#include "engine/math/angles.h"
#include "engine/system/files.h"
#include "engine/tween/motions.h"
#include "tests/engine/core/fixture.h"

namespace engine {
namespace {

struct Fighter : Component {
  std::string heard;
  void OnHit(int power) { heard += "hit" + std::to_string(power) + " "; }
  void OnEnd() { heard += "end "; }
};
// The listing gives the methods the names by which a clip's calls find them.
COMPONENT(Fighter, OnHit, OnEnd)

struct Pooled : Component {
  int returned = 0;
  // Switches its own object off from within a clip's call, so the Animator that is making the call
  // becomes inactive in the midst of its work.
  void GoHome() {
    ++returned;
    object().setActive(false);
  }
};
COMPONENT(Pooled, GoHome)

class Animators : public EngineTest {
 protected:
  Ref<Object> robot = Object::make("robot");
  Ref<Fighter> fighter = robot->add<Fighter>();
  Ref<Animator> animator = robot->add<Animator>();
};

TEST_F(Animators, AStandInMakesTheCallsThatTheGameWaitsFor) {
  // There is no file of this path, so the length and calls given here are what is played.
  animator->setClip("attack", Clip::load("no/such/clip",
                                         {.length = 0.5f,
                                          .calls = {{0, "OnHit", 1}, {0.3f, "OnHit", 2}, {0.5f, "OnEnd"}}}));
  animator->play("attack");
  frames(3, 0.1f);
  EXPECT_EQ(fighter->heard, "hit1 hit2 ");
  frames(5, 0.1f);
  EXPECT_EQ(fighter->heard, "hit1 hit2 end ");
  EXPECT_TRUE(animator->isOver());
  // The start is a share of the length: 0.5 of 0.5 s is 0.25 s. The call at 0 is left out, those
  // at 0.3 and 0.5 are made.
  animator->play("attack", 0.5f);  // not what lies before
  frames(5, 0.1f);
  EXPECT_EQ(fighter->heard, "hit1 hit2 end hit2 end ");
}

TEST_F(Animators, ALoopMakesItsCallsInEachRound) {
  animator->setClip(
      "run", Clip::load("run", {.length = 0.2f, .calls = {{0.1f, "OnHit", 1}, {0.2f, "OnEnd"}}}), true);
  animator->play("run");
  // One long step must make up for the rounds it jumps over. 0.5 s passes the calls at 0.1, 0.2,
  // 0.3, 0.4 and 0.5, and the next 0.15 s passes the one at 0.6. The whole part of the normalized
  // time counts rounds: 0.65 / 0.2 = 3.25.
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
  // The change of state takes up this frame, and walk begins at 0. Half a second later the leg is
  // at 0.5 of the way to 10, thus at 5. Had the 0.1 s counted for walk, it would be at 6.
  engine.step(0.1f);
  EXPECT_EQ(animator->state(), "walk");
  engine.step(0.5f);
  EXPECT_NEAR(leg->localPosition().z, 5, 0.01f);
  frames(2, 0.5f);
  EXPECT_EQ(animator->state(), "idle");  // the trigger is used up
}

TEST_F(Animators, APooledEffectReportsEachTimeItIsShown) {
  animator->setClip("burst", Clip::load("burst", {.length = 0.2f, .calls = {{0.2f, "OnEnd"}}}));
  animator->play("burst");
  frames(3, 0.1f);
  EXPECT_EQ(std::exchange(fighter->heard, ""), "end ");
  // Switching the object off and on starts the finished clip from its beginning, so its last call
  // is made a second time.
  robot->setActive(false);
  robot->setActive(true);
  frames(3, 0.1f);
  EXPECT_EQ(std::exchange(fighter->heard, ""), "end ");
  robot->setActive(false);
  // What is played while the object is off must hold when it comes back, and not give way to the
  // clip that ran before.
  animator->play("other");
  robot->setActive(true);
  EXPECT_EQ(animator->state(), "other");
}

// An effect that its last call puts back into the pool begins anew, whatever state would have come next.
TEST_F(Animators, WhatACallSwitchesOffGoesToNoOtherState) {
  const std::string folder = testing::TempDir() + "/pooled-test";
  // The call at 0.2 and the way to rest fall on the same moment, the end of the clip. The call
  // comes first and switches the effect off. If the Animator still went on to rest, the second
  // showing would begin there and GoHome would not be called again.
  writeFile(folder + "/animators/burst.json", R"({"start": "burst", "states": {
    "burst": {"clip": "burst", "next": [{"to": "rest", "atEnd": true}]}, "rest": {"clip": "rest"}}})");
  writeFile(folder + "/clips/burst.json", R"({"length": 0.2, "calls": [{"time": 0.2, "call": "GoHome"}]})");
  writeFile(folder + "/clips/rest.json", R"({"length": 1})");
  engine.resources.addFolder(folder);
  const auto effect = Object::make("effect");
  const auto pooled = effect->add<Pooled>();
  effect->add<Animator>()->setController("burst");
  for (int shown = 1; shown <= 2; ++shown) {
    effect->setActive(true);
    // Four frames make 0.4 s, enough to pass the call at 0.2 even if the first frame only begins
    // the state.
    frames(4, 0.1f);
    EXPECT_EQ(pooled->returned, shown);
  }
}

TEST_F(Animators, AFlagLeadsOutOfAnyStateOnce) {
  const std::string folder = testing::TempDir() + "/any-state-test";
  writeFile(folder + "/animators/robot.json", R"({"start": "idle", "any": [
    {"to": "hit", "when": {"isHit": true}}, {"to": "down", "when": {"isDown": true}}], "states": {
    "idle": {"loop": true}, "hit": {"next": [{"to": "idle", "when": {"isHit": false}}]}, "down": {}}})");
  engine.resources.addFolder(folder);
  animator->setController("robot");
  // These states have no clip and count as one second long, so 0.4 s reads as 0.4. Nothing leads
  // out of down once its flag is false, and its time goes on from 0.4 to 0.9.
  const struct {
    const char* parameter;
    bool value;
    const char* state;
    float time;  // after half a second: it begins in the first of five frames, and only once
  } steps[] = {{"isHit", true, "hit", 0.4f},
               {"isHit", false, "idle", 0.4f},
               {"isDown", true, "down", 0.4f},
               {"isDown", false, "down", 0.9f}};
  for (const auto& [parameter, value, state, time] : steps) {
    // The flag stays true for all five frames. If it led into the state again each time, the
    // normalized time would start over and not reach 0.4.
    animator->set(parameter, value);
    frames(5, 0.1f);
    EXPECT_EQ(animator->state(), state);
    EXPECT_NEAR(animator->normalizedTime(), time, 0.001f) << parameter;
  }
}

// Fading supplies what the track "alpha" reads and writes. The other fields are reached through
// their listing as "Lamp." and the name.
struct Lamp : Component, Fading {
  float light = 0;
  int level = 0;
  Color color;
  std::string picture;
  float opacity = 1;
  float alpha() const override { return opacity; }
  void setAlpha(float alpha) override { opacity = alpha; }
};
COMPONENT(Lamp, light, level, color, picture)

TEST_F(Animators, AClipChangesWhateverAComponentLists) {
  const std::string folder = testing::TempDir() + "/settings-test";
  // Numbers and colours are blended between their keys, while texts and flags hold one key until
  // the next is due. At 0.5 s the light is 0.5 and the level 4.5, rounded to 5, but the picture
  // has been "on" since 0.4. The last two tracks find nothing to change.
  writeFile(folder + "/clips/flash.json", R"({"length": 1, "tracks": [
    {"path": "lamp", "what": "Lamp.light", "keys": [[0, 0], [1, 1]]},
    {"path": "lamp", "what": "Lamp.level", "keys": [[0, 0], [1, 9]]},
    {"path": "lamp", "what": "Lamp.color", "keys": [[0, [0, 0, 0, 1]], [1, [1, 0, 0, 1]]]},
    {"path": "lamp", "what": "Lamp.picture", "keys": [[0, "off"], [0.4, "on"]]},
    {"path": "lamp", "what": "alpha", "keys": [[0, 1], [1, 0]]},
    {"path": "lamp/glow", "what": "active", "keys": [[0, false], [0.4, true]]},
    {"path": "lamp", "what": "Lamp.nothing", "keys": [[0, 0]]},
    {"path": "lamp/glow", "what": "alpha", "keys": [[0, 0]]}]})");
  engine.resources.addFolder(folder);
  const auto object = Object::make("lamp", robot.get()), glow = Object::make("glow", object.get());
  const auto lamp = object->add<Lamp>();
  // Playing sets the values of time 0 at once, before a frame has passed, so the lamp does not
  // show its former look for a moment.
  animator->play("flash");
  EXPECT_FALSE(glow->isActive());
  EXPECT_EQ(lamp->picture, "off");
  frames(2, 0.25f);
  EXPECT_FLOAT_EQ(lamp->light, 0.5f);
  EXPECT_EQ(lamp->level, 5);  // between 4 and 5
  EXPECT_EQ(lamp->color, (Color{0.5f, 0, 0, 1}));
  EXPECT_EQ(lamp->picture, "on");
  EXPECT_FLOAT_EQ(lamp->opacity, 0.5f);
  EXPECT_TRUE(glow->isActive());
  // One complaint for each track without a target, although the clip has been applied several
  // times by now.
  EXPECT_EQ(log, (std::vector<std::string>{"clip flash: lamp has no Lamp.nothing",
                                           "clip flash: glow has no alpha"}));
  EXPECT_EQ(Clip::load("flash"), Clip::load("flash"));  // read once
}

TEST_F(Animators, ACallsWorkIsSeenByTheStepsOfTheNextFrame) {
  struct Gun : Component {
    int waiting = 0, shown = 0;
    // Steps come before the calls of clips within a frame. What Fire leaves in waiting is
    // therefore taken over one frame later.
    void onStep() override { shown += std::exchange(waiting, 0); }
    void Fire() { ++waiting; }
  };
  // The type is local to this test, so it is listed here by hand. Being static, the listing is
  // done once even if the test runs again.
  static const bool listed =
      ComponentType::list(componentType<Gun>(), "Gun", {detail::member<&Gun::Fire>("Fire")});
  ASSERT_TRUE(listed);
  const auto gun = robot->add<Gun>();
  animator->setClip("shot", Clip::load("shot", {.calls = {{0.1f, "Fire"}}}));
  animator->play("shot");
  engine.step(0.1f);
  EXPECT_EQ(gun->waiting, 1);
  EXPECT_EQ(gun->shown, 0);
  engine.step(0.1f);
  EXPECT_EQ(gun->shown, 1);
}

TEST_F(Animators, TracksPlayOverOneAnotherAndTellWhatHappens) {
  const std::string folder = testing::TempDir() + "/skeletal-test";
  writeFile(folder + "/clips/pilot/talk.json", R"({"length": 1, "calls": [{"time": 0.5, "call": "blink"}],
    "tracks": [{"path": "jaw", "what": "position", "keys": [[0, 10, 0, 0]]}]})");
  engine.resources.addFolder(folder);
  const Ref<Object> jaw = Object::make("jaw", robot.get());
  const auto pilot = robot->add<SkeletalAnimation>();
  pilot->folder = "pilot";
  std::string heard;
  // The text is copied into the handler, since the parameter is gone by the time an event is
  // raised. heard is shared by all handlers, which makes their order visible.
  const auto note = [&](Event<const SkeletalAnimation::Entry&>& event, const std::string& what) {
    event.add(pilot.get(), [&heard, what](const SkeletalAnimation::Entry& entry) {
      heard += entry.animation + std::to_string(entry.track) + " " + what + ", ";
    });
  };
  note(pilot->started, "starts");
  note(pilot->interrupted, "gives way");
  note(pilot->ended, "is gone");
  note(pilot->completed, "completes");
  pilot->keyed.add(pilot.get(),
                   [&](const auto&, const Clip::TimedCall& call) { heard += call.operation + ", "; });

  pilot->set(0, "rest", false);  // there is no such file: a stand-in of one second
  // Mixing in takes 0.5 s. After 0.25 s talk has half its weight, and the jaw is half way from 0
  // to 10.
  pilot->set(1, "talk", true)->mix = 0.5f;
  engine.step(0.25f);
  EXPECT_NEAR(jaw->localPosition().x, 5, 0.01f);
  engine.step(0.5f);
  EXPECT_EQ(std::exchange(heard, ""), "rest0 starts, talk1 starts, blink, ");
  EXPECT_FLOAT_EQ(jaw->localPosition().x, 10);
  // nod waits for the end of talk's running round. Talk stands at 0.75 s, and the next half second
  // takes it past 1 s. It then completes, gives way and is gone in the same step, although nod
  // takes 0.2 s to mix in.
  pilot->add(1, "nod", false)->mix = 0.2f;
  engine.step(0.5f);
  EXPECT_EQ(std::exchange(heard, ""),
            "rest0 completes, talk1 completes, talk1 gives way, talk1 is gone, nod1 starts, ");
  engine.step(0.3f);
  EXPECT_EQ(std::exchange(heard, ""), "");
  EXPECT_EQ(pilot->current(1)->animation, "nod");
  // A track on which nothing was set gives null and no error.
  EXPECT_EQ(pilot->current(7), nullptr);

  engine.step(1);  // the nod is over: what is added now need not wait
  pilot->add(1, "talk", true);
  engine.step(0.1f);
  EXPECT_EQ(pilot->current(1)->animation, "talk");
}

TEST_F(Animators, AJointTurnsNoFurtherThanItsLimit) {
  const auto carriage = robot->add<RotationLimit>();
  carriage->min = -30;
  carriage->max = 45;
  // Leaves it to this test when the limit is applied: after the angles are set and before they are
  // read.
  carriage->isAutomatic = false;
  // The joint turns about y alone. 170 is cut to 45, 270 is the same as -90 and is cut to -30, and
  // a turn about x is dropped altogether.
  const struct {
    Vec3 wanted, allowed;
  } cases[] = {{{0, 20, 0}, {0, 20, 0}},
               {{0, 170, 0}, {0, 45, 0}},
               {{0, 270, 0}, {0, -30, 0}},
               {{50, 0, 0}, {0, 0, 0}}};
  for (const auto& [wanted, allowed] : cases) {
    robot->setLocalAngles(wanted);
    carriage->apply();
    // A quaternion and its negative mean the same rotation, so a dot product of -1 is as good as
    // 1.
    EXPECT_NEAR(std::abs(dot(robot->localRotation(), fromAngles(allowed))), 1, 1e-5f)
        << wanted.x << " " << wanted.y;
  }
}

}  // namespace
}  // namespace engine
