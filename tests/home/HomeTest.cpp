// A player at home: every way out of it, and back.
#include "engine/input/Input.h"
#include "engine/view/Camera.h"
#include "events/raids/T3DMenuPanel.h"
#include "home/HomeBG.h"
#include "home/HomeStatus.h"
#include "home/adjutant/AdjutantPanel.h"
#include "home/doors.h"
#include "menu/FunctionPanel.h"
#include "menu/HangarRobot.h"
#include "menu/MenuPanel.h"
#include "menu/settings/HomeSettingPanel.h"
#include "menu/settings/SettingPanel.h"
#include "rewards/purchase/ChargeShopCommon.h"
#include "robots/models/ShowingUnit.h"
#include "rules/AchievementCommon.h"
#include "rules/robots/ownedItems.h"
#include "rules/shop/offers.h"
#include "tests/play/GameJourney.h"
#include "ui/panels/BlockerScripts.h"
#include "ui/panels/HelpTweener.h"
#include "ui/panels/SimpleMessageBoxPanel.h"
#include "ui/panels/screens.h"
#include "ui/widgets/AVGMessageShow.h"
#include "wire/master/parts.h"
#include "wire/master/shop.h"
#include "wire/master/stories.h"
#include "wire/player/inventory.h"
#include "wire/player/mail.h"
#include "wire/player/teams.h"

// Each test starts from a player who already stands at home. The helpers lead away from it and
// goHome() leads back; until() lets frames pass before the next step, since panels come and go
// over several of them.
class Home : public GameJourney {
 protected:
  const std::string menu = "UI Root (2D)/Camera/Home Scene/";

  Home() {
    server.startAt(MenuPanel::LIMIT_LV);
    comeHome();
    until(&isAtHome, "home");
  }
  // Holds on every screen that takes input, so it says nothing about which one it is; isAtHome()
  // adds that.
  static bool isFree() { return !BlockerScripts::isBlocking() && !isCovered(); }
  // The menu counts as shown even while one of these panels lies over it, so each of them must be
  // ruled out by name before a test may go on from home.
  static bool isAtHome() {
    return isFree() && MenuPanel::isShown() && !FunctionPanel::instance && !SettingPanel::instance &&
           std::ranges::none_of(std::array{"ShopSetPanel", "ChatPanel", "AnnouncementPanel",
                                           "AccountDetailPanel", "ChargeShopPanel"},
                                [](const char* screen) { return bool(screens::shown(screen)); });
  }
  void goHome() {                 // by the back key, pressed every second
    // The next scene is compared as well, because the current one is still Home while a change to
    // another is already under way.
    const auto isBack = [this] {  // also from a story
      return isAt(Scenes::Home) && GameManager::NextScene() == Scenes::Home && isAtHome();
    };
    until(&isFree, "a blocker");
    // At most ten presses, at i = 0, 50, ... 450. The loop stops as soon as home is reached, so
    // that no further press opens or closes something there.
    for (int i = 0; i < 500 && !isBack(); ++i, frame())
      if (i % 50 == 0) engine::module<engine::Input>().backPressed.raise();
    // No key is pressed any more here; this gives the last press time to work.
    until(isBack, "the way home");
  }
  // Returns once FunctionPanel::instance is set and takes input, so callers may use the instance
  // at once. The menu's button has to be reachable, so call it from home.
  void openFunctions() {
    press(menu + "Right/ButtonFunction");
    until([] { return FunctionPanel::instance && isFree(); }, "the function menu");
  }
  // The way leads through the function menu, whose ButtonNovel is the one that brings up the
  // settings.
  void openSettings() {
    openFunctions();
    pressButton(FunctionPanel::instance->ButtonNovel);
    until([] { return SettingPanel::instance && isFree(); }, "the settings");
  }
  // The condition is the press itself: it is tried again until the button accepts it, and the
  // first success ends the wait, so that the button is triggered once.
  void pressButton(const Ref<engine::Button>& button) {
    until([&] { return KilnInternalAuto::simButtonTrigger(&button->object()); }, button->object().name());
  }
};

