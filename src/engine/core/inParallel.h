// Works on many things at once, on all of the machine's cores.
#pragma once

#include <algorithm>
#include <atomic>
#include <cstddef>
#include <thread>
#include <vector>

namespace engine {

// `work(k)` for each k below `count`, in any order; it must not throw.
template <class F>
void inParallel(size_t count, F&& work) {
  std::atomic<size_t> next = 0;
  std::vector<std::jthread> threads;
  for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
    threads.emplace_back([&] {
      for (size_t k; (k = next++) < count;) work(k);
    });
}

}  // namespace engine
