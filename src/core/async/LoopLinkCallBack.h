// An asynchronous loop: each iteration hands back a continuation, and its value starts the next one.
//
//   LoopLinkCallBack::DirectTrigger_Loop(0.0f)
//       ->setLoop(this, [this](Shared<LoopLinkCallBack> loop, float part, int index) -> LCB {
//         if (index < pages()) return readPage(index);
//         return loop->LoopEnd(part), nullptr;
//       })
//       ->SetCB_End([](float part) { ... });
//
// Every trigger starts a run of its own. A run ends when the body hands back nothing, and silently when `go`
// is gone; only `LoopEnd` fires what is attached to the loop.
#pragma once

#include "core/async/LinkCallBack.h"

class LoopLinkCallBack : public LinkCallBack {
 public:
  static Shared<LoopLinkCallBack> DirectTrigger_Loop(Payload para = {});

  template <CallbackFunction F>
  Shared<LoopLinkCallBack> setLoop(Guard go, F body) {
    using Value = typename ParametersOf<F>::template At<1>;
    return setLoop(std::move(go),
                   Body([body = std::move(body)](Self loop, std::any& value, int index) mutable {
                     return LCB(body(std::move(loop), payloadAs<Value>(value), index));
                   }));
  }

  Shared<GroupedLinkCallbackTrigger> Trigger(Payload obj = {}) override;
  Shared<GroupedLinkCallbackTrigger> LoopEnd(Payload obj = {});

 private:
  using Self = Shared<LoopLinkCallBack>;
  using Body = std::function<LCB(Self, std::any&, int)>;
  struct Steps;

  Self setLoop(Guard go, Body body);

  LinkCallBack midLinkCallBack{this};
};
