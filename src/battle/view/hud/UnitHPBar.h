// The bar under a unit with the HP that it has left, and with those that a planned attack or heal would
// leave.
#pragma once

#include "battle/view/hud/UnitBar.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

class UnitHPBar : public UnitBar {
 public:
  static Ref<UnitHPBar> Create(Object& parent);

  Ref<engine::ProgressBar> sliderGreen;   // lies over the others
  Ref<engine::ProgressBar> sliderBlue;    // beyond it: what a heal would bring
  Ref<engine::ProgressBar> sliderYellow;  // beyond it: what an attack would take
  Ref<engine::Label> labelText;

  void Setup(Unit& unit);
  void Reset();
  void Show(bool isShow, bool needUpdate);  // not that of a dead unit
  void UpdateHPDisplay();
  void ShowHPChangePreview(bool isHeal, bool isArea, int32_t damage, int32_t hitRate);
  void HideHPChangePreview();

 private:
  void Init();
  void OnUnitHPChanged(Unit& unit, int32_t change);
};
