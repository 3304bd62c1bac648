/*
 * Routes the messages about quests, replays, battles run by the server, helpers and arena ranks.
 * Where a message both changes the store and has subscribers, the store is changed first, so that
 * they find the new state; only BattleResult does it the other way round. Other messages just
 * raise an event or just fill the store.
 */
#include "core/Debug.h"
#include "data/routes/route.h"
#include "data/routes/routes.h"
#include "data/store/BeforeQuestEnd.h"
#include "data/store/PvpRankReplies.h"
#include "wire/battle/arena.h"
#include "wire/battle/battle.h"
#include "wire/battle/raids.h"
#include "wire/battle/replays.h"
#include "wire/battle/syncBattle.h"
#include "wire/player/friends.h"
#include "wire/player/quests.h"

void addQuestRoutes() {
  route("ResponseStartQuest", [](const Ptr<ResponseStartQuest>& r) {
    DataManager::instance()->UpdateQuestData(r);
    // Raised with 2 for the start, where the end below uses 3.
    NetworkManager::questProgressEvent(r->quest_ID, r->questType, 2);
    NetworkManager::StartQuestHandle(0);
  });
  route("ResponseEndQuest", [](const Ptr<ResponseEndQuest>& r) {
    // Without this stop a repeated answer would update the result and announce the end twice.
    if (!BeforeQuestEnd::takeAnswer()) return;  // the same once more
    DataManager::instance()->UpdateResultData(r);
    // Without a history record no progress is raised, but the end is still announced.
    if (r->questHistroy) NetworkManager::questProgressEvent(r->questHistroy->questID, r->questType, 3);
    NetworkManager::EndQuestHandle(0);
  });
  route("BattleResult", [](const Ptr<BattleResult>& r) {
    NetworkManager::ReplayBattleHandle(0);  // subscribers still see the replay before this one
    DataManager::instance()->UpdateBattleResult(r);
    DataManager::instance()->UpdateReplayData(r);
  });

  // A battle that the server runs: a new one, or one found running at login.
  for (const char* key : {"ResponseStartSyncBattle", "CB_LoginSyncBattle"})
    route(key, [](const Ptr<ResponseStartSyncBattle>& r) {
      Debug::LogError("CBResponseStartSyncBattle");
      Debug::Log("CBResponseStartSyncBattle response = ResponseStartSyncBattle");
      DataManager::instance()->UpdateSyncBattleData(r->battleEndExpiredTime, r->totalBattleTime, r->result);
      NetworkManager::StartSyncBattleHandle();
    });
  route("ResponseReadyCommand", [](const Ptr<ResponseReadyCommand>& r) {
    // A missing subscriber is only logged; the event is raised all the same.
    if (NetworkManager::readyCommandReplyEvent.empty())
      Debug::LogError("no SyncBattleMain when ResponseReadyCommand");
    NetworkManager::readyCommandReplyEvent(r);
  });
  // This route and the next only raise an event; the store is left alone.
  route("ResponseSyncBattleSendCommand",
        [](const Ptr<ResponseSyncBattleSendCommand>& r) { NetworkManager::syncBattleCommandReplyEvent(r); });
  route("ResponseBattleDLog", [](const Ptr<ResponseBattleDLog>& r) { NetworkManager::battleLogEvent(r); });
  store("FinalBattleStateInfo", &DataManager::UpdateFinalBattleStateInfo);

  // The main menu shows it and clears it.
  route("HelpingFriendGainReport", [](const Ptr<HelpingFriendGainReport>& r) {
    Debug::Log("receive HelpingFriendGainReport: fd:", r->helpingFriendCount,
               ",nfd:", r->helpingStrangerCount, ",gp:", r->totalFriendsPointGain);
    // Keeps the record itself, so a newer report replaces one that has not been shown yet.
    DataManager::instance()->_HelpingFriendGainReport = r;
  });
  route("CB_SyncHelperLeaderRobotList", [](const Ptr<FriendLeaderRobotSync>& r) {
    DataManager::instance()->UpdateHelperList(r->fdLeaderRobotList);
  });

  route("ResponsePvpRankInfoList", [](const Ptr<ResponsePvpRankInfoList>& r) {
    // The same list goes to takeIn first and then to the subscribers.
    PvpRankReplies::takeIn(r->ranklist);
    NetworkManager::RequestPvpRankInfoReplyHandle(r->ranklist);
  });
  reply("ResponsePvpFightResult", &NetworkManager::RequestPvpFightResultHandle);
}
