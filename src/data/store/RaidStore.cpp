/*
 * Merges the server's raid pushes into the lists of bosses, fights, reports and rankings, and
 * raises an event after each merge. The boss list depends on the fights: a deletion is held back
 * while a known fight still needs the boss, and RemoveAllDependedSEDATA later lets go of those
 * whose fight has been read. A push of fights also refreshes the record of the player's running
 * one on the device.
 */
#include "data/store/RaidStore.h"

#include "core/Common.h"
#include "core/containers/CachedList.h"
#include "data/persist/PageFilleSaver.h"
#include "data/store/DataCommon.h"
#include "data/store/RaidRules.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"

#include <unordered_map>
#include <unordered_set>

namespace {

constexpr int64_t lastFight = 1;  // the key of the one record in its page folder

// Its result is still to be read, or the boss is still to be beaten.
bool holdsItsBoss(const Ptr<StrongEnemyBattleInfo>& fight) {
  // The fight must not be null. A fight whose result has been read still holds its boss while its
  // last known status is alive.
  return fight->prizeTaken == RaidRules::RESULT_NOT_READ || RaidRules::IsBossAlive(fight);
}

}  // namespace

RaidStore::RaidStore()
    : _lastSynBattleBindSave(std::make_shared<PageFilleSaver<int64_t, SBattleInfo>>(
          Common::GetSaveDataPath("LastStrongEnemySave"), 20, 100)),
      _StrongEnemySave(std::make_shared<PageFilleSaver<int64_t, EventChapterDS>>(
          Common::GetSaveDataPath("StrongEnemySave"), 20, 100)) {
  _CachedWorldShareStrongEnemyData->SetExpireTime(15);
}

void RaidStore::UpdateStrongEnemyDataList(Ptr<StrongEnemyDataList> list) {
  IsStrongEnemyUpdated = true;
  std::unordered_map<int64_t, int64_t> holders;  // boss to the first fight that holds it
  // emplace keeps the first fight found: if fights 10 and 11 both hold boss 7, the entry is 7 to
  // 10.
  for (const auto& fight : _StrongEnemyBattleInfoList)
    if (holdsItsBoss(fight)) holders.emplace(fight->strongEnemyUID, fight->UID);

  std::vector<int64_t> deleted;
  for (int64_t boss : list->deleteStrongEnemyList) {
    auto holder = holders.find(boss);
    if (holder != holders.end())
      _StrongEnemyDataHoldedList.set(boss, holder->second);
    else
      deleted.push_back(boss);
  }
  // A boss that the server sends again is no longer marked as held. This comes after the loop
  // above, so a boss named in both lists ends up without a mark.
  for (const auto& boss : list->addStrongEnemyList) _StrongEnemyDataHoldedList.erase(boss->UID);
  DataCommon::UpdateSomeList(*_StrongEnemyDataList, list->addStrongEnemyList, deleted, &StrongEnemyData::UID);
  StrongEnemyDataUpdateEvent();
}

// Goes by `prizeTaken` of the recorded fight alone, so a boss is released here even if that fight
// last saw it alive.
void RaidStore::RemoveAllDependedSEDATA() {
  std::unordered_set<int64_t> released;
  for (auto [boss, holder] : _StrongEnemyDataHoldedList) {
    auto fight = _StrongEnemyBattleInfoList.first(&StrongEnemyBattleInfo::UID, holder);
    if (fight && fight->prizeTaken == RaidRules::RESULT_READ_AND_PRIZE_TAKEN)
      released.insert(fight->strongEnemyUID);
  }
  // The bosses are collected first, so that the map does not change while the loop above walks it.
  for (int64_t boss : released) _StrongEnemyDataHoldedList.erase(boss);
  size_t removed =
      erase_if(*_StrongEnemyDataList, [&](const auto& boss) { return released.count(boss->UID) != 0; });
  if (removed) StrongEnemyDataUpdateEvent();
}

void RaidStore::UpdateStrongEnemyBattleInfoList(Ptr<StrongEnemyBattleInfoList> list) {
  DataCommon::UpdateSomeList(*_StrongEnemyBattleInfoList, list->addBattleList, list->deleteBattleList,
                             &StrongEnemyBattleInfo::UID);
  // Saved before the event, so listeners already find the current fight in the record.
  rememberRunningFight();
  StrongEnemyBattleInfoEvent();
}

void RaidStore::rememberRunningFight() {
  auto fight = _StrongEnemyBattleInfoList.first([this](const StrongEnemyBattleInfo& row) {
    return row.battleStatus == RaidRules::BATTLE_ONGOING && isOwn(row.acctID);
  });
  // With no own fight running, the earlier record stays as it is.
  if (!fight) return;
  // The saved record is reused so that its `Type` survives; only the fight in it is exchanged.
  Ptr<SBattleInfo> saved = _lastSynBattleBindSave->getDataBlock(lastFight);
  if (!saved) saved = make<SBattleInfo>();
  saved->SEData = fight;
  _lastSynBattleBindSave->addDataBlock(lastFight, saved, true);
}

void RaidStore::UpdateStrongEnemyBattleReportList(Ptr<StrongEnemyBattleReportList> list) {
  // The deletion list is empty: this push only brings reports and takes none away.
  DataCommon::UpdateSomeList(*_StrongEnemyBattleReportList, list->addReportList, std::vector<int64_t>(),
                             &StrongEnemyBattleReport::UID);
  StrongEnemyBattleReportListEvent();
}

void RaidStore::UpdateStrongEnemyMVPRankList(Ptr<StrongEnemyMVPRankList> list) {
  // All four fields make the key, so one player has separate rows for the same boss at level 3 and
  // at level 4.
  auto fightAndPlayer = [](const StrongEnemyMVPRank& row) {
    return std::tuple(row.StrongEnemyUID, row.bossLv, row.incarnation, row.AcctID);
  };
  DataCommon::UpdateSomeList_OBJ_Del(*_StrongEnemyMVPRankList, list->addList, list->deleteList,
                                     fightAndPlayer);
  StrongEnemyMVPRankListEvent();
}

void RaidStore::UpdateStrongEnemyWSList(Ptr<ResponseStrongEnemyList> reply) {
  _CachedWorldShareStrongEnemyData->UpdateList(reply->SEList, &StrongEnemyData::UID);
  CacheStrongEnemyWSUpdateEvent();
}
