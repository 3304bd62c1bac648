/*
 * Does what a turret does with a loaded part, then adds dust and its light to the model.
 */
#include "robots/models/VehicleModel.h"

#include "core/Common.h"

COMPONENT(VehicleModel)

Ref<VehicleModel> VehicleModel::Create(Object& parent, const std::string& modelName) {
  const Ref<Object> made = Object::make(modelName, &parent);
  made->layer = Common::LAYER_UNIT;
  return made->add<VehicleModel>();
}

void VehicleModel::UpdateModel(Ref<Object> part, int32_t type, const std::string& boostID) {
  TurretModel::UpdateModel(part, type, boostID);
  SetupDustEffect();
  // Has to follow SetupDustEffect, which sets the fields that this switches off.
  ShowEngineEffect(false);
}
