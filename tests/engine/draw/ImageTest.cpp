#include "engine/crypto/encoding.h"
#include "engine/draw/Image.h"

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
  huge.replace(16, 4, std::string("\x7f\xff\xff\xff", 4));
  noSize.replace(16, 4, std::string(4, '\0'));
  const std::string cases[] = {"",   "GIF89a", png.substr(0, 20), png.substr(0, png.size() / 2),
                               huge, noSize,   jpeg.substr(0, 90)};
  for (const std::string& file : cases) EXPECT_FALSE(decodeImage(file)) << file.size();
  EXPECT_FALSE(decodeImage(png, 2));
  EXPECT_FALSE(decodeImage(jpeg, 15));
}

TEST(Image, CopiesOnlyWhatLiesInside) {
  Image image(4, 4, {0, 0, 0, 1});
  image.copy(Image(3, 3, {1, 1, 1, 1}), 2, -2);
  EXPECT_EQ(1, image.at(2, 0).r);
  EXPECT_EQ(1, image.at(3, 0).r);
  EXPECT_EQ(0, image.at(1, 0).r);
  EXPECT_EQ(0, image.at(2, 1).r);
  image.copy(Image(3, 3), 10, 10);
}

}  // namespace
}  // namespace engine
