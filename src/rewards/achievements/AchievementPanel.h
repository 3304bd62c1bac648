// The achievements, in tabs: what is done comes first and can be claimed, the rest leads to where it is
// earned.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BaseUIPanel.h"
#include "ui/widgets/TabManager.h"

class ItemGotPanel;
struct MissionDS;
struct ResponseMissionGift;

class AchievementPanel : public BaseUIPanel<AchievementPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Achievement/Achievement Panel";

  Ref<InfiniteListPopulator> infList;
  Ref<engine::Label> TitleLabel;
  Ref<engine::Button> BackButton, MainButton, EveryDayButton, EveryWeekButton, EventButton, CompleteButton;

  void gotoPage(const std::string& pageName);  // "Main", "Day", "Week", "Event" or "Complete"
  List<MissionDS> getSortedList() const;       // of the current tab

  // Shows what a claim has brought, and marks what was not known when `storeCollection` was called.
  static void storeCollection() { GiftRelatedStaticFunc::MakeSnapShotOfCollection(); }
  Ref<ItemGotPanel> showItemGotPannel(const List<GiftData>& gotGift);

  void OninitDo() override;
  void onFirstActive() override;
  void noretActionDo() override;

 private:
  void setupList();
  void DelaySetupList();
  void onGetClick(const MissionDS& data);
  void follow(const MissionDS& data);
  void onMissionRespond(const Ptr<ResponseMissionGift>& data);

  TabManager tabman;
  Asking claiming;
};
