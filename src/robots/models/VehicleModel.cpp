#include "robots/models/VehicleModel.h"

COMPONENT(VehicleModel)

Ref<VehicleModel> VehicleModel::Create(Object& parent, const std::string& modelName) {
  return Object::make(modelName, &parent)->add<VehicleModel>();
}
