/*
 * Keeps an object placed over a linked unit and moves it to the effect layer while that unit
 * fights. The derived bar calls link and unlink in pairs, as these add and remove the listeners.
 */
#include "battle/view/hud/UnitBar.h"

#include "battle/flow/BattleEvent.h"
#include "battle/units/Unit.h"
#include "battle/view/hud/overMap.h"
#include "core/Common.h"

void UnitBar::link(Unit& unit) {
  linkedUnit = &unit;
  object().setActive(true);
  BattleEvent::unitInFightEvent.add(this, &UnitBar::OnUnitInFight);
  BattleEvent::unitActionCompletedEvent.add(this, &UnitBar::OnUnitActed);
  // Places it at once, so that it does not wait at its former spot for the next late step.
  UnitBar::onLateStep();
}

void UnitBar::unlink() {
  BattleEvent::unitInFightEvent.remove(this, &UnitBar::OnUnitInFight);
  BattleEvent::unitActionCompletedEvent.remove(this, &UnitBar::OnUnitActed);
  linkedUnit = nullptr;
  object().setActive(false);
}

void UnitBar::show(bool isShow) {
  // Hiding works in any case; showing is refused just for a linked unit that is dead.
  if (!isShow || !linkedUnit || !linkedUnit->isDead) object().setActive(isShow);
}

void UnitBar::onLateStep() {
  if (linkedUnit) putOverMap(object(), linkedUnit->object().position() + OFFSET_Y);
}

void UnitBar::OnUnitInFight(Unit& unit) {
  if (linkedUnit == &unit) object().setLayer(Common::LAYER_EFFECT);
}
void UnitBar::OnUnitActed(Unit& unit) {
  if (linkedUnit == &unit) object().setLayer(Common::LAYER_3D_UI);
}
