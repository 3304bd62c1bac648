// Turns the battle's robots into few draw calls, and shows each as it is: ready, done for this turn, or in a
// fight. All battle models hang below it.
#pragma once

#include "core/async/OnePerScene.h"

#include <vector>

class Unit;

class ModelCombiner : public OnePerScene<ModelCombiner> {
 public:
  static Ref<Object> unitRoot();

  // Without a combiner in the scene these do nothing.
  static void Combine(const std::vector<Ref<Unit>>& units);
  static void SwitchUnitToFight(Unit& unit);
  static void SwitchUnitToComplete(Unit& unit);
  static void SwitchUnitToNormal(Unit& unit);
};
