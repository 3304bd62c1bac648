// Puts many images into one, so that all that shows them needs a single texture.
#pragma once

#include "engine/core/SideWork.h"
#include "engine/draw/Texture.h"

#include <span>
#include <vector>

namespace engine {

struct PackedImages {
  Image image;
  std::vector<Rect> places;  // of the images, in their order, in pixels
  float scale = 1;           // of all images; below 1 when they would not have fitted

  Rect uv(size_t index) const;  // the same place in parts of the whole, as drawing wants it
};

// The images have four channels. Around each lies half the gap, filled with the colours of its rim, so that
// neighbours do not shine through when the whole is drawn smaller.
PackedImages pack(std::span<const Image* const> images, int gap = 0, int largestSide = 2048);

// The pictures of these textures, without gaps.
SideWork<PackedImages> packBeside(const std::vector<TexturePtr>& textures, int largestSide);

}  // namespace engine
