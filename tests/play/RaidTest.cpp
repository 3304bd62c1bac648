// Raids, as players meet them: two devices, one giant.
#include "battle/sync/SyncBattleMain.h"
#include "battle/view/banners/EndGameEffect.h"
#include "data/store/RaidRules.h"
#include "events/raids/BossHelpQuestPanel.h"
#include "events/raids/BossHelpSelectPanel.h"
#include "events/raids/BossJoinedPanel.h"
#include "events/raids/BossQuestPanel.h"
#include "events/raids/BossQuestResultPanel.h"
#include "events/raids/OneBossQuest.h"
#include "events/raids/T3DStrongEnemyPanel.h"
#include "home/HomeStatus.h"
#include "menu/MenuPanel.h"
#include "quests/GoATKPart.h"
#include "quests/HelperPart.h"
#include "quests/MissionPanel.h"
#include "quests/MissionTypePart.h"
#include "shop/store/RefillAPPanel.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "ui/panels/HelpTweener.h"
#include "wire/battle/syncBattle.h"

// Plays raids by pressing the client's own panels, against a server that stays the same while
// clients come and go. A test goes from home to the raids' page, chooses a boss, sorties alone and
// lets the battle play itself until the client is home again, where the report appears. Between
// these steps the tests change the server's raids directly or make its answers fail. The waits
// matter: a panel is used only once it is active and uncovered, and a list only once it has a row.
class RaidJourney : public GameJourney {
 protected:
  RaidJourney() { server.isQuiet = true; }
  // Only tests with a second player make this folder; for the others remove_all() finds nothing
  // and does nothing.
  ~RaidJourney() override { std::filesystem::remove_all(folder + "-other"); }

  // Another player has a device of his own.
  void takeDevice(const std::string& name) {
    // The data folder decides who plays, so it is set before the client starts. An empty name
    // leads back to the first player's folder.
    setenv("XDG_DATA_HOME", (folder + name).c_str(), 1);
    startClient();
    engine::preferences().setInt("LastSelectedServer", byTcp);
    start();
    press(title + "buttonTouch");
  }

  // Tells whether the press was taken, so that a wait can repeat it until it is.
  static bool click(const Ref<engine::Button>& button) {
    return KilnInternalAuto::simButtonTrigger(&button->object());
  }
  template <class Panel>
  Ref<Panel> await() {
    until(
        [this] {
          // The answer is dropped: this is called in each try for what it does, not for what it
          // says.
          isAt(Scenes::Home);
          return Panel::instance && Panel::instance->object().isActive() && !isCovered();
        },
        typeid(Panel).name());
    return Panel::instance;
  }
  // Returns the first row as it is now. A list that is filled anew may have other rows, so ask
  // again after pressing anything that changes it.
  template <class Row, class Panel>
  Ref<Row> firstRow(const Ref<Panel>& panel) {
    until([&] { return !panel->questInf->getAllChild().empty(); }, "a row");
    return panel->questInf->getAllChild()[0]->object().template component<Row>();
  }

