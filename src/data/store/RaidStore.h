// Raids: strong bosses that one player finds and others may join, the fights against them, and their
// rankings.
//
// A boss that the server deletes stays held while a fight against it still has its result unread, or shows it
// alive; it goes once that result has been read. The player's running fight is kept on the device, so that
// the main menu finds it again after a restart.
#pragma once

#include "data/store/AccountStore.h"
#include "data/store/Live.h"
#include "data/store/SBattleInfo.h"
#include "engine/core/OrderedMap.h"

struct EventChapterDS;
struct ResponseStrongEnemyList;
struct StrongEnemyBattleInfoList;
struct StrongEnemyBattleReport;
struct StrongEnemyBattleReportList;
struct StrongEnemyData;
struct StrongEnemyDataList;
struct StrongEnemyMVPRank;
struct StrongEnemyMVPRankList;
template <class VK, class VT>
class CachedList;
template <class K, class T>
class PageFilleSaver;

class RaidStore : public virtual AccountStore {
 public:
  // False: a raid screen asks for the bosses again before it shows them.
  bool IsStrongEnemyUpdated = true;

  Rows<StrongEnemyData> GetStrongEnemyDataList() const { return _StrongEnemyDataList; }
  void UpdateStrongEnemyDataList(Ptr<StrongEnemyDataList> list);
  void RemoveAllDependedSEDATA();  // the held bosses whose result has been read
  static inline Event<> StrongEnemyDataUpdateEvent;

  Rows<StrongEnemyBattleInfo> GetStrongEnemyBattleInfoList() const { return _StrongEnemyBattleInfoList; }
  void UpdateStrongEnemyBattleInfoList(Ptr<StrongEnemyBattleInfoList> list);
  static inline Event<> StrongEnemyBattleInfoEvent;

  Rows<StrongEnemyBattleReport> GetStrongEnemyBattleReportList() const {
    return _StrongEnemyBattleReportList;
  }
  void UpdateStrongEnemyBattleReportList(Ptr<StrongEnemyBattleReportList> list);
  static inline Event<> StrongEnemyBattleReportListEvent;

  Rows<StrongEnemyMVPRank> GetStrongEnemyMVPRankList() const { return _StrongEnemyMVPRankList; }
  void UpdateStrongEnemyMVPRankList(Ptr<StrongEnemyMVPRankList> list);
  static inline Event<> StrongEnemyMVPRankListEvent;

  // Bosses shared with the whole world, for 15 seconds.
  using WorldShareCache = CachedList<int64_t, Ptr<StrongEnemyData>>;
  Live<WorldShareCache> GetCachedWorldShareStrongEnemyData() const {
    return _CachedWorldShareStrongEnemyData;
  }
  void UpdateStrongEnemyWSList(Ptr<ResponseStrongEnemyList> reply);
  static inline Event<> CacheStrongEnemyWSUpdateEvent;

  // Under key 1: the main menu goes back to a raid from there.
  using SBattleInfo = ::SBattleInfo;
  Ptr<PageFilleSaver<int64_t, SBattleInfo>> _lastSynBattleBindSave;
  // The event chapters whose story has been played, by their ID.
  Ptr<PageFilleSaver<int64_t, EventChapterDS>> _StrongEnemySave;

 protected:
  RaidStore();

 private:
  void rememberRunningFight();

  Rows<StrongEnemyData> _StrongEnemyDataList;
  engine::OrderedMap<int64_t, int64_t> _StrongEnemyDataHoldedList;  // held boss to the fight that holds it
  Rows<StrongEnemyBattleInfo> _StrongEnemyBattleInfoList;
  Rows<StrongEnemyBattleReport> _StrongEnemyBattleReportList;
  Rows<StrongEnemyMVPRank> _StrongEnemyMVPRankList;
  Live<WorldShareCache> _CachedWorldShareStrongEnemyData;
};
