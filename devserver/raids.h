// Raids as the answers and the time change them. Whatever is changed here, everybody whom it concerns hears
// of: the owner of the boss, all who fight it, and friends or guild once it is shared with them.
//
// Raids go in rounds of a week. In its last hours nobody fights any more; then ranks earn their prizes, and
// points and bosses begin anew.
#pragma once

#include "devserver/Player.h"
#include "devserver/commons/Raids.h"

struct EventBossDS;

namespace devserver {

class Server;
class Session;

constexpr int32_t wholeBoss = 10'000;  // what a boss's blood is counted in

bool isOpen(const Server& server, int32_t chapterID);                   // its bosses can be fought now
bool isOver(const StrongEnemyData& boss);                               // killed or escaped
Ptr<Raid> lastOf(const Server& server, int64_t owner, int32_t bossID);  // the latest of that kind, or null
Ptr<StrongEnemyBattleInfo> fightOf(const Raid& raid, int64_t player);   // null when he has not joined
bool isInvited(Server& server, const Raid& raid, int64_t player);

// The level of the boss that he would wake.
int32_t levelOfNext(const Server& server, int64_t owner, const EventBossDS& kind);
Ptr<Raid> wake(Server& server, const Player& owner, const EventBossDS& kind);
// His fight against it, begun anew when there was one before.
Ptr<StrongEnemyBattleInfo> join(Server& server, Raid& raid, const Player& player);
// Takes a share of the boss off what is left by now, and gives points for it.
void hurt(Server& server, Raid& raid, StrongEnemyBattleInfo& fight, int32_t share);
void showBoss(Server& server, const Raid& raid);
void showFight(Server& server, const Ptr<StrongEnemyBattleInfo>& fight);
StrongEnemyMVPRankList rankingOf(const Raid& raid);
void forgetOldRaids(Server& server);

void bringRaids(Session& session);  // with a player's assets

// Takes the damage of all battles that are over by now.
void settleRaids(Server& server);
// The same, and bosses escape, rounds end, and the world's people wake and fight some of their own accord.
void watchRaids(Server& server);

}  // namespace devserver