  // The first visit tells a story.
  void openRaids(bool isFirst) {
    until([] { return !passGreetings() && !MenuPanel::RealShowingAction; }, "the end of all greetings");
    press("UI Root (2D)/Camera/Home Scene/Left/AutoBar/On/ButtonSupport");
    if (isFirst) reach(Scenes::Novel);
    await<T3DStrongEnemyPanel>();
  }
  // Expects the mission panel to be on its way. The first wait finds the panel and declines a
  // helper; the second relies on that panel and repeats its press until the sortie's button takes
  // it.
  void goAlone() {
    until([] { return MissionPanel::instance && click(MissionPanel::instance->m_Helper->ButtonSelf); },
          "the way alone");
    until([] { return click(MissionPanel::instance->m_GoATK->ButtonConfirm); }, "the sortie");
  }
  // Starts on the raids' page and ends at home after the battle, whatever its outcome. The level
  // is compared as the text of the label.
  void wakeFirstBoss(const std::string& level) {
    pressButton(T3DStrongEnemyPanel::instance->RaidButton);
    const auto boss = firstRow<OneBossQuest>(await<BossQuestPanel>());
    EXPECT_EQ(*boss->LVLabel->text, level);
    pressButton(boss->SelectButton);
    goAlone();
    playBattle();
  }
  // Goes through the report and the ranking, and returns only when the ranking is gone, so that
  // the caller can press what lay beneath. The ranking has two entries: the one who woke the boss
  // and the one who brought it down.
  void takePrizes(const Ref<BossQuestResultPanel>& report) {
    EXPECT_TRUE(report->ResultPart->isActive());
    pressButton(report->BackButton);
    const auto ranking = await<BossJoinedPanel>();
    EXPECT_EQ(ranking->Ranklist->Data().size(), 2u);
    pressButton(ranking->submitButton);
    until([] { return !BossJoinedPanel::instance; }, "the end of the ranking");
  }
  void playBattle() {
    reach(Scenes::SyncBattle);
    until(
        [] {
          return BattleBase::instance && BattleBase::instance->mainState == BattleBase::MainState::Running;
        },
        "the battle");
    // Comes after the wait for Running. From here on the battle plays without presses, until its
    // closing banner.
    refCast<SyncBattleMain>(BattleBase::instance)->SwitchAutoMode(true);
    BattleBase::instance->SwitchSpeed(2);
    until(
        [] {
          // The banner can be there before its button is enabled. The wait ends only with a press
          // that was taken.
          const auto end = EndGameEffect::instance;
          return end && end->buttonQuit->isEnabled() && click(end->buttonQuit);
        },
        "its end");
    reach(Scenes::Home);
  }
};

TEST_F(RaidJourney, OneWakesTheColossusAndAnotherBringsItDown) {
  comeHome();
  openRaids(true);
  wakeFirstBoss("1");

  // The report comes by itself.
  const auto report = await<BossQuestResultPanel>();
  EXPECT_TRUE(report->HelpPart->isActive());
  EXPECT_NE(*report->DamLabel->text, "-");
  pressButton(report->helpButton);
  pressButton(await<BossHelpSelectPanel>()->submitButton);
  // The report has to be back and its help button gone before the server's record is read; until
  // then the share may still be on its way.
  until([&] { return report->object().isActive() && !report->helpButton->object().isActive(); }, "the share");
  // This is the server's own record, not a copy: what is written to it here decides the other
  // player's battle, and his victory is read from it afterwards.
  const auto boss = server.accounts.commons().raids->raids[0]->boss;
  // -1 has each bit of the mask set.
  EXPECT_EQ(boss->ShareMask, -1);
  boss->bossBlood = 100;  // others have been busy

  takeDevice("-other");
  // Only the new device is asked for this. The first one, taken up again below, goes straight
  // home.
  press(title + "Terms Condition Panel/Window/Button Confirm");
  reach(Scenes::Home);
  openRaids(true);
  pressButton(T3DStrongEnemyPanel::instance->SupportButton);
  const auto support = await<BossHelpQuestPanel>();
  pressButton(support->WorldShareButton);
  // The row is fetched anew in each try, because the first one found may still belong to the list
  // shown before the button was pressed.
  until([&] { return *firstRow<OneBossHelpQuest>(support)->NameLabel->text == "Colossus"; },
        "the world's boss");
  pressButton(firstRow<OneBossHelpQuest>(support)->SelectButton);
  goAlone();
  playBattle();
  EXPECT_EQ(boss->status, RaidRules::DEAD_KILLED);
  takePrizes(await<BossQuestResultPanel>());

  takeDevice("");
  reach(Scenes::Home);
  // This player has seen the story on his first visit, so waiting for it again would never end.
  openRaids(false);
  pressButton(T3DStrongEnemyPanel::instance->SupportButton);
  const auto results = await<BossHelpQuestPanel>();
  EXPECT_TRUE(firstRow<OneBossHelpQuest>(results)->winSprite->object().isActive());
  pressButton(firstRow<OneBossHelpQuest>(results)->SelectButton);
  takePrizes(await<BossQuestResultPanel>());
  pressButton(results->BackButton);
  // The first boss was killed, so the next one he wakes is a level higher.
  wakeFirstBoss("2");
}

