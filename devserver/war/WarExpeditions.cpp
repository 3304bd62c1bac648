/*
 * Sends a player's team away for a series of battles, fights them when they are due, and pays the
 * prize in the end. The row in the player's list carries all of the state: its finish time moves
 * on with each battle, the pending count falls, and the finish mark closes it. A caller judges
 * first, then starts; fightOn and watch work off what is due, one battle after the other through
 * the referee. The row goes when the expedition is called back or its prize is taken, and until
 * then it blocks another start of the same expedition.
 */
#include "devserver/war/WarExpeditions.h"

#include "devserver/Duel.h"
#include "devserver/Guilds.h"
#include "devserver/expeditions.h"
#include "devserver/rewards.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "rules/ArenaCommon.h"
#include "wire/master/expeditions.h"

#include <algorithm>

namespace devserver {
namespace {

using Rules = NationWarCommon;

constexpr int32_t percent = 100;

// Null for an unknown expedition, which callers must check unless isDue or judge has done so
// before.
Ptr<WarExpedition> rowOf(const Server& server, int64_t id) {
  return row(server.world.tables().warExpeditionList, &WarExpedition::ID, static_cast<int32_t>(id));
}

// A place counts only if both its robot and its pilot are still there.
int32_t unitsOf(const Player& player, int32_t team) {
  return static_cast<int32_t>(std::ranges::count_if(player.teams, [&](const Ptr<TeamSlot>& place) {
    return place->teamNumber == team && find(player.robots, place->robotID) &&
           find(player.pilots, place->pilotUID);
  }));
}

// Somebody of the other nation, as strong as he.
Ptr<Player> opponentOf(const Server& server, const Player& player, int32_t country) {
  Ptr<Player> nearest;
  const auto distance = [&](const Ptr<Player>& person) {
    return std::abs(person->account->LV - player.account->LV);
  };
  // Whoever comes first among equally near ones stays, and the result is null if nobody fits.
  for (const Ptr<Player>& person : server.world.people())
    if (server.war.campaign.nationOf(person->id()) != country &&
        (!nearest || distance(person) < distance(nearest)))
      nearest = person;
  return nearest;
}

// Whoever holds the zone behind the front defends it there.
const Text& nameOf(const Server& server, const WarExpedition& row, int32_t country) {
  const Wars& wars = *server.accounts.commons().wars;
  const auto& own = country == Rules::PKU ? wars.lands->PKULandList : wars.lands->USHLandList;
  // If the zone behind the front is among the lands of the player's own nation, the battle bears
  // the name for defence, otherwise the one for attack.
  const bool defends = std::ranges::find(own, server.war.campaign.back()) != own.end();
  return country == Rules::PKU ? defends ? row.PKUDefName : row.PKUAtkName
         : defends             ? row.USHDefName
                               : row.USHAtkName;
}

// A player now and then, otherwise whoever guards the place. Null when nobody of the team can fight.
Ptr<BattleResult> battleOf(Server& server, const Player& player, const ExpeditionData& expedition,
                           const WarExpedition& row, BattleRecordSlim& record) {
  constexpr int32_t drone = 1, scout = 2, gunner = 3, ofExpedition = 2;
  static const std::vector<int32_t> easy{drone, scout}, hard{scout, gunner};
  Duel duel(server);
  // Leaves before the record is filled, so it is of use only together with a battle.
  if (!duel.enter(player, expedition.teamslotNumber)) return nullptr;
  record = {.BattleName = nameOf(server, row, expedition.country),
            .ownerUID = player.id(),
            .type = ofExpedition,
            .ownerNickName = player.account->nickName,
            .ownerRank = static_cast<int32_t>(player.account->WarRatings)};
  // The guild's help lowers the chance of meeting a player: with a rate of 30 and help of 10, a
  // draw from 0 to 99 must be below 20.
  const bool meetsPlayer = server.luck.range(0, percent) <
                           row.PVPRate - guildHelp(server, player.id(), GuildProtocol::WAR_PVE_CHANCE_UP);
  const auto opponent = meetsPlayer ? opponentOf(server, player, expedition.country) : nullptr;
  // If there is no opponent, or none of his arena team can enter, the garrison steps in and the
  // record names no target.
  if (opponent && duel.enter(*opponent, ArenaCommon::ARENA_TEAM_NO)) {
    record.targetUID = opponent->id();
    record.targetNickName = opponent->account->nickName;
    record.targetRank = static_cast<int32_t>(opponent->account->WarRatings);
  } else {
    duel.enterGarrison(row.difficulty > 1 ? hard : easy);
  }
  return duel.battle();
}

// Experience is spent in steps of 50: with 40 there and 70 gained, 110 give two grades and leave
// 10. At grade 13 nothing more is spent and the rest piles up.
void raiseGrade(AccountData& account, int32_t experience) {
  constexpr int32_t ofGrade = 50, highest = 13;
  account.WarratingEXP += experience;
  for (; account.WarratingEXP >= ofGrade && account.WarRatings < highest; account.WarratingEXP -= ofGrade)
    ++account.WarRatings;
}

// Whatever was not won counts as lost, even battles that were never fought because the expedition
// ended early. Of five battles with two losses allowed, three must be won.
bool hasWon(const ExpeditionData& expedition, const WarExpedition& row) {
  return row.battleTimes - expedition.winCount <= row.maxBattleLossTimes;
}

}  // namespace

WarExpeditions::WarExpeditions(Session& session, Player& player)
    : server_(session.server), session_(session), player_(player) {}

// The first reason that applies is the one that is given, so the order of the checks decides what
// the client hears.
WarExpeditions::Start WarExpeditions::judge(int64_t expedition, int32_t team) const {
  using Away = Rules::WarInUseStatus;
  constexpr int32_t firstTeam = 1, lastTeam = 4;
  if (server_.war.campaign.stage != Campaign::Stage::WarPeriod) return Start::Not_War_Stage;
  if (server_.war.campaign.nationOf(player_.id()) == 0) return Start::Not_Warrior;
  if (team < firstTeam || team > lastTeam || unitsOf(player_, team) == 0) return Start::Invalid_TeamSlot;
  if (!Rules::canDoThisExpedition(rowOf(server_, expedition))) return Start::Invalid_Expedition;
  // A team can do one thing at a time, be it in a stronghold or elsewhere.
  const Away away = dutyOf(server_, player_, team);
  if (away != Away::None)
    return away == Away::StrongHold ? Start::Team_In_Stronghold : Start::Team_Invalid_Number;
  // An expedition that has ended still counts here until its prize is taken.
  const bool runs =
      row(player_.warExpeditions, &ExpeditionData::expeditionID, static_cast<int32_t>(expedition)) != nullptr;
  return runs ? Start::Max_Expedition_Count : Start::Success;
}

// Three units at 150 percent cost 3 * 500 * 150 / 100 = 2250, and with 10 percent saved by the
// guild 2025. Both divisions round down. An unknown expedition costs 0.
int32_t WarExpeditions::costOf(int64_t expedition, int32_t team) const {
  constexpr int32_t ofUnit = 500;
  const auto row = rowOf(server_, expedition);
  if (!row) return 0;
  const int64_t saved = guildHelp(server_, player_.id(), GuildProtocol::WAR_EXPEDITION_CONSUME_DOWN);
  const int32_t cost = unitsOf(player_, team) * ofUnit * row->costPercent / percent;
  return static_cast<int32_t>(cost * (percent - saved) / percent);
}

// Neither judges nor charges. The id must be one that judge has accepted, as its row is used
// without a check.
void WarExpeditions::start(int64_t expedition, int32_t team) {
  const auto row = rowOf(server_, expedition);
  const int64_t now = server_.utcNow().toUnixSeconds();
  // The finish time starts at now and stands for the end of the last battle, not of the whole.
  // With ten minutes a battle, the first is due after ten and the second after twenty.
  const auto begun = player_.warExpeditions.emplace_back(
      make<ExpeditionData>({.UID = player_.newUID(),
                            .acctID = player_.id(),
                            .country = server_.war.campaign.nationOf(player_.id()),
                            .expeditionType = row->expeditType,
                            .expeditionID = row->ID,
                            .pendingPVPCount = row->battleTimes,
                            .teamslotNumber = team,
                            .finishTime = now,
                            .createTime = now}));
  session_.send(ExpeditionDataList{{begun}});
}

// The client, too, which may have missed the end: then its team would stay away.
void WarExpeditions::forget(int64_t uid) { session_.send(ExpeditionDataList{{}, {uid}}); }

WarExpeditions::CallBack WarExpeditions::callBack(int64_t uid) {
  const auto running = find(player_.warExpeditions, uid);
  // The client may still show an expedition that is gone here, so it is told to drop it even
  // though the call fails.
  if (!running) forget(uid);
  // One that has ended can no longer be called back; it waits for its prize.
  if (!running || running->finish != 0) return CallBack::No_Such_Pending_Expedition;
  erase(player_.warExpeditions, running);
  forget(uid);
  return CallBack::Success;
}

namespace {

constexpr int64_t minute = 60;

void endFight(Server& server, const Player& player, const Ptr<ExpeditionData>& running, bool isWon) {
  const auto row = rowOf(server, running->expeditionID);
  // Moves on by the planned length and not to the present time, so that battles missed in the
  // meantime are all due and are made up for one after the other.
  running->finishTime += row->fulfillTime * minute;
  running->winCount += isWon;
  --running->pendingPVPCount;
  // Counts the battle just fought, so both numbers must be up to date by now. Of five with one
  // loss allowed, three pending and none won give 5 - 3 - 0 = 2 losses, which is too many: the
  // rest is dropped and the expedition ends.
  const int32_t lost = row->battleTimes - running->pendingPVPCount - running->winCount;
  if (lost > row->maxBattleLossTimes) running->pendingPVPCount = 0;
  if (running->pendingPVPCount == 0) running->finish = 1;
  server.accounts.touch();
  server.sendTo(player.id(), ExpeditionDataList{{running}});
}

// Without a row in the tables it is never due, which lets fightOut and endFight use the row
// unchecked.
bool isDue(const Server& server, const ExpeditionData& running) {
  const auto row = rowOf(server, running.expeditionID);
  return row && running.finish == 0 &&
         running.finishTime + row->fulfillTime * minute <= server.utcNow().toUnixSeconds();
}

// One battle after the other. It may have been called back while the referee decides.
void fightOut(Server& server, const Ptr<Player>& player, const Ptr<ExpeditionData>& running) {
  // The loop itself goes round only for battles that nobody of the team can fight. Each counts as
  // lost and moves the time and the pending count on, so it comes to an end.
  while (isDue(server, *running)) {
    auto record = std::make_shared<BattleRecordSlim>();
    const auto battle = battleOf(server, *player, *running, *rowOf(server, running->expeditionID), *record);
    if (!battle) {
      endFight(server, *player, running, false);
      continue;
    }
    // Keeps fightOn from starting the same battle again while the referee has it.
    player->fighting.insert(running->UID);
    // The copies hold the player, the expedition, the battle and its record until the answer
    // comes, whatever happens to the list in between.
    return server.referee.playOut(battle, [=, &server](const Refusal* whyNot) {
      player->fighting.erase(running->UID);
      // Called back in the meantime: the battle is neither kept nor counted.
      if (!find(player->warExpeditions, running->UID)) return;
      if (whyNot) {  // it is tried again, but not at once
        // Puts off this battle and those after it by a minute. Nothing goes on from here; the next
        // fightOn tries again.
        running->finishTime += minute;
        return;
      }
      keepBattle(server, *battle, *record);
      endFight(server, *player, running, battle->battleResult == 1);
      // Goes on with the next battle if that is due already.
      fightOut(server, player, running);
    });
  }
}

}  // namespace

void WarExpeditions::fightOn(Server& server, const Player& player) {
  // The shared pointer of the account is needed, since the referee may answer after this call has
  // returned.
  const Ptr<Player> owner = server.accounts.find(player.id());
  // Goes through a copy, because the list itself can change while battles are fought.
  for (const Ptr<ExpeditionData>& running : List<ExpeditionData>(owner->warExpeditions))
    if (!owner->fighting.contains(running->UID)) fightOut(server, owner, running);
}

// Looks after those who are playing. For others the due battles add up until fightOn is called for
// them.
void WarExpeditions::watch(Server& server) {
  for (const auto& session : server.playing())
    if (!session->player().warExpeditions.empty()) fightOn(server, session->player());
}

// The client counts back from the new values, so they go first.
WarExpeditions::Prize WarExpeditions::takePrize(int64_t uid) {
  const auto ended = find(player_.warExpeditions, uid);
  const auto row = ended ? rowOf(server_, ended->expeditionID) : nullptr;
  if (!ended) forget(uid);
  // An expedition that still runs pays nothing and stays in the list.
  if (!row || ended->finish == 0) return Prize::Not_Valid_Expedition;
  Changes changes;
  const ResponseWarExpeditionResult result = pay(*ended, *row, changes);
  ended->warReportRead = 1;
  session_.send(ExpeditionDataList{{ended}});
  changes.send(session_);
  // A lost expedition moves nothing in the war.
  if (result.bWin) server_.war.campaign.scoreBehind(player_.id(), result.VPAdd, result.enemyVPDeduct);
  count(session_, player_, warExpeditionsMade);
  session_.send(result);
  // Erased once all is paid, so that a second request finds nothing and no prize is paid twice.
  erase(player_.warExpeditions, ended);
  return Prize::Success;
}

// Whoever has lost has only learnt from it.
ResponseWarExpeditionResult WarExpeditions::pay(const ExpeditionData& ended, const WarExpedition& row,
                                                Changes& changes) {
  ResponseWarExpeditionResult result{.expeditionUID = ended.UID,
                                     .expeditionID = row.ID,
                                     .bWin = hasWon(ended, row),
                                     .accountExpAdd = train(player_, changes, row.playerExp),
                                     .pilotExpAdd = row.pilotExp};
  // The two lists run in parallel: each gain belongs to the pilot at the same place.
  for (const auto& [pilot, gain] :
       trainTeam(server_.world, player_, changes, ended.teamslotNumber, row.pilotExp)) {
    result.pilotUIDList.push_back(pilot);
    result.pilotExpGainList.push_back(gain);
  }
  // Up to here winner and loser get the same; the loser's other amounts stay at their defaults.
  if (!result.bWin) return result;

  // The nation is the one for which the team set out, as kept in its row.
  const bool isPKU = ended.country == Rules::PKU;
  // Help of 10 percent makes a share of 110, so 205 in cash become 225, rounded down. It raises
  // cash and the special reward, but not the points.
  const int64_t share = percent + guildHelp(server_, player_.id(), GuildProtocol::WAR_EXPEDITION_REWARD_UP);
  const auto raised = [&](int32_t amount) { return static_cast<int32_t>(amount * share / percent); };
  result.cashAdd = raised(row.basicMoney);
  result.VPAdd = row.ourVPoint;
  result.enemyVPDeduct = row.enemyVPoint;
  result.contriPtsAdd = row.ourVPoint;
  result.warratingExpAdd = row.ourVPoint;
  raiseGrade(*player_.account, result.warratingExpAdd);
  result.rewardType = isPKU ? row.PKURewardType : row.USHRewardType;
  result.rewardID = isPKU ? row.PKURewardID : row.USHRewardID;
  result.rewardValue = raised(isPKU ? row.PKURewardValue : row.USHRewardValue);
  // The special reward is named in the result in either case, but given below only if this draw
  // succeeds: a rate of 25 wins with 0 to 24 out of 0 to 99.
  result.bSpecialAward = server_.luck.range(0, percent) < (isPKU ? row.PKURewardRate : row.USHRewardRate);
  give(player_, changes, {.dropItemType = GiftRelatedStaticFunc::Cash, .dropCount = result.cashAdd});
  if (result.bSpecialAward)
    give(player_, changes,
         {.dropItemID = result.rewardID,
          .dropItemType = static_cast<int16_t>(result.rewardType),
          .dropCount = result.rewardValue});
  return result;
}

}  // namespace devserver
