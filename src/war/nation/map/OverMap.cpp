/*
 * Counts the enabled screens over the map; the count changes before the map is told, because
 * `updateMapLandMark` asks `isAny`.
 */
#include "war/nation/map/OverMap.h"

#include "war/nation/map/NationalMapPanel.h"

COMPONENT(OverMap)

void OverMap::onEnabled() {
  ++seen;
  if (const auto map = NationalMapPanel::instance) map->hideAllEffect();
}

void OverMap::onDisabled() {
  --seen;
  if (const auto map = NationalMapPanel::instance) map->updateMapLandMark();
}
