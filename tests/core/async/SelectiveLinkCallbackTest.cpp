/*
 * Checks routers, which pass a triggered key's value to the route set for that key and answer the
 * trigger with a code. In the fixture, trigger notes the answer and route notes the value that it
 * was given, so the diary shows the frame and order of both. The tests set routes before and after
 * triggers, use whole tables, forward to a second router, exceed the limit on waiting triggers and
 * let routers go. SelfTest runs the LinkCallBackTest component instead and reads the lines that it
 * logs.
 */
#include "core/async/LinkCallBackTest.h"
#include "core/async/SelectiveLinkCallback.h"
#include "tests/core/async/fixture.h"

namespace {

class SelectiveTest : public AsyncTest {
 protected:
  using Done = Ptr<Pair<int, std::any>>;
  SLCB<int> router = SLCB<int>::make();

  void trigger(int key, Payload value = {}) {
    router->Trigger(key, value)->SetCB_End([this, key](TriggerRespond code) {
      // Indexed by the number of the answer, so the order must be that of TriggerRespond.
      static const char* names[] = {"OK_NULL", "OK_LCB", "FAIL"};
      note(std::to_string(key) + " " + names[static_cast<int>(code)]);
    });
  }
  // A route that notes its value; with `frames` its work takes that long.
  LCB route(std::string name, int frames = 0) {
    // The name and the frames are copied, as the route may run long after this call has returned.
    return LinkCallBack::FromCB([=, this](int x) -> LCB {
      note(name + std::to_string(x));
      // Counts on the default step of 0.02 s: 4 frames make a delay of 0.08 s.
      return frames ? HelpDelayer::Instance()->DelayDoLCB(0.02f * static_cast<float>(frames)) : nullptr;
    });
  }
};

TEST_F(SelectiveTest, TriggersWaitForTheirRoutesAndAreAnswered) {
  trigger(0, 10);
  trigger(1, 20);
  trigger(5);
  router->SetRoute_Safe(0, route("zero", 4))->SetRoute_Safe(1, route("one"));
  // The routes are set but not yet finished, so the triggers neither run nor fail in this frame.
  frames(1);
  EXPECT_THAT(diary, IsEmpty());
  router->finishSetRoute()->SetCB_End([&](bool continued) { note(continued ? "after" : "after nothing"); });
  // Key 5 has no route and fails at frame 3. The work of key 1 is over at once and that of key 0
  // takes 4 frames, so their answers come at 11 and 16, each behind an "after" of its own.
  frames(20);
  EXPECT_THAT(diary, ElementsAre("3:5 FAIL", "4:zero10", "4:one20", "11:after", "11:1 OK_LCB", "16:after",
                                 "16:0 OK_LCB"));
}

TEST_F(SelectiveTest, OneCompletionAnswersAllTriggersOfItsKey) {
  router->SetRoute_Safe(1, route("one", 2))->SetRoute_Safe(2, route("two", 20))->finishSetRoute();
  trigger(1, 10);
  trigger(1, 20);
  // The work of key 2 starts at frame 3 and takes 20 frames, so it is still running when the 15
  // frames below are over.
  trigger(2, 30);
  frames(15);
  // An answer must not come for a key whose work is still running, whatever was completed before.
  EXPECT_THAT(diary, ElementsAre("3:one10", "3:one20", "3:two30", "13:1 OK_LCB", "13:1 OK_LCB"));
}

TEST_F(SelectiveTest, DirectRoutesAreOverAsSoonAsTheyAreTriggered) {
  trigger(1, 10);
  router->GetAfterExecSelectiveLCB()->SetCB_End(noting("after"));
  router->SetRoute(1, route("one", 4));
  trigger(1, 20);
  router->SetRoute(1, route("other"));
  frames(10);
  // The second SetRoute replaces the first before a frame has run, so "other" gets both values,
  // even the one triggered before there was a route. The answers come at frame 2, ahead of the
  // route at frame 3: OK_NULL does not mean here that the work has been done.
  EXPECT_THAT(diary, ElementsAre("2:1 OK_NULL", "2:1 OK_NULL", "3:other10", "3:other20"));
  EXPECT_THAT(debug.errors, ElementsAre(testing::HasSubstr("GetRoute to the same key at 2 times")));
}

TEST_F(SelectiveTest, AWholeTableGetsTheValueOrTheKeyToo) {
  Ref<Object> screen = Object::make("screen");
  router
      ->SafeSCB2One(screen,
                    {{1, [&](int x) { note("value" + std::to_string(x)); }},
                     {2, [](int x) { return LinkCallBack::DirectExec(x * 2); }}},
                    true)
      ->SetCB_End(
          [&](Done done) { note("done" + std::to_string(done->Key + std::any_cast<int>(done->Value))); });
  trigger(1, 10);
  trigger(2, 100);
  frames(10);
  // With true a callback gets the bare value. The end callback gets a pair of the key and the
  // result: 2 + 100 * 2 = 202. Key 1 returns nothing and notes no "done".
  EXPECT_THAT(diary, ElementsAre("1:value10", "2:1 OK_NULL", "6:done202", "7:2 OK_LCB"));

  diary.clear();
  // With false the callback gets the pair, so it can read the key although this trigger carries no
  // value.
  router->SetSCB2One({{1, [&](Done x) { note("key" + std::to_string(x->Key)); }}}, false);
  trigger(1);
  frames(1);
  EXPECT_THAT(diary, ElementsAre("11:key1"));
  router->SafeSCB2One(screen, {{1, noting("gone")}}, true);
  // The table set last is bound to screen, so its callback must not run for a trigger that comes
  // after the screen's end.
  screen->destroyNow();
  trigger(1);
  frames(5);
  EXPECT_THAT(diary, testing::Not(testing::Contains(testing::EndsWith("gone"))));
}

TEST_F(SelectiveTest, ForwardedTriggersGetTheTargetsAnswers) {
  auto target = SLCB<int>::make();
  router->SetCB2SLCB(target)->SetCB_End(noting("after"));
  target->SetRoute_Safe(0, route("zero"))->finishSetRoute();
  for (int round = 0; round < 2; ++round) {
    trigger(0, 10);
    trigger(5);
    frames(15);
  }
  // The second round repeats the first 15 frames later, so forwarding is not used up by one
  // trigger. Key 5 has no route in the target, and its FAIL comes back without an "after".
  EXPECT_THAT(diary, ElementsAre("4:zero10", "4:5 FAIL", "11:after", "12:0 OK_LCB",  //
                                 "19:zero10", "19:5 FAIL", "26:after", "27:0 OK_LCB"));
}

TEST_F(SelectiveTest, TooManyWaitingTriggersFailTogether) {
  router->SetUpperLimitOfvalidTriggerLCB(2);
  for (int x : {1, 2, 3}) trigger(0, x);
  trigger(1);
  frames(1);
  // With a limit of 2, the three triggers of key 0 fail together and log one error; the trigger of
  // key 1 is not among them.
  EXPECT_THAT(diary, ElementsAre("1:0 FAIL", "1:0 FAIL", "1:0 FAIL"));
  EXPECT_THAT(debug.errors, ElementsAre(testing::HasSubstr("validTriggerLCB has been reach limit")));
  // A failed answer does not withdraw the trigger: a route set afterwards is still given the value
  // 3.
  router->SetRoute(0, route("still"));
  frames(3);
  EXPECT_THAT(diary, testing::Contains("4:still3"));
}

TEST_F(SelectiveTest, RoutersAndTheirTargetsEndWithTheirHandles) {
  auto token = std::make_shared<int>();
  auto target = SLCB<int>::make();
  router->SetCB2SLCB(target);
  target->SetRoute_Safe(0, LinkCallBack::FromCB([token] {}))->finishSetRoute();
  trigger(0);
  frames(15);
  // The single answer shows that the trigger went through the forwarder to the target and back.
  EXPECT_EQ(diary.size(), 1u);
  router = nullptr;
  // The second count is the copy in the target's route, which does not depend on the router that
  // forwarded to it.
  EXPECT_EQ(token.use_count(), 2);
  target->Trigger(0);  // no longer reaches the forwarder
  frames(15);
  target = nullptr;
  EXPECT_EQ(token.use_count(), 1);
}

class SelfTest : public AsyncTest {
 protected:
  // Members of the base class are built first, so the engine is there when this object is made.
  Ref<LinkCallBackTest> component = Object::make("test")->add<LinkCallBackTest>();

