/*
 * Pins down how pushed and deleted rows are merged into the lists and maps that the store holds.
 * Hand-written cases state the rules for a plain list, and a random test compares the merge with a
 * simple reference that searches row by row. The remaining tests cover keys of several fields,
 * groups with versions, and maps. Results are compared as text of the form "id.mark ", which shows
 * both the order and which of two rows with the same key survived.
 */
#include "data/store/DataCommon.h"

#include <gtest/gtest.h>
#include <random>

namespace {

// Some tests fill rows by position: {1, 2, 5} is id 1, group 2, mark 5. A change in the order of
// the fields would change what they test.
struct Row {
  int64_t id;
  int32_t group = 0;
  int32_t mark = 0;  // tells rows with the same key apart
};
using IDs = std::vector<int64_t>;

// Each row ends with a space, the last one too, so the expected texts do as well.
std::string listed(const List<Row>& rows) {
  std::string text;
  for (const auto& row : rows) text += std::to_string(row->id) + "." + std::to_string(row->mark) + " ";
  return text;
}

// Deletions come first, so a row both deleted and pushed stays, in its pushed form. Of two pushed
// rows with one id the later wins. A deletion takes one row at most, which is why the second twin
// survives.
TEST(DataCommon, APushedRowMovesToTheEndAndADeletedOneGoes) {
  struct Case {
    const char* what;
    List<Row> held, pushed;
    IDs deleted;
    const char* expected;
  };
  auto row = [](int64_t id, int32_t mark) { return make<Row>({.id = id, .mark = mark}); };
  const Case cases[] = {
      {"nothing pushed", {row(1, 0), row(2, 0)}, {}, {}, "1.0 2.0 "},
      {"a known row and a new one", {row(1, 0), row(2, 0)}, {row(1, 1), row(3, 1)}, {}, "2.0 1.1 3.1 "},
      {"deleted and pushed", {row(7, 0), row(2, 0)}, {row(7, 1)}, {7}, "2.0 7.1 "},
      {"the same row twice", {row(1, 0)}, {row(5, 1), row(5, 2)}, {}, "1.0 5.2 "},
      {"an id that nobody has", {row(1, 0)}, {}, {9}, "1.0 "},
      {"twins lose the first only", {row(1, 0), row(1, 1), row(2, 0)}, {}, {1}, "1.1 2.0 "},
  };
  for (const Case& test : cases) {
    List<Row> rows = test.held;
    DataCommon::UpdateSomeList(rows, test.pushed, test.deleted, &Row::id);
    EXPECT_EQ(listed(rows), test.expected) << test.what;
  }
}

// The rule itself, one search for each row.
void mergeBySearching(List<Row>& rows, const List<Row>& pushed, const IDs& deleted) {
  // Removes one row at most and does nothing for an unknown id.
  auto removeFirst = [&](int64_t id) {
    auto found = std::find_if(rows.begin(), rows.end(), [&](const auto& row) { return row->id == id; });
    if (found != rows.end()) rows.erase(found);
  };
  for (int64_t id : deleted) removeFirst(id);
  // The search also covers rows appended earlier in this loop, so 5.2 replaces 5.1 when both are
  // pushed.
  for (const auto& row : pushed) {
    removeFirst(row->id);
    rows.push_back(row);
  }
}

TEST(DataCommon, MergesAsIfItSearchedForEachRow) {
  // A fixed seed makes a failing round come back on the next run.
  std::mt19937 generator(1);
  // The shift leaves 31 bits, so the number is never negative and neither is a remainder used as a
  // size.
  auto random = [&] { return static_cast<int32_t>(generator() >> 1); };
  for (int round = 0; round < 2000; ++round) {
    auto someRows = [&](int mark) {
      List<Row> rows(random() % 8);
      // Up to seven rows share five ids, so twins are frequent. Marks count from 0 for held rows
      // and from 100 for pushed ones, which shows in a failure where a row came from.
      for (auto& row : rows) row = make<Row>({.id = random() % 5, .mark = mark++});
      return rows;
    };
    List<Row> held = someRows(0), pushed = someRows(100);
    IDs deleted(random() % 4);
    for (auto& id : deleted) id = random() % 5;

    List<Row> merged = held, expected = held;
    DataCommon::UpdateSomeList(merged, pushed, deleted, &Row::id);
    mergeBySearching(expected, pushed, deleted);
    ASSERT_EQ(listed(merged), listed(expected)) << "held " << listed(held) << "pushed " << listed(pushed);
  }
}

TEST(DataCommon, SeveralFieldsMakeOneKey) {
  List<Row> rows{make<Row>({1, 1, 0}), make<Row>({1, 2, 0})};
  auto key = [](const Row& row) { return std::tuple(row.id, row.group); };
  // Only the row that agrees in both fields is replaced; (1, 1) stays though its id is the same,
  // and the deletion of (1, 3) finds nothing.
  DataCommon::UpdateSomeList_OBJ_Del(rows, {make<Row>({1, 2, 5})}, {make<Row>({1, 3, 0})}, key);
  EXPECT_EQ(listed(rows), "1.0 1.5 ");
  // The mark is not part of the key, so a deletion with mark 9 still removes the row with mark 0.
  DataCommon::UpdateSomeList_OBJ_Del(rows, {}, {make<Row>({1, 1, 9})}, key);
  EXPECT_EQ(listed(rows), "1.5 ");
}

TEST(DataCommon, GroupsAreReplacedUnlessANewerVersionIsHeld) {
  engine::OrderedMap<int32_t, Versioned<Row>> groups;
  auto push = [&](int64_t version, int option, List<Row> rows, std::vector<int32_t> deleted = {}) {
    DataCommon::UpdateSomeVerionControledDictionary(groups, rows, deleted, version, option, &Row::id,
                                                    &Row::group);
    std::string text;
    for (auto& [group, held] : groups)
      text += std::to_string(group) + "v" + std::to_string(held.version) + ": " + listed(*held.rows);
    return text;
  };
  const int merged = DataCommon::IGNORE_VERSION | DataCommon::NO_DELETE;
  EXPECT_EQ(push(5, DataCommon::NORMAL, {make<Row>({1, 9}), make<Row>({2, 8}), make<Row>({3, 9})}),
            "9v5: 1.0 3.0 8v5: 2.0 ");
  // Group 9 is held at version 5 and ignores version 4; group 7 is new and is taken at 4.
  EXPECT_EQ(push(4, DataCommon::NORMAL, {make<Row>({4, 9}), make<Row>({5, 7})}),
            "9v5: 1.0 3.0 8v5: 2.0 7v4: 5.0 ");
  // The options let the older push in and keep row 3, which it does not mention. Row 1 moves to
  // the end, and the group stays at version 5.
  EXPECT_EQ(push(3, merged, {make<Row>({1, 9, 1})}), "9v5: 3.0 1.1 8v5: 2.0 7v4: 5.0 ");
  // An equal version is not older: it replaces the whole group.
  EXPECT_EQ(push(5, DataCommon::NORMAL, {make<Row>({6, 9})}), "9v5: 6.0 8v5: 2.0 7v4: 5.0 ");
  // Deleted groups go whatever the version of the push, here 1 against 5 and 4.
  EXPECT_EQ(push(1, DataCommon::NORMAL, {}, {8, 7}), "9v5: 6.0 ");
}

TEST(DataCommon, RowsByTheirKeyAreDeletedBeforeOthersCome) {
  const auto row = [](int64_t id, int32_t mark) { return make<Row>({.id = id, .mark = mark}); };
  engine::OrderedMap<int64_t, Ptr<Row>> rows{{1, row(1, 0)}, {2, row(2, 0)}};
  // Key 2 is deleted and pushed, and survives as 2.1 because deletion comes first. Of the two rows
  // for 3 the later stays; 9 is unknown and harmless.
  DataCommon::UpdateSomeDictionary(rows, List<Row>{row(2, 1), row(3, 1), row(3, 2)}, IDs{1, 2, 9}, &Row::id);
  std::string text;
  for (const auto& [id, held] : rows) text += std::to_string(id) + "." + std::to_string(held->mark) + " ";
  EXPECT_EQ(text, "2.1 3.2 ");
}

}  // namespace
