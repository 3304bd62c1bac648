// The skills that a pilot has opened.
#include "data/store/DataManager.h"
#include "rules/teams/GroupCommon.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"
#include "wire/player/account.h"
#include "wire/player/quests.h"

namespace GroupCommon {

// Both conditions must hold, and a 0 waives its own. With no quest and level 20, a pilot of level
// 19 fails and one of level 20 passes.
bool isPilotSkillOpened(int32_t Skill01ConQuest, int32_t Skill01ConLV, int32_t LV) {
  return (Skill01ConQuest == 0 || isQuestClear(Skill01ConQuest)) && (Skill01ConLV == 0 || LV >= Skill01ConLV);
}

// Quest type, number and owner must all match, so a quest of another type with the same number
// does not count. Without account data no quest is won.
bool isQuestClear(int32_t questID) {
  constexpr int32_t pilotQuest = 1;
  const auto store = DataManager::instance();
  const auto account = store->accountData();
  return account && store->GetQuestHistoryList().first([&](const QuestHistory& row) {
    return row.questType == pilotQuest && row.questID == questID && row.ownerUID == account->UID;
  });
}

// Gives five entries in skill order, open or not, so the index tells which skill it is.
std::vector<PilotSkillSubStruct> getPilotSkillsStatus(const PilotDSData& PIData, int32_t LV) {
  std::vector<PilotSkillSubStruct> skills{{PIData.Skill01ConQuest, PIData.Skill01ConLV, PIData.Skill01ID},
                                          {PIData.Skill02ConQuest, PIData.Skill02ConLV, PIData.Skill02ID},
                                          {PIData.Skill03ConQuest, PIData.Skill03ConLV, PIData.Skill03ID},
                                          {PIData.Skill04ConQuest, PIData.Skill04ConLV, PIData.Skill04ID},
                                          {PIData.Skill05ConQuest, PIData.Skill05ConLV, PIData.Skill05ID}};
  for (auto& skill : skills) skill.Success = isPilotSkillOpened(skill.SkillConQuest, skill.SkillConLV, LV);
  return skills;
}

// Closed skills and those without a row in the skill table are dropped, so here the index no
// longer tells which of the five it is.
List<SkillDSData> getOpenedPilotSkills(const PilotDSData& PIData, int32_t LV) {
  List<SkillDSData> opened;
  for (const auto& skill : getPilotSkillsStatus(PIData, LV))
    if (skill.Success)
      if (auto row = DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, skill.SkillID))
        opened.push_back(std::move(row));
  return opened;
}

}  // namespace GroupCommon
