/*
 * Answers questions about the nation war from what the store holds at the moment of the call;
 * nothing is kept here between calls. NationSelectable builds on getMyCountry, and both permission
 * checks put the guild first: a member who is no officer is refused before his nation or the war
 * stage is looked at. Where the store has no record, the answers are 0, null or the present time,
 * so a caller must take these as "nothing known" too.
 */
#include "war/nation/NationWarCommon.h"

#include "data/store/DataManager.h"
#include "engine/text/deviceTime.h"
#include "rules/GuildCommon.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/war.h"
#include "wire/master/war.h"

#include <algorithm>

using engine::TimeSpan;

List<ExpeditionData> NationWarCommon::getRuninngExpeditionDatas() {
  List<ExpeditionData> running;
  // A finished expedition stays in the list until its report is read: finish 1 with warReportRead
  // 0 is kept, finish 1 with warReportRead 1 is dropped. One with another finish is kept whatever
  // warReportRead says.
  for (const auto& expedition : DataManager::instance()->GetExpeditionDataList())
    if (expedition->finish != 1 || expedition->warReportRead == 0) running.push_back(expedition);
  return running;
}

int64_t NationWarCommon::getNowWarStageListExpiredTime(int32_t stageType) {
  const auto stage = DataManager::instance()->GetWarStageList().first(&WarStage::ID, stageType);
  return stage ? stage->expiredTime : 0;
}

int32_t NationWarCommon::getMyCountry() {
  const auto push = DataManager::instance()->warParticipantList();
  return push ? push->country : 0;
}

bool NationWarCommon::NationSelectable() {
  if (GuildCommon::IsInGuild() && !GuildCommon::isOfficer()) return false;
  return getMyCountry() == 0;
}

bool NationWarCommon::isAbleToSelectStrongHold() {
  if (GuildCommon::getMyGuildStatus() && !GuildCommon::isOfficer()) return false;
  // The range includes thirdStrongHoldWarrior, so holding that booking does not bar him from
  // choosing another session.
  const int32_t type = getNowSelectWarriorType();
  return type >= none && type <= thirdStrongHoldWarrior && getNowWarStageListStatus(StrongHoldApplyType) != 0;
}

Ptr<WarLocalDS> NationWarCommon::getFontEndDS() {
  const auto store = DataManager::instance();
  const auto world = store->warWorldInfo();
  if (!world) return nullptr;
  // The first front region in the world's list wins; a region without a row in the table is passed
  // over.
  for (int32_t region : world->warRegionList) {
    const auto row = store->GetWarLocalDSDSList().first(&WarLocalDS::ID, region);
    if (row && row->WarType == static_cast<int32_t>(WarType::FontEnd)) return row;
  }
  return nullptr;
}

// The sessions are given in minutes of a day that begins at 00:00 in the servers' time zone, UTC+8.
engine::DateTime NationWarCommon::getTime2StrongHoldEvent(int32_t warriorType) {
  const auto store = DataManager::instance();
  if (!store->DataPatched()) return engine::localNow();
  const auto sessions = store->strongholdSessionList();
  if (sessions.empty()) return DataManager::CurrentDateTime();
  const size_t session = warriorType == thirdStrongHoldWarrior    ? 2
                         : warriorType == secondStrongHoldWarrior ? 1
                                                                  : 0;
  const int32_t minutes = (*sessions)[std::min(session, sessions.size() - 1)];
  // Midnight less 8 hours is the servers' midnight in UTC. With 1200 minutes: 16:00 UTC of the day
  // before, plus 20 hours, is 12:00 UTC, which is 20:00 at UTC+8.
  const auto start = engine::toLocal(engine::localNow().date() - TimeSpan(8, 0, 0)) +
                     TimeSpan(0, minutes, 0) + DataManager::serverTimeOffset();
  // A start that has passed today stands for the same time tomorrow.
  return start < DataManager::CurrentDateTime() ? start + TimeSpan(24, 0, 0) : start;
}
