#include "battle/combat/DamageArea.h"

#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"

std::string ValidTarget::toString() const { return {}; }
std::string DamageArea::toString() const { return {}; }
