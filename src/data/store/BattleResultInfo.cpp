#include "data/store/BattleResultInfo.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/battle/battle.h"
#include "wire/master/pilots.h"
#include "wire/master/quests.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"

BattleDropItem::BattleDropItem(const DropItem& item)
    : type(item.dropItemType), id(item.dropItemID), count(item.dropCount), isNew(item.newFound) {}

BattleResultInfo::BattleResultInfo(const ResponseEndQuest& src) : newHistory(src.questHistroy) {
  auto store = DataManager::instance();
  oldHistory = store->GetQuestHistoryList().first(&QuestHistory::questID, newHistory->questID);
  isFirstClear = !oldHistory;
  if (src.questType == Common::QuestType::Pilot) {
    pilotQuestData = store->GetPilotQuestDataList().first(&PilotQuestDSData::ID, newHistory->questID);
    if (pilotQuestData) questName = pilotQuestData->Name;
  } else {
    readQuest();
  }
  endStoryID = src.end_story_ID;
  readHelper(src.helperID);

  auto account = store->accountData();
  earnAccountExp = src.accountExp;
  earnAccountMoney = src.money;
  origAccountLv = account->LV;
  origAccountExp = account->EXP;
  origAccountMoney = account->Money;

  readPilots(src);
  for (const auto& item : src.dropItemList) dropItemList.emplace_back(*item);
}

void BattleResultInfo::readQuest() {
  questData = DataManager::instance()->GetQuestDataList().first(&QuestDSData::ID, newHistory->questID);
  curRewardFlag = newHistory->rewardFlag;
  if (oldHistory) lastRewardFlag = oldHistory->rewardFlag;
  if (!questData) return;
  questName = questData->Name;
  if (curRewardFlag <= 1 || curRewardFlag == lastRewardFlag) return;
  hasBonus = questData->BonusRewardType != 0 && questData->BounsRewardValue != 0 &&
             lastRewardFlag < ALL_COMPLETE_REWARD_FLAG;
  hasSpecial = questData->SpecialRewardType != 0 && questData->SpecialRewardValue != 0 &&
               lastRewardFlag < ALL_COMPLETE_SPECIAL_FLAG;
}

void BattleResultInfo::readHelper(int64_t helper) {
  auto relation = DataManager::instance()->GetFriendList().first(
      [&](const FriendRecord& row) { return row.target_id == helper || row.ownerID == helper; });
  if (!relation) helperID = helper;
}

void BattleResultInfo::readPilots(const ResponseEndQuest& src) {
  auto owned = DataManager::instance()->GetPilotInsList();
  for (int64_t uid : src.pilotUIDList) {
    auto pilot = owned.first(&PilotInstance::UID, uid);
    if (!pilot) {
      Debug::Log(std::to_string(uid) + " pilot instance not found !!");
      continue;
    }
    bool isLeader = uid == src.leaderPilotUID, isMvp = uid == src.mvpUnitPilotUID;
    pilotUIDList.push_back(uid);
    origPilotLvList.push_back(pilot->LV);
    origPilotExpList.push_back(pilot->EXP);
    earnExpList.push_back(src.pilotExp + (isLeader ? src.leaderExpBonus : 0) + (isMvp ? src.mvpExpBonus : 0));
    mvpFlags.push_back(isMvp);
  }
  // Somebody is always shown as the most valuable one.
  if (!mvpFlags.empty() && std::find(mvpFlags.begin(), mvpFlags.end(), true) == mvpFlags.end())
    mvpFlags[0] = true;
}
