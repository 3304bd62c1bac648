// The milestones of a raid: for the levels of both bosses, and for points.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "events/raids/OneBossReward.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

class InfiniteListPopulator;

class BossRewardPanel : public BaseUIPanel<BossRewardPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/StrongEnemy/Boss Reward Panel";

  Ref<engine::Button> BackButton, LowDiffButton, HighDiffButton, SumSButton;
  Ref<InfiniteListPopulator> questInf;
  Ref<engine::Label> DIFFCaption, DIFFLabel, TimeCaption, TimeLabel;

  // To be called after Create; until then gdata is empty.
  void setup(const Ptr<EventChapterDS>& eds);
  void updateInfo();
  void setupList();

  void OninitDo() override;
  void onFirstActive() override;

 private:
  // Defined in the source file, as only the table and page() use it.
  struct Page;
  static const Page pages[];
  const Page& page() const;

  // Its page index is used directly as an index into pages, so both must keep the same order.
  TabManager tabman;
  Ptr<EventChapterDS> gdata;
};
