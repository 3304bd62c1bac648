// The figures of a part at a level, with their captions: on its own page, and beside a weapon that brings it.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"

struct RobotPartsDSData;

class PartFigures {
 public:
  using Label = Ref<engine::Label>;

  Label hpLabel, posLabel, affordLabel, mobileLabel, compLabel, moveLabel, apLabel, aeLabel, csfLabel;
  Label hpCaption, posCaption, affordCaption, mobileCaption, compCaption, moveCaption, apCaption, aeCaption,
      csCaption;

 protected:
  ~PartFigures() = default;
  void showFigures(const RobotPartsDSData& row, int32_t level) const;
};
