// The settings of this device: how loud music, effects and voices are, from 0 to 1.
#pragma once

#include "core/prelude.h"

struct LocalUserData {
  float bgmVolume = 0.5f;
  float seVolume = 0.5f;
  float cvVolume = 0.5f;

  void Set(const Ptr<LocalUserData>& src);  // copies the three; null changes nothing

  // Each is saved at once: the sliders call them with every move.
  void SetBGMVolume(float value);
  void SetSEVolume(float value);
  void SetCVVolume(float value);

  // Called when the store has read them at its start. The sounds put this in place.
  static inline void (*loaded)() = nullptr;
};
RECORD(LocalUserData, bgmVolume, seVolume, cvVolume)