// Wherever he is, the home button leads out, and nothing of the raid stays behind.
TEST_F(RaidJourney, TheHomeButtonLeadsOutOfEveryPage) {
  comeHome();
  openRaids(true);
  // Each entry starts on the raids' page and opens one way further in. The first opens nothing, so
  // that the raids' page itself is left too.
  const std::function<void()> pages[] = {
      [] {},
      [this] {
        pressButton(T3DStrongEnemyPanel::instance->SupportButton);
        await<BossHelpQuestPanel>();
      },
      [this] {
        pressButton(T3DStrongEnemyPanel::instance->RaidButton);
        pressButton(firstRow<OneBossQuest>(await<BossQuestPanel>())->SelectButton);
        until([] { return MissionPanel::instance && click(MissionPanel::instance->m_Helper->ButtonSelf); },
              "the way alone");
        // Stops before the sortie is confirmed, as the home button is to be tried on this page and
        // not in a battle.
        until([] { return MissionPanel::instance->getNowPage() == MissionPanel::Pages::ATK; }, "the sortie");
      }};
  for (const auto& open : pages) {
    open();
    pressButton(HomeStatus::instance->ButtonMenu);
    until([] { return MenuPanel::isShown() && !T3DStrongEnemyPanel::instance; }, "the main menu");
    until(
        [] { return !BossQuestPanel::instance && !BossHelpQuestPanel::instance && !MissionPanel::instance; },
        "the end of the other pages");
    // Brings back the page from which the next entry starts, and shows that the raids can be
    // opened again after each way out.
    openRaids(false);
  }
}

// A second tap comes before the next page covers the first one.
TEST_F(RaidJourney, ASecondTapOpensNothingThatStaysBehind) {
  comeHome();
  openRaids(true);
  const auto choose = [this] {
    pressButton(T3DStrongEnemyPanel::instance->RaidButton);
    const auto boss = firstRow<OneBossQuest>(await<BossQuestPanel>());
    until([&] { return click(boss->SelectButton); }, "a boss");
    // Whether this tap is taken does not matter, so its result is not checked. What counts is what
    // remains after going home.
    click(boss->SelectButton);
  };
  const auto goHome = [this](const char* left) {
    pressButton(HomeStatus::instance->ButtonMenu);
    until([] { return MenuPanel::isShown() && !isCovered(); }, "the main menu");
    // A page that the second tap has asked for may come late. These frames give it time to appear
    // before the search.
    for (int i = 0; i < 50; ++i) frame();
    // Searched by path and not by the panel's instance, which can point to one panel only and
    // would not show another left behind.
    EXPECT_FALSE(engine->world.find("UI Root (2D)/Camera/" + std::string(left))) << left;
  };
  choose();
  until([] { return MissionPanel::instance && !isCovered(); }, "the choice of a helper");
  goHome("Mission Panel");

  // Without AP the same two taps lead to the offer to refill instead of the choice of a helper.
  account()->AP = 0;
  openRaids(false);
  choose();
  until([] { return static_cast<bool>(RefillAPPanel::instance); }, "the offer to refill");
  goHome("RefillAP Panel");
}

