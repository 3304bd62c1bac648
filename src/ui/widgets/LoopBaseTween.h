// Makes the groups of a switcher flash: each opens and closes with its HelpTweener, then comes the next, for
// ever.
#pragma once

#include "core/prelude.h"

class LoopBaseEnableObjects;

class LoopBaseTween : public Component {
 public:
  Ref<LoopBaseEnableObjects> flashSwich;

  void StartTrigger(int32_t idx);
  void StopFlash();

  void onFirstActive() override { listen(); }

 private:
  void listen();
  void onFlashChange(int32_t position);
};
