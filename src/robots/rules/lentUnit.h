// What a robot that another player lends is worth.
#pragma once

#include "core/prelude.h"

struct HelperRobot;
struct WeaponInstance;

struct LentUnit {
  int32_t power{};           // with its pilot
  int32_t load{};            // the weight of its parts
  int32_t foldedLandform{};  // of all parts; those that differ make it 1
  int32_t lastLandform{};    // of the last part alone
};
LentUnit measure(const HelperRobot& lent);

int32_t meanWeaponPower(const List<WeaponInstance>& weapons);  // of the first three, as far as they are known
