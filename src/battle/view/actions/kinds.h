// The kinds of attack that differ from another one in their traits alone.
#pragma once

#include "battle/view/actions/ActionGunVolley.h"
#include "battle/view/actions/ActionHowitzer.h"

// Keeps the base's traits and effects: a sound, and hits that land at once.
struct ActionSwordGun : AttackAction {};

// Adds no traits of its own, but needs its own type for its place in the table of kinds.
struct ActionCannon : ActionGunVolley {};
// On a humanoid the muzzles come from the backpack, and the hit is reported 0.2 s after the shot.
struct ActionBackpackCannon : ActionGunVolley {
  ActionBackpackCannon() : ActionGunVolley({.delay = 0.2f, .fromBackpack = true}) {}
};
// muzzles() hands out a single box a call here, so successive shots move along the weapon.
struct ActionGunRapidFire : ActionGunVolley {
  ActionGunRapidFire() : ActionGunVolley({.delay = 0.2f, .oneBoxForEachShot = true}) {}
};

// No row of the battle actions leads to it: theirs fire missiles.
struct ActionBackpackHowitzer : ActionHowitzer {
  ActionBackpackHowitzer()
      : ActionHowitzer({.delay = -1, .speed = 10, .align = 10, .launchesUp = true, .fromBackpack = true}) {}
};

// As for the kinds below, the delay of -1 keeps Fire from reporting: the projectile does it on
// landing. With oneForEachEnemy unset, the shots go to the first tile.
struct ActionGrenade : ActionHowitzer {
  ActionGrenade() : ActionHowitzer({.delay = -1, .speed = 7, .align = 3}) {}
};
// Slower than the grenade, 5 units a second against 7, but quicker to turn to its target.
struct ActionAreaRocket : ActionHowitzer {
  ActionAreaRocket() : ActionHowitzer({.delay = -1, .speed = 5, .align = 5}) {}
};
// Flies like ActionAreaRocket. If the backpack has no muzzles, SetupTargetTransform makes one on
// the first weapon.
struct ActionBackpackAreaRocket : ActionHowitzer {
  ActionBackpackAreaRocket() : ActionHowitzer({.delay = -1, .speed = 5, .align = 5, .fromBackpack = true}) {}
};

// One for each enemy in the area: rockets from one muzzle after the other, missiles from all at once.
struct ActionMissile : ActionHowitzer {
  ActionMissile()
      : ActionHowitzer({.delay = -1, .speed = 5, .align = 3, .launchesUp = true, .oneForEachEnemy = true}) {}
};
// Differs from ActionMissile only in where a humanoid's muzzles are sought.
struct ActionBackpackMissile : ActionHowitzer {
  ActionBackpackMissile()
      : ActionHowitzer({.delay = -1,
                        .speed = 5,
                        .align = 3,
                        .launchesUp = true,
                        .fromBackpack = true,
                        .oneForEachEnemy = true}) {}
};
// Has ActionMissile's flight, but oneBoxForEachShot makes muzzles() return one box instead of the
// whole list.
struct ActionRocket : ActionHowitzer {
  ActionRocket()
      : ActionHowitzer({.delay = -1,
                        .speed = 5,
                        .align = 3,
                        .launchesUp = true,
                        .oneForEachEnemy = true,
                        .oneBoxForEachShot = true}) {}
};
// ActionRocket from the backpack; the turns go round the backpack's boxes.
struct ActionBackpackRocket : ActionHowitzer {
  ActionBackpackRocket()
      : ActionHowitzer({.delay = -1,
                        .speed = 5,
                        .align = 3,
                        .launchesUp = true,
                        .fromBackpack = true,
                        .oneForEachEnemy = true,
                        .oneBoxForEachShot = true}) {}
};
