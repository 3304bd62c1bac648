/*
 * Runs the main menu: it binds the buttons to the screens and scenes they open, hides the menu
 * before another screen appears and brings it back afterwards. Going away runs through leave(),
 * which gathers callbacks in afterClosing, plays the closing tween and hands over to onClosed().
 * Coming back runs through comeBack(), which refills the badges and then lets onShow_Real()
 * refresh the data and greet the player. In between, store events and a timer keep the badges
 * current. Some flags and lastSyncTime are static, so they outlive a single menu object and are
 * reset when the engine ends.
 */
#include "menu/MenuPanel.h"

#include "assets/ButtonAddSound.h"
#include "battle/flow/BattleRequests.h"
#include "core/Common.h"
#include "core/async/HelpDelayer.h"
#include "data/persist/ConfigData.h"
#include "data/store/DataManager.h"
#include "engine/core/log.h"
#include "engine/text/deviceTime.h"
#include "engine/text/text.h"
#include "engine/ui/foresee.h"
#include "events/raids/T3DMenuPanel.h"
#include "home/HomeBG.h"
#include "home/HomeSceneLink.h"
#include "home/adjutant/AdjutantPanel.h"
#include "home/doors.h"
#include "menu/FunctionPanel.h"
#include "net/NetworkManager.h"
#include "rewards/banners/OneEventBanner.h"
#include "rules/GuildCommon.h"
#include "rules/StrongEnemyCommon.h"
#include "rules/war/NationWarCommon.h"
#include "social/chat/ChatPanel.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/Lessons.h"
#include "ui/panels/ScreenManager.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/widgets/AutoRepositionStackBar.h"
#include "war/battlefield/BattlefieldMain.h"
#include "wire/master/home.h"
#include "wire/master/war.h"
#include "wire/player/guild.h"

COMPONENT(MenuPanel, ButtonBattleScene, ButtonCheat, ButtonNovel, ButtonInputFightRecord, ButtonAssemebly,
          ButtonAutoBattle, ButtonGroup, ButtonMission, ButtonPolot, ButtonParts, ButtonDraw, ButtonFunction,
          ButtonGiftBox, ButtonAchievement, ButtonShoppingMall, ButtonGuild, ButtonChat, ButtonStrongHold,
          ButtonSupport, ButtonVIPPack, ChatParent, Adjparent, ButtonStrongHoldLabel, ButtonStrongHold_Light,
          AutoBar, LeftMenu, eventBannerList)

namespace {

constexpr float checkTime = 3;         // seconds
constexpr float blockedAfter = 0.15f;  // the new screen, so that a second tap does not reach it
constexpr const char* workshopBG = "main_bg_Full blur";

void unblock() { BlockerScripts::hideLayeredBlocker(BlockerScripts::MenuPanel); }

// These statics belong to the run and not to one menu, so a new engine run in the same process
// would otherwise inherit them, for instance an announcement that counts as already shown.
void forgetRun() {
  MenuPanel::PassThoughOnly = MenuPanel::AnnoucementShown = MenuPanel::RealShowingAction = false;
  MenuPanel::PreShowPanelHook = nullptr;
  MenuPanel::lastSyncTime = {};
}

// One of each kind, twenty weapons, and robots and teams made of them: for developers.
void askForEverything() {
  const auto ask = [](int32_t cheat, int32_t times = 1) {
    for (; times > 0; --times) NetworkManager::Cheat(cheat);
  };
  ask(Common::CHEAT_AUTO_ADD_PILOT);
  ask(Common::CHEAT_AUTO_ADD_ROBOT_PART);
  ask(Common::CHEAT_AUTO_ADD_WEAPON, 20);
  // The two assigning requests go last, after those for the pilots, parts and weapons they draw
  // on.
  ask(Common::CHEAT_AUTO_ASSIGN_ROBOT);
  ask(Common::CHEAT_AUTO_ASSIGN_TEAM);
}

// The constant exists for the side effect of its initialiser, which registers the menu during
// static initialisation. The functions look up the instance when they are called, so they work for
// whichever menu object exists then.
[[maybe_unused]] const bool isScreen =
    screens::add({"MenuPanel", nullptr, [] { return static_cast<Component*>(MenuPanel::instance.get()); },
                  [] { MenuPanel::ShowPanel(); }, [] { MenuPanel::HidePanel(nullptr); }});

}  // namespace

