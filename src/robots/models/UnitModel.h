// The model of a battle unit: the parts it is put together from, its shadow, its boosters.
//
// The unit's own component stands on the same object. Humanoids, turrets and vehicles each have their kind.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <string>
#include <vector>

class UnitModel : public Component {
 public:
  virtual std::vector<Ref<Object>> GetAllParts() const { return {}; }
  virtual void UpdateModel(Ref<Object> part, int32_t type,
                           const std::string& boostID);  // one that has loaded
  virtual void SetupForPreview();
  virtual void EquipWeapon(Object& weaponGO, bool isLeft, bool isShield);
  virtual void UpdateHolderPos(engine::Vec3 tgtPos);  // aims there

  void ShowEngineEffect(bool isShow);
  void ShowShadow(bool isShow);
};
