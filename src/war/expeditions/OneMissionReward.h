// A cell with the icon of a reward.
#pragma once

#include "rules/TICU.h"
#include "ui/panels/BaseCreatable.h"

class ButtonGiftItem;

class OneMissionReward : public BaseCreatable<OneMissionReward> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/OneMissionReward";

  Ref<ButtonGiftItem> bItem;
  Vector3L gData{};  // its type, id and count

  void setup(const Vector3L& reward);
  void OninitDo() override;
};
