/*
 * Checks how pairs are compared, hashed and ordered. Equality and hash follow the contents, and
 * handles to pairs compare what they point to, even when one of them is absent. CompareTo looks at
 * the keys first and at the values when the keys tie; the tests read the sign of its result, not
 * its size.
 */
#include "core/containers/Pair.h"
#include "engine/text/DateTime.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {

TEST(Pair, ComparesAndHashesByWhatItHolds) {
  using Named = Pair<std::string, Ptr<int>>;
  const auto row = make<int>(7), twin = make<int>(7);
  EXPECT_EQ((Named{"a", row}), (Named{"a", row}));
  EXPECT_EQ((Named{"a", row}).GetHashCode(), (Named{"a", row}).GetHashCode());
  EXPECT_NE((Named{"a", row}), (Named{"a", twin})) << "rows are equal only to themselves";
  EXPECT_NE((Named{"a", row}), (Named{"b", row}));

  using Texts = Pair<engine::Text, int>;
  EXPECT_NE((Texts{nullptr, 1}), (Texts{"", 1}));
  EXPECT_EQ((Texts{nullptr, 1}), (Texts{nullptr, 1}));

  using Floats = Pair<float, float>;
  // Unlike ==  on floats, NAN equals NAN here. As the signs differ in their bits, the hash must
  // not be taken from the raw bits, or equal pairs would hash differently.
  EXPECT_EQ((Floats{NAN, 0.0f}), (Floats{-NAN, -0.0f}));
  EXPECT_EQ((Floats{NAN, 0.0f}).GetHashCode(), (Floats{-NAN, -0.0f}).GetHashCode());
}

TEST(Pair, MayBeAbsent) {
  using Numbers = Pair<int, int>;
  // one and same are two objects with equal contents, so a comparison of addresses would fail
  // below.
  const Ptr<Numbers> none, one = make<Numbers>({1, 2}), same = make<Numbers>({1, 2});
  EXPECT_TRUE(none == Ptr<Numbers>());
  EXPECT_FALSE(none == one);
  EXPECT_TRUE(one != none);
  EXPECT_TRUE(one == same);
  EXPECT_FALSE(one != same);
}

TEST(Pair, KeysDecideTheOrderUnlessTheyTie) {
  struct Row {};
  using Rows = Pair<Ptr<Row>, int>;
  const auto row = make<Row>(), other = make<Row>();
  EXPECT_LT((Pair<int, int>{1, 9}).CompareTo({2, 0}), 0);
  EXPECT_GT((Pair<std::string, float>{"a", 2}).CompareTo({"a", 1}), 0);
  EXPECT_LT((Rows{row, 1}).CompareTo({other, 2}), 0) << "two records tie";
  EXPECT_LT((Rows{nullptr, 2}).CompareTo({row, 1}), 0) << "an absent one comes first";
  EXPECT_LT((Pair<engine::Text, int>{nullptr, 2}).CompareTo({"", 1}), 0) << "so does an absent text";
  EXPECT_EQ((Rows{row, 1}).CompareTo({other, 1}), 0);

  const engine::DateTime early(2020, 1, 1), late(2020, 1, 2);
  EXPECT_LT((Pair<engine::DateTime, int>{early, 2}).CompareTo({late, 1}), 0);
  using Lists = Pair<List<Row>, int>;
  EXPECT_LT((Lists{{row}, 2}).CompareTo({{row, other}, 1}), 0) << "the shorter list comes first";
  // Lists of one row tie, as their rows do, so the values 2 and 1 decide, here and in the reverse
  // case.
  EXPECT_GT((Lists{{row}, 2}).CompareTo({{other}, 1}), 0);
  EXPECT_LT((Lists{{other}, 1}).CompareTo({{row}, 2}), 0);
  // The inner pairs tie on their key 1, then 2 against 1 decides before the outer values are
  // looked at.
  EXPECT_GT((Pair<Pair<int, int>, int>{{1, 2}, 0}).CompareTo({{1, 1}, 5}), 0);
}

}  // namespace
