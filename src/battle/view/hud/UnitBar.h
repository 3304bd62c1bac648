// The base of what stays over a unit of the map: its HP bar and its statuses.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

class Unit;

class UnitBar : public Component {
 public:
  static constexpr engine::Vec3 OFFSET_Y{0, -0.5f, 0};  // from the unit's place

  Ref<Unit> linkedUnit;  // none while it waits for the next one

  void onLateStep() override;

 protected:
  void link(Unit& unit);  // and shows itself there
  void unlink();
  void show(bool isShow);  // a dead unit's stays hidden

 private:
  void OnUnitInFight(Unit& unit);
  void OnUnitActed(Unit& unit);
};
