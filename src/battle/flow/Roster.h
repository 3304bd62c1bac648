// Who takes part in a battle: who is on the field, which of the player's units have been taken off it and may
// return, who will join, and how many each side has.
//
// Everybody may read it. Only the battle itself changes it: a unit takes the field with `enter`, and whoever
// leaves it goes through `takeOff`.
#pragma once

#include "battle/flow/Reinforcement.h"
#include "core/prelude.h"
#include "engine/core/OrderedMap.h"

#include <map>
#include <string>
#include <vector>

class Unit;

class Roster {
  using UnitsByID = engine::OrderedMap<int32_t, Ref<Unit>>;
  using Joining = engine::OrderedMap<int32_t, std::vector<Reinforcement>>;
  UnitsByID onField, retreated;
  Joining joining;

 public:
  using UnitMap = UnitsByID;
  const UnitMap& unitMap = onField;           // by uid, in the order in which they came
  const UnitMap& retreatUnits = retreated;    // the player's own that have fallen
  const Joining& turnReinforceMap = joining;  // by the turn in which they join

  Ref<Unit> GetUnit(int32_t unitUID) const;  // null when it is not on the field
  std::vector<Ref<Unit>> units() const;      // a snapshot of the field

  // Counters of each side, by Common::BattlePfeCountKey.
  void addUnitCount(const Unit& unit, int32_t change);
  void addUnitCount(const std::string& Owner, int32_t change) { pfeCount[Owner] += change; }
  int32_t getUnitCount(const std::string& Owner) const;

  Roster(const Roster&) = delete;

 protected:
  Roster() = default;

  void enter(Unit& unit);  // also one that returns
  // True when it may return: the player's own do, unless it is for good.
  bool takeOff(Unit& unit, bool isForGood = false);
  void AddReinforcement(int32_t turn, Reinforcement next);
  std::vector<Reinforcement> takeReinforcements(int32_t turn);  // who joins now

 private:
  std::map<std::string, int32_t> pfeCount;
};
