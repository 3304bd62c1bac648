/*
 * Tells whether a team, or the normal team a robot belongs to, is away, and on what. The first
 * match decides: stronghold, then nation war expedition, then ordinary expedition.
 */
#include "teams/GroupCommon.h"

#include "data/store/DataManager.h"
#include "war/nation/ExpeditionCommon.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/stronghold.h"
#include "wire/player/teams.h"

using WarInUseStatus = NationWarCommon::WarInUseStatus;

WarInUseStatus GroupCommon::isInExpeditionOrSHProcessing_TS(const Ptr<TeamSlot>& Ts) {
  // A robot in no normal team arrives here as a null slot from the lookup below, and so counts as
  // free.
  if (!Ts) return WarInUseStatus::None;
  const int32_t team = Ts->teamNumber;
  const auto store = DataManager::instance();
  if (store->strongholdTeamDataList().first(&StrongholdTeamData::teamslot, team))
    return WarInUseStatus::StrongHold;
  for (const auto& expedition : NationWarCommon::getRuninngExpeditionDatas())
    if (expedition->teamslotNumber == team) return WarInUseStatus::Expedition;
  return ExpeditionCommon::isTeamExpedtioning(team) ? WarInUseStatus::NormalExpedition : WarInUseStatus::None;
}

WarInUseStatus GroupCommon::isInExpeditionOrSHProcessing(int64_t selectUnitID) {
  constexpr int32_t firstSpecialTeam = 5;
  // Team 4 still passes this test, team 5 does not.
  return isInExpeditionOrSHProcessing_TS(DataManager::instance()->GetTeamSlotList().first(
      [=](const auto& slot) { return slot.robotID == selectUnitID && slot.teamNumber < firstSpecialTeam; }));
}
