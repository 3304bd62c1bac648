/*
 * Keeps the units on the field, those that may return, those due to join and the counters. A unit
 * moves between the first two through enter and takeOff, while the counters change only through
 * addUnitCount.
 */
#include "battle/flow/Roster.h"

#include "battle/units/Unit.h"
#include "core/Common.h"

using Common::Owner;

Ref<Unit> Roster::GetUnit(int32_t unitUID) const {
  const Ref<Unit>* unit = onField.find(unitUID);
  return unit ? *unit : nullptr;
}

std::vector<Ref<Unit>> Roster::units() const {
  std::vector<Ref<Unit>> all;
  for (const auto& [uid, unit] : onField) all.push_back(unit);
  return all;
}

void Roster::enter(Unit& unit) {
  // Keeps a returning unit from being listed in both places.
  retreated.erase(unit.uid);
  onField.set(unit.uid, &unit);
}

bool Roster::takeOff(Unit& unit, bool isForGood) {
  const bool canReturn = !isForGood && unit.side == Common::Side::Player && unit.owner == Owner::Self;
  onField.erase(unit.uid);
  if (canReturn) retreated.set(unit.uid, &unit);
  return canReturn;
}

void Roster::AddReinforcement(int32_t turn, Reinforcement next) { joining[turn].push_back(std::move(next)); }

std::vector<Reinforcement> Roster::takeReinforcements(int32_t turn) {
  const auto* due = joining.find(turn);
  if (!due) return {};
  // Copied before the erase, since due points into joining.
  std::vector<Reinforcement> taken = *due;
  joining.erase(turn);
  return taken;
}

void Roster::addUnitCount(const Unit& unit, int32_t change) {
  using namespace Common::BattlePfeCountKey;
  // A change of -1 gives 1 and a change of +1 gives 0, so the destroyed counters never go down
  // here.
  const int32_t lost = std::max(0, -change);
  switch (unit.owner) {
    case Owner::Self:
      addUnitCount(playerCount, change);
      addUnitCount(playerDestoryed, lost);
      break;
    case Owner::Friend:
      addUnitCount(friendCount, change);
      addUnitCount(friendDestoryed, lost);
      break;
    case Owner::EnemyFriend:
      addUnitCount(EnemyfriendCount, change);
      break;
    default:
      addUnitCount(enemyCount, change);
  }
  // A boss counts here in addition to its owner's counter.
  if (unit.unitType == Common::UnitType::EnemyBoss) addUnitCount(enemyBossCount, change);
}

int32_t Roster::getUnitCount(const std::string& Owner) const {
  const auto held = pfeCount.find(Owner);
  // Looks up without adding an entry; an unknown key counts as 0.
  return held == pfeCount.end() ? 0 : held->second;
}
