// The summary of one finished quest battle: all that the result screens know of it.
//
// It is made from the reply that ends the quest. What it calls "orig" is the state before that, from which
// the screens count up.
#pragma once

#include "core/prelude.h"

#include <string>
#include <vector>

struct DropItem;
struct PilotInstance;
struct PilotQuestDSData;
struct QuestDSData;
struct QuestHistory;
struct ResponseEndQuest;

struct BattleDropItem {
  explicit BattleDropItem(const DropItem& item);

  int32_t type;  // a reward kind
  int32_t id;
  int32_t count;
  bool isNew;
};

class BattleResultInfo {
 public:
  // From these values of the reward flag on, all goals are met, and the special one too. Any value but 0
  // means that the quest has been cleared; bits 1 to 3 stand for its bonus goals.
  static constexpr int32_t ALL_COMPLETE_REWARD_FLAG = 15, ALL_COMPLETE_SPECIAL_FLAG = 31;

  explicit BattleResultInfo(const ResponseEndQuest& src);

  Ptr<QuestDSData> questData;  // null for a pilot's quest, which has the next one
  Ptr<PilotQuestDSData> pilotQuestData;
  Ptr<QuestHistory> oldHistory, newHistory;  // the old one is null after the first clear
  std::string questName;

  int32_t earnAccountExp, earnAccountMoney;
  int32_t origAccountLv, origAccountExp, origAccountMoney;

  // One entry in each for every pilot that took part.
  std::vector<int64_t> pilotUIDList;
  std::vector<int32_t> origPilotLvList, origPilotExpList, earnExpList;
  std::vector<bool> mvpFlags;

  std::vector<BattleDropItem> dropItemList;
  bool hasBonus = false, hasSpecial = false;  // a reward page is due
  int32_t lastRewardFlag = 0, curRewardFlag = 0;
  bool isFirstClear;
  std::string endStoryID;  // empty or "0" for none
  int64_t helperID = 0;    // a helper who is not a friend yet

 private:
  void readQuest();
  void readHelper(int64_t helper);
  void readPilots(const ResponseEndQuest& src, const List<PilotInstance>& owned);
};
