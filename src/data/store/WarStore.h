// The nation war outside the battlefield, the war expeditions with their results, and the arena's ranking
// lists. Each update replaces or merges what it names and raises its event; nothing here is saved on the
// device.
#pragma once

#include "data/store/Live.h"
#include "engine/core/OrderedMap.h"
#include "engine/text/DateTime.h"

struct ExpeditionData;
struct ExpeditionDataList;
struct PvpRankInfo;
struct ResponseRanking;
struct ResponseWarExpeditionResult;
struct WarParticipant;
struct WarParticipantList;
struct WarStage;
struct WarStageList;
struct WarWorldInfo;
struct WorldWarFinalResult;
struct WorldWarWeekInfo;
template <class K, class T>
class PageFilleSaver;
template <class, class>
struct Pair;

class WarStore {
 public:
  // What is going on in the war, one row for each kind of stage.
  Rows<WarStage> GetWarStageList() const { return _WarStageList; }
  void UpdateWarStageList(Ptr<WarStageList> push);
  static inline Event<> WarStageListUpdateEvent;

  // What the player takes part in, one row for each kind of warrior. The last push is kept for the player's
  // country; its rows have moved to the list.
  Rows<WarParticipant> GetWarParticipantList() const { return _WarParticipantList; }
  Ptr<WarParticipantList> warParticipantList() const { return _warParticipantList; }
  void UpdateWarParticipantList(Ptr<WarParticipantList> push);
  static inline Event<> WarParticipantListUpdateEvent;

  // Who holds which land.
  Ptr<WarWorldInfo> warWorldInfo() const { return _warWorldInfo; }
  void UpdateWarWorldInfo(Ptr<WarWorldInfo> info);
  static inline Event<> WarWorldInfoUpdateEvent;

  Ptr<WorldWarWeekInfo> worldWarWeekInfo() const { return _worldWarWeekInfo; }  // last week's
  Ptr<WorldWarWeekInfo> thisworldWarWeekInfo() const { return _ThisworldWarWeekInfo; }
  void UpdateWorldWarWeekInfo(Ptr<WorldWarWeekInfo> info, bool thisweek);
  static inline Event<> WorldWarWeekInfoUpdateEvent;

  Ptr<WorldWarFinalResult> worldWarFinalResult() const { return _worldWarFinalResult; }
  void UpdateWorldWarFinalResult(Ptr<WorldWarFinalResult> result);
  static inline Event<> WorldWarFinalResultUpdateEvent;

  Ptr<ResponseRanking> WorldWarRankingData() const { return _worldWarRankingData; }
  void setWorldWarRankingData(Ptr<ResponseRanking> ranking);
  static inline Event<> WorldWarRankingDataUpdateEvent;

  // The player's war expeditions, and the last result of each by its UID. Screens may remove rows.
  Rows<ExpeditionData> GetExpeditionDataList() const { return _ExpeditionDataList; }
  void UpdateExpeditionDataList(Ptr<ExpeditionDataList> push);
  static inline Event<> ExpeditionDataListUpdateEvent;
  using ExpeditionResults = engine::OrderedMap<int64_t, Ptr<ResponseWarExpeditionResult>>;
  Live<ExpeditionResults> GetExpeditionResult() const { return _ExpeditionResult; }
  void UpdateExpeditionResult(Ptr<ResponseWarExpeditionResult> result);
  static inline Event<> ExpeditionResultUpdateEvent;  // not for null
  Ptr<PageFilleSaver<int64_t, ExpeditionData>> GetExpeditionDataSave() const { return _ExpeditionDataSaves; }

  // The arena's rankings by their kind, each with the device's time of receipt, which tells when one is
  // stale.
  using PvpRankings = engine::OrderedMap<int32_t, Pair<Rows<PvpRankInfo>, engine::DateTime>>;
  Live<PvpRankings> GetPVPRankInfo() const { return _PVPRankInfo; }
  void UpdatePVPRank(const List<PvpRankInfo>& lpvpInfo, int32_t nowRankType);

 protected:
  WarStore();

 private:
  Rows<WarStage> _WarStageList;
  Rows<WarParticipant> _WarParticipantList;
  Ptr<WarParticipantList> _warParticipantList;
  Ptr<WarWorldInfo> _warWorldInfo;
  Ptr<WorldWarWeekInfo> _worldWarWeekInfo, _ThisworldWarWeekInfo;
  Ptr<WorldWarFinalResult> _worldWarFinalResult;
  Ptr<ResponseRanking> _worldWarRankingData;
  Rows<ExpeditionData> _ExpeditionDataList;
  Live<ExpeditionResults> _ExpeditionResult;
  Ptr<PageFilleSaver<int64_t, ExpeditionData>> _ExpeditionDataSaves;
  Live<PvpRankings> _PVPRankInfo;
};
