/*
 * Attaches callbacks to continuations, triggers them with values and checks the frame of each
 * diary entry. A value waits in its continuation until a callback is there; when that callback
 * returns a continuation, its value feeds the link that SetCB handed back. Trigger returns a
 * further continuation that reports whether the value went on to another link. The last tests look
 * at what keeps links alive, mostly through the count of a shared token.
 */
#include "core/async/LinkCallBack.h"
#include "tests/core/async/fixture.h"

namespace {

class Continuations : public AsyncTest {
 protected:
  LCB lcb = LCB::make();

  auto noteNumber(std::string what = "") {
    return [this, what](int x) { note(what + std::to_string(x)); };
  }
  auto noteFlag(std::string what) {
    return [this, what](bool flag) { note(what + (flag ? " true" : " false")); };
  }
};

TEST_F(Continuations, AValueTakesAFrameForEachStepOfItsWay) {
  lcb->SetCB([&](int x) {
       note("f" + std::to_string(x));
       return LinkCallBack::DirectExec(x + 1);
     })
      ->SetCB_End(noteNumber("g"));
  // Frame 1 runs the first callback, frame 2 carries its 6 across, and frame 3 runs the second
  // callback and reports true.
  lcb->Trigger(5)->SetCB_End(noteFlag("handled"));
  EXPECT_THAT(diary, IsEmpty());
  frames(5);
  EXPECT_THAT(diary, ElementsAre("1:f5", "3:handled true", "3:g6"));
}

TEST_F(Continuations, EarlyValuesWaitForTheCallback) {
  for (int x : {1, 2}) lcb->Trigger(x)->SetCB_End(noteFlag("handled"));
  frames(1);
  lcb->SetCB_End(noteNumber());
  EXPECT_THAT(diary, IsEmpty());
  frames(2);
  // The first value that is done with answers for both.
  EXPECT_THAT(diary, ElementsAre("2:1", "2:2", "3:handled false", "3:handled false"));
}

TEST_F(Continuations, AnInstantCallbackRunsInsideTheAttachCall) {
  lcb->Trigger(1);
  lcb->SetCB(
      [&](int x) {
        note(std::to_string(x) + (lcb->printLinkTree().ends_with(">null") ? "" : " without next link"));
        if (x < 3) lcb->Trigger(x + 1);  // the running hand-out takes it along
      },
      true);
  EXPECT_THAT(diary, ElementsAre("0:1", "0:2", "0:3"));
  // Instant covers the values handed out while attaching; a later one takes its usual frame.
  lcb->Trigger(4);
  frames(1);
  EXPECT_THAT(diary, ElementsAre("0:1", "0:2", "0:3", "1:4"));
}

TEST_F(Continuations, AnInstantCallbackMayLetTheLastHandleGo) {
  lcb->Trigger(1);
  // The last handle goes while SetCB is still running, so the continuation has to be kept alive
  // until the call is done with it.
  lcb->SetCB([&](int) { lcb = nullptr; }, true);
  EXPECT_FALSE(lcb);
}

TEST_F(Continuations, ACallbackMayReplaceItself) {
  lcb->SetCB_End([&](int x) {
    note("old" + std::to_string(x));
    // The callback is replaced while it runs, and 2, already waiting, goes to the new one in the
    // same frame.
    lcb->SetCB_End(noteNumber("new"));
  });
  for (int x : {1, 2}) lcb->Trigger(x);
  frames(1);
  EXPECT_THAT(diary, ElementsAre("1:old1", "1:new2"));
  EXPECT_THAT(debug.errors,
              ElementsAre(testing::StartsWith("link call back, SetCB has beed called 2+ times")));
}

TEST_F(Continuations, AFailingCallbackEndsTheChainForThatValueOnly) {
  lcb->SetCB([&](int x) {
       if (x == 1) throw std::runtime_error("broken");
       return LinkCallBack::DirectExec(x);
     })
      ->SetCB_End(noteNumber("passed"));
  lcb->Trigger(1)->SetCB_End(noteFlag("handled"));
  // This can't become an int, so the failure is logged and the value dropped, while 2 behind it
  // still gets through.
  lcb->Trigger("no number");
  lcb->Trigger(2);
  frames(3);
  EXPECT_THAT(diary, ElementsAre("2:handled false", "3:passed2"));
  EXPECT_THAT(failures,
              ElementsAre("a continuation's callback: broken", testing::HasSubstr("expected int and got")));
}

TEST_F(Continuations, GuardsAreAskedWhenTheValueComes) {
  Ref<Object> screen = Object::make("screen");
  bool open = true;
  auto passOn = [](int x) { return LinkCallBack::DirectExec(x * 10); };
  LCB safe = LCB::make(), strict = LCB::make(), lenient = LCB::make();
  safe->SafeSetCB(screen, passOn)->SetCB_End(noteNumber("safe"));
  // The flag says what a shut guard does: false drops the value, true sends it on past the
  // callback, which is why lenient ends with 2 and not 20.
  strict->SafeSetCB_Predict([&] { return open; }, false, passOn)->SetCB_End(noteNumber("strict"));
  lenient->SafeSetCB_Predict([&] { return open; }, true, passOn)->SetCB_End(noteNumber("lenient"));
  for (int x : {1, 2}) {
    for (const LCB& each : {safe, strict, lenient}) each->Trigger(x);
    frames(3);
    open = false;
    if (screen) screen->destroyNow();
  }
  EXPECT_THAT(diary, ElementsAre("3:safe10", "3:strict10", "3:lenient10", "6:lenient2"));
}

TEST_F(Continuations, OneContinuationCanFeedAnother) {
  LCB target = LCB::make();
  EXPECT_EQ(lcb->SetCB(target), target);
  // A null continuation attaches nothing, so the link to target stays.
  EXPECT_EQ(lcb->SetCB(LCB()), nullptr);
  auto second = Shared<GroupedLinkCallbackTrigger>::make();
  // From here on target also gets what second is triggered with.
  EXPECT_EQ(target->Assocate(second), target);
  EXPECT_EQ(target->Assocate(nullptr), target);
  target->SetCB_End(noteNumber());
  LCB::make()->SetCB(second);  // a handle to a kind of continuation is no callback
  lcb->Trigger(1)->SetCB_End(noteFlag("handled"));
  second->Trigger(2);
  frames(5);
  EXPECT_THAT(diary, ElementsAre("2:1", "2:2", "4:handled true"));
}

TEST_F(Continuations, MadeWithItsCallbackItIsTheOneToTrigger) {
  Ref<Object> screen = Object::make("screen");
  // Nobody keeps a handle here, so the waiting value has to keep the continuation alive.
  LinkCallBack::FromCB(noteNumber("free"))->Trigger(1);
  LCB bound = LinkCallBack::FromCB(screen, noteNumber("bound"));
  bound->Trigger(2);
  frames(1);
  screen->destroyNow();
  bound->Trigger(3);
  frames(1);
  EXPECT_THAT(diary, ElementsAre("1:free1", "1:bound2"));
}

TEST_F(Continuations, WaitsAndTasksAreLinksToo) {
  lcb->SetCB(engine::seconds(0.04f))->SetCB_End(noting("waited"));
  lcb->Trigger();
  frames(5);
  // Frame 1 starts the wait, which is over in 3; the bridge and the callback take a frame each.
  EXPECT_THAT(diary, ElementsAre("5:waited"));
}

TEST_F(Continuations, ATaskCanWaitForAContinuation) {
  // The coroutine outlives this call, so it takes its arguments by value, which copies them into
  // its frame. Captures would stay behind in the lambda.
  static auto wait = [](LCB lcb, std::function<void()> after) -> Task {
    co_await lcb->ToYield();
    after();
  };
  lcb->Trigger(1);
  engine.tasks.run(wait(lcb, noting("after")));
  frames(3);
  // The value is delivered in frame 1, after the task has looked.
  EXPECT_THAT(diary, ElementsAre("2:after"));
}

TEST_F(Continuations, ThereIsABoundToWhatMayWait) {
  int count = 0, first = 0, fired = 0;
  // One more than may wait. The overflow drops the oldest value, 1, and makes all reports come in
  // as false although no callback is there yet.
  for (int x = 1; x <= 10001; ++x) {
    auto completion = lcb->Trigger(x);
    completion->SetCB_End([&](bool hasContinue) { fired += !hasContinue; });
  }
  frames(1);
  EXPECT_EQ(fired, 10001);
  EXPECT_THAT(debug.errors, ElementsAre(testing::HasSubstr("all returnTraceableGLCBT Will trigger now"),
                                        testing::HasSubstr("Data Will Lose")));
  lcb->SetCB_End([&](int x) {
    if (!first) first = x;
    ++count;
  });
  frames(1);
  EXPECT_EQ(first, 2);
  EXPECT_EQ(count, 10000);

  // A negative bound keeps the oldest values: of 1, 2 and 3 the last is refused.
  LCB newest = LCB::make()->SetStreamSizeLimit(-2);
  for (int x : {1, 2, 3}) newest->Trigger(x);
  newest->SetCB(noteNumber(), true);
  EXPECT_THAT(diary, ElementsAre("2:1", "2:2"));
}

TEST_F(Continuations, LinksShowTheirIds) {
  const std::string alone = lcb->printLinkTree();
  EXPECT_THAT(alone, testing::MatchesRegex("[0-9]+->null"));
  // Makes the next link, whose id is one higher because nothing else was made in between.
  lcb->NoMoreLink();
  const int id = std::stoi(alone);
  EXPECT_EQ(lcb->printLinkTree(), std::to_string(id) + "->" + std::to_string(id + 1) + "->null");
}

TEST_F(Continuations, AChainLivesAsLongAsSomebodyCanGoOnWithIt) {
  auto token = std::make_shared<int>();
  LCB work = LCB::make();
  // Both callbacks hold the token, which makes 3 with the test's own.
  LCB last = lcb->SetCB([&, token] { return work; })->SetCB([token] {});
  lcb = nullptr;
  EXPECT_EQ(token.use_count(), 3) << "the last link holds those before it";

  lcb = LCB::make();
  lcb->SetCB([&] { return work; })->SetCB([token] {});
  lcb->Trigger();
  // The old chain goes with last. The queued value keeps the new one until its callback has run,
  // and then only work leads to the link behind it.
  lcb = last = nullptr;
  frames(1);
  EXPECT_EQ(token.use_count(), 2) << "the work holds what it will go on to";
  work = nullptr;
  EXPECT_EQ(token.use_count(), 1);

  work = LCB::make();
  lcb = LCB::make();
  // This could close a ring: the callback holds work, work holds the next link, and that holds the
  // link with the callback. Letting go of the callback after its run breaks it.
  lcb->SetCB([work, token] { return work; });
  lcb->Trigger();
  lcb = work = nullptr;
  frames(1);
  EXPECT_EQ(token.use_count(), 1) << "a callback may hold what it hands back";
}

TEST_F(Continuations, LongChainsEndWithoutRecursion) {
  LCB links = LCB::make(), last = links, nested = LCB::make();
  // Builds one chain of links that hold those before them and one of callbacks that hold the
  // continuation before. Nothing is compared: releasing them one inside the other would need a
  // stack as deep as the chain.
  for (int i = 0; i < 200'000; ++i) {
    last = last->SetCB([] {});
    LCB next = LCB::make();
    next->SetCB_End([nested] {});
    nested = next;
  }
  links = last = nested = nullptr;
}

}  // namespace
