// Real sockets answer when they like: repeats `attempt` until it holds, for a minute at most.
#pragma once

#include <chrono>
#include <thread>

template <class F>
bool eventually(F&& attempt) {
  const auto deadline = std::chrono::steady_clock::now() + std::chrono::minutes(1);
  while (!attempt()) {
    if (std::chrono::steady_clock::now() > deadline) return false;
    std::this_thread::yield();
  }
  return true;
}
