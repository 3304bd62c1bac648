// The values of a weapon, over its button while that is held down.
#pragma once

#include "core/prelude.h"
#include "engine/math/vector.h"

#include <vector>

class FadingPanel;
class SkillIcon;
class Weapon;

namespace engine {
class Label;
}

class WeaponDetailPanel : public Component {
 public:
  Ref<engine::Label> labelIndex, labelName, labelPower, labelHit, labelRange, labelAmmo, labelCounter;
  Ref<engine::Label> labelDamageType, labelWeaponType;
  std::vector<Ref<SkillIcon>> skillIcons;
  Ref<FadingPanel> fading;

  void Show(int32_t idx, Weapon& w, engine::Vec3 pos);  // `idx`: the button's, from 0
  void Hide();
};
