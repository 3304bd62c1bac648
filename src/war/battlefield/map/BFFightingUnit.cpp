/*
 * Dresses a small robot and its indicator in the textures of the country that owns it.
 */
#include "war/battlefield/map/BFFightingUnit.h"

#include "engine/ui/Atlas.h"
#include "engine/view/MeshView.h"
#include "war/battlefield/map/looks.h"
#include "war/battlefield/map/made.h"

COMPONENT(BFFightingUnit, skinTextures, indicatorTextures, rendererUnit, rendererIndicator)

void BFFightingUnit::Setup(int32_t owner) {
  // Owners count from 1 and textures from 0: owner 2 takes entry 1.
  show(*rendererUnit, entryOf(skinTextures, owner - 1));
  show(*rendererIndicator, entryOf(indicatorTextures, owner - 1));
}
