/*
 * Keeps a unit's movement area to the tile it is committed to, or empty without one.
 */
#include "battle/units/TurretUnit.h"

#include "battle/flow/TileNode.h"

COMPONENT(TurretUnit)

void TurretUnit::CalcMovementArea() {
  validLocation.clear();
  if (node) validLocation.push_back(node.get());
}
