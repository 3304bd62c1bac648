/*
 * Turns a link's kind and text into an open screen. LinkTo picks one of the goto methods, and most
 * of these hand leaveFor a description: the screen's name, its background and masks, and, as then,
 * the messages to send it once it is there. Values for the opening itself follow the description.
 * The announcement and the crystal store go over the top UI with screens::open instead of
 * leaveFor.
 */
#include "home/HomeSceneLink.h"

#include "core/Common.h"
#include "core/edition.h"
#include "data/store/DataManager.h"
#include "engine/text/numbers.h"
#include "engine/ui/foresee.h"
#include "home/doors.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/shop/offers.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/screens.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"
#include "wire/master/quests.h"

#include <algorithm>

using ChargeShopCommon::ChargeShopExpandType;

namespace {

constexpr const char* workshopBG = "main_bg_Full blur";
// These are compared with the Type of the chapters in the data, and WorkshopAction below is sent
// to the screen as a number, so the values of both are fixed.
enum ChapterType : int32_t { MainChapter = 1, WeeklyChapter = 3, EventChapter = 4 };
enum WorkshopAction : int32_t { upgrade = 1, sell = 3 };

int32_t numberOf(const std::string& para) { return engine::toNumber<int32_t>(para).value_or(0); }

void gotoQuest(ChapterType type, int32_t quest) {
  // With 0 the first quest of that type is looked up; if there is none it stays 0, and gotoMission
  // then opens the panel with its last argument true.
  if (quest == 0)
    if (const auto first = HomeSceneLink::findQuestByChpType(type)) quest = first->ID;
  HomeSceneLink::gotoMission(quest, false);
}

void gotoWorkshop(ChargeShopExpandType type, WorkshopAction action) {
  const bool isForPilots = type == ChargeShopExpandType::PILOT;
  // The page for pilots and the one for parts differ only in the case of the first letter; selling
  // uses one name for both. A copy of the pointer is enough for then, as it points to a literal.
  const char* page = action == sell ? "SelectedPart" : isForPilots ? "TargetPart" : "targetPart";
  leaveFor({.screen = isForPilots ? "UpgradePilotPanel" : "UpgradePartsPanel",
            .background = workshopBG,
            .noBlackMask = true,
            .then = [=](Component& screen) {
              screen.object().send("startAction", engine::Json(static_cast<int32_t>(action)));
              screen.object().send("openPage", engine::Json(page));
            }});
}

void gotoCrystals(int32_t shopID) {
  if (Common::isPaidElsewhere()) return;
  // A second store on top of an open one is ruled out here.
  if (!screens::has("ChargeShopPanel") || screens::shown("ChargeShopPanel")) return;
  const auto store = screens::open("ChargeShopPanel", *ScreenManager::instance()->getTopUI(), true);
  if (!store) return;
  store->object().setLayer(Common::LAYER_TOP_UI);
  if (shopID != 0) store->object().send("gotoShopID", engine::Json(shopID));
  screens::returnTo(store, [] {});
}

}  // namespace

void HomeSceneLink::LinkTo(LinkType tp, const std::string& para) {
  switch (tp) {
    case WEB:
      return showAnnouncement(para, [] {});
    case GACHA:
      return gotoGachaPanel(para);
    case SHOP:
      return gotoShop(true, numberOf(para));
    case MISSION_MAIN:
      return gotoQuest(MainChapter, numberOf(para));
    case MISSION_EVENT:
      return gotoQuest(EventChapter, numberOf(para));
    case MISSION_WEEK:
      return gotoQuest(WeeklyChapter, numberOf(para));
    case STRENGEN:
      return gotoStrongPanel(ChargeShopExpandType::PILOT);
    case NATION_WAR:
      return gotoNationalWarPanel();
    case RATING:
      return gotoRating(nullptr);
    case FRIEND:
      return gotoFriend();
    case PVP:
      return gotoPVP();
    case GPS:
      return gotoGPS();
    case GOLD:
      return gotoCrystals(numberOf(para));
    // NONE, LINE and unknown numbers end here and do nothing.
    default:
      return;
  }
}

