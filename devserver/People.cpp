/*
 * Creates the world's people from a cast of names and machines, and shows the robot that leads a
 * player's first team. peopleOf gives each person an account, three robots and, to the first ones,
 * a weaker robot for the arena team. addRobot makes each robot with its pilot, parts and weapons
 * and puts it into a team, so the order of its calls decides who leads. leaderOf later finds that
 * leader by team 1, index 0.
 */
#include "devserver/People.h"

#include "devserver/arena.h"
#include "rules/ArenaCommon.h"
#include "rules/robots/robotSlots.h"

#include <algorithm>

namespace devserver {
namespace {

constexpr int64_t firstPerson = 501;
// Caps parts and weapons only; the levels of pilots go on rising with the rounds.
constexpr int32_t highestPartLevel = 11;

// Expects the account and lastUID to be set, since everything made here takes its owner and its
// number from them.
void addRobot(Player& owner, const Machine& machine, int32_t round, int32_t team = 1) {
  // A part of level 9 would be 13 in round 4 and is held at 11.
  const auto level = [&](int32_t first) { return std::min(first + round, highestPartLevel); };
  const auto pilot =
      owner.pilots.emplace_back(make<PilotInstance>({.UID = owner.newUID(),
                                                     .pilotID = machine.pilotID,
                                                     .ownerID = static_cast<int32_t>(owner.id()),
                                                     .LV = machine.pilotLV + 3 * round,
                                                     .ReinNum = machine.ReinNum,
                                                     .GrowType = machine.GrowType}));
  const auto part = [&](int32_t place) {
    const auto made = owner.parts.emplace_back(make<RobotPartsInstance>({.UID = owner.newUID(),
                                                                         .robotPartsID = machine.body + place,
                                                                         .ownerID = owner.id(),
                                                                         .LV = level(machine.partLV)}));
    return made->UID;
  };
  const auto weapon = [&](size_t slot) {
    // A machine with fewer than three weapons leaves the slot at UID 0, and no weapon is made.
    if (slot >= machine.weapons.size()) return int64_t{0};
    const auto made = owner.weapons.emplace_back(make<WeaponInstance>({.UID = owner.newUID(),
                                                                       .weaponID = machine.weapons[slot],
                                                                       .ownerUID = owner.id(),
                                                                       .LV = level(machine.weaponLV)}));
    return made->UID;
  };
  // The calls of part and weapon in this list also put the new pieces among the owner's
  // belongings.
  const auto robot = owner.robots.emplace_back(make<RobotInstance>({.UID = owner.newUID(),
                                                                    .ownerUID = owner.id(),
                                                                    .robotPartsBodyUID = part(0),
                                                                    .robotPartsLowerBodyUID = part(1),
                                                                    .robotPartsHandUID = part(2),
                                                                    .robotPartsBackpackUID = part(3),
                                                                    .HPPercent = 100,
                                                                    .ENPercent = 100,
                                                                    .GroupName = machine.name,
                                                                    .weaponPlace1UID = weapon(0),
                                                                    .weaponPlace2UID = weapon(1),
                                                                    .weaponPlace3UID = weapon(2)}));
  owner.teams.push_back(
      make<TeamSlot>({.UID = owner.newUID(),
                      .ownerUID = owner.id(),
                      .teamNumber = team,
                      .teamIndex = static_cast<int32_t>(std::ranges::count(
                          owner.teams, team, [](const auto& slot) { return slot->teamNumber; })),
                      .pilotUID = pilot->UID,
                      .robotID = robot->UID,
                      .AIType = 1}));
}

// In the arena a newcomer first meets those who practise, each a little better than the one before.
Machine practised(Machine machine, int32_t step, int32_t steps) {
  // Moves each level from 1 towards the machine's own. With level 11 and 10 steps, step 0 gives 1,
  // step 5 gives 6 and step 9 gives 10. The machine is a copy, so the cast stays as it is, and
  // steps must not be 0.
  for (int32_t Machine::*const level : {&Machine::pilotLV, &Machine::partLV, &Machine::weaponLV})
    machine.*level = 1 + (machine.*level - 1) * step / steps;
  return machine;
}

}  // namespace

List<Player> peopleOf(const Cast& cast) {
  constexpr size_t robots = 3;
  // A cast with names needs at least one machine, because the index is divided by this count.
  const size_t count = cast.machines.size();
  List<Player> people;
  for (size_t i = 0; i < cast.names.size(); ++i) {
    const int64_t id = firstPerson + static_cast<int64_t>(i);
    // With 25 machines, person 30 is in round 1 and has machine 5.
    const auto round = static_cast<int32_t>(i / count);
    const Ptr<Player> person = people.emplace_back(make<Player>());
    person->account = make<AccountData>({.UID = id,
                                         .nickName = cast.names[i],
                                         .LV = cast.machines[i % count]->pilotLV + 3 * round,
                                         .friendID = std::to_string(id),
                                         .AllowMail = 7});
    // Both follow from the level just set: level 10 gives 400 renown and, rounded down, a war
    // rating of 2.
    person->account->Renown = 40 * person->account->LV;
    person->account->WarRatings = person->account->LV / 4;
    // Has to be set before the first robot is made. People start 100 numbers apart, at 50100,
    // 50200 and so on, and a robot takes at most ten: pilot, robot, team slot, four parts and
    // three weapons.
    person->lastUID = id * 100;
    // The person's own machine comes first and so leads the team. Adding count keeps the index
    // from falling below zero: of 10 machines, person 0 gets 0, 9 and 8. All three are raised by
    // the person's round.
    for (size_t n = 0; n < robots; ++n) addRobot(*person, *cast.machines[(i + count - n) % count], round);
    const auto step = static_cast<int32_t>(i);
    // The test also keeps practised from dividing by zero, as it lets nobody through when there
    // are no beginners.
    if (step < cast.beginners)
      addRobot(*person, practised(*cast.machines[i % count], step, cast.beginners), 0,
               ArenaCommon::ARENA_TEAM_NO);
    defend(*person, round + 1);  // unless he does
  }
  return people;
}

// The result is null as well when the slot names a robot or pilot that the player does not have.
// Missing parts and weapons do no harm; they are just left out.
Ptr<HelperRobot> leaderOf(const Player& player) {
  const auto slot = std::ranges::find_if(
      player.teams, [](const Ptr<TeamSlot>& each) { return each->teamNumber == 1 && each->teamIndex == 0; });
  if (slot == player.teams.end()) return {};
  const Ptr<RobotInstance> robot = find(player.robots, (*slot)->robotID);
  const Ptr<PilotInstance> pilot = find(player.pilots, (*slot)->pilotUID);
  if (!robot || !pilot) return {};
  auto lent = make<HelperRobot>({.acctID = player.id(),
                                 .Nickname = player.account->nickName,
                                 .pilot = pilot,
                                 .robotGroupName = robot->GroupName});
  int32_t place = 0;
  for (const auto slot : robotPartSlots) {
    // Counted before the check, so the positions show the gaps: without its second part, a robot
    // lists 1, 3 and so on. LineUp::addHelper relies on these numbers to put the parts in place.
    ++place;
    const auto part = find(player.parts, (*robot).*slot);
    if (!part) continue;
    lent->robotParts.push_back(part);
    lent->robotPartsPosition.push_back(place);
  }
  // Weapons have a numbering of their own, again from 1.
  place = 0;
  for (const auto slot : robotWeaponSlots) {
    ++place;
    const auto weapon = find(player.weapons, (*robot).*slot);
    if (!weapon) continue;
    lent->weaponParts.push_back(weapon);
    lent->weaponPosition.push_back(place);
  }
  return lent;
}

}  // namespace devserver
