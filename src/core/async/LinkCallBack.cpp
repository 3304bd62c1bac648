#include "core/async/LinkCallBack.h"

#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "core/async/IListExtend.h"
#include "core/async/YiledWaitToLinkCallBack.h"
#include "engine/core/log.h"

#include <cassert>
#include <thread>

namespace {

const std::thread::id mainThread = std::this_thread::get_id();

// Never destroyed: continuations in static variables end after everything else.
std::vector<LinkCallBack*>& withCallback = *new std::vector<LinkCallBack*>;

// Ends what a callback holds. Where that ends further callbacks they wait for their turn: one inside the
// other, those of a long chain would overflow the stack.
void letGo(LinkCallBack::Callback callback) {
  static auto& waiting = *new std::vector<LinkCallBack::Callback>;
  static bool isWorking = false;
  waiting.push_back(std::move(callback));
  if (std::exchange(isWorking, true)) return;
  while (!waiting.empty()) {
    const LinkCallBack::Callback next = std::move(waiting.back());
    waiting.pop_back();
  }
  isWorking = false;
}

}  // namespace

int64_t LinkCallBack::debugID = 0;

LinkCallBack::LinkCallBack(FamilyMember* maker) : FamilyMember(maker), tID(debugID++) {}

LinkCallBack::~LinkCallBack() {
  while (nextLinkCB) nextLinkCB = std::move(nextLinkCB->nextLinkCB);
  if (GenCB) letGo(std::move(GenCB));
  if (place < 0) return;
  withCallback.back()->place = place;
  withCallback[static_cast<size_t>(place)] = withCallback.back();
  withCallback.pop_back();
}

// --- attaching ---

LCB LinkCallBack::SubSetCB(Callback callback, bool instant) {
  if (!nextLinkCB) nextLinkCB = std::make_unique<LinkCallBack>(this);
  LCB next = nextLinkCB.get();  // also keeps this one, which an instant callback may let go
  attach(std::move(callback), instant);
  return next;
}

void LinkCallBack::attach(Callback callback, bool instant) {
  assert(std::this_thread::get_id() == mainThread);
  GenCB = std::move(callback);
  if (cbSetted)
    Debug::LogError("link call back, SetCB has beed called 2+ times, no time related attr break|",
                    Debug::callStack);
  if (place < 0) {
    place = static_cast<int32_t>(withCallback.size());
    withCallback.push_back(this);
  }
  StreamTrigger(instant);
  cbSetted = true;
}

LinkCallBack::Callback LinkCallBack::guard(Guard go, Callback callback) {
  return [go = std::move(go), callback = std::move(callback)](std::any& value) -> LCB {
    return go ? callback(value) : nullptr;
  };
}

LinkCallBack::Callback LinkCallBack::predict(std::function<bool()> fn, bool NonVaildContinue,
                                             Callback callback) {
  return [=](std::any& value) -> LCB {
    if (fn()) return callback(value);
    return NonVaildContinue ? DirectExec(std::move(value)) : nullptr;
  };
}

LCB LinkCallBack::SetCB(engine::Wait ie) {
  return SubSetCB([ie = std::move(ie)](std::any&) { return FromYield(ie); }, false);
}

LCB LinkCallBack::SetCB(engine::Task ie) {
  // A task runs once: later values find it ended.
  auto task = std::make_shared<engine::Task>(std::move(ie));
  return SubSetCB([task](std::any&) { return FromYield(std::move(*task)); }, false);
}

LCB LinkCallBack::SetCB(LCB lcb, bool) {
  if (lcb) SubSetCB([lcb](std::any& value) -> LCB { return lcb->Trigger(std::move(value)); }, false);
  return lcb;
}

LCB LinkCallBack::Assocate(LCB lcb, bool) {
  if (lcb) lcb->SetCB(LCB(this));
  return this;
}

LCB LinkCallBack::NoMoreLink() {
  SetCB_End([] {});
  return this;
}

// --- triggering ---

Shared<GroupedLinkCallbackTrigger> LinkCallBack::Trigger(Payload obj) {
  auto completion = promiseCompletion();
  PushObj(std::move(obj.value));
  return completion;
}

LCB LinkCallBack::DirectExec(Payload obj) {
  LCB fired = LCB::make();
  fired->PushObj(std::move(obj.value));
  return fired;
}

