#include "war/battlefield/map/BFFightingUnit.h"

#include "engine/ui/Atlas.h"
#include "engine/view/MeshView.h"
#include "war/battlefield/map/made.h"

COMPONENT(BFFightingUnit, skinTextures, indicatorTextures, rendererUnit, rendererIndicator)

void BFFightingUnit::Setup(int32_t owner) {
  if (const auto skin = entryOf(skinTextures, owner - 1)) rendererUnit->materials.front()->texture = skin;
  if (const auto mark = entryOf(indicatorTextures, owner - 1))
    rendererIndicator->materials.front()->texture = mark;
}
