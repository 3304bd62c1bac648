// A player in the nations' war for the strongholds of the front.
#include "battle/view/banners/EndGameEffect.h"
#include "core/texts/Localize.h"
#include "devserver/war/War.h"
#include "engine/ui/Sprite.h"
#include "engine/view/Camera.h"
#include "rules/war/NationWarCommon.h"
#include "tests/play/GameJourney.h"
#include "ui/lists/InfiniteItemBehavior.h"
#include "ui/lists/InfiniteListPopulator.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/BFControlPanel.h"
#include "war/battlefield/bar/BFControlTeamPanel.h"
#include "war/battlefield/bar/BFTeamControlButton.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/Battlefield.h"
#include "war/battlefield/panels/BFBattleRecordPanel.h"
#include "war/battlefield/popups/BFFightResultPanel.h"
#include "war/battlefield/popups/BFMessagePanel.h"
#include "war/battlefield/popups/BFRankingPanel.h"
#include "war/nation/OneWarBattleRecord.h"

namespace {

using devserver::War;

// Most tests set the server's war to a chosen second, let the scene follow, and give orders either
// by the control bar or straight to the main class. Changes to the server's data reach the client
// only when they are sent or asked for.
class BattlefieldJourney : public GameJourney {
 protected:
  // Strongholds are numbered from 1, so lists of them are read at the number less one.
  static constexpr int32_t base = 1, nextToBase = 2, front = 4;  // strongholds of PKU
  static constexpr int32_t nobodys = 5, enemys = 7;

  BattlefieldJourney() {
    server.isQuiet = true;
    engine::preferences().setInt("isShowStrongholdTutorial", 1);
    comeHome();
    server.war.campaign.book(account()->UID);
    until([] { return NationWarCommon::isYourStrongHoldWarHappening(); }, "his session");
  }
  // Returns as soon as the scene exists, still covered by its preparation. Tests that disturb the
  // preparation use this, the others enter.
  void setOut() {
    BattlefieldMain::ShowBattlefield(server.war.campaign.front(), false);
    until([] { return static_cast<bool>(BattlefieldMain::instance); }, "the battlefield");
  }
  void enter() {
    setOut();
    until([] { return !isCovered(); }, "the end of the preparation");
  }
  void enterBattle() {
    server.war.turnTo(War::freeze + 1);
    enter();
    until([] { return main().isWarStart(); }, "the battle");
  }

  static BattlefieldMain& main() { return *BattlefieldMain::instance; }
  static const BFTeamInfo& team(int32_t slot) { return main().GetTeamInfo(slot); }
  void tap(int32_t area) {
    const auto place = Battlefield::instance->stronghold(area)->object().position();
    tap(engine::Vec2(main().mainCam->worldToScreen(place)));
  }
  // Press and release get a frame each, as both in the same one could pass unseen.
  void tap(engine::Vec2 pixel) {
    auto& input = engine::module<engine::Input>();
    input.press(engine::Input::mouse, pixel);
    frame();
    input.release(engine::Input::mouse);
    frame();
  }
  void agree() { pressButton(BFMessagePanel::instance->buttonConfirm); }
  // Waits for the panel to close as well as for the new place. Otherwise the next agree could
  // press the button of the old message.
  void deploy(int32_t slot, int32_t area) {
    main().TeamDeploy(slot);
    tap(area);
    agree();
    until([=] { return team(slot).regionID == area && !BFMessagePanel::instance->isActive(); },
          "a team's place at the front");
  }

