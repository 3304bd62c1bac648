/*
 * The base lands the shot at once; genNum has a later onStep call GenEffect, which flashes at the
 * muzzles.
 */
#include "battle/view/actions/ActionMeleeStab.h"

#include "wire/master/skills.h"

void ActionMeleeStab::Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb) {
  AttackAction::Fire(idx, std::move(da), std::move(cb));
  ++genNum;
}

void ActionMeleeStab::GenEffect() {
  for (const auto& muzzle : muzzles()) spawn(dsData->AeffectID, *muzzle);
}
