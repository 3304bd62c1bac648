#include "robots/models/HumanoidModel.h"

COMPONENT(HumanoidModel)

Ref<HumanoidModel> HumanoidModel::Create(Object& parent, const std::string& modelName, bool) {
  return Object::make(modelName, &parent)->add<HumanoidModel>();
}
