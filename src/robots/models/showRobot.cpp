#include "robots/models/showRobot.h"

#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "robots/models/ShowingUnit.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"
#include "wire/player/inventory.h"

#include <algorithm>
#include <cctype>

namespace {

using Common::RobotPart;

void showPart(ShowingUnit& viewer, RobotPart place, int64_t uid) {
  const auto store = DataManager::instance();
  const auto own = store->GetRobotPartInsList().first(&RobotPartsInstance::UID, uid);
  const auto row =
      own ? store->GetRobotPartDataList().first(&RobotPartsDSData::ID, own->robotPartsID) : nullptr;
  if (row)
    viewer.generateModel(row->GroupName, row->Model3DID, static_cast<int32_t>(place), true, true);
  else
    viewer.showBasicModel(place);
}

// The number in "idle0002_blade".
int32_t idleNumber(const std::string& motion) {
  const auto first =
      std::find_if(motion.begin(), motion.end(), [](unsigned char c) { return std::isdigit(c); });
  const auto last = std::find_if_not(first, motion.end(), [](unsigned char c) { return std::isdigit(c); });
  return engine::toNumber<int32_t>(std::string(first, last)).value_or(0);
}

void showWeapon(ShowingUnit& viewer, int64_t uid) {
  const auto store = DataManager::instance();
  const auto own = store->GetWeaponInsList().first(&WeaponInstance::UID, uid);
  const auto row = own ? store->GetWeaponDataList().first(&WeaponDSData::ID, own->weaponID) : nullptr;
  if (!row) return;
  const auto action = store->GetBattleActionList().first(&BattleActionDSData::ID, row->BattleActionID);
  const int32_t idle = action ? idleNumber(action->IdlemotionID) : 0;
  const bool hasShield = row->WGroup == 4 || row->WGroup == 5 || row->WGroup == 9;
  const auto models = engine::split(row->Model3DID, '|');
  for (size_t hand = 0; hand < std::min<size_t>(2, models.size()); ++hand)
    if (models[hand] != "0" && !models[hand].empty())
      viewer.generateWeapon("weapon", models[hand], idle, hand == 1, hand == 1 && hasShield);
}

}  // namespace

void showRobot(ShowingUnit& viewer, const RobotInstance& robot) {
  showPart(viewer, RobotPart::Uppear, robot.robotPartsBodyUID);
  showPart(viewer, RobotPart::Lower, robot.robotPartsLowerBodyUID);
  showPart(viewer, RobotPart::Arms, robot.robotPartsHandUID);
  showPart(viewer, RobotPart::Backpack, robot.robotPartsBackpackUID);
  showWeapon(viewer, robot.weaponPlace1UID);
}
