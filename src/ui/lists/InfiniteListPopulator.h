// The list behind every long list of the client: any number of entries over a few rows, which are moved and
// filled anew while the player scrolls.
//
//   EmailList->rows<OneMail>([](OneMail& row, const Ptr<MailBox>& mail) { row.setup(mail, false); });
//   EmailList->sayWhenEmpty(Localize::Get("[MAIL_NONE]"));  // otherwise: one row, given null
//   EmailList->InitTableViewShortCut(store->GetMailList());
//
// The template `ui/InfiniteListPopulator` has all that it needs: a scroll view with its clipped panel, and
// below that the rows' parent, which stands where the first row belongs. Undrawn screens get it, too.
#pragma once

#include "core/async/GetOrAddComponent.h"
#include "engine/ui/ScrollView.h"
#include "ui/lists/ListData.h"

#include <functional>
#include <set>
#include <vector>

namespace engine {
class Grid;
class Label;
class Panel;
class ScrollBar;
class Slider;
}  // namespace engine
class InfiniteItemBehavior;

class InfiniteListPopulator : public Component {
 public:
  using Movement = engine::ScrollView::Movement;

  // From the template.
  Ref<engine::Grid> table;  // the parent of the rows, no more: the list places them itself
  Ref<engine::ScrollView> draggablePanel;
  Maybe<engine::ScrollBar> scrollIndicator;      // shows where the player is
  Maybe<engine::Slider> scrollIndicator_Slider;  // the same, and he can drag it
  Maybe<engine::Label> emptyLabel;               // seen while there is nothing
  Movement movement = Movement::horizontal;      // all but horizontal is vertical
  float cellHeightOrWidth = 94;                  // from one row to the next
  int32_t extraBuffer = 5;                       // rows beyond those that fit
  bool loop = false;                             // after the last entry comes the first
  bool growsWithScreen = false;                  // shows more rows where the screen is taller
  bool enableLog = true;                         // warns when an empty list is refreshed

  // The rows: a class that `Create` makes, or one that stands on a template, and how a row shows an entry.
  template <class Row, class Fill>
  void rows(Fill fill) {
    CreateItemCB = [this]() -> Ref<Object> { return &Row::Create(rowParent())->object(); };
    fillWith<Row>(std::move(fill));
  }
  template <class Row, class Fill>
  void rows(std::string prefabPath, Fill fill) {
    CreateItemCB = [this, prefabPath = std::move(prefabPath)] {
      const Ref<Object> made = instantiateRow(prefabPath);
      GetOrAddComponent<Row>(*made);
      return made;
    };
    fillWith<Row>(std::move(fill));
  }

  // Or one by one. An entry comes as it is in the list; a row as its object.
  std::function<Ref<Object>()> CreateItemCB;
  std::function<void(std::any& entry, Object& row)> InitItemCB;
  std::function<void(Object& row)> UnInitItemCB;  // before a filled row is filled by a new list
  // The first time that an entry is shown; another one stands at the list's start.
  std::function<void(std::any& entry, Object& row)> FirstApperItemCB;
  std::function<void(int32_t index, std::any entry)> onSelectionChange;
  std::function<void()> onReposition, onRepositionBeforeIdxChange;

  Event<int32_t, bool> InfiniteItemIsPressedEvent;
  Event<int32_t> InfiniteItemIsClickedEvent;
  void itemIsPressed(int32_t itemDataIndex, bool isDown) {
    InfiniteItemIsPressedEvent(itemDataIndex, isDown);
  }
  void itemClicked(int32_t itemDataIndex) { InfiniteItemIsClickedEvent(itemDataIndex); }

  // Filling. The second form keeps the player where he was.
  void InitTableView(ListData inDataList, int32_t inStartIndex, bool saveRelativePos);
  void InitTableViewShortCut(const ListData& list) {
    InitTableView(list.empty() && !tellsWhenEmpty ? ListData::nothing() : list, 0, true);
  }
  void sayWhenEmpty(const std::string& text);                        // why, in one line
  void InitTableViewImp(ListData inDataList, int32_t inStartIndex);  // with new rows
  void UpdateDatas(ListData inDataList, int32_t inStartIndex);       // with those that are there
  void RefreshTableView();                                           // with the list last given, or these two
  void SetStartIndex(int32_t i) { startIndex = i; }
  void SetOriginalData(ListData list) { originalData = std::move(list); }
  void RefreshPool();

  // Moving.
  void JumpToIndex(int32_t inStartIndex, bool noJumpIfShowing = false);  // in 0.1 s
  void setRelativeIdx(float idx);                                        // from 0 to 1
  void moveToIndex(float pgidx);                                         // at once; between two rows, too
  void moveFix(engine::Vec2 offset);

  // Reading.
  const ListData& Data() const { return dataList; }
  std::vector<Ref<InfiniteItemBehavior>> getAllChild() const { return itemsPool; }
  bool isPoolFilled() const { return static_cast<float>(dataList.size()) > getVisiblePoolSize(); }
  float getVisiblePoolSize() const { return poolSize - static_cast<float>(extraBuffer); }  // rows that fit
  float getPageItemCnt();
  int32_t getSelectedIndex() const;  // of the entry at the list's start
  float getRelativeIdx() const;
  bool IsIndexShowing(int32_t idx) const;
  static int32_t circuiarIdx(int32_t idx, int32_t max) { return max == 0 ? 0 : (idx % max + max) % max; }
  engine::Panel* panel() const;
  void forceAllCheckVisible();

  void onCreated() override;
  void onEnabled() override { grow(); }
  void onLateStep() override;
  static constexpr int lateOrder = 1;  // after the scroll view

 private:
  template <class Row, class Fill>
  void fillWith(Fill fill) {
    InitItemCB = [fill = std::move(fill)](std::any& entry, Object& row) {
      using Entry = typename ParametersOf<Fill>::template At<1>;
      fill(*row.component<Row>(), payloadAs<Entry>(entry));
    };
  }
  Object& rowParent() const;
  Ref<Object> instantiateRow(const std::string& prefabPath) const;

  bool isVertical() const { return movement != Movement::horizontal; }
  void grow();
  float scrolledRows() const;
  float scrollRange() const { return static_cast<float>(dataList.size()) - getVisiblePoolSize(); }
  void calcPoolSize();
  void addRow();
  void fill(ListData inDataList, int32_t inStartIndex);
  void InitDataFromIdx(int32_t inStartIndex);
  void show(InfiniteItemBehavior& row, int32_t index);
  void place(InfiniteItemBehavior& row, int32_t index);
  void RepositionList();
  void giveBounds();
  void recycle(bool onwards);
  void checkSelectionChange();
  void UpdateScrollBar();
  void onSliderChange(float value);

  float grown = 0;     // by so many units
  float poolSize = 6;  // rows that fit, and the buffer
  std::vector<Ref<InfiniteItemBehavior>> itemsPool;
  int32_t startIndex = 0;
  int32_t lastSelectIdx = -1;
  int32_t nRepoID = 0;  // counts the fills
  bool internalChangeScrollIng = false;
  bool tellsWhenEmpty = false;
  float seenRows = 0;  // how far it was scrolled in the last frame
  ListData originalData, dataList;
  std::set<int32_t> FirstApperList;
};
