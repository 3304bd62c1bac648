// A gun on a turning carriage: one part, and no skeleton.
#pragma once

#include "robots/models/UnitModel.h"

class TurretModel : public UnitModel {
 public:
  static Ref<TurretModel> Create(Object& parent, const std::string& modelName);
};
