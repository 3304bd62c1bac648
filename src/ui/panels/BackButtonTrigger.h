// What the device's back key does: as there is no list of open screens, it presses what the player would
// press. The title screen makes it; it stays for the whole run.
#pragma once

#include "core/async/Singleton.h"

class BackButtonTrigger : public Singleton<BackButtonTrigger> {
 public:
  // The scenes that it tells apart, and what it asks of the application, which gives its answers here.
  enum class Scene : int32_t { other, title, home, battle, result };
  static inline Scene (*currentScene)() = nullptr;

  void whenBackButtonPress();
  void onCreated() override;

 private:
  static void onTitle();
  static void onHome();
  static void onBattle();
  static void onResult();
};
