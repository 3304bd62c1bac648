#include "menu/HangarRobot.h"

#include "data/store/DataManager.h"
#include "engine/fields/json.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

COMPONENT(HangarRobot, viewer)

namespace {

Ptr<RobotInstance> leadersRobot() {
  const auto store = DataManager::instance();
  const auto place = store->GetTeamSlotList().first(
      [](const TeamSlot& slot) { return slot.teamNumber == 1 && slot.teamIndex == 0; });
  return place ? store->GetRobotInsList().first(&RobotInstance::UID, place->robotID) : nullptr;
}

}  // namespace

void HangarRobot::onFirstActive() {
  for (Event<>* change : {&DataManager::teamSlotListUpdatedEvent, &DataManager::robotListUpdatedEvent,
                          &DataManager::prepareCompletedEvent})
    change->add(this, &HangarRobot::show);
  isFollowing = true;
  show();
}

void HangarRobot::onEnabled() {
  if (isFollowing) show();
}

void HangarRobot::show() {
  const auto robot = leadersRobot();
  if (!robot || !object().isActive()) return;
  const std::string built = engine::toJson(*robot);
  if (built == shown) return;
  shown = built;
  showRobot(*viewer, *robot);
}
