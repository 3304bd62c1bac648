// What the lesson can do to a battle: close its buttons, open one of them, and point at tiles.
#pragma once

#include "core/async/OnePerScene.h"

#include <vector>

class BattleTutorialIndicator;

namespace engine {
class Collider;
}

class BattleTutorialHelper : public OnePerScene<BattleTutorialHelper> {
 public:
  // Every touch area that gives an order or opens something. The scripts know them by their places here.
  std::vector<Ref<engine::Collider>> colliderButtons;

  void SetEnable(bool b);
  void EnableAll() { SetEnable(true); }
  void DisableAll() { SetEnable(false); }
  void EnableButton(int32_t i);  // and no other
  bool canPress(int32_t i) const;

  std::vector<Ref<BattleTutorialIndicator>> indicators;
  void IndicateObject(Object& target);
  void HideIndicator();

  void onCreated() override;
  void onStep() override;

 private:
  Ref<engine::Collider> area(int32_t i) const;  // null outside
  void keepInSight();                           // the first thing that it points at
};
