/*
 * Builds the page of an event chapter and leads from it to the lists of bosses, the ranking and
 * the stories. Create() hands the chapter to setup(), which shows the picture, chooses the buttons
 * by chapter type, adds the hub and may start a story. From then on setupStrongEnemy() renews the
 * fight and support buttons on data events and every 5 seconds. The static instance lets
 * stepAside() cover the page without holding a reference to it.
 */
#include "events/raids/T3DStrongEnemyPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/persist/PageFilleSaver.h"
#include "data/store/DataManager.h"
#include "engine/ui/foresee.h"
#include "events/raids/BossHelpQuestPanel.h"
#include "events/raids/BossQuestPanel.h"
#include "events/raids/EventBoss2DGuiPanel.h"
#include "events/raids/OneBossQuest.h"
#include "events/raids/StrongEnemy2DGuiPanel.h"
#include "events/raids/T3DMenuPanel.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "home/HomeSceneLink.h"
#include "home/HomeStatus.h"
#include "rewards/banners/EventBannerTexture.h"
#include "rules/StrongEnemyCommon.h"
#include "story/StoryRequests.h"
#include "ui/buttons/ButtonEnDisable.h"
#include "ui/panels/HelpTweener.h"
#include "ui/scenes/SceneTrip.h"
#include "ui/widgets/captions.h"
#include "wire/battle/raids.h"
#include "wire/master/events.h"

COMPONENT(T3DStrongEnemyPanel, RaidButton, SupportButton, RankingButton, eventBannerTex, downloading,
          threeDBlock, readReport)
SCREEN(T3DStrongEnemyPanel, Ptr<EventChapterDS>)

using Raid = StrongEnemyCommon;

namespace {

constexpr float refreshTime = 5;                      // seconds
constexpr const char* isTold = "story readddddd!!!";  // what the saved chapter notes after its last story
constexpr const char* ranking = "WarRankPanel";

void setBackground() {
  if (!HomeBG::instance) return;
  HomeBG::instance->changeBG("main_bg");
  HomeBG::instance->setMask(true);
}

// Of the two looks of a button that is off, the first use picks one, for good.
void keepOneLook(ButtonEnDisable& button, size_t look) {
  auto& looks = button.disableKilnObjects;
  // Cutting the list to one entry is what makes the choice final: {A, B} with look 1 becomes {B},
  // and later calls fail the size test. That test also keeps index 1 from reaching past a list of
  // one.
  if (looks.size() > 1) looks = {looks[look]};
}

}  // namespace

Ref<T3DStrongEnemyPanel> T3DStrongEnemyPanel::Create(Object& parent, const Ptr<EventChapterDS>& chapter) {
  // Taking the menu panel's own parent makes the page its sibling; the given parent serves only
  // while there is no menu panel.
  const auto page =
      BaseUIPanel::Create(T3DMenuPanel::instance ? *T3DMenuPanel::instance->object().parent() : parent);
  page->setup(chapter);
  return page;
}

void T3DStrongEnemyPanel::OninitDo() {
  setBackground();
  T3DMenuPanel::ShowPanel();
  caption(RaidButton, "[RAID_FIGHT]");
  caption(SupportButton, "[RAID_SUPPORT]");
  caption(RankingButton, "[RAID_RANKING]");
  threeDBlock->setActive(false);
  engine::foresee({{"templates", BossQuestPanel::prefabPath}, {"templates", OneBossQuest::prefabPath}});
}

void T3DStrongEnemyPanel::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(RaidButton)->clicked.add(this, &T3DStrongEnemyPanel::onRaidClick);
  ButtonAddSound::addNormalBtnSound(SupportButton)->clicked.add(this, &T3DStrongEnemyPanel::onSupportClick);
  ButtonAddSound::addNormalBtnSound(RankingButton)->clicked.add(this, &T3DStrongEnemyPanel::onRankingClick);
  for (auto* change : {&DataManager::StrongEnemyDataUpdateEvent, &DataManager::StrongEnemyBattleInfoEvent,
                       &DataManager::StrongEnemyBattleReportListEvent})
    change->add(this, &T3DStrongEnemyPanel::setupStrongEnemy);
  // The battle times can begin or end without any data event, so the buttons need a timer as well.
  setInterval("buttons", refreshTime, [this] { setupStrongEnemy(); });
  HomeStatus::MenuEvent.add(this, &T3DStrongEnemyPanel::HidePanelM);
}

// HomeBG is shared, and its picture may have changed while the page was off.
void T3DStrongEnemyPanel::onEnabled() { setBackground(); }

void T3DStrongEnemyPanel::OnDestroyDo() {
  // The hub is created apart from the page, so it has to be destroyed here or it could outlive it.
  if (twoDpart) twoDpart->destroy();
}

void T3DStrongEnemyPanel::noretActionDo() { HomeMenu::ShowPanel(); }

void T3DStrongEnemyPanel::stepAside(bool isAway) {
  if (!instance) return;
  instance->threeDBlock->setActive(isAway);
  if (instance->twoDpart) instance->twoDpart->setActive(!isAway);
}

// --- what it shows ---

void T3DStrongEnemyPanel::setup(const Ptr<EventChapterDS>& chds) {
  // Must come first: the picture, the hub, the buttons and the story all read gdata.
  gdata = chds;
  showPicture();
  const bool isRaid = chds->chapterType == Raid::LV;
  if (chds->chapterType == Raid::COLLECTION) SupportButton->object().setActive(false);
  RankingButton->object().setActive(isRaid && screens::has(ranking));
  // twoDpart doubles as the sign that a hub exists, so another setup() does not add a second.
  if (!twoDpart) addHub();
  setupStrongEnemy();
  tellStory();
}

