// Who leaves a synchronous battle and comes back finds the one that he has left. It is played twice: once
// through, and once by somebody who is away before each of his decisions.
#include "battle/sync/dev/testBattles.h"
#include "engine/fields/json.h"
#include "tests/battle/sync/Visit.h"
#include "wire/master/battles.h"
#include "wire/master/skills.h"
#include "wire/player/session.h"

namespace {

// Checks that a battle rebuilt from the server's record equals the one that was played live.
// `prepare()` takes a battle from the test server and varies it by seed, `command()` decides for
// the active unit and gets the reply, and `told()` gives the record as a client would receive it.
// A `Visit` is one stay in the battle: `goOn()` leads to the next decision, `take()` plays a
// reply, and `seen()` notes the state to compare. The record is shared by these steps and grows
// with each command, so a state has to be copied before the command that follows it.
class ComingBack : public testing::TestWithParam<int32_t> {
 protected:
  engine::Random chance{GetParam()};
  devserver::Server server{{.world = devserver::worldFolder}};
  devserver::TinyClient client{server};
  Ptr<BattleResult> record;  // as the server has it
  static constexpr int32_t strength = 20'000;
  std::set<int32_t> strong;  // whom the server's own changes cannot fell
  bool addsChanges = true;

  // The upper bound is not drawn, which `pick` needs for its index as well: 50 percent are the
  // draws 0 to 49.
  bool happens(int32_t percent) { return chance.range(0, 100) < percent; }
  template <class Items>
  auto pick(const Items& all) {
    return all.at(static_cast<size_t>(chance.range(0, static_cast<int32_t>(all.size()))));
  }

  // Ground that does something to units, a storm over all of it, and skills of every kind that leaves a
  // trace.
  void prepare() {
    client.send(RequestJPLogin{.loginName = "a device"});
    client.receive();
    const ReqStartStepwiseBattle request{.teamID = 1, .battleID = 1, .hpDiscount = 100};
    record =
        client.ask<ResponseStartSyncBattle>(JSONPacket{"RequestDStartSyncBattle", engine::toJson(request)})
            .result;
    // Encoding and decoding makes a deep copy, so the changes below reach no object that somebody
    // else holds.
    record = decode<BattleResult>(encode(*record));
    record->battleTurnInfos.clear();
    record->battle_map_ID = 7;
    MapDefine map;
    engine::fromJson(record->battleBg->LandformDetail, map);
    for (int32_t& tile : map.tiles)
      if (tile == 1 && happens(50)) tile = pick(std::vector{2, 4, 6, 7});
    record->battleBg->LandformDetail = engine::toJson(map);
    for (const auto& unit : record->unitList) {
      std::vector<int32_t> skills;
      for (const int32_t id : {108, 109, 115, 116, 117, 202, 204})
        if (happens(50)) skills.push_back(id);
      unit->partsSpecialSkills = {make<ListOfInteger>({.Items = skills})};
      unit->weapon1ID_ID = pick(std::vector{4, 6, 17, 25});  // two of them cool down
      unit->weapon2ID_ID = pick(std::vector{5, 10, 14, 17});
      unit->weapon1ID_LV = unit->weapon2ID_LV = 1;
      if (happens(30)) unit->robotStartHP = 500;
    }
    // Has to follow the loop above, which may have set one of these two to 500 HP.
    for (const auto& unit : {record->unitList.front(), record->unitList.back()}) {
      unit->robotMaxHP = 10 * strength;
      unit->robotStartHP = strength;
      strong.insert(unit->battleUnitID);
    }
  }

