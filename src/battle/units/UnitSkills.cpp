// A unit as a bearer of skills and statuses.
#include "assets/SoundDefine.h"
#include "assets/SoundManager.h"
#include "battle/combat/EnchantmentSkill.h"
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/master/enemies.h"
#include "wire/master/skills.h"

#include <cstdlib>

using Common::SkillType;
using Common::StatusCategory;
using Common::StatusForm;
using Common::StatusTime;
using Common::StatusType;

namespace {

Ptr<StatusDSData> statusRow(int32_t statusID) {
  return DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, statusID);
}

// A status that lasts on its own, and does something each time it fires.
bool lasts(const Status& status) {
  return status.Form() == StatusForm::Continue || status.Form() == StatusForm::AddWithStack_DeduceTime;
}

// Those that are counted by turns or actions stay until their time is over.
bool endsWithGround(const StatusDSData& row) {
  return row.Time != StatusTime::Turn_Base && row.Time != StatusTime::Action_Base;
}

SkillParameters afterFight(const StartAttackResult* atkResult, const Ref<Unit>& target,
                           const Ref<Weapon>& targetWeapon) {
  // self and selfWeapon stay unset here, because the three-argument ExecuteSkills fills them in on
  // its own copy.
  SkillParameters hash;
  hash.attackResult = atkResult;
  hash.target = target.get();
  hash.targetWeapon = targetWeapon;
  return hash;
}

}  // namespace

// Appends to skillMap and clears nothing, so calling it again on a filled map would give the unit
// its skills twice.
void Unit::UpdateSkills() {
  for (const auto& [skillType, rows] : unitInfo->skillDataMap) {
    List<Skill>& skills = skillMap[skillType];
    for (const auto& row : rows) {
      const Ptr<Skill> skill = skills.emplace_back(Skill::Create(skillType, row));
      // The carrier is noted because an enchantment is also executed by other units, and
      // ExecuteEnchantmentSkill must then tell whose skill it is.
      if (auto* enchantment = dynamic_cast<EnchantmentSkill*>(skill.get())) enchantment->carrier = this;
    }
  }
}

const List<Skill>& Unit::GetSkills(SkillType skillType) const {
  // Stands in for a skill type that the unit lacks, so that a reference can be returned without
  // adding an empty entry to the map.
  static const List<Skill> none;
  const List<Skill>* own = skillMap.find(skillType);
  return own ? *own : none;
}

// The unit's own skills are searched before those of its current weapon, so on an equal ID the
// unit's own one is returned. Null when neither has it, or when no weapon is held.
Ptr<Skill> Unit::GetSkill(int32_t skillID) {
  const auto search = [skillID](const SkillMap& skills) -> Ptr<Skill> {
    for (const auto& [skillType, list] : skills)
      for (const auto& skill : list)
        if (skill->id() == skillID) return skill;
    return nullptr;
  };
  if (const Ptr<Skill> own = search(skillMap)) return own;
  const Ref<Weapon> weapon = GetCurWeapon();
  return weapon ? search(weapon->skills()) : nullptr;
}

// Running them.

std::vector<SkillResult> Unit::ExecuteSkills(SkillType skillType, SkillParameters& hash) {
  // Gathers results without applying them: first from the unit's own skills, then from its current
  // weapon's. Skills whose Execute yields nothing leave no entry, so the results can be fewer than
  // the skills.
  std::vector<SkillResult> results;
  for (const auto& skill : GetSkills(skillType))
    if (auto result = skill->Execute(hash)) results.push_back(std::move(*result));
  if (const Ref<Weapon> weapon = GetCurWeapon())
    for (SkillResult& result : weapon->ExecuteSkills(skillType, hash)) results.push_back(std::move(result));
  return results;
}

// Runs the skills and applies what they yield, whereas the two-argument form merely returns it.
// The hash is taken by value, so self and selfWeapon are set without touching the caller's. In a
// replay nothing is run.
void Unit::ExecuteSkills(SkillType skillType, StatusCategory category, SkillParameters hash) {
  if (isReplay) return;
  hash.self = this;
  hash.selfWeapon = GetCurWeapon();
  for (const SkillResult& result : ExecuteSkills(skillType, hash))
    BattleBase::ProcessSkillResult(result, unitSkillCausers, category, hash, this);
}

void Unit::ExecutePassiveSkills() { ExecuteSkills(SkillType::Passive, StatusCategory::Passive, {}); }
void Unit::ExecuteLeaderSkills() { ExecuteSkills(SkillType::Leader, StatusCategory::Passive, {}); }
void Unit::ExecuteLandformSkills() { ExecuteSkills(SkillType::Landform, StatusCategory::Landform, {}); }

void Unit::ExecutePostActionSkills(const StartAttackResult* atkResult, Ref<Unit> target,
                                   Ref<Weapon> targetWeapon) {
  ExecuteSkills(SkillType::Post_Action, StatusCategory::Abnormal,
                afterFight(atkResult, target, targetWeapon));
}
void Unit::ExecuteCommonPostFightSkills(const StartAttackResult* atkResult, Ref<Unit> target,
                                        Ref<Weapon> targetWeapon) {
  ExecuteSkills(SkillType::CommonPostFight, StatusCategory::Abnormal,
                afterFight(atkResult, target, targetWeapon));
}

