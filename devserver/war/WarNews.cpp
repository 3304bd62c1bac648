/*
 * Turns the state of the war into messages for clients. Changes noted during play gather in
 * `changed_` until the timed `send` takes them and passes them to every player of the war who has
 * a session. Fights of players are told at once by `report`, while one fight among others waits in
 * `fight_` for its turn. When a session ends, `sendEnd` stores a `WarEnd` for each player, and it
 * stays until `forgetEnd`. `bring` catches a returning player up from the same stored data.
 */
#include "devserver/war/WarNews.h"

#include "devserver/Server.h"
#include "devserver/war/War.h"
#include "wire/battle/war.h"
#include "wire/master/war.h"
#include "wire/player/guild.h"

#include <algorithm>

namespace devserver {
namespace {

template <class T>
void tell(const std::vector<std::shared_ptr<Session>>& readers, const T& record,
          std::string_view key = engine::recordType<T>().name) {
  for (const auto& reader : readers) reader->send(record, key);
}

// A player's teams in a stronghold, and those that are leaving it.
Ptr<StrongholdUnit> unitOf(const Warrior& warrior, int32_t area) {
  // The fighting part is always made, even with a count of 0, while the leaving part exists only
  // once a team marches. `isThere` tests for exactly this.
  const auto unit =
      make<StrongholdUnit>({.acctID = warrior.info->acctID, .m_fighterTeam = make<StrongholdFightingUnit>()});
  for (const Ptr<StrongholdTeamData>& team : warrior.teams) {
    if (team->areaID != area) continue;
    // A marching team still bears the area it is leaving, but no longer counts among the fighters
    // there.
    if (!War::isMarching(*team)) {
      ++unit->m_fighterTeam->teamCount;
      continue;
    }
    if (!unit->m_leavingTeam) unit->m_leavingTeam = make<StrongholdLeavingUnit>();
    // The three lists run in parallel: the same position in each describes the same team.
    unit->m_leavingTeam->teamslotList.push_back(static_cast<uint8_t>(team->teamslot));
    unit->m_leavingTeam->countryDestinationList.push_back(static_cast<uint8_t>(team->destAreaID));
    unit->m_leavingTeam->expiryTimeList.push_back(team->actionCDExpiredTime);
  }
  return unit;
}

bool isThere(const StrongholdUnit& unit) { return unit.m_fighterTeam->teamCount > 0 || unit.m_leavingTeam; }

// These records go out under keys of their own instead of the names of their types, which `tell`
// would use by default.
constexpr const char *resultKey = "CB_CurrentInstanceResult", *scoreKey = "CB_MyScore";

}  // namespace

const Wars& WarNews::wars() const { return *server_.accounts.commons().wars; }

// --- while it goes on ---

WarNews::Readers WarNews::readers() const {
  // Taken afresh for each message round, so whoever has lost his session in the meantime drops
  // out.
  Readers readers;
  for (const Ptr<Warrior>& warrior : wars().warriors)
    if (warrior->isPlayer)
      if (const auto session = server_.sessionOf(warrior->info->acctID)) readers.push_back(session);
  return readers;
}

// A route counts the teams of those whom the client knows: they come first.
void WarNews::send(const Changes& changes, const Readers& readers) const {
  if (!changes.warriors.empty()) tell(readers, ResponseSHCB_AddPlayerInfo{changes.warriors});
  ResponseSHCB_AddStrongholdUnit teams;
  for (const auto& [area, owners] : changes.teams) {
    const auto population = teams.unitList.emplace_back(make<StrongholdPopulation>({.regionID = area}));
    // Units without any team are sent too, unlike in `sendMap`: a count of 0 is how clients learn
    // that an owner's last team has left the area.
    for (const Ptr<Warrior>& warrior : wars().warriors)
      if (owners.contains(warrior->info->acctID)) population->m_population.push_back(unitOf(*warrior, area));
  }
  if (!teams.unitList.empty()) tell(readers, teams);
  if (changes.strongholds.empty()) return;
  ResponseSHCB_AddStrongholdArea strongholds;
  for (const Ptr<Stronghold>& each : wars().strongholds)
    if (changes.strongholds.contains(each->data->regionID)) strongholds.areaInfoList.push_back(each->data);
  tell(readers, strongholds);
  // The overall result goes along only when a stronghold has changed.
  tell(readers, ResponseSHCB_AddStrongholdBattleResult{wars().result}, resultKey);
}

void WarNews::send(int64_t now) {
  constexpr int64_t betweenFights = 10;
  const Readers all = readers();
  // The changes are taken out before looking for readers, so they don't pile up while nobody
  // listens. Whoever comes later gets the whole state from `sendMap` or `bring`.
  const Changes changes = std::exchange(changed_, {});
  if (all.empty()) return;
  send(changes, all);
  // After a fight told at 100, the next one waits at 105 and goes out from 110 on. Until then it
  // stays in `fight_`.
  if (!fight_ || now - lastFight_ < betweenFights) return;
  lastFight_ = now;
  tell(all, ResponseSHCB_WarReport{{std::exchange(fight_, nullptr)}});
  tell(all, ranking());
}

// Players see their own fights played out; of the others, one is told now and then.
void WarNews::report(const WarFight& fight, int32_t points) {
  if (!fight.attacker.isPlayers() && !fight.defender.isPlayers()) {
    // The first fight is kept until it has been told; those that come while it waits are passed
    // over.
    if (!fight_) fight_ = make(fight.report(server_));
    return;
  }
  const auto tellOne = [&](const WarTeam& team, bool isAttacker, int32_t left) {
    if (!team.isPlayers()) return;
    const bool hasWon = isAttacker == fight.attackerWins;
    // Each side gets a report of its own, because the remaining blood written into it differs.
    const auto report = make(fight.report(server_));
    report->remainBloodPercent = left;
    const int64_t account = team.who->info->acctID;
    // The player's teams go out before the result, which refers to one of them by its slot.
    sendTeams(*team.who);
    // Points are shown to the winner only; the loser sees 0.
    server_.sendTo(account, ResponseSHCB_LocalAreaBattleResult{.bWin = hasWon,
                                                               .pointAdded = hasWon ? points : 0,
                                                               .team = team.row->teamslot,
                                                               .areaID = fight.area,
                                                               .bAttacker = isAttacker,
                                                               .report = report});
    server_.sendTo(account, ResponseSHCB{static_cast<int32_t>(team.who->score)}, scoreKey);
    server_.accounts.touch();
  };
  // Either side may be a garrison or one of the world's people, and `tellOne` skips it.
  tellOne(fight.attacker, true, fight.attackerLeft);
  tellOne(fight.defender, false, fight.defenderLeft);
}

ResponseSHCB_Ranking WarNews::ranking() const {
  constexpr size_t shown = 30;
  List<Warrior> best;
  std::ranges::copy_if(wars().warriors, std::back_inserter(best),
                       [](const Ptr<Warrior>& warrior) { return warrior->score > 0; });
  // Equal scores keep the order of the warriors' list: of 5, 0, 9 and 5 the third comes first,
  // then the first and the fourth, and the second is left out.
  std::ranges::stable_sort(best, std::greater(), [](const Ptr<Warrior>& warrior) { return warrior->score; });
  ResponseSHCB_Ranking ranking;
  for (const Ptr<Warrior>& warrior : best) {
    if (ranking.acctIDList.size() == shown) break;
    // Accounts and scores are separate lists, so both must grow together for a place to mean the
    // same player.
    ranking.acctIDList.push_back(warrior->info->acctID);
    ranking.scoreList.push_back(warrior->score);
  }
  return ranking;
}

void WarNews::sendTeams(const Warrior& warrior) const {
  constexpr int32_t slots = 4;
  // Slots without a team are named as deleted, so the client clears those it still shows: with
  // teams in slots 1 and 3, the list holds 2 and 4.
  StrongholdTeamDataList own{warrior.teams};
  for (int32_t slot = 1; slot <= slots; ++slot)
    if (!row(warrior.teams, &StrongholdTeamData::teamslot, slot)) own.deleteList.push_back(slot);
  server_.sendTo(warrior.info->acctID, own);
}

void WarNews::say(const Text& speaker, const Text& line) const {
  tell(readers(), ChannelMsg{{make<ChatMsg>({speaker, line})}});
}

// --- sessions ---

void WarNews::sendEnd() {
  // A fight still waiting is dropped, or it would be told in the next session.
  fight_ = nullptr;
  // Made once and shared by all ends, so everyone sees the same final ranking, even after the
  // scores have changed.
  const auto best = make(ranking());
  List<WarEnd>& ends = server_.accounts.changeCommons().wars->ends;
  for (const Ptr<Warrior>& warrior : wars().warriors) {
    if (!warrior->isPlayer) continue;
    const int64_t account = warrior->info->acctID;
    // Stored before it is sent and also for those who are away; `bring` finds it there when they
    // log in.
    ends.push_back(make<WarEnd>({account, static_cast<int32_t>(warrior->score), best, wars().result}));
    if (const auto session = server_.sessionOf(account)) sendEnd(session, *ends.back());
  }
}

// The client drops whatever else comes after the winner. If it is still there a moment later, it has heard.
void WarNews::sendEnd(const std::shared_ptr<Session>& session, const WarEnd& end) {
  const engine::TimeSpan moment(0, 0, 10);
  session->send(*end.ranking);
  session->send(ResponseSHCB{end.score}, scoreKey);
  session->send(ResponseSHCB_AddStrongholdBattleResult{end.result}, resultKey);
  session->send(ResponseSHCB_FinishStronghold{.winnerCountry = end.result->winner});
  // The account is copied because `end` may be gone by then, and the weak pointer doesn't keep a
  // finished session alive. If the session has closed, the end stays stored and is sent again at
  // the next login.
  server_.after(moment, [this, account = end.account, told = std::weak_ptr(session)] {
    if (const auto listener = told.lock(); listener && !listener->isClosed()) forgetEnd(account);
  });
}

// Removes every end of the account, including any left over from earlier sessions.
void WarNews::forgetEnd(int64_t account) {
  erase_if(server_.accounts.changeCommons().wars->ends,
           [&](const Ptr<WarEnd>& end) { return end->account == account; });
}

// --- whoever comes ---

void WarNews::sendMap(Session& session, const Warrior& warrior) const {
  // All warriors are listed, even those without a team on the map, while the populations below
  // name only owners who are present.
  ResponseSHCB_FullMapData map{.currentServerTime = wars().time};
  for (const Ptr<Warrior>& each : wars().warriors) map.playerInfoList.push_back(each->info);
  for (const Ptr<Stronghold>& stronghold : wars().strongholds) {
    const int32_t area = stronghold->data->regionID;
    map.mapAreaList.push_back(stronghold->data);
    const auto population = map.mapPopulation.emplace_back(make<StrongholdPopulation>({.regionID = area}));
    for (const Ptr<Warrior>& each : wars().warriors)
      if (const auto unit = unitOf(*each, area); isThere(*unit)) population->m_population.push_back(unit);
  }
  // Own teams go ahead of the map, the same order that `bring` keeps.
  sendTeams(warrior);
  session.send(map);
  session.send(ResponseSHCB_AddStrongholdBattleResult{wars().result}, resultKey);
  session.send(ranking());
  session.send(ResponseSHCB{static_cast<int32_t>(warrior.score)}, scoreKey);
}

// What he takes part in comes before everything else: without it a client drops the rest. One that was only
// cut off still has its map, and takes no other; it gets all as changes, also of those who have gone.
void WarNews::bring(Session& session) {
  const int64_t account = session.player().id();
  BattleRecordList records;
  for (const Ptr<BattleRecordSlim>& each : wars().records)
    if (each->ownerUID == account || each->targetUID == account) records.list.push_back(each);
  if (!records.list.empty()) session.send(records);
  // `sendEnd` only schedules the forgetting, so the list isn't shortened while this loop walks
  // through it.
  for (const Ptr<WarEnd>& end : wars().ends)
    if (end->account == account) sendEnd(server_.sessionOf(account), *end);
  server_.war.campaign.bring(session);
  const auto isHe = [&](const Ptr<Warrior>& warrior) { return warrior->info->acctID == account; };
  const auto found = std::ranges::find_if(wars().warriors, isHe);
  // Whoever has no part in the war gets nothing of its map here.
  if (found == wars().warriors.end()) return;
  sendTeams(**found);
  // A separate set of changes, so that `changed_` stays untouched for the other readers.
  Changes all;
  for (const Ptr<Warrior>& each : wars().warriors) all.warriors.push_back(each->info);
  for (const Ptr<Stronghold>& each : wars().strongholds) {
    all.strongholds.insert(each->data->regionID);
    // Taking all visitors, not just owners who have teams there now, yields units with a count of
    // 0 for those who left while he was cut off.
    all.teams[each->data->regionID].insert(each->visitors.begin(), each->visitors.end());
  }
  // The same sending as for everyone, with this one session as the only reader.
  send(all, {server_.sessionOf(account)});
}

}  // namespace devserver
