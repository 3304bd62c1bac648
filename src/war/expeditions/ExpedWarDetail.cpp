/*
 * Shows the terms of one war expedition and lets the player swap it for another difficulty of the
 * same group. The choice lives in nSelectedData, and OnSelectExpeditionChange is the way in both
 * for the owner and for the drop-down list that onPopUp opens. While the expedition runs, its
 * progress is added in brackets and the choice is locked.
 */
#include "war/expeditions/ExpedWarDetail.h"

#include "assets/ButtonAddSound.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "rules/war/NationWarCommon.h"
#include "ui/lists/CommonDropDownPanel.h"
#include "ui/widgets/captions.h"
#include "wire/battle/expeditions.h"
#include "wire/master/expeditions.h"

#include <algorithm>

COMPONENT(ExpedWarDetail, BattleTypeCaption, BattleTimeCaption, BattleWinCaption, PointCation,
          BattleTypeLabel, BattleTimeLabel, BattleWinLabel, PointLabel, popupBtn)

namespace {

constexpr const char* nothing = "---";

std::string difficultyOf(const WarExpedition& row) {
  return Localize::Get("[ExpeditionDiff]") + "(" + std::to_string(row.difficulty) + ")";
}

std::string inBrackets(int32_t number) { return "(" + std::to_string(number) + ")"; }

}  // namespace

void ExpedWarDetail::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(popupBtn)->clicked.add(this, &ExpedWarDetail::onPopUp);
}

void ExpedWarDetail::init() {
  caption(BattleTypeCaption, "[20491]");
  caption(BattleTimeCaption, "[20492]");
  caption(BattleWinCaption, "[20493]");
  caption(PointCation, "[20493A]");
}

void ExpedWarDetail::OnSelectExpeditionChange(const Ptr<WarExpedition>& row) {
  nSelectedData = row;
  if (CDDP) CDDP->RemovePanel();
  writeOn(PointLabel, nothing);
  if (!row) {
    for (const auto& label : {BattleTypeLabel, BattleTimeLabel, BattleWinLabel}) writeOn(label, nothing);
    writeOn(popupBtn, nothing);
    return popupBtn->setEnabled(false);
  }
  const auto running = NationWarCommon::getRuninngExpeditionData(*row);
  // Of 10 battles with 4 pending, 6 are fought; with 5 wins the loss line then shows (1).
  const int32_t fought = running ? row->battleTimes - running->pendingPVPCount : 0;
  caption(BattleTypeLabel, "[20498A]", row->battleTimes, running ? inBrackets(fought) : "");
  caption(BattleTimeLabel, "[20496]", row->maxBattleLossTimes + 1,
          running ? inBrackets(fought - running->winCount) : "");
  caption(BattleWinLabel, "[20498B]", row->costPercent);
  writeOn(popupBtn, difficultyOf(*row));
  popupBtn->setEnabled(!running);
}

// The next harder one is offered first, or else the hardest.
void ExpedWarDetail::onPopUp() {
  constexpr float height = 200;
  if (!nSelectedData) return;
  CDDP = CommonDropDownPanel::Create(*popupBtn->object().parent(), popupBtn, height);
  if (!CDDP) return;
  auto rows = NationWarCommon::getExpeditionDsByGroupID(nSelectedData->groupID);
  std::ranges::stable_sort(rows, {}, [](const auto& row) { return row->difficulty; });
  std::vector<CommonDropDownPanelItem> items;
  int32_t offered = -1;
  for (const auto& row : rows) {
    if (row->ID == nSelectedData->ID) {
      offered = static_cast<int32_t>(items.size());
      continue;
    }
    items.push_back({difficultyOf(*row), !NationWarCommon::getRuninngExpeditionData(*row), Payload(row)});
  }
  // Of difficulties 1, 2 and 3 with 2 chosen, the list is 1, 3 and index 1 offers 3; with 3
  // chosen, index 2 is cut to 1 and offers 2. A group with no other row gives -1.
  CDDP->setup(items, std::min(offered, static_cast<int32_t>(items.size()) - 1), CommonDropDownPanel::DOWN);
  CDDP->onSelectCB.add(this, [this](std::any row) {
    // Cleared first, so that OnSelectExpeditionChange does not remove the list while it is still
    // reporting the choice.
    CDDP = nullptr;
    OnSelectExpeditionChange(payloadAs<Ptr<WarExpedition>>(row));
  });
}
