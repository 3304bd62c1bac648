// Works on many things at once, on all of the machine's cores.
#pragma once

#include <atomic>
#include <cstddef>
#include <system_error>
#include <thread>
#include <vector>

namespace engine {

// `work(k)` for each k below `count`, in any order; it must not throw.
template <class F>
void inParallel(size_t count, F&& work) {
  std::atomic<size_t> next = 0;
  const auto take = [&] {
    for (size_t k; (k = next++) < count;) work(k);
  };
  std::vector<std::jthread> threads;
  try {
    for (unsigned i = 1; i < std::thread::hardware_concurrency(); ++i) threads.emplace_back(take);
  } catch (const std::system_error&) {  // the device gives no further one
  }
  take();
}

}  // namespace engine
