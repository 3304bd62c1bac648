// Plans one action for a unit that nobody steers: whom to go for, with which weapon, and from which tile.
//
// Whom it goes for is decided by the kinds derived from it; the unit's AI row names one. This class has the
// plan itself and the search for paths, which every unit uses to walk.
#pragma once

#include "core/prelude.h"

#include <vector>

class TileNode;
class Unit;
struct AiDSData;

class UnitAI {
 public:
  static Ptr<UnitAI> Create(Unit& u, int32_t ai);
  UnitAI(Unit& u, Ptr<AiDSData> src) : linkedUnit(&u), dsData(std::move(src)) {}
  virtual ~UnitAI() = default;

  void Prepare();  // a fresh plan
  void Reset();    // forgets it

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
  virtual Ref<Unit> FindPrimaryTarget();
  virtual Ref<Unit> FindSecondaryTarget();
  virtual Ref<Unit> FindTarget(const std::vector<Ref<Unit>>& tgts);

  Ref<Unit> linkedUnit;
  Ptr<AiDSData> dsData;  // null when the unit's AI has no row
};
