#include "battle/units/Unit.h"

#include "battle/combat/DamageArea.h"
#include "battle/flow/TileNode.h"
#include "battle/sync/BattleRecord.h"
#include "battle/units/UnitAI.h"
#include "battle/units/Weapon.h"
#include "core/async/HelpDelayer.h"
#include "robots/models/UnitModel.h"
#include "robots/rules/UnitInfo.h"

COMPONENT(Unit, OnIdleCompleted, OnWeaponReady, OnWeaponFired, OnAttackCompleted, OnHurtCompleted,
          OnBlockCompleted, OnDodgeCompleted, OnDownCompleted)

Unit& Unit::Create(int32_t, UnitModel& model) {
  Ref<Unit> made = model.object().add<Unit>();
  made->unitModel = &model;
  return *made;
}
void Unit::DelayCall(float delay, std::function<void()> call) {
  HelpDelayer::Instance()->SafeDelayDo(this, delay, std::move(call));
}
const List<Skill>& Unit::GetSkills(Common::SkillType) const {
  static const List<Skill> none;
  return none;
}
void Unit::Init(bool replayMode, bool syncBattleMode, int32_t id, int64_t acID, Ptr<UnitInfo> info,
                Common::UnitType uType, Common::Side s, Common::Owner o, int32_t ai, int32_t hp,
                UnitEventDelegate onEvent) {
  isReplay = replayMode;
  isSyncBattle = syncBattleMode;
  uid = id;
  acctID = acID;
  unitInfo = std::move(info);
  unitType = uType;
  side = s;
  owner = o;
  aiStyle = ai;
  curHP = hp;
  onUnitEvent = std::move(onEvent);
}
Ref<Weapon> Unit::EquipWeapon(int32_t) { return {}; }
void Unit::Setup() {}
void Unit::ProcessSavedData(const BattleUnitRecord& savedData) {
  isLeader = savedData.isLeader;
  isSupporter = savedData.isSupport;
  isActed = savedData.isActed;
  isDead = savedData.isDead;
  curHP = savedData.curHP;
}
void Unit::Unavaible() {}
void Unit::Arrive(bool) {}
void Unit::Reinforce(bool) {}
void Unit::Arrived() {}
void Unit::StartUp(bool) {}
bool Unit::isAir() const { return unitInfo && unitInfo->landform == Common::Landform::Air; }
bool Unit::isAI() const { return false; }
bool Unit::CanMove() const { return false; }
bool Unit::CanControl() const { return false; }
void Unit::Prepare(bool) {}
void Unit::Activity() {}
void Unit::Selected() {}
void Unit::Deselected() {}
void Unit::Reset() {}
void Unit::OnActed(ActionType) {}
void Unit::CalcActionSpeed(bool) {}
void Unit::OnSpeedUp(int32_t) {}
void Unit::OnSlowDown(int32_t) {}
void Unit::LinkWith(Ref<TileNode> n, bool setPos, bool) {
  if (node) node->UnLinkWith(*this);
  node = curNode = n;
  n->unit = this;
  if (setPos) object().setPosition(n->object().position());
}
bool Unit::CanStandOn(Ref<TileNode>) const { return false; }
std::vector<Ref<Unit>> Unit::GetUnits(bool) const { return {}; }
void Unit::CalcMovementArea() {}
void Unit::CalcArea() {}
void Unit::CalcAttackArea(bool) {}
void Unit::CalcValidTarget(bool) {}
int32_t Unit::GetLandformConsume(int32_t) const { return 0; }
void Unit::MoveToTarget(Ref<TileNode>, bool) {}
void Unit::MoveTo(TileNode&, bool) {}
std::vector<int32_t> Unit::GetMovePath() const { return {}; }
void Unit::ConfirmAction() {}
void Unit::CancelAction() {}
void Unit::ReleaseAction() {}
bool Unit::FaceToTarget(const TileNode&, const TileNode&, std::function<void()>, bool) { return false; }
void Unit::RotateToDirection(int32_t) {}
void Unit::RotateToDirection(float, float, float) {}
void Unit::ShowActionDetail() {}
void Unit::HideActionDetail() {}
void Unit::ShowDamageArea(Ptr<DamageArea>) {}
void Unit::HideDamageArea() {}
void Unit::ShowNodeAttackArea(int32_t) {}
void Unit::HideNodeAttackArea(int32_t) {}
void Unit::ShowTargets() {}
void Unit::HideTargets() {}
Ref<Weapon> Unit::GetWeapon(int32_t) const { return {}; }
Ref<Weapon> Unit::GetWeaponByID(int32_t) const { return {}; }
int32_t Unit::GetWeaponIndex(int32_t) const { return -1; }
void Unit::SelectWeapon(int32_t, bool) {}
void Unit::SelectWeaponByID(int32_t, bool) {}
void Unit::SetWeaponEnable(bool) {}
bool Unit::CanTakeAction(Ref<Unit>) { return false; }
void Unit::TakeAction(Ref<Unit>) {}
bool Unit::IsInDamageArea(const Unit&) { return false; }
Ptr<DamageArea> Unit::GetDamageArea(const Unit&) { return {}; }
void Unit::ConfirmAttack() {}
void Unit::SetupAttack(int32_t) {}
void Unit::SetupAttack(int32_t, Unit&) {}
void Unit::PerpareFight(TileNode&) {}
void Unit::StartAttack(TileNode&, const std::vector<Ref<Unit>>&) {}
void Unit::AttackEnded(const StartAttackResult&) {}
void Unit::StartDefend(bool) {}
void Unit::DoHurt(const AttackResult&, int32_t) {}
void Unit::DoUltimateHurt(const AttackResult&) {}
void Unit::DoHeal(const AttackResult&, int32_t) {}
void Unit::DefendEnded(const StartAttackResult&) {}
void Unit::ActionComplete(const StartAttackResult*) {}
void Unit::UpdateHP(int32_t) {}
void Unit::ShowNum(int32_t, bool, bool, bool, bool) {}
void Unit::OnIdleCompleted() {}
void Unit::OnWeaponReady() {}
void Unit::OnWeaponFired(int32_t) {}
void Unit::OnAttackCompleted() {}
void Unit::OnHurtCompleted() {}
void Unit::OnBlockCompleted() {}
void Unit::OnDodgeCompleted() {}
void Unit::OnDownCompleted() {}
void Unit::UnitRetreated() {}
void Unit::UnitDead() {}
void Unit::Destoryed(bool) {}
void Unit::Resurrect() {}
Ptr<Skill> Unit::GetSkill(int32_t) { return {}; }
std::vector<SkillResult> Unit::ExecuteSkills(Common::SkillType, SkillParameters&) { return {}; }
void Unit::ExecutePassiveSkills() {}
void Unit::ExecuteLeaderSkills() {}
void Unit::ExecuteLandformSkills() {}
void Unit::ExecutePostActionSkills(const StartAttackResult*, Ref<Unit>, Ref<Weapon>) {}
void Unit::ExecuteCommonPostFightSkills(const StartAttackResult*, Ref<Unit>, Ref<Weapon>) {}
void Unit::OpenUpEnchantmentSkills(TileNode&, bool) {}
void Unit::CloseUpEnchantmentSkills(bool) {}
void Unit::ExecuteEnchantmentSkill(Skill&) {}
void Unit::UnexecuteEnchantmentSkill(Skill&) {}
void Unit::AddAbnormalStatus(int32_t, int32_t, const std::string&, const std::string&, const std::string&) {}
void Unit::UpdateWeaponTimeValueOnlyByTurn() {}
void Unit::RemoveStatus(Ptr<Status>, bool) {}
void Unit::RefreshStatusBonus() {}
bool Unit::CheckStatusProtection(int32_t, SkillParameters&) { return false; }
void Unit::OnStatusEvent(Status&, int32_t) {}
void Unit::AIExecuteProject() {}
void Unit::MakeDecisionByAI() {}
void Unit::ClearAIDecision() {}
void Unit::OnSwitchAuto(bool) {}
void Unit::SetupAnimator() {}
void Unit::UpdateAnimator() {}
void Unit::UpdateAnimatorByWeaponChange(const std::string&, const std::string&) {}
void Unit::PrepareAnims() {}
void Unit::PlayAnim(const std::string&) {}
void Unit::PlayIdleAnim(const std::string&) {}
void Unit::PlayHurt() {}
void Unit::PlayDodge() {}
void Unit::PlayDown() {}
void Unit::PlayBlock() {}
float Unit::getAnimateLength(const std::string&) const { return 0; }
void Unit::SetActive(bool) {}
void Unit::SetIndicatorEnable(bool) {}
void Unit::EnableUnitCollider(bool) {}
void Unit::ShowEngineEffect(bool) {}
void Unit::ShowShadow(bool) {}
std::vector<Ref<Object>> Unit::GetModelParts() const {
  return unitModel ? unitModel->GetAllParts() : std::vector<Ref<Object>>();
}
Ref<Weapon> Unit::GetCurWeapon() { return {}; }
