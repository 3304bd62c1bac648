#include "battle/sync/BattleRecordManager.h"

#include "battle/sync/BattleRecord.h"

bool BattleRecordManager::HasRecord() const { return false; }
bool BattleRecordManager::IsRecordEnded() const { return false; }
void BattleRecordManager::LoadBattleRecord() {}
void BattleRecordManager::RemoveBattleRecord() { saveData = nullptr; }

void BattleRecordManager::addBattleEvent() {}
void BattleRecordManager::removeBattleEvent() {}
