// Where an item can be won: the chapters whose quests drop it. A tap leads into the quest hub.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BasePopUpUIPanel.h"

class InfiniteListPopulator;
struct ItemDSData;
struct QuestChapterDSData;

class DropChapterPanel : public BasePopUpUIPanel<DropChapterPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StackItemUse/DropChapterPanel";

  Ref<engine::Button> BackButton;
  Ref<engine::Label> TileCaption;
  Ref<InfiniteListPopulator> inflist;

  void setup(const Ptr<ItemDSData>& ids);

  void OninitDo() override;

 private:
  void onBackClick();
  void onQuestChapterClick(const Ptr<QuestChapterDSData>& qds);
};
