/*
 * Copies the numbers set on this component into static fields of the AI, skill, weapon, battle and
 * unit classes whenever it steps, overwriting what was there, so a changed number takes effect at
 * the next step.
 */
#include "battle/sync/dev/BattleLogTrace.h"

#include "battle/combat/FightSkill.h"
#include "battle/sync/SyncBattleMain.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitAI.h"
#include "battle/units/Weapon.h"

COMPONENT(BattleLogTrace, AITraceUnit, TraceSkill, WeaponTraceX, WeaponTraceY, SyncBattleHPTrace,
          MovementAreaTraceUnitID)

void BattleLogTrace::onStep() {
  UnitAI::AITraceUnit = AITraceUnit;
  FightSkill::traceSkill = TraceSkill;
  Weapon::TraceX = WeaponTraceX;
  Weapon::TraceY = WeaponTraceY;
  SyncBattleMain::replayHPTrace = SyncBattleHPTrace;
  Unit::MovementAreaTrace = MovementAreaTraceUnitID;
}
