// The slots of a build in the order that everything numbers them by: body, lower body, hand, backpack, then
// the three weapons.
#pragma once

#include "wire/player/inventory.h"

#include <array>

inline constexpr std::array robotPartSlots{
    &RobotInstance::robotPartsBodyUID, &RobotInstance::robotPartsLowerBodyUID,
    &RobotInstance::robotPartsHandUID, &RobotInstance::robotPartsBackpackUID};
inline constexpr std::array robotWeaponSlots{&RobotInstance::weaponPlace1UID, &RobotInstance::weaponPlace2UID,
                                             &RobotInstance::weaponPlace3UID};
