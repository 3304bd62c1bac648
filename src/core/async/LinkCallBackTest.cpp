/*
 * Drives continuations, routes and loops through typical cases and logs what arrives; the log has
 * to be judged by eye. Each test builds its chains, triggers them and returns, while the callbacks
 * run on later frames. By then the local handles are gone, so a value on its way holds the
 * continuation that is to receive it.
 */
#include "core/async/LinkCallBackTest.h"

#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/async/LoopLinkCallBack.h"
#include "core/async/SelectiveLinkCallback.h"

#include <chrono>

COMPONENT(LinkCallBackTest, selectiveTest, LoopTest, testLinkedMultiTrigger, testMultiTrigger, testTime)

namespace {

// Logs a name and the value that came.
auto logValue(std::string name) {
  // Taking `std::any` lets one logger serve texts, numbers and the bool of a completion. An empty
  // value logs the name alone, one of another type nothing.
  return [name](std::any value) {
    if (auto* text = std::any_cast<std::string>(&value)) Debug::Log(name, *text);
    if (auto* number = std::any_cast<int>(&value)) Debug::Log(name, *number);
    if (auto* flag = std::any_cast<bool>(&value)) Debug::Log(name, *flag);
    if (!value.has_value()) Debug::Log(name);
  };
}

}  // namespace

void LinkCallBackTest::selectiveTest() {
  auto first = SLCB<int>::make(), second = SLCB<int>::make();
  for (int key : {0, 1, 5}) first->Trigger(key)->SetCB_End(logValue(std::to_string(key) + "end trigger:"));
  Debug::Log("SLCB:", first->printLinkTree());
  Debug::Log("SLCB2:", second->printLinkTree());
  first->SetCB2SLCB(second);

  second->SetRoute_Safe(0, LinkCallBack::FromCB([](std::any x) {
                          logValue("0 option:")(x);
                          LCB link =
                              HelpDelayer::Instance()->DelayDoLCB(2, "2s delay")->SetCB([](std::any x) {
                                logValue("5 option finish:")(x);
                                LCB end = LinkCallBack::DirectExec();
                                Debug::Log("5 option DirectExec:", end->printLinkTree());
                                return end;
                              });
                          Debug::Log("5 option finsetCB:", link->printLinkTree());
                          // This is the link after the inner callback, not the timer's own
                          // continuation, so the route's handling ends only once the delay is over
                          // and `end` has fired.
                          return link;
                        }));
  second->SetRoute_Safe(1, LinkCallBack::FromCB([](std::any x) {
                          logValue("1 option:")(x);
                          return HelpDelayer::Instance()->DelayDoLCB(10, "20s delay")->SetCB([](std::any x) {
                            logValue("10 option finish:")(x);
                            return LinkCallBack::DirectExec();
                          });
                        }));
  second->finishSetRoute();
}

void LinkCallBackTest::LoopTest() {
  auto loop = Shared<LoopLinkCallBack>::make();
  loop->setLoop(&object(), [](Shared<LoopLinkCallBack> loop, std::string name, int index) -> LCB {
    // Indices 0 to 10 log eleven lines per run; at 11 `LoopEnd` passes the name on, since
    // returning null alone would end the run silently.
    if (index > 10) return loop->LoopEnd(name), nullptr;
    Debug::Log("Loop:", name, ":", index);
    return LinkCallBack::DirectExec(name);
  });
  loop->SetCB_End([](std::string name) { Debug::Log("Loop end:", name); });
  loop->Trigger("cat");
  loop->Trigger("dog");
}

void LinkCallBackTest::testLinkedMultiTrigger() {
  auto pass = [](std::string name, int divisor) {
    return [=](int x) -> LCB {
      Debug::Log(name, x);
      return x % divisor == 0 ? LinkCallBack::DirectExec(x) : nullptr;
    };
  };
  LCB head = LCB::make();
  // Of 0 to 99, b gets the 20 multiples of 5, c the 7 multiples of 15, and d only 0, 30, 60 and
  // 90.
  head->SetCB(pass("aLMTT:", 5))->SetCB(pass("bLMTT:", 3))->SetCB(pass("cLMTT:", 2))->SetCB_End([](int x) {
    Debug::Log("dLMTT:", x);
  });
  for (int x = 0; x < 100; ++x) head->Trigger(x);
}

void LinkCallBackTest::testMultiTrigger() {
  auto trigger = [](const LCB& lcb, std::string value) {
    // Listening to a completion makes the next `Trigger` hand out a new one, so each value gets
    // its own line.
    lcb->Trigger(value)->SetCB_End(logValue("ftri:" + value));
  };
  // Inside their own callbacks the continuations are plain pointers: a handle would keep them for ever.
  LCB lcb = LCB::make();
  trigger(lcb, "1");
  trigger(lcb, "2");
  lcb->SetCB([self = lcb.get()](std::string x) {
       Debug::Log("c1:", x);
       // The length check ends the recursion: "1" triggers "1a", which has two characters and
       // triggers nothing.
       if (x.size() <= 1) self->Trigger(x + "a");
       return HelpDelayer::Instance()->DelayDoLCB(10, x);
     })
      ->SetCB_End(logValue("c2:"));
  for (const char* value : {"3", "4", "5"}) trigger(lcb, value);

  LCB lcb2 = LCB::make();
  trigger(lcb2, "A");
  lcb2->SetCB_End([self = lcb2.get()](std::string x) {
    Debug::Log("ca:", x);
    if (x.size() <= 1) self->Trigger(x + "1");
  });
  // Still pending when "A" is handled, so the completions of "A" and "B" fire together, with false
  // because the chain ends here.
  trigger(lcb2, "B");
}

void LinkCallBackTest::testTime() {
  using Clock = std::chrono::steady_clock;
  LCB lcb = LCB::make();
  // Attached before the triggers, because values that wait for a callback are bounded at 10000 by
  // default and the oldest would be dropped.
  lcb->SetCB_End([start = Clock::now()](const std::string& x) {
    if (x == "200000") Debug::Log("diffe:", std::chrono::duration<double>(Clock::now() - start).count());
  });
  for (int x = 0; x <= 200000; ++x) lcb->Trigger(std::to_string(x));
}
