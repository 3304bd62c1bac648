// The base of screens that set the three volumes: each slider shows one, sets it and keeps it on the device.
#pragma once

#include "core/prelude.h"
#include "engine/ui/ProgressBar.h"

class VolumeSettings : public Component {
 public:
  Ref<engine::Slider> sliderMusic, sliderSound, sliderVoice;

  void onFirstActive() override;
  void onEnabled() override;

 protected:
  virtual void onVolume(const engine::Slider&, float) {}
};
