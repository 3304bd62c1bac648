/*
 * Describes parts and weapons in one common form, and keeps robots and teams consistent when
 * things go. Slots and team places refer to belongings by UID, and 0 stands for an empty one.
 * discard therefore clears the slots of dismantled robots along with the items, and vacate empties
 * team places whose pilot or robot is no longer there.
 */
#include "devserver/equipment.h"

#include "devserver/Server.h"
#include "rules/robots/robotSlots.h"
#include "wire/master/parts.h"

#include <algorithm>

namespace devserver {
namespace {

template <class Visit>
bool anySlot(RobotInstance& robot, Visit visit) {
  bool found = false;
  // The |= makes sure that every slot is visited, even after a hit. discard relies on it, since
  // its visitor clears slots and one robot may lose several items.
  for (const auto slot : robotPartSlots) found |= visit(robot.*slot);
  for (const auto slot : robotWeaponSlots) found |= visit(robot.*slot);
  return found;
}

template <class Row>
std::optional<Equipment> describe(const Ptr<Row>& row, int64_t uid, int32_t level, bool isLocked) {
  // An id without a row in the tables gives no description rather than an empty one.
  if (!row) return {};
  Equipment item(*row);
  item.UID = uid;
  item.LV = level;
  item.isLocked = isLocked;
  return item;
}

}  // namespace

std::optional<Equipment> describe(const World& world, const RobotPartsInstance& part) {
  return describe(row(world.tables().RobotPartsDSDataList, &RobotPartsDSData::ID, part.robotPartsID),
                  part.UID, part.LV, part.lockCard == 1);
}

std::optional<Equipment> describe(const World& world, const WeaponInstance& weapon) {
  return describe(row(world.tables().WeaponDSDataList, &WeaponDSData::ID, weapon.weaponID), weapon.UID,
                  weapon.LV, weapon.locking == 1);
}

bool isMounted(const Player& player, int64_t uid) {
  // Looks only at the robots in use; what is mounted on a dismantled one does not count.
  return std::ranges::any_of(player.robots, [uid](const Ptr<RobotInstance>& robot) {
    return anySlot(*robot, [uid](int64_t mounted) { return mounted == uid; });
  });
}

void discard(Session& session, Player& player, const std::vector<int64_t>& uids) {
  // Without the test for 0, a 0 among the UIDs would make every empty slot count as a change.
  const auto isGone = [&](int64_t uid) { return uid != 0 && std::ranges::find(uids, uid) != uids.end(); };
  RobotInsList changed{player.id()};
  // Only dismantled robots are cleared here. Robots in use would keep the UID of an erased item,
  // so isMounted has to rule that out beforehand.
  for (const Ptr<RobotInstance>& robot : player.dismantled)
    if (anySlot(*robot, [&](int64_t& mounted) {
          if (!isGone(mounted)) return false;
          mounted = 0;
          return true;
        }))
      changed.robotInsList.push_back(robot);
  if (!changed.robotInsList.empty()) session.send(changed, "DeletedRobotInsList");
  const auto isGoneItem = [&](const auto& item) { return isGone(item->UID); };
  erase_if(player.parts, isGoneItem);
  erase_if(player.weapons, isGoneItem);
}

void vacate(Player& player) {
  for (const Ptr<TeamSlot>& place : player.teams) {
    if (!find(player.pilots, place->pilotUID)) place->pilotUID = 0;
    // A dismantled robot keeps its place in the team; the place is emptied only when the robot is
    // in neither list.
    if (!find(player.robots, place->robotID) && !find(player.dismantled, place->robotID)) place->robotID = 0;
  }
}

void sendBelongings(Session& session, const Player& player) {
  const int64_t owner = player.id();
  session.send(PilotInsList{owner, player.pilots});
  session.send(RobotPartsInsList{owner, player.parts});
  session.send(WeaponInsList{owner, player.weapons});
  session.send(RobotInsList{owner, player.robots});
  // Both lists of robots have the same type, so this one needs a name of its own for the client to
  // tell them apart.
  session.send(RobotInsList{owner, player.dismantled}, "DeletedRobotInsList");
  session.send(ItemInsList{owner, player.items});
  session.send(TeamSlotList{owner, player.teams});
}

}  // namespace devserver
