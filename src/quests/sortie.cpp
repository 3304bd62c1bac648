// The way out of the sortie page: into the battle, or to the team screen.
#include "assets/SoundManager.h"
#include "battle/flow/BattleRequests.h"
#include "battle/sync/BattleRecord.h"
#include "core/Common.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "home/HomeSceneLink.h"
#include "net/NetClient.h"
#include "quests/GoATKPart.h"
#include "quests/MissionPanel.h"
#include "rules/AutoReCoverCommon.h"
#include "shop/store/RefillAPPanel.h"
#include "teams/ATKUnitDetail.h"
#include "teams/sendTeam.h"
#include "ui/panels/screens.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/teams.h"

namespace {

// What the quest costs; nothing when there is no such quest.
std::optional<int32_t> costOf(int32_t questID, bool isPilotQuest) {
  const auto store = DataManager::instance();
  if (isPilotQuest) {
    const auto quest = store->GetPilotQuestDataList().first(&PilotQuestDSData::ID, questID);
    return quest ? std::optional(quest->CostAP) : std::nullopt;
  }
  const auto quest = store->GetQuestDataList().first(&QuestDSData::ID, questID);
  return quest ? std::optional(quest->CostAP) : std::nullopt;
}

void start(int32_t questID, bool isPilotQuest, int32_t team, int64_t helper) {
  (isPilotQuest ? BattleRequests::StartPilotQuest : BattleRequests::StartQuest)(questID, team, helper);
}

}  // namespace

// Hands the team to sendTeam with two ways to go on: openQuest, which leads into the fight, and
// gotoGroup, which leads to the team screen. Nothing happens while isTeamUsed is set.
void GoATKPart::onConfirmClick() {
  if (!isTeamUsed) sendTeam(curTeam, {this, &GoATKPart::openQuest}, {this, &GoATKPart::gotoGroup});
}

void GoATKPart::openQuest() {
  RequestAssignTeam request;
  // Slots without a team entry are skipped, so three robots in five slots give three entries. The
  // request goes out ahead of the hook below, so a borrowed page sends its team too.
  for (const auto& card : m_atkUnit)
    if (card->m_TS) request.teamSlotList.push_back(card->m_TS);
  NetClient::instance()->SendMsg(make(std::move(request)));
  SoundManager::PlaySE(SoundDefine::SE_CONFIRM);
  const int64_t helper = Common::helper ? Common::helper->helperID : 0;
  if (ButtonConfirmHook) return ButtonConfirmHook(curTeam, helper);

  const auto hub = MissionPanel::instance;
  const auto cost = costOf(hub->selectedID, hub->isPilotQuest);
  // An unknown quest has no cost and ends here without a message; the team has been sent by then.
  if (!cost) return;
  if (AutoReCoverCommon::getEstimatedAP() >= *cost)
    return start(hub->selectedID, hub->isPilotQuest, curTeam, helper);
  // Meanwhile the player may have left by the status bar.
  RefillAPPanel::Create(hub->object(), *cost, [page = Ref(this), hub, helper] {
    // Quest and team are read when this runs, while the helper is still the one from the click. A
    // hub that was closed and opened again is another object and starts nothing.
    if (page && hub && hub == MissionPanel::instance)
      start(hub->selectedID, hub->isPilotQuest, page->curTeam, helper);
  });
}

void GoATKPart::gotoGroup() {
  if (!screens::has("GroupPanel")) return;
  if (gotoGroupHook) gotoGroupHook();
  // Copied first, because the number is needed after the panel has been taken down.
  const int32_t team = curTeam;
  MissionPanel::DestoryPanelOnly();
  HomeSceneLink::gotoGroup(team);
}

void GoATKPart::gotoHelper() { MissionPanel::instance->Buttonback->click(); }
