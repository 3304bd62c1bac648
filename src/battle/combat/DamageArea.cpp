/*
 * Writes an aim and its targets as text for reading. A target without a unit shows as "null", a
 * missing begin or last node as nothing.
 */
#include "battle/combat/DamageArea.h"

#include "battle/flow/TileNode.h"
#include "battle/units/Unit.h"

std::string ValidTarget::toString() const { return unit ? std::to_string(unit->uid) : "null"; }

std::string DamageArea::toString() const {
  const auto told = [](const Ref<TileNode>& tile) { return tile ? tile->toString() : std::string(); };
  std::string text = "beginNode:" + told(beginNode) + "|lastNode:" + told(lastNode) + "|area:(";
  // Unlike the two nodes, entries of area must not be null.
  for (const TileNode* tile : area) text += tile->toString();
  text += ")|targets:(";
  for (const ValidTarget& target : targets) text += target.toString();
  return text + ")";
}
