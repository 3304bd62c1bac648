/*
 * Derives a second set of tables from the master tables: what each recipe holds, at which turns
 * the places of a battle come in, and in which chapters an item drops. A lookup over encounters,
 * rewards and battles is built first, and the loops over recipes, quests and event bosses join
 * their rows through it. The hashes come last, because they cover the filled lists.
 */
#include "devserver/World.h"
#include "engine/crypto/digest.h"
#include "engine/fields/RecordType.h"
#include "wire/battle/battle.h"
#include "wire/codec.h"
#include "wire/master/battles.h"
#include "wire/master/events.h"
#include "wire/master/quests.h"
#include "wire/master/workshop.h"

#include <map>
#include <set>

namespace devserver {
namespace {

enum GiftType : int16_t { part = 1, weapon = 3 };

// A recipe's boxes: a weapon, or one part for each place of a robot.
PartsCreateInfo sureItems(const PartCreateDS& recipe) {
  PartsCreateInfo info{.ID = recipe.ID};
  const int32_t boxes[] = {recipe.BoxID01, recipe.BoxID02, recipe.BoxID03, recipe.BoxID04, recipe.BoxID05};
  // Taken by reference so that the address tells the first box, the weapon, from the four for
  // parts. Empty boxes stay in with count 0 to keep the positions: 0, 7, 0, 0, 0 gives the counts
  // 0, 1, 0, 0, 0.
  for (const int32_t& box : boxes)
    info.MustGetItems.push_back(make<DropItem>(
        {.dropItemID = box, .dropItemType = &box == boxes ? weapon : part, .dropCount = box ? 1 : 0}));
  return info;
}

// Holds plain pointers into the tables and battles it was built from, so it must not outlive them.
// Lookups use at(), which throws when a quest or boss names a row that does not exist.
class BattleRows {
 public:
  BattleRows(const DSStuff& tables, const Battles& battles) {
    // Keyed by the ID as text, since a battle names its encounter by a string.
    for (const auto& encounter : battles.encounters)
      encounters_[std::to_string(encounter->ID)] = encounter.get();
    for (const auto& reward : tables.RewardLvDSList) rewards_[reward->ID] = reward.get();
    for (const auto& battle : tables.battleDetailDSList) battles_[battle->ID] = battle.get();
  }

  std::vector<int32_t> turnsOf(int32_t battle) const {
    std::vector<int32_t> turns;
    for (const Ptr<StartPlace>& place : encounters_.at(battles_.at(battle)->EnemyAndBGID)->places)
      turns.push_back(place->turn);
    return turns;
  }

  std::set<int32_t> dropsOf(int32_t battle) const {
    const RewardLvDSData& row = *rewards_.at(battles_.at(battle)->RewardAndLVID);
    std::set<int32_t> items{row.groupReward01, row.groupReward02, row.groupReward03,
                            row.groupReward04, row.groupReward05, row.groupReward06};
    // 0 marks an unused group, and the set merges repeated ones: 5, 5, 9, 0, 0, 0 leaves 5 and 9.
    items.erase(0);
    return items;
  }

 private:
  std::map<std::string, const Encounter*, std::less<>> encounters_;
  std::map<int32_t, const RewardLvDSData*> rewards_;
  std::map<int32_t, const BattleDetailDS*> battles_;
};

}  // namespace

PostDSData derivePostData(const DSStuff& tables, const Battles& battles) {
  PostDSData data;
  const BattleRows rows(tables, battles);
  for (const auto& recipe : tables.partCreateList) data.partsCreateInfos.push_back(make(sureItems(*recipe)));
  // Ordered containers, so the derived list and its hash do not depend on the order of the quests.
  std::map<int32_t, std::set<int32_t>> chaptersOfItem;
  for (const auto& quest : tables.QuestDSList) {
    data.questExtraInfos.push_back(make<QuestExtraInfo>({quest->ID, rows.turnsOf(quest->BattleID01)}));
    for (const int32_t item : rows.dropsOf(quest->BattleID01)) chaptersOfItem[item].insert(quest->ChapterID);
  }
  for (const auto& boss : tables.eventBossList)
    data.eventBossExtraInfos.push_back(make<EventBossExtraInfo>({boss->ID, rows.turnsOf(boss->battleID)}));
  for (const auto& [item, chapters] : chaptersOfItem)
    data.itemExtraInfos.push_back(make<ItemExtraInfo>({item, {chapters.begin(), chapters.end()}}));

  std::string joined;
  for (const engine::Field& list : engine::recordType<PostDSData>().fields) {
    if (!list.isList || list.kind != engine::Kind::record) continue;
    PostDSData alone;
    // One list is copied into an otherwise empty record, so its hash changes only with that list.
    list.in<engine::Handles>(&alone) = list.in<engine::Handles>(&data);
    data.hashListID.emplace_back(list.name);
    joined += data.hashList.emplace_back(engine::md5(encode(alone)));
  }
  data.BigHash = engine::md5(joined);
  return data;
}

}  // namespace devserver
