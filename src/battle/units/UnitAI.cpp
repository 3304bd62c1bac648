#include "battle/units/UnitAI.h"

#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"
#include "wire/master/enemies.h"

Ptr<UnitAI> UnitAI::Create(Unit&, int32_t) { return {}; }
void UnitAI::Prepare() {}
void UnitAI::Reset() {}
bool UnitAI::FindPath(const Unit&, TileNode&, TileNode&, std::vector<TileNode*>&, bool) { return false; }
Ref<Unit> UnitAI::FindPrimaryTarget() { return {}; }
Ref<Unit> UnitAI::FindSecondaryTarget() { return {}; }
Ref<Unit> UnitAI::FindTarget(const std::vector<Ref<Unit>>&) { return {}; }
