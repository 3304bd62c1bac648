#include "war/nation/NationWarCommon.h"

#include "data/store/DataManager.h"
#include "wire/battle/expeditions.h"

List<ExpeditionData> NationWarCommon::getRuninngExpeditionDatas() {
  List<ExpeditionData> running;
  for (const auto& expedition : DataManager::instance()->GetExpeditionDataList())
    if (expedition->finish != 1 || expedition->warReportRead == 0) running.push_back(expedition);
  return running;
}
