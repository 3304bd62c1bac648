// A row of the picker in which auto-assembly's player chooses what to sort by.
#pragma once

#include "core/prelude.h"
#include "engine/input/TouchReceiver.h"
#include "engine/ui/Label.h"

class AutoButtonSort : public Component, public engine::TouchReceiver {
 public:
  int32_t idx = 0;  // from 1 on
  Ref<engine::Label> label;

  void onCreated() override;
  void onClick() override;
};