// The raid's page also opens from the quests, in place of the hub.
TEST_F(RaidJourney, EventChaptersLeadThereToo) {
  comeHome();
  until([] { return !passGreetings() && !MenuPanel::RealShowingAction; }, "the end of all greetings");
  press("UI Root (2D)/Camera/Home Scene/Right/ButtonMission");
  until([] { return MissionPanel::instance && !isCovered(); }, "the quests");
  MissionPanel::instance->m_TypePart->onEventClick();
  const std::string rows = "UI Root (2D)/Camera/Mission Panel/Topics/Slide/chapters/View/Rows/item";
  // The rows are named by number, so this presses "item1".
  press(rows + "1");
  const auto page = await<T3DStrongEnemyPanel>();
  // Opened from a chapter, the page offers no support for others' bosses, unlike the one opened
  // from home.
  EXPECT_FALSE(page->SupportButton->object().isActive());
  pressButton(page->RaidButton);
  EXPECT_EQ(*firstRow<OneBossQuest>(await<BossQuestPanel>())->NameLabel->text, "Gate Warden");
  pressButton(BossQuestPanel::instance->BackButton);
  until([] { return !BossQuestPanel::instance; }, "the end of the list");
  press("UI Root (2D)/Camera/EventBoss2DGuiPanel/TitleBar/Button Backward");
  // The mission panel from which the page was opened has to be gone as well, not just the page.
  until([] { return MenuPanel::isShown() && !MissionPanel::instance; }, "the main menu");
}

// The player is told why, and can go on.
TEST_F(RaidJourney, RefusedAndLostRequestsLeaveThePlayerWhereHeWas) {
  comeHome();
  openRaids(true);
  pressButton(T3DStrongEnemyPanel::instance->RaidButton);
  // Starts at the list of bosses. That it can be called again after the refusal shows that the
  // player is back where he was.
  const auto wake = [this] {
    pressButton(firstRow<OneBossQuest>(await<BossQuestPanel>())->SelectButton);
    goAlone();
  };
  server.faults.push_back({.request = "RequestStrongEnemyAction",
                           .kind = devserver::Fault::refuse,
                           .refusal = {103, "Not now."}});
  wake();
  answerBox();
  EXPECT_EQ(said, "Not now.");
  server.faults.push_back({.request = "RequestStrongEnemyAction", .kind = devserver::Fault::lose});
  wake();
  answerBox();  // tries again
  playBattle();
  await<BossQuestResultPanel>();
  // The server did hear the request whose answer was lost. One raid means that the repeated one
  // has woken no second boss.
  EXPECT_EQ(server.accounts.commons().raids->raids.size(), 1u);
}

// News may come between a request and its refusal. Nobody waits for a battle after that.
TEST_F(RaidJourney, ARefusalThatFollowsNewsEndsTheWait) {
  comeHome();
  openRaids(true);
  pressButton(T3DStrongEnemyPanel::instance->RaidButton);
  const auto boss = firstRow<OneBossQuest>(await<BossQuestPanel>());
  // The server never hears this request, so the only answers are those sent by hand below.
  server.faults.push_back({.request = "RequestStrongEnemyAction", .kind = devserver::Fault::drop});
  pressButton(boss->SelectButton);
  goAlone();
  until([this] { return server.faults.empty(); }, "the request");
  const auto session = server.sessionOf(account()->UID);
  // The order is the point of the test: first news that is no answer to the request, then the
  // refusal that has to end the wait.
  session->send(ResponseStrongEnemy{.bUpdated = true}, "CB_IsStrongEnemyMostUpdated");
  session->send(ResponseStrongEnemy{.result = 1}, "CB_SearchForNewStrongEnemy");
  answerSmallBox();
  // Forgets what was noted so far, so that the last check sees only what the late message causes.
  events.clear();
  session->send(ResponseStartSyncBattle{}, "CB_LoginSyncBattle");  // of another one
  // 40 * 50 makes 2000 frames. The scene is checked in each of them, as a look at the end alone
  // would miss a start that was taken back.
  for (int frames = 0; frames < 40 * 50; ++frames) {
    frame();
    ASSERT_EQ(GameManager::NextScene(), Scenes::Home) << "he has not gone there";
  }
  EXPECT_THAT(events, testing::Not(testing::Contains("failure")));
}