  // The record with what the server may add to it: changes before, in and after turns and steps. The strong
  // ones come as good as fallen, and are healed before anybody hits them.
  Ptr<BattleResult> told() const {
    // The changes go into a fresh copy at each call. In `record` itself they would pile up, and
    // the server would reckon with them.
    const auto copy = decode<BattleResult>(encode(*record));
    if (!addsChanges) return copy;
    for (const auto& unit : copy->unitList)
      if (strong.contains(unit->battleUnitID)) unit->robotStartHP = 1;
    for (const auto& turn : copy->battleTurnInfos) {
      const bool isFirst = turn == copy->battleTurnInfos.front();
      for (const int32_t id : strong) {
        const auto uid = static_cast<uint8_t>(id);
        // On the first turn a strong unit rises from 1 to 1 + 19,999 = 20,000 HP, which is what
        // `record` gives it from the start. On later turns it gains 17 and loses 5.
        turn->preTurnActiveStatus.push_back(
            make<BattleStatusChange>({.battleUnitID = uid, .finalHpChanges = isFirst ? strength - 1 : 17}));
        turn->activeStatus.push_back(
            make<BattleStatusChange>({.status_ID_remove = {28}, .battleUnitID = uid, .finalHpChanges = -5}));
      }
      for (const auto& step : turn->battleStpes) {
        const uint8_t uid = step->battleUnitID;
        // With the change at the end of the attacker's action these add up to nothing: -3 + 2 + 1
        // = 0. The order of playing them is tested without moving the unit's HP away from the
        // server's count.
        for (const BattleStatusChange& change :
             {BattleStatusChange{.battleUnitID = uid, .hitFlags = {2}, .finalHpChanges = -3},
              BattleStatusChange{.battleUnitID = uid, .finalHpChanges = 2}})
          step->stepEndStatusChange.push_back(make(change));
        step->attackerActionEndStatusChange =
            make<BattleStatusChange>({.status_ID_remove = {29}, .battleUnitID = uid, .finalHpChanges = 1});
        for (const auto& change : step->status) {
          change->active_Skill_ID = {109};
          change->status_ID = {9};
        }
      }
    }
    return copy;
  }

