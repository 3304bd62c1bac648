// What players do about raids: wake bosses, attack them, share them, and read how it ended.
#include "wire/battle/raids.h"

#include "data/store/RaidRules.h"
#include "devserver/LineUp.h"
#include "devserver/Server.h"
#include "devserver/SyncBattle.h"
#include "devserver/expeditions.h"
#include "devserver/raids.h"
#include "devserver/refill.h"
#include "devserver/rewards.h"
#include "rules/StrongEnemyCommon.h"
#include "wire/master/battles.h"
#include "wire/master/events.h"
#include "wire/master/quests.h"

#include <algorithm>
#include <functional>

namespace devserver {
namespace {

using Rules = RaidRules;
using Search = Rules::SearchStrongEnemyResultEnum;
using Hit = Rules::HitStrongEnemyResultEnum;
using Share = Rules::ShareStrongEnemyResultEnum;
using Read = Rules::ReadStrongsEnemyRecordEnum;

// The client shows the text, whatever the code.
constexpr int32_t noSuchTeam = 102, notEnough = 104;

// The result enums differ by action but the message carries a plain number, so one template serves
// them all, and the bare 0 that begin() sends as well.
template <class Result>
void reply(Session& session, Result result, std::string_view key) {
  session.send(ResponseStrongEnemy{.result = static_cast<int32_t>(result)}, key);
}

int64_t now(const Session& session) { return session.server.utcNow().toUnixSeconds(); }
// The live list and not a copy: whoever walks it must not add or remove raids on the way.
const List<Raid>& raids(const Session& session) { return session.server.accounts.commons().raids->raids; }

// Null when the table has no such boss. Callers test for it, since the ID comes from a request or
// from a stored raid.
Ptr<EventBossDS> kindOf(const Session& session, int32_t bossID) {
  return row(session.server.world.tables().eventBossList, &EventBossDS::ID, bossID);
}

// Null for an unknown UID, which the judges below turn into an answer for the player.
Ptr<Raid> raidOf(const Session& session, int64_t boss) {
  for (const auto& raid : raids(session))
    if (raid->boss->UID == boss) return raid;
  return {};
}

// Of the same event: whoever has a result to read does that first.
bool hasUnread(const Session& session, int64_t player, int32_t chapter) {
  // A raid counts when it is over, the player fought in it, he has not read how it ended, and its
  // boss belongs to this event. A boss without a row in the table holds nobody up.
  return std::ranges::any_of(raids(session), [&](const Ptr<Raid>& raid) {
    const auto fight = isOver(*raid->boss) ? fightOf(*raid, player) : nullptr;
    const auto kind = kindOf(session, raid->boss->bossID);
    return fight && fight->prizeTaken == Rules::RESULT_NOT_READ && kind && kind->eventID == chapter;
  });
}

// --- battles ---

struct Sortie {
  // The blood is a share on the scale of wholeBoss, not hit points. addEnemies() turns it into
  // those.
  int32_t team, blood;  // the boss enters with so much of it
  Ptr<BattleResult> battle;
};

// Enemies fight at the level of the boss, which enters with what is left of it.
class Attack {
 public:
  // Refuses by throwing, so an Attack that exists has at least one unit of the player. The battle
  // of the boss and its encounter must be in the tables, as their rows are dereferenced untested,
  // and EnemyAndBGID must begin with a number or std::stoi throws.
  Attack(Session& session, const Player& player, const RequestStrongEnemyAction& request,
         const EventBossDS& kind)
      : session_(session),
        player_(player),
        request_(request),
        kind_(kind),
        detail_(*row(tables().battleDetailDSList, &BattleDetailDS::ID, kind.battleID)),
        encounter_(
            *row(session.server.world.battles().encounters, &Encounter::ID, std::stoi(detail_.EnemyAndBGID))),
        lineUp_(session.server, player) {
    // For waking and hitting, the status of the request is the number of the team. share() reads
    // the same field as the new status of the boss.
    if (dutyOf(session.server, player, request.status) != NationWarCommon::WarInUseStatus::None)
      throw Refusal{noSuchTeam, "This team is away."};
    // A slot stands on the place that its teamIndex names. An index beyond the places of the
    // encounter throws instead of reading past the end.
    for (const auto& slot : player.teams)
      if (slot->teamNumber == request.status)
        lineUp_.addRobot(*slot, *encounter_.places.at(static_cast<size_t>(slot->teamIndex)));
    if (lineUp_.units.empty()) throw Refusal{noSuchTeam, "Nobody in this team can fight."};
  }

