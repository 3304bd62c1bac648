/*
 * Turns the results of one side's skills into statuses on a fight's working lists, and afterwards
 * carries the lasting ones over to a unit. ProcessExecuteSkillResult finds the row of a status,
 * asks its receiver about protection, creates and sets it up, then leaves to place where it lands.
 * RestoreUnitStatus runs once a list is final, since what is added to that list later does not
 * reach the unit.
 */
#include "battle/combat/fightSkills.h"

#include "battle/units/Unit.h"
#include "battle/units/Weapon.h"
#include "core/Debug.h"
#include "data/store/DataManager.h"
#include "wire/master/skills.h"

namespace {

// An owner whose WID is -1, or that of the weapon its fighter holds, goes to the fight's list.
// Another weapon of a fighter falls through like an outsider: it gets its status at once in a
// fight and nothing in a preview.
void place(FightSituation& s, StatusOwner& owner, const Ptr<Status>& status, bool isInFight) {
  IStatusHolder* holder = owner.GetHolder();
  if (!holder) return;
  for (const auto& [unit, list] : {std::pair{s.atk, &s.atkStatus}, std::pair{s.def, &s.defStatus}}) {
    if (holder != unit.get()) continue;
    const Ref<Weapon> inHand = unit->GetCurWeapon();
    if (owner.Get_WID() == -1 || (inHand && owner.Get_WID() == inHand->Get_WID()))
      return list->AddStatus(status, true);
  }
  if (isInFight) holder->AddStatus(Common::StatusCategory::Abnormal, owner, status);
}

// As when a status is added outside of fights: its receiver is asked, who may be neither of the two.
bool isKeptOff(const FightSituation& s, bool byAttacker, StatusOwner& owner, int32_t statusID) {
  auto* const receiver = dynamic_cast<Unit*>(owner.GetHolder());
  const bool isItsOwn = receiver == (byAttacker ? s.atk : s.def).get();
  // Picks the side the receiver stands on. For an attacker's skill on the defender, isItsOwn is
  // false and byAttacker true, so the parameters are the defender's. For a defender's skill on the
  // attacker both are false, which gives the attacker's.
  SkillParameters asked = fightSkillParameters(s, isItsOwn == byAttacker);
  asked.self = receiver;
  asked.selfWeapon = nullptr;  // the one in its hand
  return owner.CheckStatusProtection(statusID, asked);
}

}  // namespace

SkillParameters fightSkillParameters(const FightSituation& s, bool isAttacker) {
  SkillParameters param;
  param.self = s.atk.get();
  param.selfWeapon = s.atk->GetWeapon(s.atkWeapon);
  param.target = s.def.get();
  param.targetWeapon = s.def->GetWeapon(s.defWeapon);
  param.isAttacker = isAttacker;
  if (!isAttacker) {
    std::swap(param.self, param.target);
    std::swap(param.selfWeapon, param.targetWeapon);
  }
  return param;
}

void ProcessExecuteSkillResult(const SkillResults& results, FightSituation& s, bool isAttacker,
                               bool isInFight) {
  for (const SkillResult& result : results) {
    Ptr<StatusDSData> row;
    // Leaves the row it found in the variable that give reads, so it has to run first for the same
    // ID.
    const auto find = [&row](int32_t statusID) {
      row = DataManager::instance()->GetStatusDataList().first(&StatusDSData::ID, statusID);
      if (!row) Debug::LogError("missing status ds data: ", statusID);
      return row != nullptr;
    };
    const auto give = [&](StatusOwner& owner, int32_t statusID, int32_t causerType) {
      if (isKeptOff(s, isAttacker, owner, statusID)) return;
      const auto status = Status::Create(row, causerType, result.skillOwnerName, result.skillName,
                                         std::to_string(result.skillID));
      status->Setup(owner);
      place(s, owner, status, isInFight);
    };
    if (forEachStatus(result, unitSkillCausers, find, give))
      (isAttacker ? s.atkActiveSkillIDs : s.defActiveSkillIDs).push_back(result.skillID);
  }
}

void RestoreUnitStatus(Unit& u, const StatusList& list, const StatusList& orgList) {
  // Replacing a status the unit already had comes first; only when that fails is it added as a new
  // one.
  for (const auto& status : list.statusList)
    if (status->Time() != Common::StatusTime::Fight_Base && !u.ReplaceStatus(*status, orgList))
      u.AddStatus(Common::StatusCategory::Abnormal, *status->owner, status);
}