TEST_F(Home, EveryButtonLeadsBackHome) {
  const auto buttons = [] {  // after a story it is another home
    return MenuPanel::instance->object().componentsInChildren<engine::Button>();
  };
  // The count is asked for again on each pass, because the menu that goHome() returns to may be a
  // new one with other buttons.
  for (size_t i = 0; i < buttons().size(); ++i) {
    const auto button = buttons()[i];
    SCOPED_TRACE(button->object().name());
    // One try is enough here: a button that can't be pressed now is passed over, while
    // pressButton() below insists.
    if (KilnInternalAuto::simButtonTrigger(&button->object())) goHome();
  }
  for (const auto& button : {HomeStatus::instance->ButtonDetail, HomeStatus::instance->ButtonCharge}) {
    pressButton(button);
    goHome();
  }
  openFunctions();
  // The entries are counted in a first visit, which is closed again, because each pass below
  // starts from home and opens the menu itself.
  const size_t entries = FunctionPanel::instance->object().componentsInChildren<engine::Button>().size();
  goHome();
  for (size_t i = 0; i < entries; ++i) {
    openFunctions();
    // Looked up by position in the newly opened menu; a button kept from the last visit would
    // belong to a panel that has been left.
    const auto button = FunctionPanel::instance->object().componentsInChildren<engine::Button>()[i];
    SCOPED_TRACE(button->object().name());
    if (button == FunctionPanel::instance->ButtonLogout) continue;
    pressButton(button);
    goHome();
  }
}

// The test changes the client's own data and raises the event that goes with the change, then
// checks that labels and buttons follow.
TEST_F(Home, TheMenuTellsWhatWaitsAndWhatIsOpen) {
  // To ask is to press: where the answer is yes, the button has already done its work.
  const auto isOpen = [](const Ref<engine::Button>& button) {
    return KilnInternalAuto::simButtonTrigger(&button->object());
  };
  const auto gifts = MenuPanel::instance->ButtonGiftBox;
  EXPECT_EQ(*gifts->object().componentInChildren<engine::Label>(true)->text, "1");
  EXPECT_TRUE(gifts->object().isActive());
  // A copy of the first mail, so that the client's own entry stays as it was until the update
  // replaces it. The label said 1, so with this mail taken nothing is left to fetch.
  const auto taken = make<MailBox>(**DataManager::instance()->GetMailList().begin());
  taken->giftStatus = 1;
  const auto change = make<MailDataSync>();
  change->newMailList.push_back(taken);
  DataManager::instance()->UpdateMailBoxDataSync(change);
  EXPECT_FALSE(gifts->object().isActive());

  // Level 9 is refused and level 10 accepted, so the last pass really opens the guild and the wait
  // below is needed.
  for (const int32_t level : {9, 10}) {
    account()->LV = level;
    DataManager::AccountDataUdatedEvent.raise();
    EXPECT_EQ(isOpen(MenuPanel::instance->ButtonGuild), level >= 10) << level;
  }
  until(&isFree, "the guild");

  const auto done = MenuPanel::instance->ButtonAchievement->object().componentInChildren<engine::Label>(true);
  const int before = std::stoi(done->text);
  // With the condition lowered to one friend, his two fulfil these missions, and the number on the
  // button must grow.
  for (const auto& mission : DataManager::instance()->GetMissionDSList())
    if (mission->CondType == AchievementCommon::FriendCount) mission->CondValue = 1;  // of which he has two
  // Nothing has been raised for the missions; showing the menu again is what makes it count anew.
  MenuPanel::ShowPanel();
  EXPECT_GT(std::stoi(done->text), before);

  const auto bundles = MenuPanel::instance->ButtonVIPPack;
  EXPECT_TRUE(bundles->object().isActive());
  for (const auto& row : DataManager::instance()->GetChargeShopDataList())
    if (row->ShopType == ChargeShopCommon::Prize_Pack) row->Status = 0;  // the last one has been bought
  DataManager::PurchaseHistoryUpdateEvent.raise();
  EXPECT_FALSE(bundles->object().isActive());

  frame();  // the raids' banner goes where their button now is
  EXPECT_EQ(T3DMenuPanel::instance->EventBanner->object().parent()->position(),
            MenuPanel::instance->ButtonSupport->object().position());
}

// This goes through the pointer and the camera instead of triggering a button, so it also proves
// that the picture can be hit where it is drawn.
TEST_F(Home, TheRaidsOpenByTheirPictureToo) {
  const Object& picture = T3DMenuPanel::instance->EventBanner->object();
  until([&] { return picture.isActive(); }, "the picture");
  const auto point = engine::Camera::forLayer(picture.layer)->worldToScreen(picture.position());
  auto& input = engine::module<engine::Input>();
  input.press(engine::Input::mouse, engine::Vec2(point));
  // The pointer must be down for a frame, otherwise press and release would fall together and
  // there would be no click to see.
  frame();
  input.release(engine::Input::mouse);
  until([] { return bool(screens::shown("T3DStrongEnemyPanel")); }, "the raids");
}

