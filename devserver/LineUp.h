// Who takes part in a battle, as the client is told: the player's robots in their places, then the enemies.
// Where players fight each other, the second one's robots are Team2.
#pragma once

#include "core/enumerations.h"
#include "devserver/Server.h"
#include "wire/battle/battle.h"

#include <array>
#include <utility>

namespace devserver {

Ptr<BattleBGDS> backgroundOf(const BattleMap& map);

class LineUp {
 public:
  LineUp(Server& server, const Player& player, Common::UnitType team = Common::UnitType::Team1)
      : tables_(server.world.tables()), luck_(server.luck), player_(player), team_(team) {}

  void addRobot(const TeamSlot& slot, const StartPlace& place);
  // The leader of another player: nobody lends to himself.
  void addHelper(const Ptr<const Player>& lender, const StartPlace& place);
  void addEnemy(const EnemyPlace& place, const RewardLvDSData& levels);
  List<BattleUnitData> units;

 private:
  using Weapons = std::array<std::pair<int32_t, int32_t>, 3>;  // id and level of each
  BattleUnitData& addUnit(const StartPlace& place, Common::UnitType type);
  BattleUnitData& addPiloted(const PilotInstance& pilot, const StartPlace& place, int32_t tactic = 1);
  int32_t openedSkills(const PilotInstance& pilot) const;
  void setPart(BattleUnitData& unit, int32_t place, const RobotPartsInstance& part);
  int32_t partHP(int32_t id, int32_t level) const;
  void setWeapons(BattleUnitData& unit, const Weapons& weapons);

  const DSStuff& tables_;
  engine::Random& luck_;  // decides what enemies drop
  const Player& player_;
  const Common::UnitType team_;
};

}  // namespace devserver
