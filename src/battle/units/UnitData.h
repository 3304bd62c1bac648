// A battle unit as it is in one fight: with that fight's statuses and the stats that follow from them.
// Statuses that skills give it land on the real unit.
#pragma once

#include "battle/combat/StatusList.h"
#include "battle/units/IUnit.h"

class UnitData : public IUnit {
 public:
  UnitData& InitForm(Unit& u, const StatusList& DependStatusList);

  bool CheckStatus(int32_t statusID) const override;
  IUnit* GetHolderD() override { return this; }
  std::vector<Ref<Unit>> GetNearEnemys() const override;
  std::vector<Ref<Unit>> GetNearFriends() const override;
  const std::vector<Ref<Weapon>>& GetWeapons() const override;
  Ref<Weapon> GetCurWeapon() override;
  Ptr<UnitInfo> Get_unitInfo() const override { return unitInfo; }
  Ref<TileNode> GetCurentNode() const override;
  Common::Side Get_side() const override;
  int32_t Get_ID() const override;
  int32_t Get_curHP() const override;
  bool Get_isMoved() const override;
  Ref<StatusOwner> Get_StatusOwner() override;

  Ptr<UnitInfo> unitInfo;
  List<Status> statusList;
  Ref<Unit> RedirectedUnit;
};