  // Call it once for each Attack: helper and enemies are added to the same line-up, so a second
  // call would add them twice. The player's own units are in it already, from the constructor.
  Sortie against(int32_t level, int32_t blood) {
    addHelper();
    addEnemies(level, blood);
    const auto battle = make<BattleResult>(
        {.unitList = lineUp_.units,
         .battle_map_ID = detail_.ID,
         .battleBg = backgroundOf(*row(session_.server.world.battles().maps, &BattleMap::ID, encounter_.map)),
         .MaxRound = detail_.MaxRound,
         .BGM = detail_.BGM,
         .team1AcctID = player_.id()});
    beginFirstTurn(*battle);
    return {request_.status, blood, battle};
  }

 private:
  const DSStuff& tables() const { return session_.server.world.tables(); }

  // The helper gets the fifth place, index 4. An encounter with four places or fewer is fought
  // without one, whomever the request names.
  void addHelper() {
    constexpr size_t hisPlace = 4;
    if (encounter_.places.size() > hisPlace)
      lineUp_.addHelper(session_.server.anybody(request_.friendAcctID), *encounter_.places[hisPlace]);
  }

  // Adds those who are there in the first turn and puts the boss that was asked for in the place
  // kept for one.
  void addEnemies(int32_t level, int32_t blood) {
    constexpr auto bossKind = static_cast<int32_t>(Common::UnitType::EnemyBoss);
    constexpr int32_t bossGroup = 5;
    // A copy, because the levels are overwritten below and the row is shared by every battle that
    // uses it. Pilots, robots and weapons of group 5 all get the level of the boss.
    RewardLvDSData levels = *row(tables().RewardLvDSList, &RewardLvDSData::ID, detail_.RewardAndLVID);
    levels.groupPilotLv05 = levels.groupRobotLv05 = levels.groupWeaponLV05 = level;
    for (const auto& place : encounter_.enemies) {
      // Enemies with a later turn are left out altogether; nothing here adds them afterwards.
      if (place->turn > 1) continue;
      EnemyPlace enemy = *place;
      // The encounter only says where a boss stands. Which one it is comes from the event's row,
      // and its group is set to the one whose levels were changed above.
      if (enemy.kind == bossKind) {
        enemy.enemyID = kind_.NPCID;
        enemy.group = bossGroup;
      }
      lineUp_.addEnemy(enemy, levels);
      // Relies on addEnemy() having put the new unit at the end of the list.
      BattleUnitData& unit = *lineUp_.units.back();
      // With half of wholeBoss left, a boss of 50000 points starts at 25000. The product is taken
      // in 64 bits, as it may not fit in 32. The division rounds down, so a boss of 300 points
      // with a thousandth left would start at 0; the lower bound of 1 keeps it standing.
      if (enemy.kind == bossKind)
        unit.robotStartHP = static_cast<int32_t>(
            std::max<int64_t>(1, static_cast<int64_t>(unit.robotMaxHP) * blood / wholeBoss));
    }
  }

