// Teams that are away while the player goes on.
#include "battle/sync/result/LevelUpEffect.h"
#include "devserver/war/War.h"
#include "home/HomeSceneLink.h"
#include "net/JSONPacketRouter.h"
#include "quests/GoATKPart.h"
#include "quests/MissionPanel.h"
#include "quests/NorExpeditionInfo.h"
#include "rewards/model/AniDrawResultPanel.h"
#include "rules/formulas.h"
#include "rules/war/ExpeditionCommon.h"
#include "rules/war/NationWarCommon.h"
#include "tests/play/GameJourney.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/map/BFStronghold.h"
#include "war/battlefield/map/Battlefield.h"
#include "war/battlefield/popups/BFFightResultPanel.h"
#include "war/battlefield/popups/BFMessagePanel.h"
#include "war/expeditions/ExpedWarDetail.h"
#include "war/expeditions/ExpeditionEndEffect.h"
#include "war/expeditions/ExpeditionPanel.h"
#include "war/expeditions/ExpeditionResult.h"
#include "war/expeditions/ExpeditionResultPanel.h"
#include "war/expeditions/NorExpeditionResultPanel.h"
#include "winQuest.h"
#include "wire/battle/expeditions.h"
#include "wire/battle/war.h"
#include "wire/master/expeditions.h"
#include "wire/player/teams.h"

namespace {

// Plays expeditions from start to report through the game's own screens, against a development
// server that lives in the test and a clock that the test moves. There are two kinds, ordinary
// ones and those of the nation war, and they share one page but have different reports. A test
// comes home or joins the war, opens the page, sends a team, moves the clock past the end and goes
// home, where the report comes up. Helpers press buttons by scene path and then wait for the state
// the next step needs, so they work only from the right screen. Faults queued at the server
// disturb a chosen request on the way.
class ExpeditionJourney : public GameJourney {
 protected:
  // The other two paths are built from home, so it has to stay first: members are initialised in
  // the order of their declaration.
  const std::string home = "UI Root (2D)/Camera/", page = home + "Expedition Panel/",
                    map = home + "National Map Panel/";

