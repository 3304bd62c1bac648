// Plans one action for a unit that nobody steers: whom to go for, with which weapon, and from which tile.
//
// Whom it goes for is decided by the rules derived from it (UnitAIRules.h); the unit's AI row names one. This
// class has the plan itself and the search for paths, which every unit uses to walk.
#pragma once

#include "core/prelude.h"

#include <string>
#include <vector>

class TileNode;
class Unit;
struct AiDSData;

class UnitAI {
 public:
  static Ptr<UnitAI> Create(Unit& u, int32_t ai);
  UnitAI(Unit& u, Ptr<AiDSData> src);
  virtual ~UnitAI() = default;

  static inline int32_t AITraceUnit = -1;  // for developers: whose plans are logged

  // A fresh plan. The unit's areas and its weapons' targets must be up to date.
  void Prepare();
  void Reset();  // forgets it

  bool isPrepared = false;
  int32_t weaponIndex = -1;  // -1: no attack
  Ref<TileNode> tgtNode;     // none: stay
  Ref<Unit> tgtUnit;
  int32_t healWeapon = -1;  // the first healing weapon that is ready

  Ptr<AiDSData> DsData() const { return dsData; }

  // The tiles from the one after `start` to `goal`; false when there is no way. Without `ignoreMove` it keeps
  // to where the unit can go in this action.
  static bool FindPath(const Unit& u, TileNode& start, TileNode& goal, std::vector<TileNode*>& result,
                       bool ignoreMove);

 protected:
  using Units = std::vector<Ref<Unit>>;
  virtual Ref<Unit> FindPrimaryTarget();    // whom to go for
  virtual Ref<Unit> FindSecondaryTarget();  // whom to hit from the planned tile instead; chooses the weapon
  virtual Ref<Unit> FindTarget(const Units&);  // of those that a weapon can hit; nobody here

  // Tells developers what it weighs and decides.
  void report(const Ref<Unit>& target, const std::string& msg) const;
  void report(const Ref<Unit>& candidate, const char* criterion, int64_t value) const;

  // Of one side, the unit itself left out. Only those up to `detect` tiles away, unless that is 0.
  Units GetUnits(bool tgtEnemy, int32_t detect) const;
  bool canHeal() const { return healWeapon != -1; }

  Ref<Unit> linkedUnit;
  Ptr<AiDSData> dsData;

 private:
  void CalcValidAction();
  int32_t GetHealingPower() const;
  bool followTutorial();
  bool findFiringTile(const std::vector<bool>& reachable);
  void approach(const std::vector<bool>& reachable);
};