void MenuPanel::onCreated() {
  HomeMenu::instance = instance = this;
  PreShowPanelHook = nullptr;  // one that a logout has orphaned would leave an empty home
  // A default value means that no menu has set the time in this run. Counting from now puts the
  // first request for the server's clock 30 seconds or more ahead; a later menu goes on with the
  // time of the one before it.
  if (lastSyncTime == engine::DateTime()) lastSyncTime = engine::localNow();
  singletons::atEngineEnd(&forgetRun);
}

void MenuPanel::onFirstActive() {
  // The starting value against which onDsUpdate() notices a changed version.
  preForceUpdateVersion = DataManager::instance()->getGvarIntDef("ForceBundleUpdateVersion", 0);
  bindButtons();
  follow();
  // Comes before SetupEventBanner(), which fills the list whose rows are set up here.
  initBanners();
  // Must exist before onShow_Real(), since the end of the greetings lets the adjutant speak
  // through adjPanel.
  adjPanel = AdjutantPanel::Create(*Adjparent, true);
  adjPanel->setup(ConfigData::Instance()->GetInt("[DEF_AdjutantID]", 0));
  // onShow_Real() does these three as well, but it returns early when PassThoughOnly or
  // RealShowingAction is set, and a new menu needs them filled even then.
  setupGiftBoxLabel();
  updateVIPPackIcon();
  SetupEventBanner();
  refresh();
  onShow_Real();
  if (ButtonInputFightRecord) ButtonInputFightRecord->object().setActive(false);
  if (engine::equalIgnoringCase(Common::location, "cn") && engine::equalIgnoringCase(Common::SpPara, "cnn"))
    for (int32_t place : {3, 2}) LeftMenu->setOnOffBitByPos(place, false);
}

void MenuPanel::onDestroyed() {
  // RealShowingAction is static. If a menu went away in the middle of its greetings and left it
  // set, the next one would return early from onShow_Real() and greet nobody. isGreeting tells
  // that the chain is this menu's own.
  if (isGreeting) RealShowingAction = false;
  // Callbacks still waiting here mean that onClosed() has not run, and it is what would have
  // lifted the blocker.
  if (!afterClosing.empty()) unblock();  // a logout came in between
}

void MenuPanel::bindButtons() {
  const auto leads = [this](const Ref<engine::Button>& button, auto action) {
    ButtonAddSound::addNormalBtnSound(button)->clicked.add(this, action);
  };
  leads(ButtonAssemebly,
        [] { leaveFor({.screen = "AssemblyPanel", .background = "Base", .noBlackMask = true}, true); });
  leads(ButtonGroup, [] { HomeSceneLink::gotoGroup(1); });
  leads(ButtonMission, [] { HomeSceneLink::gotoMission(0, true); });
  leads(ButtonPolot,
        [] { leaveFor({.screen = "UpgradePilotPanel", .background = workshopBG, .noBlackMask = true}); });
  leads(ButtonParts,
        [] { leaveFor({.screen = "UpgradePartsPanel", .background = workshopBG, .noBlackMask = true}); });
  leads(ButtonDraw, [] { HomeSceneLink::gotoGachaPanel("-1"); });
  leads(ButtonFunction, [this] { FunctionPanel::Create(*object().parent()); });
  leads(ButtonGiftBox, [] { leaveFor({.screen = "GiftPanel"}); });
  leads(ButtonAchievement, [] { HomeSceneLink::gotoAchievement(); });
  leads(ButtonShoppingMall, [] { HomeSceneLink::gotoShop(false, 0); });
  leads(ButtonAutoBattle, [] { HomeSceneLink::gotoNationalWarPanel(); });
  leads(ButtonGuild, [this] { enterGuild(); });
  leads(ButtonChat, [this] { toggleChat(); });
  leads(ButtonStrongHold, [this] { enterStrongHold(); });
  leads(ButtonSupport, [this] { enterRaid(); });
  leads(ButtonVIPPack, [this] {
    if (screens::has("ShopSetPanel")) screens::open("ShopSetPanel", *object().parent());
  });

  // The developers' buttons may be absent from the scene, so they are tested before they are
  // bound; the ones above are taken as present.
  if (ButtonBattleScene) leads(ButtonBattleScene, [this] { object().run(startPractice()); });
  if (ButtonCheat) leads(ButtonCheat, &askForEverything);
  if (ButtonNovel) leads(ButtonNovel, [] { GameManager::ChangeScene(GameManager::Scenes::Novel); });
}

