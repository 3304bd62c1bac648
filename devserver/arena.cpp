/*
 * Keeps the arena's ladder, a stored list of player ids in which the position is the rank, and
 * pays rewards by it once a day. The ladder is filled by team power when it is first needed, and
 * later players join at its end. Who is shown depends on a separate defending team, copied from
 * the player's first team; a player without a usable one has no description. All functions here
 * share the arena record in the common data: reading goes through commons(), changing through
 * changeCommons().
 */
#include "devserver/arena.h"

#include "data/store/PointCommon.h"
#include "devserver/Server.h"
#include "devserver/power.h"
#include "devserver/rankings.h"
#include "devserver/refill.h"
#include "rules/ArenaCommon.h"
#include "rules/war/NationWarCommon.h"
#include "wire/master/events.h"

#include <algorithm>

namespace devserver {
namespace {

constexpr size_t shownOfLastDay = 30;

// The people of the world begin by their strength.
void fill(const Server& server, std::vector<int64_t>& ladder) {
  // Power is stored negated, so that the ascending sort puts the strongest first; equal powers are
  // ordered by id. People without a usable defending team are left out.
  std::vector<std::pair<int32_t, int64_t>> byPower;
  for (const Ptr<Player>& person : server.world.people())
    if (const auto shown = describe(server, person->id()))
      byPower.emplace_back(-shown->teamPower, person->id());
  std::ranges::sort(byPower);
  for (const auto& [power, id] : byPower) ladder.push_back(id);
}

}  // namespace

// Copies the slots of the first team whose teamIndex is below units into the arena team. It does
// nothing if an arena team exists, so later changes to the first team do not reach the defenders.
void defend(Player& player, int32_t units) {
  constexpr int32_t firstTeam = 1;
  if (row(player.teams, &TeamSlot::teamNumber, ArenaCommon::ARENA_TEAM_NO)) return;
  // Walks over a copy of the list, because adding to player.teams inside the loop could invalidate
  // its iterators.
  for (const Ptr<TeamSlot>& slot : List<TeamSlot>(player.teams)) {
    if (slot->teamNumber != firstTeam || slot->teamIndex >= units) continue;
    const auto copy = player.teams.emplace_back(make(TeamSlot(*slot)));
    copy->UID = player.newUID();
    copy->teamNumber = ArenaCommon::ARENA_TEAM_NO;
  }
}

int32_t gradeOf(const Player& player) {
  constexpr int32_t renown[] = {50,   150,  300,  500,  800, 1200,
                                1700, 2300, 3000, 4000, 5000};  // from grade 1 on
  // Counts the thresholds that have been reached: a Renown of 49 gives grade 0, 50 gives 1, 299
  // gives 2, and 5000 or more gives 11.
  return static_cast<int32_t>(std::ranges::upper_bound(renown, player.account->Renown) - std::begin(renown));
}

// Returns the stored list itself, so what a caller appends stays in the arena record.
std::vector<int64_t>& ladderOf(Server& server) {
  std::vector<int64_t>& ladder = server.accounts.changeCommons().arena->ranking;
  if (ladder.empty()) fill(server, ladder);
  return ladder;
}

void joinArena(Server& server, int64_t player) {
  if (rankOf(server, player) == 0) ladderOf(server).push_back(player);
}

// Ranks start at 1, and 0 means not on the ladder. It reads the list directly and not through
// ladderOf(), which would call fill(), describe() and this function again while the ladder is
// still empty.
int32_t rankOf(const Server& server, int64_t player) {
  const auto& ladder = server.accounts.commons().arena->ranking;
  const auto place = std::ranges::find(ladder, player);
  return place == ladder.end() ? 0 : static_cast<int32_t>(place - ladder.begin()) + 1;
}

// Returns null for an unknown id and for a player without any complete defender.
Ptr<PvpRankInfo> describe(const Server& server, int64_t id) {
  const auto player = server.anybody(id);
  if (!player) return nullptr;
  Ptr<PvpRankInfo> info;
  for (const Ptr<TeamSlot>& slot : player->teams) {
    if (slot->teamNumber != ArenaCommon::ARENA_TEAM_NO) continue;
    const auto robot = find(player->robots, slot->robotID);
    const auto pilot = find(player->pilots, slot->pilotUID);
    // A slot whose robot or pilot is gone neither leads nor adds to the power.
    if (!robot || !pilot) continue;
    if (!info) {  // the first one leads
      const auto body = find(player->parts, robot->robotPartsBodyUID);
      info = make<PvpRankInfo>({.UID = id,
                                .nickname = player->account->nickName,
                                .leaderPilotID = pilot->pilotID,
                                .leaderRobotID = body ? body->robotPartsID : 0,
                                .rank = rankOf(server, id),
                                .PilotLv = pilot->LV,
                                .ReinNum = pilot->ReinNum,
                                .GrowType = pilot->GrowType});
    }
    info->teamPower += powerOf(server.world, *player, *robot, *pilot);
  }
  return info;
}

void sendRank(Server& server, int64_t player) {
  constexpr int64_t pointsOfOne = 10;
  // The rank travels as a point whose UID is built from the player's id: player 7 gets 70 plus
  // PvpRank, the same on every call.
  server.sendTo(player,
                PointList{.ownerUID = player,
                          .pilotInsList = {make<Point>({.UID = player * pointsOfOne + PointCommon::PvpRank,
                                                        .ID = PointCommon::PvpRank,
                                                        .OwnerUID = player,
                                                        .OwnerType = PointCommon::player,
                                                        .Value = rankOf(server, player)})}});
}

void sendArena(Session& session, const Player& player) {
  Server& server = session.server;
  // Joining comes first, so that a newcomer is sent his place at the end and not 0.
  joinArena(server, player.id());
  sendRank(server, player.id());
  BattleRecordList own;
  for (const Ptr<BattleRecordSlim>& record : server.accounts.commons().arena->records)
    if (record->ownerUID == player.id() || record->targetUID == player.id()) own.list.push_back(record);
  if (!own.list.empty()) session.send(own);
}

// Closes the day at the first call on a new one: keeps the top of the ladder for display and pays
// by rank. The new day is stored before the payments, so further calls on the same day return at
// once.
void watchArena(Server& server) {
  const int64_t day = server.accounts.commons().arena->day;
  if (isToday(server, day)) return;
  const std::vector<int64_t>& ladder = ladderOf(server);
  Arena& arena = *server.accounts.changeCommons().arena;
  arena.day = server.utcNow().toUnixSeconds();
  if (day == 0) return;  // the first one
  arena.lastRanking.clear();
  // Ranks come from the position on the ladder, and a skipped player still holds his. If the
  // second has no defenders, the third is paid for rank 3, and lastRanking ends up with fewer than
  // 30 entries.
  for (size_t i = 0; i < ladder.size(); ++i) {
    const auto shown = describe(server, ladder[i]);
    if (!shown) continue;  // whoever has no defenders cannot lose his rank, and earns nothing by it
    if (i < shownOfLastDay) arena.lastRanking.push_back(shown);
    // Those on the ladder whom accounts.find() does not return are shown but not paid.
    if (const auto player = server.accounts.find(ladder[i]))
      payRank(server, *player, NationWarCommon::PVP_Award, static_cast<int32_t>(i) + 1,
              "Rank " + std::to_string(i + 1) + " in the arena");
  }
}

}  // namespace devserver
