// The power (CP) of a robot, from what it is made of, wherever that is kept.
//
//   RobotPower power;
//   power.add(*partRow, part->LV);      // each part
//   power.add(*weaponRow, weapon->LV);  // each weapon
//   show(power.ofAll());
#pragma once

#include <cstdint>

struct RobotPartsDSData;
struct WeaponDSData;

class RobotPower {
 public:
  void add(const RobotPartsDSData& part, int32_t LV);
  void add(const WeaponDSData& weapon, int32_t LV);

  int32_t ofParts() const { return HP / 60 + defence / 30 + handling / 10; }
  int32_t ofAll() const;  // an unarmed robot counts for nothing

 private:
  int32_t HP = 0, defence = 0, handling = 0;  // of all parts: they are summed before they are divided
  int32_t weapons = 0, attack = 0;
};
