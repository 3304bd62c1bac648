// The part that a weapon brings, on the weapon's page.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Grid.h"
#include "robots/workshop/PartFigures.h"

class AdditionalPartDetail : public Component, public PartFigures {
 public:
  Ref<engine::Grid> gridObject;                                  // of its skills
  Maybe<engine::Label> landCaption, nationCaption, costCaption;  // above what a template adds itself

  void setup(const RobotPartsDSData& part, int32_t level);  // that of the weapon
};
