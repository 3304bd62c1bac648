/*
 * Lays images out as cells in the rows of one sheet. `pack` tries growing sheets through `arrange`
 * and, when even the largest is too small, shrinks all images by a twentieth and tries again; then
 * `fill` copies them in. `packBeside` takes hold of the textures' pictures at once and leaves
 * decoding and packing to a `SideWork`.
 */
#include "engine/draw/pack.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace engine {
namespace {

struct Cell {
  int x = 0, y = 0, width = 0, height = 0;
};

// Fills rows from the highest cell to the lowest; returns the height that it takes.
int placeInRows(std::vector<Cell>& cells, const std::vector<size_t>& byHeight, int width) {
  int x = 0, y = 0, rowHeight = 0;
  for (const size_t index : byHeight) {
    Cell& cell = cells[index];
    // In a width of 8, cells of 5x4, 3x2 and 4x2 land at (0, 0), (5, 0) and (0, 4), which takes a
    // height of 6. A cell wider than the sheet is placed all the same; `arrange` rejects that
    // width.
    if (x + cell.width > width) {
      y += rowHeight;
      x = rowHeight = 0;
    }
    cell.x = x;
    cell.y = y;
    x += cell.width;
    rowHeight = std::max(rowHeight, cell.height);
  }
  return y + rowHeight;
}

// Finds a sheet of two, four, eight ... pixels' width that is no higher than wide; returns its height, and 0
// when the largest has no room.
int arrange(std::vector<Cell>& cells, int largestSide, int& width) {
  std::vector<size_t> byHeight(cells.size());
  std::iota(byHeight.begin(), byHeight.end(), 0);
  // Highest first, so the first cell of a row sets its height. Equal heights keep their order.
  std::ranges::stable_sort(byHeight, std::greater(), [&](size_t index) { return cells[index].height; });
  int widest = 1;
  for (const Cell& cell : cells) widest = std::max(widest, cell.width);
  // The largest side is tried last even when it is no power of two: 512 is followed by 700 if that
  // is the limit.
  for (width = 1;; width = std::min(width * 2, largestSide)) {
    const int height = placeInRows(cells, byHeight, width);
    // At least 1, since 0 means failure; no cells at all give a sheet of one pixel.
    if (widest <= width && height <= width) return std::max(1, height);
    if (width == largestSide) return 0;
  }
}

void fill(Image& sheet, const Cell& cell, const Image& image, int margin) {
  if (image.width == 0 || image.height == 0) return;
  // Goes over the whole cell and clamps to the image, which repeats its rim in the gap: with a
  // margin of 2, columns 0 to 2 of the cell all show column 0 of the image.
  for (int y = 0; y < cell.height; ++y)
    for (int x = 0; x < cell.width; ++x)
      std::memcpy(sheet.pixel(cell.x + x, cell.y + y),
                  image.pixel(std::clamp(x - margin, 0, image.width - 1),
                              std::clamp(y - margin, 0, image.height - 1)),
                  4);
}

}  // namespace

Rect PackedImages::uv(size_t index) const {
  const Rect& place = places.at(index);
  const auto width = static_cast<float>(image.width), height = static_cast<float>(image.height);
  return {place.x / width, place.y / height, place.width / width, place.height / height};
}

PackedImages pack(std::span<const Image* const> images, int gap, int largestSide) {
  PackedImages packed;
  std::vector<Cell> cells(images.size());
  const auto size = [&](int side) {
    // Never below one pixel, so even an empty image gets a place.
    return std::max(1, static_cast<int>(std::lround(static_cast<float>(side) * packed.scale)));
  };
  for (;; packed.scale *= 0.95f) {
    // Sizes come from the original images each time, so rounding does not add up.
    for (size_t i = 0; i < images.size(); ++i)
      cells[i] = {0, 0, size(images[i]->width) + gap, size(images[i]->height) + gap};
    int width = 0;
    if (const int height = arrange(cells, largestSide, width)) {
      packed.image = Image(width, height);
      break;
    }
    if (packed.scale < 1e-3f) throw std::length_error("there are too many images for one");
  }
  for (size_t i = 0; i < images.size(); ++i) {
    const int width = cells[i].width - gap, height = cells[i].height - gap, margin = gap / 2;
    fill(packed.image, cells[i],
         packed.scale < 1 && images[i]->width > 0 ? images[i]->scaled(width, height) : *images[i], margin);
    packed.places.emplace_back(cells[i].x + margin, cells[i].y + margin, width, height);
  }
  return packed;
}

SideWork<PackedImages> packBeside(const std::vector<TexturePtr>& textures, int largestSide) {
  std::vector<std::function<std::shared_ptr<const Image>()>> sources;
  for (const TexturePtr& texture : textures) sources.push_back(texture->imageElsewhere());
  return SideWork([sources = std::move(sources), largestSide] {
    // Keeps the images alive while `all` points to them.
    std::vector<std::shared_ptr<const Image>> images;
    for (const auto& source : sources) images.push_back(source());
    std::vector<const Image*> all;
    for (const auto& image : images) all.push_back(image.get());
    return pack(all, 0, largestSide);
  });
}

}  // namespace engine
