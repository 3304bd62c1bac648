// Keeps the journal of the quest battle in progress, in memory and on the device.
//
// It follows the battle's events and the server's replies by itself. At the next start the application looks
// here for a battle that was cut off, or for a victory that was never delivered.
#pragma once

#include "core/async/Singleton.h"

struct BattleRecord;

class BattleRecordManager : public Singleton<BattleRecordManager> {
 public:
  Ptr<BattleRecord> saveData;  // null when there is none

  bool HasRecord() const;      // one of the account that is logged in
  bool IsRecordEnded() const;  // its battle is over: only the end request is left to be sent
  void LoadBattleRecord();
  void RemoveBattleRecord();
  void RecordClear() { RemoveBattleRecord(); }

  void addBattleEvent();  // asked for by every battle scene
  void removeBattleEvent();
};
