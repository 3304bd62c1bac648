/*
 * Checks a list that hides removed items instead of forgetting them, while its indexes count only
 * the visible ones.
 */
#include "battle/flow/StackListAdpator.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct StackList : testing::Test {
  StackListAdpator<int> list;
  StackList() {
    list.AddRange(std::vector{10, 20, 30, 40});
    list.RemoveAt(1);
  }
};

TEST_F(StackList, IndexesCountWhatIsVisible) {
  EXPECT_EQ(list.Count(), 3);
  EXPECT_EQ(list[1], 30);
  // Past the last visible item the list answers with a default value, 0 for int.
  EXPECT_EQ(list[3], 0);
  EXPECT_EQ(list.FindIndex([](int item) { return item == 40; }), 2);
  EXPECT_EQ(list.FindIndex([](int item) { return item == 20; }), -1);
  list.Insert(1, 25);
  EXPECT_THAT(list.visible(), ElementsAre(10, 25, 30, 40));
  list.Clear();
  EXPECT_THAT(list.visible(), IsEmpty());
  list.Insert(0, 5);  // where nothing is visible, it comes last
  EXPECT_THAT(list.visible(), ElementsAre(5));
}

TEST_F(StackList, WhatWasRemovedStaysSoWhenTheOrderChanges) {
  list.Sort([](int a, int b) { return b - a; });
  EXPECT_THAT(list.visible(), ElementsAre(40, 30, 10));
  list.ReplaceInList(std::vector{20, 30, 50});
  // 20 was removed earlier and stays hidden although the new items include it; 50 is new and
  // shows.
  EXPECT_THAT(list.visible(), ElementsAre(30, 50));
}

}  // namespace
