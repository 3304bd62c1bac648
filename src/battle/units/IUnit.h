// A battle unit as skills, statuses and AI rules see it: the unit itself, or what it would be in a fight that
// is only thought through.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"

#include <vector>

class StatusOwner;
class TileNode;
class Unit;
class UnitInfo;
class Weapon;

class IUnit {
 public:
  virtual ~IUnit() = default;

  virtual bool CheckStatus(int32_t statusID) const = 0;
  virtual IUnit* GetHolderD() = 0;  // whom to ask for its statuses
  virtual std::vector<Ref<Unit>> GetNearEnemys() const = 0;
  virtual std::vector<Ref<Unit>> GetNearFriends() const = 0;  // itself included
  virtual const std::vector<Ref<Weapon>>& GetWeapons() const = 0;
  virtual Ref<Weapon> GetCurWeapon() = 0;
  virtual Ptr<UnitInfo> Get_unitInfo() const = 0;
  virtual Ref<TileNode> GetCurentNode() const = 0;  // where it is during its action
  virtual Common::Side Get_side() const = 0;
  virtual int32_t Get_ID() const = 0;
  virtual int32_t Get_curHP() const = 0;
  virtual bool Get_isMoved() const = 0;
  virtual Ref<StatusOwner> Get_StatusOwner() = 0;  // who gets statuses that it is given
};
