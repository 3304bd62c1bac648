/*
 * Puts two sides together into one battle and measures what a side has left after it. Whoever
 * enters first is the attacker, the next one the defender; isDefender_ holds whose turn it is and
 * decides places, unit types and account fields. Both sides have to enter before battle() is
 * called, which copies what was gathered and prepares the first turn. The percentage from
 * strengthLeft() has the scale that enter() takes as strength.
 */
#include "devserver/Duel.h"

#include "devserver/SyncBattle.h"
#include "wire/master/quests.h"

namespace devserver {
namespace {

const BattleMap& ground(const World& world) {
  constexpr int32_t trainingGround = 5;
  // The result is dereferenced unchecked, so the maps must contain this one.
  return *row(world.battles().maps, &BattleMap::ID, trainingGround);
}

}  // namespace

// The two teams enter from opposite ends of the map.
StartPlace Duel::placeOf(int32_t unit) const {
  // One column for each of four units, so `unit` must be 0 to 3. On a map 12 wide and 8 high, unit
  // 1 attacks from (4, 0) and defends from (7, 7), turned by two quarters.
  constexpr int32_t columns[] = {3, 4, 2, 5}, opposite = 2;
  const BattleMap& map = ground(server_.world);
  const int32_t column = columns[unit];
  if (!isDefender_) return {column, 0, 0, 1};
  return {static_cast<int32_t>(map.tiles.front().size()) - 1 - column,
          static_cast<int32_t>(map.tiles.size()) - 1, opposite, 1};
}

void Duel::add(const List<BattleUnitData>& units) {
  for (const Ptr<BattleUnitData>& unit : units) {
    battle_.unitList.push_back(unit);
    // Numbers start at 1 and run on through the second side, so they are unique within the battle.
    unit->battleUnitID = static_cast<uint8_t>(battle_.unitList.size());
  }
  isDefender_ = true;
}

// The strength scales the starting HP, rounded down but at least 1: 350 at 60 percent gives 210.
// An empty team still uses up its side.
bool Duel::enter(const Player& player, int32_t team, int32_t strength) {
  LineUp lineUp(server_, player, isDefender_ ? Common::UnitType::Team2 : Common::UnitType::Team1);
  for (const Ptr<TeamSlot>& slot : player.teams)
    if (slot->teamNumber == team) lineUp.addRobot(*slot, placeOf(slot->teamIndex));
  for (const Ptr<BattleUnitData>& unit : lineUp.units)
    unit->robotStartHP = std::max(1, unit->robotStartHP * strength / 100);
  (isDefender_ ? battle_.team2AcctID : battle_.team1AcctID) = player.id();
  add(lineUp.units);
  return !lineUp.units.empty();
}

void Duel::enterGarrison(const std::vector<int32_t>& enemies) {
  const RewardLvDSData levels{.groupPilotLv01 = 1, .groupRobotLv01 = 1, .groupWeaponLV01 = 1};
  const Player nobody;
  LineUp lineUp(server_, nobody);
  for (const int32_t enemy : enemies) {
    // The units made so far serve as the index of the next place.
    const StartPlace place = placeOf(static_cast<int32_t>(lineUp.units.size()));
    lineUp.addEnemy({.enemyID = enemy,
                     .kind = static_cast<int32_t>(Common::UnitType::Enemy),
                     .group = 1,
                     .AI = 1,
                     .x = place.x,
                     .y = place.y,
                     .direction = place.direction,
                     .turn = place.turn},
                    levels);
  }
  add(lineUp.units);
}

Ptr<BattleResult> Duel::battle() const {
  constexpr int32_t longestFight = 20;
  const auto battle = make(BattleResult(battle_));
  battle->battleBg = backgroundOf(ground(server_.world));
  battle->MaxRound = longestFight;
  battle->BGM = "B02";
  beginFirstTurn(*battle);
  return battle;
}

int32_t strengthLeft(const DSStuff& tables, const BattleResult& battle, Common::UnitType team) {
  const SyncBattle end(tables, battle);
  int64_t left = 0, whole = 0;
  for (const Ptr<BattleUnitData>& unit : battle.unitList) {
    if (unit->enemyType != static_cast<int32_t>(team)) continue;
    left += end.hpOf(unit->battleUnitID);
    whole += unit->robotMaxHP;
  }
  // Rounded up, so a side with any HP left never counts as beaten: 1 of 300 gives (100 + 299) /
  // 300 = 1.
  return whole == 0 ? 0 : static_cast<int32_t>((left * 100 + whole - 1) / whole);
}

}  // namespace devserver
