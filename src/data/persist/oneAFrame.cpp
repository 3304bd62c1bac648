/*
 * Turns a callback loop into counted work: each round runs one step and returns a continuation,
 * until the index reaches the count.
 */
#include "data/persist/oneAFrame.h"

#include "core/async/LoopLinkCallBack.h"
#include "engine/core/log.h"

LCB oneAFrame(LinkCallBack::Guard go, size_t count, std::function<void(size_t)> step) {
  return LoopLinkCallBack::DirectTrigger_Loop()->setLoop(
      std::move(go),
      [count, step = std::move(step)](Shared<LoopLinkCallBack> loop, std::any, int index) -> LCB {
        const auto number = static_cast<size_t>(index);
        // A count of 0 ends here at once.
        if (number == count) return loop->LoopEnd(), nullptr;
        engine::guarded("a step of loading or saving", [&] { step(number); });
        return LinkCallBack::DirectExec();
      });
}
