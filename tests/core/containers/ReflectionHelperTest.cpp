/*
 * Checks how fields of records are read by name through untyped values, and the helpers that
 * flatten, combine and compare such values. RECORD registers the fields of Leaf and Tree, so that
 * they can be found by name. show writes a value as text, with lists in brackets, so that many
 * results can be compared as one string.
 */
#include "core/containers/ReflectionHelper.h"
#include "engine/core/NullRef.h"

#include <gmock/gmock.h>

// clang-format off
#include "engine/fields/defineRecords.h"  // for the records below; last, as others have their tables
// clang-format on

namespace {

using List = Value::List;
using Helper = ReflectionHelper;

struct Leaf {
  int32_t ID{};
  engine::Text name;
  std::vector<int16_t> sizes;
};
RECORD(Leaf, ID, name, sizes)
struct Tree {
  engine::List<Leaf> leaves;
};
RECORD(Tree, leaves)

std::string show(const Value& value) {
  // Null is written out, since an empty text shows as nothing and the two must be told apart.
  if (!value.list()) return value.isNull() ? "null" : value.toText();
  std::string text;
  for (const Value& element : *value.list()) text += (text.empty() ? "" : " ") + show(element);
  return "[" + text + "]";
}

TEST(ReflectionHelper, ReadsFieldsOfRecordsAndLists) {
  const auto leaf = engine::make<Leaf>({1, "oak", {3, 4}}), nameless = engine::make<Leaf>({2, nullptr, {}});
  EXPECT_EQ(show(Helper::GetAttrValue(leaf, "name", true)), "oak");
  EXPECT_EQ(show(Helper::GetAttrValue(leaf, "sizes", true)), "[3 4]");
  // Names are matched by case: the field is ID, so "id" finds nothing, while "_" below gives the
  // value itself.
  EXPECT_EQ(show(Helper::GetAttrValue(leaf, "id", true)), "null");
  EXPECT_EQ(Helper::GetAttrValue(leaf, "_", true), Value(leaf));
  // With true the field is gathered from the elements and the null name is left out; with false a
  // list gives null.
  EXPECT_EQ(show(Helper::GetAttrValue(List{leaf, nameless}, "name", true)), "[oak]");
  EXPECT_EQ(show(Helper::GetAttrValue(List{leaf, nameless}, "name", false)), "null");
}

TEST(ReflectionHelper, RowsAreChosenWithoutACopyOfTheirTable) {
  const auto tree =
      engine::make<Tree>({{engine::make<Leaf>({1, "oak", {}}), engine::make<Leaf>({2, "elm", {}})}});
  // A weak pointer does not count as an owner, so the count of 1 below is the table's own and a
  // copy of the rows would raise it.
  const std::weak_ptr<void> last = tree->leaves.at(1).shared();
  const auto rows = Value(tree).rowsWhere("leaves", [&](const Value& row) {
    const bool isFirst = row.field("ID") == Value(1);
    if (isFirst) {
      EXPECT_EQ(last.use_count(), 1) << "its table alone holds a row that was not looked at yet";
    }
    return isFirst;
  });
  EXPECT_EQ(rows, Value::List{tree->leaves.at(0)});
  // sizes holds numbers and not records, so there is no result at all, whatever the predicate
  // says.
  EXPECT_FALSE(Value(tree->leaves.at(0)).rowsWhere("sizes", [](const Value&) { return true; }));
}

TEST(ReflectionHelper, FlattensOneLevelAtATime) {
  const Value pair = List{1, 2}, none = List{}, nested = List{List{List{1}}};
  // zeroFlat takes off the outer list when it holds a lone inner list, so [[1 2]] becomes [1 2]
  // but [5] stays. flatMap below opens the lists among the elements, one level deep.
  EXPECT_EQ(show(Helper::zeroFlat(List{pair})), "[1 2]");
  EXPECT_EQ(show(Helper::zeroFlat(List{5})), "[5]");
  EXPECT_EQ(Helper::zeroFlat(pair), pair);  // the very same list
  EXPECT_EQ(Helper::zeroFlat(none), none);
  EXPECT_EQ(show(Helper::flatMap(List{1, List{2, 3}, "s"})), "[1 2 3 s]");
  EXPECT_EQ(show(Helper::flatMap(nested)), "[[1]]");
  EXPECT_EQ(show(Helper::tryToList("abc")), "[abc]");
  EXPECT_THROW(Helper::tryToList(Value()), engine::NullRef);
}

TEST(ReflectionHelper, CombinesListsAsSets) {
  // Union keeps the repeats of the left list and adds from the right what is new, once. Intersect
  // takes its elements from the right list, repeats included.
  EXPECT_EQ(show(Helper::Union(List{1, 2, 2}, List{2, 3, 3})), "[1 2 2 3]");
  EXPECT_EQ(show(Helper::Diff(List{1, 2, 2, 3}, List{2})), "[1 3]");
  EXPECT_EQ(show(Helper::Intersect(List{1, 2}, List{2, 2, 3})), "[2 2]");
  EXPECT_EQ(show(Helper::Add(List{1}, List{1})), "[1 1]");
  // An int and an int64_t are different values, even with the same number.
  EXPECT_EQ(show(Helper::Intersect(List{1}, List{int64_t{1}})), "[]");
  EXPECT_EQ(show(Helper::Union("s", "s")), "[s]");

  Helper::HashMap known{9};
  // A set that is passed in decides alone what is known: 9 is skipped, but 1 is added again, as
  // the left list does not count. The set then also holds what was added.
  EXPECT_EQ(show(Helper::Union(List{1}, List{1, 9, 4}, &known)), "[1 1 4]");
  EXPECT_THAT(known, testing::UnorderedElementsAre(Value(9), Value(1), Value(4)));
}

TEST(ReflectionHelper, KnowsWhatIsEmptyAndWhatIsZero) {
  for (const Value& empty : {Value(""), Value(List{})}) EXPECT_TRUE(Helper::isEmpty(empty));
  // A list with one empty text is not empty itself.
  for (const Value& full : {Value("a"), Value(0), Value(List{""})}) EXPECT_FALSE(Helper::isEmpty(full));
  for (const Value& zero : {Value(0), Value(-0.0), Value(false)}) EXPECT_TRUE(Helper::isDefault(zero));
  for (const Value& other : {Value(1), Value(NAN), Value("")}) EXPECT_FALSE(Helper::isDefault(other));
  // The first element of an empty list is an empty text; null would show as "null".
  EXPECT_EQ(show(Helper::getFirstElement(List{})), "");
}

TEST(ReflectionHelper, OrdersValuesOfOneType) {
  const auto leaf = engine::make<Leaf>(), other = engine::make<Leaf>();
  // Null comes before anything else, and NAN before any number. An int ties with an int64_t, and
  // records tie with each other. "a" comes before "B", though its character code is higher. Lists
  // are decided by their first difference, or else the shorter comes first.
  const struct {
    Value a, b;
    int32_t order;
  } cases[] = {{{}, {}, 0},       {{}, 1, -1},      {1, {}, 1},     {2, int64_t{10}, 0},
               {2, 10, -1},       {true, false, 1}, {"a", "B", -1}, {List{1, 2}, List{1, 2, 0}, -1},
               {NAN, -1e30f, -1}, {leaf, other, 0}, {NAN, NAN, 0},  {List{1, 3}, List{1, 2}, 1}};
  for (const auto& [a, b, order] : cases)
    EXPECT_EQ(Helper::Compare(a, b), order) << show(a) << " against " << show(b);
}

}  // namespace