// The caller must have set hash.self; abnormalType is written here before the skills run. One
// protecting result is enough, from the unit or from its current weapon.
bool Unit::CheckStatusProtection(int32_t statusID, SkillParameters& hash) {
  hash.abnormalType = statusID;
  const auto results = ExecuteSkills(SkillType::Protection, hash);
  return std::any_of(results.begin(), results.end(), [](const auto& result) { return result.isProtected; });
}

// Enchantments: its own lie on the tiles around it, and those of others work on it.

void Unit::OpenUpEnchantmentSkills(TileNode& n, bool statusCreate) {
  for (const auto& skill : GetSkills(SkillType::Enchantment)) skill->OpenUp(n, statusCreate);
}
void Unit::CloseUpEnchantmentSkills(bool statusRemove) {
  for (const auto& skill : GetSkills(SkillType::Enchantment)) skill->CloseUp(statusRemove);
}

void Unit::ExecuteEnchantmentSkill(Skill& skill) {
  const auto* enchantment = dynamic_cast<EnchantmentSkill*>(&skill);
  // Falls back to this unit when the skill is no enchantment or has no carrier.
  const Ref<Unit> carrier = enchantment && enchantment->carrier ? enchantment->carrier : Ref<Unit>(this);
  SkillParameters hash;
  hash.self = carrier.get();
  // The roles are split: the carrier acts as self, with its own weapon, while this unit is the
  // target. The result is still recorded among this unit's unitSkillCausers.
  hash.target = this;
  hash.selfWeapon = carrier->GetCurWeapon();
  if (const auto result = skill.Execute(hash))
    BattleBase::ProcessSkillResult(*result, unitSkillCausers, StatusCategory::Enchantment, hash,
                                   carrier.get());
}
void Unit::UnexecuteEnchantmentSkill(Skill& skill) { skill.Unexecute(*this); }

// Statuses.

void Unit::AddAbnormalStatus(int32_t statusID, int32_t causerType, const std::string& causerName,
                             const std::string& causerReason, const std::string& fromskill) {
  SkillParameters hash;
  hash.self = this;
  // Protection is asked first, so a status that is warded off brings neither sound nor a new
  // movement area. An ID without a row ends just as quietly.
  if (CheckStatusProtection(statusID, hash)) return;
  const Ptr<StatusDSData> row = statusRow(statusID);
  if (!row) return;
  AddStatus(StatusCategory::Abnormal, *this, row, causerType, causerName, causerReason, fromskill);
  if (!BattleBase::instance->isCatchingUp)
    SoundManager::PlaySE(row->Type == StatusType::Buff ? SoundDefine::SE_STATUS_BUFF
                                                       : SoundDefine::SE_STATUS_DEBUFF);
  // The area depends on the movement bonus, so it is worked out again when the status changes
  // that, provided the unit is on a tile.
  if (row->RobotMove != 0 && curNode) CalcArea();
}

void Unit::RemoveStatus(Ptr<Status> status, bool isForce) {
  // Read before the removal, because the pointer is moved away in the next call and can't be asked
  // afterwards.
  const bool changesMove = status->RobotMove != 0;
  StatusHolder::RemoveStatus(std::move(status), isForce);
  if (changesMove) CalcArea();
}

// The holder renews its bonus before the sheet's real values are worked out again. The test allows
// a refresh while there is no unitInfo.
void Unit::RefreshStatusBonus() {
  StatusHolder::RefreshStatusBonus();
  if (unitInfo) unitInfo->UpdateRealValue();
}

// What a tile's ground does to units that move like this one; 0 for nothing.
int32_t Unit::landformStatus(const TileNode& tile) const {
  const LandformDSData& row = *tile.dsData;
  switch (static_cast<Common::Landform>(unitInfo->landform)) {
    case Common::Landform::Normal:
      return row.StatusID;
    case Common::Landform::Air:
      return static_cast<int32_t>(row.StatusIDAir);
    case Common::Landform::Water:
      return static_cast<int32_t>(row.StatusIDWater);
    default:
      return 0;
  }
}

void Unit::AffectLandformStatus() {
  // Without a tile the ID is 0, which means no effect. Otherwise the status takes the same way as
  // other abnormal ones, so protection skills can ward it off.
  const int32_t id = node ? landformStatus(*node) : 0;
  if (id != 0)
    AddAbnormalStatus(id, static_cast<int32_t>(Common::StatusCauserType::Landform), node->dsData->Name, "",
                      "landform");
}

void Unit::RemoveLandformStatus(int32_t statusID) {
  const Ptr<StatusDSData> row = statusID == 0 ? nullptr : statusRow(statusID);
  // For example, a status whose Time is Turn_Base outlasts the step off its tile, while one that
  // is counted by neither turns nor actions is removed at once.
  if (row && endsWithGround(*row)) RemoveStatus(*this, statusID, true);
}

