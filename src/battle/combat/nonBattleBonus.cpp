/*
 * Adds up what the non-battle skills of a team's pilots give for one kind of activity.
 * getNonBattleBouns walks the team's slots, and runSkill executes each opened skill of the fitting
 * type and puts the resulting statuses on a temporary owner. That owner is refreshed last, and its
 * bonus is the result.
 */
#include "battle/combat/nonBattleBonus.h"

#include "battle/combat/IStatusHolder.h"
#include "battle/combat/PureStatusHolder.h"
#include "battle/combat/PureStatusOwner.h"
#include "battle/combat/Skill.h"
#include "data/store/DataManager.h"
#include "rules/teams/GroupCommon.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

namespace GroupCommon {
namespace {

// Keeps its own statuses.
class BonusOwner : public PureStatusOwner {
 public:
  IStatusHolder* GetHolder() override { return &holder; }

 private:
  PureStatusHolder holder{[](Status&, int32_t) {}, *this};
};

void runSkill(const Ptr<SkillDSData>& row, int32_t nonBattleType, BonusOwner& owner) {
  // No unit or weapon is filled in, so the skill has only the non-battle type to go by.
  SkillParameters asked;
  asked.NonBattleType = nonBattleType;
  const auto result = Skill::Create(Common::SkillType::Non_Battle, row)->Execute(asked);
  if (!result) return;
  for (const int32_t status : result->effectValue)
    owner.GetHolder()->AddStatus(Common::StatusCategory::Passive, owner, status, 0, "", "", "");
}

}  // namespace

Ptr<StatusBonus> getNonBattleBouns(int32_t teamID, int32_t nonBattleType) {
  const auto store = DataManager::instance();
  // One owner serves all pilots, so their statuses meet in a single sum.
  BonusOwner owner;
  for (const auto& slot : getCompleteTS(teamID)) {
    const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, slot->pilotUID);
    const auto row = pilot ? store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
    // A slot whose pilot or pilot row is not found adds nothing, and the others still count.
    if (!row) continue;
    for (const auto& skill : getOpenedPilotSkills(*row, pilot->LV))
      if (skill->Type == static_cast<int32_t>(Common::SkillType::Non_Battle))
        runSkill(skill, nonBattleType, owner);
  }
  owner.RefreshStatusBonus();  // a status that only grew has told nobody
  return owner.Get_bonus();
}

}  // namespace GroupCommon
