/*
 * Sets the sprite name and its atlas from the battle's resources; with no manager, atlas or
 * positive pilot number, the name is emptied and the icon keeps its former atlas.
 */
#include "battle/view/hud/pilotIcon.h"

#include "battle/flow/BattleResourceManager.h"
#include "battle/units/Unit.h"
#include "battle/units/UnitInfo.h"
#include "engine/ui/Sprite.h"

void showPilotIcon(engine::Sprite& icon, const Unit& u) {
  const auto resources = BattleResourceManager::instance;
  const int32_t pilotID = u.unitInfo->pilotID();
  const bool hasOne = resources && resources->pilotIconAtlas && pilotID > 0;
  icon.sprite = hasOne ? BattleResourceManager::GetPilotIconSpriteName(pilotID) : "";
  if (hasOne) icon.atlas = resources->pilotIconAtlas;
}