// All but the landform skills, which the fight runs on the same copies.
void Unit::foreseeGround(StatusList& copies) {
  if (curNode != node) {
    const int32_t left = node ? landformStatus(*node) : 0;
    // On another tile, two kinds go: what landform skills gave, and the status of the tile left
    // behind if it ends with the ground. The owner test spares a status of the same ID that
    // belongs to a weapon.
    erase_if(copies.statusList, [&](const Ptr<Status>& s) {
      return s->category == StatusCategory::Landform ||
             (s->owner == this && s->ID() == left && endsWithGround(*s->srcData));
    });
  }
  SkillParameters hash;
  hash.self = this;
  const Ptr<StatusDSData> row = statusRow(landformStatus(*curNode));
  if (row && !CheckStatusProtection(row->ID, hash)) {
    const auto status = Status::Create(row, static_cast<int32_t>(Common::StatusCauserType::Landform),
                                       curNode->dsData->Name, "", "landform");
    // Bound to this unit but added to the copies alone, so the forecast doesn't show on the unit
    // itself.
    status->Setup(*this);
    copies.AddStatus(status, false);
  }
  copies = copies.Clone();  // whose sum is made anew
}

void Unit::UpdateLandformEffect() {
  // The old landform results must go before the skills run again, or those of the previous ground
  // would remain beside the new ones.
  RemoveStatus(StatusCategory::Landform, true);
  ExecuteLandformSkills();
}

template <class F>
void Unit::removeStatuses(F matches) {
  // Walks over a copy, since RemoveStatus takes entries out of the list. The event is fired while
  // the unit still holds the status.
  for (const auto& status : List<Status>(Get_statusList())) {
    if (!matches(*status)) continue;
    BattleEvent::FireAbnormalStatusRemovedEvent(*this, status);
    RemoveStatus(status, true);
  }
}

void Unit::RemoveNegativeState() {
  const int32_t ofGround = node ? node->dsData->StatusID : 0;
  removeStatuses([&](const Status& status) {
    // Debuffs of other forms than the two in lasts() stay, and so does one whose ID is the
    // StatusID of the tile under the unit.
    return status.Type() == StatusType::Debuff && lasts(status) && (!node || status.ID() != ofGround);
  });
}
void Unit::RemoveAllState() {
  removeStatuses([](const Status&) { return true; });
}

void Unit::OnStatusEvent(Status& s, int32_t code) {
  if (isReplay || isSyncBattle) return;
  // Completion is handled before the tests for death and form below, so a dead unit's statuses are
  // cleared too. Listeners hear of it before the status is removed.
  if (code == Status::EVENT_COMPLETED) {
    BattleEvent::FireStatusCompletedEvent(*this, s);
    return RemoveStatus(s.shared_from_this(), false);
  }
  // A firing status changes HP on a living unit if it lasts, has a share in RobotHP, and the unit
  // has no bossLimit.
  if (code != Status::EVENT_EXCITED || isDead || !lasts(s) || s.RobotHP == 0 || unitInfo->bossLimit != 0)
    return;

  // A share of the most HP that it can have. It never kills, nor heals beyond what the battle began with.
  const int64_t percent = int64_t{unitInfo->baseHp} * s.RobotHP;
  // The cast cuts towards zero: a baseHp of 1234 with a RobotHP of -5 gives -6170, then -61.7,
  // then -61.
  auto change = static_cast<int32_t>(static_cast<float>(percent) / 100);
  // With 50 HP left, a loss of 61 becomes 1 - 50 = -49 and leaves 1. At 1 HP the change is 0.
  if (s.Type() == StatusType::Debuff && std::abs(change) >= curHP) change = 1 - curHP;
  // With hp 1000 and curHP 970, a gain of 61 is cut to 30. If curHP is already above hp, the inner
  // max makes the room 0 rather than negative.
  if (s.Type() == StatusType::Buff) change = std::min(change, std::max(0, unitInfo->hp - curHP));
  BattleEvent::FireUnitStatusAffectEvent(*this, s, change);
  UpdateHP(change);
  // A change of 0 shows no number, although the event and UpdateHP have already run.
  if (change != 0) ShowNum(change, false, false, change > 0, true);
}

void Unit::UpdateWeaponTimeValueOnlyByTurn() {
  Debug::Log(uid, "|UpdateWeaponTimeValueOnlyByTurn|acted:", isActed ? "True" : "False");
  // Shortens the cool-down of the armed weapons by one and leaves their ammunition as it is.
  for (const auto& weapon : armedWeapons) weapon->UpdataCountDown();
}

// Turns the hash round so that the launcher becomes self and the former self becomes the target.
// With no self given, the launcher stands in for it. If that unit's GetHolderD() is the launcher,
// the hash is left unchanged.
void Unit::SetTargetAccordingToUnit(IUnit& skillLauncher, SkillParameters& hash) {
  IUnit* const unit = hash.self ? hash.self : &skillLauncher;
  if (unit->GetHolderD() == &skillLauncher) return;
  hash.target = unit;
  hash.self = &skillLauncher;
}
