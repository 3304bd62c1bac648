#include "pilots/SkillGrid.h"

#include "data/store/DataManager.h"
#include "pilots/ButtonSkillIcon.h"
#include "wire/master/skills.h"

void SkillGrid::clear() {
  icons_.clear();
  for (const auto& icon : grid->object().children()) icon->destroyNow();
}

void SkillGrid::add(int32_t id, bool open, int32_t needLv, const std::string& quest) {
  if (!DataManager::instance()->GetSkillDataList().first(&SkillDSData::ID, id)) return;
  auto& icon = icons_[id];
  if (icon) return icon->Setup(id, icon->skillLv + 1, true, 0, "");
  icon = ButtonSkillIcon::Create(grid->object());
  icon->Setup(id, 1, open, needLv, quest);
  grid->place();
}
