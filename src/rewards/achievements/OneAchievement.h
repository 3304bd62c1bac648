// A row of the achievements: the reward, what it takes, how far the player is, and a button that claims it or
// leads to where it is earned.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "rewards/model/ButtonGiftItem.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/BaseCreatable.h"

struct MissionDS;

class OneAchievement : public BaseCreatable<OneAchievement> {
 public:
  static constexpr auto prefabPath = "prefabs/Achievement/OneAchievement";

  Ref<engine::Button> getButton;
  Ref<engine::Label> giftNameLabel, DetailLabel, MissionCountLable;
  Maybe<engine::Label> giftNameCaption, DetailCaption;
  Ref<ButtonGiftItem> giftIcon;
  Ref<engine::ProgressBar> bar;
  std::vector<Ref<ButtonEnDisable>> looks;  // on while the reward can be claimed

  Ptr<MissionDS> gData;

  void setup(const Ptr<MissionDS>& data);

  void OninitDo() override;
  void onFirstActive() override;
};
