// The player's standing in the competitions that count points: the arena, the nation war and the raids.
#pragma once

#include "core/prelude.h"

struct Point;

class PointCommon {
 public:
  enum PointIDType : int32_t { None = 0, PvpRank = 1, WorldWar = 2, StrongEnemy = 3 };
  enum PointOwnerType : int32_t { player = 0, guild = 1 };

  // Null until master data has been patched. A guild's points too are those under the player's own account.
  static Ptr<Point> getPointByID(PointIDType ptype, PointOwnerType ownerTp);
  static int64_t getPointByIdDef(int64_t def, PointIDType ptype, PointOwnerType ownerTp);
};
