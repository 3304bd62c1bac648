/*
 * Answers whether the owner is kept free of the status in abnormalType. FightSkill::Run judges the
 * conditions on an adjusted copy of the parameters, then its effect is compared with that status.
 * Nullopt means that the skill did not fire.
 */
#include "battle/combat/ProtectSkill.h"

#include "battle/combat/StatusOwner.h"
#include "battle/units/IUnit.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/master/skills.h"

#include <algorithm>

std::optional<SkillResult> ProtectSkill::Run(SkillParameters& hash) {
  if (!hash.abnormalType || !owner) return std::nullopt;
  SkillParameters asked = hash;
  asked.attackResult = nullptr;  // how the fight went does not matter
  // Without a weapon, SubExecute would give no answer for a row about the unit itself.
  if (!asked.selfWeapon) asked.selfWeapon = owner->GetCurWeapon();
  const auto protects = FightSkill::Run(asked);
  if (!protects) return std::nullopt;

  const int32_t id = *hash.abnormalType;
  const auto status = DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, id);
  const auto& [ids, owners] = std::tie(protects->effectValue, protects->effectTarget);
  SkillResult answer;
  // An effect that lists 5 and 7 keeps off 7 but not 8, and only for an owner among its targets.
  answer.isProtected = protects->effectType == Common::SkillEffect::Status_Protect && status &&
                       status->Type == Common::StatusType::Debuff &&
                       std::ranges::find(ids, id) != ids.end() &&
                       std::ranges::find(owners, owner->Get_StatusOwner()) != owners.end();
  if (answer.isProtected) Debug::Log("Protected status:", id);
  return answer;
}
