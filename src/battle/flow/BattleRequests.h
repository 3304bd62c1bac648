// Starts and ends the battles that the server knows of: quests, raids, replays. The server's answer leads
// into the scene.
#pragma once

#include "core/async/Waiting.h"
#include "net/UntilAnswered.h"

struct EventBossDS;
struct RequestEndQuest;
struct RequestStrongEnemyAction;
struct StrongEnemyData;

class BattleRequests : protected virtual Waiting {
 public:
  void StartQuest(int32_t questID, int32_t teamID, int64_t helperID);  // 0: nobody helps
  void StartPilotQuest(int32_t questID, int32_t teamID, int64_t helperID);
  void GiveUpQuest();
  void EndQuest(Ptr<RequestEndQuest> request);

  // A strong enemy that somebody has found, or the boss of an event.
  void openStrongEnemy(const StrongEnemyData& enemy, int32_t teamID, int64_t FDUid);
  void openStrongEnemy(const EventBossDS& enemy, int32_t teamID, int64_t FDUid);
  void awaitSyncBattle();   // that somebody else asks for
  void ReloadSyncBattle();  // after the two sides have gone different ways

  void RequestBattleReplay(int32_t replayID);
  void RequestBattleReplay_Arena();         // the caller asks for it himself
  void forgetBattleReplay();                // it has been refused
  void OnRequestReplayReply(int64_t code);  // 0: the store holds one, which is shown

 protected:
  void forgetQuests();

 private:
  void begin(std::function<void()> request);
  void sendQuestEnd(Ptr<RequestEndQuest> request);
  void OnStartQuestReplyEvent(int64_t code);
  void OnEndQuestReplyEvent(int64_t code);
  void enterQuest();
  void joinRaid(RequestStrongEnemyAction request, int32_t teamID, int64_t FDUid);
  void OnStartSyncBattleReply();

  UntilAnswered start, end;  // of a quest
  UntilAnswered synced;      // a battle that the server keeps
};