  // Hides the inherited method of the same name. Time moves second by second with five frames
  // after each, so that both sides handle what falls due on the way instead of one great leap.
  void pass(int seconds) {
    for (int i = 0; i < seconds; ++i) {
      clock.advance(engine::TimeSpan(0, 0, 1));
      for (int frames = 0; frames < 5; ++frames) frame();
    }
  }
  // By the control bar.
  static const BFTeamControlButton& card(int32_t slot) {
    return *BFControlPanel::instance->teamButtons[static_cast<size_t>(slot - 1)];
  }
  // A card that is already selected is not pressed again. The option belongs to whichever team is
  // selected, so this has to come first.
  void order(int32_t slot, const Ref<engine::Button>& option) {
    until(
        [=] {
          return card(slot).selectedGO->isActive() ||
                 !KilnInternalAuto::simButtonTrigger(&card(slot).buttonTeam->object());
        },
        "a selected team");
    pressButton(option);
  }
  // The march must have begun before the clock moves, or the time would pass before the server had
  // counted from its start.
  void march(int32_t slot, int32_t area) {
    order(slot, BFControlTeamPanel::instance->buttonMove);
    tap(area);
    until([=] { return team(slot).clientStatus == BattlefieldCommon::ClientTeamStatus::Move; }, "a march");
    pass(War::marchTime);
    until([=] { return team(slot).regionID == area; }, "its end");
  }
  // Written straight into the server's data and not sent. It has to be done before the attack,
  // whose result is reckoned from it.
  void nearlyTake(int32_t area) {  // the next won fight decides
    server.accounts.commons().wars->strongholds[static_cast<size_t>(area - 1)]->data->PKUPoints = 95;
  }
  // Takes one result. With several waiting, each call waits for the next and presses until it is
  // closed.
  void seeResult() {
    until([] { return BFFightResultPanel::instance->isShowing; }, "a result");
    until(
        [] {
          KilnInternalAuto::simButtonTrigger(&BFFightResultPanel::instance->FullScreenBtn->object());
          return !BFFightResultPanel::instance->isShowing;
        },
        "the end of a result");
  }
  static int32_t ownerOf(int32_t area) { return main().strongholdInfos().at(area).owner; }

  // The client does not notice a closed session until it sends something, hence the heartbeats.
  // The seconds pass while he is cut off.
  void breakConnection(int seconds = 0) {
    server.sessionOf(account()->UID)->close();
    clock.advance(engine::TimeSpan(0, 0, seconds));
    until(
        [] {
          NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
          return GameMain::logining == GameMain::loginStatus::None;
        },
        "the failure");
    // Without this the assets of an earlier login would count as the new connection, and the wait
    // would end too early.
    events.clear();
    until(
        [this] {
          if (const auto& box = MessageBoxPanel::instance)
            KilnInternalAuto::simButtonTrigger(&box->ButtonConfirm->object());
          return !MessageBoxPanel::instance && std::ranges::count(events, "assets") > 0;
        },
        "a new connection");
  }

  // The final ranking opens only after the banner has been pressed away, so the press is repeated
  // until it shows.
  void seeEnd() {  // of the war
    until(
        [] {
          KilnInternalAuto::simButtonTrigger(&EndGameEffect::instance->buttonQuit->object());
          return BFRankingPanel::instance->isShow;
        },
        "the final ranking");
  }

