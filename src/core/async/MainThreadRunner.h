// What any thread adds runs on the main thread in the next frame, in order. The connection to the game server
// passes on here what has arrived. For work on other threads there are `engine::Background`, which hands its
// results over by itself, and `engine::SideWork`.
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
