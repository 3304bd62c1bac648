// A place of a team on the team screen: the robot as a model, its pilot, how they fight, and what both cost.
#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Sprite.h"
#include "robots/garage/Build.h"

#include <optional>

class ButtonAIType;
class ShowingUnit;
namespace engine {
class Button;
}
struct PilotInstance;
struct RobotInstance;
struct TeamSlot;

class ButtonGroupUnit : public Component {
 public:
  enum State : int32_t { tapped = 1, held = 2 };  // what the player did to the pilot

  Ref<engine::Label> unitTitle, NameLabel, costTitle, costLabel, PilotLv;
  Ref<engine::Sprite> UnitBG, numberBG;  // grey while there is no robot
  Ref<engine::Button> UnitButton, PilotButton;
  Ref<engine::Picture> PilotIcon;
  Ref<engine::Sprite> PilotRare, BGSprite, PilotType, PilotRein;
  Ref<Object> addRiftborn, AddPilot;  // seen while the robot or the pilot is missing
  Ref<Object> pilotPart;              // what is seen only with a pilot
  Ref<ButtonAIType> AIButton;
  Ref<Object> InCompleteBlocker;  // lies over a robot that cannot fight
  Ref<ShowingUnit> viewer;
  Ref<Object> robotPart;  // around it

  Event<> unitClicked;
  Event<State> pilotClicked;

  void setNumber(int32_t number);            // from 1
  int32_t setUnit(const Ptr<TeamSlot>& TS);  // returns what it costs
  void setAsSelected(bool tf);               // to the left of the others

  void onFirstActive() override;

 private:
  int32_t showRobot(const Ptr<RobotInstance>& robot);
  int32_t showPilot(const Ptr<PilotInstance>& pilot);

  std::optional<Build> shown_;  // by the viewer; its models take time to load
};
