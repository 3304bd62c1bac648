// What players own, and what they assign: robots, teams, saved builds, locks.
#include "devserver/Server.h"
#include "teams/GroupCommon.h"
#include "wire/master/stories.h"

#include <algorithm>
#include <set>

namespace devserver {
namespace {

constexpr size_t longestName = 64;
constexpr int32_t robotsPerTeam = 4, mostTeams = 100;
constexpr int32_t notYours = 101, notPossible = 102;  // the client shows the text, whatever the code

template <class T>
Ptr<T> mine(const List<T>& rows, int64_t uid) {
  const Ptr<T> row = find(rows, uid);
  if (!row) throw Refusal{notYours, "You do not own this."};
  return row;
}

template <class T>
void checkMine(const List<T>& rows, std::initializer_list<int64_t> uids) {
  for (const int64_t uid : uids)
    if (uid) mine(rows, uid);
}

void sendAssets(Session& session, Player& player, const RequestMyAssets&) {
  const int64_t owner = player.id();
  session.send(*player.limits);
  session.send(*player.crystals);
  session.send(PilotInsList{owner, player.pilots});
  session.send(RobotPartsInsList{owner, player.parts});
  session.send(WeaponInsList{owner, player.weapons});
  session.send(RobotInsList{owner, player.robots});
  session.send(RobotInsList{owner, player.dismantled}, "DeletedRobotInsList");
  session.send(ItemInsList{owner, player.items});
  session.send(TeamSlotList{owner, player.teams});
  session.send(CollectionList{owner, player.collection});
  session.send(QuestHistoryList{owner, player.quests});
  session.send(RobotSettingSaveList{owner, player.savedRobots});
  session.send(TeamSettingSaveList{owner, player.savedTeams});
  session.send(MissionRecordList{owner, player.missions});
  session.send(PurchaseHistoryList{owner, player.purchases});
  session.send(FriendDataSync{.friendList = player.friends}, "CB_AddFriendRecord");
  session.send(MailDataSync{.newMailList = player.mail}, "CB_AddMail");
  session.send(ReturnCode(), "CB_FinishAssetsSync");
  if (std::exchange(player.hasNewPrize, false))
    session.send(GiftData{.giftType = player.calendarDay}, "CB_GotLoginBonuse");
}

constexpr int64_t RobotInstance::*partSlots[] = {
    &RobotInstance::robotPartsBodyUID, &RobotInstance::robotPartsLowerBodyUID,
    &RobotInstance::robotPartsHandUID, &RobotInstance::robotPartsBackpackUID};
constexpr int64_t RobotInstance::*weaponSlots[] = {
    &RobotInstance::weaponPlace1UID, &RobotInstance::weaponPlace2UID, &RobotInstance::weaponPlace3UID};

// Empties the slots whose part or weapon another robot carries now. Returns whether there were any.
template <size_t count>
bool strip(RobotInstance& robot, const RobotInstance& taker, int64_t RobotInstance::*const (&slots)[count]) {
  bool lost = false;
  for (const auto slot : slots)
    for (const auto taken : slots)
      if (robot.*slot && robot.*slot == taker.*taken) robot.*slot = 0, lost = true;
  return lost;
}

List<RobotInstance> stripOthers(const List<RobotInstance>& robots, const RobotInstance& taker) {
  List<RobotInstance> stripped;
  for (const Ptr<RobotInstance>& robot : robots)
    if (robot->UID != taker.UID && (strip(*robot, taker, partSlots) | strip(*robot, taker, weaponSlots)))
      stripped.push_back(robot);
  return stripped;
}

// Moves a robot between the list of those in use and the list of those taken apart.
void move(Session& session, Player& player, const Ptr<RobotInstance>& robot, bool isDismantled) {
  List<RobotInstance>& from = isDismantled ? player.robots : player.dismantled;
  List<RobotInstance>& to = isDismantled ? player.dismantled : player.robots;
  erase(from, robot);
  to.push_back(robot);
  const std::string_view live = "RobotInsList", gone = "DeletedRobotInsList";
  session.send(RobotInsList{player.id(), {robot}}, isDismantled ? gone : live);
  session.send(RobotInsList{player.id(), {}, {robot->UID}}, isDismantled ? live : gone);
}

void assignRobot(Session& session, Player& player, const RequestAssignRobot& request) {
  const RobotInstance wish{.robotPartsBodyUID = request.robotPartsBodyUID,
                           .robotPartsLowerBodyUID = request.robotPartsLowerBodyUID,
                           .robotPartsHandUID = request.robotPartsHandUID,
                           .robotPartsBackpackUID = request.robotPartsBackpackUID,
                           .weaponPlace1UID = request.weaponPlace1UID,
                           .weaponPlace2UID = request.weaponPlace2UID,
                           .weaponPlace3UID = request.weaponPlace3UID};
  const auto isEmpty = [&](auto slot) { return !(wish.*slot); };
  if (request.GroupName == "0" && std::ranges::all_of(partSlots, isEmpty))
    return move(session, player, mine(player.robots, request.robot_id), true);

  for (const auto slot : partSlots) checkMine(player.parts, {wish.*slot});
  for (const auto slot : weaponSlots) checkMine(player.weapons, {wish.*slot});
  if (request.GroupName.size() > longestName) throw Refusal{notPossible, "This name is too long."};
  // When its answer was lost, the wish for a new robot comes again.
  const auto isWished = [&](const Ptr<RobotInstance>& own) {
    const auto isSame = [&](auto slot) { return (*own).*slot == wish.*slot; };
    return own->GroupName == request.GroupName && std::ranges::all_of(partSlots, isSame) &&
           std::ranges::all_of(weaponSlots, isSame);
  };
  const auto made = std::ranges::find_if(player.robots, isWished);
  Ptr<RobotInstance> robot;
  if (!request.robot_id && made != player.robots.end()) {
    robot = *made;
  } else if (request.robot_id) {
    robot = mine(player.robots, request.robot_id);
  } else {
    robot = make<RobotInstance>(
        {.UID = player.newUID(), .ownerUID = player.id(), .HPPercent = 100, .ENPercent = 100});
    player.robots.push_back(robot);
  }
  for (const auto slot : partSlots) (*robot).*slot = wish.*slot;
  for (const auto slot : weaponSlots) (*robot).*slot = wish.*slot;
  robot->GroupName = request.GroupName;
  robot->lastModTime = session.server.utcNow().toUnixSeconds();
  List<RobotInstance> changed = stripOthers(player.robots, *robot);
  changed.push_back(robot);
  session.send(RobotInsList{player.id(), changed});
}

auto placeOf(List<TeamSlot>& teams, const TeamSlot& wish) {
  return std::ranges::find_if(teams, [&](const Ptr<TeamSlot>& slot) {
    return slot->teamNumber == wish.teamNumber && slot->teamIndex == wish.teamIndex;
  });
}

// Every robot and pilot stands in one place of a team group.
void checkTeams(List<TeamSlot> teams, const List<TeamSlot>& wishes) {
  for (const Ptr<TeamSlot>& wish : wishes) {
    const auto held = placeOf(teams, *wish);
    held != teams.end() ? void(*held = wish) : teams.push_back(wish);
  }
  std::set<std::pair<int32_t, int64_t>> robots, pilots;
  for (const Ptr<TeamSlot>& slot : teams) {
    const int32_t group = GroupCommon::getTeamGroup(slot->teamNumber);
    if ((slot->robotID && !robots.emplace(group, slot->robotID).second) ||
        (slot->pilotUID && !pilots.emplace(group, slot->pilotUID).second))
      throw Refusal{notPossible, "Nobody can stand in two places."};
  }
}

void assignTeam(Session& session, Player& player, const RequestAssignTeam& request) {
  for (const Ptr<TeamSlot>& wish : request.teamSlotList) {
    if (wish->teamIndex < 0 || wish->teamIndex >= robotsPerTeam || wish->teamNumber < 0 ||
        wish->teamNumber >= mostTeams)
      throw Refusal{notPossible, "There is no such place in a team."};
    checkMine(player.pilots, {wish->pilotUID});
    if (!find(player.dismantled, wish->robotID)) checkMine(player.robots, {wish->robotID});
  }
  checkTeams(player.teams, request.teamSlotList);
  TeamSlotList changed{player.id()};
  for (const Ptr<TeamSlot>& wish : request.teamSlotList) {
    // A saved team may name a robot that was taken apart since: it is put together again, of what no other
    // robot has taken.
    if (const Ptr<RobotInstance> robot = find(player.dismantled, wish->robotID)) {
      for (const Ptr<RobotInstance>& other : player.robots)
        strip(*robot, *other, partSlots), strip(*robot, *other, weaponSlots);
      move(session, player, robot, false);
    }
    const auto held = placeOf(player.teams, *wish);
    const Ptr<TeamSlot> slot =
        held != player.teams.end() ? *held : player.teams.emplace_back(make<TeamSlot>());
    const int64_t uid = slot->UID ? slot->UID : player.newUID();
    *slot = *wish;
    slot->UID = uid;
    slot->ownerUID = player.id();
    changed.teamSlotList.push_back(slot);
  }
  session.send(changed);
}

size_t limit(const Server& server, const char* variable) {
  constexpr int64_t usual = 10;
  const auto found = row(server.world.tables().globalVarList, &GVariable::varType, Text(variable));
  return static_cast<size_t>(std::max<int64_t>(0, found ? found->value : usual));
}

enum SaveResult { saved, noSpace, nothingToSave, notFound, nameTooLong };

// Finds or makes the row that a save request names, and tells what came of it.
template <class Row>
std::pair<SaveResult, Ptr<Row>> rowToSave(Player& player, List<Row>& rows, size_t mostSaves, int64_t uid,
                                          const Text& name) {
  if (name.size() > longestName) return {nameTooLong, nullptr};
  if (uid) {
    const Ptr<Row> row = find(rows, uid);
    return {row ? saved : notFound, row};
  }
  if (rows.size() >= mostSaves) return {noSpace, nullptr};
  return {saved, rows.emplace_back(make<Row>({.UID = player.newUID(), .AcctID = player.id()}))};
}

void saveBuild(Session& session, Player& player, const RequestSaveRobotSet& request) {
  const auto [result, row] = rowToSave(
      player, player.savedRobots, limit(session.server, "RobotSaveSettingMax"), request.UID, request.Name);
  if (row) {
    *row = {row->UID,
            row->AcctID,
            request.BodyUID,
            request.LowerBodyUID,
            request.HandUID,
            request.BackpackUID,
            request.Weapon1UID,
            request.Weapon2UID,
            request.Weapon3UID,
            request.Name,
            session.server.utcNow().toUnixSeconds()};
    session.send(RobotSettingSaveList{player.id(), {row}});
  }
  session.send(ResponseSaveRobotSet{result, row ? row->UID : request.UID});
}

void saveTeam(Session& session, Player& player, const RequestSaveTeamSet& request) {
  const auto [result, row] = rowToSave(player, player.savedTeams, limit(session.server, "TeamSaveSettingMax"),
                                       request.UID, request.Name);
  if (row) {
    const auto at = [](const std::vector<int64_t>& uids, size_t place) {
      return place < uids.size() ? uids[place] : 0;
    };
    const auto &robots = request.RobotUIDs, &pilots = request.PilotUIDs;
    *row = {row->UID,      row->AcctID,   at(robots, 0), at(robots, 1),
            at(robots, 2), at(robots, 3), request.Name,  session.server.utcNow().toUnixSeconds(),
            at(pilots, 0), at(pilots, 1), at(pilots, 2), at(pilots, 3)};
    session.send(TeamSettingSaveList{player.id(), {row}});
  }
  session.send(ResponseSaveTeamSet{result, row ? row->UID : request.UID});
}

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
  return {on(sendAssets), on(assignRobot), on(assignTeam), on(saveBuild), on(saveTeam), on(lockCard)};
}

}  // namespace devserver
