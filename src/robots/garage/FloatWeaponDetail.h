// A weapon's sheet that is made when it is needed.
#pragma once

#include "robots/garage/AssemblyWeaponDetail.h"
#include "ui/panels/BaseCreatable.h"

class FloatWeaponDetail : public BaseCreatable<FloatWeaponDetail> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/FloatWeaponDetail";

  Ref<AssemblyWeaponDetail> AWD;
};
