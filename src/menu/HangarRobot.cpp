/*
 * Shows the robot of the first team's leader and keeps it up to date. The store's events lead to
 * show, which reduces the robot to a list of row IDs and rebuilds the model only when that list
 * differs from the last one shown.
 */
#include "menu/HangarRobot.h"

#include "data/store/DataManager.h"
#include "robots/models/ShowingUnit.h"
#include "robots/models/showRobot.h"
#include "rules/robots/ownedItems.h"
#include "wire/master/parts.h"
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

// A part that is improved may become another one, and keeps its UID.
std::vector<int32_t> rowsOf(const RobotInstance& robot) {
  std::vector<int32_t> rows;
  for (const int64_t uid : {robot.robotPartsBodyUID, robot.robotPartsLowerBodyUID, robot.robotPartsHandUID,
                            robot.robotPartsBackpackUID}) {
    const auto part = ownedPart(uid);
    // An empty place counts as 0 instead of being left out, so the list keeps five entries in a
    // fixed order.
    rows.push_back(part ? part.row->ID : 0);
  }
  const auto weapon = ownedWeapon(robot.weaponPlace1UID);
  rows.push_back(weapon ? weapon.row->ID : 0);
  return rows;
}

}  // namespace

void HangarRobot::onFirstActive() {
  for (Event<>* change : {&DataManager::teamSlotListUpdatedEvent, &DataManager::robotListUpdatedEvent,
                          &DataManager::robotPartListUpdatedEvent, &DataManager::weaponListUpdatedEvent,
                          &DataManager::prepareCompletedEvent})
    change->add(this, &HangarRobot::show);
  isFollowing = true;
  show();
}

void HangarRobot::onEnabled() {
  // Enabling before onFirstActive does nothing, as that shows the robot itself.
  if (isFollowing) show();
}

void HangarRobot::show() {
  const auto robot = leadersRobot();
  // Changes are passed over while inactive; onEnabled catches up. Without a robot, the last model
  // stays.
  if (!robot || !object().isActive()) return;
  std::vector<int32_t> rows = rowsOf(*robot);
  if (rows == shown) return;
  shown = std::move(rows);
  showRobot(*viewer, *robot);
}
