#include "robots/models/TurretModel.h"

COMPONENT(TurretModel)

Ref<TurretModel> TurretModel::Create(Object& parent, const std::string& modelName) {
  return Object::make(modelName, &parent)->add<TurretModel>();
}
