/*
 * Turns the server's answers and battle news into pop-ups, effects and changes of a team's state.
 * Replies enter through onRequestCallback, which closes the matching request and passes the code
 * on to a refusal text, a question about the price or the release of the team. Results of the
 * player's own attacks queue in localResultList and war reports in warReportList; the queues run
 * independently, and closing one pop-up starts the next of its kind. Once finalWinner is set,
 * queued attack results are no longer opened, and showEnd clears the screen for the banner and the
 * ranking.
 */
#include "war/battlefield/BattlefieldReports.h"

#include "battle/view/banners/EndGameEffect.h"
#include "battle/view/pilotPicture.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/foresee.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/shop/payment.h"
#include "rules/war/NationWarCommon.h"
#include "ui/panels/ScreenManager.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/map/BFCameraControl.h"
#include "war/battlefield/map/BFHUDManager.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/Battlefield.h"
#include "war/battlefield/panels/BFStrongholdControlPanel.h"
#include "war/battlefield/popups/BFFightResultPanel.h"
#include "war/battlefield/popups/BFMessagePanel.h"
#include "war/battlefield/popups/BFPlayerFightResultPanel.h"
#include "war/battlefield/popups/BFRankingPanel.h"
#include "wire/battle/strongholdResults.h"
#include "wire/master/shop.h"
#include "wire/player/items.h"

#include <array>

using BattlefieldCommon::StrongholdActionResult;

namespace {

// Why a command was refused. Those without a text count as accepted.
constexpr std::array<const char*, 19> refusals = {
    nullptr,      "[MSG00014]", "[MSG00015]", "[MSG00023]", "[MSG00022]", "[MSG00016]", "[MSG00017]",
    "[MSG00018]", "[MSG00019]", "[MSG00020]", "[MSG00021]", "[MSG00024]", "[MSG00025]", "[MSG00026]",
    "[MSG00026]", "[MSG00027]", "[MSG00030]", "[MSG00031]", "[MSG00032]"};

// Tells the player. False: there is nothing to tell.
bool showRefusal(int32_t code) {
  // Codes 1 to 18 pick a text, while 0, negative codes and 19 or more give null and so pass as
  // accepted. The range is tested before the cast, because a negative code would become a huge
  // index.
  const char* key = code > 0 && code < static_cast<int32_t>(refusals.size())
                        ? refusals[static_cast<size_t>(code)]
                        : nullptr;
  if (key)
    ScreenManager::instance()->ShowMessage(Localize::Get("[TITLE001]"), Localize::Get(key),
                                           Localize::Get("[BTN00004]"), nullptr);
  return key;
}

// The queue must not be empty, so callers test that first.
template <class T>
T takeFirst(std::deque<T>& queue) {
  T first = std::move(queue.front());
  queue.pop_front();
  return first;
}

}  // namespace

// --- replies ---

void BattlefieldReports::onRequestCallback(ReplyType rt, int32_t code) {
  if (!bfAllReady) return;
  // For the two cost queries the code is a price, so it goes to a question and not through
  // showRefusal. A march takes two rounds, the price and then the start, and both close the same
  // request.
  switch (rt) {  // also late answers, which nobody waits for any more
    case ReplyType::StartStrongholdBattle:
      attacking.answered();
      return attackAnswered(code);
    case ReplyType::StartMoving:
      marching.answered();
      if (!showRefusal(code)) letGo(marchDue.team);
      return;
    case ReplyType::TeamPlacementCostQuery:
      marching.answered();
      return confirmMarch(code);
    case ReplyType::RepairCostQuery:
      repairing.answered();
      return confirmRepair(code);
    case ReplyType::InstantRepair:
      repairing.answered();
      return repairAnswered(code);
    default:
      return;
  }
}

// Attack replies carry no team, so they are matched by order: each takes the oldest entry of
// attacksDue. An automatic attack refused because the team still fights gives up the selection
// without a message; any other refusal is shown and leaves the selection alone.
void BattlefieldReports::attackAnswered(int32_t code) {
  const bool wasAutomatic = !attacksDue.empty() && takeFirst(attacksDue).isAutomatic;
  const bool stillFights = code == static_cast<int32_t>(StrongholdActionResult::Team_Still_Fighting);
  if ((wasAutomatic && stillFights) || !showRefusal(code)) CancelTeamControl();
}

void BattlefieldReports::repairAnswered(int32_t code) {
  if (showRefusal(code)) return;
  // An unlisted code such as 19 also gets this far: it releases the team but leaves its HP as it
  // was.
  if (code == 0) setTeamHP(repairDue, 100);
  letGo(repairDue);
}

// What a march costs is asked for before it is paid.
void BattlefieldReports::confirmMarch(int32_t cost) {
  // The box is answered later, when marchDue may hold another march, so the callback keeps its own
  // copy of the one priced here.
  const March march = marchDue;
  BFMessagePanel::instance->Show(
      Localize::Get("[MSG00028]", cost, cost, march.team, march.target), Localize::Get("[BTN00004]"),
      [this, march](int32_t) { MoveToStronghold(march); }, Localize::Get("[BTN00005]"), nullptr);
}

