#pragma once

struct Extensions {
  template <class Sequence, class F>
  static void ForEach(Sequence&& sequence, F action) {
    for (auto&& entry : sequence) action(entry);
  }
};