  // As the server has it.
  StrongholdTeamData& row(int32_t slot) {
    const auto session = server.sessionOf(account()->UID);
    return *devserver::row(server.war.enlist(session->changePlayer())->teams, &StrongholdTeamData::teamslot,
                           slot);
  }
  // Sets the row to what a lost fight leaves, with the repair running from now, and sends it.
  // Waiting for the client matters, as the next press depends on the team's state there.
  void beat(int32_t slot) {
    const auto session = server.sessionOf(account()->UID);
    row(slot).status = static_cast<int32_t>(BattlefieldCommon::ServerTeamStatus::Repairing);
    row(slot).blood = 0;
    row(slot).actionCDExpiredTime = server.utcNow().toUnixSeconds() + War::repairTime;
    server.war.news.sendTeams(*server.war.enlist(session->changePlayer()));
    until([=] { return team(slot).hp == 0; }, "a beaten team");
  }
};

TEST_F(BattlefieldJourney, AMapThatDoesNotComeIsAskedForOverANewConnection) {
  server.war.turnTo(War::freeze + 1);
  server.faults.push_back({.request = "RequestWorldWarAction", .kind = devserver::Fault::drop});
  enter();
  // An empty list shows that the first request was indeed dropped, so the map that is there came
  // from a later one. No box may be left to trouble him.
  EXPECT_TRUE(server.faults.empty());
  EXPECT_TRUE(Battlefield::instance->stronghold(front));
  EXPECT_FALSE(MessageBoxPanel::instance);
}

TEST_F(BattlefieldJourney, APlayerFightsToTheEndOfTheWar) {
  enterBattle();
  const auto& orders = BFControlTeamPanel::instance;
  for (const auto& [slot, area] : {std::pair(1, front), std::pair(2, nextToBase)}) {
    order(slot, orders->buttonDeploy);
    tap(area);
    agree();
    // The two names are copied into the lambda because not every compiler lets it capture
    // structured bindings.
    until([=, slot = slot,
           area = area] { return team(slot).regionID == area && !BFMessagePanel::instance->isActive(); },
          "a team at the front");
  }

  march(1, enemys);
  // Only after the march, so that the fight that follows is the one that decides.
  nearlyTake(enemys);
  order(1, orders->buttonAttack);
  seeResult();
  pass(1);
  // Owner 1 is the side whose points were raised.
  until([] { return ownerOf(enemys) == 1; }, "a stronghold taken by hand");

  march(2, nobodys);
  nearlyTake(nobodys);
  order(2, orders->buttonAuto);
  seeResult();
  pass(1);
  until([] { return ownerOf(nobodys) == 1; }, "a stronghold taken in auto mode");

  beat(1);
  // The card of a beaten team opens a message with ways to repair it, instead of selecting it for
  // orders.
  pressButton(card(1).buttonTeam);
  pressButton(BFMessagePanel::instance->button3);  // with the kit that new players have
  until([] { return team(1).hp == 100; }, "a repaired team");

  pressButton(BFControlPanel::instance->buttonReport);
  const auto fights = [] { return BFBattleRecordPanel::instance->battleRecordSCRView->getAllChild(); };
  until([&] { return !fights().empty(); }, "the fights");
  EXPECT_EQ(*BFBattleRecordPanel::instance->PanelBG->sprite, "report_red_BG") << "of his nation";
  pressButton(fights().front()->component<OneWarBattleRecord>()->SelectButton);
  watchReplay(Scenes::Battlefield);
  until([&] { return !isCovered() && BFBattleRecordPanel::instance->isActive(); }, "the fights again");
  pressButton(BFBattleRecordPanel::instance->ButtonClose);

  // The last second of the battle is over here, so the banner and then the ranking follow.
  server.war.turnTo(War::freeze + War::battle);
  seeEnd();
  until(
      [this] {
        tap(engine::Vec2(20, 20));  // beside it
        return GameManager::NextScene() == Scenes::Home;
      },
      "the way home");
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "home");
}

TEST_F(BattlefieldJourney, ATargetThatIsChosenTwiceIsPaidOnce) {
  enterBattle();
  const size_t before = asked("RequestWorldWarAction");
  const int32_t ore = account()->ResourceS;
  // Both choices are made without a frame between them, before the first has been answered. The
  // first one has to win.
  for (const int32_t area : {base, nextToBase}) main().TeamDeploy(1, Battlefield::instance->stronghold(area));
  agree();
  until([] { return team(1).regionID > 0; }, "a team at the front");
  EXPECT_EQ(team(1).regionID, base);
  // A second accepted choice would add requests of its own, beyond the two for one deployment.
  EXPECT_EQ(asked("RequestWorldWarAction"), before + 2) << "for the cost, and to pay it";
  EXPECT_LT(account()->ResourceS, ore);
}

