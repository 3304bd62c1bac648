// Work beside the game, also where the device has no thread left for it.
#include "engine/core/Background.h"
#include "engine/core/SideWork.h"
#include "engine/core/inParallel.h"
#include "engine/core/rehearsal.h"
#include "tests/engine/core/fixture.h"
#include "tests/engine/core/threads.h"
#include "tests/engine/sockets/eventually.h"

#include <numeric>

namespace engine {
namespace {

class BackgroundTest : public EngineTest {
 protected:
  BackgroundTest() { isRehearsal = false; }
};

TEST_F(BackgroundTest, WithoutAThreadAllWorkIsDoneAllTheSame) {
  std::vector<int> done;
  const auto work = [&done](int number) {
    // Work has two halves: the outer function is done aside, and the one it returns runs in a
    // later frame.
    module<Background>().run([&done, number] { return [&done, number] { done.push_back(number); }; });
  };
  std::vector<int> items(100);
  {
    // For this block no thread can be had, so inParallel has to do all 100 items by itself before
    // it returns.
    const NoThreads none;
    work(1);
    EXPECT_TRUE(done.empty()) << "a result comes with a later frame";
    inParallel(items.size(), [&](size_t i) { items[i] = 1; });
  }
  EXPECT_EQ(std::accumulate(items.begin(), items.end(), 0), 100);
  work(2);
  // Results are handed over in frames, so each try steps one frame before it looks.
  EXPECT_TRUE(eventually([&] { return frames(1), done.size() == 2; }));
  EXPECT_EQ(done, (std::vector{1, 2}));
}

// saved numbers the runs: a result of 2 means that the work was the second to be done. That tells
// who ran it and that nobody ran it twice.
TEST_F(BackgroundTest, WhatNoThreadHasBegunIsDoneOnceByWhoeverTakesIt) {
  std::atomic<int> saved = 0;
  const auto save = [&saved] { return ++saved; };
  SideWork<int> left;
  {
    Workers workers(1);
    SideWork now(save, workers);
    EXPECT_EQ(now.take(), 1);
    EXPECT_FALSE(now);
    // Keeps the one worker occupied, so the next two works stay in the queue. early is then done
    // by take itself, and left is still untouched when the workers go.
    const Busy busy(workers);
    SideWork early(save, workers);
    left = SideWork(save, workers);
    EXPECT_FALSE(early.isDone());
    EXPECT_EQ(early.take(), 2);
  }
  EXPECT_EQ(saved, 2) << "the workers have gone";
  EXPECT_EQ(left.take(), 3);

  const NoThreads none;
  Workers workers(1);
  SideWork alone(save, workers);
  // Without a thread the work is done while it is being made, so there is nothing left to wait
  // for.
  EXPECT_TRUE(alone.isDone());
  EXPECT_EQ(alone.take(), 4);
}

// The only worker runs outer, which waits for inner in the same queue, and so on 20 deep. This
// ends only because take does a work itself if no thread has begun it. Each level adds 1, which
// makes 20.
TEST_F(BackgroundTest, AWorkMayWaitForOthersOfTheSameThread) {
  Workers one(1);
  const std::function<int(int)> count = [&](int depth) {
    if (depth == 0) return 0;
    SideWork inner([&, depth] { return count(depth - 1); }, one);
    return inner.take() + 1;
  };
  SideWork outer([&] { return count(20); }, one);
  EXPECT_TRUE(eventually([&] { return outer.isDone(); }));
  EXPECT_EQ(outer.take(), 20);
}

TEST_F(BackgroundTest, WhoeverTakesAFailedWorkHearsOfIt) {
  Workers workers(1);
  SideWork failing([]() -> int { throw std::out_of_range("no such table"); }, workers);
  EXPECT_TRUE(eventually([&] { return failing.isDone(); }));
  // The exception is kept with the work and thrown to the one who takes it. After that the work is
  // empty, as after a result.
  EXPECT_THROW(failing.take(), std::out_of_range);
  EXPECT_FALSE(failing);
}

TEST_F(BackgroundTest, WhoeverLeavesWaitsOnlyForWhatHasBegun) {
  Workers workers(1);
  std::atomic<bool> hasBegun = false, mayEnd = false, hasEnded = false;
  {
    SideWork begun(
        [&] {
          hasBegun = true;
          while (!mayEnd) std::this_thread::yield();
          // Draws out the end of the work, so that a destructor which did not wait for it would be
          // caught with hasEnded still false.
          for (int i = 0; i < 1000; ++i) std::this_thread::yield();
          return hasEnded = true;
        },
        workers);
    EXPECT_TRUE(eventually([&] { return hasBegun.load(); }));
    {
      // The worker is held up by begun, so this one has not started. Its destructor must take it
      // out without running it. If it waited, mayEnd would not be set and the test would hang.
      const SideWork dropped([] { return ADD_FAILURE(), 0; }, workers);
    }
    mayEnd = true;
  }
  EXPECT_TRUE(hasEnded);
}

// A texture or a file that a work holds must not go on another thread, after its owner.
TEST_F(BackgroundTest, NothingOfAWorkOutlivesItsOwner) {
  Workers workers(1);
  const auto held = std::make_shared<int>(7);
  // The three remainders are three ways to end: taken, dropped when done, and dropped at whatever
  // point the worker has reached. A count of 1 afterwards means that no other thread still holds
  // the value.
  for (int i = 0; i < 3000; ++i) {
    SideWork work([held] { return held; }, workers);
    while (i % 3 == 1 && !work.isDone()) std::this_thread::yield();
    if (i % 3 == 0) {
      EXPECT_EQ(work.take(), held);
    }
    work = {};
    ASSERT_EQ(held.use_count(), 1) << i;
  }
  const Busy busy(workers);
  SideWork dropped([held] { return 0; }, workers);
  dropped = {};
  EXPECT_EQ(held.use_count(), 1) << "although it still stands in the queue";
}

TEST_F(BackgroundTest, AResultIsTakenOnce) {
  SideWork work([] { return 1; });
  EXPECT_EQ(work.take(), 1);
  // A taken work still counts as done, so isDone does not tell whether there is a result left to
  // take.
  EXPECT_TRUE(work.isDone());
  EXPECT_THROW(work.take(), NullRef);
}

TEST_F(BackgroundTest, ManyWorksThatNeedEachOtherEndWithTheirWorkers) {
  std::atomic<int> saved = 0;
  for (int round = 0; round < 50; ++round) {
    // Stands before the workers and is therefore destroyed after them.
    std::vector<SideWork<int>> all;
    Workers workers(3);
    const std::function<int(int)> save = [&](int depth) {
      if (depth == 0) return ++saved, 1;
      SideWork first([&, depth] { return save(depth - 1); }, workers);
      // Is dropped without being taken, so its exception must vanish and not end the program or
      // reach first.
      SideWork unwanted([]() -> int { throw std::runtime_error("nobody hears of it"); }, workers);
      return first.take();
    };
    for (int i = 0; i < 20; ++i) all.emplace_back([&save, i] { return save(i % 4); }, workers);
    for (auto& work : all) EXPECT_EQ(work.take(), 1);
  }
  // Each of the 20 chains of a round reaches depth 0 once, whoever ran its parts.
  EXPECT_EQ(saved, 50 * 20);
}

}  // namespace
}  // namespace engine
