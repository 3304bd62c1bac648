// The battle that the server sends for a quest.
#include "battle/flow/MapDefine.h"
#include "engine/fields/json.h"
#include "engine/json/Json.h"
#include "engine/system/files.h"
#include "tests/devserver/fixture.h"
#include "wire/battle/battle.h"
#include "wire/master/battles.h"
#include "wire/player/quests.h"
#include "wire/player/session.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace devserver {
namespace {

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
  std::set<int32_t> ids;
  for (const auto& unit : battle.unitList) {
    ++kinds[unit->enemyType];
    ids.insert(unit->battleUnitID);
    EXPECT_GT(unit->robotStartHP, 0);
    EXPECT_LE(unit->robotStartHP, unit->robotMaxHP);
  }
  EXPECT_EQ(kinds[1], 3);  // the newcomer's team
  EXPECT_GT(kinds[4], 0);
  EXPECT_EQ(ids.size(), battle.unitList.size());

  MapDefine map;
  engine::fromJson(battle.battleBg->LandformDetail, map);
  EXPECT_EQ(map.tiles.size(), static_cast<size_t>(map.width * map.height));
  EXPECT_TRUE(std::filesystem::exists(CONTENT_DIR "/scenes/" + map.terrainName + ".json"));
}

TEST_F(Quests, NobodyFightsForAQuestOrATeamThatIsNotThere) {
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
    ASSERT_TRUE(text) << map->terrainName;
    std::vector<std::string> rows;
    const engine::Json scene = engine::Json::parse(*text);
    for (const engine::Json& row : scene["objects"].items()[0]["components"].items()[0]["rows"].items())
      rows.push_back(row.asText());
    EXPECT_EQ(rows, std::vector<std::string>(map->tiles.begin(), map->tiles.end())) << map->terrainName;
  }
}

}  // namespace
}  // namespace devserver
