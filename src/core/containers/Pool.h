// Things that come and go often, such as effects, bars and numbers: who is done waits for the next time.
#pragma once

#include "core/prelude.h"

#include <algorithm>
#include <deque>
#include <functional>

template <class T>
struct Pool {
  std::function<Ref<T>()> make;  // none: a fixed number
  std::deque<Ref<T>> idle;       // out at the front, back at the end

  Ref<T> take() {  // null when there is none and none can be made
    if (idle.empty()) return make ? make() : nullptr;
    Ref<T> one = std::move(idle.front());
    idle.pop_front();
    return one;
  }
  void give(Ref<T> one) {  // ignored if it is idle already
    if (one && std::ranges::find(idle, one.get(), &Ref<T>::get) == idle.end()) idle.push_back(std::move(one));
  }
  void prepare(int count) {
    while (count-- > 0) idle.push_back(make());
  }
};
