// Weapons, turrets, vehicles and devices. A new one is a new entry in its table.
#pragma once

#include "Model.h"

#include <span>

// It reaches from the grip, at the origin, along -y; its upper side is +z.
struct WeaponModel {
  std::string name;
  std::vector<Shape> shapes;
  Vec3 muzzle{};  // or the tip of its blade
};
std::span<const WeaponModel> allWeapons();

// Icons that show several weapons, by the names of their models.
struct WeaponSet {
  std::string icon, right, left;
};
std::span<const WeaponSet> weaponSets();

// What stands on the ground, or hangs on a robot's back, as one piece.
struct Device {
  std::string name;
  std::vector<Shape> shapes;
  Skeleton skeleton{};  // of what aims, as `turretSkeleton` makes it
  Vec3 muzzle{};        // seen from its gun
};
std::span<const Device> allDevices();

// On which the garage shows a robot; its upper side is at the origin.
std::span<const Shape> turntable();

// Bone001 stands, Bone002 turns, Bone003 is the gun. At rest it aims forward.
Skeleton turretSkeleton(Vec3 carriage, Vec3 gun);
