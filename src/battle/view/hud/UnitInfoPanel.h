// The card of the unit that is looked at.
#pragma once

#include "core/async/OnePerScene.h"

class Unit;

class UnitInfoPanel : public OnePerScene<UnitInfoPanel> {
 public:
  void SetupInfo(Ref<Unit> unit);  // null hides it
  void Show();
  void Hide();
};
