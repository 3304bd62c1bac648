// Skills that the battle runs itself: that of its surroundings, and those of the leaders.
#include "battle/flow/BattleMain.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "battle/units/Weapon.h"
#include "battle/view/banners/LeaderSkillEffect.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/master/battles.h"
#include "wire/master/skills.h"

// The launcher is taken from param.self before processing begins, because SetSelfAndTarget then
// overwrites that field. A self that is null or no Unit gives a null launcher.
void BattleBase::ExecuteSkill(Skill& s, SkillParameters& param, Common::StatusCategory statusCategory) {
  if (const auto result = s.Execute(param))
    ProcessSkillResult(*result, battleSkillCausers, statusCategory, param, dynamic_cast<Unit*>(param.self));
}

// Each status first has to pass the launcher's weapon rule, then the owner's protection, and only
// then is it added. Without a launcher the weapon rule is skipped.
void BattleBase::ProcessSkillResult(const SkillResult& result, const SkillCausers& causers,
                                    Common::StatusCategory category, SkillParameters& param, Unit* launcher) {
  const auto mayStart = [&](int32_t statusID) {
    return !launcher || !IsSpecRuleNoDebuff(statusID, launcher->GetCurWeapon().get());
  };
  forEachStatus(result, causers, mayStart, [&](StatusOwner& owner, int32_t statusID, int32_t causerType) {
    // The protection check reads param, so it must be filled for this owner first. The caller's
    // param is changed on the way and afterwards holds the values of the last owner.
    SetSelfAndTarget(param, dynamic_cast<Unit*>(owner.GetHolder()), launcher, result.statusTarget);
    if (owner.CheckStatusProtection(statusID, param)) return;
    owner.AddStatus(category, owner, statusID, causerType, result.skillOwnerName, result.skillName,
                    std::to_string(result.skillID));
  });
}

// Whoever checks a status meant for an enemy sees the one that it comes from.
void BattleBase::SetSelfAndTarget(SkillParameters& skillExecHashTable, Unit* self, Unit* orgSelf,
                                  int32_t statusTargetTp) {
  skillExecHashTable.self = self;
  // For other kinds of target the field keeps what the caller put there.
  if (statusTargetTp == Common::SkillTarget::Target || statusTargetTp == Common::SkillTarget::Near_Enemy ||
      statusTargetTp == Common::SkillTarget::All_Enemy)
    skillExecHashTable.target = orgSelf;
}

// True only for a healing weapon together with a debuff. Without a weapon, or for a status that
// has no row, it answers false and the status may go on to the protection check.
bool BattleBase::IsSpecRuleNoDebuff(int32_t sID, const Weapon* selfWeapon) {
  if (!selfWeapon || !selfWeapon->isHeal()) return false;
  const auto row = DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, sID);
  if (!row || row->Type != Common::StatusType::Debuff) return false;
  Debug::LogError(sID, "|debuff status will not add to target when using heal weapon");
  return true;
}

// Must run before ExecuteEnvironmentSkill, which does nothing while there is no skill. A SkillID
// of 0 means that the battle has none.
void BattleBase::InitEnvironmentSkill(int32_t battleDetailID) {
  const auto store = DataManager::instance();
  battleDetailDS = store->GetBattleDetailList().first(&BattleDetailDS::ID, battleDetailID);
  if (!battleDetailDS || battleDetailDS->SkillID == 0) return;
  if (auto row = store->GetSkillDataList().first(&SkillDSData::ID, battleDetailDS->SkillID))
    environmentSkill = Skill::Create(Common::SkillType::Environment, row);
}

void BattleBase::ExecuteEnvironmentSkill(Unit& u) {
  if (!environmentSkill) return;
  SkillParameters param;
  param.target = &u;
  ExecuteSkill(*environmentSkill, param, Common::StatusCategory::Environment);
}

void BattleBase::ExecLeaderSkills() {}
void BattleBase::ShowLeaderSkills(std::function<void()>) {}

// The ids are kept for ShowLeaderSkills, which decides from them whose banner to show, so this has
// to run first. 0 stands for a leader who is missing or has no such skill.
void BattleMain::ExecLeaderSkills() {
  PLSID = ExecuteLeaderSkill(playerLeader);
  SLSID = ExecuteLeaderSkill(supporter);
  ELSID = ExecuteLeaderSkill(enemyLeader);
}

int32_t BattleMain::ExecuteLeaderSkill(Ref<Unit> u) {
  if (!u || !u->HasSkills(Common::SkillType::Leader)) return 0;
  u->ExecuteLeaderSkills();
  // The first skill's id stands for the leader in the banner. The check above ensures that there
  // is a first one.
  return u->GetSkills(Common::SkillType::Leader).front()->id();
}

// The player's leader and the supporter share one banner, and the enemy's follows from its
// callback. When neither side has anything to show, callback is called at once, so whoever waits
// for it is not left hanging.
void BattleMain::ShowLeaderSkills(std::function<void()> callback) {
  const bool hasPlayers = PLSID != 0 || SLSID != 0;
  auto showEnemys = [this, hasPlayers, callback] {
    if (ELSID == 0 || !enemyLeader) return callback();
    const UnitInfo& info = *enemyLeader->unitInfo;
    LeaderSkillEffect::ShowEffect(info.pilotID(), info.pilotNation(), ELSID, 0, info.CVID(), true,
                                  !hasPlayers, callback);
  };
  // With PLSID 0 and SLSID 7 the supporter speaks; if both are set, the player's leader does and
  // both ids are passed on.
  const Ref<Unit> speaker = PLSID != 0 ? playerLeader : supporter;
  if (!hasPlayers || !speaker) return showEnemys();
  const UnitInfo& info = *speaker->unitInfo;
  LeaderSkillEffect::ShowEffect(info.pilotID(), info.pilotNation(), PLSID, SLSID, info.CVID(), false, true,
                                whileAlive(showEnemys));
}

void BattleMain::removeLeaderSkillStatusBySide(Common::Side side) {
  // Goes by what caused a status, so it does not matter which of the side's leaders gave it.
  for (const auto& unit : units())
    if (unit && unit->side == side)
      unit->RemoveStatusByCauserType(static_cast<int32_t>(Common::StatusCauserType::Leader));
}
