// Shows what the player has: level, currencies, full bags, and what refills by itself, with the time to its
// next point.
#pragma once

#include "engine/ui/ProgressBar.h"
#include "engine/ui/Sprite.h"
#include "ui/panels/AccountScreen.h"
#include "ui/widgets/CellProgressBar.h"

namespace engine {
class TimeSpan;
}

// Each widget below is also named in the COMPONENT list of the .cpp, so a change of one has to be
// made in both. The captions are written once, and the other labels and bars by setup and the
// update methods.
class AccountDetailPanel : public AccountScreen<AccountDetailPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Main Menu/Account Detail Panel";

  Ref<engine::Button> ButtonClose;
  Ref<engine::Label> nameLabel, lvLabel, lvCaption, ExpLabel, ExpCaption;
  Ref<engine::ProgressBar> ExpProgressBar;
  Ref<engine::Label> PVPRankCaption;
  Ref<engine::Sprite> PVPRankSprite;
  Ref<engine::Label> APLabel, APCaption;
  Ref<engine::ProgressBar> APProgressBar;
  Ref<engine::Label> APTimeLabel, BPCaption;
  // Set in whole points, up to 5, where the other bars take a share from 0 to 1.
  Ref<CellProgressBar> BPProgressBar;
  Ref<engine::Label> BPTimeLabel;
  Ref<engine::Label> TMoneyFreeLabel, TMoneyFreeCaption, TMoneyPaidLabel, TMoneyPaidCaption;
  Ref<engine::Label> renownLabel, renownCaption;
  Ref<engine::Label> partLabel, partCaption, weaponLabel, weaponCaption, pilotLabel, pilotCaption;
  // The amount and the maximum have a label each, the second with its own "/"; action points have
  // both in one text.
  Ref<engine::Label> ResourceSLabel, ResourceSMaxLabel;
  Ref<engine::ProgressBar> ResourceSProgressBar;
  Ref<engine::Label> ResourceSTimeLabel;
  Ref<engine::Label> ResourceCLabel, ResourceCMaxLabel;
  Ref<engine::ProgressBar> ResourceCProgressBar;
  Ref<engine::Label> ResourceCTimeLabel;

  // Can be called repeatedly: it overwrites values and registers nothing.
  void setup();
  void updateAPLabel();
  void updateBPLabel();
  void updateResourceSLabel();
  void updateResourceCLabel();

  void OninitDo() override;
  void onFirstActive() override;
  void onStep() override;

 private:
  void updateRecovering();
  void showRank(int64_t rating);

  float lastacctupdatesum = 0;  // seconds since the recovering values were shown
};
