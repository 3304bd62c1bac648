/*
 * Walks through what a unit brings and hands each skill id to `UnitInfo::RecordSkill`, which looks
 * it up and files it by type. For units without an enemy row it is also filed by owner: the
 * pilot's in a list, the rest in a map with one entry for each id. The sheet needs its pilot, its
 * parts or enemy row, and its weapons before `recordSkills` runs, since they are read from there.
 */
#include "battle/units/unitSkills.h"

#include "battle/units/UnitInfo.h"
#include "battle/units/WeaponInfo.h"
#include "core/Common.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "pilots/SkillInfo.h"
#include "rules/formulas.h"
#include "wire/battle/battle.h"
#include "wire/master/enemies.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/master/stories.h"

using Common::SkillOwnerType;

namespace {

// Relies on the owner types being numbered in a row: index 2 from `Weapon1` gives the value two
// above it.
SkillOwnerType after(SkillOwnerType first, size_t index) {
  return static_cast<SkillOwnerType>(static_cast<size_t>(first) + index);
}

void recordPilot(UnitInfo& sheet, const BattleUnitData& unit) {
  const PilotDSData& pilot = *sheet.pilotData;
  const int32_t skills[] = {pilot.Skill01ID, pilot.Skill02ID, pilot.Skill03ID, pilot.Skill04ID,
                            pilot.Skill05ID};
  // The cast keeps the low 8 bits, enough for the five skills tested below. The special skills
  // need no unlocking.
  const auto unlocked = static_cast<uint8_t>(unit.skillUnlockFlag);
  for (int32_t i = 0; i < 5; ++i)
    if (Common::IsBitSet(unlocked, i)) sheet.RecordSkill(skills[i], SkillOwnerType::Pilot, pilot.Name);
  for (const int32_t id : unit.pilotSpecialSkills) sheet.RecordSkill(id, SkillOwnerType::Pilot, pilot.Name);
}

void recordPart(UnitInfo& sheet, const Ptr<RobotPartsDSData>& part, SkillOwnerType owner) {
  if (!part) return;
  for (const int32_t id : {part->Skill01ID, part->Skill02ID, part->Skill03ID})
    sheet.RecordSkill(id, owner, part->Name);
}

void recordRobot(UnitInfo& sheet, const List<ListOfInteger>& special) {
  recordPart(sheet, sheet.uppearData, SkillOwnerType::Uppear);
  recordPart(sheet, sheet.lowerData, SkillOwnerType::Lower);
  recordPart(sheet, sheet.handData, SkillOwnerType::Arms);
  recordPart(sheet, sheet.backpackData, SkillOwnerType::Backpack);
  // The position of a list picks its owner, counted from `Uppear`, so an empty place is skipped
  // but still takes its number.
  for (size_t i = 0; i < special.size(); ++i)
    if (special[i])
      for (const int32_t id : special[i]->Items)
        sheet.RecordSkill(id, after(SkillOwnerType::Uppear, i), sheet.uName);

  const auto parts = DataManager::instance()->GetRobotPartDataList();
  for (size_t i = 0; i < sheet.weaponInfos.size(); ++i)
    if (const int32_t id = sheet.weaponInfos[i]->additionalPartID(); id != 0)
      recordPart(sheet, parts.first(&RobotPartsDSData::ID, id), after(SkillOwnerType::Weapon1, i));
}

// The owner passed here has no effect, as `RecordSkill` returns before using it when there is an
// enemy row.
void recordEnemy(UnitInfo& sheet, const List<ListOfInteger>& special) {
  const EnemyDSData& enemy = *sheet.enemyDSData;
  for (const int32_t id :
       {enemy.Skill01ID, enemy.Skill02ID, enemy.Skill03ID, enemy.Skill04ID, enemy.Skill05ID})
    sheet.RecordSkill(id, SkillOwnerType::Robot, sheet.uName);
  for (const auto& list : special)
    if (list)
      for (const int32_t id : list->Items) sheet.RecordSkill(id, SkillOwnerType::Robot, sheet.uName);
}

}  // namespace

void recordSkills(UnitInfo& sheet, const BattleUnitData& unit) {
  if (sheet.AIData) sheet.RecordSkill(sheet.AIData->Skill, SkillOwnerType::AI, sheet.AIData->Name);
  recordPilot(sheet, unit);
  (sheet.enemyDSData ? recordEnemy : recordRobot)(sheet, unit.partsSpecialSkills);

  const auto weightSkill = DataManager::instance()->GetGVariablewDSList().first(
      &GVariable::varType, Common::getRobotLoadSkill_TP(sheet.category));
  // The value of this row is itself the id of a skill.
  if (weightSkill)
    sheet.RecordSkill(static_cast<int32_t>(weightSkill->value), SkillOwnerType::Robot, sheet.uName);
}

void UnitInfo::RecordSkill(int32_t skillID, SkillOwnerType skillOwner, const std::string& ownerName) {
  if (skillID == 0) return;
  const auto skill = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skillID);
  if (!skill) {
    Debug::Log("Cannot find dsData of SkillID (", skillID, ")");
    return;
  }
  skillDataMap[static_cast<Common::SkillType>(skill->Type)].push_back(skill);
  if (enemyDSData) return;
  if (skillOwner == SkillOwnerType::Pilot) {
    pilotSkillList.push_back(skill);
    return;
  }
  // A skill from several owners shares one entry. If two parts bring the same id, it is in
  // `skillDataMap` twice but here once, with both owners added.
  Ptr<SkillInfo>& info = robotSkillMap[skillID];
  if (!info) info = make<SkillInfo>({.id = skillID, .dsData = skill});
  info->AddOwner(skillOwner, ownerName);
}
