// Starts and ends the battles that the server knows of: quests, raids, replays. The server's answer leads
// into the scene, unless the player has logged out meanwhile.
//
//   BattleRequests::StartQuest(quest, team, helper);
#pragma once

#include "core/prelude.h"

#include <functional>

struct EventBossDS;
struct RequestEndQuest;
struct RequestStrongEnemyAction;
struct StrongEnemyData;

class BattleRequests {
 public:
  static void StartQuest(int32_t questID, int32_t teamID, int64_t helperID);  // 0: nobody helps
  static void StartPilotQuest(int32_t questID, int32_t teamID, int64_t helperID);
  static void GiveUpQuest();
  static void EndQuest(Ptr<RequestEndQuest> request);

  // A strong enemy that somebody has found, or the boss of an event.
  static void openStrongEnemy(const StrongEnemyData& enemy, int32_t teamID, int64_t FDUid);
  static void openStrongEnemy(const EventBossDS& enemy, int32_t teamID, int64_t FDUid);
  static void awaitSyncBattle();   // that somebody else asks for
  static void ReloadSyncBattle();  // after the two sides have gone different ways

  static void RequestBattleReplay_Arena();         // the caller asks for it
  static void forgetBattleReplay();                // it has been refused
  static void OnRequestReplayReply(int64_t code);  // 0: the store holds one, which is shown

  static void forgetBattles();  // at a logout

 private:
  static void begin(std::function<void()> request);
  static void sendQuestEnd(Ptr<RequestEndQuest> request);
  static void OnStartQuestReplyEvent(int64_t code);
  static void OnEndQuestReplyEvent(int64_t code);
  static void enterQuest();
  static void joinRaid(RequestStrongEnemyAction request, int32_t teamID, int64_t FDUid);
  static void OnStartSyncBattleReply();
};
