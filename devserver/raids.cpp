/*
 * Runs the raids from the waking of a boss to its death or escape. wake and join create the boss
 * and the fights in the server's common data; settleRaids later finds the battles that have ended
 * and turns them into damage, points and milestone gifts, and a boss without blood is finished
 * there. watchRaids does this regularly together with expiry and the weekly rounds, and its order
 * of steps matters. Boss blood is counted in shares of wholeBoss, and HP is worked out from it
 * where damage is shown.
 */
#include "devserver/raids.h"

#include "core/enumerations.h"
#include "data/store/PointCommon.h"
#include "data/store/RaidRules.h"
#include "devserver/Guilds.h"
#include "devserver/Server.h"
#include "devserver/SyncBattle.h"
#include "devserver/company.h"
#include "devserver/friends.h"
#include "devserver/rankings.h"
#include "devserver/rewards.h"
#include "rules/MissionCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "wire/master/enemies.h"
#include "wire/master/events.h"
#include "wire/master/quests.h"

#include <algorithm>
#include <set>

namespace devserver {
namespace {

int64_t now(const Server& server) { return server.utcNow().toUnixSeconds(); }
// For reading. The raids in it are still shared objects, so code that alters one through this
// list, such as settle and finish, calls touch afterwards.
const Raids& all(const Server& server) { return *server.accounts.commons().raids; }
Raids& change(Server& server) { return *server.accounts.changeCommons().raids; }

// Null when the tables have no such boss, which credit and finish allow for.
Ptr<EventBossDS> kindOf(const Server& server, const Raid& raid) {
  return row(server.world.tables().eventBossList, &EventBossDS::ID, raid.boss->bossID);
}

std::set<int64_t> invitedTo(Server& server, const StrongEnemyData& boss) {
  // The owner is in from the start, whatever the status says about sharing.
  std::set<int64_t> invited{boss.ownerUID};
  const bool both = boss.status == RaidRules::ALIVE_SHARE_FRIEND_GUILD;
  const auto owner = server.anybody(boss.ownerUID);
  if (owner && (both || boss.status == RaidRules::ALIVE_SHARE_FRIEND))
    for (const int64_t id : friendsOf(*owner)) invited.insert(id);
  if (both || boss.status == RaidRules::ALIVE_SHARE_GUILD)
    if (const auto guild = guildOf(server, boss.ownerUID))
      for (const auto& member : membersOf(*guild)) invited.insert(member->acctID);
  return invited;
}

std::set<int64_t> audienceOf(Server& server, const Raid& raid) {
  std::set<int64_t> audience = invitedTo(server, *raid.boss);
  // Fighters are added by themselves, because the status stops naming friends or guild once the
  // boss is over, and they must still hear of it.
  for (const auto& fight : raid.fights) audience.insert(fight->acctID);
  return audience;
}

}  // namespace

bool isOpen(const Server& server, int32_t chapterID) {
  const auto chapter = row(server.world.tables().eventChapterList, &EventChapterDS::ID, chapterID);
  // Both ends are included, and an unknown chapter counts as closed.
  return chapter && chapter->battleStartTime <= now(server) && now(server) <= chapter->battleEndTime;
}

bool isOver(const StrongEnemyData& boss) {
  return boss.status == RaidRules::DEAD_KILLED || boss.status == RaidRules::DEAD_EXPIRED;
}

Ptr<Raid> lastOf(const Server& server, int64_t owner, int32_t bossID) {
  Ptr<Raid> last;
  // New raids are appended, so the last match is the latest. Raids past their obsoleteTime do not
  // count, which is why levels start from 1 again in a new round.
  for (const auto& raid : all(server).raids)
    if (raid->boss->ownerUID == owner && raid->boss->bossID == bossID &&
        raid->boss->obsoleteTime >= now(server))
      last = raid;
  return last;
}

Ptr<StrongEnemyBattleInfo> fightOf(const Raid& raid, int64_t player) {
  return row(raid.fights, &StrongEnemyBattleInfo::acctID, player);
}

bool isInvited(Server& server, const Raid& raid, int64_t player) {
  // A ShareMask other than 0 lets in everybody; otherwise it takes the owner, a fighter or
  // somebody it is shared with.
  return raid.boss->ShareMask != 0 || audienceOf(server, raid).contains(player);
}

// --- what players see ---

void showBoss(Server& server, const Raid& raid) {
  for (const int64_t player : audienceOf(server, raid))
    server.sendTo(player, StrongEnemyDataList{.addStrongEnemyList = {raid.boss}});
}

void showFight(Server& server, const Ptr<StrongEnemyBattleInfo>& fight) {
  server.sendTo(fight->acctID, StrongEnemyBattleInfoList{.addBattleList = {fight}});
}

StrongEnemyMVPRankList rankingOf(const Raid& raid) { return {.addList = raid.ranking}; }

void bringRaids(Session& session) {
  Server& server = session.server;
  const int64_t player = session.player().id();
  StrongEnemyDataList bosses;
  StrongEnemyBattleInfoList fights;
  StrongEnemyMVPRankList ranks;
  for (const auto& raid : all(server).raids) {
    const auto fight = fightOf(*raid, player);
    // Of his own bosses of one kind only the latest is shown, even when it is over. Older ones
    // come along only if he fought them or they are still alive.
    const bool isHis = raid->boss->ownerUID == player && lastOf(server, player, raid->boss->bossID) == raid;
    const bool isInvitation = !isOver(*raid->boss) && invitedTo(server, *raid->boss).contains(player);
    if (!fight && !isHis && !isInvitation) continue;
    bosses.addStrongEnemyList.push_back(raid->boss);
    // Fights and ranks go only to those who joined; somebody merely invited gets the boss alone.
    if (!fight) continue;
    fights.addBattleList.push_back(fight);
    for (const auto& rank : raid->ranking) ranks.addList.push_back(rank);
  }
  StrongEnemyBattleReportList reports;
  for (const auto& report : all(server).reports)
    if (report->acctID == player) reports.addReportList.push_back(report);
  // Sent even without points, as an empty list under his name.
  PointList points{.ownerUID = player};
  if (const auto own = row(all(server).points, &Point::OwnerUID, player)) points.pilotInsList.push_back(own);
  session.send(points);
  session.send(fights);
  session.send(ranks);
  session.send(reports);
  session.send(bosses);  // last: with them a client knows that it has all
}

// --- bosses come and go ---

int32_t levelOfNext(const Server& server, int64_t owner, const EventBossDS& kind) {
  const Ptr<Raid> last = lastOf(server, owner, kind.ID);
  if (!last) return 1;
  // A killed boss of level 4 is followed by level 5 if its kind has levels. One that escaped, or
  // is still alive, is followed by level 4 again.
  const bool grows = last->boss->status == RaidRules::DEAD_KILLED && StrongEnemyCommon::hasLevels(kind);
  return last->boss->bossLv + (grows ? 1 : 0);
}

// Needs the chapter and the enemy of this kind in the tables, as both rows are read without a
// check.
Ptr<Raid> wake(Server& server, const Player& owner, const EventBossDS& kind) {
  const DSStuff& tables = server.world.tables();
  const auto chapter = row(tables.eventChapterList, &EventChapterDS::ID, kind.eventID);
  const auto enemy = row(tables.EnemyDSDataList, &EnemyDSData::ID, kind.NPCID);
  // Read before the new raid is added, because lastOf would then find the new one.
  const Ptr<Raid> last = lastOf(server, owner.id(), kind.ID);
  const int32_t level = levelOfNext(server, owner.id(), kind);
  Raids& raids = change(server);
  // bossBlood starts as the full share, while maxBossBlood is in HP: with HP 1000 and HPUP 200,
  // level 3 has 1000 + 200 * 2 = 1400. timeUp is in minutes. obsoleteTime is the end of the
  // chapter, so the raid lapses with its round.
  const auto boss = make<StrongEnemyData>({.UID = ++raids.lastUID,
                                           .ownerUID = owner.id(),
                                           .ownerName = owner.account->nickName,
                                           .bossID = kind.ID,
                                           .bossLv = level,
                                           .incarnation = last ? last->boss->incarnation + 1 : 1,
                                           .bossBlood = wholeBoss,
                                           .status = RaidRules::ALIVE_NOT_SHARE,
                                           .createTime = now(server),
                                           .expiredTime = now(server) + kind.timeUp * 60,
                                           .obsoleteTime = chapter->endTime,
                                           .maxBossBlood = enemy->HP + enemy->HPUP * (level - 1)});
  // The client drops the former boss of this kind by its UID; the new one is not sent here, so
  // that is left to the caller.
  if (last) server.sendTo(owner.id(), StrongEnemyDataList{.deleteStrongEnemyList = {last->boss->UID}});
  const Ptr<Raid> raid = raids.raids.emplace_back(make<Raid>({.boss = boss}));
  // Comes after the new raid is in the list: only then is the former one no longer the latest and
  // free to go.
  forgetOldRaids(server);
  return raid;
}

// Joining again overwrites the old fight in place. Its UID and the pointers to it stay, while
// blood, status, points and prize mark start over. What he has done so far is kept in his rank.
Ptr<StrongEnemyBattleInfo> join(Server& server, Raid& raid, const Player& player) {
  StrongEnemyData& boss = *raid.boss;
  Ptr<StrongEnemyBattleInfo> fight = fightOf(raid, player.id());
  // Only the first joining counts him and gives him a rank. credit and hurt rely on that rank
  // being there for each fighter.
  if (!fight) {
    ++boss.peopleCount;
    // The UID is enough here, since the assignment below fills in the rest and carries the UID
    // over.
    fight = raid.fights.emplace_back(make<StrongEnemyBattleInfo>({.UID = ++change(server).lastUID}));
    raid.ranking.push_back(make<StrongEnemyMVPRank>({.AcctName = player.account->nickName,
                                                     .AcctLv = player.account->LV,
                                                     .StrongEnemyUID = boss.UID,
                                                     .bossLv = boss.bossLv,
                                                     .incarnation = boss.incarnation,
                                                     .AcctID = player.id()}));
  }
  *fight = {.UID = fight->UID,
            .acctID = player.id(),
            .strongEnemyUID = boss.UID,
            .bossLv = boss.bossLv,
            .incarnation = boss.incarnation,
            .initalBlood = boss.bossBlood,
            .endBlood = boss.bossBlood,
            .battleStatus = RaidRules::BATTLE_ONGOING,
            .bossStatus = boss.status,
            .createTime = now(server),
            .obsoleteTime = boss.obsoleteTime,
            .ownerName = boss.ownerName,
            .bossID = boss.bossID,
            .peopleCount = boss.peopleCount,
            .ownerAcctID = boss.ownerUID,
            .acctName = player.account->nickName,
            .acctLV = player.account->LV,
            .SEMaxBlood = boss.maxBossBlood,
            .RankRef = row(raid.ranking, &StrongEnemyMVPRank::AcctID, player.id())->RankRef};
  return fight;
}

void forgetOldRaids(Server& server) {
  const auto isWanted = [&](const Ptr<Raid>& raid) {
    // Past this time nothing keeps a raid, not even an unread prize.
    if (raid->boss->obsoleteTime < now(server)) return false;
    // Until then a raid stays while its boss lives, while it is the latest of its kind for its
    // owner, as levelOfNext needs it, or while a fighter with an account has not read his result.
    return !isOver(*raid->boss) || lastOf(server, raid->boss->ownerUID, raid->boss->bossID) == raid ||
           std::ranges::any_of(raid->fights, [&](const auto& fight) {
             return fight->prizeTaken == RaidRules::RESULT_NOT_READ && server.accounts.find(fight->acctID);
           });
  };
  // The list is replaced as a whole, so this must not be called from within a loop over the raids.
  // It is written only when something was dropped.
  List<Raid> kept;
  for (const auto& raid : all(server).raids)
    if (isWanted(raid)) kept.push_back(raid);
  if (kept.size() != all(server).raids.size()) change(server).raids = kept;
}

namespace {

// What a player gets when he passes milestones on the way from one value to another.
void payMilestones(Server& server, int64_t player, int32_t condition, int64_t before, int64_t after) {
  constexpr int32_t raids = 18;
  // The world's people have no account here and get no gifts.
  const Ptr<Player> account = server.accounts.find(player);
  if (!account) return;
  // The lower end is excluded and the upper one included: going from 90 to 200 pays the milestones
  // at 100 and 200, and going on from 200 does not pay 200 again.
  for (const auto& reward : server.world.tables().eventRewardList)
    if (reward->EventID == raids && reward->CondType == condition && before < reward->CondValue &&
        reward->CondValue <= after)
      sendGift(server, *account, "A raid's milestone",
               {make<GiftData>({.giftType = reward->RewardType,
                                .giftIDList = {reward->RewardID},
                                .giftCountList = {reward->RewardValue}})});
}

void gainPoints(Server& server, int64_t player, int64_t gain) {
  constexpr int32_t forPoints = 1;
  Raids& raids = change(server);
  // The row is made with the first gain, so a player without one has no points in this round.
  Ptr<Point> points = row(raids.points, &Point::OwnerUID, player);
  if (!points)
    points = raids.points.emplace_back(make<Point>({.UID = ++raids.lastUID,
                                                    .ID = PointCommon::StrongEnemy,
                                                    .OwnerUID = player,
                                                    .OwnerType = PointCommon::player}));
  points->Value += gain;
  server.sendTo(player, PointList{.ownerUID = player, .pilotInsList = {points}});
  // The value before is worked back from the sum, so it has to be the same gain that was just
  // added.
  payMilestones(server, player, forPoints, points->Value - gain, points->Value);
}

int64_t hpOf(const StrongEnemyData& boss, int32_t share) {
  // Widened to 64 bits before multiplying. It rounds down: a share of 5000 of 15 HP is 7.
  return int64_t{share} * boss.maxBossBlood / wholeBoss;
}

// Sets what this fight brought and adds it to the fighter's totals, without touching the boss's
// blood. That lets settle use it alone for a boss that is already dead.
Ptr<StrongEnemyMVPRank> credit(Server& server, Raid& raid, StrongEnemyBattleInfo& fight, int32_t share,
                               int64_t damage) {
  const auto kind = kindOf(server, raid);
  // An unknown kind is worth nothing; otherwise each level above the first adds upPoint.
  const int64_t worth = kind ? kind->startPoint + kind->upPoint * (raid.boss->bossLv - 1) : 0;
  fight.bloodReduced = share;
  // Rounds up, so the smallest share of a boss that is worth something earns a point: (100 * 1 +
  // 9999) / 10,000 is 1, while a share of 0 gives 0.
  fight.pointGains = (worth * share + wholeBoss - 1) / wholeBoss;
  const auto rank = row(raid.ranking, &StrongEnemyMVPRank::AcctID, fight.acctID);
  rank->TotalDamage += damage;
  rank->TotalPointGain += fight.pointGains;
  if (fight.pointGains > 0) gainPoints(server, fight.acctID, fight.pointGains);
  return rank;
}

}  // namespace

void hurt(Server& server, Raid& raid, StrongEnemyBattleInfo& fight, int32_t share) {
  StrongEnemyData& boss = *raid.boss;
  const int32_t before = boss.bossBlood;
  // Never below 0. With 300 left, a share of 500 takes 300, and only these are credited.
  boss.bossBlood = fight.endBlood = std::max(0, before - share);
  // All of them together make the whole boss.
  const int64_t damage = hpOf(boss, before) - hpOf(boss, boss.bossBlood);
  // The damage is a difference of two rounded amounts, so nothing is lost between fights: 15 HP
  // taken in two halves give 15 - 7 = 8 and 7 - 0 = 7.
  const auto rank = credit(server, raid, fight, before - boss.bossBlood, damage);
  // RankRef moves only here. Damage credited after the boss's death raises the total but not this.
  rank->RankRef = fight.RankRef = rank->TotalDamage;
}

namespace {

void finish(Server& server, Raid& raid, int32_t status) {
  // Taken before the status changes, because the old status still tells with whom the boss was
  // shared.
  const auto audience = audienceOf(server, raid);
  raid.boss->status = status;
  // Each fight carries its own copy of the boss's status and count of people, so all are brought
  // up to date before anybody is told.
  for (const auto& fight : raid.fights) {
    fight->bossStatus = status;
    fight->peopleCount = raid.boss->peopleCount;
    fight->finishTime = now(server);
  }
  server.accounts.touch();
  for (const int64_t player : audience) {
    server.sendTo(player, rankingOf(raid));
    server.sendTo(player, StrongEnemyDataList{.addStrongEnemyList = {raid.boss}});
    if (const auto fight = fightOf(raid, player)) showFight(server, fight);
  }
  const auto kind = kindOf(server, raid);
  // Only a kill counts for the owner. From bossLv - 1 to bossLv, just the milestone of this very
  // level is passed.
  if (status == RaidRules::DEAD_KILLED && kind && StrongEnemyCommon::hasLevels(*kind))
    payMilestones(server, raid.boss->ownerUID, kind->bossType, raid.boss->bossLv - 1, raid.boss->bossLv);
}

// What a battle took from its boss, as a share of the whole: all that it began with when it fell there.
int32_t shareOf(const Server& server, BattleResult& battle, const StrongEnemyBattleInfo& fight) {
  // The battle must contain a unit of the boss type; the result is used unchecked.
  const auto boss = std::ranges::find(battle.unitList, static_cast<int32_t>(Common::UnitType::EnemyBoss),
                                      [](const auto& unit) { return unit->enemyType; });
  const int32_t left = SyncBattle(server.world.tables(), battle).hpOf((*boss)->battleUnitID);
  if (left <= 0) return fight.initalBlood;
  // Measured from the HP it had when this battle began, as others may have hurt it before.
  const int64_t lost = (*boss)->robotStartHP - left;
  // With 600 HP at the start, 350 left and 1000 at most, 250 * 10,000 / 1000 gives 2500. The cap
  // of one below initalBlood keeps a boss that survived the battle from counting as fallen by it.
  return static_cast<int32_t>(
      std::min<int64_t>(lost * wholeBoss / (*boss)->robotMaxHP, fight.initalBlood - 1));
}

void settle(Server& server, Raid& raid, const Ptr<StrongEnemyBattleInfo>& fight) {
  const Ptr<BattleResult> battle = server.battles.find(fight->battleRecordUID);
  // 0 means still running, so the fight stays ongoing and is looked at again next time.
  if (battle && battle->battleResult == 0) return;
  // A battle that can no longer be found ends the fight without any damage.
  fight->battleStatus = !battle                     ? RaidRules::BATTLE_TERMINATE
                        : battle->battleResult == 1 ? RaidRules::BATTLE_WIN
                                                    : RaidRules::BATTLE_LOSE;
  fight->finishTime = now(server);
  const int32_t share = battle ? shareOf(server, *battle, *fight) : 0;
  // Blood is taken only from a living boss. If it was killed meanwhile the fighter still gets his
  // points, but if it escaped he gets none.
  if (!isOver(*raid.boss))
    hurt(server, raid, *fight, share);
  else if (raid.boss->status == RaidRules::DEAD_KILLED)  // while he fought; who is the MVP was settled then
    credit(server, raid, *fight, share, hpOf(*raid.boss, share));
  server.accounts.touch();
  // finish shows fight and boss itself, hence the return before the two calls below.
  if (!isOver(*raid.boss) && raid.boss->bossBlood == 0) return finish(server, raid, RaidRules::DEAD_KILLED);
  showFight(server, fight);
  showBoss(server, raid);
}

}  // namespace

void settleRaids(Server& server) {
  // Fights are settled in the order of joining, not of ending. Where several battles ended since
  // the last call, the later ones in the list find only the blood that the earlier ones left.
  for (const auto& raid : all(server).raids)
    for (const auto& fight : raid->fights)
      if (fight->battleStatus == RaidRules::BATTLE_ONGOING) settle(server, *raid, fight);
}

namespace {

// A battle that nobody ends has lasted its time.
void endOldBattles(Server& server) {
  for (const auto& raid : all(server).raids)
    for (const auto& fight : raid->fights) {
      if (fight->battleStatus != RaidRules::BATTLE_ONGOING) continue;
      const auto running = server.battles.running(fight->acctID);
      if (!running || running->end >= now(server)) continue;
      // settle treats every result but 0 and 1 as lost, yet it still counts the damage done so
      // far.
      running->battle->battleResult = 2;
      server.battles.touch();
    }
}

constexpr int64_t hour = 60 * 60, day = 24 * hour, week = 7 * day;

// The first one begins with the server's first day, so that a new server always has its raids open.
void beginRound(Server& server) {
  // Must come before the points are emptied, as the ranks are made from them. Round 0 means that
  // there was none yet.
  if (all(server).round != 0) payRaidRanks(server);
  Raids& raids = change(server);
  // Cut down to the start of the UTC day: 100,000 becomes 86,400. After a long pause a round thus
  // starts on the present day, not at a multiple of weeks from the last.
  raids.round = now(server) / day * day;
  raids.points = {};
  raids.reports = {};
  // Raids of the former round are past their obsoleteTime by now and go.
  forgetOldRaids(server);
}

// Whatever makes quests cheaper comes with the end of a round.
void setTimes(Server& server, int64_t begin) {
  server.world.change([=](DSStuff& tables) {
    for (const auto& chapter : tables.eventChapterList) {
      chapter->startTime = chapter->battleStartTime = begin;
      // Fighting stops two hours before the week is over, and the chapter ends a second before the
      // next round can begin.
      chapter->battleEndTime = begin + week - 2 * hour;
      chapter->endTime = begin + week - 1;
    }
    for (const auto& chapter : tables.questChapterDSList) {
      // Chapters without an event type keep their times; the others are open for the last two days
      // of the round.
      if (chapter->EVType == MissionCommon::NONE) continue;
      chapter->EVTimeStart = begin + week - 2 * day;
      chapter->EVTimeEnd = begin + week - 1;
    }
  });
}

void keepRounds(Server& server) {
  if (now(server) >= all(server).round + week) beginRound(server);
  // One chapter that differs is enough, since setTimes sets all of them. This catches a round just
  // begun as well as tables that do not carry its times.
  for (const auto& chapter : server.world.tables().eventChapterList)
    if (chapter->startTime != all(server).round) return setTimes(server, all(server).round);
}

}  // namespace

void watchRaids(Server& server) {
  // The order counts. Battles that ran out are ended first so that the next step takes their
  // damage; damage comes before expiry so that a boss without blood is killed and does not escape;
  // and the round changes only after these points are in.
  endOldBattles(server);
  settleRaids(server);
  for (const auto& raid : all(server).raids)
    if (!isOver(*raid->boss) && raid->boss->expiredTime < now(server))
      finish(server, *raid, RaidRules::DEAD_EXPIRED);
  keepRounds(server);
  company::raid(server);
}

}  // namespace devserver