void LinkCallBack::PushObj(std::any&& obj) {
  assert(std::this_thread::get_id() == mainThread);
  if (cbSetted && !isPushing) return ExecCB(std::move(obj), false);
  // It waits for the callback, or for the hand-out that is running, which takes it along.
  addTriggerOBJList.push_back(std::move(obj));
  if (IListExtend::BoundWithBLN(addTriggerOBJList, uppperLimitOfTriggerOBJList))
    Debug::LogError("LinkCallBack addTriggerOBJList reaching upper Limit: Data Will Lose", Debug::callStack);
}

void LinkCallBack::StreamTrigger(bool instant) {
  if (isPushing) return;
  isPushing = true;
  while (!addTriggerOBJList.empty())
    for (std::any& value : std::exchange(addTriggerOBJList, {})) ExecCB(std::move(value), instant);
  isPushing = false;
}

void LinkCallBack::ExecCB(std::any&& value, bool instant) {
  if (instant)
    ExecCB_instant(value);
  else if (const auto& delayer = HelpDelayer::Instance())  // there is none while the client quits
    delayer->deliver(this, std::move(value));
}

void LinkCallBack::ExecCB_instant(std::any& value) {
  // The callback may replace itself while it runs.
  Callback running = std::exchange(GenCB, nullptr);
  LCB continuation;
  engine::guarded("a continuation's callback", [&] { continuation = running(value); });
  // Whoever runs this has the last handle when nobody can trigger it again. A callback that holds the
  // continuation which it hands back would then be kept by that, and keep it, for ever.
  if (!GenCB && (handles() > 1 || isPushing)) GenCB = std::move(running);
  if (!continuation) return ExecAllRetTraceTrigger(false);
  continuation->attach([self = LCB(this)](std::any& result) -> LCB {
    self->ExecAllRetTraceTrigger(true);
    if (self->nextLinkCB) self->nextLinkCB->PushObj(std::move(result));
    return nullptr;
  });
}

// --- completions ---

Shared<GroupedLinkCallbackTrigger> LinkCallBack::promiseCompletion() {
  // All of them fire together, so one that nobody listens to can be handed out again.
  if (returnTraceableGLCBT.empty() || returnTraceableGLCBT.back()->isHeard())
    returnTraceableGLCBT.push_back(Shared<GroupedLinkCallbackTrigger>::make());
  auto completion = returnTraceableGLCBT.back();
  ++promisedCompletions;
  if (uppperLimitOfreturnTraceableGLCBT != 0 &&
      promisedCompletions > std::abs(uppperLimitOfreturnTraceableGLCBT)) {
    Debug::LogError(
        "LinkCallBack returnTraceableGLCBT reaching upper Limit: all returnTraceableGLCBT Will trigger now",
        Debug::callStack);
    ExecAllRetTraceTrigger(false);
  }
  return completion;
}

void LinkCallBack::ExecAllRetTraceTrigger(bool hasContinue) {
  promisedCompletions = 0;
  for (const auto& completion : std::exchange(returnTraceableGLCBT, {}))
    if (completion->isHeard()) completion->Trigger(hasContinue);
}

LCB LinkCallBack::SetStreamSizeLimit(int size) {
  uppperLimitOfTriggerOBJList = size;
  return this;
}

LCB LinkCallBack::SetUppperLimitOfreturnTraceableGLCBT(int limit) {
  uppperLimitOfreturnTraceableGLCBT = limit;
  return this;
}

void LinkCallBack::releaseAll() {
  while (!withCallback.empty()) {
    LCB waiting = withCallback.back();
    withCallback.pop_back();
    waiting->place = -1;
    waiting->GenCB = nullptr;
    waiting->addTriggerOBJList.clear();
    waiting->returnTraceableGLCBT.clear();
  }
}

// --- tasks ---

LCB LinkCallBack::FromYield(engine::Wait yn) {
  return YiledWaitToLinkCallBack::Instance()->wait(std::move(yn));
}

LCB LinkCallBack::FromYield(engine::Task yn) {
  return YiledWaitToLinkCallBack::Instance()->wait(std::move(yn));
}

static engine::Task waitForFiring(LCB lcb) {
  auto fired = std::make_shared<bool>(false);
  lcb->SetCB_End([fired] { *fired = true; });
  while (!*fired) co_await engine::nextFrame();
}

engine::Task LinkCallBack::ToYield() { return waitForFiring(this); }

std::string LinkCallBack::printLinkTree() const {
  return std::to_string(tID) + "->" + (nextLinkCB ? nextLinkCB->printLinkTree() : "null");
}
