// A gun that cannot leave its tile.
#pragma once

#include "battle/units/VehicleUnit.h"

class TurretUnit : public VehicleUnit {
 public:
  void CalcMovementArea() override;
};
