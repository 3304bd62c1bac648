// A player who thinks a little: he hits those whom he can bring down, from where few can hit him, and lets
// the others come. He gives his orders as taps do.
//
//   SensiblePlayer player(*bench.battle);
//   while (battle.GetBattleState() != BattleBase::BattleState::BattleEnd) bench.run(0.1f), player.act();
#pragma once

#include "core/prelude.h"

#include <cstdint>

class BattleMain;
class TileNode;
class Unit;
class Weapon;

class SensiblePlayer {
 public:
  explicit SensiblePlayer(BattleMain& battle) : battle(battle) {}

  void act();  // the next tap, if it is his turn to order

 private:
  struct Plan {
    const Unit* unit = nullptr;  // whose action it is
    Ref<TileNode> tile;
    int32_t weapon = -1;  // none: it only moves
    Ref<Unit> target;
    float worth = 0;
  };
  Plan plan(Unit& unit) const;
  float worthOfAttack(Unit& unit, const Weapon& weapon, Unit& target) const;
  float danger(Unit& unit) const;  // what it can lose where it stands, until it acts again
  float distanceToFoes(const Unit& unit) const;

  BattleMain& battle;
  Plan current;
  bool isAtPlace = false;
};
