/*
 * Checks that a map lists its keys in the order in which they came, whatever is set, erased,
 * copied or moved. listed() flattens a map into one string, so a single comparison covers keys,
 * values and order.
 */
#include "engine/core/OrderedMap.h"

#include <gtest/gtest.h>

using engine::OrderedMap;

namespace {

template <class K, class V>
std::string listed(const OrderedMap<K, V>& map) {
  std::string text;
  for (const auto& [key, value] : map) text += std::to_string(key) + value + " ";
  return text;
}

TEST(OrderedMap, KeepsTheOrderInWhichKeysCame) {
  OrderedMap<int, std::string> map{{5, "a"}, {1, "b"}, {3, "c"}};
  map.set(5, "d");  // a known key keeps its place
  EXPECT_EQ(listed(map), "5d 1b 3c ");
  EXPECT_TRUE(map.erase(5));
  EXPECT_FALSE(map.erase(5));
  map[5] = "e";  // a removed one has lost it
  EXPECT_EQ(listed(map), "1b 3c 5e ");
  EXPECT_EQ(map.size(), 3u);
}

TEST(OrderedMap, FindsWhatItHolds) {
  OrderedMap<int, std::string> map{{1, "a"}};
  EXPECT_EQ(map.at(1), "a");
  EXPECT_EQ(map.find(2), nullptr);
  EXPECT_THROW(map.at(2), std::out_of_range);
  EXPECT_FALSE(map.contains(2));  // looking adds nothing
}

TEST(OrderedMap, CopiesAreIndependentAndMovesKeepTheEntries) {
  OrderedMap<int, std::string> map{{2, "a"}, {1, "b"}};
  OrderedMap<int, std::string> copy = map;
  // Changed only after the copy was made, so a copy that shared its entries would show it.
  map.at(2) = "changed";
  map.erase(1);
  EXPECT_EQ(listed(copy), "2a 1b ");
  OrderedMap<int, std::string> moved = std::move(copy);
  // Key 1 must still be found after the move: 1b turns into 1c in its place, with no third entry.
  moved.set(1, "c");
  EXPECT_EQ(listed(moved), "2a 1c ");
  map = moved;
  EXPECT_EQ(map.at(1), "c");
}

}  // namespace
