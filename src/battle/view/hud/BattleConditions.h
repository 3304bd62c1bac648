// How the battle is won and lost, what earns a bonus, and the skill that the battle itself has. It stands in
// the menu, and in the prompt at the battle's start.
#pragma once

#include "core/prelude.h"

#include <string>
#include <vector>

namespace engine {
class Label;
class Sprite;
class Table;
}  // namespace engine

class BattleConditions : public Component {
 public:
  Maybe<engine::Label> labelQuest;
  Ref<engine::Label> labelWinCond, labelLoseCond1;
  Ref<Object> bonsCondGO;
  std::vector<Ref<Object>> bonusGO;  // a row for each bonus, and in it:
  std::vector<Ref<engine::Label>> labelBonusCond;
  std::vector<Ref<engine::Sprite>> spriteBonusStatus;
  Ref<Object> EnvironmentSkillGO, EnvironmentSkillIconPar;
  Ref<engine::Label> labelEnvironmentSkill;
  Ref<engine::Table> BattleDetailTable;

  void Init();
  void place();  // the rows anew, as they are moving or have changed

 private:
  void showQuest();
  void SetupBonusDisplay(int32_t bType, int32_t bValue, size_t idx, int32_t flag);
  void showEnvironmentSkill(int32_t skillID);
  static int32_t getMaxRound();
};
