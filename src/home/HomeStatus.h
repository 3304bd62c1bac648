// The status bar of the home scene: who the player is, what he has, and what grows back.
//
// It stays above every screen. Its home button leads back to the main menu: each screen that stands before
// that closes with
//   HomeStatus::MenuEvent.add(this, &MailPanel::HidePanelM);
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "ui/widgets/CellProgressBar.h"

class HomeStatus : public Component {
 public:
  static inline Ref<HomeStatus> instance;
  static inline Event<> MenuEvent;

  Ref<engine::Button> ButtonMenu, ButtonDetail, ButtonCharge;
  Ref<engine::Label> NameLabel, ResourceSLabel, ResourceCLabel, MoneyTMLabel, MoneyLabel, LVLabel, APLabel;
  Ref<engine::Label> APCaption, BPCaption;
  Ref<engine::ProgressBar> ExpProgressBar, ResourceSProgressBar, ResourceCProgressBar, APProgressBar;
  Ref<CellProgressBar> BPProgressBar;

  static void infoUpdate();
  static void setShown(bool isShown);  // for screens that need all of the screen
  static void slide(bool isIn);        // the same, for what comes over them
  static void CallMenuEvent() { MenuEvent(); }

  void onFirstActive() override;
  void onStep() override;

 private:
  void refresh();
  void showAccount() const;
  void onDetail() const;
  void onCharge() const;

  float lastacctupdatesum = 0;
};