// He is killed in the middle of a battle, returns to it, and attacks once more from its report; then he is
// killed again, and has had enough.
TEST_F(RaidJourney, ABattleOutlivesTheClient) {
  comeHome();
  openRaids(true);
  pressButton(T3DStrongEnemyPanel::instance->RaidButton);
  pressButton(firstRow<OneBossQuest>(await<BossQuestPanel>())->SelectButton);
  goAlone();
  reach(Scenes::SyncBattle);
  // The same folder again: a new client with the same saved data takes the place of the one in
  // battle.
  takeDevice("");
  answerBox();
  playBattle();
  const auto report = await<BossQuestResultPanel>();
  pressButton(report->ContinueButton);
  goAlone();
  reach(Scenes::SyncBattle);
  takeDevice("");
  // This time he declines to return. He comes home to a report, and the server counts the fight as
  // lost.
  answerBox(false);
  reach(Scenes::Home);
  await<BossQuestResultPanel>();
  const auto raid = server.accounts.commons().raids->raids[0];
  EXPECT_EQ(raid->fights[0]->battleStatus, RaidRules::BATTLE_LOSE);
}

// The server tells it once, and this time only after the player was told that no answer comes.
TEST_F(RaidJourney, AResultIsShownHoweverLateItComes) {
  comeHome();
  openRaids(true);
  wakeFirstBoss("1");
  pressButton(await<BossQuestResultPanel>()->CancelButton);
  // A time long past, so that the server's next poll() ends the raid.
  server.accounts.commons().raids->raids[0]->boss->expiredTime = 1;
  server.poll();
  pressButton(await<BossHelpQuestPanel>()->BackButton);
  until([] { return !BossHelpQuestPanel::instance; }, "the raids");
  pressButton(T3DStrongEnemyPanel::instance->SupportButton);
  const auto row = firstRow<OneBossHelpQuest>(await<BossHelpQuestPanel>());
  until([&] { return row->ComfirmPart->isActive(); }, "the boss's escape");
  // The delay is longer than the client's patience: first the player is told that no answer comes,
  // and only the clock's advance below lets the answer out.
  server.faults.push_back({.request = "RequestStrongEnemyAction",
                           .kind = devserver::Fault::delay,
                           .by = engine::TimeSpan::fromSeconds(60)});
  pressButton(row->SelectButton);
  answerBox();
  EXPECT_EQ(said, "The server does not answer. Please try again.");
  clock.advance(engine::TimeSpan::fromSeconds(60));
  EXPECT_TRUE(await<BossQuestResultPanel>()->loseSpr->object().isActive());
}

// The boss escapes while the connection is lost: the player finds its result all the same, and by the back
// key he is out again.
TEST_F(RaidJourney, WhatHappenedDuringAnOutageIsNotLost) {
  comeHome();
  openRaids(true);
  wakeFirstBoss("1");
  // Presses the back key until the panel is gone. The reference passed in turns empty by itself at
  // that moment, which ends the wait.
  const auto goBack = [this](const auto& panel) {
    until(
        [&, step = 0]() mutable {
          // Raised in tries 0, 50, 100 and so on. A key in each try could also close the page
          // beneath before this one is seen to be gone.
          if (step++ % 50 == 0) engine::module<engine::Input>().backPressed.raise();
          return !panel;
        },
        "the way back");
  };
  goBack(await<BossQuestResultPanel>());
  const auto support = await<BossHelpQuestPanel>();
  server.faults.push_back({.request = "RequestStrongEnemyAction", .kind = devserver::Fault::cut});
  pressButton(support->WorldShareButton);
  until([&] { return server.faults.empty(); }, "the cut");
  // The boss has to escape between the cut and the new login that follows the answered box;
  // otherwise the client would hear of it over a living connection.
  server.accounts.commons().raids->raids[0]->boss->expiredTime = 1;
  server.poll();
  answerBox();
  goBack(support);
  pressButton(T3DStrongEnemyPanel::instance->SupportButton);
  const auto row = firstRow<OneBossHelpQuest>(await<BossHelpQuestPanel>());
  until([&] { return row->ComfirmPart->isActive(); }, "its result");
  pressButton(row->SelectButton);
  const auto result = await<BossQuestResultPanel>();
  EXPECT_TRUE(result->loseSpr->object().isActive());
  EXPECT_FALSE(result->prizeBGTween->object().isActive()) << "there are no prizes";
  goBack(result);
  goBack(await<BossJoinedPanel>());
}
