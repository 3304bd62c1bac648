// Real sockets answer when they like: repeats `attempt` until it holds, for two minutes at most. Only its own
// work counts, so that a busy machine ends nothing that merely takes longer there. It gives no time away in
// between: each frame of a journey would wait for everybody else.
#pragma once

#include <ctime>

template <class F>
bool eventually(F&& attempt) {
  const auto worked = [] {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return time.tv_sec;
  };
  constexpr time_t longest = 120;
  const time_t begin = worked();
  while (!attempt())
    if (worked() - begin > longest) return false;
  return true;
}
