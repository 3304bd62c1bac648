// The continuation through which every asynchronous operation hands back its result.
//
// An operation makes one, returns it at once and triggers it later. The caller attaches a callback, which
// gets the value and either ends the chain or hands back another continuation, whose value then goes to the
// next link: the one that the attach call returned.
//
//   LCB SaveManager::load() {
//     return readFile()->SetCB([](std::string text) -> LCB {
//       if (text.empty()) return nullptr;
//       return LinkCallBack::DirectExec(parse(text));
//     });
//   }
//   load()->SafeSetCB(this, [this](Ptr<Account> account) { show(account); });
//
// A callback runs on the frame after `Trigger`, once for each value; with `instant`, those that waited come
// at once. It may not capture `this` without a guard, nor its own chain or router: they would never end.
// payload.h tells what it may take as its parameter. Continuations belong to the main thread.
#pragma once

#include "core/async/Shared.h"
#include "core/async/payload.h"
#include "engine/core/Task.h"

#include <any>
#include <functional>
#include <list>
#include <memory>
#include <string>
#include <vector>

class GroupedLinkCallbackTrigger;
class LinkCallBack;

using LCB = Shared<LinkCallBack>;  // LCB::make() makes a new one

template <class F>
concept CallbackFunction = requires {
  ParametersOf<std::decay_t<F>>::count;
};

class LinkCallBack : public FamilyMember {
 public:
  // What every callback is reduced to. It may take the value away.
  using Callback = std::function<LCB(std::any&)>;
  using Guard = engine::Ref<engine::Tracked>;  // a scene object or component

  explicit LinkCallBack(FamilyMember* maker = nullptr);
  ~LinkCallBack() override;

  // Hands a value in. What comes back fires once the value's handling has ended: with true when the callback
  // handed back a continuation that has fired, with false when the chain ended here.
  virtual Shared<GroupedLinkCallbackTrigger> Trigger(Payload obj = {});
  // A continuation that has been triggered already: with it a callback passes a value on.
  static LCB DirectExec(Payload obj = {});
  LCB DirectExec_Instance(Payload obj = {}) const { return DirectExec(std::move(obj)); }

  // Attaching. A callback returns an LCB or nothing at all. Each call returns the next link, unless it says
  // otherwise. There is one callback: a second one replaces the first.
  template <CallbackFunction F>
  LCB SetCB(F callback, bool instant = false) {
    return SubSetCB(reduce(std::move(callback)), instant);
  }
  template <CallbackFunction F>
  LCB SetCB_End(F action, bool instant = false) {  // the chain ends with it, whatever it returns
    return SubSetCB(reduceToAction(std::move(action)), instant);
  }
  template <CallbackFunction F>  // ends the chain when `go` is gone by then
  LCB SafeSetCB(Guard go, F callback, bool instant = false) {
    return SubSetCB(guard(std::move(go), reduce(std::move(callback))), instant);
  }
  template <CallbackFunction F>  // where `fn` says no, the value passes on to the next link or the chain ends
  LCB SafeSetCB_Predict(std::function<bool()> fn, bool NonVaildContinue, F callback, bool instant = false) {
    return SubSetCB(predict(std::move(fn), NonVaildContinue, reduce(std::move(callback))), instant);
  }
  LCB SetCB(engine::Wait ie);
  LCB SetCB(engine::Task ie);
  LCB SetCB(LCB lcb, bool instant = false);     // triggers `lcb` with each value; returns `lcb`
  LCB Assocate(LCB lcb, bool instant = false);  // is triggered with each value of `lcb`; returns this one
  LCB NoMoreLink();                             // lets all values go; returns this one

  // Makes a continuation with its callback: the one to trigger, not its next link.
  template <CallbackFunction F>
  static LCB FromCB(F callback) {
    return FromCB_I(std::move(callback), false);
  }
  template <CallbackFunction F>
  static LCB FromCB(Guard go, F callback) {
    return FromCB_I(std::move(go), std::move(callback), false);
  }
  template <CallbackFunction F>
  static LCB FromCB_I(F callback, bool instant) {
    LCB made = LCB::make();
    made->SetCB(std::move(callback), instant);
    return made;
  }
  template <CallbackFunction F>
  static LCB FromCB_I(Guard go, F callback, bool instant) {
    LCB made = LCB::make();
    made->SafeSetCB(std::move(go), std::move(callback), instant);
    return made;
  }

  // Between continuations and frame-stepped tasks.
  static LCB FromYield(engine::Wait yn);  // fires with nothing when the wait is over
  static LCB FromYield(engine::Task yn);  // runs the task; fires with nothing when it has ended
  engine::Task ToYield();                 // ends once this one has fired; takes its callback

  // How many values may wait, and how many completions: N drops the oldest, -N the newest, 0 is no bound.
  LCB SetStreamSizeLimit(int size);
  LCB SetUppperLimitOfreturnTraceableGLCBT(int limit);

  std::string printLinkTree() const;  // "12->13->null"

  // Any function as a callback.
  template <CallbackFunction F>
  static Callback reduce(F callback) {
    return [callback = std::move(callback)](std::any& value) mutable -> LCB {
      if constexpr (std::is_void_v<decltype(callWithPayload(callback, value))>)
        return callWithPayload(callback, value), nullptr;
      else
        return callWithPayload(callback, value);
    };
  }

  // Ends the waiting of all continuations. What still waits when the engine ends would keep itself alive: a
  // route holds the work that holds the router.
  static void releaseAll();

 protected:
  template <class F>
  static Callback reduceToAction(F action) {
    return [action = std::move(action)](std::any& value) mutable -> LCB {
      return static_cast<void>(callWithPayload(action, value)), nullptr;
    };
  }
  static Callback guard(Guard go, Callback callback);
  static Callback predict(std::function<bool()> fn, bool NonVaildContinue, Callback callback);

  void attach(Callback callback, bool instant = false);  // nothing comes after it
  LCB SubSetCB(Callback callback, bool instant);         // returns the next link
  void PushObj(std::any&& obj);

 private:
  friend class GroupedLinkCallbackTrigger;
  friend class HelpDelayer;
  Shared<GroupedLinkCallbackTrigger> promiseCompletion();
  void StreamTrigger(bool instant);
  void ExecCB(std::any&& value, bool instant);
  void ExecCB_instant(std::any& value);
  void ExecAllRetTraceTrigger(bool hasContinue);

  static int64_t debugID;
  int64_t tID;
  Callback GenCB;
  std::unique_ptr<LinkCallBack> nextLinkCB;
  std::list<std::any> addTriggerOBJList;                                 // values that wait for the callback
  std::vector<Shared<GroupedLinkCallbackTrigger>> returnTraceableGLCBT;  // handed out and not yet fired
  int32_t promisedCompletions = 0;                                       // since they fired last
  int32_t uppperLimitOfTriggerOBJList = 10000;
  int32_t uppperLimitOfreturnTraceableGLCBT = 10000;
  int32_t place = -1;  // among the continuations that have a callback
  bool cbSetted = false;
  bool isPushing = false;
};

// What `Trigger` returns.
#include "core/async/GroupedLinkCallbackTrigger.h"
