/*
 * Fits the cloned weapon model to the unit's model and hands it to the Weapon, then completes the
 * step; if any of the three is unset, the fitting is skipped and the step completes all the same.
 */
#include "battle/preparation/WeaponPreparation.h"

#include "assets/AssetBundleManager.h"
#include "battle/units/Weapon.h"
#include "robots/models/UnitModel.h"

WeaponPreparation::WeaponPreparation(std::string assetID, UnitModel& unitModel, Weapon& weapon, bool isRight,
                                     bool isShield, Cache& caches)
    : ModelPreparation(AssetBundleManager::ASSET_CATEGORY_WEAPON, std::move(assetID), caches),
      unitModel(&unitModel),
      weapon(&weapon),
      isRight(isRight),
      isShield(isShield) {}

void WeaponPreparation::OnPrepared() {
  if (unitModel && weapon && go) {
    // The two calls take the hand in opposite senses: for a right-hand weapon EquipWeapon gets
    // false and EmbedObject true.
    unitModel->EquipWeapon(*go, !isRight, isShield);
    weapon->EmbedObject(*go, isRight);
  }
  ModelPreparation::OnPrepared();
}