void HomeSceneLink::showAnnouncement(const std::string& url, Action onFinish) {
  // Whoever waits for onFinish is not left hanging: it runs at once if the page does not exist or
  // fails to open, and otherwise goes to returnTo.
  if (!screens::has("AnnouncementPanel")) return onFinish();
  const auto page = screens::open("AnnouncementPanel", *ScreenManager::instance()->getTopUI(), url);
  if (!page) return onFinish();
  screens::returnTo(page, std::move(onFinish));
}

void HomeSceneLink::gotoGachaPanel(const std::string& val) {
  const int32_t shopID = numberOf(val);
  engine::foresee("templates", "prefabs/Shopping Mail/OneGacha");  // its rows
  leaveFor({.screen = "GachaPanel", .then = [=](Component& screen) {
              if (shopID > 0) screen.object().send("gotoPage", engine::Json(shopID));
            }});
}

void HomeSceneLink::gotoShop(bool inShop, int32_t id) {
  leaveFor({.screen = "ShoppingMallPanel", .then = [=](Component& screen) {
              if (inShop) screen.object().send("gotoShopItem", engine::Json(id));
            }});
}

void HomeSceneLink::gotoMission(int32_t questID, bool intoQuest) {
  leaveFor({.screen = "MissionPanel", .background = "chapterbg01", .noBlackMask = true, .missionMask = true},
           questID, false, intoQuest || questID == 0);
}

Ptr<QuestDSData> HomeSceneLink::findQuestByChpType(int32_t questTp) {
  const auto quests = DataManager::instance()->GetQuestDataList();
  // If chapters 5 and 6 both have the type and only 6 has quests, the search for 5 yields null and
  // the loop goes on to 6.
  for (const auto& chapter : DataManager::instance()->GetQuestChapterDataList())
    if (chapter->Type == questTp)
      if (const auto quest = quests.first(&QuestDSData::ChapterID, chapter->ID)) return quest;
  return nullptr;
}

void HomeSceneLink::gotoStrongPanel(ChargeShopExpandType type) { gotoWorkshop(type, upgrade); }
void HomeSceneLink::gotoSellPanel(ChargeShopExpandType type) { gotoWorkshop(type, sell); }

void HomeSceneLink::gotoGroup(int32_t curTeam) {
  leaveFor({.screen = "GroupPanel", .background = "Base", .noBlackMask = true}, curTeam);
}
void HomeSceneLink::gotoExpedition() { leaveFor({.screen = "ExpeditionPanel"}); }
void HomeSceneLink::gotoAchievement() { leaveFor({.screen = "AchievementPanel"}); }
void HomeSceneLink::gotoFriend() { leaveFor({.screen = "FriendPanel", .noBlackMask = true}); }
void HomeSceneLink::gotoPVP(const std::string& page) {
  leaveFor(
      {.screen = "ArenaPanel", .background = "avgbg14", .noBlackMask = true, .then = [=](Component& arena) {
         arena.object().send("changePage", engine::Json(page));
       }});
}
void HomeSceneLink::gotoGPS() { leaveFor({.screen = "LocationPanel"}); }
void HomeSceneLink::gotoNationalWarPanel() {
  leaveFor({.screen = "JoinNationPanel"}, false);
  screens::foresee("NationalMapPanel");  // to which it leads on
}

LCB HomeSceneLink::GotoStrongEnemy(const Ptr<EventChapterDS>& sedata) {
  leaveFor({.screen = "T3DStrongEnemyPanel"}, sedata);
  // Not tied to leaveFor, so it does not tell when the page has opened.
  return LinkCallBack::DirectExec();
}

LCB HomeSceneLink::GotoStrongEnemy(const Ptr<StrongEnemyBattleInfo>& sedata) {
  // The battle leads to its boss, and the boss's eventID to the chapter; a gap on the way opens no
  // screen.
  const auto boss = StrongEnemyCommon::GetEventBossDSByID(sedata->bossID);
  const auto chapter = boss ? StrongEnemyCommon::GetEventChapterDSByID(boss->eventID) : nullptr;
  return chapter ? GotoStrongEnemy(chapter) : LCB::make();
}
