/*
 * Shows and hides one popup about a weapon. It is made at the first show and used again for later
 * ones, so hiding before that does nothing.
 */
#include "robots/garage/WeaponTips.h"

#include "robots/garage/UnitWeaponDetail.h"
#include "wire/player/inventory.h"

COMPONENT(WeaponTips, weaponDetailPar, bySlot)

UnitWeaponDetail& WeaponTips::popup() {
  if (!popup_) popup_ = UnitWeaponDetail::Create(*weaponDetailPar);
  return *popup_;
}

void WeaponTips::show(const Ptr<WeaponInstance>& weapon, int32_t pos, engine::Vec3 icon) {
  if (!weapon) return;
  // The icon's place is turned from world space into that of the popup's parent.
  bySlot ? popup().Show(weapon->UID, pos) : popup().Show(weapon, weaponDetailPar->toLocal(icon));
}

void WeaponTips::show(int64_t uid, int32_t pos) { popup().Show(uid, pos); }

void WeaponTips::hide() {
  if (popup_) popup_->Hide();
}
