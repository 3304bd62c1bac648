// Leads from anywhere in the home scene to its screens, given only the kind of the target and a text:
// banners, achievements and messages all point at things this way.
//
// Where the text should be a number and is none, it counts as 0.
#pragma once

#include "core/async/LinkCallBack.h"
#include "core/prelude.h"

#include <functional>
#include <string>

namespace ChargeShopCommon {
enum class ChargeShopExpandType : int32_t;
}
struct EventChapterDS;
struct QuestDSData;
struct StrongEnemyBattleInfo;

class HomeSceneLink {
 public:
  using Action = std::function<void()>;
  using HidePanelAction = std::function<void(Action next)>;  // closes the caller's screen for what comes next

  enum LinkType : int32_t {
    NONE,
    WEB,
    GACHA,
    SHOP,
    MISSION_MAIN,
    MISSION_EVENT,
    MISSION_WEEK,
    STRENGEN,
    NATION_WAR,
    RATING,
    FRIEND,
    PVP,
    GPS,
    LINE,
    GOLD
  };

  static void LinkTo(LinkType tp, const std::string& para);

  static void showAnnouncement(const std::string& url, Action onFinish);
  static void gotoGachaPanel(const std::string& val);
  static void gotoShop(bool inShop, int32_t id);
  static void gotoMission(int32_t questID, bool intoQuest);
  static void gotoStrongPanel(ChargeShopCommon::ChargeShopExpandType type);
  static void gotoSellPanel(ChargeShopCommon::ChargeShopExpandType type);
  static void gotoGroup(int32_t curTeam);
  static void gotoExpedition();
  static void gotoAchievement();
  static void gotoFriend();
  static void gotoPVP(const std::string& page = "unit");  // a tab of the arena
  static void gotoGPS();
  static void gotoNationalWarPanel();
  // The raid's page. The second form never fires when the boss or its chapter is unknown.
  static LCB GotoStrongEnemy(const Ptr<EventChapterDS>& sedata);
  static LCB GotoStrongEnemy(const Ptr<StrongEnemyBattleInfo>& sedata);

  // The first quest of the first chapter of that type that has one; null when there is none.
  static Ptr<QuestDSData> findQuestByChpType(int32_t questTp);

  // Asks the player to rate the game, every few days, until he has.
  static void CheckNeedRatingPopUp(const HidePanelAction& hidePanel);
  static void ratingMsg(const HidePanelAction& hidePanel);
  static void gotoRating(const HidePanelAction& hidePanel);
};
