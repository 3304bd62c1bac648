/*
 * Keeps one icon for each skill ID, with icons_ leading from the ID to its icon. show rebuilds the
 * grid from a pilot's list by way of add, which can also be called by itself.
 */
#include "pilots/SkillGrid.h"

#include "data/store/DataManager.h"
#include "engine/ui/ScrollView.h"
#include "pilots/ButtonSkillIcon.h"
#include "rules/teams/GroupCommon.h"
#include "wire/master/pilots.h"
#include "wire/master/skills.h"

void SkillGrid::clear() {
  if (const auto view = grid->component<engine::ScrollView>()) view->resetPosition();
  // The map has to be emptied along with the children, or add would raise the level of an icon
  // that is gone.
  icons_.clear();
  for (const auto& icon : grid->object().children()) icon->destroyNow();
}

void SkillGrid::add(int32_t id, bool open, int32_t needLv, const std::string& quest) {
  // An unknown skill is dropped before the map makes an entry for it.
  if (!DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, id)) return;
  auto& icon = icons_[id];
  // A new ID has a null entry and goes on below. A repeated one goes from level 1 to 2, then 3,
  // and is open from then on, without conditions.
  if (icon) return icon->Setup(id, icon->skillLv + 1, true, 0, "");
  icon = ButtonSkillIcon::Create(grid->object());
  icon->Setup(id, 1, open, needLv, quest);
  grid->place();
}

// A closed one names all that it asks for, met or not.
void SkillGrid::show(const std::vector<PilotSkillSubStruct>& skills) {
  clear();
  for (const auto& skill : skills) {
    if (skill.Success) {
      add(skill.SkillID);
      continue;
    }
    const auto quest =
        DataManager::instance()->GetPilotQuestDataList().first(&PilotQuestDSData::ID, skill.SkillConQuest);
    // A closed skill without a quest row passes an empty name and keeps its level condition.
    add(skill.SkillID, false, skill.SkillConLV, quest ? std::string(quest->Name) : "");
  }
}
