/*
 * Checks handles to rows, lists of such handles, access to fields by name, and a text that can be
 * null. Copying a handle or a list shares the rows, while copyOf makes a new one. Rows count
 * themselves in alive, which shows when the last handle has let go.
 */
#include "engine/fields/AnyRecord.h"
#include "engine/fields/defineRecords.h"

#include <gtest/gtest.h>

using engine::AnyRecord;
using engine::copyOf;
using engine::List;
using engine::make;
using engine::Ptr;
using engine::Text;

namespace {

int alive = 0;

struct Row {
  int32_t ID{};
  Text Name{};
  List<Row> rows{};
  // Counting in a member leaves Row an aggregate, so that {.ID = 1} still works, and its copies
  // are counted too.
  struct Alive {
    Alive() { ++alive; }
    Alive(const Alive&) { ++alive; }
    ~Alive() { --alive; }
  } counted{};
};
RECORD(Row, ID, Name, rows)

std::vector<int32_t> idsOf(const List<Row>& list) {
  std::vector<int32_t> ids;
  // An empty handle is listed as 0, like a row with the default ID.
  for (const Ptr<Row>& row : list) ids.push_back(row ? row->ID : 0);
  return ids;
}

TEST(Rows, LiveAsLongAsSomebodyHoldsThem) {
  Ptr<Row> held;
  EXPECT_THROW(held->ID = 1, engine::NullRef);
  EXPECT_THROW((void)*held, engine::NullRef);
  {
    List<Row> list{make<Row>({.ID = 1}), make<Row>({.ID = 2})};
    list[1]->rows = list;  // a list holds handles: the row in it stays the same one
    held = list[0];
    const Ptr<Row> copy = copyOf(held);
    copy->ID = 9;
    // The second row holds itself through its own list; without clearing it, that cycle would keep
    // it alive.
    list[1]->rows.clear();
    const std::shared_ptr<Row> shared = held;
    shared->Name = "through another handle";
    // The two rows of the list and the copy.
    EXPECT_EQ(alive, 3);
  }
  EXPECT_EQ(alive, 1);
  EXPECT_EQ(held->ID, 1);
  EXPECT_EQ(held->Name, "through another handle");
  held = nullptr;
  EXPECT_EQ(alive, 0);
}

TEST(Rows, ListsAreChangedLikeVectors) {
  List<Row> list;
  for (int32_t id : {5, 3, 8, 1}) list.push_back(make<Row>({.ID = id}));
  List<Row> other = list;
  std::sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return a->ID < b->ID; });
  EXPECT_EQ(idsOf(list), (std::vector<int32_t>{1, 3, 5, 8}));
  list.insert(list.begin() + 1, make<Row>({.ID = 2}));
  list.erase(list.begin());
  list.insert(list.end(), other.begin(), other.begin() + 2);
  EXPECT_EQ(idsOf(list), (std::vector<int32_t>{2, 3, 5, 8, 5, 3}));
  // Handles are equal when they hold the same row, so both entries of row 5 go.
  EXPECT_EQ(erase(list, other[0]), 2u);
  EXPECT_EQ(erase_if(list, [](const auto& row) { return row->ID == 3; }), 2u);
  EXPECT_EQ(idsOf(list), (std::vector<int32_t>{2, 8}));
  EXPECT_EQ(idsOf(other), (std::vector<int32_t>{5, 3, 8, 1}));
  EXPECT_THROW(list.at(2), std::out_of_range);
}

TEST(Rows, AreReachedByNameWithoutTheirType) {
  const AnyRecord any = make<Row>({.ID = 4, .rows = {make<Row>({.ID = 6})}});
  const engine::RecordType& type = *any.type();
  void* record = any.as(type).address();
  type.field("ID")->in<int32_t>(record) = 5;
  // The added row has the default ID, hence the 0 below.
  type.field("rows")->in<engine::Handles>(record).add(type.make());
  EXPECT_EQ(any.as<Row>()->ID, 5);
  EXPECT_EQ(idsOf(any.as<Row>()->rows), (std::vector<int32_t>{6, 0}));
  EXPECT_EQ(&type.field("rows")->record(), &type);
  EXPECT_EQ(type.field("id"), nullptr);
}

TEST(Text, TellsAbsentFromEmpty) {
  Text text;
  EXPECT_TRUE(text.isNull());
  // A null text still compares equal to an empty one; only isNull tells them apart.
  EXPECT_EQ(text, "");
  text += "grown";
  EXPECT_FALSE(text.isNull());
  text = "";
  EXPECT_FALSE(text.isNull());
  text = nullptr;
  EXPECT_TRUE(text.isNull());
}

}  // namespace
