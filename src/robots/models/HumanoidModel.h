// A robot of four parts on a skeleton, with weapons in its hands.
#pragma once

#include "robots/models/UnitModel.h"

class HumanoidModel : public UnitModel {
 public:
  static Ref<HumanoidModel> Create(Object& parent, const std::string& modelName, bool isPreview);
};
