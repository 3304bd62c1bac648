// A pilot in the report of an expedition, with the experience that he has gained.
#pragma once

#include "engine/ui/ProgressBar.h"
#include "ui/panels/BaseCreatable.h"

class ButtonGroupPilot;
namespace engine {
class Label;
}

class OneExpeditionTeamMember : public BaseCreatable<OneExpeditionTeamMember> {
 public:
  static constexpr auto prefabPath = "prefabs/NationalWar/One Expedition Team Member";

  Ref<Object> dataPart;  // hidden where nobody stands
  Ref<ButtonGroupPilot> HeadIcon;
  Ref<engine::Label> nameLabel, expCaption, gainLabel;
  Ref<engine::ProgressBar> expBar;

  void setup(int64_t pilot, int32_t gain);  // which he has already

  void OninitDo() override;
};
