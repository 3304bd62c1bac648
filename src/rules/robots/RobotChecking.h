// Decides whether a build is legal, and what its parts have in common.
//
// A build is held as the ids of its master rows, 0 for an empty slot.
#pragma once

#include "core/enumerations.h"
#include "core/prelude.h"

#include <array>

struct RobotInstance;

class RobotChecking {
 public:
  std::array<int32_t, 4> robotPlaceParts{};  // body, lower body, hand, backpack
  std::array<int32_t, 3> robotWeapon{};

  // Things that the player does not own leave their slot empty.
  static RobotChecking FromRobotUIDs(const std::array<int64_t, 4>& partsUIDs,
                                     const std::array<int64_t, 3>& weaponUIDs);
  static RobotChecking FromRobotInstance(const Ptr<RobotInstance>& RI);

  Common::RobotError CheckValid() const;  // the first rule that is broken, or None
  // What all parts share, or 0.
  int32_t getCountry() const;
  int32_t getLandform() const;
};
