/*
 * Turns each triggered value into a run of steps: `Trigger` feeds the inner `midLinkCallBack`,
 * whose callback starts at index 0, while `LoopEnd` fires the loop's own chain.
 */
#include "core/async/LoopLinkCallBack.h"

// What the steps of all runs have in common.
struct LoopLinkCallBack::Steps : std::enable_shared_from_this<Steps> {
  Guard go;
  Body body;

  void step(const Self& loop, std::any& value, int index) const {
    LCB next = body(loop, value, index);
    if (!next) return;
    // Whoever works on an iteration keeps the loop.
    next->SafeSetCB(go, [steps = shared_from_this(), loop, index](std::any result) {
      // Comes on a later frame, so a long run does not deepen the stack.
      steps->step(loop, result, index + 1);
    });
  }
};

Shared<LoopLinkCallBack> LoopLinkCallBack::DirectTrigger_Loop(Payload para) {
  auto loop = Shared<LoopLinkCallBack>::make();
  // The value waits in `midLinkCallBack` until `setLoop` attaches the body.
  loop->Trigger(std::move(para));
  return loop;
}

Shared<LoopLinkCallBack> LoopLinkCallBack::setLoop(Guard go, Body body) {
  auto steps = std::make_shared<Steps>();
  steps->go = go;
  steps->body = std::move(body);
  // A handle instead of `this` would make the loop keep itself.
  midLinkCallBack.SafeSetCB(std::move(go), [this, steps](std::any value) { steps->step(this, value, 0); });
  return this;
}

Shared<GroupedLinkCallbackTrigger> LoopLinkCallBack::Trigger(Payload obj) {
  return midLinkCallBack.Trigger(std::move(obj));
}

Shared<GroupedLinkCallbackTrigger> LoopLinkCallBack::LoopEnd(Payload obj) {
  return LinkCallBack::Trigger(std::move(obj));
}