  // Mostly references, so an Attack must not outlive the request it was made for. search() and
  // hit() use it as a temporary and keep only the Sortie.
  Session& session_;
  const Player& player_;
  const RequestStrongEnemyAction& request_;
  const EventBossDS& kind_;
  // Must stay above encounter_: members are initialised in the order of their declaration, and the
  // encounter is looked up through this row.
  const BattleDetailDS& detail_;
  const Encounter& encounter_;
  LineUp lineUp_;
};

// Nothing is taken until the referee has the battle. Then `pay` takes what it costs and returns the raid, or
// tells the player why he is too late and returns null.
void begin(Session& session, const Sortie& sortie, std::string_view key,
           std::function<Ptr<Raid>(Session&, Player&)> pay) {
  const auto ask = [&](auto told) { session.server.referee.goOn(sortie.battle, nullptr, std::move(told)); };
  // Runs after the request has been left, so it copies what it needs and takes session and player
  // anew. The key is only a view and must point to text that lasts, as the constants of the
  // callers do.
  session.answerLater(ask, [=, pay = std::move(pay)](Session& later) {
    Server& server = later.server;
    Player& player = later.changePlayer();
    // The last point at which the attack can fail. If pay refuses by throwing or returns null, no
    // battle is stored and nobody joins the raid.
    const Ptr<Raid> raid = pay(later, player);
    if (!raid) return;
    const StoredBattle& stored = server.battles.add(*sortie.battle, now(later));
    settleRaids(server);  // the player's former battle is over with this one
    const auto fight = join(server, *raid, player);
    fight->team = sortie.team;
    fight->initalBlood = sortie.blood;  // others may have hurt the boss since
    // Ties the fight to the stored battle, whose UID exists only once it has been added.
    fight->battleRecordUID = stored.battle->BattleServerResultUID;
    showBoss(server, *raid);
    showFight(server, fight);
    later.sendAccount();
    reply(later, 0, key);
    later.send(startOf(stored));
  });
}

// --- waking a boss ---

bool isUnlocked(const Session& session, int64_t player, const EventBossDS& kind) {
  // A boss without a key enemy is open to everybody.
  if (kind.keyEnemy == 0) return true;
  const Ptr<Raid> key = lastOf(session.server, player, kind.keyEnemy);
  // With a keyEnemyLevel of 5, a last key boss of level 5 that still lives gives 5 > 5 and keeps
  // this one locked. Once it is over, 6 > 5 unlocks it. A key boss of level 6 is enough even while
  // it lives. Who never had the key boss stays locked out.
  return key && key->boss->bossLv + (isOver(*key->boss) ? 1 : 0) > kind.keyEnemyLevel;
}

// The first test that fails decides the answer. The null test must stay in front, as the others
// read the row.
Search judge(const Session& session, int64_t player, const Ptr<EventBossDS>& kind) {
  if (!kind) return Search::No_Such_StrongEnemy;
  if (!isOpen(session.server, kind->eventID)) return Search::NotStrongEnemyActiveTime;
  for (const auto& raid : raids(session)) {
    const auto other = kindOf(session, raid->boss->bossID);
    // A player has one living boss of his own in each event. Bosses of others, and his own of
    // another event, do not stop him.
    if (raid->boss->ownerUID == player && !isOver(*raid->boss) && other && other->eventID == kind->eventID)
      return Search::BossStillAlive;
  }
  if (hasUnread(session, player, kind->eventID)) return Search::Unread_report_Exist;
  return isUnlocked(session, player, *kind) ? Search::Success : Search::No_PreBoss;
}

// Judges first, then builds the battle, and leaves the payment and the raid itself to the function
// given to begin(). Until the referee has answered, no raid exists.
void search(Session& session, const Player& player, const RequestStrongEnemyAction& request) {
  constexpr std::string_view key = "CB_SearchForNewStrongEnemy";
  const auto kind = kindOf(session, request.bossID);
  const Search result = judge(session, player.id(), kind);
  if (result != Search::Success) return reply(session, result, key);
  const Sortie sortie = Attack(session, player, request, *kind)
                            .against(levelOfNext(session.server, player.id(), *kind), wholeBoss);
  // Holds the row by a shared pointer of its own, since it runs after search() has returned.
  begin(session, sortie, key, [kind](Session& later, Player& payer) {
    const auto keys = row(payer.items, &ItemInstance::ItemID, kind->KeyItemID);
    // Keys are counted before action points are spent, so a player with 2 of 3 keys keeps both his
    // keys and his points. A count of 0 means that the boss needs none, and then the missing item
    // does not matter.
    if (kind->keyItemCount > 0 && (!keys || keys->Count < kind->keyItemCount))
      throw Refusal{notEnough, "You need more key items for this boss."};
    spendAP(payer, kind->costAP, later.server.utcNow());
    Changes changes;
    if (kind->keyItemCount > 0) take(payer, changes, kind->KeyItemID, kind->keyItemCount);
    changes.send(later);
    return wake(later.server, payer, *kind);
  });
}

// --- attacking one ---

constexpr std::string_view hitKey = "CB_HitStrongEnemy";

// Looks at all raids, whatever their event: a player fights one raid battle at a time.
bool isFighting(const Session& session, int64_t player) {
  return std::ranges::any_of(raids(session), [=](const Ptr<Raid>& raid) {
    const auto fight = fightOf(*raid, player);
    return fight && fight->battleStatus == Rules::BATTLE_ONGOING;
  });
}

// The order matters: null pointers are sorted out first, and the player hears of the first
// obstacle only. Who is not invited gets the same answer as for a boss that does not exist.
Hit judge(Session& session, int64_t player, const Ptr<Raid>& raid, const Ptr<EventBossDS>& kind) {
  if (!raid || !kind || !isInvited(session.server, *raid, player)) return Hit::No_Such_StrongEnemy;
  if (!isOpen(session.server, kind->eventID)) return Hit::NotStrongEnemyActiveTime;
  if (isOver(*raid->boss)) return Hit::StrongEnemyDead;
  if (hasUnread(session, player, kind->eventID)) return Hit::Unread_Report_Exist;
  if (isFighting(session, player)) return Hit::Battle_Still_Ongoing;
  // The limit holds for newcomers only. With maxPlayer 10 and 10 people in the raid, each of them
  // may attack again, but an eleventh is turned away.
  if (!fightOf(*raid, player) && raid->boss->peopleCount >= kind->maxPlayer)
    return Hit::Exceed_Max_Player_Count;
  return Hit::Success;
}

// Null when he is told that it cannot be.
Ptr<Raid> findTarget(Session& session, int64_t player, int64_t boss) {
  // Settling comes before judging, so that the verdict rests on the raids as they stand now.
  settleRaids(session.server);
  const Ptr<Raid> raid = raidOf(session, boss);
  // Without a raid there is no kind either, and judge() answers for both.
  const Hit result = judge(session, player, raid, raid ? kindOf(session, raid->boss->bossID) : nullptr);
  if (result == Hit::Success) return raid;
  reply(session, result, hitKey);
  return nullptr;
}

// The target is looked up twice: here, before a battle is made for nothing, and again when the
// referee has answered. Here bossOrBattleUID is the UID of the boss; in readResult() it is that of
// a fight.
void hit(Session& session, const Player& player, const RequestStrongEnemyAction& request) {
  const Ptr<Raid> raid = findTarget(session, player.id(), request.bossOrBattleUID);
  if (!raid) return;
  const auto kind = kindOf(session, raid->boss->bossID);
  const Sortie sortie =
      Attack(session, player, request, *kind).against(raid->boss->bossLv, raid->boss->bossBlood);
  begin(session, sortie, hitKey, [=](Session& later, Player& payer) {
    const Ptr<Raid> target = findTarget(later, payer.id(), raid->boss->UID);  // others may have felled it
    // findTarget() has already told him why, so null only has to make begin() stop.
    if (!target) return target;
    // Brings the points up to the present before they are compared with the cost.
    refill(payer, later.server.utcNow());
    if (payer.account->BP < kind->costBP) throw Refusal{notEnough, "Not enough battle points."};
    payer.account->BP -= kind->costBP;
    return target;
  });
}

// --- sharing ---

Share judge(const Session& session, int64_t player, const Ptr<Raid>& raid, int32_t status) {
  // Null for an unknown raid as well as for a boss without a row, so one test covers both.
  const auto kind = raid ? kindOf(session, raid->boss->bossID) : nullptr;
  if (!kind) return Share::No_Such_StrongEnemy;
  if (raid->boss->ownerUID != player) return Share::Not_Your_StrongEnemy;
  if (!isOpen(session.server, kind->eventID)) return Share::NotStrongEnemyActiveTime;
  if (isOver(*raid->boss)) return Share::ALREADY_DEAD;
  // A boss is shared once. Either a changed status or a mask that is set shows that it has been.
  if (raid->boss->status != Rules::ALIVE_NOT_SHARE || raid->boss->ShareMask != 0)
    return Share::ALREADY_SHARED;
  // The number goes straight from the request into the status of the boss, so it has to lie within
  // the range of sharing states.
  const bool canBe = StrongEnemyCommon::hasLevels(*kind) && status >= Rules::ALIVE_SHARE_FRIEND &&
                     status <= Rules::ALIVE_SHARE_FRIEND_GUILD;
  return canBe ? Share::Success : Share::Invalid_Share_Status;
}

void share(Session& session, const Player& player, const RequestStrongEnemyAction& request) {
  const Ptr<Raid> raid = raidOf(session, request.bossOrBattleUID);
  const Share result = judge(session, player.id(), raid, request.status);
  if (result == Share::Success) {
    raid->boss->status = request.status;
    // A mask other than 0 is what makes showWorld() list the boss for other players.
    raid->boss->ShareMask = request.shareMask;
    // Each fight keeps its own copy of the status, and report() reads that one, so the copies have
    // to follow the boss.
    for (const auto& fight : raid->fights) fight->bossStatus = request.status;
    showBoss(session.server, *raid);
  }
  reply(session, result, "CB_ShareStrongEnemy");
}

// --- results ---

struct Prize {
  int32_t type, id, count, chance;  // in percent
};

// The owner has two prizes and a helper three, and the best fighter gets one more chance in either
// role. The owner's first prize is entered with 100 percent instead of a chance from the row.
std::vector<Prize> prizesOf(const EventBossDS& k, bool isOwner, bool isMVP) {
  constexpr int32_t always = 100;
  std::vector<Prize> prizes;
  if (isOwner)
    prizes = {{k.ownerReward01Type, k.ownerReward01ID, k.ownerReward01Count, always},
              {k.ownerReward02Type, k.ownerReward02ID, k.ownerReward02Count, k.ownerReward02Chance}};
  else
    prizes = {{k.helperReward01Type, k.helperReward01ID, k.helperReward01Count, k.helperReward01Chance},
              {k.helperReward02Type, k.helperReward02ID, k.helperReward02Count, k.helperReward02Chance},
              {k.helperReward03Type, k.helperReward03ID, k.helperReward03Count, k.helperReward03Chance}};
  if (isMVP) prizes.push_back({k.MVPReward01Type, k.MVPReward01ID, k.MVPReward01Count, k.MVPReward01Rate});
  return prizes;
}

// The account with the highest RankRef; among equals, the first in the ranking. The ranking must
// not be empty, since the result of the search is dereferenced.
int64_t mvpOf(const Raid& raid) {
  return (*std::ranges::max_element(raid.ranking, {}, [](const auto& rank) { return rank->RankRef; }))
      ->AcctID;
}

// Only a boss that was killed leaves something.
ResponseStrongEnemyPrize award(Session& session, Player& player, const Raid& raid, Changes& changes) {
  ResponseStrongEnemyPrize reply;
  const auto kind = kindOf(session, raid.boss->bossID);
  if (!kind || raid.boss->status != Rules::DEAD_KILLED) return reply;
  for (const Prize& prize : prizesOf(*kind, raid.boss->ownerUID == player.id(), mvpOf(raid) == player.id())) {
    // Type 0 marks a prize that the row does not have. Each of the others is rolled for on its
    // own: with a chance of 30, a roll of 29 wins and a roll of 30 does not.
    if (prize.type == 0 || session.server.luck.range(0, 100) >= prize.chance) continue;
    give(
        player, changes,
        {.dropItemID = prize.id, .dropItemType = static_cast<int16_t>(prize.type), .dropCount = prize.count});
    // The three lists run in parallel: the same index in each describes one prize. Only prizes
    // that were won get in.
    reply.giftTypeList.push_back(prize.type);
    reply.giftIDList.push_back(prize.id);
    reply.countList.push_back(prize.count);
  }
  return reply;
}

// The raid may be null only if the fight is. It is not touched before the fight has been tested,
// and readResult() sets both together. A report can still be read in the very second of its
// obsoleteTime.
Read judge(const Session& session, int64_t player, const Ptr<StrongEnemyBattleInfo>& fight,
           const Raid* raid) {
  if (!fight) return Read::No_Such_Report;
  if (fight->acctID != player) return Read::Not_Your_Report;
  if (!isOver(*raid->boss)) return Read::Boss_Still_Alive;
  if (fight->prizeTaken != Rules::RESULT_NOT_READ) return Read::Report_Already_Read;
  return fight->obsoleteTime < now(session) ? Read::Report_Obsolete : Read::Success;
}

void report(Session& session, const Player& player, const StrongEnemyBattleInfo& fight) {
  // Copies what it needs out of the fight, so the report does not depend on the raid. Its
  // battleResult is true when the boss ran out of time and false when it was killed.
  const auto report = make<StrongEnemyBattleReport>({.UID = fight.UID,
                                                     .acctID = player.id(),
                                                     .bossID = fight.bossID,
                                                     .bossLv = fight.bossLv,
                                                     .ownerName = fight.ownerName,
                                                     .ownerAcctID = fight.ownerAcctID,
                                                     .battleResult = fight.bossStatus == Rules::DEAD_EXPIRED,
                                                     .peopleCount = fight.peopleCount,
                                                     .finishTime = fight.finishTime});
  session.server.accounts.changeCommons().raids->reports.push_back(report);
  session.send(StrongEnemyBattleReportList{.addReportList = {report}});
}

void readResult(Session& session, Player& player, const RequestStrongEnemyAction& request) {
  constexpr std::string_view key = "CB_ReadStrongEnemyFinalResult";
  Ptr<Raid> raid;
  Ptr<StrongEnemyBattleInfo> fight;
  // Here the UID is that of a fight. The raid around it is kept too, because status, ranking and
  // owner are found there.
  for (const auto& each : raids(session))
    if (const auto found = find(each->fights, request.bossOrBattleUID)) raid = each, fight = found;
  const Read result = judge(session, player.id(), fight, raid.get());
  // A refusal goes out in the prize message too, not through reply(), which sends another type.
  if (result != Read::Success)
    return session.send(ResponseStrongEnemyPrize{.result = static_cast<int32_t>(result)}, key);
  // Marked before anything is given, so a second request ends at Report_Already_Read. It also
  // lifts the block that hasUnread() puts on new battles of this event.
  fight->prizeTaken = Rules::RESULT_READ_AND_PRIZE_TAKEN;
  Changes changes;
  const ResponseStrongEnemyPrize prize = award(session, player, *raid, changes);
  session.send(rankingOf(*raid));
  showFight(session.server, fight);
  report(session, player, *fight);
  changes.send(session);
  session.send(prize, key);
  // Last, when ranking, fight and report have been sent and the raid is no longer needed.
  forgetOldRaids(session.server);
}

// --- lists ---

void showWorld(Session& session) {
  // Lists living bosses that were shared with a mask, except the player's own.
  ResponseStrongEnemyList reply;
  for (const auto& raid : raids(session))
    if (raid->boss->ShareMask != 0 && !isOver(*raid->boss) && raid->boss->ownerUID != session.player().id())
      reply.SEList.push_back(raid->boss);
  session.send(reply, "CB_StrongEnemyList");
}

// All raid requests come in one message, and the action decides what its other fields mean.
void act(Session& session, Player& player, const RequestStrongEnemyAction& request) {
  switch (request.action) {
    case Rules::SearchNewStrongEnemy:
      return search(session, player, request);
    case Rules::HitStrongEnemy:
      return hit(session, player, request);
    case Rules::ShareStrongEnemy:
      return share(session, player, request);
    case Rules::ReadStrongEnemyResult:
      return readResult(session, player, request);
    case Rules::RequestForFullStrongEnemyList:
      return bringRaids(session);
    case Rules::RequestWorldSharedStrongEnemy:
      return showWorld(session);
    default:
      throw Refusal{notEnough, "There is no such action."};
  }
}

}  // namespace

// Waking, hitting and reading take or give something, so the whole message is wrapped in once()
// against being carried out twice.
Answers raidAnswers() { return {once(on(act))}; }

}  // namespace devserver
