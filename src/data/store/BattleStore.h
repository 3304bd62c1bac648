// What passes between the quest screens, the battle and the result screens: the quest about to be fought, its
// result, a replay, the running synchronous battle, and the records of battles and quests already fought.
#pragma once

#include "data/store/Live.h"

struct BattleRecordList;
struct BattleRecordSlim;
struct BattleResult;
struct FinalBattleStateInfo;
struct HelpingFriendGainReport;
struct QuestHistory;
struct ResponseEndQuest;
struct ResponseStartQuest;
class BattleResultInfo;
template <class K, class T>
class PageFilleSaver;

class BattleStore {
 public:
  Ptr<ResponseStartQuest> battleData() const { return _tempQuestData; }
  void UpdateQuestData(Ptr<ResponseStartQuest> src);
  static inline Event<> questDataReadyEvent;  // not for null

  // The summary of the quest just fought, made from the reply that ends it. A reply without a history row
  // clears it and raises nothing.
  Ptr<BattleResultInfo> resultData() const { return _tempResultData; }
  void UpdateResultData(Ptr<ResponseEndQuest> src);
  static inline Event<> resultDataReadyEvent;

  Ptr<BattleResult> replayData() const { return _tempBattleReplayData; }
  void UpdateReplayData(Ptr<BattleResult> src);
  static inline Event<> replayDataReadyEvent;  // not for null

  Ptr<BattleResult> syncBattleData() const { return _tempSyncBattleData; }
  int64_t syncBattleGameTime() const { return _tempSyncBattleGameTime; }
  int64_t syncBattleExpiredTime() const { return _tempSyncBattleExpiredTime; }
  void UpdateSyncBattleData(int64_t expiredTime, int64_t gameTime, Ptr<BattleResult> src);

  void UpdateFinalBattleStateInfo(Ptr<FinalBattleStateInfo> FBSI);
  static inline Event<> FinalBattleStateInfoEvent;

  // One row for each quest played.
  Rows<QuestHistory> GetQuestHistoryList() const { return _questHistoryList; }
  void UpdateQuestHistoryList(int64_t ownerUID, const List<QuestHistory>& rows,
                              const std::vector<int64_t>& deleted = {});
  static inline Event<> questHistoryListUdatedEvent;
  void UpdateQuestHistory(Ptr<QuestHistory> history);  // raises nothing

  // Summaries of the battles that can be replayed, and the battles themselves, on the device by their UID.
  Rows<BattleRecordSlim> GetBattleRecordSlimList() const { return _BattleRecordList; }
  void UpdateBattleRecordList(Ptr<BattleRecordList> push);
  static inline Event<> BattleListUpdateEvent;
  Ptr<PageFilleSaver<int64_t, BattleResult>> GetBattleResult() const { return _BattleResultSaves; }
  void UpdateBattleResult(Ptr<BattleResult> bs);

  // What the player earned as a helper, until the main menu has shown it.
  Ptr<HelpingFriendGainReport> _HelpingFriendGainReport;

  // The player gave up a synchronous battle at login.
  bool LoginGiveUpSynBattle = false;

 protected:
  BattleStore();

 private:
  Ptr<ResponseStartQuest> _tempQuestData;
  Ptr<BattleResultInfo> _tempResultData;
  Ptr<BattleResult> _tempBattleReplayData;
  Ptr<BattleResult> _tempSyncBattleData;
  int64_t _tempSyncBattleGameTime = 0, _tempSyncBattleExpiredTime = 0;
  Ptr<FinalBattleStateInfo> _FinalBattleStateInfo;
  Rows<QuestHistory> _questHistoryList;
  Rows<BattleRecordSlim> _BattleRecordList;
  Ptr<PageFilleSaver<int64_t, BattleResult>> _BattleResultSaves;
};
