// What players own, and what they assign: robots, teams, saved builds, locks.
#include "devserver/Server.h"
#include "devserver/arena.h"
#include "devserver/equipment.h"
#include "devserver/expeditions.h"
#include "devserver/friends.h"
#include "devserver/power.h"
#include "devserver/raids.h"
#include "rules/robots/robotSlots.h"
#include "rules/teams/GroupCommon.h"
#include "teams/teamSets.h"
#include "wire/master/stories.h"

#include <algorithm>
#include <set>

namespace devserver {
namespace {

// Answers what a player asks about his robots, teams, saved builds and locks, by changing the rows
// that the Player holds and sending back the rows that changed. The handlers that assign robots
// and teams first test the whole wish and throw a Refusal before they change a row, so a refused
// request leaves no half of itself behind. Robots live in two lists, those in use and those taken
// apart, and an item belongs to the robot that took it last: others lose it through strip.
// Assigning a team can bring a dismantled robot back, with whatever the robots in use have left
// it.
constexpr size_t longestName = 64;
// Bounds for assignTeam: a place in a team runs from 0 to 3, a team number from 0 to 99.
constexpr int32_t robotsPerTeam = 4, mostTeams = 100;
constexpr int32_t notYours = 101, notPossible = 102;  // the client shows the text, whatever the code

// Looks a row up by its UID among the player's own rows, and throws when it is not there. Callers
// may therefore use the result without a null test, but should call this before they change
// anything.
template <class T>
Ptr<T> mine(const List<T>& rows, int64_t uid) {
  const Ptr<T> row = find(rows, uid);
  if (!row) throw Refusal{notYours, "You do not own this."};
  return row;
}

// A UID of 0 stands for an empty place and passes; the first other one that is missing from the
// rows throws.
template <class T>
void checkMine(const List<T>& rows, std::initializer_list<int64_t> uids) {
  for (const int64_t uid : uids)
    if (uid) mine(rows, uid);
}

// The order matters at both ends: the lists go out before CB_FinishAssetsSync, which tells the
// client that they are complete, and the login prize and the loans follow it.
void sendAssets(Session& session, Player& player, const RequestMyAssets&) {
  const int64_t owner = player.id();
  // Runs before the first send, so that what it changes in the player goes out with the rows
  // below.
  weighTeams(session.server.world, player);
  session.send(*player.limits);
  session.send(*player.crystals);
  sendBelongings(session, player);
  session.send(CollectionList{owner, player.collection});
  session.send(QuestHistoryList{owner, player.quests});
  session.send(RobotSettingSaveList{owner, player.savedRobots});
  session.send(TeamSettingSaveList{owner, player.savedTeams});
  session.send(MissionRecordList{owner, player.missions});
  session.send(PurchaseHistoryList{owner, player.purchases});
  session.send(MailDataSync{.newMailList = player.mail}, "CB_AddMail");
  sendArena(session, player);
  bringRaids(session);
  bringExpeditions(session);
  showFriends(session);
  session.send(ReturnCode(), "CB_FinishAssetsSync");
  // The exchange clears the flag while reading it, so a second request for the assets does not
  // announce the same prize again.
  if (std::exchange(player.hasNewPrize, false))
    session.send(GiftData{.giftType = player.calendarDay}, "CB_GotLoginBonuse");
  reportLoans(session);
}

// Empties the slots whose part or weapon another robot carries now. Returns whether there were any.
template <class Slots>
bool strip(RobotInstance& robot, const RobotInstance& taker, const Slots& slots) {
  bool lost = false;
  // Each slot is compared with each slot of the taker, not just with its counterpart: a weapon in
  // place 1 here is lost even if the taker carries it in place 3. Empty slots hold 0 and are
  // skipped, or two empty ones would count as a match.
  for (const auto slot : slots)
    for (const auto taken : slots)
      if (robot.*slot && robot.*slot == taker.*taken) robot.*slot = 0, lost = true;
  return lost;
}
bool strip(RobotInstance& robot, const RobotInstance& taker) {
  // The single | runs both calls. With || a robot that lost a part would keep weapons that the
  // taker carries too.
  return strip(robot, taker, robotPartSlots) | strip(robot, taker, robotWeaponSlots);
}

// Changes the robots in place and returns only those that lost something, which are the ones the
// client must hear of. The taker itself is left out, since it would match all its own slots.
List<RobotInstance> stripOthers(const List<RobotInstance>& robots, const RobotInstance& taker) {
  List<RobotInstance> stripped;
  for (const Ptr<RobotInstance>& robot : robots)
    if (robot->UID != taker.UID && strip(*robot, taker)) stripped.push_back(robot);
  return stripped;
}

// A team that is away keeps its robots, and these keep what they carry.
bool isAway(const Session& session, const Player& player, int64_t robot) {
  // A robot may have places in several teams; one team on duty is enough to hold it.
  return std::ranges::any_of(player.teams, [&](const Ptr<TeamSlot>& place) {
    return place->robotID == robot &&
           dutyOf(session.server, player, place->teamNumber) != NationWarCommon::WarInUseStatus::None;
  });
}

// Refuses a wish that touches a robot on duty, be it the one to be changed or another one that
// would lose an item to it. It has to run before any slot is written.
void checkAway(const Session& session, const Player& player, int64_t robot, const RobotInstance& wish) {
  // Takes the robot by value, so strip empties the slots of a copy and the real robot stays as it
  // is.
  const auto loses = [&](RobotInstance other) { return strip(other, wish); };
  for (const Ptr<RobotInstance>& own : player.robots)
    if ((own->UID == robot || loses(*own)) && isAway(session, player, own->UID))
      throw Refusal{notPossible, own->GroupName + " is away with its team."};
}

// Moves a robot between the list of those in use and the list of those taken apart.
void move(Session& session, Player& player, const Ptr<RobotInstance>& robot, bool isDismantled) {
  // The robot keeps its slots when it is taken apart; assignTeam relies on that to put it together
  // again.
  List<RobotInstance>& from = isDismantled ? player.robots : player.dismantled;
  List<RobotInstance>& to = isDismantled ? player.dismantled : player.robots;
  // Erasing from both lists first means that the robot ends up in exactly one. The caller must
  // pass a pointer of its own, as both callers do: a reference to an element of these lists would
  // not survive the erasure.
  erase(from, robot);
  erase(to, robot);
  to.push_back(robot);
  const std::string_view live = "RobotInsList", gone = "DeletedRobotInsList";
  // The client keeps two lists as well, so it takes two messages: the robot is added under one
  // name and its UID removed under the other.
  session.send(RobotInsList{player.id(), {robot}}, isDismantled ? gone : live);
  session.send(RobotInsList{player.id(), {}, {robot->UID}}, isDismantled ? live : gone);
}

// Its pilots keep their places.
void leaveTeams(Session& session, Player& player, int64_t robot) {
  TeamSlotList left{player.id()};
  for (const Ptr<TeamSlot>& slot : player.teams)
    if (slot->robotID == robot) {
      slot->robotID = 0;
      left.teamSlotList.push_back(slot);
    }
  if (!left.teamSlotList.empty()) session.send(left);
}

// Parts fit into their own place alone, and no weapon into two.
void checkSlots(const Session& session, const Player& player, const RobotInstance& wish) {
  // Places count from 1 in the order of robotPartSlots, so that order must agree with the Place of
  // the parts. The count goes up before empty slots are skipped: with the first slot empty, a part
  // in the second is still compared with 2.
  int32_t place = 0;
  for (const auto slot : robotPartSlots) {
    ++place;
    if (!(wish.*slot)) continue;
    // A part that the player does not own throws in mine; one without a description is refused
    // like one of the wrong place.
    const auto part = describe(session.server.world, *mine(player.parts, wish.*slot));
    if (!part || part->Place != place) throw Refusal{notPossible, "This part does not fit there."};
  }
  std::set<int64_t> weapons;
  for (const auto slot : robotWeaponSlots) {
    if (!(wish.*slot)) continue;
    mine(player.weapons, wish.*slot);
    if (!weapons.insert(wish.*slot).second) throw Refusal{notPossible, "One weapon fills one slot."};
  }
}

// Builds a new robot for robot_id 0, changes an existing one otherwise, or takes one apart. The
// request always carries the whole set of slots, so a slot left at 0 is emptied.
void assignRobot(Session& session, Player& player, const RequestAssignRobot& request) {
  const RobotInstance wish{.robotPartsBodyUID = request.robotPartsBodyUID,
                           .robotPartsLowerBodyUID = request.robotPartsLowerBodyUID,
                           .robotPartsHandUID = request.robotPartsHandUID,
                           .robotPartsBackpackUID = request.robotPartsBackpackUID,
                           .weaponPlace1UID = request.weaponPlace1UID,
                           .weaponPlace2UID = request.weaponPlace2UID,
                           .weaponPlace3UID = request.weaponPlace3UID};
  checkAway(session, player, request.robot_id, wish);
  const auto isEmpty = [&](auto slot) { return !(wish.*slot); };
  // The name "0" together with no parts at all is the sign for taking a robot apart. Weapons do
  // not count here, and either condition alone leads to an ordinary change.
  if (request.GroupName == "0" && std::ranges::all_of(robotPartSlots, isEmpty)) {
    const Ptr<RobotInstance> robot = mine(player.robots, request.robot_id);
    leaveTeams(session, player, robot->UID);
    return move(session, player, robot, true);
  }

  // These tests come before the robot is looked up or created, because a throw after emplace_back
  // would leave an empty robot in the list.
  checkSlots(session, player, wish);
  if (request.GroupName.size() > longestName) throw Refusal{notPossible, "This name is too long."};
  const Ptr<RobotInstance> robot =
      request.robot_id
          ? mine(player.robots, request.robot_id)
          : player.robots.emplace_back(make<RobotInstance>(
                {.UID = player.newUID(), .ownerUID = player.id(), .HPPercent = 100, .ENPercent = 100}));
  for (const auto slot : robotPartSlots) (*robot).*slot = wish.*slot;
  for (const auto slot : robotWeaponSlots) (*robot).*slot = wish.*slot;
  robot->GroupName = request.GroupName;
  robot->lastModTime = session.server.utcNow().toUnixSeconds();
  // The slots must be written by now, since the others are stripped of what this robot carries.
  // Dismantled robots are not touched here; assignTeam strips them when they return.
  List<RobotInstance> changed = stripOthers(player.robots, *robot);
  changed.push_back(robot);
  session.send(RobotInsList{player.id(), changed});
}

// Team number and index together name a place. The list is taken by plain reference so that
// callers can write through the iterator.
auto placeOf(List<TeamSlot>& teams, const TeamSlot& wish) {
  return std::ranges::find_if(teams, [&](const Ptr<TeamSlot>& slot) {
    return slot->teamNumber == wish.teamNumber && slot->teamIndex == wish.teamIndex;
  });
}

// Every robot and pilot stands in one place of a team group.
void checkTeams(List<TeamSlot> teams, const List<TeamSlot>& wishes) {
  // The wishes are laid over a copy of the list, and only the result is judged. So two robots may
  // swap places in one request: with 7 and 8 in places 0 and 1, wishes for 8 and 7 pass, while a
  // wish for 8 in place 0 alone is refused, as 8 still stands in place 1. The copy's pointers are
  // replaced, not the player's rows.
  for (const Ptr<TeamSlot>& wish : wishes) {
    const auto held = placeOf(teams, *wish);
    held != teams.end() ? void(*held = wish) : teams.push_back(wish);
  }
  // The group is part of the key, so one robot or pilot may stand in teams of different groups.
  // Empty places hold 0 and are not entered.
  std::set<std::pair<int32_t, int64_t>> robots, pilots;
  for (const Ptr<TeamSlot>& slot : teams) {
    const int32_t group = GroupCommon::getTeamGroup(slot->teamNumber);
    if ((slot->robotID && !robots.emplace(group, slot->robotID).second) ||
        (slot->pilotUID && !pilots.emplace(group, slot->pilotUID).second))
      throw Refusal{notPossible, "Nobody can stand in two places."};
  }
}

// Runs over the wishes twice: the first loop and checkTeams refuse, the second loop changes. One
// bad wish thus stops the whole list.
void assignTeam(Session& session, Player& player, const RequestAssignTeam& request) {
  for (const Ptr<TeamSlot>& wish : request.teamSlotList) {
    if (wish->teamIndex < 0 || wish->teamIndex >= robotsPerTeam || wish->teamNumber < 0 ||
        wish->teamNumber >= mostTeams)
      throw Refusal{notPossible, "There is no such place in a team."};
    // A wish that repeats the robot and pilot already standing there passes even while the team is
    // away.
    const auto held = placeOf(player.teams, *wish);
    if (held != player.teams.end() &&
        ((*held)->robotID != wish->robotID || (*held)->pilotUID != wish->pilotUID) &&
        dutyOf(session.server, player, wish->teamNumber) != NationWarCommon::WarInUseStatus::None)
      throw Refusal{notPossible, "This team is away."};
    checkMine(player.pilots, {wish->pilotUID});
    // A robot that was taken apart is still the player's own, and is accepted here because the
    // second loop restores it.
    if (!find(player.dismantled, wish->robotID)) checkMine(player.robots, {wish->robotID});
  }
  checkTeams(player.teams, request.teamSlotList);
  TeamSlotList changed{player.id()};
  for (const Ptr<TeamSlot>& wish : request.teamSlotList) {
    // A saved team may name a robot that was taken apart since: it is put together again, of what no other
    // robot has taken.
    if (const Ptr<RobotInstance> robot = find(player.dismantled, wish->robotID)) {
      // Here the robots in use win, unlike in assignRobot, where the robot just changed takes from
      // the others. Without this an item could be on two robots at once.
      for (const Ptr<RobotInstance>& other : player.robots) strip(*robot, *other);
      move(session, player, robot, false);
    }
    const auto held = placeOf(player.teams, *wish);
    const Ptr<TeamSlot> slot =
        held != player.teams.end() ? *held : player.teams.emplace_back(make<TeamSlot>());
    // The UID has to be read before the wish overwrites the whole row. A row just made has 0 and
    // gets a new one.
    const int64_t uid = slot->UID ? slot->UID : player.newUID();
    *slot = *wish;
    // UID, owner and power are set after the copy, so whatever the client sent in these fields is
    // lost.
    slot->UID = uid;
    slot->ownerUID = player.id();
    slot->teamPower = powerOf(session.server.world, player, *slot);
    changed.teamSlotList.push_back(slot);
  }
  session.send(changed);
}

// Reads a limit from the game's tables, or takes 10 if there is no such row. A negative value
// becomes 0: cast to size_t as it is, -1 would turn into an enormous limit.
size_t limit(const Server& server, const char* variable) {
  constexpr int64_t usual = 10;
  const auto found = row(server.world.tables().globalVarList, &GVariable::varType, Text(variable));
  return static_cast<size_t>(std::max<int64_t>(0, found ? found->value : usual));
}

// The values go to the client in the replies, so their order must stay.
enum SaveResult { saved, noSpace, nothingToSave, notFound, nameTooLong };

// Puts what is to be saved into the row that it names, or into a new one, and sends that.
template <class Rows, class Row>
std::pair<SaveResult, int64_t> save(Session& session, Player& player, List<Row>& rows, const char* mostSaves,
                                    Row wish) {
  // The row's own list decides: UID 0 asks for a new row, any other UID must already be there.
  if (wish.Name.size() > longestName) return {nameTooLong, wish.UID};
  wish.AcctID = player.id();
  Ptr<Row> row = find(rows, wish.UID);
  if (!row && wish.UID) return {notFound, wish.UID};
  // The limit holds for new rows alone. With 10 rows and a limit of 10, UID 0 gets noSpace, but
  // each of the 10 can still be overwritten.
  if (!row && rows.size() >= limit(session.server, mostSaves)) return {noSpace, 0};
  if (!row) row = rows.emplace_back(make<Row>({.UID = player.newUID()}));
  // The wish replaces the entire row in a moment, so it must carry the row's UID, or a new row
  // would fall back to 0.
  wish.UID = row->UID;
  wish.ModTime = session.server.utcNow().toUnixSeconds();
  *row = wish;
  session.send(Rows{player.id(), {row}});
  return {saved, row->UID};
}

// The UIDs of parts and weapons are stored as they come. Ownership and fit are tested in
// assignRobot, when they go onto a robot.
void saveBuild(Session& session, Player& player, const RequestSaveRobotSet& request) {
  const auto [result, uid] =
      save<RobotSettingSaveList>(session, player, player.savedRobots, "RobotSaveSettingMax",
                                 RobotSettingSave{.UID = request.UID,
                                                  .BodyUID = request.BodyUID,
                                                  .LowerBodyUID = request.LowerBodyUID,
                                                  .HandUID = request.HandUID,
                                                  .BackpackUID = request.BackpackUID,
                                                  .Weapon1UID = request.Weapon1UID,
                                                  .Weapon2UID = request.Weapon2UID,
                                                  .Weapon3UID = request.Weapon3UID,
                                                  .Name = request.Name});
  session.send(ResponseSaveRobotSet{result, uid});
}

void saveTeam(Session& session, Player& player, const RequestSaveTeamSet& request) {
  TeamSettingSave team{.UID = request.UID, .Name = request.Name};
  // Only as many entries as both sides have are copied: surplus UIDs are dropped, and places
  // without one keep their default.
  for (size_t i = 0; i < std::min(savedRobots.size(), request.RobotUIDs.size()); ++i)
    team.*savedRobots[i] = request.RobotUIDs[i];
  for (size_t i = 0; i < std::min(savedPilots.size(), request.PilotUIDs.size()); ++i)
    team.*savedPilots[i] = request.PilotUIDs[i];
  const auto [result, uid] =
      save<TeamSettingSaveList>(session, player, player.savedTeams, "TeamSaveSettingMax", team);
  session.send(ResponseSaveTeamSet{result, uid});
}

// The request may name a part, a weapon and a pilot, or just some of them, and the reply holds the
// same ones. Only the lock is taken from the client's row; everything else comes from the player's
// own.
void lockCard(Session& session, Player& player, const RequestLockCard& request) {
  ResponseLockCard reply;
  if (const auto& wish = request.robotPartsIns) {
    reply.robotPartsIns = mine(player.parts, wish->UID);
    reply.robotPartsIns->lockCard = wish->lockCard != 0;
  }
  if (const auto& wish = request.weaponIns) {
    reply.weaponIns = mine(player.weapons, wish->UID);
    reply.weaponIns->locking = wish->locking != 0;
  }
  if (const auto& wish = request.pilotIns) {
    reply.pilotIns = mine(player.pilots, wish->UID);
    reply.pilotIns->lockCard = wish->lockCard != 0;
  }
  session.send(reply);
}

}  // namespace

Answers garageAnswers() {
  // The three handlers inside once can make a new row each time they run. Assigning a team finds
  // its row by place and a lock is set to a stated value, so a repeat of these ends in the same
  // state.
  return {on(sendAssets),      once(on(assignRobot)), on(assignTeam),
          once(on(saveBuild)), once(on(saveTeam)),    on(lockCard)};
}

}  // namespace devserver
