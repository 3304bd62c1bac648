/*
 * Checks that actions added with AddTask run while the engine steps frames, in the order in which
 * their thread added them, that one which throws does not stop those behind it, and that none is
 * kept while there is no runner. Instance comes first, so that a runner exists.
 */
#include "core/async/MainThreadRunner.h"
#include "tests/core/async/fixture.h"

#include <atomic>
#include <thread>

namespace {

using MainThreadRunnerTest = AsyncTest;

TEST_F(MainThreadRunnerTest, RunsWhatOtherThreadsAddInTheirOrder) {
  MainThreadRunner::Instance();
  // next[t] is the number due from thread t; a gap or a swap sets -1, which no later i matches.
  std::vector<int> next(4);
  std::atomic<int> posted = 0;
  std::vector<std::thread> threads;
  for (int t = 0; t < 4; ++t)
    threads.emplace_back([&, t] {
      for (int i = 0; i < 1000; ++i, ++posted)
        MainThreadRunner::AddTask([&, t, i] { next[t] = next[t] == i ? i + 1 : -1; });
    });
  while (posted < 4000) frames(1);
  for (auto& thread : threads) thread.join();
  // The last action may have been queued after the final step of the loop above, so one more frame
  // is due.
  frames(1);
  EXPECT_THAT(next, testing::Each(1000));
}

TEST_F(MainThreadRunnerTest, AFailingActionDoesNotLoseThoseBehindIt) {
  MainThreadRunner::Instance();
  MainThreadRunner::AddTask([&] {
    MainThreadRunner::AddTask(noting("from inside"));
    throw std::runtime_error("broken");
  });
  MainThreadRunner::AddTask(nullptr);
  MainThreadRunner::AddTask(noting("behind"));
  frames(2);
  EXPECT_THAT(diary, ElementsAre("1:behind", "2:from inside"));
  EXPECT_THAT(failures, ElementsAre("a posted action: broken"));
}

TEST_F(MainThreadRunnerTest, WithoutARunnerActionsAreDropped) {
  MainThreadRunner::Instance();
  MainThreadRunner::AddTask(noting("pending"));
  MainThreadRunner::UnInstatce();
  MainThreadRunner::AddTask(noting("late"));
  MainThreadRunner::Instance();
  frames(2);
  EXPECT_THAT(diary, IsEmpty());
}

}  // namespace
