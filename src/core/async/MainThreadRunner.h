// The only way from other threads to the main thread: what they add runs there in the next frame, in order.
//
//   MainThreadRunner::AddTask([packet] { receive(packet); });  // from any thread, never waits
//
// Other threads must not even copy a Ref or a continuation: an action finds those when it runs.
#pragma once

#include "core/async/Singleton.h"

#include <functional>

class MainThreadRunner : public Singleton<MainThreadRunner> {
 public:
  using Action = std::function<void()>;

  // Static, so that a thread needs no handle to the runner, which could be destroyed meanwhile. Without a
  // runner the action is dropped: the client is quitting.
  static void AddTask(Action actCB);

  void onCreated() override;
  void onStep() override;
  void onDestroyed() override;
};
