/*
 * Runs the nations' war over its weeks: who fights for which nation, who has booked which session,
 * and how results move the front. Allegiances are kept under the account of a guild's chairman, so
 * leaderOf comes before nearly every lookup and a guild shares one nation and one booking. begin
 * sets up the first week; endSession adds each result to the running week and, after the last one,
 * closeWeek pays ranks, hands over the land and opens the next. Everything is kept in wars_, from
 * which the messages to clients are put together.
 */
#include "devserver/war/Campaign.h"

#include "devserver/Guilds.h"
#include "devserver/Server.h"
#include "devserver/rankings.h"
#include "home/HomeMenu.h"
#include "wire/master/war.h"

#include <algorithm>

namespace devserver {
namespace {

using Rules = NationWarCommon;

// The distance from one session's beginning to the next; beginOf counts in these.
constexpr int64_t wholeSession = War::freeze + War::battle + War::rest;
// wars_.cells is how many of them PKU holds; the others are USH's.
constexpr int32_t allCells = 5;

int32_t otherNation(int32_t nation) { return nation == Rules::PKU ? Rules::USH : Rules::PKU; }

// Taken from both lists first, so that a zone stands in one list and once, even if the nation had
// it already.
void hand(WarWorldInfo& lands, int32_t zone, int32_t nation) {
  std::erase(lands.PKULandList, zone);
  std::erase(lands.USHLandList, zone);
  (nation == Rules::PKU ? lands.PKULandList : lands.USHLandList).push_back(zone);
}

}  // namespace

Campaign::Campaign(Server& server) : server_(server), wars_(*server.accounts.commons().wars) {}

// --- who fights ---

int64_t Campaign::leaderOf(int64_t account) const {
  // Someone whose status in the guild is not yet that of a member stands for himself, as does a
  // member of a guild without a chairman.
  const Ptr<Guild> guild = guildOf(server_, account);
  if (!guild || personIn(*guild, account)->status != GuildProtocol::ENUM_MEMBER) return account;
  for (const Ptr<GuildMemberData>& member : guild->people)
    if (member->position == GuildProtocol::ENUM_CHAIRMAN) return member->acctID;
  return account;
}

bool Campaign::isOrdinary(int64_t account) const {
  const Ptr<Guild> guild = guildOf(server_, account);
  const auto member = guild ? personIn(*guild, account) : nullptr;
  return member && member->status == GuildProtocol::ENUM_MEMBER &&
         member->position == GuildProtocol::ENUM_ORDINARY_MEMBER;
}

// Looked up by leader, so any member of a guild finds the guild's row.
Ptr<Allegiance> Campaign::allegianceOf(int64_t account) const {
  return row(wars_.allegiances, &Allegiance::account, leaderOf(account));
}

// For writing: makes the leader's row if there is none yet. A change made through it holds for the
// whole guild.
Allegiance& Campaign::change(int64_t account) {
  server_.accounts.touch();
  if (const auto known = allegianceOf(account)) return *known;
  return *wars_.allegiances.emplace_back(make<Allegiance>({.account = leaderOf(account)}));
}

// The world's people have chosen by their numbers, and miss no session.
int32_t Campaign::nationOf(int64_t account) const {
  if (const auto own = allegianceOf(account)) return own->country;
  const int64_t leader = leaderOf(account);
  // An account that the server knows, but that has no row, has not chosen yet. Others go by their
  // leader's number: 1001 fights for PKU, 1002 for USH.
  if (server_.accounts.find(leader)) return 0;
  return leader % 2 == 1 ? Rules::PKU : Rules::USH;
}

int32_t Campaign::bookedBy(int64_t account) const {
  // Sessions are numbered on and on from 1, and the one under way is instance + 1. In the rest it
  // is already over, so the next is instance + 2.
  const int32_t next = wars_.result->instance + (server_.war.stage() == War::Stage::rest ? 2 : 1);
  if (!server_.accounts.find(leaderOf(account))) return next;
  const auto own = allegianceOf(account);
  // A booking for a session that is over counts as none, so old ones need not be cleared away.
  return own && own->session >= next ? own->session : 0;
}

bool Campaign::isBooked(int64_t account) const {
  return server_.war.stage() != War::Stage::rest && bookedBy(account) == wars_.result->instance + 1;
}

Campaign::Choice Campaign::choose(int64_t account, int32_t country) {
  if (stage == Stage::None) return Choice::Peace_Stage;
  if (nationOf(account) != 0) return Choice::CountryAlreadyChosen;
  if (isOrdinary(account)) return Choice::Not_Chairman;
  // Any value but USH becomes PKU. The choice is final, as the check above refuses whoever has a
  // nation.
  change(account).country = country == Rules::USH ? Rules::USH : Rules::PKU;
  for (const auto& session : followersOf(account)) bring(*session);
  return Choice::Success;
}

// One that goes on can still be joined, but not left: his teams may be at the front.
Campaign::Booking Campaign::book(int64_t account, int32_t session) {
  if (stage != Stage::WarPeriod) return Booking::Invalid_Stage;
  if (session < 1 || session > sessionsOfDay) return Booking::Invalid_Session;
  if (isOrdinary(account)) return Booking::Not_Chairman;
  if (nationOf(account) == 0) return Booking::Country_Not_Chosen;
  // The session asked for is a place within the day, while bookings hold running numbers. If a day
  // had 3 sessions and instance were 4 during a battle, next would start at 5, the second of its
  // day; a wish for the first would lead to 7.
  int32_t next = wars_.result->instance + (server_.war.stage() == War::Stage::rest ? 2 : 1);
  while ((next - 1) % sessionsOfDay + 1 != session) ++next;
  // Whoever is booked for the session under way can book no other until the rest. A booking for a
  // later one is simply replaced, as a row holds a single session.
  if (isBooked(account) || bookedBy(account) == next) return Booking::SessionAlreadyChosen;
  change(account).session = next;
  for (const auto& session : followersOf(account)) session->send(participationOf(session->player().id()));
  return Booking::Success;
}

// Carries nation and booking over to the new chairman; both would otherwise seem lost to the
// guild, whose row is found by its chairman. Nothing happens if the former one had no row.
void Campaign::handOver(int64_t chairman, int64_t next) {
  const auto former = row(wars_.allegiances, &Allegiance::account, chairman);
  if (former) change(next) = {.account = next, .country = former->country, .session = former->session};
}

void Campaign::book(int64_t account) {
  // Refused for whoever has a nation already, so he keeps it; PKU goes to those without one.
  choose(account, Rules::PKU);
  book(account, sessionOfDay());
}

// --- weeks ---

void Campaign::begin() {
  // An existing week means that the war has been set up before, so a further call leaves it alone.
  if (wars_.week) return;
  wars_.lands = make<WarWorldInfo>();
  for (const Ptr<WarLocalDS>& land : server_.world.tables().warLocalRegionList)
    hand(*wars_.lands, land->ID, land->StartingCountry);
  for (const Ptr<Player>& person : server_.world.people())  // they have fought before
    wars_.scores.push_back(make<WarScore>({person->id(), 3 * person->account->LV, 10 * person->account->LV}));
  // The lands have to be dealt out by now, because openWeek reads from them who holds the front.
  openWeek(1, firstFront, firstBack);
}

void Campaign::openWeek(int32_t number, int32_t front, int32_t back) {
  wars_.week = make<WorldWarWeekInfo>({.currentWeek = number, .frontierWarZone = front, .baseWarZone = back});
  wars_.lands->warRegionList = {front, back};
  const auto& lands = wars_.lands->PKULandList;
  // Whoever holds the front starts one cell ahead: PKU has 3 of 5 if the zone is its own,
  // otherwise 2.
  wars_.cells = std::ranges::find(lands, front) == lands.end() ? allCells / 2 : allCells / 2 + 1;
}

// Goes round the zones by ID, beginning behind the given one: with 10 zones, 10 is followed by 1.
// IDs have to run from 1 without gaps, and there must be a zone of the type, or the loop would not
// end.
int32_t Campaign::nextZone(int32_t after, Rules::WarType type) const {
  const auto& zones = server_.world.tables().warLocalRegionList;
  const auto count = static_cast<int32_t>(zones.size());
  int32_t zone = after;
  do zone = zone % count + 1;
  while (row(zones, &WarLocalDS::ID, zone)->WarType != static_cast<int32_t>(type));
  return zone;
}

void Campaign::endSession() {
  const StrongholdBattleResult& result = *wars_.result;
  wars_.week->frontierPKUTotalVPoint += static_cast<int32_t>(result.PKUAccumPoints);
  wars_.week->frontierUSHTotalVPoint += static_cast<int32_t>(result.USHAccumPoints);
  engine::Random luck(wars_.seed);  // of the expeditions of the world's people
  constexpr int32_t least = 20, most = 60;
  wars_.week->basePKUTotalVPoint += luck.range(least, most);
  wars_.week->baseUSHTotalVPoint += luck.range(least, most);
  // One cell changes hands with each session. At 0 or 5 a further win of the same side changes
  // nothing.
  wars_.cells = std::clamp(wars_.cells + (result.winner == Rules::PKU ? 1 : -1), 0, allCells);
  server_.push(cells(), "CB_CurrentWeekResult");
  // Comes last, since closing the week reads the points and cells brought up to date above. If a
  // week had 21 sessions, instance 20 would close it.
  if ((result.instance + 1) % sessionsOfWeek == 0) closeWeek();
}

// The zone behind the front stays whose it is: expeditions only rob it.
void Campaign::closeWeek() {
  constexpr int32_t weeksOfMonth = 4;
  // A copy, because openWeek puts a new week in place of this one while its numbers are still
  // needed.
  const WorldWarWeekInfo former = *wars_.week;
  payRanks(server_, former.currentWeek % weeksOfMonth == 0);
  const auto ended = wars_.formerWeek = make(WorldWarWeekInfo(former));
  // Has to be read before openWeek sets the cells back. 3 or more of the 5 make PKU the winner.
  ended->frontierWinner = wars_.cells > allCells / 2 ? Rules::PKU : Rules::USH;
  // A tie goes to PKU.
  ended->baseWinner = former.basePKUTotalVPoint < former.baseUSHTotalVPoint ? Rules::USH : Rules::PKU;
  // Comes before openWeek, which looks up in the lands who holds the new front.
  hand(*wars_.lands, former.frontierWarZone, ended->frontierWinner);
  openWeek(former.currentWeek + 1, nextZone(former.frontierWarZone, Rules::WarType::FontEnd),
           nextZone(former.baseWarZone, Rules::WarType::BackEnd));
  ended->currentWeek = wars_.week->currentWeek;  // clients tell by it that the week before is over
  for (const auto& session : server_.playing()) bring(*session);
}

void Campaign::score(int64_t account, int64_t points) {
  // The first points of an account make its row.
  Ptr<WarScore> own = row(wars_.scores, &WarScore::account, account);
  if (!own) own = wars_.scores.emplace_back(make<WarScore>({.account = account}));
  own->week += points;
  own->month += points;
  server_.sendTo(account, pointsOf(server_, account));
}

// The gain of one nation and the loss of the other are separate numbers: 30 points with 10 taken
// raise one total by 30 and lower the other by 10. The player himself scores the 30.
void Campaign::scoreBehind(int64_t account, int32_t points, int32_t taken) {
  const auto ofNation = [&](int32_t nation) -> int32_t& {
    return nation == Rules::PKU ? wars_.week->basePKUTotalVPoint : wars_.week->baseUSHTotalVPoint;
  };
  const int32_t nation = nationOf(account);
  ofNation(nation) += points;
  ofNation(otherNation(nation)) -= taken;
  score(account, points);
}

// --- what clients hear ---

int64_t Campaign::beginOf(int32_t session) const {
  // wars_.begin belongs to session instance + 1. With instance 4, session 5 begins right then and
  // session 7 two whole sessions later.
  return wars_.begin + (session - 1 - wars_.result->instance) * wholeSession;
}

WarStageList Campaign::stages() const {
  const int64_t time = wars_.time, start = wars_.begin + War::freeze, end = start + War::battle;
  // The session under way counts among those left: if a week had 21 and instance were 20, it would
  // be 1.
  const int32_t left = sessionsOfWeek - wars_.result->instance % sessionsOfWeek;
  const int64_t weekEnd = wars_.begin + left * wholeSession;
  // Holds during the freeze, too; in the rest the stage of the battle is sent as 0.
  const bool isFighting = time < end && stage == Stage::WarPeriod;
  return {{make<WarStage>({Rules::ExpeditionType, static_cast<int32_t>(stage), weekEnd}),
           make<WarStage>({Rules::StrongHoldWarType, isFighting ? sessionOfDay() : 0,
                           time < end ? end : end + War::rest}),
           make<WarStage>({Rules::StrongHoldApplyType, stage == Stage::WarPeriod, weekEnd}),
           make<WarStage>({Rules::StrongHoldFreezeType, time < start, start}),
           make<WarStage>({Rules::StrongHoldCutOffTimeType, 0, weekEnd})}};
}

// The minutes of the day, at UTC+8, at which the next of each begins; the one that goes on has begun.
ResponseSHCB_StrongholdBattleSession Campaign::sessions() const {
  constexpr int64_t minute = 60, zone = 8 * 60, day = 24 * 60;
  ResponseSHCB_StrongholdBattleSession all{std::vector<int32_t>(sessionsOfDay)};
  const int32_t next = wars_.result->instance + (server_.war.stage() == War::Stage::rest ? 2 : 1);
  // As many sessions in a row as a day has, so each place of the list is filled once. Seconds are
  // rounded up to a whole minute: 16:00:01 UTC gives 961, with the zone 1441, and so minute 1 of
  // the next day.
  for (int32_t session = next; session < next + sessionsOfDay; ++session)
    all.sessionList[static_cast<size_t>((session - 1) % sessionsOfDay)] =
        static_cast<int32_t>(((beginOf(session) + minute - 1) / minute + zone) % day);
  return all;
}

WarParticipantList Campaign::participationOf(int64_t account) const {
  constexpr int64_t forEver = 4'102'444'800;  // the year 2100
  const int32_t country = nationOf(account), session = bookedBy(account);
  WarParticipantList list{.playerStatus = static_cast<int32_t>(
                              country == 0                   ? Rules::WarriorStatus::Not_A_Warrior
                              : leaderOf(account) == account ? Rules::WarriorStatus::Independent_Fighter
                                                             : Rules::WarriorStatus::Fight_For_Guild),
                          .country = country};
  // Turns the running number into the kind of warrior for its place in the day; 0 stands for no
  // booking.
  const int32_t type = session == 0 ? 0 : Rules::firstStrongHoldWarrior + (session - 1) % sessionsOfDay;
  if (country != 0)
    list.warParticipantList.push_back(make<WarParticipant>({Rules::ExpeditionWarrior, forEver}));
  // Not only until its end: a client takes the result as long as it believes that he takes part.
  if (country != 0 && type != 0)
    list.warParticipantList.push_back(make<WarParticipant>({type, beginOf(session + sessionsOfDay)}));
  // Names the kinds that do not apply, so that a client forgets an earlier booking.
  for (int32_t other = Rules::firstStrongHoldWarrior; other <= Rules::thirdStrongHoldWarrior; ++other)
    if (other != type) list.deletedList.push_back(other);
  return list;
}

// The same message type as for a battle's result, but the points are the cells held, which add up
// to 5.
ResponseSHCB_AddStrongholdBattleResult Campaign::cells() const {
  return {make<StrongholdBattleResult>(
      {.PKUAccumPoints = wars_.cells, .USHAccumPoints = allCells - wars_.cells})};
}

// Both sides go through leaderOf, so any member's account finds the whole guild.
std::vector<std::shared_ptr<Session>> Campaign::followersOf(int64_t leader) const {
  auto all = server_.playing();
  std::erase_if(all, [&](const auto& each) { return leaderOf(each->player().id()) != leaderOf(leader); });
  return all;
}

// What a player takes part in differs, so it goes out one by one; stages and times are the same
// for everyone.
void Campaign::sendStages() const {
  for (const auto& session : server_.playing()) session->send(participationOf(session->player().id()));
  server_.push(stages());
  server_.push(sessions());
}

void Campaign::sendWeek(Session& session) const { session.send(*wars_.week, "CB_CurrentWeekWorldWarResult"); }

void Campaign::bring(Session& session) const {
  const int64_t account = session.player().id();
  session.send(participationOf(account));
  session.send(stages());
  session.send(sessions());
  session.send(*wars_.lands, "CB_CountryLand");
  session.send(cells(), "CB_CurrentWeekResult");
  sendWeek(session);
  // Before any week has ended, an empty one numbered 1 is sent. That fits closeWeek, which gives
  // the former week the number of the running one.
  if (nationOf(account) != 0 || session.player().account->LV >= HomeMenu::LIMIT_LV)
    session.send(wars_.formerWeek ? *wars_.formerWeek : WorldWarWeekInfo{.currentWeek = 1},
                 "CB_LastWeekWorldWarResult");
  session.send(pointsOf(server_, account));
}

}  // namespace devserver
