// The expeditions of the nation war, as the screens tell of them. Which words and which reward an expedition
// has depends on the player's nation, and on whether that attacks the back zone or defends it.
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "engine/text/deviceTime.h"
#include "rules/war/NationWarCommon.h"
#include "wire/battle/expeditions.h"
#include "wire/master/expeditions.h"

using engine::DateTime;

namespace {

// Pointers to members, so that a caller can name the columns before it is known whether the row
// exists or which side the nation is on. The attacking text comes first; the order matters, as the
// callers fill it by position.
struct Words {
  Text WarExpedition::*attack, WarExpedition::*defense;
};

// Two choices in turn: the nation picks the pair of columns, then the state of the back zone picks
// one of the two. A zone that is neither attacked nor defended, such as one with no owner, gives
// an empty text.
std::string choose(const Ptr<WarExpedition>& row, int32_t country, Words ofPKU, Words ofUSH) {
  using Status = NationWarCommon::AreaStatus;
  if (!row || (country != NationWarCommon::PKU && country != NationWarCommon::USH)) return "";
  const Words words = country == NationWarCommon::PKU ? ofPKU : ofUSH;
  const Status status = NationWarCommon::getAreaADStatus(NationWarCommon::getBackEndLocalID());
  return status == Status::Attack    ? (*row).*words.attack
         : status == Status::Defense ? (*row).*words.defense
                                     : "";
}

bool isRunning(const ExpeditionData& expedition) {
  // A finished expedition still counts until its report is read, so its prize stays within reach
  // of the screens.
  return expedition.finish != 1 || expedition.warReportRead == 0;
}

}  // namespace

List<ExpeditionData> NationWarCommon::getRuninngExpeditionDatas() {
  List<ExpeditionData> running;
  for (const auto& expedition : DataManager::instance()->GetExpeditionDataList())
    if (isRunning(*expedition)) running.push_back(expedition);
  return running;
}

Ptr<ExpeditionData> NationWarCommon::getRuninngExpeditionData(const WarExpedition& row) {
  // Uses the same test as the list above, so an expedition found here is also in that list. With
  // several for one row, the first stored is taken.
  return DataManager::instance()->GetExpeditionDataList().first([&](const ExpeditionData& expedition) {
    return expedition.expeditionID == row.ID && isRunning(expedition);
  });
}

List<WarExpedition> NationWarCommon::getExpeditionDsByGroupID(int32_t group) {
  List<WarExpedition> difficulties;
  for (const auto& row : DataManager::instance()->GetWarExpeditionDSList())
    if (row->groupID == group && canDoThisExpedition(row)) difficulties.push_back(row);
  return difficulties;
}

bool NationWarCommon::canDoThisExpedition(const Ptr<WarExpedition>& row) {
  if (!row || row->status != 1) return false;
  const DateTime now = ServerClock::utcNow();
  // Both ends belong to the period, and the server's clock decides, not the device's.
  return ServerClock::instant(row->Starttime) <= now && now <= ServerClock::instant(row->Endtime);
}

bool NationWarCommon::isAllExpeditionResultCached(const std::vector<int64_t>& expeditions,
                                                  int32_t acceptLost) {
  const auto results = DataManager::instance()->GetExpeditionResult();
  for (const int64_t expedition : expeditions)
    if (!results->find(expedition) && --acceptLost < 0) return false;
  // By now acceptLost holds what is left of the allowance, not how many were lost: 2 allowed and 1
  // missing logs 1.
  Debug::Log("all prize result:", list2String(expeditions), ",lost:", acceptLost);
  return true;
}

std::string NationWarCommon::list2String(const std::vector<int64_t>& list) {
  std::string text;
  // The comma goes before an item and is left out while the text is still empty, so 1 and 2 give
  // "1,2" and an empty list gives "[]".
  for (const int64_t item : list) text += (text.empty() ? "" : ",") + std::to_string(item);
  return "[" + text + "]";
}

Ptr<WarExpedition> NationWarCommon::getDS(const ExpeditionData& expedition) {
  return DataManager::instance()->GetWarExpeditionDSList().first(&WarExpedition::ID, expedition.expeditionID);
}

std::string NationWarCommon::getExpeditionName(const Ptr<WarExpedition>& row, int32_t country) {
  using Row = WarExpedition;
  return choose(row, country, {&Row::PKUAtkName, &Row::PKUDefName}, {&Row::USHAtkName, &Row::USHDefName});
}

std::string NationWarCommon::getExpeditionDescription(const Ptr<WarExpedition>& row) {
  using Row = WarExpedition;
  return choose(row, getMyCountry(), {&Row::PKUATTDescription, &Row::PKUDEFDescription},
                {&Row::USHATTDescription, &Row::USHDEFDescription});
}

Vector3L NationWarCommon::getExpeditionReward(const Ptr<WarExpedition>& row) {
  const int32_t country = getMyCountry();
  // Nation 0 has to leave here, because everything past the PKU case is taken for USH.
  if (!row || country == 0) return {};
  if (country == PKU) return {row->PKURewardType, row->PKURewardID, row->PKURewardValue};
  return {row->USHRewardType, row->USHRewardID, row->USHRewardValue};
}

// An expedition that is null or has no row is given the present moment, so a countdown to it has
// nothing left to run.
DateTime NationWarCommon::getExpeditionFinishTime(const Ptr<ExpeditionData>& expedition) {
  const auto row = expedition ? getDS(*expedition) : nullptr;
  if (!row) return engine::localNow();
  // fulfillTime is in minutes and applies to each pending fight: 10 minutes with 3 pending puts
  // the end 30 minutes after the stored finish time.
  return DataManager::getToTime(expedition->finishTime) +
         engine::TimeSpan(0, row->fulfillTime * expedition->pendingPVPCount, 0);
}