void T3DStrongEnemyPanel::showPicture() {
  // Switched on before the picture is requested, so that a callback that comes at once still has
  // the last word.
  downloading->setActive(true);
  const auto banner = GetOrAddComponent<EventBannerTexture>(*eventBannerTex);
  banner->icon = eventBannerTex;
  banner->setSize(static_cast<int32_t>(eventBannerTex->width), static_cast<int32_t>(eventBannerTex->height));
  banner->setImg(gdata->titlePicID, false)->SafeSetCB(this, [this] { downloading->setActive(false); });
}

void T3DStrongEnemyPanel::addHub() {
  const auto add = [this](const auto& hub) {
    if (!hub) return;
    twoDpart = &hub->object();
    // The page takes over the hub's tweens so that both move together. The hub's own tweener is
    // then removed, or it could play them a second time.
    if (const auto tweens = hub->object().template component<HelpTweener>()) {
      GetOrAddComponent<HelpTweener>(*this)->addTweenWithHelpTweener(*tweens);
      tweens->destroy();
    }
    hub->setup(gdata);
  };
  // Chapters of other types get no hub, and twoDpart stays null, which its users check for.
  if (gdata->chapterType == Raid::LV) add(StrongEnemy2DGuiPanel::Create());
  if (gdata->chapterType == Raid::COLLECTION) add(EventBoss2DGuiPanel::Create());
}

void T3DStrongEnemyPanel::setupStrongEnemy() {
  if (!gdata || gdata->chapterType != Raid::LV) return;
  const auto raid = GetOrAddComponent<ButtonEnDisable>(*RaidButton),
             support = GetOrAddComponent<ButtonEnDisable>(*SupportButton);
  enum Look : size_t { nobodyToHelp, closed };
  const bool isOpen = Raid::CanBattle(gdata);
  keepOneLook(*support, isOpen ? nobodyToHelp : closed);
  // Both buttons are switched on first, so each run starts from the same state whatever the last
  // one left behind.
  raid->setEnable(true, false);
  support->setEnable(true, false);
  if (!isOpen) {
    raid->setEnable(false, false);
    support->setEnable(false, false);
  } else if (!Raid::isSupportOrReportExist(gdata)) {
    support->setEnable(false, true);
  }
}

// --- the ways on ---

void T3DStrongEnemyPanel::onRaidClick() {
  if (const auto list = BossQuestPanel::Create()) list->setup(gdata);
}

void T3DStrongEnemyPanel::onSupportClick() {
  if (const auto list = BossHelpQuestPanel::Create()) list->setup(gdata);
}

void T3DStrongEnemyPanel::onRankingClick() {
  constexpr int32_t ofRaids = 1;
  Object* host = screens::home();
  // The ranking is opened by name and told its event by message, so this code needs no knowledge
  // of its type. Without a home object nothing opens.
  const auto panel = host ? screens::open(ranking, *host, ofRaids) : nullptr;
  if (panel) panel->object().send("setEventID", engine::Json(gdata->ID));
}

void T3DStrongEnemyPanel::readReport(int64_t fight) {
  // The list opens first so that the report comes up over it. The search covers only the player's
  // own fights; an ID that is not among them leaves just the list.
  onSupportClick();
  const auto fights = Raid::getStrongEnemyBattleInfo([=](const auto& row) { return row.UID == fight; });
  if (!fights.empty()) Raid::ReadOrPopStongEnemyReport(fights[0]);
}

// --- stories ---

void T3DStrongEnemyPanel::tellStory() {
  const auto visits = DataManager::instance()->_StrongEnemySave;
  const auto visit = visits->getDataBlock(gdata->ID);
  // No saved block means a first visit. It is noted before the story starts, because the way back
  // from the story opens this chapter again and would otherwise tell it once more.
  if (!visit) {
    // A copy is saved, so the note written into its description later does not touch gdata.
    visits->addDataBlock(gdata->ID, make(EventChapterDS(*gdata)), true);
    return gotoAVG(false);
  }
  const bool isOver = DataManager::CurrentDateTime() > DataManager::getToTime(gdata->battleEndTime);
  // The ending is told once, after the battles. A player who first comes after they are over gets
  // the opening story now, and the ending the next time the page is set up.
  if (!isOver || std::string(visit->description) == isTold) return;
  visit->description = isTold;
  visits->addDataBlock(gdata->ID, visit, true);
  gotoAVG(true);
}

void T3DStrongEnemyPanel::gotoAVG(bool end) {
  using Scenes = GameManager::Scenes;
  const std::string story = end ? gdata->endStoryID : gdata->startStoryID;
  // A chapter without this story stays on its page; the visit has already been noted by then.
  if (StoryRequests::isNone(story)) return;
  HomeMenu::PassThoughOnly = true;
  // At once: home takes its covers away, and the player would go elsewhere.
  SceneTrip::begin({.through = {Scenes::Novel, Scenes::EMPTY},
                    .home = [chapter = gdata] { HomeSceneLink::GotoStrongEnemy(chapter); }});
  // Changing to Home completes the trip begun above, whose home step opens the chapter again. That
  // step holds its own reference to the chapter, so it does not depend on this page still being
  // there.
  StoryRequests::ShowStory(story, [] { GameManager::ChangeScene(Scenes::Home); });
}
