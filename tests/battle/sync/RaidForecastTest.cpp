// What the box before an attack forecasts is what the server draws from, in a raid as its player sees it.
#include "battle/combat/FightManager.h"
#include "data/store/RaidRules.h"
#include "engine/fields/json.h"
#include "tests/battle/sync/Visit.h"
#include "wire/battle/raids.h"
#include "wire/player/session.h"

namespace {

// Plays a whole raid against the test server and holds the forecast of each attack against the
// step that the server sends back. `order()` lets the AI choose, carries the choice out as a
// player would, copies the forecast and hands it with the reply to `compare()`. Before each order
// the HP on both sides are compared too. The record belongs to the server's running battle and
// changes with each command, so the moments kept for the later comparison are deep copies.
constexpr int32_t colossus = 1, woods = 2, fieldWorkshop = 204, braced = 201, shieldWall = 152,
                  woodcraft = 115;

struct RaidForecasts : testing::Test {
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  Ptr<BattleResult> record;  // as the server has it
  int compared = 0, missed = 0, counters = 0;

  // Armour, an aura that repairs, a leader who strengthens all, and woods between them and the boss.
  void wake() {
    // A fixed seed makes the run repeatable. The test needs misses and counters to occur, which
    // luck of its own could withhold.
    server.luck.seed(5);
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    client.send(
        RequestStrongEnemyAction{.action = RaidRules::SearchNewStrongEnemy, .bossID = colossus, .status = 1});
    // No copy: it is the battle that the server reckons with, so the new ground, weapons and
    // skills count there as well as for the client.
    record = server.battles.running(client.session->player().id())->battle;
    MapDefine map;
    engine::fromJson(record->battleBg->LandformDetail, map);
    for (size_t i = 0; i < map.tiles.size(); i += 2)
      if (map.tiles[i] == 1) map.tiles[i] = woods;
    record->battleBg->LandformDetail = engine::toJson(map);
    // Some weapons crack the armour that they hit, which no forecast knows.
    constexpr int32_t halberd = 5, sabre = 2;
    for (const auto& unit : record->unitList) {
      for (int32_t* weapon : {&unit->weapon1ID_ID, &unit->weapon2ID_ID, &unit->weapon3ID_ID})
        if (*weapon == halberd) *weapon = sabre;
      unit->partsSpecialSkills = {make<ListOfInteger>({.Items = {fieldWorkshop, braced}})};
      unit->pilotSpecialSkills = {shieldWall, woodcraft};
    }
  }

  // As a player does: he goes somewhere, looks at the forecast, and agrees.
  ResponseSyncBattleSendCommand order(Visit& visit) {
    Unit& unit = *visit.battle.activeUnit;
    unit.MakeDecisionByAI();
    // Path, target and weapon are copied out first, since clearing the decision is meant to leave
    // the unit as if nobody had chosen for it.
    const std::vector<int32_t> path = unit.GetMovePath();
    const Ref<Unit> target = unit.targetUnit;
    const int32_t weapon = unit.equipIndex;
    unit.ClearAIDecision();
    if (!path.empty()) {
      visit.battle.clickNode((*MapNav::instance)[path.back()]);
      visit.bench.run(6);
    }
    RequestSyncBattleSendCommand request{.battleUnitID = static_cast<int16_t>(unit.uid),
                                         .movePath = path,
                                         .weaponIndex = weapon,
                                         .targetUnitID = target ? target->uid : -1};
    // Without a target there is no forecast to compare.
    if (!target) return devserver::command(server, record, request);
    unit.SelectWeapon(weapon, true);
    unit.TakeAction(target);
    // Taken after `TakeAction` and by value, so it stays as the player saw it while the command is
    // carried out.
    const FightSituation forecast = **FightManager::instance->situationMap.find(target->uid);
    auto reply = devserver::command(server, record, request);
    compare(forecast, *reply.nextTurnInfo.front()->battleStpes.front());
    return reply;
  }

  void compare(const FightSituation& forecast, const BattleStepData& step) {
    const auto check = [&](int32_t uid, int32_t hit, int32_t damage) {
      for (const auto& change : step.status) {
        if (change->battleUnitID != uid || change->hpChanges.empty()) continue;
        EXPECT_EQ(change->finalHitRate, hit);
        EXPECT_EQ(change->preDamage, damage);
        // Only where all flags are 1 must the HP lost equal the forecast. A 0 among them is
        // counted as a miss. Rate and damage before the draw have to agree in any case.
        const bool isPlain = std::ranges::all_of(change->hitFlags, [](uint8_t flags) { return flags == 1; });
        compared += isPlain;
        if (isPlain) {
          EXPECT_EQ(std::abs(change->finalHpChanges), damage);
        }
        missed += std::ranges::count(change->hitFlags, 0) > 0;
        return true;
      }
      return false;
    };
    EXPECT_TRUE(check(forecast.def->uid, forecast.atkHit, forecast.atkFinalDamage));
    // A counter that was forecast may fail to come, for instance when the defender falls first. It
    // is therefore counted and not demanded, and the test asks for at least one in the whole raid.
    if (forecast.defCounter) counters += check(forecast.atk->uid, forecast.defHit, forecast.defFinalDamage);
  }

  void expectEqual(SyncBattleMain& battle) const {
    const devserver::SyncBattle there(server.world.tables(), *record);
    for (const auto& unit : record->unitList) {
      const Ref<Unit> here = battle.GetUnit(unit->battleUnitID);
      // A unit that the client no longer has must stand at 0 HP with the server.
      EXPECT_EQ(here ? here->curHP : 0, there.hpOf(unit->battleUnitID)) << "unit " << int{unit->battleUnitID};
    }
  }
};

TEST_F(RaidForecasts, ComeTrueAndBothSidesStayEqual) {
  wake();
  struct Moment {
    Ptr<BattleResult> record;
    Seen battle;
  };
  std::vector<Moment> moments;
  {
    Visit visit(*record);
    while (visit.goOn()) {
      expectEqual(visit.battle);
      moments.push_back({decode<BattleResult>(encode(*record)), seen(visit.battle)});
      visit.take(order(visit));
    }
    expectEqual(visit.battle);
  }
  EXPECT_NE(record->battleResult, 0);
  EXPECT_GT(compared, 10);
  EXPECT_GT(missed, 0);
  EXPECT_GT(counters, 0);
  // Statuses, places and all else are those that follow from the server's record.
  ASSERT_GT(moments.size(), 8u);
  // Three or more moments spread over the raid: of 12, those at 3, 6 and 9. The assertion above
  // also keeps the step from being 0, with which the loop would not end.
  for (size_t i = moments.size() / 4; i < moments.size(); i += moments.size() / 4) {
    Visit visit(*moments[i].record);
    ASSERT_TRUE(visit.goOn());
    EXPECT_THAT(seen(visit.battle), testing::ElementsAreArray(moments[i].battle)) << "order " << i;
  }
}

}  // namespace
