/*
 * Turns waits into continuations: a coroutine run on this component fires the one handed back.
 */
#include "core/async/YiledWaitToLinkCallBack.h"

LCB YiledWaitToLinkCallBack::wait(engine::Wait ie) {
  LCB lcb = LCB::make();
  run(waitCorotine(std::move(ie), lcb));
  return lcb;
}

LCB YiledWaitToLinkCallBack::wait(engine::Task ie) {
  LCB lcb = LCB::make();
  run(waitCorotine(std::move(ie), lcb));
  return lcb;
}

// Both parameters are by value, so the coroutine's frame keeps them across the suspension.
engine::Task YiledWaitToLinkCallBack::waitCorotine(engine::Wait ie, LCB lcb) {
  co_await std::move(ie);
  lcb->Trigger();
}

engine::Task YiledWaitToLinkCallBack::waitCorotine(engine::Task ie, LCB lcb) {
  co_await std::move(ie);
  lcb->Trigger();
}
