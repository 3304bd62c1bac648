// A weapon's making, its readiness, and its attack. What it reaches is in WeaponRange.cpp.
#include "battle/units/Weapon.h"

#include "battle/flow/BattleResourceManager.h"
#include "battle/flow/TileNode.h"
#include "battle/sync/BattleRecord.h"
#include "battle/units/Unit.h"
#include "battle/view/actions/AttackAction.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "core/async/HelpDelayer.h"
#include "robots/models/RobotAnimDefine.h"

#include <algorithm>

COMPONENT(Weapon)

Ref<Weapon> Weapon::Create(Ptr<WeaponInfo> wInfo, Unit& u, Object& parent) {
  if (!wInfo) return nullptr;
  const Ref<Weapon> made = Object::make(wInfo->wName(), &parent)->add<Weapon>();
  made->Init(std::move(wInfo), u);
  return made;
}

void Weapon::Init(Ptr<WeaponInfo> wInfo, Unit& u) {
  weaponInfo = std::move(wInfo);
  unit = &u;
  // Must come before the lines below, which read their values from the sheet.
  weaponInfo->Setup(Get_bonus());
  wIndex = weaponInfo->wIndex;
  wID = weaponInfo->wID;
  // A positive start cool-down wins; otherwise the normal one applies from the beginning. With 0
  // and 3 the weapon starts at 3 and needs three countdowns before it is ready.
  countDown = startCoolDown() > 0 ? startCoolDown() : coolDown();
  curAmmo = maxAmmo();
  isAdditionalPart = additionalPartID() != 0;
  for (const auto& [skillType, rows] : weaponInfo->skillDataMap)
    for (const auto& row : rows) skillMap[skillType].push_back(Skill::Create(skillType, row));
  prepareAnims();
}

void Weapon::prepareAnims() const {
  const std::string land = RobotAnimDefine::ANIM_LAND_SUFFIX, air = RobotAnimDefine::ANIM_AIR_SUFFIX;
  const auto prepare = [](const std::string& id, const std::string& suffix) {
    // Both an empty ID and "0" mean that there is no animation to prepare.
    if (!id.empty() && id != "0") BattleResourceManager::PrepareRobotAnim(id + suffix);
  };
  for (const auto& id : {atkActionID(), idleActionID()}) prepare(id, unit->isAir() ? air : land);
  for (const auto& suffix : {land, air}) prepare(defActionID(), suffix);  // whoever is hit by it
}

void Weapon::EmbedObject(Object& obj, bool isRight) {
  weaponGOs.insert(isRight ? weaponGOs.begin() : weaponGOs.end(), &obj);
}

// Asked for twice, at the set-up and when the unit arrives. A second action would turn its fire boxes again.
void Weapon::Setup() {
  if (atkAction) return;
  const int32_t action = weaponInfo->battleActionID();
  atkAction = AttackAction::Create(action, *unit, weaponGOs);
  if (!atkAction && !isAdditionalPart) Debug::LogError(wID, "atkAction not found:", action);
}

void Weapon::Show(bool isShow) {
  for (const auto& part : weaponGOs)
    if (part) part->setActive(isShow);
}

// Use, cool-down and ammunition.

bool Weapon::isReady() const {
  // A coolDown() of 0 makes the weapon ready whatever countDown says. A maxAmmo() of 0 means that
  // ammunition isn't counted, while a negative one keeps the weapon from being ready. With 5 at
  // most and 0 left it isn't ready either.
  if (countDown >= 1 && coolDown() != 0) return false;
  if (maxAmmo() != 0 && (maxAmmo() < 1 || curAmmo < 1)) return false;
  return !isAdditionalPart;
}

void Weapon::UpdataCountDown() { countDown = std::max(countDown - 1, 0); }
void Weapon::UpdateAmmo() { curAmmo = std::max(curAmmo - 1, 0); }

// Starts the full cool-down and takes one round. Both counters stop at 0, so a weapon without
// counted ammunition passes through here unharmed.
void Weapon::UpdateUse() {
  countDown = coolDown();
  UpdateAmmo();
}

void Weapon::Restore() {
  countDown = 0;
  curAmmo = maxAmmo();
}

void Weapon::ProcessSavedData(const BattleWeaponRecord& savedData) {
  curAmmo = savedData.ammo;
  countDown = savedData.cdTime;
}

// The attack as it is played. Without an attack action its callbacks still come, but on the next frames, as
// nobody expects them before the attack has begun.

void Weapon::Aim(Ptr<DamageArea> da, int32_t time) {
  if (atkAction)
    atkAction->Aim();
  else
    Debug::LogError("Weapon Aim no action:", wID);
  // Runs even without an action, so the use is still paid for and Fired has its area.
  WeaponUsed(std::move(da), time);
}