  // The logged lines of that beginning, without it.
  std::vector<std::string> logged(const std::string& beginning) {
    std::vector<std::string> rest;
    for (const std::string& line : debug.all)
      if (line.starts_with(beginning)) rest.push_back(line.substr(beginning.size()));
    return rest;
  }
};

TEST_F(SelfTest, AnswersOfForwardedRoutesComeAfterTheirDelays) {
  frames(60, 0.1f);
  EXPECT_THAT(logged("5end trigger:"), ElementsAre("2"));
  EXPECT_THAT(logged("0end trigger:"), ElementsAre("1"));
  EXPECT_THAT(logged("5 option finish:"), ElementsAre("2s delay"));
  // The 60 frames of 0.1 s make 6 s, too few for key 1; its line is there after 12 s.
  EXPECT_THAT(logged("1end trigger:"), IsEmpty());
  frames(60, 0.1f);
  EXPECT_THAT(logged("1end trigger:"), ElementsAre("1"));
}

TEST_F(SelfTest, TwoRunsOfALoopAlternate) {
  component->LoopTest();
  frames(20);
  const auto lines = logged("Loop:");
  ASSERT_EQ(lines.size(), 22u);
  EXPECT_THAT(std::vector(lines.begin(), lines.begin() + 4), ElementsAre("cat:0", "dog:0", "cat:1", "dog:1"));
  EXPECT_THAT(logged("Loop end:"), ElementsAre("cat", "dog"));
}

TEST_F(SelfTest, EachLinkLetsFewerValuesPass) {
  component->testLinkedMultiTrigger();
  frames(10);
  EXPECT_EQ(logged("aLMTT:").size(), 100u);
  EXPECT_EQ(logged("bLMTT:").size(), 20u);
  // The third link passes the multiples of 15 below 100, the fourth those of 30, so 7 values
  // become 4.
  EXPECT_THAT(logged("cLMTT:"), ElementsAre("0", "15", "30", "45", "60", "75", "90"));
  EXPECT_THAT(logged("dLMTT:"), ElementsAre("0", "30", "60", "90"));
}

TEST_F(SelfTest, TriggersInsideACallbackComeBehindThoseThatWait) {
  component->testMultiTrigger();
  frames(120, 0.1f);
  // 1a comes behind 5 and not ahead of 2: what is triggered inside a callback goes to the end of
  // the queue.
  EXPECT_THAT(logged("c1:"), ElementsAre("1", "2", "3", "4", "5", "1a", "2a", "3a", "4a", "5a"));
  EXPECT_EQ(logged("c2:"), logged("c1:"));
  EXPECT_THAT(logged("ca:"), ElementsAre("A", "B", "A1", "B1"));
  EXPECT_THAT(logged("ftri:"), ElementsAre("AFalse", "BFalse", "1True", "2True", "3True", "4True", "5True"));
}

TEST_F(SelfTest, TwoHundredThousandValuesArriveInTheNextFrame) {
  component->testTime();
  // Only one frame is stepped, so the line must be logged within it, and just once.
  frames(1);
  EXPECT_EQ(logged("diffe:").size(), 1u);
}

}  // namespace
