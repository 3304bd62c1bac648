/*
 * Adds up the strength of a robot from its parts, its weapons and its pilot, each looked up among
 * the player's things and then in the master tables. The overload for a team place finds robot and
 * pilot first. weighTeams stores the results in the places, so they are only as fresh as its last
 * call.
 */
#include "devserver/power.h"

#include "devserver/World.h"
#include "rules/RobotPower.h"
#include "rules/formulas.h"
#include "rules/robots/robotSlots.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"

namespace devserver {

int32_t powerOf(const World& world, const Player& player, const RobotInstance& robot,
                const PilotInstance& pilot) {
  const DSStuff& tables = world.tables();
  RobotPower power;
  // Slots are pointers to members of the robot. A slot whose part is not found, or whose part has
  // no master row, adds nothing.
  for (const auto slot : robotPartSlots)
    if (const auto part = find(player.parts, robot.*slot))
      if (const auto known = row(tables.RobotPartsDSDataList, &RobotPartsDSData::ID, part->robotPartsID))
        power.add(*known, part->LV);
  for (const auto slot : robotWeaponSlots)
    if (const auto weapon = find(player.weapons, robot.*slot))
      if (const auto known = row(tables.WeaponDSDataList, &WeaponDSData::ID, weapon->weaponID))
        power.add(*known, weapon->LV);
  // A missing row is passed on as a null pointer. The temporaries that own the rows live until the
  // call returns.
  return power.ofAll() +
         Common::GetPilotCP(row(tables.PilotDSDataList, &PilotDSData::ID, pilot.pilotID).get(),
                            row(tables.pilotGrowDSList, &PilotGrowDS::GrowID, pilot.GrowType).get(),
                            pilot.LV);
}

int32_t powerOf(const World& world, const Player& player, const TeamSlot& place) {
  const auto robot = find(player.robots, place.robotID);
  const auto pilot = find(player.pilots, place.pilotUID);
  return robot && pilot ? powerOf(world, player, *robot, *pilot) : 0;
}

void weighTeams(const World& world, Player& player) {
  for (const Ptr<TeamSlot>& place : player.teams) place->teamPower = powerOf(world, player, *place);
}

}  // namespace devserver
