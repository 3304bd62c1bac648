// The scripts that are laid over a new player's first battles: the table "newbie_battle_des".
#pragma once

#include "tutorial/TutorialData.h"

#include <vector>

struct TutorialBattleDataCSV : TutorialDataCSV {
  int32_t battle = 0;      // 0 for the first one
  std::string type;        // what the player may do meanwhile
  int32_t index = 0;       // of the text box; -1: none
  int32_t args = 0;        // a tile or a button, as the type has it
  int32_t imageIndex = 0;  // among the step's help pictures
};

class TutorialBattleData : public CSVHandlerBase<TutorialBattleData> {
 public:
  using Script = std::vector<std::shared_ptr<const TutorialBattleDataCSV>>;

  const Script* GetTutorialBattleData(int32_t battle) const;  // in file order; null when it has none
  void Reset() { tutorialBattleDataMap.clear(); }

 protected:
  void RowHandle(const MyDataTable& table) override;

 private:
  std::map<int32_t, Script> tutorialBattleDataMap;
};
