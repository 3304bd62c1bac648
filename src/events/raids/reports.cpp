// The flows of raids that wait for the server, and lead from one screen to the next.
#include "core/Debug.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "events/raids/BossQuestResultPanel.h"
#include "net/NetworkManager.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "rules/AutoReCoverCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "ui/panels/Asking.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"
#include "wire/player/teams.h"

namespace {

// Both also serve as the owner under which their listeners are added, so one removeAll by that
// address takes out what an earlier request left behind.
Asking prizes, refresh;

void stopWaitingForPrizes() { NetworkManager::ResponseStrongEnemyPrizeEvent.removeAll(&prizes); }
void stopRefresh() { DataManager::StrongEnemyDataUpdateEvent.removeAll(&refresh); }

}  // namespace

// Builds the key from the message and the result in four digits: "M21052" with 7 gives
// [M21052RES0007].
Ref<SimpleMessageBoxPanel> StrongEnemyCommon::tellRefusal(const std::string& key, int32_t result) {
  return SimpleMessageBoxPanel::Create(
      Localize::Get("[" + key + "RES" + engine::toText(result, "0000") + "]"),
      SimpleMessageBoxPanel::OK_ONLY);
}

void StrongEnemyCommon::ForceUpdateStrongEnemyInfo_IfNeed() {
  // The flag is raised before the reply is there, so a second call in the meantime sends nothing;
  // a failure lowers it again.
  if (std::exchange(DataManager::instance()->IsStrongEnemyUpdated, true)) return;
  stopRefresh();
  DataManager::StrongEnemyDataUpdateEvent.add(&refresh, [] {
    stopRefresh();
    refresh.answered();
  });
  refresh.failed = [] {  // the next list that opens asks again
    stopRefresh();
    DataManager::instance()->IsStrongEnemyUpdated = false;
  };
  refresh.send(make<RequestStrongEnemyAction>({.action = RequestForFullStrongEnemyList}));
}

// --- reports ---

LCB StrongEnemyCommon::ReadOrPopStongEnemyReport(const Ptr<StrongEnemyBattleInfo>& SEData) {
  // Nobody triggers this link when there is no battle, when a prize request is still out or when
  // the panel cannot be made; callers must not count on an answer.
  const auto read = LCB::make();
  if (!SEData || prizes.isWaiting()) return read;
  Debug::Log("Read Report:", SEData->UID);
  // For a living boss the panel opens without asking the server, and the link tells true for going
  // on and false for going back.
  if (IsBossAlive(SEData)) {
    const auto report = BossQuestResultPanel::Create();
    if (!report) return read;
    report->returnAction = [read] { read->Trigger(false); };
    report->onContinueCB = [read, report] {
      // Emptied first, or closing the panel after this could trigger the link a second time, with
      // false.
      report->returnAction = [] {};
      read->Trigger(true);
    };
    report->setup(SEData, nullptr, {});
    return read;
  }

  // The server tells it once: what comes when the player has been told of silence is shown all the same.
  const auto book = DataManager::instance()->GetCollectionList();
  stopWaitingForPrizes();
  NetworkManager::ResponseStrongEnemyPrizeEvent.add(
      &prizes, [read, SEData, known = List<Collection>(book.begin(), book.end())](
                   const Ptr<ResponseStrongEnemyPrize>& reply) {
        if (!prizes.answered() && !prizes.cameLate()) return;
        stopWaitingForPrizes();
        OnResponseStrongEnemyPrize(reply, SEData, known)->SetCB([read] { read->Trigger(); });
      });
  prizes.send(
      make<RequestStrongEnemyAction>({.action = ReadStrongEnemyResult, .bossOrBattleUID = SEData->UID}));
  return read;
}

LCB StrongEnemyCommon::OnResponseStrongEnemyPrize(const Ptr<ResponseStrongEnemyPrize>& RSP,
                                                  const Ptr<StrongEnemyBattleInfo>& StoreBTINFO,
                                                  const List<Collection>& storedCollectionList) {
  const auto closed = LCB::make();
  const auto end = [closed] { closed->Trigger(); };
  // Closing the box or the panel triggers the same link, so a refusal does not hold up the caller.
  if (RSP->result != 0) {
    tellRefusal("M21052", RSP->result)->setOKDo(&prizes, end);
  } else if (const auto report = BossQuestResultPanel::Create()) {
    report->returnAction = end;
    report->setup(StoreBTINFO, RSP, storedCollectionList);
  }
  return closed;
}

// --- battle points ---

// A boss that the client does not know costs nothing here: the server judges.
LCB StrongEnemyCommon::CheckBp(const Ptr<StrongEnemyData>& obj) {
  const auto boss = DataManager::instance()->GetEventBossDSList().first(&EventBossDS::ID, obj->bossID);
  const int32_t cost = boss ? boss->costBP : 0;
  const auto checked = LCB::make();
  // Take a cost of 3. With a maximum of 2 no refill could help, so there is only the error and the
  // link stays silent. With 1 of 5 points the purchase panel opens, and true follows if the
  // estimate has then reached 3. With 3 or more it is false at once: nothing had to be bought.
  if (AutoReCoverCommon::STD_BATTLE_BP_MAX() < cost) {
    ScreenManager::instance()->ShowError(Localize::Get("[20635]"), Localize::Get("[20636]"));
  } else if (AutoReCoverCommon::getEstimatedBP() < cost) {
    ChargeShopCommon::MakeBuyAPPanel(ChargeShopCommon::BPRecover, cost, [checked, cost] {
      if (AutoReCoverCommon::getEstimatedBP() >= cost) checked->Trigger(true);
    });
  } else {
    checked->Trigger(false);
  }
  return checked;
}
