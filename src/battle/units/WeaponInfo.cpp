/*
 * Turns a weapon's data row into a stat sheet, then keeps its live attack and hit in step with a
 * bonus. `Create` finds the row, works out the values that grow with level, takes skills from the
 * additional part or from the weapon itself, and last copies the ids of the battle action. `Setup`
 * binds the bonus and calls `UpdateRealValue`; until then the live values stay 0. The bonus is
 * shared, so after it changes `UpdateRealValue` has to run again before the live values show it.
 */
#include "battle/units/WeaponInfo.h"

#include "battle/combat/StatusBonus.h"
#include "data/store/DataManager.h"
#include "rules/formulas.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"

#include <algorithm>

namespace {

// Reads `sheet.wLevel`, so the level must be set before this is called. Move and load are taken as
// they are, while the other stats grow with the level.
void addAdditionalPart(WeaponInfo& sheet, const RobotPartsDSData& part) {
  const auto grown = [&](int32_t base, int32_t growth) {
    return Common::levelValuePartsWeapon(base, growth, sheet.wLevel);
  };
  sheet.baseMove = part.Move;
  sheet.baseHP = grown(part.HP, part.HPUP);
  sheet.baseHEDef = grown(part.HEDEF, part.HEDEFUP);
  sheet.baseCSDef = grown(part.CSDEF, part.CSDEFUP);
  sheet.baseAPDef = grown(part.APDEF, part.APDEFUP);
  sheet.baseManeuvering = grown(part.Maneuvering, part.ManeuveringUP);
  sheet.baseOperation = grown(part.Operation, part.OperationUP);
  sheet.baseLoad = part.WeaponLoad;
  sheet.addSpSkills({part.Skill01ID, part.Skill02ID, part.Skill03ID});
}

void addAction(WeaponInfo& sheet, const BattleActionDSData& action) {
  sheet.atkActionID = action.AmotionID;
  sheet.defActionID = action.DmotionID;
  sheet.idleActionID = action.IdlemotionID;
  sheet.aEffectID = action.AeffectID;
  sheet.wEffectID = action.WeffectID;
  sheet.dEffectID = action.DeffectID;
  sheet.aSoundID = action.AsoundID;
  sheet.dSoundID = action.DsoundID;
  sheet.isUltimate = action.Type == static_cast<int64_t>(Common::BattleActionType::Ultimate);
}

}  // namespace

Ptr<WeaponInfo> WeaponInfo::Create(int32_t idx, int32_t id, int32_t lv) {
  const auto store = DataManager::instance();
  const auto row = store->GetWeaponDataList().first(&WeaponDSData::ID, id);
  if (!row) return nullptr;
  auto sheet = make<WeaponInfo>();
  sheet->dsData = row;
  sheet->wIndex = idx;
  sheet->wID = id;
  sheet->wLevel = lv;

  sheet->basePower = Common::levelValuePartsWeapon(row->Attack, row->AttackUP, lv);
  sheet->baseHit = Common::levelValuePartsWeapon(row->Hit, row->HitUP, lv);
  sheet->isCombat =
      row->Type02 == Common::WeaponType::Combat || row->Type02 == Common::WeaponType::Special_Combat;
  sheet->isHeal = row->Type03 == Common::DamageType::Heal;
  sheet->statusHeal = row->DELStatus == 1;
  // Both counter flags come from one column: 1 sets both, 2 clears both, and another value such as
  // 0 sets only `canDefCounter`.
  sheet->canCounter = row->Squelch == 1;
  sheet->canDefCounter = row->Squelch != 2;

  // An additional part speaks for the whole weapon: its skills take the place of the weapon's own.
  if (row->AdditionalPartID != 0)
    if (const auto part = store->GetRobotPartDataList().first(&RobotPartsDSData::ID, row->AdditionalPartID))
      addAdditionalPart(*sheet, *part);
  // The weapon's own icons are skipped along with its skills, so a weapon with a part shows only
  // the part's skills. A positive id without a part row leaves both lists empty.
  if (row->AdditionalPartID <= 0) {
    for (const int32_t icon : {row->IconID, row->IconID2, row->IconID3})
      if (icon != 0) sheet->attributeIDs.push_back(icon);
    sheet->addSpSkills({row->Skill01ID, row->Skill02ID, row->Skill03ID});
  }
  if (const auto action = store->GetBattleActionList().first(&BattleActionDSData::ID, row->BattleActionID))
    addAction(*sheet, *action);
  return sheet;
}

// Skips zero and unknown ids, and keeps the given order. Duplicates are not filtered, so an id
// given twice is listed twice in both containers.
WeaponInfo& WeaponInfo::addSpSkills(const std::vector<int32_t>& skills) {
  for (const int32_t id : skills) {
    const auto skill =
        id == 0 ? nullptr : DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, id);
    if (!skill) continue;
    skillDataMap[static_cast<Common::SkillType>(skill->Type)].push_back(skill);
    attributeIDs.push_back(id);
  }
  return *this;
}

// A null bonus leaves the live values as they were last worked out, while `GetInstantBonusedAtk`
// falls back to the base power.
void WeaponInfo::Setup(Ptr<StatusBonus> newBonus) {
  bonus = std::move(newBonus);
  UpdateRealValue();
}

void WeaponInfo::UpdateRealValue() {
  if (!bonus) return;
  attackPower = GetInstantBonusedAtk();
  // The bonus is a percentage on top of 100, and the fraction is dropped: a base of 85 with a
  // bonus of 10 gives 85 * 110 / 100 = 93.
  attackHit = baseHit * (bonus->weaponHit + 100) / 100;
}

int32_t WeaponInfo::GetInstantBonusedAtk() const {
  // Works from the base each time, so repeated calls never stack the bonus: 250 with a bonus of 15
  // gives 287. `attackPower` is left untouched.
  return bonus ? basePower * (bonus->weaponAttack + 100) / 100 : basePower;
}
// The getters from here on read the row unchecked, so `dsData` must be set, as `Create` does.
int32_t WeaponInfo::rare() const { return dsData->Rare; }
int32_t WeaponInfo::category() const { return dsData->BigGroup; }
int32_t WeaponInfo::group() const { return dsData->WGroup; }
int32_t WeaponInfo::energyType() const { return dsData->Type01; }
int32_t WeaponInfo::type() const { return dsData->Type02; }
int32_t WeaponInfo::damageType() const { return dsData->Type03; }
// Each hit takes memory, and the table comes from a server.
constexpr int32_t mostHits = 100;
// Only the upper end is limited: 250 becomes 100, but zero or less passes through.
int32_t WeaponInfo::times() const { return std::min(dsData->AttackTime, mostHits); }
int32_t WeaponInfo::hitNum() const { return std::min(dsData->HitTime, mostHits); }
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
// The reference points into the row, so it is good only as long as the row lives.
const std::string& WeaponInfo::wName() const { return dsData->Name; }
const std::string& WeaponInfo::modelID() const { return dsData->Model3DID; }
int32_t WeaponInfo::additionalPartID() const { return dsData->AdditionalPartID; }
int32_t WeaponInfo::battleActionID() const { return dsData->BattleActionID; }
