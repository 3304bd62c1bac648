// A catalogue of the collection: every part, pilot, weapon or item of the game, those that the player has
// never had without a face. Parts, pilots and weapons can be sorted and filtered.
#pragma once

#include "ui/lists/InfiniteListPopulator.h"
#include "ui/lists/SortedList.h"
#include "ui/panels/BaseUIPanel.h"

namespace engine {
class Button;
class Label;
}  // namespace engine
struct ItemDSData;

class ListShowItemPanel : public BaseUIPanel<ListShowItemPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Collection/ListShowItemPanel";
  // The menu opens the first four kinds. The others are names of lists elsewhere, and list nothing here.
  enum LISTSHOW_TYPE : int32_t {
    NULL_,
    PARTS,
    PILOT,
    WEAPON,
    ITEM,
    USEPILOT,
    ROBOT,
    UpgradeSelectParts,
    UpgradeSelectWeapon,
    UpgradeSelectItem
  };

  Ref<InfiniteListPopulator> dragPanel;
  Ref<engine::Label> GiftCountLabel;  // the title
  Ref<engine::Button> SortButton, BackButton;

  static Ref<ListShowItemPanel> Create(Object& parent, LISTSHOW_TYPE lt);
  Ref<ListShowItemPanel> setShowType(LISTSHOW_TYPE lt);  // lists another kind under the same title
  void setupList();
  void DestroyGrid() { dragPanel->InitTableViewImp({}, 0); }  // no rows, until it is set up again

  // A place in the list: a master row, and whether the player has it. None: it stays empty.
  struct Entry {
    CommonSorting::Item row;
    bool isCollected = false;
  };
  std::vector<Entry> getSortedList() const;

  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void onShowDetail(const Entry& entry);
  void showItem(const Ptr<ItemDSData>& item);
  void onSortClick();

  LISTSHOW_TYPE nListMode = PARTS;
};