// A static coroutine, so it uses nothing of the menu after its wait of 0.2 seconds.
Task MenuPanel::startPractice() {
  co_await engine::seconds(0.2f);
  BattleRequests::StartQuest(1, 1, 0);
}

void MenuPanel::follow() {
  DataManager::MailUdatedEvent.add(this, &MenuPanel::setupGiftBoxLabel);
  DataManager::GuildMsgUdatedEvent.add(this, &MenuPanel::chatUpdate);
  DataManager::AccountDataUdatedEvent.add(this, &MenuPanel::setupLVLimitedButton);
  // Three events lead to the same label, so it is counted anew after a change in the collection,
  // the mission records or the quest history.
  DataManager::CollectionUpsdateEvent.add(this, &MenuPanel::setupAchievementLabel);
  DataManager::MissionRecordUpdateEvent.add(this, &MenuPanel::setupAchievementLabel);
  DataManager::questHistoryListUdatedEvent.add(this, &MenuPanel::setupAchievementLabel);
  DataManager::PurchaseHistoryUpdateEvent.add(this, &MenuPanel::updateVIPPackIcon);
  DataManager::WarStageListUpdateEvent.add(this, &MenuPanel::updateStrongHoldButton);
  DataManager::StrongEnemyDataUpdateEvent.add(this, &MenuPanel::setupStrongEnemyIcon);
  DataManager::StrongEnemyBattleInfoEvent.add(this, &MenuPanel::setupStrongEnemyIcon);
  DataManager::dsDataCompletedEvent.add(this, &MenuPanel::onDsUpdate);
  GameManager::OnScenceChanged.add(this, &MenuPanel::OnSceneChange);
  HelpDelayer::Instance()->SetTimeInterval_Safe(checkTime, this, [this] { OnIntervalCheck(); });
}

void MenuPanel::initBanners() {
  eventBannerList->rows<OneEventBanner>([this](OneEventBanner& row, const Ptr<LeafletDS>& banner) {
    row.init(banner);
    row.OnClickCB = [this](const Ptr<LeafletDS>& chosen) { onBanner(chosen); };
  });
}

void MenuPanel::onBanner(const Ptr<LeafletDS>& row) const {
  const auto type = static_cast<HomeSceneLink::LinkType>(row->TargetType);
  // A web link takes its target from the text column, the other types from the number, passed on
  // as text: a TargetValue of 12 becomes "12".
  HomeSceneLink::LinkTo(
      type, type == HomeSceneLink::WEB ? std::string(row->TargetWeb) : std::to_string(row->TargetValue));
}

// --- coming and going ---

void MenuPanel::comeBack() {
  T3DMenuPanel::ShowPanel();
  HomeBG::instance->changeBG("main_bg");
  HomeBG::instance->setMask(true);
  object().setActive(true);
  ChatPanel::HidePanel_Ins();
  refresh();
  Lessons::screenStands();
  onShow_Real();
}

