/*
 * Settles one fight for a stronghold and passes on how it ended. There are two ways to an outcome:
 * `draw` decides by level, remaining blood and luck, while `battle` sets up a duel whose result is
 * then handed to `take`. Both ways fill `attackerWins`, `attackerLeft` and `defenderLeft`, so
 * `winner`, `loser` and `report` mean something only after one of them has run. `take` also files
 * the battle through `keep` and `keepBattle`, which tell both sides.
 */
#include "devserver/war/WarFight.h"

#include "devserver/Duel.h"
#include "devserver/Server.h"
#include "devserver/war/WarGround.h"
#include "rules/ArenaCommon.h"

namespace devserver {
namespace {

// The world's people have but one team, which they send several times.
int32_t numberOf(const WarTeam& team) {
  return team.isPlayers() ? team.row->teamslot : ArenaCommon::ARENA_TEAM_NO;
}

// Gives 0 for a garrison, an unknown account, or a team whose first place has no pilot that the
// player owns.
int32_t leadingPilotOf(const Server& server, const WarTeam& team) {
  const auto player = team ? server.anybody(team.who->info->acctID) : nullptr;
  if (!player) return 0;
  for (const Ptr<TeamSlot>& slot : player->teams)
    if (slot->teamNumber == numberOf(team) && slot->teamIndex == 0)
      if (const auto pilot = find(player->pilots, slot->pilotUID)) return pilot->pilotID;
  return 0;
}

// A team at level 10 with 100 blood has (20 + 10) * (50 + 100) = 4500. The fixed 50 leaves a team
// without blood a third of its full strength. A garrison equals a level 0 team at full blood: 20 *
// 150 = 3000.
float strengthOf(const WarTeam& team) {
  constexpr float garrison = 3000, practice = 20;
  return team ? (practice + static_cast<float>(team.who->info->lv)) * static_cast<float>(50 + team.row->blood)
              : garrison;
}

}  // namespace

void WarFight::draw(engine::Random& luck, float help) {
  const float ours = strengthOf(attacker), theirs = strengthOf(defender);
  // With 4500 against 3000 the threshold is 0.6, and a `help` of 0.1 lifts it to 0.7.
  attackerWins = luck.value() < ours / (ours + theirs) + help;
  const auto left = [&](const WarTeam& team, bool hasWon) {
    const int32_t before = team ? team.row->blood : 100;
    // A winner keeps at least 1 percent, so it is never wiped out by its own victory; a loser can
    // drop to 0. A garrison starts from 100.
    return hasWon ? std::max(1, before - luck.range(5, 20)) : std::max(0, before - luck.range(25, 60));
  };
  attackerLeft = left(attacker, attackerWins);
  defenderLeft = left(defender, !attackerWins);
}

// Changes nothing in this fight: the outcome reaches it only when the result is given to `take`.
Ptr<BattleResult> WarFight::battle(Server& server, const WarGround& ground) const {
  constexpr int32_t scout = 2, gunner = 3, bruiser = 4, tower = 7, officer = 8;
  // The stronghold's kind is the index, so it has to be 0, 1 or 2.
  static const std::vector<int32_t> garrisons[] = {// by the kind of stronghold
                                                   {bruiser, gunner, scout},
                                                   {officer, gunner, scout},
                                                   {gunner, scout, tower}};
  Duel duel(server);
  const auto enter = [&](const WarTeam& team) {
    if (team)
      duel.enter(*server.anybody(team.who->info->acctID), numberOf(team), team.row->blood);
    else
      duel.enterGarrison(garrisons[ground.at(area)->kind]);
  };
  // The attacker enters first, matching `take`, which reads Team1 as the attacker and a result of
  // 1 as his victory.
  enter(attacker);
  enter(defender);
  return duel.battle();
}

void WarFight::take(Server& server, const WarGround& ground, const BattleResult& battle) {
  const auto left = [&](Common::UnitType team) { return strengthLeft(server.world.tables(), battle, team); };
  attackerWins = battle.battleResult == 1;
  attackerLeft = left(Common::UnitType::Team1);
  // Units of a garrison count as Enemy, not as Team2, so the side to add up depends on who
  // defended.
  defenderLeft = left(defender ? Common::UnitType::Team2 : Common::UnitType::Enemy);
  // Each call files the battle, so a result should be taken once.
  keep(server, ground, battle);
}

void WarFight::keep(Server& server, const WarGround& ground, const BattleResult& battle) const {
  constexpr int32_t forStronghold = 3;
  BattleRecordSlim record{.BattleName = ground.nameOf(area),
                          .ownerUID = attacker.who->info->acctID,
                          .type = forStronghold,
                          .ownerNickName = attacker.who->info->name,
                          .ownerRank = attacker.who->info->warrating};
  // Against a garrison there is no warrior to read from, and the target fields keep their
  // defaults.
  if (defender) {
    record.targetUID = defender.who->info->acctID;
    record.targetNickName = defender.who->info->name;
    record.targetRank = defender.who->info->warrating;
  }
  keepBattle(server, battle, std::move(record));
}

void keepBattle(Server& server, const BattleResult& battle, BattleRecordSlim record) {
  constexpr size_t most = 20;
  Wars& wars = *server.accounts.changeCommons().wars;
  List<BattleRecordSlim>& records = wars.records;
  // The battle is stored first because the record carries the UID it gets there, by which it is
  // found again.
  record.UID = server.battles.add(battle, wars.time).battle->BattleServerResultUID;
  record.create_time = wars.time;
  record.result = battle.battleResult;
  const auto added = records.emplace_back(make(std::move(record)));
  for (const int64_t side : {added->ownerUID, added->targetUID})
    server.sendTo(side, BattleRecordList{{added}});
  if (records.size() <= most) return;
  // With the 21st record the oldest goes. Its battle is forgotten before the record is erased,
  // since the UID is read from that record.
  server.battles.forget(records.front()->UID);
  records.erase(records.begin());
}

// Leaves out the remaining blood, which differs by side; `WarNews::report` fills it in for each
// reader.
StrongholdSingleBattleReport WarFight::report(const Server& server) const {
  const StrongholdPlayerInfo nobody{.name = "Garrison"};
  const StrongholdPlayerInfo& ours = *attacker.who->info;
  const StrongholdPlayerInfo& theirs = defender ? *defender.who->info : nobody;
  return {.areaID = area,
          .attackerName = ours.name,
          .attackerPilotIndex = leadingPilotOf(server, attacker),
          .attackerLV = ours.lv,
          .attackerCountry = ours.country,
          .defenderName = theirs.name,
          .defenderPilotIndex = leadingPilotOf(server, defender),
          .defenderLV = theirs.lv,
          .defenderCountry = theirs.country,
          .bIsDefenderNPC = !defender,
          .bAttackerWinner = attackerWins,
          .defenderWarrating = theirs.warrating,
          .attackerWinningStreak = ours.winningStreak,
          .defenderWinningStreak = theirs.winningStreak};
}

}  // namespace devserver
