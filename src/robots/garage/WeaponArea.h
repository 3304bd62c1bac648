// The weapons at a robot's feet, which the player can put out of sight.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Button.h"

class WeaponArea : public Component {
 public:
  Ref<Object> WeaponPart;
  Ref<engine::Button> ButtonShowWeaponPart, ButtonHideWeaponPart;  // one of them is there

  void show(bool isShown) const;

  void onFirstActive() override;
};
