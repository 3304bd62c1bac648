/*
 * Keeps the records that pass between quest, battle and result screens, and the histories of both.
 * Single records are replaced whole, while history rows are folded into the held lists, so a row
 * that comes again moves to the end. Full battle results go to a page saver under their server
 * UID.
 */
#include "data/store/BattleStore.h"

#include "core/Common.h"
#include "data/persist/PageFilleSaver.h"
#include "data/store/BattleResultInfo.h"
#include "data/store/DataCommon.h"
#include "wire/battle/battle.h"
#include "wire/battle/replays.h"
#include "wire/battle/syncBattle.h"
#include "wire/player/quests.h"

BattleStore::BattleStore()
    : _BattleResultSaves(std::make_shared<PageFilleSaver<int64_t, BattleResult>>(
          Common::GetSaveDataPath("BattleResult"), 20, 100)) {}

void BattleStore::UpdateQuestData(Ptr<ResponseStartQuest> src) {
  _tempQuestData = src;
  if (src) questDataReadyEvent();
}

void BattleStore::UpdateResultData(Ptr<ResponseEndQuest> src) {
  _tempResultData = nullptr;
  if (!src->questHistroy) return;
  _tempResultData = std::make_shared<BattleResultInfo>(*src);  // before the old history row goes
  UpdateQuestHistory(src->questHistroy);
  // Raised last, so that subscribers find both the summary and the new history row.
  resultDataReadyEvent();
}

void BattleStore::UpdateReplayData(Ptr<BattleResult> src) {
  _tempBattleReplayData = src;
  if (src) replayDataReadyEvent();
}

void BattleStore::UpdateSyncBattleData(int64_t expiredTime, int64_t gameTime, Ptr<BattleResult> src) {
  _tempSyncBattleGameTime = gameTime;
  _tempSyncBattleExpiredTime = expiredTime;
  _tempSyncBattleData = src;
}

void BattleStore::UpdateFinalBattleStateInfo(Ptr<FinalBattleStateInfo> FBSI) {
  _FinalBattleStateInfo = FBSI;
  FinalBattleStateInfoEvent();
}

void BattleStore::UpdateQuestHistoryList(int64_t, const List<QuestHistory>& rows,
                                         const std::vector<int64_t>& deleted) {
  // With quests 1, 2, 3 held and 2 pushed, the list becomes 1, 3, 2. The owner's id plays no part.
  DataCommon::UpdateSomeList(*_questHistoryList, rows, deleted, &QuestHistory::questID);
  questHistoryListUdatedEvent();
}

void BattleStore::UpdateQuestHistory(Ptr<QuestHistory> history) {
  // A null row has no quest id to match, so it must not reach the list.
  if (history)
    DataCommon::UpdateSomeList(*_questHistoryList, {history}, std::vector<int64_t>(), &QuestHistory::questID);
}

void BattleStore::UpdateBattleRecordList(Ptr<BattleRecordList> push) {
  // The empty id list means that a push adds or replaces records but names none to delete.
  DataCommon::UpdateSomeList(*_BattleRecordList, push->list, std::vector<int64_t>(), &BattleRecordSlim::UID);
  BattleListUpdateEvent();
}

void BattleStore::UpdateBattleResult(Ptr<BattleResult> bs) {
  _BattleResultSaves->addDataBlock(bs->BattleServerResultUID, bs, true);
}
