// Runs frame-stepped waits on behalf of continuations. It survives scene changes, and so do they.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/async/Singleton.h"

class YiledWaitToLinkCallBack : public Singleton<YiledWaitToLinkCallBack> {
 public:
  // Fires with nothing when the wait is over or the task has ended.
  LCB wait(engine::Wait ie);
  LCB wait(engine::Task ie);

  static engine::Task waitCorotine(engine::Wait ie, LCB lcb);
  static engine::Task waitCorotine(engine::Task ie, LCB lcb);
};
