// Reads a recorded step back as a fight: who hit whom, with which weapon, and what was drawn.
//
// A unit goes by the id that the record's writer used: the server's records have its uid, the client's own
// ones uid + 1. Missing lists, ids and rows read as nothing.
#pragma once

#include "battle/combat/BattleRandomEvent.h"
#include "battle/combat/BattleStatusChangeWithAtkDef.h"
#include "battle/combat/SkillResult.h"
#include "core/containers/Pair.h"

struct BattleStepData;
struct WeaponDSData;

class BattleStepCommon {
 public:
  enum HitFlagBit : int32_t { hitFlag, criFlag, blockFlag, statusFlag };  // of a hit's flag byte

  // The id that the client's own records give a unit. The ids of others are taken as they stand.
  static uint8_t ownRecordID(int32_t uid) { return static_cast<uint8_t>(uid + 1); }

  static bool isChangeAtked(const BattleStatusChange& change);               // the unit received hits
  static int32_t findAtkIndex(const BattleStepData& stepData, int32_t uid);  // -1 when it is none of them
  static int32_t findDefIndex(const BattleStepData& stepData, int32_t uid);
  static int32_t getWeaponIDInStep(const BattleStepData& stepData, int32_t unitIdx);  // 0 for none
  static Ptr<WeaponDSData> getWeaponDSInStep(const BattleStepData& stepData, int32_t unitIdx);
  static std::vector<BattleStatusChangeWithAtkDef> getAllBattleStatusChangeWithAtkDefInStep(
      const BattleStepData& stepData);
  static std::vector<Pair<int32_t, int32_t>> getAllAtkDefPairInStep(const BattleStepData& stepData);
  static std::vector<BattleRandomEvent> getAllBattleRandomEvent(const BattleStepData& stepData);
  static List<BattleStatusChange> getChangesBySkillExecResult(const std::vector<SkillResult>& res);
};
