/*
 * Takes in the server's war pushes and keeps what the getters hand out. Lists are merged by the
 * member that identifies a row, single answers are replaced whole, and expedition results and
 * arena rankings are filed under a key. The store is changed before an event is raised, so a
 * listener already reads the new state.
 */
#include "data/store/WarStore.h"

#include "core/Common.h"
#include "core/containers/Pair.h"
#include "data/persist/PageFilleSaver.h"
#include "data/store/DataCommon.h"
#include "engine/text/deviceTime.h"
#include "wire/battle/arena.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/rankings.h"
#include "wire/battle/war.h"

WarStore::WarStore()
    : _ExpeditionDataSaves(std::make_shared<PageFilleSaver<int64_t, ExpeditionData>>(
          Common::GetSaveDataPath("ExpeditionData"), -1, 100)) {}

void WarStore::UpdateWarStageList(Ptr<WarStageList> push) {
  DataCommon::UpdateSomeList(*_WarStageList, push->warStageList, push->deletedList, &WarStage::ID);
  WarStageListUpdateEvent();
}

void WarStore::UpdateWarParticipantList(Ptr<WarParticipantList> push) {
  DataCommon::UpdateSomeList(*_WarParticipantList, push->warParticipantList, push->deletedList,
                             &WarParticipant::warriorType);
  // The push is emptied only after its rows are merged and before the event, so listeners find
  // rows in the list alone. The object is shared: whoever else holds it sees it emptied too.
  _warParticipantList = push;
  push->warParticipantList.clear();
  push->deletedList.clear();
  WarParticipantListUpdateEvent();
}

void WarStore::UpdateWarWorldInfo(Ptr<WarWorldInfo> info) {
  _warWorldInfo = info;
  WarWorldInfoUpdateEvent();
}

// One event serves both weeks; a listener can't tell from it which of the two was replaced.
void WarStore::UpdateWorldWarWeekInfo(Ptr<WorldWarWeekInfo> info, bool thisweek) {
  (thisweek ? _ThisworldWarWeekInfo : _worldWarWeekInfo) = info;
  WorldWarWeekInfoUpdateEvent();
}

void WarStore::UpdateWorldWarFinalResult(Ptr<WorldWarFinalResult> result) {
  _worldWarFinalResult = result;
  WorldWarFinalResultUpdateEvent();
}

void WarStore::setWorldWarRankingData(Ptr<ResponseRanking> ranking) {
  _worldWarRankingData = ranking;
  WorldWarRankingDataUpdateEvent();
}

void WarStore::UpdateExpeditionDataList(Ptr<ExpeditionDataList> push) {
  DataCommon::UpdateSomeList(*_ExpeditionDataList, push->expeditionList, push->deletedList,
                             &ExpeditionData::UID);
  ExpeditionDataListUpdateEvent();
}

void WarStore::UpdateExpeditionResult(Ptr<ResponseWarExpeditionResult> result) {
  if (!result) return;
  _ExpeditionResult->set(result->expeditionUID, result);
  ExpeditionResultUpdateEvent();
}

void WarStore::UpdatePVPRank(const List<PvpRankInfo>& lpvpInfo, int32_t nowRankType) {
  // Each push gets a list of its own, so one who kept the former ranking isn't handed new rows
  // midway. No event follows.
  Rows<PvpRankInfo> ranking(std::make_shared<List<PvpRankInfo>>(lpvpInfo));
  _PVPRankInfo->set(nowRankType, {ranking, engine::localNow()});
}