// Three shapes of screen, from 4:3 to 2:1, with two pictures each, make six cases.
TEST_F(Home, EveryBackgroundCoversEveryScreen) {
  HomeBG& home = *HomeBG::instance;
  for (const engine::Vec2& size :
       {engine::Vec2(1136, 640), engine::Vec2(1280, 640), engine::Vec2(1024, 768)}) {
    // The size comes before changeBG(), so each picture is set for the very screen on which it is
    // measured.
    engine::module<engine::Screen>().resize(static_cast<int>(size.x), static_cast<int>(size.y));
    for (const char* name : {"main_bg", "chapterbg01"}) {
      home.changeBG(name);
      const Object& picture = home.getBGOBJ();
      const engine::Rect box = home.Bgobj->rect();
      // Takes a point of the picture's own rectangle to pixels, through the camera that draws its
      // layer.
      const auto seen = [&](float x, float y) {
        return engine::Camera::forLayer(picture.layer)->worldToScreen(picture.toWorld({x, y, 0}));
      };
      const engine::Vec3 low = seen(box.x, box.y), high = seen(box.x + box.width, box.y + box.height);
      // Half a pixel is allowed for rounding: on 1136 x 640 the low corner must lie below 0.5 in
      // both directions and the high one beyond 1135.5 and 639.5.
      EXPECT_TRUE(low.x < 0.5 && low.y < 0.5 && high.x > size.x - 0.5 && high.y > size.y - 0.5)
          << name << " on " << size.x << " x " << size.y << ": " << low.x << ", " << low.y << " to " << high.x
          << ", " << high.y;
    }
  }
}

// Two screens may ask in one frame, and the second may not take the first one's turn.
TEST_F(Home, WhoeverHidesTheMenuIsAnswered) {
  std::string heard;
  // The second request comes a frame later, while the menu is still on its way out. The text is
  // compared as a whole, so a callback that is lost, repeated or out of order would keep the wait
  // from ending.
  MenuPanel::HidePanel([&] { heard += "first "; });
  frame();
  MenuPanel::HidePanel([&] { heard += "second "; });
  until([&] { return heard == "first second " && isFree(); }, "the end of the menu");
  EXPECT_FALSE(MenuPanel::isShown());

  // What was to come in the menu's place is not there: the menu itself comes.
  MenuPanel::PreShowPanelHook = [] {
    // The true claims the menu's turn, although nothing comes of the screen that was asked for.
    leaveFor({.screen = "NoSuchScreen"});
    return true;
  };
  MenuPanel::ShowPanel();
  EXPECT_TRUE(MenuPanel::isShown());
  // The hook serves one showing and is emptied by it; if it stayed, the next ShowPanel() would be
  // diverted too.
  EXPECT_FALSE(MenuPanel::PreShowPanelHook);
  until(&isAtHome, "the menu");

  MenuPanel::HidePanel(nullptr);  // and another device logs in
  // No frame lies between hiding and logout, so the title must be freed of whatever the unfinished
  // hiding has blocked.
  GameMain::Logout(nullptr, true);
  reach(Scenes::Title);
  until([] { return !BlockerScripts::isBlocking(); }, "a blocker on the title");
}

// Which has grown as far as it can.
TEST_F(Home, AFullBagLeadsToWhereRoomIsMade) {
  using Bag = ChargeShopCommon::ChargeShopExpandType;
  std::string heard;
  const OwnedAction leaves(MenuPanel::instance.get(), [&] { heard += "leaves "; });
  for (const auto& [bag, workshop] :
       {std::pair(Bag::PILOT, "UpgradePilotPanel"), std::pair(Bag::PART, "UpgradePartsPanel")}) {
    // Each bag is refused first and accepted second. A refusal stays at home and must not run the
    // action, so four boxes leave two entries in the text.
    ChargeShopCommon::handenoSpaceNoEnoughMsg_Max(bag, leaves);
    answerSmallBox(false);
    EXPECT_TRUE(isAtHome());
    ChargeShopCommon::handenoSpaceNoEnoughMsg_Max(bag, leaves);
    answerSmallBox();
    until([&] { return screens::shown(workshop) && isFree(); }, workshop);
    goHome();
  }
  EXPECT_EQ(heard, "leaves leaves ");
}

