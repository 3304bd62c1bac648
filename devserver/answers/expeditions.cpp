// Expeditions that have nothing to do with the war. The client sends these requests as JSON, and draws its
// screens from the records, which go before each answer.
#include "devserver/expeditions.h"

#include "devserver/Guilds.h"
#include "devserver/power.h"
#include "devserver/rewards.h"
#include "devserver/war/WarExpeditions.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/formulas.h"
#include "rules/robots/robotSlots.h"
#include "rules/war/ExpeditionCommon.h"
#include "wire/master/expeditions.h"
#include "wire/master/parts.h"
#include "wire/master/pilots.h"
#include "wire/player/session.h"

#include <algorithm>
#include <set>

namespace devserver {
namespace {

using engine::Json;
using Start = ExpeditionCommon::ResponseStartExpedition;
using Stop = ExpeditionCommon::ResponseStopExpedition;
using Record = NormalExpeditionData;

// An expedition whose time is up still counts as running until finish has paid it out.
enum Status : int32_t { waiting, running };

int64_t now(const Session& session) { return session.server.utcNow().toUnixSeconds(); }

void reply(Session& session, const char* function, const Json& body) {
  session.send(JSONPacket{Text(function), Text(body.write())});
}
// For the result enums, which travel as a number. A Json would fit this template too, but the
// plain function above wins when both match equally well.
template <class Result>
void reply(Session& session, const char* function, Result result) {
  reply(session, function, Json::object({{"result", static_cast<int32_t>(result)}}));
}

// Null when the table has no such expedition; judge and finish both check for it.
Ptr<ExpeditionDS> rowOf(const World& world, const Record& record) {
  return row(world.tables().expeditionList, &ExpeditionDS::ID, record.ExpeditionID);
}

// The TeamID has to go as well: dutyOf looks at the first record with a team's number, and a
// waiting one that still bore it could hide the expedition the team is really on.
void free(Record& record) {
  record.Status = waiting;
  record.TeamID = 0;
  record.FinishTime = 0;
}

void refresh(Session& session, const Json&) {
  Player& player = session.changePlayer();
  // The teams are weighed before they are sent, and they are sent ahead of the records.
  weighTeams(session.server.world, player);
  session.send(TeamSlotList{player.id(), player.teams});
  bringExpeditions(session);
  reply(session, "RespondRefreshExpedition", Json::object());
}

// --- whether a team may go ---

// What all parts of a robot share, or 0.
int32_t sharedBy(const List<RobotPartsDSData>& parts, int32_t RobotPartsDSData::*field) {
  std::set<int32_t> values;
  for (const auto& part : parts) values.insert((*part).*field);
  // Countries 2, 2, 2 give 2, while 2, 2, 3 give 0. A robot without known parts has an empty set
  // and gives 0 too.
  return values.size() == 1 ? *values.begin() : 0;
}

// Fills in what depends on the robot. Parts and weapons that are missing, or unknown to the
// tables, are passed over: they add no load and do not spoil what the others share.
void describe(ExpeditionCommon::Unit& unit, const World& world, const Player& player,
              const RobotInstance& robot) {
  List<RobotPartsDSData> parts;
  for (const auto slot : robotPartSlots)
    if (const auto part = find(player.parts, robot.*slot))
      if (const auto known =
              row(world.tables().RobotPartsDSDataList, &RobotPartsDSData::ID, part->robotPartsID))
        parts.push_back(known);
  int32_t load = 0;
  for (const auto slot : robotWeaponSlots)
    if (const auto weapon = find(player.weapons, robot.*slot))
      if (const auto known = row(world.tables().WeaponDSDataList, &WeaponDSData::ID, weapon->weaponID))
        load += known->Loading;
  // The category follows from the summed Loading of the weapons alone; the other parts add nothing
  // to it.
  unit.robotType = Common::GetRobotCategory(load);
  unit.robotCountry = sharedBy(parts, &RobotPartsDSData::Country);
  unit.robotLandform = sharedBy(parts, &RobotPartsDSData::Landform);
}

ExpeditionCommon::Unit unitOf(const World& world, const Player& player, const TeamSlot& place) {
  const auto robot = find(player.robots, place.robotID);
  ExpeditionCommon::Unit unit{.place = place.teamIndex,
                              .power = powerOf(world, player, place),
                              .pilot = find(player.pilots, place.pilotUID)};
  // A place counts as complete with both a robot and a pilot. With one of them missing the unit is
  // still built, and judgeTeam gets to see the gap.
  unit.isComplete = robot && unit.pilot;
  if (robot) describe(unit, world, player, *robot);
  if (unit.pilot) unit.pilotRow = row(world.tables().PilotDSDataList, &PilotDSData::ID, unit.pilot->pilotID);
  return unit;
}

bool isFull(const World& world, const Player& player, const ExpeditionChapterDS& chapter) {
  // Expeditions of the same chapter that are over but not yet fetched are counted as well, so they
  // take up room until finish or stop frees them.
  const auto away = std::ranges::count_if(player.expeditions, [&](const Ptr<Record>& record) {
    const auto other = rowOf(world, *record);
    return record->Status == running && other && other->ChapterID == chapter.ID;
  });
  // A limit of 0 means none. With a limit of 2, the third team is turned away.
  return chapter.ConcurrentLimit > 0 && away >= chapter.ConcurrentLimit;
}

// Gives the first reason against the journey, or what judgeTeam says at the end. It changes
// nothing in the record, which may be null when the client named an expedition the player does not
// have.
Start judge(Server& server, const Player& player, const Ptr<Record>& record, int32_t team) {
  using Away = NationWarCommon::WarInUseStatus;
  constexpr int32_t firstTeam = 1, lastTeam = 4;
  if (team < firstTeam || team > lastTeam) return Start::EmptyTeam;
  // The team's own duty is looked at before the expedition. War and ordinary expeditions give the
  // same answer; just the stronghold has one of its own.
  if (const Away away = dutyOf(server, player, team); away != Away::None)
    return away == Away::StrongHold ? Start::In_StrongHold : Start::In_Expedition;
  if (!record) return Start::Expedition_Non_Available;
  if (record->Status == running) return Start::Expedition_Running_By_SomeTeam;
  const auto expedition = rowOf(server.world, *record);
  if (!expedition) return Start::EmptyDS;
  const auto chapter =
      row(server.world.tables().expeditionChapterDSList, &ExpeditionChapterDS::ID, expedition->ChapterID);
  if (const Start result = ExpeditionCommon::isExpeditionChapterVaildToShowR(chapter);
      result != Start::Success)
    return result;
  if (isFull(server.world, player, *chapter)) return Start::Expedition_Non_Available;
  std::vector<ExpeditionCommon::Unit> units;
  for (const Ptr<TeamSlot>& place : player.teams)
    if (place->teamNumber == team) units.push_back(unitOf(server.world, player, *place));
  int32_t reasons = 0;
  return ExpeditionCommon::judgeTeam(*expedition, units, reasons);
}

void start(Session& session, const Json& request) {
  constexpr int64_t minute = 60, percent = 100;
  Player& player = session.changePlayer();
  const int32_t team = request.get("TeamID", 0);
  const auto record = row(player.expeditions, &Record::ExpeditionID, request.get("expeditionID", 0));
  // Everything below relies on Success: it proves that the record exists and that its row is in
  // the tables, so both are used without another check.
  const Start result = judge(session.server, player, record, team);
  if (result == Start::Success) {
    record->Status = running;
    record->TeamID = team;
    // The guild's help is a percentage taken off the time: help of 10 leaves 90.
    const int64_t needed = percent - guildHelp(session.server, player.id(), GuildProtocol::EXPEDITION_TIME);
    // FulFillTime is in minutes. 45 of them with 90 percent needed make 60 * 45 * 90 / 100 = 2430
    // seconds; the division comes last so that nothing is rounded away before.
    record->FinishTime =
        now(session) + minute * rowOf(session.server.world, *record)->FulFillTime * needed / percent;
    session.send(NormalExpeditionDataList{player.id(), {record}});
  }
  reply(session, "RespondStartExpedition", result);
}

void stop(Session& session, const Json& request) {
  Player& player = session.changePlayer();
  const auto record = find(player.expeditions, request.get("uid", int64_t{0}));
  // The order matters: a missing record must be caught before its fields are read. One whose time
  // is up can no longer be called back and keeps its reward for finish. Whoever stops earlier gets
  // nothing.
  const Stop result = !record                              ? Stop::InvaildUID
                      : record->Status != running          ? Stop::NotRunning
                      : record->FinishTime <= now(session) ? Stop::Finished
                                                           : Stop::Success;
  if (result == Stop::Success) {
    free(*record);
    session.send(NormalExpeditionDataList{player.id(), {record}});
  }
  reply(session, "RespondStopExpedition", result);
}

// --- what they bring ---

Json findsOf(Server& server, Player& player, Changes& changes, const ExpeditionDS& expedition) {
  // Rolls the two possible rewards apart from each other, so a journey may bring none, one or
  // both. What is won is given to the player at once, and the returned list is for the report.
  constexpr int32_t percent = 100;
  const struct {
    int32_t type, id, count, rate;
  } chances[]{
      {expedition.Reward1Type, expedition.Reward1ID, expedition.Reward1Count, expedition.Reward1Rate},
      {expedition.Reward2Type, expedition.Reward2ID, expedition.Reward2Count, expedition.Reward2Rate}};
  Json finds = Json::array();
  for (const auto& chance : chances) {
    // An id of 0 marks an unused reward and costs no roll. With a rate of 30, lots from 0 to 29
    // win.
    if (chance.id == 0 || server.luck.range(0, percent) >= chance.rate) continue;
    const bool isNew = give(player, changes,
                            {.dropItemID = chance.id,
                             .dropItemType = static_cast<int16_t>(chance.type),
                             .dropCount = chance.count});
    finds.push(Json::object({{"dropItemID", chance.id},
                             {"dropItemType", chance.type},
                             {"dropCount", chance.count},
                             {"newFound", isNew}}));
  }
  return finds;
}

// Gives the fixed rewards, trains the pilots and rolls the finds, then returns the report on it
// all. It reads the record's TeamID, so it has to run before free.
Json pay(Server& server, Player& player, Changes& changes, const Record& record, const ExpeditionDS& row) {
  using Gift = GiftRelatedStaticFunc;
  // Money and resources have no id, just a type and an amount; amounts of 0 are not given, though
  // the report names them.
  for (const auto& [type, amount] : {std::pair(Gift::Cash, row.BasicMoney),
                                     {Gift::ResourceC, row.RewardReC},
                                     {Gift::ResourceS, row.RewardReS}})
    if (amount > 0) give(player, changes, {.dropItemType = static_cast<int16_t>(type), .dropCount = amount});
  Json gains = Json::object();
  for (const auto& [pilot, gain] : trainTeam(server.world, player, changes, record.TeamID, row.PilotEXP))
    gains.set(std::to_string(pilot), gain);
  return Json::object({{"expeditionID", row.ID},
                       {"TeamID", record.TeamID},
                       {"BasicMoney", row.BasicMoney},
                       {"PilotEXP", gains},
                       {"RewardReC", row.RewardReC},
                       {"RewardReS", row.RewardReS},
                       {"dropItems", findsOf(server, player, changes, row)}});
}

// The client counts back from the new values, so they go first. All records do: it may have missed an answer.
void finish(Session& session, const Json&) {
  Player& player = session.changePlayer();
  Json reports = Json::array();
  Changes changes;
  for (const Ptr<Record>& record : player.expeditions) {
    // Over from the very second of FinishTime on, which is also when stop begins to refuse.
    if (record->Status != running || record->FinishTime > now(session)) continue;
    if (const auto expedition = rowOf(session.server.world, *record))
      reports.push(pay(session.server, player, changes, *record, *expedition));
    // Freed even when the table no longer has the expedition: it then brings no report, but the
    // team is not stuck.
    free(*record);
  }
  session.send(NormalExpeditionDataList{player.id(), player.expeditions});
  changes.send(session);
  if (reports.size() > 0) count(session, player, expeditionsMade, static_cast<int32_t>(reports.size()));
  // With nothing finished the client still gets an answer, with an empty list.
  reply(session, "RespondFinishExpedition", Json::object({{"allReport", reports}}));
}

}  // namespace

// Creates a waiting record for each expedition of the table that the player has none for. Existing
// ones are left alone, so it can be called again at any time and picks up new rows.
void bringExpeditions(Session& session) {
  Player& player = session.changePlayer();
  for (const auto& expedition : session.server.world.tables().expeditionList)
    if (!row(player.expeditions, &Record::ExpeditionID, expedition->ID))
      player.expeditions.push_back(
          make<Record>({.UID = player.newUID(), .acctID = player.id(), .ExpeditionID = expedition->ID}));
  session.send(NormalExpeditionDataList{player.id(), player.expeditions});
  // The war expeditions are brought up to date before they are sent.
  WarExpeditions::fightOn(session.server, player);
  session.send(ExpeditionDataList{player.warExpeditions});
}

// Lets time pass for those who are playing by moving the ends back: 90 minutes take 5400 seconds
// off. Waiting records are moved as well, which has no effect, since start sets the time anew.
void passTime(Server& server, int32_t minutes) {
  constexpr int64_t minute = 60;
  for (const auto& session : server.playing()) {
    for (const Ptr<Record>& record : session->changePlayer().expeditions)
      record->FinishTime -= minute * minutes;
    for (const Ptr<ExpeditionData>& expedition : session->player().warExpeditions)
      expedition->finishTime -= minute * minutes;
    // Sends the moved times, and lets the war expeditions act on them.
    bringExpeditions(*session);
  }
}

// Trains the pilots of one team and returns what each gained, by UID. They are noted in changes
// too, so the caller has to send those for the client to see the new values.
std::map<int64_t, int32_t> trainTeam(const World& world, const Player& player, Changes& changes, int32_t team,
                                     int32_t experience) {
  std::map<int64_t, int32_t> gains;
  for (const Ptr<TeamSlot>& place : player.teams) {
    const auto pilot = find(player.pilots, place->pilotUID);
    if (place->teamNumber != team || !pilot) continue;
    gains[pilot->UID] = train(world, *pilot, experience);
    changes.pilots.push_back(pilot);
  }
  return gains;
}

// The first duty found counts: stronghold, then war, then ordinary expedition. Being booked is
// asked before enlist, so that a mere question enlists nobody who is not in the campaign.
NationWarCommon::WarInUseStatus dutyOf(Server& server, const Player& player, int32_t team) {
  using Away = NationWarCommon::WarInUseStatus;
  if (server.war.campaign.isBooked(player.id()) &&
      row(server.war.enlist(player)->teams, &StrongholdTeamData::teamslot, team))
    return Away::StrongHold;
  if (row(player.warExpeditions, &ExpeditionData::teamslotNumber, team)) return Away::Expedition;
  const auto record = row(player.expeditions, &Record::TeamID, team);
  // The status is checked too, not just the team's number.
  return record && record->Status == running ? Away::NormalExpedition : Away::None;
}

// Starting, stopping and finishing change the records and go through once; a refresh may be
// repeated freely.
Answers expeditionAnswers() {
  return {on("RequestRefreshExpedition", refresh), once(on("RequestStartExpedition", start)),
          once(on("RequestStopExpedition", stop)), once(on("RequestFinishExpedition", finish))};
}

}  // namespace devserver
