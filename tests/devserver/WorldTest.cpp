/*
 * Checks that the world's data files are complete and agree with each other, and that World sends
 * a client only the tables that changed. The checks of references find tables and fields by name
 * through the record types, so one loop can walk tables of different types: a row travels as a
 * bare pointer together with its record type, and a field is read from it by name. From these
 * readings come sets of ids, against which lists of references are held. Tests that need a world
 * load their own, so a change made in one does not reach another.
 */
#include "core/enumerations.h"
#include "devserver/World.h"
#include "devserver/rewards.h"
#include "engine/fields/RecordType.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "tests/devserver/fixture.h"
#include "wire/master/enemies.h"
#include "wire/master/quests.h"
#include "wire/master/shop.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/session.h"

#include <gmock/gmock.h>
#include <set>

namespace devserver {
namespace {

using engine::Field;
using engine::Kind;

// Calls visit(table, row) for each row of the table.
template <class F>
void eachRow(const DSStuff& tables, std::string_view name, F&& visit) {
  // Takes the list out of tables by its field, then hands out each row's address with the type
  // that explains it. A failed ASSERT leaves this function only: the caller goes on without having
  // seen a row, though the test is marked as failed.
  const Field* table = engine::recordType<DSStuff>().field(name);
  ASSERT_TRUE(table) << name;
  const auto& rows = table->in<engine::Handles>(&tables);
  for (size_t i = 0; i < rows.size(); ++i) visit(table->record(), rows.row(i).address());
}

// Reads an id whether the table keeps it as a number or as text. Empty text counts as 0, which the
// callers take for no reference; text that does not begin with a number makes stoll throw. Fields
// of other kinds must not be named, since whatever is no integer is read as Text.
int64_t number(const engine::RecordType& type, std::string_view name, const void* row) {
  const Field* field = type.field(name);
  // ASSERT_TRUE works only in functions that return nothing. The exception fails the test too, and
  // tells which name is wrong.
  if (!field) throw std::invalid_argument(std::string(type.name) + " has no " + std::string(name));
  if (field->kind == Kind::int64) return field->in<int64_t>(row);
  if (field->kind == Kind::int32) return field->in<int32_t>(row);
  const std::string& text = field->in<Text>(row);
  return text.empty() ? 0 : std::stoll(text);
}

// Relies on the id being the first field of the record type. An id that occurs twice is kept once,
// so duplicates do not show here.
std::set<int64_t> idsOf(const DSStuff& tables, std::string_view table) {
  std::set<int64_t> ids;
  eachRow(tables, table, [&](const engine::RecordType& type, const void* row) {
    ids.insert(number(type, type.fields[0].name, row));
  });
  return ids;
}

// "Skill0#ID" stands for Skill01ID, Skill02ID and so on, as far as there are such fields.
std::vector<std::string> fieldsOf(const engine::RecordType& type, std::string name) {
  // A name without # comes back as it is, and number throws if there is no such field. Otherwise
  // the digit counts up from 1 until a field is missing, so a gap ends the list: with Skill01ID,
  // Skill02ID and Skill04ID the last is not found.
  const size_t digit = name.find('#');
  if (digit == name.npos) return {name};
  std::vector<std::string> names;
  for (name[digit] = '1'; type.field(name); ++name[digit]) names.push_back(name);
  return names;
}

TEST(World, EveryTableHasRows) {
  const World world = testWorld();
  // Only lists of records are tables; DSStuff also has plain fields such as updateTime, and a list
  // of names, which may well be empty.
  for (const Field& table : engine::recordType<DSStuff>().fields)
    if (table.isList && table.kind == Kind::record) {
      EXPECT_FALSE(table.in<engine::Handles>(&world.tables()).empty()) << table.name;
    }
}

// Goes down the file and the record types side by side: an array passes its type on to each item,
// an object looks up each name, and a value goes deeper only if its field holds records. A wrong
// name does not end the walk, so one run reports them all.
void expectKnownNames(const engine::Json& json, const engine::RecordType& type) {
  if (json.isArray())
    for (const engine::Json& row : json.items()) expectKnownNames(row, type);
  if (!json.isObject()) return;
  for (const auto& [name, value] : json.members()) {
    const Field* field = type.field(name);
    EXPECT_TRUE(field) << type.name << " has no " << name;
    if (field && field->record) expectKnownNames(value, field->record());
  }
}

// Readers skip names that they do not know, so a misspelt one would be lost without a word.
TEST(World, FilesNameOnlyFieldsThatExist) {
  const auto check = [](const std::string& name, const engine::RecordType& type) {
    SCOPED_TRACE(name);
    // The file bears the name of the table, so each list of records in DSStuff and Battles needs a
    // file, or value() has nothing to give.
    expectKnownNames(engine::Json::parse(engine::readFile(worldFolder + "/" + name + ".json").value()), type);
  };
  for (const engine::RecordType* type : {&engine::recordType<DSStuff>(), &engine::recordType<Battles>()})
    for (const Field& table : type->fields)
      if (table.isList && table.kind == Kind::record) check(std::string(table.name), table.record());
  check("newcomer", engine::recordType<Player>());
}

TEST(World, NothingThatANewcomerHasIsNews) {
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  client.send(RequestJPLogin{.loginName = "a device"});
  // The login is handled within send, so the player can be read from the session without waiting
  // for the answer.
  Player& player = client.session->changePlayer();
  Changes changes;
  // The kinds as enter counts them. They differ from those of rewards, where an item is 4 and not
  // 6.
  constexpr int32_t parts = 1, pilots = 2, weapons = 3, items = 6;
  for (const auto& one : player.parts) EXPECT_FALSE(enter(player, changes, parts, one->robotPartsID));
  for (const auto& one : player.pilots) EXPECT_FALSE(enter(player, changes, pilots, one->pilotID));
  for (const auto& one : player.weapons) EXPECT_FALSE(enter(player, changes, weapons, one->weaponID));
  for (const auto& one : player.items) EXPECT_FALSE(enter(player, changes, items, one->ItemID));
}

TEST(World, EveryIdLeadsSomewhere) {
  const World world = testWorld();
  // Each line names a table, a field or a pattern for fieldsOf, and the table in which the id must
  // be found. A pilot with Skill01ID 12 and Skill02ID 0 needs a row 12 in SkillDSDataList, and the
  // 0 is passed over as no reference. A new field that holds an id needs a line here to be
  // checked.
  const std::tuple<const char*, const char*, const char*> references[] = {
      {"PilotDSDataList", "Skill0#ID", "SkillDSDataList"},
      {"PilotDSDataList", "Skill0#ConQuest", "pilotQuestDSList"},
      {"PilotDSDataList", "AI0#Type", "AIDSList"},
      {"pilotQuestDSList", "PilotID", "PilotDSDataList"},
      {"pilotQuestDSList", "BattleID01", "battleDetailDSList"},
      {"SkillDSDataList", "CondLandformID", "LandformDSDataList"},
      {"LandformDSDataList", "StatusID", "StatusDSDataList"},
      {"LandformDSDataList", "StatusIDAir", "StatusDSDataList"},
      {"LandformDSDataList", "StatusIDWater", "StatusDSDataList"},
      {"AIDSList", "Skill", "SkillDSDataList"},
      {"EnemyDSDataList", "RobotPlace#_ID", "RobotPartsDSDataList"},
      {"EnemyDSDataList", "PilotID", "PilotDSDataList"},
      {"EnemyDSDataList", "PilotType", "pilotGrowDSList"},
      {"EnemyDSDataList", "Weapon#ID", "WeaponDSDataList"},
      {"EnemyDSDataList", "Skill0#ID", "SkillDSDataList"},
      {"RobotPartsDSDataList", "Skill0#ID", "SkillDSDataList"},
      {"RobotPartsDSDataList", "UpRankID", "RobotPartsDSDataList"},
      {"RobotPartsDSDataList", "UpLVCostID", "partUpLvDSList"},
      {"WeaponDSDataList", "StatusID", "StatusDSDataList"},
      {"WeaponDSDataList", "BattleActionID", "BattleActionDSDataList"},
      {"WeaponDSDataList", "UpRankID", "WeaponDSDataList"},
      {"WeaponDSDataList", "UpLVCostID", "partUpLvDSList"},
      {"WeaponDSDataList", "IconID", "SkillDSDataList"},
      {"WeaponDSDataList", "IconID2", "SkillDSDataList"},
      {"WeaponDSDataList", "Skill0#ID", "SkillDSDataList"},
      {"WeaponDSDataList", "AdditionalPartID", "RobotPartsDSDataList"},
      {"partUpLvDSList", "ReformID", "itemDSList"},
      {"partUpLvDSList", "Reform2ID", "itemDSList"},
      {"partCreateList", "ID", "itemDSList"},
      {"partCreateList", "BoxID01", "WeaponDSDataList"},
      {"partCreateList", "BoxID02", "RobotPartsDSDataList"},
      {"partCreateList", "BoxID03", "RobotPartsDSDataList"},
      {"partCreateList", "BoxID04", "RobotPartsDSDataList"},
      {"partCreateList", "BoxID05", "RobotPartsDSDataList"},
      {"QuestDSList", "ChapterID", "questChapterDSList"},
      {"QuestDSList", "KeyQuest", "QuestDSList"},
      {"QuestDSList", "KeyItemID", "itemDSList"},
      {"QuestDSList", "BattleID01", "battleDetailDSList"},
      {"QuestDSList", "StartStoryID", "storyList"},
      {"QuestDSList", "EndStoryID", "storyList"},
      {"RewardLvDSList", "groupReward0#", "itemDSList"},
      {"battleDetailDSList", "RewardAndLVID", "RewardLvDSList"},
      {"battleDetailDSList", "SkillID", "SkillDSDataList"},
      {"chargeShopList", "SwapItemID", "itemDSList"},
      {"chargeShopList", "BanItemID", "itemDSList"},
      {"newbieDSList", "questID", "QuestDSList"},
      {"newbieDSList", "chargeShopID", "chargeShopList"},
      {"newbieDSList", "bluePrintID", "partCreateList"},
      {"helpTipsDSList", "PicName", "PilotDSDataList"},
      {"missionList", "KeyMission", "missionList"},
      {"eventChapterList", "startStoryID", "storyList"},
      {"eventChapterList", "endStoryID", "storyList"},
      {"eventChapterList", "chargeshopID", "chargeShopList"},
      {"eventBossList", "eventID", "eventChapterList"},
      {"eventBossList", "keyEnemy", "eventBossList"},
      {"eventBossList", "KeyItemID", "itemDSList"},
      {"eventBossList", "battleID", "battleDetailDSList"},
      {"eventStatusList", "eventID", "eventChapterList"},
      {"eventStatusList", "statusID", "StatusDSDataList"},
      {"buildingDSList", "KeyBuildingID", "buildingDSList"},
      {"warLocalRegionList", "StrongholdDistriType", "warStrongholdList"},
      {"warExpeditionList", "chapterID", "warExpeditionChapter"},
      {"expeditionList", "ChapterID", "expeditionChapterDSList"}};
  for (const auto& [table, pattern, target] : references) {
    const std::set<int64_t> ids = idsOf(world.tables(), target);
    eachRow(world.tables(), table, [&](const engine::RecordType& type, const void* row) {
      for (const std::string& field : fieldsOf(type, pattern))
        if (const int64_t id = number(type, field, row); id > 0) {
          EXPECT_TRUE(ids.count(id)) << table << " " << number(type, type.fields[0].name, row) << ": "
                                     << field << " " << id << " is not in " << target;
        }
    });
  }
}

TEST(World, EveryRewardExists) {
  const World world = testWorld();
  // The keys are the kinds of reward, and each leads to the ids that a reward of this kind may
  // have.
  const std::map<int64_t, std::set<int64_t>> things{{1, idsOf(world.tables(), "RobotPartsDSDataList")},
                                                    {2, idsOf(world.tables(), "PilotDSDataList")},
                                                    {3, idsOf(world.tables(), "WeaponDSDataList")},
                                                    {4, idsOf(world.tables(), "itemDSList")}};
  const std::tuple<const char*, const char*, const char*> rewards[] = {
      {"QuestDSList", "RewardType", "RewardID"},
      {"QuestDSList", "BonusRewardType", "BonusRewardID"},
      {"QuestDSList", "SpecialRewardType", "SpecialRewardID"},
      {"pilotQuestDSList", "RewardType", "RewardID"},
      {"loginBonusDSList", "Type", "RewardID"},
      {"missionList", "RewardType", "RewardID"},
      {"eventRewardList", "RewardType", "RewardID"},
      {"eventBossList", "iconType", "iconID"},
      {"GPSDSList", "RewardType", "RewardID"},
      {"warExpeditionList", "PKURewardType", "PKURewardID"},
      {"expeditionList", "Reward1Type", "Reward1ID"},
      {"chargeShopList", "Reward01Type", "Reward01GroupID"}};
  for (const auto& [table, kind, id] : rewards)
    eachRow(world.tables(), table, [&](const engine::RecordType& type, const void* row) {
      const auto ids = things.find(number(type, kind, row));
      // Other kinds have no table here and pass unchecked. With a known kind the id must exist, so
      // an item with id 0 fails, unlike in the test above.
      if (ids != things.end()) {
        EXPECT_TRUE(ids->second.count(number(type, id, row)))
            << table << " " << number(type, type.fields[0].name, row) << ": " << id;
      }
    });
  // Stricter than the tables: at throws if a draw has a kind other than 1 to 4.
  for (const auto& chance : world.draws())
    EXPECT_TRUE(things.at(chance->type).count(chance->id))
        << "a draw of group " << chance->group << ": " << chance->id;
}

// A number of destroyed enemies never counts as met at once with the other goals.
TEST(World, WhoeverMeetsAllGoalsAtOnceCanBeRewarded) {
  const World world = testWorld();
  constexpr auto destroying = static_cast<int32_t>(Common::BattleBonusType::DestroyNum);
  for (const auto& quest : world.tables().QuestDSList) {
    // Quests without a special reward may ask for destroyed enemies.
    if (!quest->SpecialRewardType) continue;
    for (const int32_t goal : {quest->WarResult1Type, quest->WarResult2Type, quest->WarResult3Type})
      EXPECT_NE(goal, destroying) << quest->ID;
  }
}

TEST(World, QuestsCanBeToldApartAndFound) {
  const World world = testWorld();
  // The two tables must not share an id, or a bare quest id would not tell which of them it
  // belongs to.
  const std::set<int64_t> ofPilots = idsOf(world.tables(), "pilotQuestDSList");
  for (const int64_t quest : idsOf(world.tables(), "QuestDSList"))
    EXPECT_FALSE(ofPilots.count(quest)) << quest;

  enum ChapterType { story = 1, weekly = 3, event };  // what the hub's tabs list
  constexpr int64_t tutorial = 9;                     // which none of them shows
  std::set<int32_t> days;
  for (const auto& chapter : world.tables().questChapterDSList) {
    if (chapter->ID == tutorial) continue;
    EXPECT_TRUE(chapter->Type == story || chapter->Type == weekly || chapter->Type == event) << chapter->ID;
    // Weekly chapters may share days and have several each: one with 1 and 4 and another with 4
    // and 5 make three. Seven different ones leave no day empty.
    if (chapter->Type == weekly)
      days.insert(chapter->TimeValueExtraNum.begin(), chapter->TimeValueExtraNum.end());
  }
  EXPECT_EQ(days.size(), 7u) << "a tab without a chapter";
}

// Every unit of a battle begins on a tile of its own that it can stand on.
TEST(World, NobodyBeginsABattleInAWall) {
  const World world = testWorld();
  enum { ground = 1, air, water };
  // What a step onto the terrain costs for this way of moving; whatever is neither air nor water
  // goes by land. A terrain without a row gives -1, which fails the check below just as a cost of
  // 0 does.
  const auto cost = [&](int32_t terrain, int32_t moveType) {
    for (const auto& row : world.tables().LandformDSDataList)
      if (row->ID == terrain) return moveType == air ? row->Air : moveType == water ? row->Water : row->Land;
    return -1.0f;
  };
  for (const auto& encounter : world.battles().encounters) {
    const auto map =
        std::ranges::find(world.battles().maps, encounter->map, [](const auto& each) { return each->ID; });
    ASSERT_NE(map, world.battles().maps.end()) << encounter->ID;
    EXPECT_EQ(encounter->places.size(), 5u) << encounter->ID;
    // Shared by both sides, so an enemy cannot begin on a player's tile either.
    std::set<std::pair<int32_t, int32_t>> taken;
    const auto check = [&](const auto& place, int32_t moveType) {
      SCOPED_TRACE(std::to_string(encounter->ID) + " at " + std::to_string(place.x) + ", " +
                   std::to_string(place.y));
      EXPECT_TRUE(taken.insert({place.x, place.y}).second);
      // The map is a list of strings, so y picks the row and x the character, whose digit is the
      // id of the terrain: '3' gives 3. Outside the map at throws, which fails the test.
      EXPECT_GT(cost((*map)->tiles.at(place.y).at(place.x) - '0', moveType), 0);
    };
    for (const auto& place : encounter->places) check(*place, ground);
    for (const auto& place : encounter->enemies) {
      const auto enemy = std::ranges::find(world.tables().EnemyDSDataList, place->enemyID, &EnemyDSData::ID);
      ASSERT_NE(enemy, world.tables().EnemyDSDataList.end()) << encounter->ID;
      // Landform of an enemy is its way of moving, in the numbers of the enum above, while the
      // player's places are checked for units on the ground.
      check(*place, (*enemy)->Landform);
      EXPECT_TRUE(idsOf(world.tables(), "AIDSList").count(place->AI)) << encounter->ID;
    }
  }
}

TEST(World, OnlyWhatChangedTravels) {
  World world = testWorld();
  const int64_t before = world.tables().updateTime;
  // A client that knows nothing is sent every list that can travel. The number has to follow when
  // such a table is added or removed.
  EXPECT_EQ(world.changesSince(0).forceUpdatedList.size(), 38u);
  EXPECT_TRUE(world.changesSince(before).forceUpdatedList.empty());
  // An updateTime of 0 goes with an empty answer: there is no newer time to remember.
  EXPECT_EQ(world.changesSince(before).updateTime, 0);
  EXPECT_EQ(world.changesSince(before + 1).forceUpdatedList.size(), 38u);  // that client knows another world

  // One name in one row is enough to send its table. The world gets a later time, and the row
  // carries it too.
  world.change([](DSStuff& tables) { tables.itemDSList.front()->Name = "Bent Plate"; });
  const DSStuff changes = world.changesSince(before);
  EXPECT_THAT(changes.forceUpdatedList, testing::ElementsAre("itemDSList"));
  EXPECT_EQ(changes.itemDSList.front()->Name, "Bent Plate");
  EXPECT_GT(changes.updateTime, before);
  EXPECT_EQ(changes.itemDSList.front()->update_time, changes.updateTime);
}

TEST(World, ARestartIsNoChange) {
  const std::string versions = testing::TempDir() + "/versions.json";
  // The first world is gone by the end of this statement, so what the second knows of the time can
  // come only from the files. A new time would make every client load all tables again after a
  // restart.
  const int64_t before = World(worldFolder, versions).tables().updateTime;
  const World restarted(worldFolder, versions);
  EXPECT_EQ(restarted.tables().updateTime, before);
  EXPECT_EQ(restarted.tables().itemDSList.front()->update_time, before);
}

}  // namespace
}  // namespace devserver
