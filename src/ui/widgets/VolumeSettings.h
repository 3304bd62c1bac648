// The base of screens that set the three volumes: each slider shows one, sets it and keeps it on the device.
#pragma once

#include "core/prelude.h"
#include "engine/ui/ProgressBar.h"

namespace engine {
class Label;
}

class VolumeSettings : public Component {
 public:
  Ref<engine::Slider> sliderMusic, sliderSound, sliderVoice;
  Ref<engine::Label> labelMusic, labelSound, labelVoice;  // in percent; null where the screen has none

  void onFirstActive() override;
  void onEnabled() override;

 private:
  void showPercents() const;
};