// A newcomer's first robot may come while another screen covers the hangar.
TEST_F(Home, TheHangarShowsTheLeadersRobotHoweverLateItComes) {
  const auto leader = DataManager::instance()->GetTeamSlotList().first(
      [](const TeamSlot& slot) { return slot.teamNumber == 1 && slot.teamIndex == 0; });
  // Takes the robot out of the leader's slot and keeps its ID for later; with 0 there the hangar
  // has nothing to build.
  const int64_t robot = std::exchange(leader->robotID, 0);
  const Ref<Object> hangar = Object::make("Hangar"), platform = Object::make("Platform", hangar.get());
  const auto viewer = hangar->add<ShowingUnit>();
  // The parent and the viewer are both set before the first frame, in which the hangar would begin
  // to use them.
  viewer->UnitParent = platform;
  hangar->add<HangarRobot>()->viewer = viewer;
  frame();
  EXPECT_EQ(platform->childCount(), 0u);

  // The event is raised while the hangar is inactive, so the hangar has to catch up once it is
  // active again.
  hangar->setActive(false);
  leader->robotID = robot;
  DataManager::teamSlotListUpdatedEvent.raise();
  hangar->setActive(true);
  // One whole robot makes four children under the platform.
  until([&] { return platform->childCount() == 4; }, "the first robot");

  // After a rank-up a part is another one, under the same UID.
  const auto own = DataManager::instance()->GetRobotInsList().first(&RobotInstance::UID, robot);
  const OwnedPart body = ownedPart(own->robotPartsBodyUID);
  // This reference turns null when its object is destroyed, which is how the wait below knows that
  // the old robot is gone.
  const Ref<Object> before = &platform->child(0);
  body.item->robotPartsID = body.row->UpRankID;
  DataManager::robotPartListUpdatedEvent.raise();
  // Four children again, not eight: the new robot replaces the old one.
  until([&] { return !before && platform->childCount() == 4; }, "the better robot");
}

// What she says to a newcomer, and to whoever taps her.
TEST_F(Home, TheAdjutantSpeaks) {
  const auto adjutant = engine->world.findComponent<AdjutantPanel>();
  until([&] { return adjutant->msgboxGo->isActive(); }, "a greeting");
  // The text appears bit by bit, so it is read after it has finished.
  until([&] { return adjutant->msgLabel->isFinish(); }, "what she says");
  EXPECT_FALSE(adjutant->msgLabel->object().component<engine::Label>()->text->empty());
  // A line may begin while the box of the last one still closes.
  until([&] { return adjutant->msgboxGo->component<HelpTweener>()->isTweening(); }, "a full stop");
  adjutant->PlayTalkData(TalkData::Instance()->of(1, TalkData::FUNCTION_TYPE_2::TOUCH)[0], false);
  // Long enough for the closing of the old box to run out. Its end must not take away the box that
  // the new line has opened.
  for (int i = 0; i < 50; ++i) frame();
  EXPECT_TRUE(adjutant->msgboxGo->isActive());
  until([&] { return !adjutant->msgboxGo->isActive(); }, "the end of what she says");
  pressButton(adjutant->ButtonCV);
  until([&] { return adjutant->msgboxGo->isActive(); }, "an answer to a tap");
}

TEST_F(Home, TheSameAccountComesBackAfterAReset) {
  // Noted before the reset, to be compared with whoever logs in at the end.
  const int64_t player = account()->UID;
  openSettings();
  pressButton(SettingPanel::instance->clearDataButton);
  answerBox();
  reach(Scenes::Title);
  // Ending one layer must not free the screen; another has to hold it until the report is there.
  BlockerScripts::hideLayeredBlocker(BlockerScripts::HELP_TWEEN);  // as each group of tweens that ends
  EXPECT_TRUE(BlockerScripts::isBlocking()) << "the start button would answer";
  // The login file outlives the reset, and with it the way back to the same account.
  EXPECT_TRUE(std::filesystem::exists(Common::GetSaveDataPath("login.dat")));
  until([] { return bool(SimpleMessageBoxPanel::instance); }, "the report");
  pressButton(SimpleMessageBoxPanel::instance->ButtonOK);
  press(title + "buttonTouch");
  reach(Scenes::Home);
  EXPECT_EQ(account()->UID, player);
}

// The small settings clear what the device keeps of the server's data, and leave the player and his settings.
TEST_F(Home, TheSmallSettingsLeaveThePlayerWhereHeIs) {
  const auto panel = HomeSettingPanel::Create(*engine->world.find("UI Root (2D)/Camera"));
  until([&] { return HomeSettingPanel::instance && isFree(); }, "the panel");
  panel->sliderSound->value = 0.555f;
  // 0.555 is 55.5 percent, and the label cuts the half off instead of rounding it up to 56.
  EXPECT_EQ(*panel->labelSound->text, "55%");
  // Put there before the clearing, as a sample of the settings that must outlast it.
  engine::preferences().setInt("kept", 7);
  pressButton(panel->ClearDataButton);
  answerBox();
  until([] { return bool(SimpleMessageBoxPanel::instance); }, "the report");
  EXPECT_EQ(engine::preferences().getInt("kept"), 7);
  // Unlike the reset in the large settings, this one doesn't lead to the title.
  EXPECT_EQ(GameManager::CurrentScene(), Scenes::Home);
  EXPECT_TRUE(std::filesystem::exists(Common::GetSaveDataPath("login.dat")));
}
