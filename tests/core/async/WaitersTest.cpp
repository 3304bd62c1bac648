/*
 * Checks helpers that wait for callbacks, continuations and animator states, a countdown that runs
 * an action, and list functions. In the fixture, then puts an action behind a task and run hands
 * the result to the engine, so the diary shows the frame in which a wait ended. The countdown and
 * the lists are tested without an engine.
 */
#include "core/async/IListExtend.h"
#include "core/async/YieldCallbackWaiter.h"
#include "core/async/animatorWaiter.h"
#include "core/async/waitGroupObj.h"
#include "tests/core/async/fixture.h"

#include <map>

namespace {

class WaiterTest : public AsyncTest {
 protected:
  void run(Task task) { engine.tasks.run(std::move(task)); }
  // Both are taken by value, so that the coroutine owns them while it is suspended; references
  // could outlive what they refer to.
  static Task then(Task first, std::function<void()> after) {
    co_await std::move(first);
    after();
  }
};

TEST_F(WaiterTest, ATaskGoesOnInTheFrameInWhichTheWorkIsDone) {
  YieldCallbackWaiter slow, quick;
  std::function<void()> finish;
  // The callback just stores finish, so this task waits until finish runs in frame 3. finish holds
  // a copy of slow, which must end the same wait.
  run(then(slow.yieldWaitCallback([&] { finish = [slow] { slow.setDone(); }; }), noting("slow")));
  run(then(quick.yieldWaitCallback([&] { quick.setDone(); }), noting("quick")));
  frames(2);
  HelpDelayer::Instance()->InstantCoroutine(finish);
  frames(1);
  EXPECT_THAT(diary, ElementsAre("0:quick", "3:slow"));
}

TEST_F(WaiterTest, ATaskCanWaitForAContinuationThatFiredBefore) {
  // The waiter is a temporary that is gone before the first frame, so the task must not depend on
  // it.
  run(then(YieldCallbackWaiter().Wait(LinkCallBack::DirectExec()), noting("done")));
  frames(2);
  EXPECT_THAT(diary, ElementsAre("1:done"));
}

TEST_F(WaiterTest, AStateIsWatchedUntilItReachesAPoint) {
  Ref<Object> robot = Object::make("robot");
  auto animator = robot->add<engine::Animator>();
  for (const char* state : {"idle", "run"})
    animator->setClip(state, engine::Clip::load(state, {.length = 0.2f}), true);
  animator->play("idle");
  animatorWaiter::waitPlayFinish(*robot, animator, "run", 1.5f, true, noting("run"));
  animatorWaiter::waitPlayFinish(*robot, animator, "idle", 2.9f, false, noting("idle"));
  // A clip of 0.2 s advances by 0.5 in a step of 0.1 s: idle is at 2.5 after 5 frames and passes
  // 2.9 with the sixth.
  frames(6, 0.1f);
  EXPECT_THAT(diary, ElementsAre("6:idle"));

  animator->play("run");
  frames(5, 0.1f);
  EXPECT_THAT(diary, ElementsAre("6:idle", "9:run"));
  // The true given for "run" stops the animator at the point: it reaches 1.5 after 3 frames and
  // stays there for the other 2.
  EXPECT_FALSE(animator->isEnabled());
  EXPECT_FLOAT_EQ(animator->normalizedTime(), 1.5f);
  EXPECT_FALSE(robot->component<animatorWaiter>());
}

TEST(WaitGroup, RunsItsActionOnceWhenTheCountReachesZero) {
  int runs = 0;
  waitGroupObj two(2, [&] { ++runs; });
  // Notifies below, at and beyond the count of 2; the third call must not run the action again.
  for (int expected : {0, 1, 1}) {
    two.notify();
    EXPECT_EQ(runs, expected);
  }
  // A count of 0 is reached at once, so the constructor itself runs the action.
  waitGroupObj none(0, [&] { ++runs; });
  EXPECT_EQ(runs, 2);
  none.notify();
  EXPECT_EQ(runs, 2);
  waitGroupObj(1, nullptr).notify();
}

TEST(IListExtend, BoundsAListByDroppingTheOldestOrTheNewest) {
  struct Case {
    std::string list;
    int bound;
    std::string expected;
  };
  // A positive bound keeps the end of the list, a negative one its beginning, and 0 means no
  // bound. The result tells whether something was dropped.
  for (const auto& [list, bound, expected] :
       {Case{"abcd", 3, "bcd"}, Case{"abcd", -3, "abc"}, Case{"abcd", 0, "abcd"}, Case{"abc", 3, "abc"}}) {
    std::string bounded = list;
    EXPECT_EQ(IListExtend::BoundWithBLN(bounded, bound), expected != list);
    EXPECT_EQ(bounded, expected);
  }
}

TEST(IListExtend, ShufflesEvenlyAndFoldsInOrder) {
  std::map<std::string, int> seen;
  for (int i = 0; i < 6000; ++i) {
    std::string list = "abc";
    IListExtend::Shuffle(list);
    ++seen[list];
  }
  // Three letters have 6 orders, so about 1000 of each are due. The standard deviation is about
  // 29, so chance hardly ever exceeds 200.
  EXPECT_EQ(seen.size(), 6u);
  for (const auto& [order, times] : seen) EXPECT_NEAR(times, 1000, 200) << order;

  auto append = [](int number, std::string sum) { return sum + std::to_string(number) + ","; };
  EXPECT_EQ(IListExtend::SumToOneType(std::vector{1, 2, 3}, std::string(), append), "1,2,3,");
}

}  // namespace
