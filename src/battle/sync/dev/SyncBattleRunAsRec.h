// For developers: marks on the map where a recorded battle moved the active unit, and whom it attacked, so
// that a battle that is played again can be compared with its record. A developer adds it to a scene.
#pragma once

#include "core/prelude.h"

#include <vector>

class Unit;
struct BattleStepData;
struct BattleTurnInfo;

class SyncBattleRunAsRec : public Component {
 public:
  int64_t recUID = 1;  // of the record
  bool enable = false;

  void onStep() override;

 private:
  void readRecord();
  void showMarks();
  Ptr<BattleStepData> recordedStep() const;  // of the active unit in this turn, or null
  void mark(const char* arrow, Object& tile);

  int32_t lastturn = 0;
  Ref<Unit> lastUnit;
  int64_t lastUID = -1;
  List<BattleTurnInfo> recTurnInfos;
  std::vector<Ref<Object>> marks;
};
