/*
 * Starts timers on HelpDelayer, advances the engine frame by frame and compares the fixture's
 * diary, whose entries begin with the number of their frame. The expected frames fit steps of 0.02
 * seconds. Some timers return an id, by which they can be stopped or linked to names, and some
 * take a screen that has to be there still when the action is due.
 */
#include "core/async/HelpDelayer.h"
#include "tests/core/async/fixture.h"

namespace {

class HelpDelayerTest : public AsyncTest {
 protected:
  const Ref<HelpDelayer>& timers = HelpDelayer::Instance();
  Ref<Object> screen = Object::make("screen");
};

TEST_F(HelpDelayerTest, AWaitLastsAtLeastUntilTheNextFrame) {
  timers->DelayDo(0.05f, noting("delay"));
  timers->DelayDo(0, noting("none"));
  timers->InstantCoroutine(noting("instant"));
  EXPECT_THAT(diary, IsEmpty());
  // 0.05 seconds aren't over after two frames, 0.04, but after three, 0.06. No wait at all still
  // costs one frame.
  frames(4);
  EXPECT_THAT(diary, ElementsAre("1:none", "1:instant", "3:delay"));
}

TEST_F(HelpDelayerTest, TimersOfOneFrameRunInTheOrderInWhichTheyWereStarted) {
  timers->DelayDo(0.04f, noting("1"));
  timers->SetTimeInterval_Safe(0.02f, screen, noting("2"));
  frames(1);
  timers->InstantCoroutine(noting("3"));
  timers->DelayDo(0.01f, noting("4"), true);
  // 6 is started while frame 2 runs its timers, so it waits for frame 3 and doesn't join the round
  // that started it.
  timers->InstantCoroutine([&] {
    note("5");
    timers->InstantCoroutine(noting("6"));
  });
  frames(2);
  EXPECT_THAT(diary, ElementsAre("1:2", "2:1", "2:2", "2:3", "2:4", "2:5", "3:2", "3:6"));
}

TEST_F(HelpDelayerTest, GameTimeCanStandStill) {
  engine.clock.scale = 0;
  timers->DelayDo(0.01f, noting("game"));
  timers->DelayDo(0.01f, noting("real"), true);
  // SafeInstantCoroutine waits on game time and stays put at scale 0, unlike InstantCoroutine.
  timers->SafeInstantCoroutine(screen, noting("game instant"));
  timers->InstantCoroutine(noting("instant"));
  frames(2);
  engine.clock.scale = 1;
  frames(1);
  EXPECT_THAT(diary, ElementsAre("1:real", "1:instant", "3:game", "3:game instant"));
}

TEST_F(HelpDelayerTest, StoppedTimersKeepTheirIdUntilTheirWaitEnds) {
  const int delay = timers->SafeDelayDo(screen, 0.04f, noting("delay"));
  timers->SafeInstantCoroutine(screen, noting("instant"));
  const int interval = timers->SetTimeInterval_Safe(0.02f, screen, noting("interval"));
  EXPECT_EQ(delay, 1);
  EXPECT_EQ(interval, 3) << "the instant call has used an id of its own";
  timers->LinkName2ID("a", delay);
  timers->LinkName2ID("b", delay);
  timers->LinkName2ID("c", interval);

  frames(1);
  timers->StopDelayDo(timers->NameToID("a"));
  timers->StopTimeInterval(interval);
  // A stopped timer no longer runs, but its names still lead to its id until the 0.04 seconds are
  // over. Then they give 0, as an unknown name does.
  EXPECT_EQ(timers->NameToID("b"), delay);
  frames(2);
  EXPECT_THAT(diary, ElementsAre("1:instant", "1:interval"));
  for (const char* name : {"a", "b", "c", "unknown"}) EXPECT_EQ(timers->NameToID(name), 0);

  // The next timer gets this id, and stopping it too early must not stop that timer.
  timers->StopDelayDo(delay + 3);  // nobody's id yet
  timers->SafeDelayDo(screen, 0, noting("later"));
  frames(1);
  EXPECT_EQ(diary.back(), "4:later");
}

TEST_F(HelpDelayerTest, NothingRunsForAScreenThatIsGone) {
  timers->SafeDelayDo(screen, 0.04f, noting("delay"));
  const int interval = timers->SetTimeInterval_Safe(0.02f, screen, noting("interval"));
  timers->LinkName2ID("interval", interval);
  frames(1);
  screen->destroyNow();
  frames(3);
  EXPECT_THAT(diary, ElementsAre("1:interval"));
  EXPECT_EQ(timers->NameToID("interval"), 0);
  // An id is used up even without a screen.
  EXPECT_EQ(timers->SetTimeInterval_Safe(0.02f, nullptr, noting("nobody")), interval + 1);
}

TEST_F(HelpDelayerTest, AFailingActionIsLoggedAndAnIntervalGoesOn) {
  timers->SetTimeInterval_Safe(0.02f, screen, [&] {
    note("try");
    throw std::runtime_error("broken");
  });
  // Not a std::exception, so there is no text to log, and the timer started behind it must still
  // run.
  timers->InstantCoroutine([] { throw 7; });
  timers->DelayDo(0, noting("behind"));
  frames(2);
  EXPECT_THAT(diary, ElementsAre("1:try", "1:behind", "2:try"));
  EXPECT_THAT(failures,
              ElementsAre("a timer: broken", testing::HasSubstr("unknown failure"), "a timer: broken"));
}

TEST_F(HelpDelayerTest, AChainCanFollowADelay) {
  timers->DelayDoLCB(0.04f, "text")->SetCB_End([&](std::string text) { note(text); });
  timers->InstantCoroutineLCB(7)->SetCB_End([&](int x) { note(std::to_string(x)); });
  // Each callback runs one frame after its wait is over: 0.04 seconds end in frame 2, so the text
  // comes in 3.
  frames(4);
  EXPECT_THAT(diary, ElementsAre("2:7", "3:text"));
}

}  // namespace
