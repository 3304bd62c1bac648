// What the player has of countable things, in pages by kind. A tap tells all about one, and what he can do
// with it.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rewards/items/VecButtonItem.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

class UseItemPanel : public BaseUIPanel<UseItemPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StackItemUse/UseItemPanel";

  Ref<InfiniteListPopulator> dragPanel;
  Ref<engine::Label> GiftCountLabel;  // the title
  Ref<engine::Button> BackButton, AllButton, ItemButton, BuleprintButton, SmallItemButton, CollectionButton,
      VIPButton;

  using Row = std::array<Vector3L, VecButtonItem::perRow>;
  std::vector<Row> getSortedList() const;  // of the current page
  void onShowDetail(int64_t id);

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void setupList();

  TabManager tabman;
};
