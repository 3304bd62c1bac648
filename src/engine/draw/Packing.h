// Textures whose pictures are put into one on another thread.
//
//   Packing packing(textures, 1024);
//   while (!packing.isDone()) co_await nextFrame();
//   PackedImages packed = packing.take();
#pragma once

#include "engine/core/rehearsal.h"
#include "engine/draw/Texture.h"
#include "engine/draw/pack.h"

#include <chrono>
#include <functional>
#include <future>
#include <utility>

namespace engine {

class Packing {
 public:
  Packing(const std::vector<TexturePtr>& textures, int largestSide) {
    std::vector<std::function<std::shared_ptr<const Image>()>> sources;
    for (const TexturePtr& texture : textures) sources.push_back(texture->imageElsewhere());
    packed_ = std::async([sources = std::move(sources), largestSide] {
      std::vector<std::shared_ptr<const Image>> images;
      for (const auto& source : sources) images.push_back(source());
      std::vector<const Image*> all;
      for (const auto& image : images) all.push_back(image.get());
      return pack(all, 0, largestSide);
    });
  }

  bool isDone() const {
    return isRehearsal || packed_.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
  }
  PackedImages take() { return packed_.get(); }  // once; waits for what is not done

 private:
  std::future<PackedImages> packed_;
};

}  // namespace engine
