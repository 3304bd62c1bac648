// What the panel of a zone shows of the nations.
#include "engine/draw/Image.h"
#include "engine/system/files.h"

#include <gtest/gtest.h>

namespace {

// The panel hands the share of USH over first, and USH is blue.
TEST(ZonePanel, EachNationHasItsColourInTheRing) {
  const auto rings = engine::decodeImage(engine::readFile(CONTENT_DIR "/pictures/ui/pie.png").value());
  ASSERT_TRUE(rings);
  const auto at = [&](int quarter) { return rings->at(rings->width * quarter / 4, rings->height / 10); };
  EXPECT_GT(at(1).b, at(1).r);
  EXPECT_GT(at(3).r, at(3).b);
}

}  // namespace
