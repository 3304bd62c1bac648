/*
 * Drives groups, completion signals and loops built on continuations, and reads from the fixture's
 * diary in which frame each callback ran. A group fires once its members have answered, a signal
 * passes values to its listeners, and a loop feeds the result of its body back in until LoopEnd, a
 * failure or the loss of its screen. Triggers queue their values, so results show after frames()
 * unless a callback is attached as instant.
 */
#include "core/async/GroupedLinkCallback.h"
#include "core/async/LoopLinkCallBack.h"
#include "tests/core/async/fixture.h"

namespace {

using JoinTest = AsyncTest;
using LoopTest = AsyncTest;
using CompletionTest = AsyncTest;
using Trigger = GroupedLinkCallbackTrigger;

std::string text(const std::vector<std::any>& values) {
  std::string all;
  for (const std::any& value : values) {
    auto* number = std::any_cast<int>(&value);
    all += number ? std::to_string(*number) : "-";
  }
  return all;
}

TEST_F(JoinTest, FiresOnceAllMembersHaveAnswered) {
  auto group = Shared<GroupedLinkCallback>::make();
  LCB a = LCB::make(), b = LCB::make(), late = LCB::make();
  group->AddCB(a)->AddCB(b);
  group->FinishAddCB()->SetCB_End([&](const std::vector<std::any>& values) { note(text(values)); });
  // Too late: the call is logged, and the group doesn't wait for this member.
  group->AddCB(late);
  late->SetCB_End(noting("late"));

  b->Trigger(2);
  late->Trigger();
  frames(1);
  b->Trigger(3);  // dropped
  frames(1);
  // The values come in the order of AddCB and not of arrival: b answered first, yet the text is
  // 12. Its first answer stays, so 3 is lost.
  a->Trigger(1);
  frames(2);
  EXPECT_THAT(diary, ElementsAre("1:late", "4:12"));
  EXPECT_THAT(debug.errors,
              ElementsAre("GroupedLinkCallback add callback after FinishAddCB is not permitted",
                          testing::StartsWith("Don't use many trigger LCB in GroupedLinkCallback")));
}

TEST_F(JoinTest, AMemberThatAnswersTwiceWithNothingCountsOnce) {
  auto group = Shared<GroupedLinkCallback>::make();
  LCB a = LCB::make(), b = LCB::make();
  group->AddCB(a)->AddCB(b)->FinishAddCB()->SetCB_End(noting("all"));
  a->Trigger();
  // Two answers from a must not fill the place of b, even when they carry no value.
  a->Trigger();
  frames(3);
  EXPECT_THAT(diary, IsEmpty());
  b->Trigger();
  frames(2);
  EXPECT_THAT(diary, ElementsAre("5:all"));
}

TEST_F(JoinTest, WithoutMembersItFiresAtOnce) {
  auto group = Shared<GroupedLinkCallback>::make();
  // The group has fired already, so the instant callback runs inside SetCB, in frame 0 and with an
  // empty list.
  group->FinishAddCB()->SetCB([&](const std::vector<std::any>& values) { note(text(values)); }, true);
  EXPECT_THAT(diary, ElementsAre("0:"));
}

TEST_F(CompletionTest, ReachesWhoeverIsRegistered) {
  auto signal = Shared<Trigger>::make();
  EXPECT_EQ(Trigger::refreshIfTriggered(signal), signal);
  auto listener = [&](std::string name) {
    // Copies name, since the callback runs after listener has returned.
    return LinkCallBack::FromCB([=, this](int x) { note(name + std::to_string(x)); });
  };
  LCB gone = listener("gone");
  // The flag asks for one value only. The removed listener hears nothing.
  signal->AddCB(listener("always"))->AddCB(listener("once"), true)->AddCB(gone)->RemoveCB(gone);
  signal->SetCB_End([&](int x) { note("own" + std::to_string(x)); });
  signal->Trigger(1);
  frames(1);
  signal->Trigger(2);
  signal->AddCB(listener("late"));  // gets the last value and nothing more
  signal->Trigger(3);
  frames(1);
  EXPECT_THAT(diary, ElementsAre("1:own1", "1:always1", "1:once1", "2:own2", "2:always2", "2:late2", "2:own3",
                                 "2:always3"));
  // A triggered signal, or none, is replaced by a fresh one, while an untriggered one comes back
  // itself.
  EXPECT_FALSE(Trigger::refreshIfTriggered(signal)->isTriggered());
  EXPECT_FALSE(Trigger::refreshIfTriggered(nullptr)->isTriggered());
}

TEST_F(LoopTest, EveryTriggerStartsARunOfItsOwn) {
  Ref<Object> screen = Object::make("screen");
  auto loop = Shared<LoopLinkCallBack>::make();
  loop->setLoop(screen,
                [&](Shared<LoopLinkCallBack> loop, std::string name, int index) -> LCB {
                  note(name + std::to_string(index));
                  // The continuation that the body returns brings the value for the next pass. At
                  // index 2 the run ends instead, and the null starts nothing.
                  if (index == 2) return loop->LoopEnd(name), nullptr;
                  return LinkCallBack::DirectExec(name + "'");
                })
      ->SetCB_End([&](std::string name) { note("end " + name); });
  loop->Trigger("cat");
  loop->Trigger("dog");
  frames(5);
  EXPECT_THAT(diary, ElementsAre("1:cat0", "1:dog0", "2:cat'1", "2:dog'1", "3:cat''2", "3:dog''2",
                                 "4:end cat''", "4:end dog''"));
}

TEST_F(LoopTest, StopsSilentlyWithItsScreenOrWhenItsBodyFails) {
  Ref<Object> screen = Object::make("screen");
  auto token = std::make_shared<int>();
  auto start = [&](auto value) {
    LoopLinkCallBack::DirectTrigger_Loop(value)
        ->setLoop(screen,
                  [&, token](Shared<LoopLinkCallBack>, int x, int) {
                    note(std::to_string(x));
                    return LinkCallBack::DirectExec(x + 1);
                  })
        ->SetCB_End(noting("end"));
  };
  start(1);
  // The body takes an int, so this run fails before its first note.
  start(2.0f);
  frames(2);
  // One count is the test's own, the other belongs to the body of the run still going. The failed
  // run has let go of its copy.
  EXPECT_EQ(token.use_count(), 2);
  screen->destroyNow();
  frames(2);
  EXPECT_THAT(diary, ElementsAre("1:1", "2:2"));
  EXPECT_EQ(token.use_count(), 1) << "nothing holds a loop that has stopped";
}

}  // namespace
