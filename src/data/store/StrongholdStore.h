// The live mirror of the stronghold battlefield.
//
// The server sends the whole map once and then every change to it. The map is taken while the player's own
// session runs and the store is not synchronised; changes to it only once it is. A push that comes at another
// time is dropped for good. The end of the session empties the map, and the next full one synchronises the
// store again.
#pragma once

#include "data/store/Live.h"
#include "data/store/SocialStore.h"
#include "engine/core/OrderedMap.h"

struct ChannelMsg;
struct ResponeSHTopInfo;
struct ResponseSHCB_Ranking;
struct ResponseSHCB_StrongholdBattleSession;
struct StrongHoldAreaData;
struct StrongholdBattleResult;
struct StrongholdPlayerInfo;
struct StrongholdPopulation;
struct StrongholdTeamData;

class StrongholdStore {
 public:
  // The battlefield asks for the map when it opens, and by force when the application comes back to the
  // front.
  void SyncStrongholdWarData(bool isForce);
  bool StrongholdDataSynced() const { return isStrongholdDataSync; }
  void NotifyStrongholdWarDataSynced();  // raises the events of the four lists without a row
  void UpdateNationWarFullMapData(const List<StrongholdPopulation>& populations,
                                  const List<StrongholdPlayerInfo>& players,
                                  const List<StrongHoldAreaData>& areas);
  void StrongholdFinish(int32_t winner);

  // The lists are null until the first map or team push. An event without a row says that any may have
  // changed.
  Rows<StrongholdPopulation> strongholdPopulationList() const { return _strongholdPopulationList; }
  void UpdateStrongholdPopulationList(const List<StrongholdPopulation>& pushed);
  static inline Event<Ptr<StrongholdPopulation>> StrongholdPopulationListUpdateEvent;

  Rows<StrongholdPlayerInfo> strongholdPlayerInfoList() const { return _strongholdPlayerInfoList; }
  void UpdateStrongholdPlayerInfoList(const List<StrongholdPlayerInfo>& pushed);
  void DeleteStrongholdPlayerInfo(const std::vector<int64_t>& accountIDs);
  static inline Event<Ptr<StrongholdPlayerInfo>, bool>
      StrongholdPlayerInfoListUpdateEvent;  // true: about to go

  Rows<StrongHoldAreaData> strongholdAreaDataList() const { return _strongholdAreaDataList; }
  void UpdateStrongholdAreaDataList(const List<StrongHoldAreaData>& pushed);
  static inline Event<Ptr<StrongHoldAreaData>> StrongholdAreaDataListUpdateEvent;

  // The player's own teams; merged whenever the session runs.
  Rows<StrongholdTeamData> strongholdTeamDataList() const { return _strongholdTeamDataList; }
  void UpdateStrongholdTeamDataList(const List<StrongholdTeamData>& pushed,
                                    const std::vector<int32_t>& deletedSlots, int32_t delReason);
  static inline Event<> StrongholdTeamDataListUpdateEvent;

  // Results. One with a winner ends the session.
  Ptr<StrongholdBattleResult> strongholdBattleResult() const { return _strongholdBattleResult; }
  void UpdateStrongholdBattleResult(Ptr<StrongholdBattleResult> sbr);
  static inline Event<> StrongholdBattleResultUpdateEvent;
  Ptr<StrongholdBattleResult> weekStrongholdBattleResult() const { return _weekStrongholdBattleResult; }
  void UpdateWeekStrongholdBattleResult(Ptr<StrongholdBattleResult> sbr);
  static inline Event<> WeekStrongholdBattleResultUpdateEvent;

  // Scores by account, and the player's own.
  Live<engine::OrderedMap<int64_t, int64_t>> strongholdRanking() const { return _strongholdRanking; }
  void UpdateStrongholdRanking(Ptr<ResponseSHCB_Ranking> ranking);
  int32_t strongholdMyScore() const { return _strongholdMyScore; }
  void UpdateStrongholdMyScore(int32_t score);

  // When the day's sessions start; null until the server has said so.
  Live<std::vector<int32_t>> strongholdSessionList() const { return _strongholdSessionList; }
  void UpdateStrongholdBattleSession(Ptr<ResponseSHCB_StrongholdBattleSession> push);
  static inline Event<> StrongholdSessionListUpdateEvent;

  ChatLines GetStrongholdChatMsgList() const { return _StrongholdMsgList; }
  void UpdateStrongholdMsgData(Ptr<ChannelMsg> push);
  static inline Event<> StrongholdMsgUdatedEvent;  // not for a push without messages

  void UpdateResponeSHTopInfo(Ptr<ResponeSHTopInfo> push);
  static inline Event<> UpdateResponeSHTopInfoEvent;  // not when one of its lists is missing

 protected:
  StrongholdStore();

 private:
  bool takesChanges() const;

  bool isStrongholdDataSync = false;
  Rows<StrongholdPopulation> _strongholdPopulationList = nullptr;
  Rows<StrongholdPlayerInfo> _strongholdPlayerInfoList = nullptr;
  Rows<StrongHoldAreaData> _strongholdAreaDataList = nullptr;
  Rows<StrongholdTeamData> _strongholdTeamDataList = nullptr;
  Ptr<StrongholdBattleResult> _strongholdBattleResult, _weekStrongholdBattleResult;
  Live<engine::OrderedMap<int64_t, int64_t>> _strongholdRanking;
  int32_t _strongholdMyScore = 0;
  Live<std::vector<int32_t>> _strongholdSessionList = nullptr;
  ChatLines _StrongholdMsgList;
  engine::OrderedMap<int32_t, int32_t> _StrongHoldTopPosList;  // team to position
};
