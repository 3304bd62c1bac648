// The skills that a pilot has opened, and what they bring outside of battles.
#include "battle/combat/IStatusHolder.h"
#include "battle/combat/PureStatusHolder.h"
#include "battle/combat/PureStatusOwner.h"
#include "battle/combat/Skill.h"
#include "data/store/DataManager.h"
#include "rules/teams/GroupCommon.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/player/account.h"
#include "wire/player/inventory.h"
#include "wire/player/quests.h"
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
  SkillParameters asked;
  asked.NonBattleType = nonBattleType;
  const auto result = Skill::Create(Common::SkillType::Non_Battle, row)->Execute(asked);
  if (!result) return;
  for (const int32_t status : result->effectValue)
    owner.GetHolder()->AddStatus(Common::StatusCategory::Passive, owner, status, 0, "", "", "");
}

}  // namespace

bool isPilotSkillOpened(int32_t Skill01ConQuest, int32_t Skill01ConLV, int32_t LV) {
  return (Skill01ConQuest == 0 || isQuestClear(Skill01ConQuest)) && (Skill01ConLV == 0 || LV >= Skill01ConLV);
}

bool isQuestClear(int32_t questID) {
  constexpr int32_t pilotQuest = 1;
  const auto store = DataManager::instance();
  const auto account = store->accountData();
  return account && store->GetQuestHistoryList().first([&](const QuestHistory& row) {
    return row.questType == pilotQuest && row.questID == questID && row.ownerUID == account->UID;
  });
}

std::vector<PilotSkillSubStruct> getPilotSkillsStatus(const PilotDSData& PIData, int32_t LV) {
  std::vector<PilotSkillSubStruct> skills{{PIData.Skill01ConQuest, PIData.Skill01ConLV, PIData.Skill01ID},
                                          {PIData.Skill02ConQuest, PIData.Skill02ConLV, PIData.Skill02ID},
                                          {PIData.Skill03ConQuest, PIData.Skill03ConLV, PIData.Skill03ID},
                                          {PIData.Skill04ConQuest, PIData.Skill04ConLV, PIData.Skill04ID},
                                          {PIData.Skill05ConQuest, PIData.Skill05ConLV, PIData.Skill05ID}};
  for (auto& skill : skills) skill.Success = isPilotSkillOpened(skill.SkillConQuest, skill.SkillConLV, LV);
  return skills;
}

List<SkillDSData> getOpenedPilotSkills(const PilotDSData& PIData, int32_t LV) {
  List<SkillDSData> opened;
  for (const auto& skill : getPilotSkillsStatus(PIData, LV))
    if (skill.Success)
      if (auto row = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skill.SkillID))
        opened.push_back(std::move(row));
  return opened;
}

Ptr<StatusBonus> getNonBattleBouns(int32_t teamID, int32_t nonBattleType) {
  const auto store = DataManager::instance();
  BonusOwner owner;
  for (const auto& slot : getCompleteTS(teamID)) {
    const auto pilot = store->GetPilotInsList().first(&PilotInstance::UID, slot->pilotUID);
    const auto row = pilot ? store->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
    if (!row) continue;
    for (const auto& skill : getOpenedPilotSkills(*row, pilot->LV))
      if (skill->Type == static_cast<int32_t>(Common::SkillType::Non_Battle))
        runSkill(skill, nonBattleType, owner);
  }
  owner.RefreshStatusBonus();  // a status that only grew has told nobody
  return owner.Get_bonus();
}

}  // namespace GroupCommon
