// A robot's name, and where it serves: in one of the main teams with its pilot, in another team, or in none.
// One that cannot fight also says why.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "ui/panels/BaseCreatable.h"

#include <vector>

class ButtonGiftItem;
struct RobotInstance;
struct TeamSlot;

class RobotInSlotStatusPanel : public BaseCreatable<RobotInSlotStatusPanel> {
 public:
  static constexpr auto prefabPath = "prefabs/Assembly/RobotInSlotStatusPanel";

  std::vector<Ref<engine::Label>> RobotNameLabel;
  Ref<engine::Label> TeamLabel, UnfitLabel;
  Ref<Object> InMainTeamPart, InTeamPart, NoPart, PilotIconPar, UnfitPart;
  Ref<engine::Button> ChangeNameButton;
  std::vector<Ref<Object>> pens;  // seen where the name can be changed
  Ptr<RobotInstance> gdata;

  void OninitDo() override;
  void setup(const Ptr<RobotInstance>& robot);
  void onChangeNameClick();

 private:
  void showPilot(const TeamSlot& place);
  void showPilotDetail() const;

  Ref<ButtonGiftItem> PilotIcon;
};
