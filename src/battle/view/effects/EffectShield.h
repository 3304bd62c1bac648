// Flashes where a blow is blocked: at first for the time that its template gives, later shortly.
#pragma once

#include "assets/effects/Effect.h"

class EffectShield : public Effect {
 public:
  void onFirstActive() override { lifeTime = 0.5f; }
};
