// The skills of a robot or pilot in a grid: one icon for each. The same one again raises its level and counts
// as open.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Grid.h"

#include <map>
#include <string>
#include <vector>

class ButtonSkillIcon;
struct PilotSkillSubStruct;

struct SkillGrid {
  Ref<engine::Grid> grid;

  void clear();
  void add(int32_t id, bool open = true, int32_t needLv = 0, const std::string& quest = {});
  void show(const std::vector<PilotSkillSubStruct>& skills);  // those of a pilot, in place of the last ones

 private:
  std::map<int32_t, Ref<ButtonSkillIcon>> icons_;
};
