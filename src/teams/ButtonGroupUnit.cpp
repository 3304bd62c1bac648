/*
 * Shows one place of a team and reports taps on it through unitClicked and pilotClicked. setUnit
 * looks up robot and pilot, lets showRobot and showPilot each draw their half, and adds up the
 * costs that they return. The last build is remembered in shown_, so the models are loaded again
 * only when the robot has changed.
 */
#include "teams/ButtonGroupUnit.h"

#include "core/async/GetOrAddComponent.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "pilots/ButtonAIType.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "rules/robots/RobotChecking.h"
#include "rules/robots/ownedItems.h"
#include "rules/robots/robotSlots.h"
#include "ui/buttons/LongPressDetection.h"
#include "ui/widgets/captions.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/player/teams.h"

COMPONENT(ButtonGroupUnit, unitTitle, NameLabel, costTitle, costLabel, PilotLv, UnitBG, numberBG, UnitButton,
          PilotButton, PilotIcon, PilotRare, BGSprite, PilotType, PilotRein, addRiftborn, AddPilot, pilotPart,
          AIButton, InCompleteBlocker, viewer, robotPart)

namespace {

constexpr float holdTime = 0.5f;  // seconds
const engine::Color manned{0.247f, 0.663f, 1, 1}, empty{0.439f, 0.498f, 0.58f, 1};

}  // namespace

void ButtonGroupUnit::onFirstActive() {
  UnitButton->clicked.add(this, [this] { unitClicked(); });
  PilotButton->clicked.add(this, [this] { pilotClicked(tapped); });
  const auto hold = GetOrAddComponent<LongPressDetection>(*PilotButton);
  hold->pressWaitTime = holdTime;
  // Tap and long press share one event and differ by its State.
  hold->OnLongPress.add(this, [this] { pilotClicked(held); });
}

void ButtonGroupUnit::setNumber(int32_t number) {
  caption(unitTitle, engine::formatText("[UNIT_LABEL{0:000}]", number));
  caption(costTitle, "[10043B]");
  caption(InCompleteBlocker->componentInChildren<engine::Label>(true), "[NOSUPPORT0001]");
}

// TS must not be null, but its robot and pilot may be missing; each then counts 0.
int32_t ButtonGroupUnit::setUnit(const Ptr<TeamSlot>& TS) {
  const auto store = DataManager::instance();
  auto robot = store->GetRobotInsList().first(&RobotInstance::UID, TS->robotID);
  // A robot that has been taken apart is still shown as long as it is in the list of deleted ones.
  if (!robot) robot = store->GetDeletedRobotInsList().first(&RobotInstance::UID, TS->robotID);
  const int32_t cost =
      showRobot(robot) + showPilot(store->GetPilotInsList().first(&PilotInstance::UID, TS->pilotUID));
  AIButton->init(TS);
  writeOn(costLabel, std::to_string(cost));
  return cost;
}

void ButtonGroupUnit::setAsSelected(bool tf) {
  const engine::Vec3 place = object().localPosition();
  // Sets x outright instead of shifting it, so selecting twice does not move the place further.
  object().setLocalPosition({tf ? -40 : 0, place.y, place.z});
}

int32_t ButtonGroupUnit::showRobot(const Ptr<RobotInstance>& robot) {
  UnitBG->color = numberBG->color = robot ? manned : empty;
  addRiftborn->setActive(!robot);
  robotPart->setActive(robot != nullptr);
  writeOn(NameLabel, robot && !robot->GroupName.empty() ? std::string(robot->GroupName) : "-");
  // An empty place is not covered, as addRiftborn is shown there.
  InCompleteBlocker->setActive(robot && RobotChecking::FromRobotInstance(robot).CheckValid() !=
                                            Common::RobotError::None);
  const auto build = robot ? std::optional(buildOf(*robot)) : std::nullopt;
  // The exchange stores the new build and returns the old one for the comparison. Taking the robot
  // away counts as a change, so the old models go; a change of pilot leaves them standing.
  if (std::exchange(shown_, build) != build) {
    viewer->DistroyChildren();
    if (robot) showParts(*viewer, *robot);
  }
  int32_t cost = 0;
  if (robot)
    for (const auto slot : robotPartSlots)
      if (const auto part = ownedPart((*robot).*slot)) cost += part.row->Cost;
  return cost;
}

// This name hides the free function that draws the pilot's marks, hence the leading :: in the call
// below.
int32_t ButtonGroupUnit::showPilot(const Ptr<PilotInstance>& pilot) {
  const auto row =
      pilot ? DataManager::instance()->GetPilotDataList().first(&PilotDSData::ID, pilot->pilotID) : nullptr;
  pilotPart->setActive(row != nullptr);
  AddPilot->setActive(!row);
  if (!row) return 0;
  ::showPilot(*row, pilot->GrowType, pilot->ReinNum, {PilotIcon, PilotRare, BGSprite, PilotType, PilotRein});
  caption(PilotLv, "[10085]", pilot->LV);
  // With Cost 12 and ReinNum 3 the pilot costs 9.
  return row->Cost - pilot->ReinNum;  // each reinforcement lowers it
}
