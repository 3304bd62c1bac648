// What the client is told beyond the design tables: where quests leave room for the player, and what drops
// where.
#pragma once

#include "wire/record.h"

struct DropItem;

// Compares the client's hashes with the server's: first the one over all tables, then one for each table.
struct RequestGetPostDS {
  Bytes bigHash{};                 // with action 0; empty when a cached table failed to load
  std::vector<Text> hashListID{};  // with action 1: the tables held
  std::vector<Bytes> hashList{};   // with action 1: their hashes, by position
  int32_t action{};                // PostDSCommon::Action
};
RECORD(RequestGetPostDS, bigHash, hashListID, hashList, action)

// What a recipe is sure to give.
struct PartsCreateInfo {
  int32_t ID{};                   // the recipe
  List<DropItem> MustGetItems{};  // sure results: 0 weapons, 1 to 4 body, lower body, arms, backpack
};
RECORD(PartsCreateInfo, ID, MustGetItems)

// In which turn each place of the sortie enters a quest.
struct QuestExtraInfo {
  int32_t ID{};                            // the quest: QuestDSData.ID
  std::vector<int32_t> UnitAppearTurns{};  // by place of the sortie: turn of arrival, below 0 unused
};
RECORD(QuestExtraInfo, ID, UnitAppearTurns)

// In which turn each place of the sortie enters a fight against a boss.
struct EventBossExtraInfo {
  int32_t ID{};  // the event boss: EventBossDS.ID
  std::vector<int32_t> UnitAppearTurns{};
};
RECORD(EventBossExtraInfo, ID, UnitAppearTurns)

// Where an item drops.
struct ItemExtraInfo {
  int32_t ID{};                           // the item: ItemDSData.ID
  std::vector<int32_t> DropChapterIDS{};  // the quest chapters in which the item drops: QuestChapterDSData.ID
};
RECORD(ItemExtraInfo, ID, DropChapterIDS)

// Tables with their hashes.
struct PostDSData {
  List<PartsCreateInfo> partsCreateInfos{};  // content field
  std::vector<Text> hashListID{};            // tables that have a hash; in a reply, those that it carries
  std::vector<Bytes> hashList{};             // their hashes
  Bytes BigHash{};                           // hash over all of them
  List<QuestExtraInfo> questExtraInfos{};    // content field: sortie positions of quests, one row per quest
  List<EventBossExtraInfo>
      eventBossExtraInfos{};             // content field: sortie positions of event bosses, one row per boss
  List<ItemExtraInfo> itemExtraInfos{};  // content field: drop chapters of items, one row per item
};
RECORD(PostDSData, partsCreateInfos, hashListID, hashList, BigHash, questExtraInfos, eventBossExtraInfos,
       itemExtraInfos)

// Whether something differs, and the tables that do.
struct ResponseGetPostDS {
  int32_t DiffFlag{};         // PostDSCommon::DiffFlag
  Ptr<PostDSData> PDSData{};  // the changed tables with their hashes and the new big hash
};
RECORD(ResponseGetPostDS, DiffFlag, PDSData)
