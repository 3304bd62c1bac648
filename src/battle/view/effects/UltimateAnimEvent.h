// Hears the calls of an ultimate attack's clip. Some it passes on to whoever has the effect played, one
// listener each; sounds, shakes and white flashes it makes itself.
#pragma once

#include "core/prelude.h"

#include <functional>
#include <string>

class UltimateAnimEvent : public Component {
 public:
  using OnStart = std::function<void()>;
  using OnTargetHit = std::function<void()>;
  using OnCompleted = std::function<void()>;
  using OnTargetPlayEffect = std::function<void(const std::string& id)>;
  using OnSetWeaponEnable = std::function<void(bool b)>;
  OnStart startCB;
  OnTargetHit targetHitCB;
  OnCompleted completedCB;
  OnTargetPlayEffect targetPlayEffectCB;
  OnSetWeaponEnable setWeaponEnableCB;

  void OnEffectStart();
  void OnEffectTargetHit(std::string soundID);
  void OnEffectSetWeaponEnable(int32_t param);  // 1: shows the weapon
  void OnEffectTargetPlayEffect(std::string effectID);
  void OnEffectCompleted();
  void OnEffectPlaySound(std::string soundID);
  void OnEffectCameraShake(std::string param);  // "0.5|0.2": how far, and for how many seconds
  void OnEffectFadeInWhiteScreen(float time);
  void OnEffectFadeOutWhiteScreen(float time);

  void onCreated() override;
};