void BattlefieldReports::confirmRepair(int32_t cost) {
  const auto store = DataManager::instance();
  const auto kit = static_cast<int32_t>(store->getGvarIntDef("StrongHoldRepairItem", 0));
  const auto row = store->GetItemDataList().first(&ItemDSData::ID, kit);
  // A kit counts only if it has a row in the item table and a stack with at least one left. The
  // row's name is read further down under hasKit alone, which implies that the row exists.
  const bool hasKit = row && store->GetItemInsList().first([&](const ItemInstance& item) {
    return item.ItemID == kit && item.Count > 0;
  });

  const int32_t team = repairDue;
  const std::string orKit = hasKit ? Localize::Get("[MSG00039]", row->Name, 1) : "";
  const auto& box = BFMessagePanel::instance;
  // Button 1 calls InstantRepair with true, any other button that reaches this callback with
  // false.
  box->Show(
      Localize::Get("[MSG00040]", cost, cost, orKit, team), Localize::Get("[BTN00007]"),
      [this, team](int32_t button) { InstantRepair(team, button == 1); }, Localize::Get("[BTN00005]"),
      nullptr);
  if (!hasKit) return;
  constexpr int32_t item = GiftRelatedStaticFunc::StackItem;
  box->ShowIcon(item, kit, ChargeShopCommon::GetAllCount(item, kit), Localize::Get("[TITLE005]"));
  box->ShowButton3(Localize::Get("[BTN00006]"));
}

// --- fights ---

void BattlefieldReports::OnLocalAreaBattleResultEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r) {
  if (!bfAllReady) return;
  localResultList.push_back({r->team, r->areaID, r->bWin, r->pointAdded, r->report});
  ShowLocalBattleResult();
  // The HP changes at once, even if the pop-up for this fight still waits behind others.
  setTeamHP(r->team, r->report->remainBloodPercent);
}

void BattlefieldReports::OnLocalAreaDefendResultEvent(Ptr<ResponseSHCB_LocalAreaBattleResult> r) {
  if (!bfAllReady) return;
  setTeamHP(r->team, r->report->remainBloodPercent);
  BFHUDManager::instance->ShowDefendEffect(r->areaID);
}

// The camera goes there, the badge bursts, and then the result opens.
void BattlefieldReports::ShowLocalBattleResult() {
  // isResultTurn is the lock of the queue. With three results in a row, the first starts and the
  // other two return here, until resultIsOver calls again.
  if (isResultTurn || localResultList.empty() || finalWinner != 0) return;
  isResultTurn = true;
  engine::foresee("pictures", unknownPilot);  // most enemies have no portrait here
  const LocalBattleResult result = takeFirst(localResultList);
  if (const auto sh = Battlefield::instance->stronghold(result.areaID))
    BFCameraControl::instance->MoveTo(sh->object().position(), true);
  // False means that no effect runs and the callback will not come. The turn has to end here then,
  // or the lock would stay set and block the results behind it.
  if (!BFHUDManager::instance->ShowAttackEffect(result.areaID, [this, result] { showResult(result); }))
    resultIsOver();
}

void BattlefieldReports::showResult(const LocalBattleResult& result) {
  // The war may have ended while the effect ran, so this is tested again. Skipping still goes
  // through resultIsOver, which frees the turn.
  if (!teamLeaderMap.contains(result.team) || finalWinner != 0) return resultIsOver();
  BFFightResultPanel::instance->Show(result.isWin, result.pointAdded, result.report,
                                     [this] { resultIsOver(); });
}

// The flag is cleared first, since ShowLocalBattleResult returns at once while it is set.
void BattlefieldReports::resultIsOver() {
  isResultTurn = false;
  ShowLocalBattleResult();
}

void BattlefieldReports::OnStrongholdWarReportEvent(Ptr<ResponseSHCB_WarReport> r) {
  if (!bfAllReady || !NationWarCommon::isYourStrongHoldWarHappening()) return;
  warReportList.insert(warReportList.end(), r->reportList.begin(), r->reportList.end());
  ShowWarReport();
}

// Here the notice's own isShowing is the lock. It must be false by the time the callback runs, or
// the chain stops until the next event.
void BattlefieldReports::ShowWarReport() {
  const auto& notice = BFPlayerFightResultPanel::instance;
  if (warReportList.empty() || notice->isShowing) return;
  notice->Show(takeFirst(warReportList), [this] { ShowWarReport(); });
}

// --- the end ---

// It may come as the result and again as the end of the session.
void BattlefieldReports::OnStrongholdBattleFinishedEvent(int32_t winner) {
  // The first winner stands. It is stored even before the scene is ready, though the end is not
  // shown from here then.
  if (finalWinner != 0) return;
  finalWinner = winner;
  if (bfAllReady) showEnd();
}

// Nothing else is of interest any more: single fights can be looked up.
void BattlefieldReports::showEnd() {
  // finalWinner is already set, so closing this pop-up cannot bring up the next queued result.
  if (BFFightResultPanel::instance->isShowing) BFFightResultPanel::instance->HideResult();
  if (BFStrongholdControlPanel::instance->isShow) BFStrongholdControlPanel::instance->Hide();
  if (BFRankingPanel::instance->isShow) BFRankingPanel::instance->Hide();
  BattlefieldMain::instance->CancelTeamControl();
  EndGameEffect::ShowEffect(finalWinner == NationWarCommon::getMyCountry(),
                            [] { BFRankingPanel::instance->Show(true); });
}