  // Runs before each test's body, so the tables are changed before the player logs in.
  ExpeditionJourney() {
    server.isQuiet = true;
    engine::preferences().setInt("isShowStrongholdTutorial", 1);
    server.world.change([](DSStuff& tables) {  // they always find something
      for (const auto& row : tables.expeditionList) row->Reward1Rate = 100;
    });
  }
  // Starts from the home scene and opens the page with the ordinary expeditions; those of the war
  // are reached by openWar.
  void openExpeditions() {
    press(home + "Home Scene/Right/ButtonMission");
    press(home + "Mission Panel/Button Expedition");
    until([] { return static_cast<bool>(ExpeditionPanel::instance); }, "the expeditions");
  }
  // Needs the expedition page to be open and leaves it open. The tests rely on team 2 being the
  // one that goes, which keeps team 1 free for other orders.
  void sendTeam() {  // the second one, which is offered first
    press(page + "Button Start");
    confirmTeam();
  }
  // Expects the page of teams. Both waits are needed: before the effect has appeared its instance
  // is null as well, so waiting for the end alone would succeed at once.
  void confirmTeam() {
    press(home + "Mission Panel/GoATK Part/Bottom/Slide/ExpeditionPart/ButtonConfirm2");
    until([] { return static_cast<bool>(ExpeditionEndEffect::instance); }, "the start");
    until([] { return !ExpeditionEndEffect::instance; }, "its end");
    EXPECT_TRUE(ExpeditionPanel::instance && ExpeditionPanel::instance->object().isActive());
  }
  // The level is set before the player comes home, so that he is already at 10 when the banner of
  // the war is pressed. The back key test counts on this level, too.
  void joinWar() {
    constexpr int32_t entryLevel = 10;
    server.startAt(entryLevel);
    comeHome();
    press(home + "Home Scene/Right/eventBannerList/View/Rows/item2");
    press(home + "Join Nation Panel/PKU/Join");
    answerSmallBox();
  }
  // The national map has to be showing, as it is after joinWar or
  // HomeSceneLink::gotoNationalWarPanel.
  void openWar() {  // from the map
    press(map + "allPointAreas/06/OneLandMark/Sign");
    press(home + "Area Selected Panel/Window/Button Expeditions");
    until([] { return static_cast<bool>(ExpeditionPanel::instance); }, "the expeditions");
  }
  // Books a session for another area, enters its battlefield, marches team 1 from the own
  // stronghold to the enemy's and has it fight there. It must start on the map, with team 2 away,
  // because the refusal of that team is part of what is checked. It ends in the home scene with
  // the zone open.
  void fightAtTheFront() {
    using devserver::War;
    constexpr int32_t own = 4, enemys = 7;  // strongholds
    server.war.turnTo(War::freeze);
    const int32_t session = server.war.campaign.sessionOfDay();
    press(map + "allPointAreas/28/OneLandMark/Sign");
    press(home + "Area Selected Panel/Window/Button Book");
    // Rows count from 0 and sessions from 1: session 3 is booked at item2.
    press(home + "StrongHoldBookingPanel/Window/List/View/Rows/item" + std::to_string(session - 1) +
          "/Select");
    press(home + "StrongHoldBookingPanel/Window/Button Save");
    answerSmallBox();
    press(home + "StrongHoldBookingPanel/Window/Button close");
    press(home + "Area Selected Panel/Window/Button Detail");
    // The battlefield's instance alone is not enough, since orders should wait until nothing
    // covers the screen.
    until([] { return BattlefieldMain::instance && !isCovered(); }, "the battlefield");

    const auto war = BattlefieldMain::instance;
    const auto send = [&](int32_t team, int32_t area) {
      war->TeamDeploy(team, Battlefield::instance->stronghold(area));
    };
    // Team 2 is on its expedition, so this order brings up a box, which has to be answered before
    // team 1 gets its own.
    send(2, own);
    answerBox();
    EXPECT_EQ(said, "This team is away on an expedition.");
    send(1, own);
    pressButton(BFMessagePanel::instance->buttonConfirm);
    // The region tells that the order was carried out, the closed panel that the screen is free
    // again.
    until([&] { return war->GetTeamInfo(1).regionID == own && !BFMessagePanel::instance->isActive(); },
          "a team at the front");
    clock.advance(engine::TimeSpan(0, 0, 1));  // it gets ready
    until(
        [&] {
          send(1, enemys);  // is ignored until the last order has been answered
          return war->GetTeamInfo(1).clientStatus == BattlefieldCommon::ClientTeamStatus::Move;
        },
        "its march");
    // The condition moves time itself: each check adds one second, so the march takes as long as
    // it needs and no travel time is written down here.
    until(
        [&] {
          clock.advance(engine::TimeSpan(0, 0, 1));
          return war->GetTeamInfo(1).regionID == enemys;
        },
        "its arrival");
    war->TeamAttack(1);
    until([] { return BFFightResultPanel::instance->isShowing; }, "its fight");
    BattlefieldMain::ExitBattlefield();
    reach(Scenes::Home);
    until([] { return screens::shown("AreaSelectedPanel") && !isCovered(); }, "the zone");
  }
  // Waits for the menu, not for the reports that may come up over it. A caller goes on with
  // readReport or awaitReport, or waits until RealShowingAction is empty.
  void goHome() {
    press(home + "Status bar/Top/ButtonMenu");
    until([] { return MenuPanel::isShown(); }, "home");
    expectNothingElse();
  }
  // Uses EXPECT, so that one run names all the screens that stayed and not just the first.
  static void expectNothingElse() {
    for (const char* screen : {"ExpeditionPanel", "AreaSelectedPanel", "NationalMapPanel", "MissionPanel"})
      EXPECT_FALSE(screens::shown(screen)) << screen << " stays";
  }
  // A war expedition starts with three battles, and one is over after ten minutes: 3 x 10 minutes,
  // and a second to be past the last. Only the first entry is looked at, so the list must not be
  // empty, and with several teams a test needs a wait of its own.
  void finishWar() {
    clock.advance(engine::TimeSpan(0, 30, 1));
    until([] { return NationWarCommon::getRuninngExpeditionDatas()[0]->finish == 1; }, "the last battle");
  }
  // The fault stays in the queue until a request of that name arrives. Call it right before the
  // step that is meant, or an earlier request of the same name uses it up.
  void loseNext(const char* request, devserver::Fault::Kind kind) {
    server.faults.push_back({.request = request, .kind = kind});
  }
  // Moves 35 seconds on in single steps with 60 frames each, so that the client can act on the
  // time that passes. By then it must have given up and shown its box, which is answered here.
  void waitInVain() {
    for (int second = 0; second < 35; ++second) {
      clock.advance(engine::TimeSpan(0, 0, 1));
      for (int frames = 0; frames < 60; ++frames) frame();
    }
    answerBox();
  }
  // Goes through all that precedes a report and leaves the report itself open. Panel selects the
  // kind, ordinary or war.
  template <class Panel>
  void awaitReport() {
    until([] { return static_cast<bool>(ExpeditionEndEffect::instance); }, "the team's return");
    // The buttons are triggered again on each check, because a banner or a draw may be there
    // before it can be closed. The draw is passed by if it shows up, and the wait ends when the
    // report's own close button is active.
    until(
        [] {
          if (const auto& banner = ExpeditionEndEffect::instance)  // at rest it can be closed
            KilnInternalAuto::simButtonTrigger(&banner->buttonQuit->object());
          if (const auto& show = AniDrawResultPanel::instance)
            for (const auto& button : {show->skipBtn, show->fullscreenBtn})
              KilnInternalAuto::simButtonTrigger(&button->object());
          return Panel::instance && Panel::instance->result->CloseButton->object().isActive();
        },
        "its report");
  }
  // Closes the report and then waits for an idle menu. That suits the last report of a visit; with
  // another one to follow, use awaitReport and close the first by hand.
  template <class Panel>
  void readReport() {
    awaitReport<Panel>();
    pressButton(Panel::instance->result->CloseButton);
    until([] { return MenuPanel::isShown() && !MenuPanel::RealShowingAction; }, "home");
  }
};

// The team's time runs out during the battle, yet its report waits until the player is home again.
TEST_F(ExpeditionJourney, ATeamIsAwayWhileAQuestIsPlayed) {
  comeHome();
  openExpeditions();
  sendTeam();
  EXPECT_TRUE(ExpeditionCommon::isTeamExpedtioning(2));
  // The fallback of 1 lets the check pass if no team has been stored at all.
  EXPECT_NE(engine::preferences().getInt("LastTeam", 1), 2) << "is offered for the next quest";
  press(page + "TitleBar/Button Backward");
  until([] { return MenuPanel::isShown() && !ExpeditionPanel::instance; }, "home");
  GameMain::instance()->StartQuest(1001, 1, 0);
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  const int32_t money = account()->Money;
  // Two minutes and a second are enough for the ordinary expedition that sendTeam starts; the
  // other tests use the same step.
  clock.advance(engine::TimeSpan(0, 2, 1));
  winQuest(1);
  reach(Scenes::Result);
  leaveResult();
  reach(Scenes::Home);
  // Taken before the report, so that the quest's gain and the prize stay apart: from 1000 with 200
  // won, the report has to lead to 1700.
  const int32_t won = account()->Money - money;
  goHome();
  readReport<NorExpeditionResultPanel>();
  EXPECT_EQ(account()->Money, money + won + 500);
  EXPECT_FALSE(ExpeditionCommon::isTeamExpedtioning(2));
}

// Its lines ask for nothing, and are red all the same.
TEST_F(ExpeditionJourney, ATeamThatNobodyLeadsIsToldWhy) {
  comeHome();
  openExpeditions();
  press(page + "Button Start");
  // A reference to the page's own part, so it shows the new texts after each change of team.
  const auto& info = *GoATKPart::instance->m_NMEI;
  // Switches to a team and returns the reason shown for it, or an empty string if there is none.
  // On the way it checks that the red line and the reason appear together.
  const auto reasonOf = [&](int team) {
    press(home + "Mission Panel/GoATK Part/Top/Slide/Team " + std::to_string(team));
    until([&] { return GoATKPart::instance->curTeam == team; }, "the team");
    const bool isRed = info.Request1Cation->text->starts_with("[FF5D4A]Leader: any level[-]\n");
    EXPECT_EQ(isRed, info.Missing->isActive());
    return info.Missing->isActive() ? *info.MissingLabel->text : "";
  };
  EXPECT_EQ(reasonOf(3), "Nobody is in this team.");
  EXPECT_EQ(reasonOf(2), "");
  // Changes the client's data behind the page's back. Team 2 is still selected, so the page has to
  // go to team 3 and back to work out its reason anew; asking for team 2 directly would pass the
  // wait at once and read the old text.
  DataManager::instance()->GetTeamSlotList().first(&TeamSlot::teamNumber, 2)->pilotUID = 0;
  reasonOf(3);
  EXPECT_EQ(reasonOf(2), "Nobody in this team can fight.\n[FFC56B]Citadel:[-] It has no pilot in Team 2.");
}

// A player joins his nation and does all that the war offers him.
TEST_F(ExpeditionJourney, ATeamGoesBehindTheFront) {
  // Follows one war expedition through its battles while the player watches a replay and fights
  // with another team.
  joinWar();
  openWar();
  sendTeam();
  const auto away = NationWarCommon::getRuninngExpeditionDatas();
  ASSERT_EQ(away.size(), 1);
  EXPECT_EQ(away[0]->pendingPVPCount, 3);
  // Ten minutes and a second bring one battle, so the pending count falls from 3 to 2. The replay
  // below needs that battle, as it is picked from the records.
  clock.advance(engine::TimeSpan(0, 10, 1));
  until([] { return NationWarCommon::getRuninngExpeditionDatas()[0]->pendingPVPCount == 2; }, "a battle");

  press(page + "TitleBar/Button Backward");
  press(home + "Area Selected Panel/Button Backward");
  press(map + "Bar/NationFunctionPanel/Edge/Slide/Records");
  press(home + "WAR Battle Record Panel/Window/List/View/Rows/item0/SelectButton");
  watchReplay(Scenes::Home);
  press(home + "WAR Battle Record Panel/Window/Button close");

  fightAtTheFront();

  finishWar();
  // Two wins out of three earn 800, fewer earn nothing. The count is read before going home,
  // because the entry is gone once the report has been read.
  const int32_t prize = NationWarCommon::getRuninngExpeditionDatas()[0]->winCount >= 2 ? 800 : 0;
  // Read after the fight at the front, so that nothing gained there counts as prize.
  const int32_t money = account()->Money;
  goHome();
  readReport<ExpeditionResultPanel>();
  EXPECT_EQ(account()->Money, money + prize);
  EXPECT_TRUE(NationWarCommon::getRuninngExpeditionDatas().empty());
}

// Team 2 leaves for the war by the page, team 1 for an ordinary expedition by a message sent
// directly. The half hour of finishWar ends both, and the war's report comes first.
TEST_F(ExpeditionJourney, OneReportFollowsTheOther) {
  joinWar();
  openWar();
  sendTeam();
  NetClient::instance()->SendMsg(JSONPacketRouter::getPacketJSON(
      "RequestStartExpedition", engine::Json::object({{"expeditionID", 1}, {"TeamID", 1}})));
  until([] { return ExpeditionCommon::isTeamExpedtioning(1); }, "the first team's start");
  finishWar();
  goHome();
  awaitReport<ExpeditionResultPanel>();
  // Closed by hand, since readReport would go on to wait for an idle menu while the second report
  // is still due.
  pressButton(ExpeditionResultPanel::instance->result->CloseButton);
  readReport<NorExpeditionResultPanel>();
  EXPECT_TRUE(MenuPanel::isShown());
}

// --- what may come in between ---

// Answers that never come, or an error in their place, keep nobody waiting.
TEST_F(ExpeditionJourney, LostAnswersLeadOn) {
  comeHome();
  press(home + "Home Scene/Right/ButtonMission");
  for (int frames = 0; frames < 100; ++frames) frame();  // home asks for news, too
  // The fault goes by the name of the packet and not by what it carries, which is why the requests
  // of the home scene had to be out of the way first.
  loseNext("JSONPacket", devserver::Fault::drop);
  press(home + "Mission Panel/Button Expedition");
  waitInVain();
  sendTeam();  // chosen in a list that was filled from the store
  clock.advance(engine::TimeSpan(0, 2, 1));
  // This time the request for the report fails. The greeting has to end without it, and the next
  // way home brings it.
  loseNext("JSONPacket", devserver::Fault::refuse);
  goHome();
  answerBox();
  until([] { return !MenuPanel::RealShowingAction; }, "the end of the greeting");
  openExpeditions();
  goHome();
  readReport<NorExpeditionResultPanel>();
}

TEST_F(ExpeditionJourney, AReportThatComesTooLateIsReadTheNextTime) {
  comeHome();
  openExpeditions();
  sendTeam();
  clock.advance(engine::TimeSpan(0, 2, 1));
  // The answer is held back for 60 seconds, longer than the client waits, so a box comes up first.
  server.faults.push_back(
      {.request = "JSONPacket", .kind = devserver::Fault::delay, .by = engine::TimeSpan::fromSeconds(60)});
  goHome();
  answerBox();
  until([] { return !MenuPanel::RealShowingAction; }, "the end of the greeting");
  clock.advance(engine::TimeSpan(0, 1, 0));
  // The late answer takes the expedition off the finished ones without showing anything. Its
  // report must still come on the next way home.
  until([] { return ExpeditionCommon::getAllFinishedExpedition().empty(); }, "the answer");
  openExpeditions();
  goHome();
  readReport<NorExpeditionResultPanel>();
}

TEST_F(ExpeditionJourney, LostAnswersOfTheWarLeadOn) {
  joinWar();
  openWar();
  // On the war's page the start button asks the server before the teams are shown. Without an
  // answer that page has to stay closed, and a second try must work.
  loseNext("RequestWorldWarAction", devserver::Fault::drop);
  press(page + "Button Start");
  waitInVain();
  EXPECT_FALSE(screens::shown("MissionPanel"));
  sendTeam();
  finishWar();
  loseNext("RequestWorldWarAction", devserver::Fault::refuse);
  goHome();
  answerBox();
  until([] { return !MenuPanel::RealShowingAction; }, "the end of the greeting");
  openExpeditions();
  goHome();
  readReport<ExpeditionResultPanel>();
}

// The answer says only that the prize is paid.
TEST_F(ExpeditionJourney, AReportWaitsForItsResult) {
  joinWar();
  openWar();
  sendTeam();
  finishWar();
  // A copy, because it is changed and sent back below as the server's word while the client's own
  // entry must stay as it is.
  const auto away = make<ExpeditionData>(*NationWarCommon::getRuninngExpeditionDatas()[0]);
  loseNext("RequestWorldWarAction", devserver::Fault::drop);
  goHome();
  // The real answer is dropped, so the three messages below are the only ones. They have to wait
  // until the client has asked.
  until([this] { return server.faults.empty(); }, "the request");
  const auto session = server.sessionOf(account()->UID);
  session->send(WorldWarFunctionResult{}, "CB_TakeWarExpeditionPrize");
  // For these frames the client has nothing but the confirmation. The entry marked as read and the
  // result with its numbers follow, and only then is the report expected.
  for (int frames = 0; frames < 50; ++frames) frame();
  away->warReportRead = 1;
  session->send(ExpeditionDataList{{away}});
  session->send(ResponseWarExpeditionResult{.expeditionUID = away->UID, .expeditionID = away->expeditionID});
  readReport<ExpeditionResultPanel>();
  EXPECT_TRUE(DataManager::instance()->GetExpeditionDataList().empty());
}

// The server keeps it, but tells of its prize only once.
TEST_F(ExpeditionJourney, WhatWasTakenInAnEarlierRunIsAskedForByNobody) {
  comeHome();
  // A handle to the live list and not a snapshot: it is taken before the entry arrives, and the
  // wait and the check below see the changes through it.
  const auto all = DataManager::instance()->GetExpeditionDataList();
  server.sessionOf(account()->UID)
      ->send(ExpeditionDataList{{make<ExpeditionData>({.UID = 77, .finish = 1, .warReportRead = 1})}});
  until([&] { return !all.empty(); }, "an old expedition");
  openExpeditions();
  goHome();
  until([] { return !MenuPanel::RealShowingAction; }, "the end of the greeting");
  // The entry is finished and read already, so coming home removes it without a single request.
  EXPECT_TRUE(all.empty());
  EXPECT_EQ(asked("RequestWorldWarAction"), 0);
}

TEST_F(ExpeditionJourney, AnErrorForOneTeamTakesTheOthersReportFromNobody) {
  joinWar();
  openWar();
  sendTeam();
  // Sent directly, so that team 1 is away on expedition 2 while team 2 is on the one the page
  // offered.
  NetClient::instance()->SendMsg(make<RequestWorldWarAction>(
      {.action = static_cast<int32_t>(NationWarCommon::Action_type::StartExpedition),
       .teamslot = 1,
       .expeditionID = 2}));
  until([] { return NationWarCommon::getRuninngExpeditionDatas().size() == 2; }, "the first team's start");
  clock.advance(engine::TimeSpan(1, 0, 0));
  // finishWar looks at the first entry only; here both have to be done. The wait for two entries
  // above matters, as all_of is true for an empty list.
  until(
      [] {
        return std::ranges::all_of(NationWarCommon::getRuninngExpeditionDatas(),
                                   [](const auto& team) { return team->finish == 1; });
      },
      "the last battle");
  // One fault for two requests: one team's report fails and the other's must still come in the
  // same visit. The second visit brings the one that failed.
  loseNext("RequestWorldWarAction", devserver::Fault::refuse);
  goHome();
  answerBox();
  readReport<ExpeditionResultPanel>();
  openExpeditions();
  goHome();
  readReport<ExpeditionResultPanel>();
  EXPECT_TRUE(DataManager::instance()->GetExpeditionDataList().empty());
}

// Nothing is lost with the connection: neither a team's start nor its report.
TEST_F(ExpeditionJourney, ALostConnectionTakesNothingAway) {
  joinWar();
  openWar();
  press(page + "Button Start");
  until([] { return static_cast<bool>(screens::shown("MissionPanel")) && !isCovered(); }, "the teams");
  for (int frames = 0; frames < 50; ++frames) frame();
  loseNext("RequestWorldWarAction", devserver::Fault::lose);
  // Pressed here and not by confirmTeam, because the box about the connection has to be answered
  // before the start can be seen.
  press(home + "Mission Panel/GoATK Part/Bottom/Slide/ExpeditionPart/ButtonConfirm2");
  answerBox();
  until([] { return static_cast<bool>(ExpeditionEndEffect::instance); }, "the start");
  until([] { return !ExpeditionEndEffect::instance; }, "its end");
  // Exactly one: the start must survive the lost connection without being made twice. It is an
  // ASSERT because finishWar reads the first entry.
  ASSERT_EQ(NationWarCommon::getRuninngExpeditionDatas().size(), 1);
  finishWar();
  loseNext("RequestWorldWarAction", devserver::Fault::lose);
  goHome();
  answerBox();
  readReport<ExpeditionResultPanel>();
}

// The client knows no text for it.
TEST_F(ExpeditionJourney, AnUnknownAnswerOfTheWarIsToldByItsNumber) {
  joinWar();
  openWar();
  // Presses a button, lets the server's own answer vanish and sends one with the number 77 under
  // the given name. The message has to wait until the request has reached the server, or it would
  // come before the question.
  const auto expectTold = [&](const char* answer, const std::string& button) {
    loseNext("RequestWorldWarAction", devserver::Fault::drop);
    press(button);
    if (SimpleMessageBoxPanel::instance) answerSmallBox();  // he is asked first
    until([this] { return server.faults.empty(); }, "the request");
    server.sessionOf(account()->UID)->send(WorldWarFunctionResult{.result = 77}, answer);
    answerBox();
    EXPECT_EQ(said, "unknown error:77") << answer;
  };
  press(page + "Button Start");
  until([] { return screens::shown("MissionPanel") && !isCovered(); }, "the teams");
  for (int frames = 0; frames < 50; ++frames) frame();
  expectTold("CB_StartExpedition",
             home + "Mission Panel/GoATK Part/Bottom/Slide/ExpeditionPart/ButtonConfirm2");
  sendTeam();
  // Now that the team is away, the same button calls it back, and this is the answer that belongs
  // to it.
  expectTold("CB_RetreiveExpeditionUnit", page + "Button Start");
}

// What the player has chosen goes out, whatever the server tells meanwhile; and he comes to one page of
// teams, however often he taps.
TEST_F(ExpeditionJourney, TheChosenExpeditionStarts) {
  joinWar();
  openWar();
  // Two more taps follow the first while the page of teams is still on its way. The 20 frames
  // afterwards give a second page the time to appear before the pages are counted.
  const auto chooseTeam = [this] {
    const auto start = ExpeditionPanel::instance->startButton;
    pressButton(start);
    for (int taps = 0; taps < 2; ++taps, frame()) KilnInternalAuto::simButtonTrigger(&start->object());
    until([] { return static_cast<bool>(screens::shown("MissionPanel")); }, "the teams");
    for (int frames = 0; frames < 20; ++frames) frame();
    EXPECT_EQ(engine->world.findComponents<MissionPanel>(true).size(), 1);
  };
  press(page + "Window/War/Difficulty");
  press(page + "Window/War/CommonDropDownList/List/Rows/item0");
  until([] { return ExpeditionPanel::instance->EWDetail->nSelectedData->ID == 2; }, "the harder one");
  chooseTeam();
  // An empty list arrives between choice and confirmation. It must not reset the choice, so the
  // team still has to leave for expedition 2.
  server.sessionOf(account()->UID)->send(ExpeditionDataList{});
  for (int frames = 0; frames < 20; ++frames) frame();
  confirmTeam();
  const auto away = NationWarCommon::getRuninngExpeditionDatas();
  ASSERT_EQ(away.size(), 1);
  EXPECT_EQ(away[0]->expeditionID, 2);

  // The page is opened afresh, this time from home, and must again lead to a single page of teams.
  goHome();
  openExpeditions();
  chooseTeam();
}

// From everywhere on the way the home button leads home, and the war's end to the choice of a nation.
TEST_F(ExpeditionJourney, NothingStaysBehind) {
  joinWar();
  openWar();
  press(page + "Button Start");
  until([] { return static_cast<bool>(screens::shown("MissionPanel")); }, "the teams");
  goHome();
  // The player has joined already, so the map can be opened directly without joinWar.
  HomeSceneLink::gotoNationalWarPanel();
  openWar();
  press(page + "Button Start");
  until([] { return static_cast<bool>(screens::shown("MissionPanel")); }, "the teams");
  // The server ends the war while the teams are open, with the expeditions, the zone and the map
  // beneath them. All of these have to go.
  server.war.campaign.stage = devserver::Campaign::Stage::None;
  server.war.campaign.sendStages();
  answerSmallBox();
  until([] { return static_cast<bool>(screens::shown("JoinNationPanel")); }, "the choice");
  expectNothingElse();
  EXPECT_FALSE(MenuPanel::isShown());
}

TEST_F(ExpeditionJourney, TheHomeButtonClosesAReport) {
  comeHome();
  openExpeditions();
  sendTeam();
  clock.advance(engine::TimeSpan(0, 2, 1));
  goHome();
  awaitReport<NorExpeditionResultPanel>();
  // The first goHome brought the report up; this one presses the same button while it is open.
  goHome();
  until([] { return !NorExpeditionResultPanel::instance && !MenuPanel::RealShowingAction; }, "its end");
}

// One of its pilots has no robot: he goes to change that.
TEST_F(ExpeditionJourney, TheWayToTheTeamsLeavesNothingBehind) {
  // The old function is copied into the new one, which takes its place; a reference would make it
  // call itself without end. It runs first, because it fills the teams that are changed here.
  // Slots count from 0, so 5 is the one after team 2's leader at 4. All this has to be set before
  // joinWar logs the player in.
  server.accounts.greet = [greet = server.accounts.greet](devserver::Player& player) {
    constexpr size_t secondOfTeam2 = 5;
    constexpr int64_t spare = 4;
    greet(player);
    player.teams[secondOfTeam2]->pilotUID = spare;
  };
  joinWar();
  openWar();
  press(page + "Button Start");
  press(home + "Mission Panel/GoATK Part/Bottom/Slide/ExpeditionPart/ButtonConfirm2");
  // Instead of starting, the confirmation asks a question, and its third button leads to the
  // teams.
  until([] { return static_cast<bool>(SimpleMessageBoxPanel::instance); }, "the question");
  pressButton(SimpleMessageBoxPanel::instance->Button3);
  until([] { return static_cast<bool>(screens::shown("GroupPanel")); }, "the teams");
  expectNothingElse();
  goHome();
}

TEST_F(ExpeditionJourney, TheBackKeyLeadsHomeFromEverywhere) {
  // Raises the back key on frames 40, 90, 140 and so on, which leaves each screen 50 frames to
  // close, until the menu is shown and idle. It gives up after 1000 frames, that is 20 keys, and
  // returns how many were needed.
  const auto goBack = [this] {
    int keys = 0;
    for (int i = 0; i < 1000 && (!MenuPanel::isShown() || MenuPanel::RealShowingAction); ++i, frame())
      if (i % 50 == 40 && ++keys) engine::module<engine::Input>().backPressed.raise();
    return keys;
  };
  // The prize is just the experience that leads from level 10, where joinWar starts, to 11.
  server.world.change([](DSStuff& tables) {  // its report celebrates a new level
    for (const auto& row : tables.warExpeditionList) row->playerExp = Common::GetPlayerNextExp(10);
  });
  joinWar();
  openWar();
  press(page + "Button Start");
  until([] { return static_cast<bool>(screens::shown("MissionPanel")); }, "the teams");
  // One key for each screen on the way, beginning with the teams: the fourth closes the map.
  EXPECT_EQ(goBack(), 4) << "by the expeditions, the zone, and the map";
  expectNothingElse();
  HomeSceneLink::gotoNationalWarPanel();
  openWar();
  sendTeam();
  finishWar();
  goHome();
  // Without this wait the menu could still be idle, and goBack would return before the report had
  // begun.
  until([] { return static_cast<bool>(ExpeditionEndEffect::instance); }, "the team's return");
  goBack();
  EXPECT_EQ(account()->LV, 11);
  EXPECT_FALSE(ExpeditionResultPanel::instance || LevelUpEffect::instance);
}

}  // namespace