  // What he does, or what the server does for him when he takes too long.
  ResponseSyncBattleSendCommand command(Visit& visit) {
    const Unit& unit = *visit.battle.activeUnit;
    // With `giveup` at -1 the server decides for him. In the other case he orders a weapon and
    // perhaps a move, without a target.
    RequestSyncBattleSendCommand request{.battleUnitID = static_cast<int16_t>(unit.uid), .giveup = -1};
    if (happens(60)) {
      request.giveup = 0;
      request.targetUnitID = -1;
      request.weaponIndex = chance.range(0, 2);
      visit.battle.activeUnit->SelectWeapon(request.weaponIndex, true);
      TileNode* goal = pick(unit.moveArea());
      if (happens(50) && !goal->unit) {
        // He walks on his own screen before the server hears of it, so the reply meets a unit that
        // already stands at its goal.
        visit.battle.clickNode(goal);
        visit.bench.run(4);
        request.movePath = {goal->index};
      }
    }
    // Both numbers are taken before the command, which adds to the record. With two turns and
    // three steps in the second, `turn` is 1 and `played` is 3: the reply then holds the turns
    // from the second on, without its first three steps. There must be a turn already, or `back()`
    // has nothing to give.
    const auto turn = static_cast<ptrdiff_t>(record->battleTurnInfos.size()) - 1;
    const auto played = std::ssize(record->battleTurnInfos.back()->battleStpes);
    auto reply = devserver::command(server, record, request);
    // The reply is cut from `told()`, so whoever plays it live gets the same added changes as
    // whoever reads the record later.
    const auto turns = told()->battleTurnInfos;
    reply.nextTurnInfo.assign(turns.begin() + turn, turns.end());
    auto& steps = reply.nextTurnInfo.front()->battleStpes;
    steps.erase(steps.begin(), steps.begin() + played);
    return reply;
  }
};

TEST_P(ComingBack, FindsTheBattleAsItWasLeft) {
  prepare();
  devserver::beginFirstTurn(*record);
  struct Decision {
    Ptr<BattleResult> record;
    Seen battle;
    ResponseSyncBattleSendCommand reply;
  };
  std::vector<Decision> decisions;
  {
    Visit visit(*told());
    while (visit.goOn() && decisions.size() < 8) {
      // Record and state are noted before `command()`, which moves the unit and takes the record
      // further.
      const Ptr<BattleResult> now = told();
      const Seen battle = seen(visit.battle);
      decisions.push_back({now, battle, command(visit)});
      visit.take(decisions.back().reply);
    }
  }
  // A battle that ended early would leave too little to compare.
  ASSERT_GT(decisions.size(), 4U);
  for (size_t i = 0; i < decisions.size(); ++i) {
    SCOPED_TRACE("decision " + std::to_string(i));
    // A new stay from the record as it was before decision i. It must show the same state, and the
    // stored reply must then lead to the state before decision i + 1.
    Visit visit(*decisions[i].record);
    ASSERT_TRUE(visit.goOn());
    ASSERT_THAT(seen(visit.battle), testing::ElementsAreArray(decisions[i].battle));
    // After the last decision no later state was noted.
    if (i + 1 == decisions.size()) break;
    visit.take(decisions[i].reply);
    if (happens(50)) {
      // Leaves while the reply may still be playing. The next round builds a new battle, which
      // nothing of this one may disturb.
      visit.bench.run(static_cast<float>(chance.range(0, 10)));  // and is gone again in the midst of it
      continue;
    }
    ASSERT_TRUE(visit.goOn());
    ASSERT_THAT(seen(visit.battle), testing::ElementsAreArray(decisions[i + 1].battle));
  }
}

// Two, one of them onto a tile that is taken. He leaves as they arrive, too.
TEST_P(ComingBack, FindsThoseWhoHaveJoinedMeanwhile) {
  prepare();
  const auto& units = record->unitList;
  ASSERT_GT(units.size(), 4U);
  const auto first = make<BattleTurnInfo>({.turn = 1}), second = make<BattleTurnInfo>({.turn = 2});
  for (size_t i = 0; i < units.size(); ++i) {
    const uint8_t id = units[i]->battleUnitID;
    second->battleUnitOrderID.push_back(id);
    // The second and the last unit join on turn 2. The others get a step to the tile where they
    // stand, which fills turn 1 without moving anybody.
    if (i == 1 || i + 1 == units.size()) {
      units[i]->appear_turn = 2;
      continue;
    }
    first->battleUnitOrderID.push_back(id);
    first->battleStpes.push_back(make<BattleStepData>(
        {.battleUnitID = id, .moveto_pos_x = units[i]->pos_x, .moveto_pos_y = units[i]->pos_y}));
  }
  units.back()->pos_x = units.front()->pos_x;
  units.back()->pos_y = units.front()->pos_y;
  // Turn 1 as it stands before anybody has acted: the order without the steps. The reply then
  // brings the same turn in full, and the next one.
  const auto begun = make<BattleTurnInfo>({.turn = 1, .battleUnitOrderID = first->battleUnitOrderID});
  const ResponseSyncBattleSendCommand reply{.nextTurnInfo = {first, second}};

  record->battleTurnInfos = {begun};
  Seen battle;
  {
    Visit visit(*record);
    ASSERT_TRUE(visit.goOn());
    EXPECT_FALSE(visit.battle.GetUnit(units.back()->battleUnitID));
    visit.take(reply);
    ASSERT_TRUE(visit.goOn());
    EXPECT_TRUE(visit.battle.GetUnit(units.back()->battleUnitID));
    battle = seen(visit.battle);
  }
  {
    // Stays just until the arrivals are announced, and is destroyed with them under way.
    Visit visit(*record);
    ASSERT_TRUE(visit.goOn());
    visit.take(reply);
    while (visit.battle.unitArrivedList.empty()) visit.bench.run(0);
  }
  // Now both turns come from the record and not as a reply. The newcomers must end up where the
  // live battle put them.
  record->battleTurnInfos = {first, second};
  Visit visit(*record);
  ASSERT_TRUE(visit.goOn());
  EXPECT_THAT(seen(visit.battle), testing::ElementsAreArray(battle));
}

// The clients' own skills give statuses that only the server ends. Enchantments go with their place.
TEST_P(ComingBack, NoStatusOutlastsItsTime) {
  constexpr int32_t smokeVents = 202, momentum = 117;
  prepare();
  // Without the added changes no status is removed by `told()`, so those seen here have to run out
  // by themselves or by the server's word.
  addsChanges = false;
  for (const auto& unit : record->unitList) {
    unit->robotMaxHP = unit->robotStartHP = 10 * strength;
    unit->partsSpecialSkills = {make<ListOfInteger>({.Items = {smokeVents, momentum}})};
  }
  devserver::beginFirstTurn(*record);
  Visit visit(*told());
  std::set<int32_t> given;
  for (int i = 0; i < 20 && visit.goOn(); ++i) {
    for (const auto& unit : visit.battle.units())
      for (const auto& status : unit->Get_statusList()) {
        // A status without a duration has no time to outlast, and enchantments depend on the
        // place.
        if (status->srcData->TimeValue == 0 || status->category == Common::StatusCategory::Enchantment)
          continue;
        given.insert(status->ID());
        EXPECT_GT(status->timeValue, 0) << status->Name() << " in turn " << visit.battle.turnNum;
      }
    visit.take(command(visit));
  }
  // Makes sure that timed statuses did occur, as the loop would pass without any.
  EXPECT_THAT(given, testing::IsSupersetOf({20, 29}));
}
// The end of the range is left out: the seeds are 1, 2 and 3, and the tests above run once with
// each.
INSTANTIATE_TEST_SUITE_P(Seeds, ComingBack, testing::Range(1, 4));

}  // namespace
