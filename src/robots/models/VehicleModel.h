// A turret that drives.
#pragma once

#include "robots/models/TurretModel.h"

// Updates like a turret, then gets dust and a light that start switched off.
class VehicleModel : public TurretModel {
 public:
  static Ref<VehicleModel> Create(Object& parent, const std::string& modelName);

  void UpdateModel(Ref<Object> part, int32_t type, const std::string& boostID) override;
};