// Covers the badges that onShow_Real() does not touch. The gift box, the VIP pack and the banners
// are left to that method.
void MenuPanel::refresh() {
  setupAchievementLabel();  // some go by friends, ranks or the guild
  chatUpdate();
  setupStrongEnemyIcon();
  updateStrongHoldButton();
  setupLVLimitedButton();
}

void MenuPanel::leave(std::function<void()> finishCB) {
  afterClosing.push_back(std::move(finishCB));
  // A second call during the tween just queues its callback. With two calls the size goes from 1
  // to 2, the tween plays once, and onClosed() runs both in the order they came.
  if (afterClosing.size() > 1) return;  // it closes already
  BlockerScripts::showLayeredBlocker(BlockerScripts::MenuPanel, false);
  T3DMenuPanel::HidePanel();
  // The tween may end after the menu has been destroyed, hence the check of the captured
  // reference.
  GetOrAddComponent<HelpTweener>(*this)->PlayFinishTween([menu = instance] {
    if (menu) menu->onClosed();
  });
}

void MenuPanel::onClosed() {
  // First of all, as a screen that fails to open must not leave the client blocked.
  HelpDelayer::Instance()->DelayDo(blockedAfter, &unblock);
  ChatPanel::HidePanel_Ins();
  object().setActive(false);
  // The list is emptied before the callbacks run, so one that calls leave() again starts a fresh
  // closing and does not alter the list being walked. Empty callbacks are skipped, as a caller may
  // have nothing to do afterwards.
  for (const auto& next : std::exchange(afterClosing, {}))
    if (next) engine::guarded("what comes after the menu", next);
}

// --- buttons with a choice ---

void MenuPanel::enterGuild() const {
  const bool isIn = GuildCommon::IsInGuild();
  const char* screen = isIn ? "GuildMapPanel" : "GuildPanel";
  if (isIn) engine::foresee("templates", "prefabs/Guild/GuildEff");  // on which the map lies
  // The lambda copies the pointer to the screen's name, which is a string literal and so outlives
  // the wait.
  ScreenManager::instance()->showLoadingTransation(
      LoadingTime, [=] { leaveFor({.screen = screen, .background = "upgrade_bg"}); });
}

void MenuPanel::enterStrongHold() const {
  // A war in progress goes first. If it has no front to show, the tap does nothing and does not
  // fall through to the booking map; the same holds when there is neither a war nor a choice to
  // make.
  if (NationWarCommon::isYourStrongHoldWarHappening()) {
    if (const auto front = NationWarCommon::getFontEndDS())
      BattlefieldMain::ShowBattlefield(front->ID, false);
  } else if (NationWarCommon::isAbleToSelectStrongHold()) {
    leaveFor(
        {.screen = "NationalMapPanel", .then = [](Component& map) { map.object().send("bookSession"); }});
  }
}

void MenuPanel::enterRaid() const {
  // The button is switched on and off by setupStrongEnemyIcon(), which may lag behind the end of a
  // raid, so the list is read again at the tap. Of several running chapters the first is taken.
  const auto running = StrongEnemyCommon::GetRunningEventChapterDS(StrongEnemyCommon::LV);
  if (running.empty())
    SimpleMessageBoxPanel::Create("no enemy!!!", SimpleMessageBoxPanel::OK_ONLY);
  else
    HomeSceneLink::GotoStrongEnemy(running[0]);
}

void MenuPanel::toggleChat() {
  if (ChatPanel::instance) return ChatPanel::HidePanel();
  // The chat may close after the menu is gone, so its callback holds a reference that it can test.
  ChatPanel::Create(*ChatParent)->returnAction = [menu = Ref<MenuPanel>(this)] {
    if (!menu) return;
    menu->updateChatButton();
    menu->chatUpdate();
  };
  // Hides the chat button while the panel is open; returnAction brings it back.
  updateChatButton();
}
