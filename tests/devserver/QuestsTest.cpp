// The battle that the server sends for a quest.
#include "battle/flow/MapDefine.h"
#include "engine/fields/json.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/battle.h"
#include "wire/master/battles.h"
#include "wire/master/quests.h"
#include "wire/player/account.h"
#include "wire/player/friends.h"
#include "wire/player/inventory.h"
#include "wire/player/items.h"
#include "wire/player/quests.h"
#include "wire/player/session.h"

#include <filesystem>
#include <gmock/gmock.h>

using testing::AllOf;
using testing::Not;

namespace devserver {
namespace {

// Each test gets a server of its own, built on worldFolder, and one client that is logged in
// already. The constructor takes the replies to the login off the line, so that a later receive
// returns only what the test itself has caused.
struct Quests : testing::Test {
  Server server{{.world = worldFolder}};
  TinyClient client{server};
  Quests() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
  }
};

TEST_F(Quests, ATeamMeetsItsEnemiesOnAMap) {
  const auto battle = client.ask<ResponseStartQuest>(RequestStartQuest{.quest_id = 1001, .team_id = 1});
  EXPECT_EQ(battle.quest_ID, 1001);
  EXPECT_EQ(battle.team_id, 1);
  std::map<int32_t, int> kinds;
  // A set drops duplicates, so its size equals that of the unit list only if no two units share a
  // battleUnitID.
  std::set<int32_t> ids;
  for (const auto& unit : battle.unitList) {
    ++kinds[unit->enemyType];
    ids.insert(unit->battleUnitID);
    EXPECT_GT(unit->robotStartHP, 0);
    EXPECT_LE(unit->robotStartHP, unit->robotMaxHP);
  }
  EXPECT_EQ(kinds[1], 3);  // the newcomer's team
  // Pilots of level 5 know their first skill; what they learn at 10 or 15 is still to come.
  for (const auto& unit : battle.unitList) EXPECT_EQ(unit->skillUnlockFlag & 3, unit->enemyType == 1 ? 1 : 0);
  // Indexing the map with a kind that never came up yields 0, so a battle without such units fails
  // here instead of throwing.
  EXPECT_GT(kinds[4], 0);
  EXPECT_EQ(ids.size(), battle.unitList.size());

  // The landform travels inside the battle as JSON text. It must parse into a map with exactly one
  // tile for each place, width times height, and must name a terrain that has a scene.
  MapDefine map;
  engine::fromJson(battle.battleBg->LandformDetail, map);
  EXPECT_EQ(map.tiles.size(), static_cast<size_t>(map.width * map.height));
  EXPECT_TRUE(std::filesystem::exists(CONTENT_DIR "/scenes/" + map.terrainName + ".json"));
}

TEST_F(Quests, ALentRobotTakesTheFifthPlace) {
  const auto offer =
      client.ask<FriendLeaderRobotSync>(RequestFriendAction{.action = 5}, "CB_SyncHelperLeaderRobotList");
  ASSERT_EQ(offer.fdLeaderRobotList.size(), 7u);  // two friends and five others
  // The quests are started several times below. At no cost, action points cannot be what decides
  // about the helper.
  server.world.change([](DSStuff& tables) {
    for (const auto& quest : tables.QuestDSList) quest->CostAP = 0;
  });
  const HelperRobot& lent = *offer.fdLeaderRobotList[1];
  // Starts the quest with the given lender and returns the helper, or an empty pointer when there
  // is none. Both marks of a helper are looked for, so that empty means neither kind was sent. It
  // returns a pointer to the unit and not the iterator, which would dangle once the reply is gone.
  const auto helperIn = [this](int32_t quest, int64_t lender) {
    const auto battle = client.ask<ResponseStartQuest>(
        RequestStartQuest{.quest_id = quest, .team_id = 1, .helperAcctID = lender});
    const auto unit = std::ranges::find_if(
        battle.unitList, [](const auto& each) { return each->isHelper == 1 || each->enemyType == 3; });
    return unit == battle.unitList.end() ? Ptr<BattleUnitData>() : Ptr<BattleUnitData>(*unit);
  };
  const auto helper = helperIn(1001, lent.acctID);
  ASSERT_TRUE(helper);
  EXPECT_EQ(helper->nickName, lent.Nickname);
  EXPECT_EQ(helper->pilot_LV, lent.pilot->LV);
  EXPECT_EQ(helper->robotPlace1_ID, lent.robotParts[0]->robotPartsID);
  EXPECT_EQ(helper->weapon2ID_ID, lent.weaponParts[1]->weaponID);
  EXPECT_GT(helper->robotStartHP, 0);
  EXPECT_FALSE(helperIn(1001, 0));
  EXPECT_FALSE(helperIn(1001, 99999)) << "nobody of this number lends anything";
  EXPECT_FALSE(helperIn(1001, client.session->player().id())) << "his leader fights already";

  // The quest's own NPCID goes before the lender: with 14 the place falls to enemy 14 although a
  // lender is named, and with -1 it stays empty for quest 1002.
  server.world.change([](DSStuff& tables) {
    for (const auto& quest : tables.QuestDSList) quest->NPCID = quest->ID == 1001 ? 14 : -1;
  });
  const auto own = helperIn(1001, lent.acctID);
  ASSERT_TRUE(own);
  EXPECT_EQ(own->enemyID, 14);
  EXPECT_FALSE(helperIn(1002, lent.acctID));
}

TEST_F(Quests, ABattleCostsActionPointsWhichGrowBack) {
  auto now = engine::DateTime::fromUnixSeconds(2'000'000'000);
  // The clock is captured by reference, so assigning to now moves the server's time.
  server.utcNow = [&now] { return now; };
  server.world.change([](DSStuff& tables) {
    for (const auto& quest : tables.QuestDSList) quest->CostAP = quest->ID == 1001 ? 12 : 6;
  });
  // Forgets the quest that is open, as the same request would otherwise be answered again without
  // a charge. The result stays -1 if no AccountData arrives, which is how a refusal shows.
  const auto pointsAfter = [this](int32_t quest) {
    client.session->changePlayer().quest = nullptr;
    client.send(RequestStartQuest{.quest_id = quest, .team_id = 1});
    int32_t points = -1;
    for (const WireRecord& reply : client.receive())
      if (AccountData account; reply.name == "AccountData") decode(reply.body, account), points = account.AP;
    return points;
  };
  // He begins with 20 points: 20 - 12 = 8.
  EXPECT_EQ(pointsAfter(1001), 8);
  EXPECT_EQ(pointsAfter(1001), -1) << "he has 8 of 12";
  // One point grows back in three minutes. After 11:59 he has 8 + 3 = 11 and is refused; one
  // second later the fourth point makes it 12, and the price leaves 0. The refused try in between
  // must not start the interval anew.
  now = now + engine::TimeSpan(0, 11, 59);
  EXPECT_EQ(pointsAfter(1001), -1) << "three more";
  now = now + engine::TimeSpan(0, 0, 1);
  EXPECT_EQ(pointsAfter(1001), 0) << "no second is lost";
  // A day would bring 480 points, but he holds no more than 20. Within the chapter's event the
  // quest costs 12 / 2 = 6, which leaves 14.
  now = now + engine::TimeSpan(24, 0, 0);
  server.world.change([&](DSStuff& tables) {
    for (const auto& chapter : tables.questChapterDSList) {
      chapter->EVType = 1;
      chapter->EVTimeEnd = now.toUnixSeconds() + 1;
    }
  });
  EXPECT_EQ(pointsAfter(1001), 14) << "full again, and half the price";
  // Here the open quest is not forgotten first, so the same battle is sent again and the 6 points
  // are not taken twice.
  client.ask<ResponseStartQuest>(RequestStartQuest{.quest_id = 1001, .team_id = 1});
  EXPECT_EQ(client.session->player().account->AP, 14) << "the answer was lost, and is asked for again";
}

TEST_F(Quests, AKeyOpensItsQuestOnce) {
  constexpr int32_t keyQuest = 4002, key = 504;
  // Clears the open quest and fills up the action points before each try, so that only the key can
  // decide. The names of the replies come back as one string to search in.
  const auto start = [this] {
    client.session->changePlayer().quest = nullptr;
    client.session->changePlayer().account->AP = 20;
    client.send(RequestStartQuest{.quest_id = keyQuest, .team_id = 1});
    std::string replies;
    for (const WireRecord& reply : client.receive()) replies += reply.name + " ";
    return replies;
  };
  EXPECT_THAT(start(), Not(testing::HasSubstr("ResponseStartQuest")));
  EXPECT_EQ(client.session->player().account->AP, 20);
  // A reference, so that it shows what the server takes out of the player's own list.
  auto& items = client.session->changePlayer().items;
  const size_t others = items.size();
  items.push_back(make<ItemInstance>({.UID = 1, .ItemID = key, .Count = 2}));
  // Of two keys the first start leaves one, and the entry stays with a lower count; the second
  // leaves none, and the entry goes.
  for (const int32_t left : {1, 0}) {
    EXPECT_THAT(start(), AllOf(testing::HasSubstr("ItemInsList"), testing::HasSubstr("ResponseStartQuest")));
    EXPECT_EQ(items.size(), others + (left > 0));
  }
  EXPECT_THAT(start(), Not(testing::HasSubstr("ResponseStartQuest")));
}

TEST_F(Quests, NobodyFightsForAQuestOrATeamThatIsNotThere) {
  // Only one of the two numbers is wrong in each request, so that neither check can hide behind
  // the other.
  for (const RequestStartQuest& request :
       {RequestStartQuest{.quest_id = 77777, .team_id = 1}, {.quest_id = 1001, .team_id = 9}}) {
    client.send(request);
    for (const WireRecord& reply : client.receive()) EXPECT_NE(reply.name, "ResponseStartQuest");
  }
}

// What one sees is what counts: the scene and the server's map are the same rows.
TEST(Maps, ScenesShowTheServersMaps) {
  const World world = testWorld();
  for (const auto& map : world.battles().maps) {
    const auto text = engine::readFile(CONTENT_DIR "/scenes/" + map->terrainName + ".json");
    // The text is dereferenced below, so a scene that is not there has to end the test here.
    ASSERT_TRUE(text) << map->terrainName;
    std::vector<std::string> rows;
    const engine::Json scene = engine::Json::parse(*text);
    // The rows are found by position: they must belong to the first component of the scene's first
    // object.
    for (const engine::Json& row : scene["objects"].items()[0]["components"].items()[0]["rows"].items())
      rows.push_back(row.asText());
    EXPECT_EQ(rows, std::vector<std::string>(map->tiles.begin(), map->tiles.end())) << map->terrainName;
  }
}

}  // namespace
}  // namespace devserver