TEST_F(BattlefieldJourney, ResultsThatComeTogetherAreShownInTurn) {
  enterBattle();
  for (const int32_t slot : {1, 2}) {
    deploy(slot, front);
    // Changed at the server only, which spares the march. The client still has the team at the
    // front.
    row(slot).areaID = enemys;  // as if it had marched there
  }
  // No frame runs between the two orders, so the second result comes while the first is on show or
  // about to be.
  for (const int32_t slot : {1, 2}) main().TeamAttack(slot, Battlefield::instance->stronghold(enemys));
  seeResult();
  seeResult();
}

TEST_F(BattlefieldJourney, ResultsOfFightsGiveWayToThatOfTheWar) {
  enterBattle();
  for (const int32_t slot : {1, 2}) {
    deploy(slot, front);
    row(slot).areaID = enemys;
  }
  for (const int32_t slot : {1, 2}) main().TeamAttack(slot, Battlefield::instance->stronghold(enemys));
  const auto isShown = [] { return BFFightResultPanel::instance->isShowing; };
  until(isShown, "the first result");
  server.war.turnTo(War::freeze + War::battle);
  // Nobody presses here: the end of the war itself has to close the result.
  until([&] { return !isShown(); }, "its end");
  seeEnd();
  // The second result is still waiting at this point. A hundred frames give it every chance to
  // appear wrongly.
  for (int i = 0; i < 100; ++i) {
    frame();
    ASSERT_FALSE(isShown()) << "the second one, behind the ranking";
  }
}

// Both teams want something at the same time.
TEST_F(BattlefieldJourney, TheTeamThatWasAskedForIsRepaired) {
  enterBattle();
  deploy(1, front);
  deploy(2, front);
  beat(1);
  beat(2);
  main().TeamRepair(1);
  until([] { return BFMessagePanel::instance->isActive(); }, "the cost");
  // Comes while the cost for the first team is open. The refusal must not make the answer below
  // count for the second team.
  main().TeamAttack(2, true);  // refused
  answerBox();
  EXPECT_EQ(said, Localize::Get("[MSG00021]"));
  agree();
  until([] { return team(1).hp == 100; }, "the repair");
  // The second team stays beaten, so the repair went to the one he had asked for.
  EXPECT_EQ(team(2).hp, 0);
}

// The map that he waits for, and later the cost of a march, go with the connection.
TEST_F(BattlefieldJourney, AnswersThatAreLostDoNotHoldHimUp) {
  server.war.turnTo(War::freeze + 1);
  // Not enter, which would wait until the map is there: the connection has to break before that.
  setOut();
  breakConnection();
  until([] { return !isCovered() && main().isWarStart(); }, "the battlefield");

  main().TeamDeploy(1, Battlefield::instance->stronghold(base));
  breakConnection();
  until(
      [frames = 0]() mutable {  // as long as nothing happens, he tries again
        // Only rounds with nothing to confirm are counted, and every hundredth of them gives the
        // order again. After 250 such rounds he has tried twice more. While a cost is on show it
        // is confirmed instead.
        if (!KilnInternalAuto::simButtonTrigger(&BFMessagePanel::instance->buttonConfirm->object()) &&
            ++frames % 100 == 0)
          main().TeamDeploy(1, Battlefield::instance->stronghold(base));
        return team(1).regionID == base;
      },
      "a team at the front");
}

// No order ends the session here, but the time that passes on both sides.
TEST_F(BattlefieldJourney, TheWinnerIsKnownWhenTheTimeIsUp) {
  server.war.turnTo(War::freeze + War::battle - 5);
  enter();
  deploy(1, base);
  // Opens the panel for orders so that the end of the war finds it open and has to close it.
  pressButton(card(2).buttonTeam);
  EXPECT_TRUE(BFControlTeamPanel::instance->isActive());
  // Five seconds were left at most, so eight lead past the end with some to spare.
  pass(8);
  seeEnd();
  EXPECT_FALSE(BFControlTeamPanel::instance->isActive()) << "nobody takes orders any more";
  EXPECT_NE(DataManager::instance()->strongholdBattleResult()->winner, 0);
}
TEST_F(BattlefieldJourney, WhoeverWasCutOffAtTheEndHearsOfItAllTheSame) {
  server.war.turnTo(War::freeze + War::battle - 5);
  enter();
  // Of these seconds five finish the battle and the rest follows, which leaves about 25 in the
  // next war. The result must still be that of the one he was in.
  breakConnection(War::rest + 30);  // the next one has begun
  seeEnd();
  EXPECT_NE(DataManager::instance()->strongholdBattleResult()->winner, 0);
}