void Weapon::WeaponUsed(Ptr<DamageArea> da, int32_t) {
  targetArea = std::move(da);
  if (atkAction) atkAction->Reset();
  // Paid once per Aim or Ultimate and not per shot: an attack of three shots costs one round.
  UpdateUse();
}

void Weapon::Fired(int32_t idx, WeaponFiredDelegate cb) {
  onWeaponFired = std::move(cb);
  // The callback can come after the weapon is gone, so it holds a Ref and tests it before use.
  const auto landed = [self = Ref<Weapon>(this)](Ref<TileNode> n, int32_t index, const std::string& effectID,
                                                 const std::string& soundID) {
    if (self) self->OnActionCompleted(n, index, effectID, soundID);
  };
  if (atkAction) return atkAction->Fire(idx, targetArea, landed);
  // The area is captured now, because targetArea may belong to another attack by the time this
  // runs. No area means no reports.
  HelpDelayer::Instance()->SafeDelayDo(this, 0, [this, idx, landed, area = targetArea] {
    if (!area) return;
    // Loops over a copy of the tiles, so that a callback which changes the area can't upset the
    // loop.
    for (TileNode* n : std::vector(area->area)) landed(n, idx, dEffectID(), dSoundID());
  });
}

void Weapon::Ultimate(Ptr<DamageArea> da, int32_t time, WeaponUltimateFiredDelegate firedCB,
                      WeaponUltimateCompletedDelegate completedCB) {
  WeaponUsed(std::move(da), time);
  onWeaponUltimateFired = std::move(firedCB);
  onWeaponUltimateCompleted = std::move(completedCB);
  const Ref<Weapon> self = this;
  const auto hit = [self](TileNode& n, int32_t, const std::string&) {
    if (self) self->OnUltmateTargetHurt(&n);
  };
  const auto completed = [self](Ref<TileNode>, int32_t, const std::string&, const std::string&) {
    if (self) self->OnUltmateCompleted();
  };
  if (atkAction) return atkAction->Fire(0, targetArea, hit, completed);
  HelpDelayer::Instance()->SafeDelayDo(this, 0, [this, area = targetArea] {
    // Queued from within the first delay, so completion follows the hits that are reported below
    // in the same call. It stands before the test for an area, so that the attack also ends when
    // there is none.
    HelpDelayer::Instance()->SafeDelayDo(this, 0, [this] { OnUltmateCompleted(); });
    if (!area) return;
    for (TileNode* n : std::vector(area->area)) OnUltmateTargetHurt(n);
  });
}

void Weapon::Completed() {
  if (atkAction) atkAction->Stop();
}

void Weapon::OnActionCompleted(Ref<TileNode> n, int32_t index, const std::string& effectID,
                               const std::string& soundID) {
  if (!n || !n->unit) return;
  const bool isFriend = n->unit->side == unit->side;
  // A healing weapon reports friends and other weapons report foes, since both flags must agree. A
  // friend standing in the blast of a normal weapon gives true against false and is passed over,
  // as are empty tiles above.
  if (isFriend == isHeal() && onWeaponFired) onWeaponFired(*unit, *n->unit, index, effectID, soundID);
}

// Unlike a normal shot, it reports tiles without a unit too, with a null target, and doesn't
// compare sides. The receiver has to sort them out.
void Weapon::OnUltmateTargetHurt(Ref<TileNode> n) {
  if (onWeaponUltimateFired) onWeaponUltimateFired(*unit, n ? n->unit : nullptr);
}

void Weapon::OnUltmateCompleted() {
  if (onWeaponUltimateCompleted) onWeaponUltimateCompleted(*unit);
}

// As status owner, and its skills.

std::vector<SkillResult> Weapon::ExecuteSkills(Common::SkillType skillType, SkillParameters& hash) {
  std::vector<SkillResult> results;
  const List<Skill>* skills = skillMap.find(skillType);
  if (!skills) return results;
  // Runs over a copy of the list, so the loop holds even if a skill changes the weapon's skills
  // while it executes.
  for (const auto& skill : List<Skill>(*skills))
    if (auto result = skill->Execute(hash)) results.push_back(std::move(*result));
  return results;
}

bool Weapon::IsAvailable() const { return unit && unit->isAvailable; }
IStatusHolder* Weapon::GetHolder() { return unit.get(); }

void Weapon::RefreshStatusBonus() {
  // The bonus is renewed first, because the sheet was given it in Init and works out its real
  // values after it.
  StatusOwner::RefreshStatusBonus();
  weaponInfo->UpdateRealValue();
}
