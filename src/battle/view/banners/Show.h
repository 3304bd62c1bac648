// What a battle waits for while it is shown once: a banner, a face.
#pragma once

#include <cstdint>
#include <functional>
#include <utility>

class Show {
 public:
  using Callback = std::function<void()>;

  // One that is overtaken is never called back.
  void begin(Callback callback) {
    onFinished = std::move(callback);
    ++shows;
  }
  // Calls back. False when that has begun the next show.
  bool end() {
    const uint32_t ended = shows;
    if (const Callback callback = std::exchange(onFinished, nullptr)) callback();
    return ended == shows;
  }

 private:
  Callback onFinished;
  uint32_t shows = 0;
};
