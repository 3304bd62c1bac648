/*
 * Gathers script rows under their battle's number and hands out a whole script by that number.
 * RowHandle takes one row at a time and appends it, so a script keeps the order of reading.
 */
#include "tutorial/TutorialBattleData.h"

const TutorialBattleData::Script* TutorialBattleData::GetTutorialBattleData(int32_t battle) const {
  const auto found = tutorialBattleDataMap.find(battle);
  // Points into the map, so it is good only until Reset.
  return found == tutorialBattleDataMap.end() ? nullptr : &found->second;
}

void TutorialBattleData::RowHandle(const MyDataTable& table) {
  TutorialBattleDataCSV row;
  table.Read("ID", row.id);
  table.Read("BATTLE", row.battle);
  table.Read("TYPE", row.type);
  table.Read("INDEX", row.index);
  table.Read("ICON", row.icon);
  table.Read("NAME", row.name);
  table.Read("DES", row.des);
  table.Read("ARGS", row.args);
  table.Read("IMAGE", row.imageIndex);
  if (row.type.empty()) return;  // a blank line, which would close the first battle for good
  Script& script = tutorialBattleDataMap[row.battle];
  script.push_back(std::make_shared<const TutorialBattleDataCSV>(std::move(row)));
}
