/*
 * Looks up the player's parts and weapons by their UIDs and tells a viewer which models to show
 * for them. A robot is shown slot by slot, then its first weapon. What the player does not own
 * becomes a placeholder for a part and empty hands for a weapon.
 */
#include "robots/models/showRobot.h"

#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "robots/models/ShowingUnit.h"
#include "rules/robots/ownedItems.h"
#include "wire/master/parts.h"
#include "wire/master/skills.h"
#include "wire/player/inventory.h"

#include <algorithm>
#include <cctype>

using Common::RobotPart;

namespace {

constexpr int32_t standing = 100;  // the idle motion without a weapon

// The number in "idle0002_blade".
int32_t idleNumber(const std::string& motion) {
  // Takes the first run of digits: "idle0002_blade" gives "0002" and so 2. A name without digits
  // gives 100, and digits that cannot be read as an int32_t give 0. The characters are passed as
  // unsigned because isdigit is undefined for negative values.
  const auto first =
      std::find_if(motion.begin(), motion.end(), [](unsigned char c) { return std::isdigit(c); });
  if (first == motion.end()) return standing;
  const auto last = std::find_if_not(first, motion.end(), [](unsigned char c) { return std::isdigit(c); });
  return engine::toNumber<int32_t>(std::string(first, last)).value_or(0);
}

}  // namespace

void showPart(ShowingUnit& viewer, RobotPart place, int64_t uid) {
  if (const auto part = ownedPart(uid))
    viewer.generateModel(part.row->GroupName, part.row->Model3DID, static_cast<int32_t>(place), true, true);
  else
    viewer.showBasicModel(place);
}

void showWeapon(ShowingUnit& viewer, int64_t uid) {
  // Cleared before the lookup, so an unknown UID leaves the hands empty instead of keeping the
  // last weapon.
  viewer.DestroyWeapon();
  const auto row = ownedWeapon(uid).row;
  if (!row) return;
  const auto action =
      DataManager::instance()->GetBattleActionList().first(&BattleActionDSData::ID, row->BattleActionID);
  const int32_t idle = action ? idleNumber(action->IdlemotionID) : standing;
  const bool hasShield = row->WGroup == 4 || row->WGroup == 5 || row->WGroup == 9;
  // The first name goes to the right hand and the second to the left; any further ones are
  // ignored. "0" or an empty name leaves that hand empty, so "0|w01" shows w01 on the left only.
  // Only the left hand can hold a shield.
  const auto models = engine::split(row->Model3DID, '|');
  for (size_t hand = 0; hand < std::min<size_t>(2, models.size()); ++hand)
    if (models[hand] != "0" && !models[hand].empty())
      viewer.generateWeapon("weapon", models[hand], idle, hand == 1, hand == 1 && hasShield);
}

void showParts(ShowingUnit& viewer, const RobotInstance& robot) {
  showPart(viewer, RobotPart::Uppear, robot.robotPartsBodyUID);
  showPart(viewer, RobotPart::Lower, robot.robotPartsLowerBodyUID);
  showPart(viewer, RobotPart::Arms, robot.robotPartsHandUID);
  showPart(viewer, RobotPart::Backpack, robot.robotPartsBackpackUID);
}

void showRobot(ShowingUnit& viewer, const RobotInstance& robot) {
  showParts(viewer, robot);
  showWeapon(viewer, robot.weaponPlace1UID);
}
