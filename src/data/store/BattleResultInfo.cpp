/*
 * Builds the result summary from the server's reply, the master data and the player's state from
 * before the end. The constructor finds the old and the new history row first, since the reward
 * flags are read from them; helper, pilots and drops follow. An account must be held by then,
 * because its level, experience and money are the starting values.
 */
#include "data/store/BattleResultInfo.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "data/store/BeforeQuestEnd.h"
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
  const auto store = DataManager::instance();
  const auto before = BeforeQuestEnd::get();
  const auto played = std::ranges::find_if(
      before.quests, [&](const auto& row) { return row->questID == newHistory->questID; });
  if (played != before.quests.end()) oldHistory = *played;
  isFirstClear = !oldHistory;
  // A pilot's quest takes its name from its own table; both reward flags stay 0 and no reward page
  // is due.
  if (src.questType == Common::QuestType::Pilot) {
    pilotQuestData = store->GetPilotQuestDataList().first(&PilotQuestDSData::ID, newHistory->questID);
    if (pilotQuestData) questName = pilotQuestData->Name;
  } else {
    readQuest();
  }
  endStoryID = src.end_story_ID;
  readHelper(src.helperID);

  earnAccountExp = src.accountExp;
  earnAccountMoney = src.money;
  origAccountLv = before.account->LV;
  origAccountExp = before.account->EXP;
  origAccountMoney = before.account->Money;

  readPilots(src, before.pilots);
  for (const auto& item : src.dropItemList) dropItemList.emplace_back(*item);
}

void BattleResultInfo::readQuest() {
  questData = DataManager::instance()->GetQuestDataList().first(&QuestDSData::ID, newHistory->questID);
  curRewardFlag = newHistory->rewardFlag;
  if (oldHistory) lastRewardFlag = oldHistory->rewardFlag;
  if (!questData) return;
  questName = questData->Name;
  // Flags 0 and 1 meet no bonus goal, and an unchanged flag brings nothing new. Below, only the
  // old flag is held against the limits: with both rewards defined, 1 to 3 sets both pages, 15 to
  // 31 only the special one, as 15 is not below 15.
  if (curRewardFlag <= 1 || curRewardFlag == lastRewardFlag) return;
  hasBonus = questData->BonusRewardType != 0 && questData->BounsRewardValue != 0 &&
             lastRewardFlag < ALL_COMPLETE_REWARD_FLAG;
  hasSpecial = questData->SpecialRewardType != 0 && questData->SpecialRewardValue != 0 &&
               lastRewardFlag < ALL_COMPLETE_SPECIAL_FLAG;
}

void BattleResultInfo::readHelper(int64_t helper) {
  // A row that names the helper on either side counts as friendship, and helperID then stays 0.
  auto relation = DataManager::instance()->GetFriendList().first(
      [&](const FriendRecord& row) { return row.target_id == helper || row.ownerID == helper; });
  if (!relation) helperID = helper;
}

void BattleResultInfo::readPilots(const ResponseEndQuest& src, const List<PilotInstance>& owned) {
  for (int64_t uid : src.pilotUIDList) {
    const auto found = std::ranges::find_if(owned, [=](const auto& row) { return row->UID == uid; });
    if (found == owned.end()) {
      Debug::Log(std::to_string(uid) + " pilot instance not found !!");
      // Skips the pilot in every list, so that one index means the same pilot in all of them.
      continue;
    }
    const auto& pilot = *found;
    bool isLeader = uid == src.leaderPilotUID, isMvp = uid == src.mvpUnitPilotUID;
    pilotUIDList.push_back(uid);
    origPilotLvList.push_back(pilot->LV);
    origPilotExpList.push_back(pilot->EXP);
    // Bonuses add up: with 100 for all, 20 for the leader and 30 for the best, a pilot who is both
    // earns 150. The fallback below marks a pilot but adds no bonus.
    earnExpList.push_back(src.pilotExp + (isLeader ? src.leaderExpBonus : 0) + (isMvp ? src.mvpExpBonus : 0));
    mvpFlags.push_back(isMvp);
  }
  // Somebody is always shown as the most valuable one.
  if (!mvpFlags.empty() && std::find(mvpFlags.begin(), mvpFlags.end(), true) == mvpFlags.end())
    mvpFlags[0] = true;
}
