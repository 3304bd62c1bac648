// Marks the units that a weapon can reach, and those that an attack will hit. A marked one can be tapped.
#pragma once

#include "battle/combat/ValidTarget.h"
#include "core/async/OnePerScene.h"

#include <vector>

class Unit;

class ActionTargetManager : public OnePerScene<ActionTargetManager> {
 public:
  void ShowTargets(bool isRepair, Unit& src, const std::vector<ValidTarget>& targets);
  void ShowDamageReceiver(bool isRepair, const std::vector<ValidTarget>& targets);
  void HideTargets();
};
