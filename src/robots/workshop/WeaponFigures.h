// The figures of a weapon at a level, with their captions: on its own page, and in the catalogue.
#pragma once

#include "core/prelude.h"
#include "engine/ui/Label.h"

struct WeaponDSData;

class WeaponFigures {
 public:
  using Label = Ref<engine::Label>;

  Label atkLabel, atkTimeLabel, timeLabel, hitLabel, cdLabel, rangeLabel, counterLabel, type01Label,
      BigTypeLabel, type03Label, costLabel;
  Label costCaption, atkCaption, timeCaption, hitCaption, cdCaption, rangeCaption, counterCaption,
      type01Caption, bigGroupCaption, type03Caption;

 protected:
  ~WeaponFigures() = default;
  void showFigures(const WeaponDSData& row, int32_t level) const;
};
