// A gun on a turning carriage: one part, and no skeleton.
#pragma once

#include "robots/models/UnitModel.h"

class TurretControl;

class TurretModel : public UnitModel {
 public:
  static Ref<TurretModel> Create(Object& parent, const std::string& modelName);

  std::vector<Ref<Object>> GetAllParts() const override { return parts; }
  void UpdateModel(Ref<Object> part, int32_t type, const std::string& boostID) override;
  void EquipWeapon(Object& weaponGO, bool isLeft, bool isShield) override;
  void UpdateHolderPos(engine::Vec3 tgtPos) override;
  std::string GetBoostRootPath() const override { return name(); }

 private:
  void UpdateParts(const Object& part);

  Ref<TurretControl> turret;  // none in some models, which then do not aim
  std::vector<Ref<Object>> parts;
};
