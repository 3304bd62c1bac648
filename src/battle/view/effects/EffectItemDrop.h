// What a destroyed enemy leaves behind, shown once the fight's view has closed.
#pragma once

#include "assets/effects/Effect.h"
#include "engine/math/vector.h"

class EffectItemDrop : public Effect {
 public:
  EffectItemDrop() { lifeTime = 0; }

  using OnFinished = std::function<void(int32_t rare)>;
  void Setup(engine::Vec3 pos, int32_t rare, OnFinished cb);  // calls back once, when it has been seen

  // Called by its clip.
  void OnEffectPlaySound();
  void OnEffectAnimCompleted();

  void onCreated() override;
  void onFirstActive() override;

 private:
  void OnFightModeEnd();

  OnFinished callback;
  bool isCompleted = false;
  int32_t isRare = 0;
};
