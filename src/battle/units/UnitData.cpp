/*
 * Gives a fight its own view of a unit: statuses and stats are held here, while HP, weapons, tile
 * and side are read from the real unit at each call. InitForm must come first, as the other calls
 * go through what it sets.
 */
#include "battle/units/UnitData.h"

#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"

UnitData& UnitData::InitForm(Unit& u, const StatusList& DependStatusList) {
  RedirectedUnit = &u;
  statusList = DependStatusList.statusList;
  // The bonuses go onto a clone, so that they don't pile up on the unit's own stats from fight to
  // fight.
  unitInfo = u.unitInfo->Clone();
  unitInfo->Setup(DependStatusList.statusBonus);
  return *this;
}

// Looks only at the statuses given for this fight, not at those on the real unit.
bool UnitData::CheckStatus(int32_t statusID) const {
  return std::any_of(statusList.begin(), statusList.end(),
                     [&](const auto& status) { return status->ID() == statusID; });
}
std::vector<Ref<Unit>> UnitData::GetNearEnemys() const { return RedirectedUnit->GetNearEnemys(); }
std::vector<Ref<Unit>> UnitData::GetNearFriends() const { return RedirectedUnit->GetNearFriends(); }
const std::vector<Ref<Weapon>>& UnitData::GetWeapons() const { return RedirectedUnit->GetWeapons(); }
Ref<Weapon> UnitData::GetCurWeapon() { return RedirectedUnit->GetCurWeapon(); }
Ref<TileNode> UnitData::GetCurentNode() const { return RedirectedUnit->GetCurentNode(); }
Common::Side UnitData::Get_side() const { return RedirectedUnit->side; }
int32_t UnitData::Get_ID() const { return RedirectedUnit->uid; }
// Read live, so damage taken during the fight shows here at once.
int32_t UnitData::Get_curHP() const { return RedirectedUnit->curHP; }
bool UnitData::Get_isMoved() const { return RedirectedUnit->isMoved; }
Ref<StatusOwner> UnitData::Get_StatusOwner() { return RedirectedUnit->Get_StatusOwner(); }
