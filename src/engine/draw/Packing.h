// Images that are put into one on another thread.
//
//   Packing packing(std::move(images), 1024);
//   while (!packing.isDone()) co_await nextFrame();
//   PackedImages packed = packing.take();
#pragma once

#include "engine/core/rehearsal.h"
#include "engine/draw/pack.h"

#include <chrono>
#include <future>
#include <utility>

namespace engine {

class Packing {
 public:
  // Copies of the images: a texture lets its own go when it is drawn.
  Packing(std::vector<Image> images, int largestSide)
      : packed_(std::async([images = std::move(images), largestSide] {
          std::vector<const Image*> all;
          for (const Image& image : images) all.push_back(&image);
          return pack(all, 0, largestSide);
        })) {}

  bool isDone() const {
    return isRehearsal || packed_.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
  }
  PackedImages take() { return packed_.get(); }  // once; waits for what is not done

 private:
  std::future<PackedImages> packed_;
};

}  // namespace engine
