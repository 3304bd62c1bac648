#pragma once

struct Extensions {
  // Runs an action on every entry, in order.
  template <class Sequence, class F>
  static void ForEach(Sequence&& sequence, F action) {
    for (auto&& entry : sequence) action(entry);
  }
};
