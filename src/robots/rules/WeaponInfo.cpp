/*
 * Gives the columns of a weapon's master row the names that callers use. Nothing is cached, so
 * each getter reads dsData anew, and dsData must be set before the first of them is called.
 */
#include "robots/rules/WeaponInfo.h"

#include "wire/master/parts.h"

Ptr<WeaponInfo> WeaponInfo::Create(int32_t, int32_t, int32_t) { return nullptr; }
WeaponInfo& WeaponInfo::addSpSkills(const std::vector<int32_t>&) { return *this; }

void WeaponInfo::Setup(Ptr<StatusBonus>) {}
void WeaponInfo::UpdateRealValue() {}
int32_t WeaponInfo::GetInstantBonusedAtk() const { return basePower; }

int32_t WeaponInfo::rare() const { return dsData->Rare; }
int32_t WeaponInfo::category() const { return dsData->BigGroup; }
int32_t WeaponInfo::group() const { return dsData->WGroup; }
// Type01 and Type03 are also the columns by which auto-assembly filters weapons; Type02 plays no
// part there.
int32_t WeaponInfo::energyType() const { return dsData->Type01; }
int32_t WeaponInfo::type() const { return dsData->Type02; }
int32_t WeaponInfo::damageType() const { return dsData->Type03; }
// Three columns with similar names follow: AttackTime, HitTime and plain Time, which is the
// ammunition. All are int32_t, so a mix-up would still compile.
int32_t WeaponInfo::times() const { return dsData->AttackTime; }
int32_t WeaponInfo::hitNum() const { return dsData->HitTime; }
int32_t WeaponInfo::maxAmmo() const { return dsData->Time; }
int32_t WeaponInfo::coolDown() const { return dsData->CDTime; }
int32_t WeaponInfo::startCoolDown() const { return dsData->StartCDTime; }
int32_t WeaponInfo::shieldRate() const { return dsData->ShieldRate; }
int32_t WeaponInfo::shieldDef() const { return dsData->ShieldDEF; }
int32_t WeaponInfo::minRange() const { return dsData->MinRange; }
int32_t WeaponInfo::maxRange() const { return dsData->MaxRange; }
int32_t WeaponInfo::rangeType() const { return dsData->AttackRangeType; }
int32_t WeaponInfo::rangeValue() const { return dsData->AttackRangeValue1; }
int32_t WeaponInfo::statusID() const { return dsData->StatusID; }
int32_t WeaponInfo::statusRate() const { return dsData->StatusRate; }
// A reference into the row, not a copy: it must not be kept longer than dsData.
const std::string& WeaponInfo::wName() const { return dsData->Name; }
const std::string& WeaponInfo::modelID() const { return dsData->Model3DID; }
int32_t WeaponInfo::additionalPartID() const { return dsData->AdditionalPartID; }
int32_t WeaponInfo::battleActionID() const { return dsData->BattleActionID; }