// A war that ends while the scene is prepared sends no map any more.
TEST_F(BattlefieldJourney, WhoeverComesForTheEndOfTheWarSeesWhoHasWon) {
  server.war.turnTo(War::freeze + War::battle - 9);
  enter();
  BattlefieldMain::ExitBattlefield();
  reach(Scenes::Home);
  until([] { return !isCovered(); }, "home");
  // The first visit left a map with the client, which would hide that none is sent this time.
  DataManager::instance()->StrongholdFinish(0);  // nothing of the map is left
  setOut();
  // Ten seconds against the nine that were left: the war ends while he is still waiting behind the
  // cover.
  clock.advance(engine::TimeSpan(0, 0, 10));
  until([] { return !isCovered(); }, "the end of the preparation");
  seeEnd();
}

TEST_F(BattlefieldJourney, WhoeverComesTooLateIsSentHome) {
  server.war.turnTo(War::freeze + War::battle - 1);
  setOut();
  // One second before the end he may still set out, one after it he is turned away. The wait in
  // between is only for the scene to exist.
  server.war.turnTo(War::freeze + War::battle + 1);
  answerBox();
  EXPECT_EQ(said, "This battle is over.");
  reach(Scenes::Home);
}

// Before the answer, on the camera's way, during the burst, and under the result.
TEST_F(BattlefieldJourney, WhoeverLeavesDuringAFightIsAtHomeAndMayComeBack) {
  enterBattle();
  deploy(1, front);
  // The four counts are frames after the order to attack, one for each moment named above.
  for (const int frames : {0, 12, 36, 96}) {
    row(1).areaID = enemys;  // as if it had marched there, and rested
    // The fight of the round before left its own place and waiting time, so both are set again
    // each time. Only then can the team attack.
    row(1).actionCDExpiredTime = 0;
    server.war.news.sendTeams(*server.war.enlist(server.sessionOf(account()->UID)->changePlayer()));
    until([] { return team(1).regionID == enemys && team(1).expiryTime == 0; }, "a ready team");
    main().TeamAttack(1);
    for (int i = 0; i < frames; ++i) frame();
    BattlefieldMain::ExitBattlefield();
    reach(Scenes::Home);
    until([] { return !isCovered(); }, "home");
    // Coming back has to work after each of them, and the next round needs the scene.
    enter();
  }
}

// The player looks away and back at any moment, also in that in which the battle begins.
TEST_F(BattlefieldJourney, TheBattleBeginsOnceWhereverHeLooks) {
  server.war.turnTo(War::freeze - 3);
  setOut();
  int starts = 0;
  BattlefieldMain::BattleStartEvent.add(&main(), [&] { ++starts; });
  // Forty steps of a quarter second make ten seconds, and the battle begins after three, at about
  // the twelfth step. Focus changes every second step and pause every third, so their combinations
  // repeat after six.
  for (int i = 0; i < 40; ++i) {
    engine->focused(i % 2 == 0);
    engine->paused(i % 3 == 0);
    clock.advance(engine::TimeSpan::fromSeconds(0.25));
    for (int frames = 0; frames < 4; ++frames) frame();
  }
  until([] { return !isCovered(); }, "the battlefield");
  // Looking back may bring the state of the war again, but it must not announce the start a second
  // time.
  EXPECT_EQ(starts, 1);
  // The numbers of both sides must add up to the list of players, so nobody is counted twice or
  // left out.
  EXPECT_EQ(main().bfInfo().PKUPeopleNum + main().bfInfo().USHPeopleNum, std::ssize(main().playerInfos()));
}

}  // namespace
