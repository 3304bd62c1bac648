// A small settings screen: the volumes, and a reset of what the device keeps that leaves the player where he
// is.
#pragma once

#include "engine/tween/Tweener.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/widgets/VolumeSettings.h"

class HomeSettingPanel : public VolumeSettings {
 public:
  static inline Ref<HomeSettingPanel> instance;  // the one opened last

  Ref<engine::Label> DisplayCaption;
  Ref<engine::Tweener> PositionTweener;
  Ref<engine::Button> ClearDataButton, HQDisplayButton, LQDisplayButton, ButtonClose;

  static Ref<HomeSettingPanel> Create(Object& parent);
  static void HidePanel();
  static void clearDate();

  void onFirstActive() override;

 private:
  static void onClearDataButton();
};
