// Real sockets answer when they like: repeats `attempt` until it holds, for two minutes at most. It gives no
// time away in between: on a busy machine each frame of a journey would wait for everybody else.
#pragma once

#include <chrono>

template <class F>
bool eventually(F&& attempt) {
  const auto deadline = std::chrono::steady_clock::now() + std::chrono::minutes(2);
  while (!attempt())
    if (std::chrono::steady_clock::now() > deadline) return false;
  return true;
}
