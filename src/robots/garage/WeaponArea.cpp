/*
 * Lets the player show or hide the weapons with two buttons, of which only one is active at a
 * time; show switches all three objects together and runs once at the start.
 */
#include "robots/garage/WeaponArea.h"

#include "assets/ButtonAddSound.h"

COMPONENT(WeaponArea, WeaponPart, ButtonShowWeaponPart, ButtonHideWeaponPart)

void WeaponArea::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(ButtonShowWeaponPart)->clicked.add(this, [this] { show(true); });
  ButtonAddSound::addCancelBtnSound(ButtonHideWeaponPart)->clicked.add(this, [this] { show(false); });
  show(true);
}

void WeaponArea::show(bool isShown) const {
  WeaponPart->setActive(isShown);
  ButtonShowWeaponPart->object().setActive(!isShown);
  ButtonHideWeaponPart->object().setActive(isShown);
}
