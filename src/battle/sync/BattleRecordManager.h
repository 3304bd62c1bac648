// Keeps the journal of the quest battle in progress, in memory and on the device.
//
// It follows the battle's events and the server's replies by itself. At the next start the application looks
// here for a battle that was cut off, or for a victory that was never delivered. Until the battle tutorial is
// over nothing is written.
#pragma once

#include "battle/sync/BattleRecordSaveWork.h"
#include "core/async/Singleton.h"

class BattleMain;

class BattleRecordManager : public Singleton<BattleRecordManager> {
 public:
  Ptr<BattleRecord> saveData;  // null when there is none

  bool HasRecord() const;      // one of the account that is logged in
  bool IsRecordEnded() const;  // its battle is over: only the end request is left to be sent
  bool IsPaidFor() const;      // by a player who has not gone on yet: the answer was lost
  bool IsGivenUp() const { return saveData && saveData->isGivenUp; }
  void GiveUp();      // before the server is told; it holds unless that refuses
  void NoteBattle();  // as it stands, also when it is lost and the player is about to go on
  void LoadBattleRecord();
  void RemoveBattleRecord();
  void RecordClear() { RemoveBattleRecord(); }

  void addBattleEvent();  // asked for by every battle scene
  void removeBattleEvent();

  void onCreated() override;

 private:
  void OnStartQuestReply(int64_t code);
  void OnEndQuestReply(int64_t code);
  void OnActionActive();
  void OnUnitsResurrect();
  void OnEndGame();

  BattleRecord& record();  // the one that is held, or a new one
  void UpdateBattleRecord(BattleMain& battle);
  bool SaveBattleRecord();

  BattleRecordSaveWork saveWork;
};
