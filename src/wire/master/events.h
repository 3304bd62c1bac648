// Design tables of event chapters, their bosses, rewards and bonuses.
#pragma once

#include "wire/record.h"

// An event.
struct EventChapterDS {
  int32_t ID{};           // chapter id
  int32_t chapterType{};  // StrongEnemyCommon::EventChapterType; only LV (raids) and COLLECTION have pages
  Text chapterName{};     // title of the chapter's button in the quest hub's Event tab
  int64_t startTime{};    // start of the running window, Unix seconds
  int64_t endTime{};      // end of the running window, Unix seconds
  int64_t battleStartTime{};  // start of the battle window, Unix seconds
  int64_t battleEndTime{};    // end of the battle window, Unix seconds; the end story plays once after it
  Text startStoryID{};        // story played the first time the player opens the chapter
  Text endStoryID{};          // story played once after the battle window has closed
  Text chapterPicID{};        // icon of the chapter's button in the quest hub, from the bundle "MissionIcon"
  Text titlePicID{};          // banner image of the chapter page, fetched as an event banner
  Text description{};         // not shown; the local copy notes here that the end story was played
  int32_t chargeshopID{};     // draw entry (ChargeShopDS.ID), whose item the page shows; 0 none
  int64_t update_time{};      // change stamp
};
RECORD(EventChapterDS, ID, chapterType, chapterName, startTime, endTime, battleStartTime, battleEndTime,
       startStoryID, endStoryID, chapterPicID, titlePicID, description, chargeshopID, update_time)

// A boss of an event.
struct EventBossDS {
  int32_t ID{};                    // boss id
  int32_t eventID{};               // the chapter (EventChapterDS.ID)
  int32_t bossType{};              // StrongEnemyCommon::EventBossType; only WEAK and STRONG can be shared
  Text bossName{};                 // boss name in the boss list, the help list and the result page
  int32_t costAP{};                // action points that starting the boss costs; shown in the boss list
  int32_t costBP{};                // battle points that an attack on the boss costs
  int32_t NPCID{};                 // not read
  int32_t keyEnemy{};              // boss (EventBossDS.ID) whose defeat unlocks this boss; 0 none
  int32_t KeyItemID{};             // key item: a stack item (ItemDSData.ID) needed to start the boss
  int32_t keyItemCount{};          // key item: count needed; 0 means the key item is not checked
  int32_t maxPlayer{};             // most players who can fight one shared boss
  int32_t timeUp{};                // life time of an instance of the boss, in minutes
  int32_t battleID{};              // not read
  int32_t startPoint{};            // not read
  int32_t upPoint{};               // not read
  int32_t ownerReward01Type{};     // not read
  int32_t ownerReward01ID{};       // not read
  int32_t ownerReward01Count{};    // not read
  int32_t ownerReward02Type{};     // not read
  int32_t ownerReward02ID{};       // not read
  int32_t ownerReward02Count{};    // not read
  int32_t ownerReward02Chance{};   // not read
  int32_t helperReward01Type{};    // not read
  int32_t helperReward01ID{};      // not read
  int32_t helperReward01Count{};   // not read
  int32_t helperReward01Chance{};  // not read
  int32_t helperReward02Type{};    // not read
  int32_t helperReward02ID{};      // not read
  int32_t helperReward02Count{};   // not read
  int32_t helperReward02Chance{};  // not read
  int32_t helperReward03Type{};    // not read
  int32_t helperReward03ID{};      // not read
  int32_t helperReward03Count{};   // not read
  int32_t helperReward03Chance{};  // not read
  Text startStoryID{};             // not read
  Text endStoryID{};               // not read
  int32_t iconType{};              // GiftRelatedStaticFunc::GiftType whose icon the lists show
  int32_t iconID{};                // icon of the boss: the id within that kind
  Text description{};              // text of the boss details
  int64_t update_time{};           // change stamp
  int32_t keyEnemyLevel{};         // level of the key boss that unlocks this boss
  int32_t MVPReward01Type{};       // not read
  int32_t MVPReward01ID{};         // not read
  int32_t MVPReward01Count{};      // not read
  int32_t MVPReward01Rate{};       // not read
};
RECORD(EventBossDS, ID, eventID, bossType, bossName, costAP, costBP, NPCID, keyEnemy, KeyItemID, keyItemCount,
       maxPlayer, timeUp, battleID, startPoint, upPoint, ownerReward01Type, ownerReward01ID,
       ownerReward01Count, ownerReward02Type, ownerReward02ID, ownerReward02Count, ownerReward02Chance,
       helperReward01Type, helperReward01ID, helperReward01Count, helperReward01Chance, helperReward02Type,
       helperReward02ID, helperReward02Count, helperReward02Chance, helperReward03Type, helperReward03ID,
       helperReward03Count, helperReward03Chance, startStoryID, endStoryID, iconType, iconID, description,
       update_time, keyEnemyLevel, MVPReward01Type, MVPReward01ID, MVPReward01Count, MVPReward01Rate)

// A reward that an event gives at some point.
struct EventReward {
  int64_t UID{};          // row id; the newest first within a rank bracket
  int32_t EventID{};      // event kind
  Text Name{};            // not read
  int32_t CondType{};     // condition kind (NationWarCommon::EventRewardCondType)
  int32_t CondValue{};    // threshold: the last rank of a bracket, a point total, or a boss level
  int32_t RewardType{};   // reward kind (GiftRelatedStaticFunc::GiftType)
  int32_t RewardID{};     // reward id within its kind
  int32_t RewardValue{};  // reward count
  Text Content{};         // not read
  Text Description{};
  int64_t update_time{};  // change stamp
};
RECORD(EventReward, UID, EventID, Name, CondType, CondValue, RewardType, RewardID, RewardValue, Content,
       Description, update_time)

// A status that an event gives to some units.
struct EventStatusDS {
  int32_t ID{};           // not read
  int32_t eventID{};      // not read
  int32_t targetType{};   // not read
  int32_t targetID{};     // not read
  int32_t statusID{};     // not read
  int64_t update_time{};  // change stamp
};
RECORD(EventStatusDS, ID, eventID, targetType, targetID, statusID, update_time)
