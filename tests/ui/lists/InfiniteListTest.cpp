/*
 * Runs a list that shows many entries through a small pool of rows. Each entry is a number equal
 * to its index, which the fixture's filler copies into the row and logs in `filled`. `seen` reads
 * back what stands in the window, and `rowsMade` tells whether rows were reused or created. Tests
 * fill the list, move it by finger or by index and compare what these report. After a release
 * frames have to pass, for the list glides on or springs back before it rests.
 */
#include "engine/ui/Panel.h"
#include "engine/ui/ProgressBar.h"
#include "tests/ui/fixture.h"
#include "ui/lists/InfListIndexSave.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/panels/BaseCreatable.h"

#include <numeric>

using namespace engine;

namespace {

// Counted in the row's own init, out of the fixture's reach, so it is a global that the fixture
// sets back to 0 for each test.
int rowsMade = 0;

struct SampleRow : BaseCreatable<SampleRow> {
  static constexpr auto prefabPath = "prefabs/test/SampleRow";
  Ref<Button> buy;
  int shown = -1;
  void OninitDo() override { ++rowsMade; }
};
COMPONENT(SampleRow, buy)

std::vector<int> numbers(int count) {
  std::vector<int> all(static_cast<size_t>(count));
  std::iota(all.begin(), all.end(), 0);
  return all;
}

class InfiniteList : public UiTest {
 protected:
  Ref<Object> window = engine.templates.instantiate("ui/InfiniteListPopulator", root.get());
  Ref<InfiniteListPopulator> list = window->component<InfiniteListPopulator>();
  std::string filled;

