// The rules of raids: chapters that run, bosses that live, fights of the player's that wait to be read.
//
// Everything is read from the store; until the master data are there, nothing is found.
#pragma once

#include "data/store/RaidRules.h"

struct EventBossDS;
struct EventChapterDS;
struct StrongEnemyBattleInfo;
struct StrongEnemyData;

class StrongEnemyCommon : public RaidRules {
 public:
  enum EventChapterType : int32_t { ALL = -1, NONE, LV, COLLECTION, GUILD, WORLD };

  static Ptr<EventChapterDS> GetEventChapterDSByID(int32_t id);
  static Ptr<EventBossDS> GetEventBossDSByID(int32_t id);
  static List<EventBossDS> GetEventBossWithChapter(const Ptr<EventChapterDS>& ds);
  static List<EventChapterDS> GetRunningEventChapterDS(EventChapterType type);
  static bool CanBattle(const Ptr<EventChapterDS>& ds);  // its bosses can be fought now
  // The player's own fights.
  static List<StrongEnemyBattleInfo> getStrongEnemyBattleInfo(
      const std::function<bool(const StrongEnemyBattleInfo&)>& filter);

  static bool IsBossAlive(const Ptr<StrongEnemyData>& ds);
  using RaidRules::IsBossAlive;
  static List<StrongEnemyBattleInfo> GetUnReadReportList(const Ptr<EventChapterDS>& ds);
  static bool IsAnyUnReadReport(const Ptr<EventChapterDS>& ds) { return !GetUnReadReportList(ds).empty(); }
  // Somebody's boss that can be fought, or a report to read; without a chapter, a boss of any.
  static bool isSupportOrReportExist(const Ptr<EventChapterDS>& ds);
};
