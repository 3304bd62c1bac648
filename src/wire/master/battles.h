// Message records.
#pragma once

#include "wire/record.h"

struct BattleDetailDS {
  int32_t ID{};  // set-up id
  Text EnemyAndBGID{};
  int32_t RewardAndLVID{};
  int32_t WinCondition{};   // win condition code
  int32_t LoseCondition{};  // lose condition code
  int32_t MaxRound{};       // turn limit quoted by the condition texts of the quest details
  Text BGM{};
  Text Description{};
  int64_t update_time{};  // change stamp
  int32_t ContinueConsent{};
  int32_t SkillID{};  // environment skill of the battle (SkillDSData.ID); 0 none
};
RECORD(BattleDetailDS, ID, EnemyAndBGID, RewardAndLVID, WinCondition, LoseCondition, MaxRound, BGM,
       Description, update_time, ContinueConsent, SkillID)

struct BattleBGDS {
  int32_t ID{};           // map id
  Text Name{};            // map name
  Text LandformDetail{};  // the map definition as a JSON object
  int64_t update_time{};  // change stamp
};
RECORD(BattleBGDS, ID, Name, LandformDetail, update_time)
