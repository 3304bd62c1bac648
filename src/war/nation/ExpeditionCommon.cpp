#include "war/nation/ExpeditionCommon.h"

#include "data/store/DataManager.h"
#include "wire/battle/expeditions.h"

bool ExpeditionCommon::isTeamExpedtioning(int32_t teamNumber) {
  return DataManager::instance()->GetNormalExpeditionDataList().first(
             [=](const auto& row) { return row.TeamID == teamNumber && row.Status == 1; }) != nullptr;
}
