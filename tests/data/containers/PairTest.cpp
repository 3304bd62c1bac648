/*
 * Checks that equality and hash of a Pair agree, and that pointers to pairs compare by content.
 */
#include "data/store/containers/Pair.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

TEST(Pair, ComparesAndHashesByWhatItHolds) {
  using Named = Pair<std::string, Ptr<int>>;
  // Both hold 7, but they are two separate rows.
  const auto row = make<int>(7), twin = make<int>(7);
  EXPECT_EQ((Named{"a", row}), (Named{"a", row}));
  EXPECT_EQ((Named{"a", row}).GetHashCode(), (Named{"a", row}).GetHashCode());
  EXPECT_NE((Named{"a", row}), (Named{"a", twin})) << "rows are equal only to themselves";
  EXPECT_NE((Named{"a", row}), (Named{"b", row}));

  using Floats = Pair<float, float>;
  // In plain C++ NaN differs even from itself, while 0.0f equals -0.0f despite other bits. Equal
  // pairs must also share a hash to be found in a hash table.
  EXPECT_EQ((Floats{NAN, 0.0f}), (Floats{-NAN, -0.0f}));
  EXPECT_EQ((Floats{NAN, 0.0f}).GetHashCode(), (Floats{-NAN, -0.0f}).GetHashCode());
}

TEST(Pair, MayBeAbsent) {
  using Numbers = Pair<int, int>;
  const Ptr<Numbers> none, one = make<Numbers>({1, 2}), same = make<Numbers>({1, 2});
  EXPECT_TRUE(none == Ptr<Numbers>());
  EXPECT_FALSE(none == one);
  EXPECT_TRUE(one != none);
  EXPECT_TRUE(one == same);
  EXPECT_FALSE(one != same);
}

}  // namespace
