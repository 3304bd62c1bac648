/*
 * Sends small images through the PNG and JPEG codecs, through copying and scaling, and through the
 * packing of many images into one, then checks single pixels of the outcome. Row 0 is the bottom
 * of an image, and a pixel takes four entries of the pixels vector. Decoding may come back empty,
 * so a test asserts the result before it looks inside.
 */
#include "engine/crypto/encoding.h"
#include "engine/draw/pack.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// 8 by 16 pixels, the upper half white, the lower black.
const std::string jpeg = *fromHex(
    "ffd8ffdb004300ffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffffff"
    "ffffffff"
    "ffffffffffffffffffffffffffffffffc0000b080010000801011100ffc4001500010100000000000000000000000000000304ff"
    "c4001410"
    "0100000000000000000000000000000000ffda0008010100003f0044efffd9");

TEST(Image, ComesBackFromPng) {
  Image image(3, 2, {0, 0, 1, 1});
  image.set(0, 0, {1, 0, 0, 0.2f});
  image.set(2, 1, {0, 1, 0, 1});
  const auto back = decodeImage(encodePng(image));
  ASSERT_TRUE(back);
  EXPECT_EQ(3, back->width);
  EXPECT_EQ(2, back->height);
  EXPECT_EQ(image.pixels, back->pixels);
}

// Row 15 is the top, where the file is white, and row 0 the black bottom. The bounds are loose
// because JPEG does not keep values exactly.
TEST(Image, ReadsJpegWithItsTopOnTop) {
  const auto image = decodeImage(jpeg);
  ASSERT_TRUE(image);
  EXPECT_EQ(8, image->width);
  EXPECT_EQ(16, image->height);
  EXPECT_GT(image->at(4, 15).r, 0.6f);
  EXPECT_LT(image->at(4, 0).r, 0.4f);
}

TEST(Image, RefusesWhatIsBrokenOrTooLarge) {
  const std::string png = encodePng(Image(3, 2));
  std::string huge = png, noSize = png;
  // Bytes 16 to 19 of a PNG are its width, highest byte first. It becomes 2147483647 here and zero
  // in the next line; both must be refused.
  huge.replace(16, 4, std::string("\x7f\xff\xff\xff", 4));
  noSize.replace(16, 4, std::string(4, '\0'));
  const std::string cases[] = {"",   "GIF89a", png.substr(0, 20), png.substr(0, png.size() / 2),
                               huge, noSize,   jpeg.substr(0, 90)};
  for (const std::string& file : cases) EXPECT_FALSE(decodeImage(file)) << file.size();
  // The second argument limits the size: the PNG is 3 wide against 2, the JPEG 16 high against 15.
  EXPECT_FALSE(decodeImage(png, 2));
  EXPECT_FALSE(decodeImage(jpeg, 15));
}

TEST(Image, NoRimShowsWhenItsPixelsAreMixed) {
  Image image(5, 5);
  image.set(2, 2, {1, 0.5f, 0, 1});
  const auto back = decodeImage(encodePng(image));
  ASSERT_TRUE(back);
  EXPECT_EQ(back->at(0, 4).a, 0);
  // The clear corner has taken on the red of the only visible pixel, so filtering between the two
  // does not darken the edge.
  EXPECT_EQ(back->at(0, 4).r, 1);
}

TEST(Image, CopiesOnlyWhatLiesInside) {
  Image image(4, 4, {0, 0, 0, 1});
  // The white image covers columns 2 to 4 and rows -2 to 0, of which only (2, 0) and (3, 0) lie
  // inside.
  image.copy(Image(3, 3, {1, 1, 1, 1}), 2, -2);
  EXPECT_EQ(1, image.at(2, 0).r);
  EXPECT_EQ(1, image.at(3, 0).r);
  EXPECT_EQ(0, image.at(1, 0).r);
  EXPECT_EQ(0, image.at(2, 1).r);
  image.copy(Image(3, 3), 10, 10);
}

TEST(Image, WhatCannotBeSeenDoesNotColourAScaledImage) {
  Image image(4, 4, {1, 0, 0, 1});
  for (int y = 0; y < 4; ++y)
    for (const int x : {2, 3}) image.set(x, y, {0, 0, 0, 0});
  const Image half = image.scaled(2, 1);
  EXPECT_EQ(half.pixels.size(), 8u);
  EXPECT_GT(half.at(0, 0).a, 0.8f);
  EXPECT_LT(half.at(1, 0).a, 0.2f);
  // A plain average would mix in the black of the clear pixels; red stays 1 only if they add no
  // colour.
  for (const int x : {0, 1}) EXPECT_EQ(half.at(x, 0).r, 1);
  const Image large = image.scaled(40, 8);
  EXPECT_EQ(large.at(0, 0), image.at(0, 0));
  EXPECT_EQ(large.at(39, 7).a, 0);
  EXPECT_NEAR(large.at(20, 4).a, 0.5f, 0.1f);  // between the two
}

TEST(Pack, EachImageHasAPlaceOfItsOwn) {
  std::vector<Image> images;
  // Widths run from 1 to 30 and heights from 1 to 50. The red of i / 40 differs for each image, so
  // a pixel tells whose place it is in.
  for (int i = 0; i < 40; ++i)
    images.emplace_back(1 + i * 7 % 30, 1 + i * 11 % 50, Color{static_cast<float>(i) / 40, 1, 0, 1});
  std::vector<const Image*> all;
  for (const Image& image : images) all.push_back(&image);
  const auto expectPacked = [&](const PackedImages& packed, float tolerance) {
    ASSERT_EQ(packed.places.size(), images.size());
    for (size_t i = 0; i < images.size(); ++i) {
      const Rect place = packed.places[i];
      EXPECT_NEAR(place.width, images[i].width * packed.scale, 1);
      EXPECT_NEAR(place.height, images[i].height * packed.scale, 1);
      for (const Vec2& corner : {Vec2(place.x, place.y), Vec2(place.right() - 1, place.top() - 1)})
        EXPECT_NEAR(packed.image.at(static_cast<int>(corner.x), static_cast<int>(corner.y)).r,
                    images[i].at(0, 0).r, tolerance)
            << i;
      EXPECT_FLOAT_EQ(packed.uv(i).top() * static_cast<float>(packed.image.height), place.top());
    }
  };
  const PackedImages packed = pack(all, 4);
  EXPECT_EQ(packed.scale, 1);
  expectPacked(packed, 0);
  const auto [x, y] = std::pair(static_cast<int>(packed.places[9].x), static_cast<int>(packed.places[9].y));
  EXPECT_EQ(packed.image.at(x - 2, y), images[9].at(0, 0));  // the gap goes on with the colour of the rim
  const PackedImages small = pack(all, 0, 64);
  EXPECT_LE(std::max(small.image.width, small.image.height), 64);
  EXPECT_LT(small.scale, 1);
  // Neighbouring reds are 0.025 apart, so this tolerance still tells images from one another.
  expectPacked(small, 0.01f);
  EXPECT_TRUE(pack({}).places.empty());
  const Image none;
  // An empty image keeps its entry, so places and images share their indices.
  EXPECT_EQ(pack(std::vector{&none}, 4).places.size(), 1u);
}

}  // namespace
}  // namespace engine
