/*
 * Builds a skill from a row of the master data and evaluates it. Create picks the kind, and Init
 * follows the row's links to collect the chain in srcDatas. Execute sets the owner for the length
 * of one Run. A kind can test the chain with LoopExecute and describe the outcome with GetResult,
 * which takes the skill's identity from the first row and its effect from the last.
 */
#include "battle/combat/Skill.h"

#include "battle/combat/EnchantmentSkill.h"
#include "battle/combat/EnvironmentSkill.h"
#include "battle/combat/FightSkill.h"
#include "battle/combat/LeaderSkill.h"
#include "battle/combat/NonBattleSkill.h"
#include "battle/combat/PassiveSkill.h"
#include "battle/combat/ProtectSkill.h"
#include "battle/combat/SkillCache.h"
#include "battle/combat/StatusBonus.h"
#include "battle/flow/BattleBase.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/master/skills.h"

#include <algorithm>

using Common::SkillEffect;
using Common::SkillTarget;
using Common::SkillType;

namespace {

// Several types share a kind, so Init stores the type as well. A type without a case gets the
// plain Skill, whose Run answers nothing.
Ptr<Skill> makeKind(SkillType st) {
  switch (st) {
    case SkillType::Passive:
    case SkillType::Landform:
      return std::make_shared<PassiveSkill>();
    case SkillType::Leader:
      return std::make_shared<LeaderSkill>();
    case SkillType::Pre_Fight:
    case SkillType::In_Fight:
    case SkillType::PostFightRandom:
    case SkillType::CommonPostFight:
    case SkillType::Post_Action:
      return std::make_shared<FightSkill>();
    case SkillType::Protection:
      return std::make_shared<ProtectSkill>();
    case SkillType::Non_Battle:
      return std::make_shared<NonBattleSkill>();
    case SkillType::Enchantment:
      return std::make_shared<EnchantmentSkill>();
    case SkillType::Environment:
      return std::make_shared<EnvironmentSkill>();
    default:
      return std::make_shared<Skill>();
  }
}

}  // namespace

Ptr<Skill> Skill::Create(SkillType st, Ptr<SkillDSData> row) {
  Ptr<Skill> made = makeKind(st);
  // Init is virtual and needs the finished object: called from the base constructor, it would not
  // reach a kind's own version.
  made->Init(std::move(row), st);
  return made;
}

void Skill::Init(Ptr<SkillDSData> row, SkillType st) {
  type = st;
  const auto rows = DataManager::instance()->GetSkillDataList();
  // The ids walked so far, so that a chain leading back to itself ends. With 5 joined to 7 and 7
  // to 5, the walk stops on meeting 5 again, with both rows recorded once.
  std::vector<int32_t> visited{row->ID};
  RecordDSData(row);
  while (row->EffectType == SkillEffect::Other_Skill_And || row->EffectType == SkillEffect::Other_Skill_Or) {
    row = rows.first(&SkillDSData::ID, row->EffectValue1);
    // A link to no row leaves the joining row as the last one; its effect type then makes a result
    // that creates no status.
    if (!row) return;
    if (std::find(visited.begin(), visited.end(), row->ID) != visited.end()) {
      std::string way;
      for (const int32_t seen : visited) way += std::to_string(seen);
      return Debug::LogError("Inf Other_Skill_And Other_Skill_Or:ID", row->ID, "loop:", way);
    }
    visited.push_back(row->ID);
    RecordDSData(row);
  }
}

void Skill::RecordDSData(Ptr<SkillDSData> row) {
  // Init goes on only past joining rows, so a Status_Create row ends the chain and sets this list
  // once.
  if (row->EffectType == SkillEffect::Status_Create) affectedStatusID = SkillCache::getEffectValList(*row);
  srcDatas.push_back(std::move(row));
}

int32_t Skill::id() const { return srcDatas.at(0)->ID; }

std::optional<SkillResult> Skill::Execute(SkillParameters& hash) {
  owner = ExtractOwner(hash);
  // Clears the owner on every way out of Run, an exception included, and after the result has been
  // built from it.
  const struct End {
    IUnit*& owner;
    ~End() { owner = nullptr; }  // it may end before the skill runs again
  } atEnd{owner};
  return Run(hash);
}

IUnit* Skill::ExtractOwner(const SkillParameters& hash) const {
  if (!hash.self) Debug::LogError("no owner will skill", Debug::callStack);
  return hash.self;
}

// Every row is asked, so that each takes its draws.
bool Skill::LoopExecute(const SkillParameters& hash) {
  // Rows are folded from left to right, and does not bind tighter than or. Each row's type joins
  // it to the next: A or B and C means (A or B) and C, so if A alone holds, the value goes true,
  // true, false. Starting with true and an and lets the first row decide by itself.
  bool isValid = true, isOr = false;
  for (const auto& row : srcDatas) {
    const auto holds = SubExecute(*row, hash);
    // A missing answer fails even in an inverted row.
    const bool passes = holds && *holds != (row->Invert == 1);
    isValid = isOr ? isValid || passes : isValid && passes;
    isOr = row->EffectType == SkillEffect::Other_Skill_Or;
  }
  return isValid;
}

std::optional<SkillResult> Skill::ResultIfValid(const SkillParameters& hash, IUnit* specificUnit) {
  if (!LoopExecute(hash)) return std::nullopt;
  return GetResult(specificUnit);
}

SkillResult Skill::GetResult(IUnit* specificUnit) {
  const SkillDSData &first = *srcDatas.front(), &last = *srcDatas.back();
  return {.skillID = first.ID,
          .skillOwnerName = owner ? owner->Get_unitInfo()->uName : "",
          .skillName = first.Name,
          .skillFrom = first.Form,
          .effectType = last.EffectType,
          .effectValue = SkillCache::getEffectValList(last),
          .effectTarget = GetStatusTarget(last, specificUnit),
          .statusTarget = last.StatusTarget};
}

int32_t Skill::ExtractBonusRate(const SkillParameters& hash) const {
  // A rate that the caller gives wins, even 0. Without an owner or a bonus the rate is 0.
  if (hash.bonusRate) return *hash.bonusRate;
  const auto bonus = owner ? owner->Get_unitInfo()->bonus : nullptr;
  return bonus ? bonus->pilotSkillRate : 0;
}

std::vector<IUnit*> Skill::GetTargets(int32_t target, IUnit* targetUnit) const {
  const auto* unitMap = BattleBase::GetUnitMap();
  if (!unitMap || !owner) return {};
  std::vector<IUnit*> found;
  const auto add = [&](const std::vector<Ref<Unit>>& units) {
    for (const auto& unit : units)
      if (unit) found.push_back(unit.get());
  };
  switch (static_cast<SkillTarget>(target)) {
    case SkillTarget::Self:
      return {owner};
    case SkillTarget::Target:
      if (targetUnit) return {targetUnit};
      break;
    case SkillTarget::Near_Friend:
      add(owner->GetNearFriends());
      break;
    case SkillTarget::Near_Enemy:
      add(owner->GetNearEnemys());
      break;
    case SkillTarget::All_Friend:
    case SkillTarget::All_Enemy:
    case SkillTarget::All:
      // All_Friend wants the side comparison to be true and All_Enemy wants it false, so one test
      // serves both. The owner is not left out of its own friends.
      for (const auto& [uid, unit] : *unitMap)
        if (unit && (target == SkillTarget::All ||
                     (unit->side == owner->Get_side()) == (target == SkillTarget::All_Friend)))
          found.push_back(unit.get());
      break;
    default:
      break;
  }
  return found;
}
