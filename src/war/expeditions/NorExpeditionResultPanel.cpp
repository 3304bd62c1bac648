/*
 * Shows what a team has brought from a normal expedition. Setup keeps the report, fills in the
 * name and the team and starts the shared banner. When that is at rest, newly found items get
 * their own effect first, with this panel out of the way; only then come the icons of all rewards
 * and the close button. Closing triggers the action handle, for which HomeReports waits before it
 * shows the next report.
 */
#include "war/expeditions/NorExpeditionResultPanel.h"

#include "assets/ButtonAddSound.h"
#include "core/containers/Value.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "home/HomeStatus.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "ui/widgets/captions.h"
#include "war/expeditions/ExpeditionResult.h"
#include "wire/battle/battle.h"
#include "wire/master/expeditions.h"

COMPONENT(NorExpeditionResultPanel, result)

using Gift = GiftRelatedStaticFunc;

void NorExpeditionResultPanel::OninitDo() { result->init(); }

void NorExpeditionResultPanel::onFirstActive() {
  ButtonAddSound::addCancelBtnSound(result->CloseButton)
      ->clicked.add(this, &NorExpeditionResultPanel::onOkClick);
}

void NorExpeditionResultPanel::Setup(FinishExpeditionReport report) {
  gData = std::move(report);
  const auto row =
      DataManager::instance()->GetExpeditionDSList().first(&ExpeditionDS::ID, gData.expeditionID);
  if (row)  // it may have ended while the team was away
    writeOn(result->missionNameLabel,
            Localize::Get_Ex(Value(make(*row)), "[NorExpeditionName]", {gData.expeditionID}));
  // The gains are copied into the function, which the rows use to look up their pilot. One who is
  // not in the report shows 0.
  result->showTeam(gData.TeamID, [gains = gData.PilotEXP](int64_t pilot) {
    const auto gain = gains.find(pilot);
    return gain == gains.end() ? 0 : gain->second;
  });
  // A normal expedition has no lost outcome here, so the banner is always that of a win.
  result->begin(true, [this] {
    // The icons wait for this callback, so they don't appear behind the effect for new items.
    playNewItem()->SafeSetCB(this, [this] {
      setupItemList();
      result->letGo();
    });
  });
}

LCB NorExpeditionResultPanel::playNewItem() const {
  List<DropItem> news;
  for (const auto& item : gData.dropItems)
    if (item->newFound) news.push_back(item);
  const LCB shown = LCB::make();
  // Fires before the caller has set its callback. Setup relies on that callback still being run,
  // or the rewards and the button would never come.
  if (news.empty()) return shown->Trigger(), shown;
  const auto start = [] {
    HidePanel();
    HomeStatus::slide(false);
  };
  // Undoes the start in reverse order. Firing comes last, so that the panel is visible again when
  // its icons play.
  const auto end = [shown] {
    HomeStatus::slide(true);
    ShowPanel();
    shown->Trigger();
  };
  Gift::playGetItemEffect(*object().parent(), {}, Gift::dropItem2GiftData(news, false), start, end);
  return shown;
}

void NorExpeditionResultPanel::setupItemList() {
  std::vector<ExpeditionResult::Reward> rewards;
  for (const auto& item : gData.dropItems)
    rewards.push_back({TICU(item->dropItemType, item->dropItemID, item->dropCount, 0), item->newFound});
  // These stand after the items, and amounts of 0 are left out. With a BasicMoney of 500, a
  // RewardReC of 0 and a RewardReS of 20, two icons are added. They are never marked as new.
  for (const auto& [type, count] : {std::pair(Gift::Cash, gData.BasicMoney),
                                    {Gift::ResourceC, gData.RewardReC},
                                    {Gift::ResourceS, gData.RewardReS}})
    if (count > 0) rewards.push_back({TICU(type, 1, count, 0)});
  // While an icon is held, the panel can be hidden and shown again through the two functions
  // handed over.
  result->showRewards(rewards, [this](ButtonGiftItem& held) {
    held.CommonLongPressAction(*object().parent(), &HidePanel, &ShowPanel, nullptr, true);
  });
}

void NorExpeditionResultPanel::onOkClick() {
  // The handle is triggered while the panel still exists, and only then is the panel removed.
  getActionHandle()->Trigger(close);
  removeThis();
}
