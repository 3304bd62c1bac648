// How a weapon's attack is acted out: flashes, shots on their way, impacts. It reports each shot where and
// when it lands.
//
// The kind follows from the weapon's battle action. This class is itself the plainest one: a sound, and every
// shot lands at once.
#pragma once

#include "core/prelude.h"

#include <functional>
#include <string>
#include <vector>

class TileNode;
class Unit;
struct DamageArea;

class AttackAction : public Component {
 public:
  // On the unit's object. Null without such an action, or without model objects.
  static Ref<AttackAction> Create(int32_t actionID, Unit& unit, const std::vector<Ref<Object>>& weaponGOs);

  // Once for every tile that a shot hits; an ultimate's only at its end, without a tile.
  using OnActionCompleted = std::function<void(Ref<TileNode> n, int32_t index, const std::string& effectID,
                                               const std::string& soundID)>;
  using OnTargetHit = std::function<void(TileNode& n, int32_t hitIndex, const std::string& effectID)>;

  virtual void Aim();
  virtual void Fire(int32_t idx, Ptr<DamageArea> da, OnActionCompleted cb);
  virtual void Fire(int32_t idx, Ptr<DamageArea> da, OnTargetHit hitCB, OnActionCompleted completedCB);
  virtual void Stop();
  virtual void Reset();
};
