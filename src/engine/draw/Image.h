// A picture in memory: red, green, blue and alpha for each pixel, rows from the bottom up, as y runs
// everywhere.
#pragma once

#include "engine/draw/Pixels.h"
#include "engine/math/vector.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

struct Image {
  Image() = default;
  Image(int width, int height, Color fill = {0, 0, 0, 0});

  int width = 0, height = 0;
  int channels = 4;  // with 1, as glyphs have it, only alpha is kept, and the picture is white
  Pixels pixels;

  bool empty() const { return pixels.empty(); }
  uint8_t* pixel(int x, int y) { return &pixels[(static_cast<size_t>(y) * width + x) * channels]; }
  const uint8_t* pixel(int x, int y) const { return const_cast<Image*>(this)->pixel(x, y); }
  Color at(int x, int y) const;
  void set(int x, int y, Color color);
  void copy(const Image& from, int x, int y);  // of the same channels; what would lie outside is left out
  Image scaled(int width, int height) const;   // each pixel is the mean of those it covers
};

// A PNG or JPEG file. Nothing when it is broken or a side is longer than `maxSide`, which is told before any
// memory is taken for the pixels.
std::optional<Image> decodeImage(std::string_view file, int maxSide = 4096);
std::string encodePng(const Image& image);

}  // namespace engine