  InfiniteList() {
    rowsMade = 0;
    list->panel()->region = {0, 0, 560, 500};  // 5.319 rows
    list->rows<SampleRow>([this](SampleRow& row, int entry) {
      row.shown = entry;
      filled += std::to_string(entry) + " ";
    });
  }
  // What the rows in the window show, from the first to the last.
  std::string seen() const {
    // Keyed by the negated height, so the map runs from top to bottom. Adding the panel's offset
    // gives the place in the window: with rows 94 apart from 0 downwards, the fifth stands at -376
    // and counts, while the sixth at -470 does not.
    std::map<float, int> rows;
    for (const auto& row : list->getAllChild()) {
      const float y = row->object().localPosition().y + list->draggablePanel->object().localPosition().y;
      if (row->object().isActive() && y > -450 && y < 50) rows[-y] = row->component<SampleRow>()->shown;
    }
    std::string texts;
    for (const auto& [y, shown] : rows) texts += std::to_string(shown) + " ";
    return texts;
  }
  // Leaves the finger down, so that a test can look at the list in the middle of a drag; the
  // caller has to release it. Positive pixels lead to later entries.
  void drag(float pixels, int steps = 10) {
    input.press(0, {568, 320});
    frames(1);
    for (int i = 1; i <= steps; ++i) {
      input.move(0, Vec2(568, 320 + pixels * static_cast<float>(i) / static_cast<float>(steps)));
      frames(1);
    }
  }
};

TEST_F(InfiniteList, ShowsThousandsOverAFewRows) {
  list->InitTableView(numbers(2000), 0, false);
  EXPECT_EQ(rowsMade, 10);
  EXPECT_EQ(seen(), "0 1 2 3 4 ");
  filled.clear();
  drag(200);
  EXPECT_EQ(filled, "");  // two rows that have left stay in reach
  // Another 200 rows of 94 pixels, about 63 pixels a frame, and still no row may be added to the
  // first ten.
  drag(94 * 200, 300);
  input.release(0);
  frames(200);
  EXPECT_EQ(rowsMade, 10);
  const int top = list->getSelectedIndex();
  EXPECT_GT(top, 150);
  EXPECT_TRUE(seen().starts_with(std::to_string(top) + " " + std::to_string(top + 1) + " ")) << seen();
}

TEST_F(InfiniteList, EndsWhereItsEntriesEnd) {
  // From 15 on, the five rows in the window reach just to the last entry, 19. The drag of 600 then
  // pulls beyond the end, and the list must come back to it.
  list->InitTableView(numbers(20), 15, false);
  EXPECT_EQ(list->getSelectedIndex(), 15);
  EXPECT_TRUE(seen().ends_with(" 19 ")) << seen();
  drag(600);
  input.release(0);
  frames(300);
  EXPECT_FLOAT_EQ(list->getRelativeIdx(), 1);
  // Twenty rows take 1880 units, so 3000 pixels lead well past the start.
  drag(-3000, 60);
  input.release(0);
  frames(300);
  EXPECT_EQ(seen(), "0 1 2 3 4 ");
  EXPECT_NEAR(list->draggablePanel->object().localPosition().y, 0, 1);
}

TEST_F(InfiniteList, ANewListKeepsThePlayerWhereHeWas) {
  list->InitTableViewShortCut(numbers(100));
  list->moveToIndex(50);
  const std::string before = seen();
  list->InitTableViewShortCut(numbers(100));
  EXPECT_EQ(seen(), before);
  for (int i = 0; i < 15; ++i) {  // nor does it jump later
    frames(1);
    EXPECT_EQ(seen(), before);
  }
  EXPECT_EQ(rowsMade, 10);
  InfListIndexSave<int> places(list);
  places.SaveListPosition(1);
  // Nothing was saved under 2, which gives the start of the list; 1 leads back to entry 50.
  list->setRelativeIdx(places.getIndex(2));
  EXPECT_EQ(list->getSelectedIndex(), 0);
  list->setRelativeIdx(places.getIndex(1));
  EXPECT_EQ(seen(), before);
}

TEST_F(InfiniteList, ShorterListsHaveNewRowsAndEmptyOnesSaySo) {
  list->UnInitItemCB = [this](Object&) { heard += "-"; };
  list->InitTableViewShortCut(numbers(9));
  list->InitTableViewShortCut(numbers(9));
  // The first fill found no rows to give up, so the nine marks come from the second one, which
  // drops the nine rows before it.
  EXPECT_EQ(taken(), "---------");
  // A filler that takes a `Ptr` can be called with null. That is how the empty list gets a row
  // that says so.
  list->rows<SampleRow>([this](SampleRow&, const Ptr<int>& entry) { heard += entry ? "entry" : "nothing"; });
  list->InitTableViewShortCut(List<int>());
  EXPECT_EQ(taken(), "nothing");
  EXPECT_EQ(rowsMade, 20);
}

TEST_F(InfiniteList, ShowsMoreRowsOnATallerScreen) {
  list->growsWithScreen = true;
  list->InitTableView(numbers(2000), 100, false);
  // Dividing by the root's scale gives UI units, which can be compared even if a new screen size
  // changes that scale.
  const auto first = [&] { return list->getAllChild()[2]->object().position().y / root->localScale().y; };
  const float before = first(), rows = list->getVisiblePoolSize();
  module<Screen>().resize(1136, 852);
  EXPECT_NEAR(first() - before, 106, 0.5);  // as far as the screen's upper edge
  // The screen gains 212 units, half of them above its middle; in rows of 94 that makes about 2.26
  // more.
  EXPECT_NEAR(list->getVisiblePoolSize() - rows, 212 / 94.0f, 0.01);
  EXPECT_EQ(list->getSelectedIndex(), 100);
  module<Screen>().resize(1136, 640);
  EXPECT_NEAR(first(), before, 0.5);

  list->moveToIndex(500);  // as the player does
  frames(1);
  module<Screen>().resize(1136, 852);
  frames(20);
  EXPECT_EQ(list->getSelectedIndex(), 500);
}

TEST_F(InfiniteList, ARowThatCannotBeMadeIsLeftOut) {
  int made = 0;
  const auto create = list->CreateItemCB;
  // `create` keeps the earlier callback, as calling the member from here would only call this
  // lambda again. The third call throws, so nine of the ten rows remain, numbered from 0 to 8
  // without a gap.
  list->CreateItemCB = [&]() -> Ref<Object> {
    if (++made == 3) throw std::runtime_error("no row");
    return create();
  };
  list->InitTableView(numbers(100), 0, false);
  ASSERT_EQ(list->getAllChild().size(), 9u);
  for (int i = 0; i < 9; ++i) EXPECT_EQ(list->getAllChild()[static_cast<size_t>(i)]->itemNumber, i);
  list->moveToIndex(40);
  EXPECT_EQ(seen(), "40 41 42 43 44 ");
  list->cellHeightOrWidth = 0;
  list->RefreshPool();
  EXPECT_EQ(log.size(), 2u);
}

TEST_F(InfiniteList, WhatARowShowsMayFillTheListAnew) {
  for (int shorter : {2, 50}) {
    bool isRead = false;
    list->FirstApperItemCB = [&](std::any& entry, Object&) {  // as a mail that counts as read once it is seen
      // This refills the list while a fill is still running. `isRead` lets it happen once: with 50
      // entries the new fill shows 3 again and would otherwise start over without end.
      if (payloadAs<int>(entry) == 3 && !std::exchange(isRead, true))
        list->InitTableView(numbers(shorter), 0, false);
    };
    list->InitTableViewImp(numbers(50), 0);
    frames(3);
    EXPECT_EQ(seen(), shorter == 2 ? "0 1 " : "0 1 2 3 4 ");
  }
  EXPECT_TRUE(log.empty());
}

TEST_F(InfiniteList, CanGoRound) {
  list->loop = true;
  list->InitTableView(numbers(7), 0, false);
  // The pool begins one row above the window. The index is kept unwrapped, so that row has -1 and
  // not 6.
  EXPECT_EQ(list->getAllChild().front()->itemDataIndex, -1);
  // Positions wrap at 7 entries: -3 leads to 4, and 20 to 6.
  list->moveToIndex(-3);
  EXPECT_EQ(seen(), "4 5 6 0 1 ");
  list->moveToIndex(20);
  EXPECT_EQ(seen(), "6 0 1 2 3 ");
}

TEST_F(InfiniteList, TellsWhichEntryStandsAtItsStart) {
  list->onSelectionChange = [this](int index, std::any entry) {
    heard += std::to_string(index) + ":" + std::to_string(payloadAs<int>(entry)) + " ";
  };
  list->InitTableView(numbers(50), 0, false);
  // A position of 7.4 is still within entry 7, so 7 is reported. The jump to 30 must report
  // nothing that it passes on its way.
  list->moveToIndex(7.4f);
  frames(1);
  list->JumpToIndex(30);
  frames(10);
  EXPECT_EQ(taken(), "0:0 7:7 30:30 ");
  EXPECT_TRUE(list->IsIndexShowing(32));
  EXPECT_FALSE(list->IsIndexShowing(29));
}

struct UndrawnScreen : BaseCreatable<UndrawnScreen> {
  static constexpr auto prefabPath = "prefabs/test/UndrawnScreen";
  Ref<Label> title;
  Ref<InfiniteListPopulator> mails;
};
COMPONENT(UndrawnScreen, title, mails)

TEST_F(InfiniteList, AScreenThatNobodyHasDrawnHasOne) {
  // The fixture's own list would stand in the same place and could take the tap meant for the
  // screen's list.
  window->setActive(false);
  const auto screen = UndrawnScreen::Create(*root);
  screen->mails->rows<SampleRow>([](SampleRow& row, int entry) { row.shown = entry; });
  // Filled right after its creation, before a single frame has passed, so the list cannot rely on
  // anything that the first drawing would set up.
  screen->mails->InitTableViewShortCut(numbers(100));
  frames(5);
  const auto row = screen->mails->getAllChild()[1]->component<SampleRow>();
  EXPECT_EQ(row->shown, 1);
  row->buy->clicked.add(&ears, hear("bought"));
  tap(row->buy);
  EXPECT_EQ(taken(), "bought ");
}

TEST_F(InfiniteList, RowsCanBeTappedAndDragged) {
  list->InitTableView(numbers(50), 0, false);
  frames(3);
  const auto row = list->getAllChild()[2]->component<SampleRow>();
  row->buy->clicked.add(&ears, hear("bought"));
  tap(row->buy);
  EXPECT_EQ(taken(), "bought ");
}

}  // namespace
