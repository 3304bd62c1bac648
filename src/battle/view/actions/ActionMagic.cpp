/*
 * Spawns one effect at the unit and one on each tile of the area, with no projectile.
 */
#include "battle/view/actions/ActionMagic.h"

#include "battle/combat/DamageArea.h"
#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "wire/master/skills.h"

void ActionMagic::Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) {
  // The area is copied because the loop below still reads it.
  AttackAction::Fire(idx, da, std::move(cb));
  spawn(dsData->AeffectID, linkedUnit->object());
  for (const TileNode* tile : da->area) spawn(dsData->WeffectID, tile->object().position(), {});
}
