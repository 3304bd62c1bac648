#include "battle/units/Weapon.h"

#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/view/actions/AttackAction.h"

COMPONENT(Weapon)

const std::vector<TileNode*>& Weapon::GetRangeArea(const TileNode&) const {
  static const std::vector<TileNode*> none;
  return none;
}
const std::vector<ValidTarget>& Weapon::GetTargets(const TileNode&) const {
  static const std::vector<ValidTarget> none;
  return none;
}
Ref<Weapon> Weapon::Create(Ptr<WeaponInfo>, Unit&, Object&) { return {}; }
void Weapon::EmbedObject(Object& obj, bool isRight) {
  weaponGOs.insert(isRight ? weaponGOs.begin() : weaponGOs.end(), &obj);
}
void Weapon::Setup() {}
void Weapon::Show(bool) {}
bool Weapon::isReady() const { return false; }
void Weapon::UpdataCountDown() {}
void Weapon::UpdateUse() {}
void Weapon::Restore() {}
void Weapon::ProcessSavedData(const BattleWeaponRecord&) {}
void Weapon::CalcValidAttackArea(const std::vector<TileNode*>&, bool) {}
void Weapon::CalcValidTarget(bool) {}
std::vector<Ref<Unit>> Weapon::GetTargetUnits(const TileNode&) const { return {}; }
bool Weapon::CanTarget(const TileNode&, const TileNode&) const { return false; }
bool Weapon::CanTarget(const TileNode&, const Unit&) const { return false; }
std::vector<TileNode*> Weapon::GetValidAttackNodes(const Unit&, const TileNode&, int32_t) const { return {}; }
Ptr<DamageArea> Weapon::GetDamageArea(TileNode&, TileNode&) { return {}; }
void Weapon::Aim(Ptr<DamageArea>, int32_t) {}
void Weapon::Fired(int32_t, WeaponFiredDelegate) {}
void Weapon::Ultimate(Ptr<DamageArea>, int32_t, WeaponUltimateFiredDelegate,
                      WeaponUltimateCompletedDelegate) {}
void Weapon::Completed() {}
std::vector<SkillResult> Weapon::ExecuteSkills(Common::SkillType, SkillParameters&) { return {}; }
bool Weapon::IsAvailable() const { return false; }
IStatusHolder* Weapon::GetHolder() { return {}; }
void Weapon::RefreshStatusBonus() {}
