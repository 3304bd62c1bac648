// Design tables of how a battle is set up, and the map it is fought on.
#pragma once

#include "wire/record.h"

// How a battle is set up.
struct BattleDetailDS {
  int32_t ID{};             // set-up id
  Text EnemyAndBGID{};      // not read: a battle's start data carry its enemies and map
  int32_t RewardAndLVID{};  // RewardLvDSData row whose group 6 gives the levels of the quest's own helper
  int32_t WinCondition{};   // a Common::WinCondition
  int32_t LoseCondition{};  // a Common::LoseCondition
  int32_t MaxRound{};       // turn limit in the texts of the quest details; in battle the start data's counts
  Text BGM{};               // not read: the start data name the music
  Text Description{};       // not read
  int64_t update_time{};    // change stamp
  int32_t ContinueConsent{};  // not read: the start data tell it
  int32_t SkillID{};          // environment skill of the battle (SkillDSData.ID); 0 none
};
RECORD(BattleDetailDS, ID, EnemyAndBGID, RewardAndLVID, WinCondition, LoseCondition, MaxRound, BGM,
       Description, update_time, ContinueConsent, SkillID)

// The map of a battle; it comes with the battle.
struct BattleBGDS {
  int32_t ID{};           // not read
  Text Name{};            // not read
  Text LandformDetail{};  // the map as JSON
  int64_t update_time{};  // not read
};
RECORD(BattleBGDS, ID, Name, LandformDetail, update_time)
