// The rules of raids: chapters that run, bosses that live, fights of the player's that wait to be read; and
// how a report is read and an attack paid for.
//
// Everything is read from the store; until the master data are there, nothing is found.
#pragma once

#include "core/async/LinkCallBack.h"
#include "data/store/RaidRules.h"

#include <array>

class SimpleMessageBoxPanel;
struct Collection;
struct EventBossDS;
struct EventChapterDS;
struct ResponseStrongEnemyPrize;
struct StrongEnemyBattleInfo;
struct StrongEnemyBattleReport;
struct StrongEnemyData;

class StrongEnemyCommon : public RaidRules {
 public:
  enum EventChapterType : int32_t { ALL = -1, NONE, LV, COLLECTION, GUILD, WORLD };
  enum EventBossType : int32_t {
    NON_SHAREABLE,
    NON_ACHIEVEMENT_COUNT1,
    NON_ACHIEVEMENT_COUNT2,
    WEAK,
    STRONG
  };

  // --- chapters and their bosses ---
  static Ptr<EventChapterDS> GetEventChapterDSByID(int32_t id);
  static Ptr<EventBossDS> GetEventBossDSByID(int32_t id);
  static List<EventBossDS> GetEventBossWithChapter(const Ptr<EventChapterDS>& ds);
  static Ptr<EventBossDS> getEventBossByChapterAndType(const Ptr<EventChapterDS>& ecds, EventBossType ebt);
  static List<EventChapterDS> GetRunningEventChapterDS(EventChapterType type);
  static bool CanBattle(const Ptr<EventChapterDS>& ds);  // its bosses can be fought now
  static bool hasLevels(const EventBossDS& ds);  // the next one will be stronger; only these can be shared
  static bool isEventBossVaildToShow(const Ptr<EventBossDS>& ds);  // the player has opened the way to it

  // --- what players have woken and fought ---
  template <class T>
  using Filter = std::function<bool(const T&)>;
  static List<StrongEnemyData> getStrongEnemyData(const Filter<StrongEnemyData>& filter);
  static List<StrongEnemyBattleInfo> getStrongEnemyBattleInfo(  // the player's own fights
      const Filter<StrongEnemyBattleInfo>& filter);
  static List<StrongEnemyBattleInfo> getStrongEnemyBattleInfoWhitOther(
      const Filter<StrongEnemyBattleInfo>& filter);
  static List<StrongEnemyBattleReport> getStrongEnemyBattleReport(
      const Filter<StrongEnemyBattleReport>& filter);
  static Ptr<StrongEnemyData> getPairedStrongData(int64_t SEDataUID);
  static Ptr<StrongEnemyBattleInfo> getPairedBattleInfo(int64_t SEDataUID);  // the player's own
  static List<StrongEnemyData> getMyStrongEnemyData(const Ptr<EventBossDS>& ebds);
  static Ptr<StrongEnemyData> getMyTopStrongEnemyData(const Ptr<EventBossDS>& ebds);
  static int32_t getMyTopStrongEnemyDataKilled(const Ptr<EventBossDS>& ebds);  // a level; 0: none

  static bool IsBossOwnByMe(int64_t acctID);
  static bool IsBossOwnByMe(const Ptr<StrongEnemyData>& binfo);
  static bool IsBossOwnByMe(const Ptr<StrongEnemyBattleInfo>& binfo);
  static bool isBossFromFd(int64_t acctID);  // whoever lends a robot counts as a friend
  static bool isBossFromFd(const Ptr<StrongEnemyData>& binfo);
  static bool isBossFromFd(const Ptr<StrongEnemyBattleInfo>& binfo);

  static bool IsBossAlive(const Ptr<StrongEnemyData>& ds);
  using RaidRules::IsBossAlive;
  static bool IsMyBossAlive(const Ptr<EventChapterDS>& ds);
  static List<StrongEnemyBattleInfo> GetUnReadReportList(const Ptr<EventChapterDS>& ds);
  static bool IsAnyUnReadReport(const Ptr<EventChapterDS>& ds) { return !GetUnReadReportList(ds).empty(); }
  // Somebody's boss that can be fought, or a report to read; without a chapter, a boss of any.
  static bool isSupportOrReportExist(const Ptr<EventChapterDS>& ds);

  // --- how they are shown ---
  static constexpr std::array EventType2DiffBGSpr{"level_01_colour", "level_01_colour", "level_01_colour",
                                                  "level_02_colour", "level_03_colour", "level_01_colour"};
  // Of one of these tables, by the boss's type; one that is unknown counts as the first.
  static const char* byBossType(const std::array<const char*, 6>& sprites, const EventBossDS& boss);
  static std::string GetSEPlayerColor(int64_t acctID);  // the key of his name's text, {0}
  // What a share of a boss is in hit points, for the whole of which the server sends this number.
  static int64_t accuracy();
  static int64_t hitPoints(int64_t share, int64_t maxBossBlood) { return share * maxBossBlood / accuracy(); }

  // --- the way to the server ---
  // Says why it has refused: `key` names the request, such as "M21047".
  static Ref<SimpleMessageBoxPanel> tellRefusal(const std::string& key, int32_t result);
  // Asks for all raids once the server has said that the client's are old.
  static void ForceUpdateStrongEnemyInfo_IfNeed();
  // Opens the report of a fight, with its prizes when the boss is gone. Fires with whether the player goes on
  // to the next attack, or with nothing after the prizes.
  static LCB ReadOrPopStongEnemyReport(const Ptr<StrongEnemyBattleInfo>& SEData);
  static LCB OnResponseStrongEnemyPrize(const Ptr<ResponseStrongEnemyPrize>& RSP,
                                        const Ptr<StrongEnemyBattleInfo>& StoreBTINFO,
                                        const List<Collection>& storedCollectionList);
  // Whether an attack can be paid for. Fires with false when it can, with true once the player has bought
  // what was missing, and not at all when he has not.
  static LCB CheckBp(const Ptr<StrongEnemyData>& obj);
};
