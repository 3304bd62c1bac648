// From the splash to the home scene, and what may come between.
#include "battle/flow/BattleBase.h"
#include "battle/flow/BattleEvent.h"
#include "data/persist/Credentials.h"
#include "engine/bundles/Bundle.h"
#include "engine/ui/TextInput.h"
#include "net/HeartBeatHeart.h"
#include "story/OpenningScene.h"
#include "tests/play/GameJourney.h"
#include "title/TitleScene.h"
#include "title/account/InheritAccPanel.h"
#include "title/account/InheritManager.h"
#include "ui/panels/Asking.h"
#include "ui/panels/BlockerScripts.h"
#include "wire/codec/ErrorCode.h"
#include "wire/master/home.h"
#include "wire/player/quests.h"

#include <fstream>

using devserver::Fault;

// Takes a player from the splash through title, login and preparation to the home scene, and puts
// something in his way: a fault, a logout, a second device or a full disk. Faults wait in the
// server's queue for the request they name, and an empty queue tells a test that its request has
// been met. Small clients on the same server play the other devices. Whether he has got through is
// seen from the boxes he is shown, the scene he reaches and the UID he plays with.
class WayIn : public GameJourney {
 protected:
  // Another device's account, with a password for whoever takes it over.
  AccountData accountElsewhere(const std::string& transferPassword,
                               const std::string& device = "the old device") {
    // The device's name stands for its account, so tests that run several rounds pass a different
    // name for each. The login comes first, because the password is set for whoever is logged in
    // on that connection.
    devserver::TinyClient other(server);
    const auto account = other.ask<AccountData>(RequestJPLogin{.loginName = device});
    EXPECT_EQ(other.ask<ResponseCreateInherit>(RequestCreateInherit{transferPassword}).code, 0);
    return account;
  }
  void takeOver(const AccountData& other) {
    // The panel has to be open already. Its password is the one that the callers give to
    // accountElsewhere.
    const auto screen = InheritAccPanel::instance;
    screen->inheritIDInput->text = other.inheritID;
    screen->inheritPWInput->text = "secret77";
    press(title + "Inherit Acc Panel/Window/ButtonInherit");
  }
  // News of others come between the request that the server drops and the end of the connection.
  void cutAfterNews() {
    until([&] { return server.faults.empty(); }, "the request");
    // The order matters: the news leave after the request has been dropped, and ten frames let the
    // client read them before the connection is closed. Closed at once, it could miss them, and
    // the request would be the last thing that had happened.
    for (const auto& session : server.playing()) session->send(TMoneyData());
    for (int i = 0; i < 10; ++i) frame();
    for (const auto& session : server.playing()) session->close();
    until(
        [] {
          NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
          return GameMain::logining == GameMain::loginStatus::None;
        },
        "the failure");
    answerBox();
  }
};

TEST_F(WayIn, ANewPlayerComesHomeByTcpAndByWebSocket) {
  for (const Servers kind : {byTcp, byWebSocket}) {
    open(kind);
    comeHome();
    EXPECT_EQ(Common::serverID, kind);
    EXPECT_EQ(account()->nickName, "Recruit");
    // As many entries as the server's own table has: the master data has come whole.
    EXPECT_EQ(DataManager::instance()->GetPilotDataList().size(),
              server.world.tables().PilotDSDataList.size());
    EXPECT_FALSE(MessageBoxPanel::instance);
    EXPECT_EQ(engine::preferences().getText("UserID"), std::to_string(account()->UID));
  }
}

// What is on the device already is not fetched again.
TEST_F(WayIn, BundlesTravelOnce) {
  size_t fetched = 0;
  // Puts a counter before each bundle's page and keeps the former handler as a copy. Other pages
  // are left as they are, so their traffic does not count.
  for (auto& [path, page] : server.pages.byPath)
    if (path.starts_with("/bundles/"))
      page = [&fetched, answer = page](const auto& request) { return ++fetched, answer(request); };
  // Whatever an earlier test has left in the cache would otherwise spare this client the first
  // fetch.
  engine::BundleCache::clear();
  comeHome();
  // Reads the count and sets it back to 0 at once, so the last check sees the second run alone.
  EXPECT_GT(std::exchange(fetched, 0), 0u);
  open();
  comeHome();
  EXPECT_EQ(fetched, 0u);
}

TEST_F(WayIn, ACutConnectionLeadsToTheTitleAndThenIntoAnAccountTakenOver) {
  const AccountData other = accountElsewhere("secret77");
  server.faults.push_back({.request = "RequestMyAssets", .kind = Fault::cut});
  agreeAndLogIn();
  // Declined: instead of connecting again, the client goes back to the title.
  answerBox(false);
  reach(Scenes::Title);

  press(title + "buttonChangeAcc");
  takeOver(other);
  // Declines the question whether his present account may be given up. Nothing may have been sent
  // by then, which the count of requests confirms.
  answerBox(false);
  EXPECT_THAT(said, testing::HasSubstr("This device has an account of its own."));
  EXPECT_EQ(asked("RequestInheritAcct"), 0u);
  takeOver(other);
  answerBox();
  // The first box was the question; the answer to the request is still to come, so the former
  // player's ID is still shown. It goes when the second box tells of the success.
  EXPECT_TRUE(TitleScene::instance->userIdLabel->object().isActive());
  answerBox();
  EXPECT_EQ(said, "The account was taken over. Tap to play on.");
  EXPECT_FALSE(InheritAccPanel::instance);
  EXPECT_FALSE(TitleScene::instance->userIdLabel->object().isActive()) << "the former player's";
  press(title + "buttonTouch");
  reach(Scenes::Home);
  EXPECT_EQ(account()->UID, other.UID);
  EXPECT_EQ(engine::preferences().getText("UserID"), std::to_string(other.UID));

  devserver::TinyClient former(server);
  // The old device's credentials have to be worthless now, and the code has to say why, so that
  // the client there can tell its player.
  const RequestJPLogin oldLogin{.password = other.password, .loginName = other.loginName};
  EXPECT_EQ(former.ask<ErrorCodeData>(oldLogin).code, ErrorCode::FORCE_LOGOUT_ACCOUNT_INHERITED);
}

// However often he has to ask, and even if the client is killed meanwhile.
TEST_F(WayIn, AnAccountIsTakenOverInTheEnd) {
  for (const bool isKilled : {false, true})
    for (const Fault::Kind kind : {Fault::refuse, Fault::corrupt, Fault::cut, Fault::lose}) {
      SCOPED_TRACE(std::to_string(kind) + (isKilled ? ", killed" : ""));
      // Kind and letter make eight different devices. An account that was taken over in one round
      // is of no use for the next.
      const AccountData other =
          accountElsewhere("secret77", "device " + std::to_string(kind) + (isKilled ? "b" : "a"));
      // Spreads the rounds over both ways to connect: odd kinds go by TCP, even ones by WebSocket.
      open(kind % 2 ? byTcp : byWebSocket);
      server.faults.push_back({.request = "RequestInheritAcct", .kind = kind, .refusal = {2205, "No."}});
      press(title + "buttonChangeAcc");
      takeOver(other);
      until([&] { return server.faults.empty(); }, "the request");
      // A killed client shows no box and has to open the window anew. Otherwise the window still
      // stands behind the box, and he can ask again at once.
      if (isKilled) {
        restart();
        press(title + "buttonChangeAcc");
      } else {
        answerBox();
      }
      // This device has not logged in yet, so there is no account to warn about and the next box
      // is already the success.
      takeOver(other);
      answerBox();
      EXPECT_EQ(said, "The account was taken over. Tap to play on.");
      press(title + "buttonTouch");
      reach(Scenes::Home);
      EXPECT_EQ(account()->UID, other.UID);
    }
}

// The server hands it over once. Whatever happens to the answer, the player gets it.
TEST_F(WayIn, AnAccountThatIsTakenOverIsNotLostOnTheWay) {
  for (const Fault::Kind kind : {Fault::delay, Fault::repeat, Fault::lose}) {
    const AccountData other = accountElsewhere("secret77", "device " + std::to_string(kind));
    // The 40 seconds are for the delayed answer, which has to come later than the client is ready
    // to wait in silence.
    server.faults.push_back(
        {.request = "RequestInheritAcct", .kind = kind, .by = engine::TimeSpan::fromSeconds(40)});
    open();
    press(title + "buttonChangeAcc");
    takeOver(other);
    until([&] { return server.faults.empty(); }, "the request");
    if (kind == Fault::delay) {
      EXPECT_TRUE(BlockerScripts::isBlocking()) << "he could close the window, and begin anew";
    }
    until(
        [&] {
          // Moves the clock by 0.02 seconds with each look, so the 40 seconds take at most 2000 of
          // them.
          return clock.advance(engine::TimeSpan::fromSeconds(0.02)), MessageBoxPanel::instance != nullptr;
        },
        "a box");
    // What this box says depends on the kind. For a repeated answer it is the success already; for
    // a delayed or lost one it tells that nothing has come.
    answerBox();
    // A lost answer has to be asked for again. A delayed one still arrives by itself and closes
    // the window.
    if (kind == Fault::lose) takeOver(other);
    until([&] { return clock.advance(engine::TimeSpan::fromSeconds(0.02)), !InheritAccPanel::instance; },
          "the answer");
    // After a delay or a loss the success is a second box. For a repeated answer no further box
    // may come, or the player would be told twice.
    if (kind != Fault::repeat) answerBox();
    EXPECT_EQ(said, "The account was taken over. Tap to play on.");
    EXPECT_FALSE(MessageBoxPanel::instance);
    press(title + "buttonTouch");
    reach(Scenes::Home);
    EXPECT_EQ(account()->UID, other.UID);
  }
}

TEST_F(WayIn, AServerCannotHandOverAnAccountThatNobodyHasAskedFor) {
  press(title + "buttonChangeAcc");
  // He has asked once, with an ID that does not exist, and was refused. That must not leave the
  // client ready for a later answer.
  InheritManager::Instance()->InheritAccount("CG1", "guessed");
  answerBox();
  InheritAccPanel::HidePanel();
  comeHome();
  const Credentials own = Credentials::load();
  for (int i = 0; i < 3; ++i)
    server.playing().front()->send(ResponseInheritAcct{"thief " + std::to_string(i), "stolen"});
  for (int i = 0; i < 10; ++i) frame();
  EXPECT_EQ(Credentials::load(), own);
  EXPECT_FALSE(MessageBoxPanel::instance);
}

// It can be taken over once: a new connection for the second tap would lose the answer to the first.
TEST_F(WayIn, ASecondTapDoesNotLoseTheAccountThatIsTakenOver) {
  const AccountData other = accountElsewhere("secret77");
  // Hides the helper of the same name and goes past the window straight to the manager, as its
  // blocker would keep a second tap away.
  const auto takeOver = [&] { InheritManager::Instance()->InheritAccount(other.inheritID, "secret77"); };
  // Runs while the first request is at the server, so the second tap falls before its answer. The
  // former handler is called first, so the count already includes this request; the comparison
  // with 1 keeps a second request from starting a third.
  server.onRequest = [&, note = server.onRequest](const WireRecord& request) {
    note(request);
    if (request.name == "RequestInheritAcct" && asked("RequestInheritAcct") == 1) takeOver();
  };
  press(title + "buttonChangeAcc");
  takeOver();
  answerBox();
  EXPECT_EQ(said, "The account was taken over. Tap to play on.");
  EXPECT_FALSE(Credentials::load().loginName.empty());
}

// Over a real network it comes some time after the connection.
TEST_F(WayIn, AnAccountIsTakenOverOnceTheServerHasSentItsKey) {
  const AccountData other = accountElsewhere("secret77");
  press(title + "buttonChangeAcc");
  InheritManager::Instance()->InheritAccount(other.inheritID, "secret77");
  // Twenty steps of 0.02 seconds, 0.4 in all, pass on the engine directly instead of through
  // frame. The wish has to wait through them and be sent afterwards.
  for (int i = 0; i < 20; ++i) engine->step(0.02f);
  answerBox();
  EXPECT_EQ(said, "The account was taken over. Tap to play on.");
}

TEST_F(WayIn, ACutConnectionIsMendedWhileTheGameIsPrepared) {
  server.faults.push_back({.request = "RequestMyAssets", .kind = Fault::cut});
  agreeAndLogIn();
  // Confirmed this time: the client connects again and goes on with the preparation, without a way
  // over the title.
  answerBox();
  reach(Scenes::Home);
  // Four robots: the list is neither empty nor doubled by the second fetch.
  EXPECT_EQ(DataManager::instance()->GetRobotInsList()->size(), 4u);
}

// Something has come after the request, so it is not sent again by itself; and each login ends with the same
// message as the assets.
TEST_F(WayIn, AssetsThatBreakOffAreFetchedWhole) {
  // Dropped and not cut, so the connection still stands when cutAfterNews sends its news over it.
  server.faults.push_back({.request = "RequestMyAssets", .kind = Fault::drop});
  agreeAndLogIn();
  cutAfterNews();
  reach(Scenes::Home);
  EXPECT_EQ(DataManager::instance()->GetRobotInsList()->size(), 4u);
}

TEST_F(WayIn, WhatThePreparationMissesIsAskedForAgain) {
  // Both faults are queued before the one preparation, which has to get over the silence twice.
  for (const char* request : {"RequestMyAssets", "UpdateDSDataRequest"})
    server.faults.push_back({.request = request, .kind = Fault::drop});
  comeHome();
  EXPECT_EQ(DataManager::instance()->GetRobotInsList()->size(), 4u);
}

TEST_F(WayIn, DamagedAnswersLeadBackToTheTitle) {
  // One round for each request, because the first damaged answer already ends the preparation. The
  // fault is used up by then, so the second login from the title gets through.
  for (const char* request : {"RequestMyAssets", "UpdateDSDataRequest"}) {
    server.faults.push_back({.request = request, .kind = Fault::corrupt});
    open();
    agreeAndLogIn();
    answerBox();
    reach(Scenes::Title);
    press(title + "buttonTouch");
    reach(Scenes::Home);
  }
}

TEST_F(WayIn, ARefusedLoginLeavesTheTitleUsable) {
  // Adding 0 makes the named code a plain integer like its neighbour, so the type of the list can
  // be deduced.
  for (const int32_t code : {ErrorCode::FORCE_LOGOUT_ACCOUNT_BANNED + 0, 4711}) {
    server.faults.push_back(
        {.request = "RequestJPLogin", .kind = Fault::refuse, .refusal = {code, "Not today."}});
    open();
    agreeAndLogIn();
    answerBox();
    EXPECT_EQ(said, "Not today.");
    // If the login still counted as running, the title would not begin another one, and comeHome
    // below could not succeed.
    EXPECT_EQ(GameMain::logining, GameMain::loginStatus::None) << code;
    comeHome();
  }
}

TEST_F(WayIn, AssetsThatAreRefusedLeadBackToTheTitle) {
  server.faults.push_back({.request = "RequestMyAssets", .kind = Fault::refuse, .refusal = {12, "Later."}});
  agreeAndLogIn();
  answerBox();
  reach(Scenes::Title);
  press(title + "buttonTouch");
  reach(Scenes::Home);
}

TEST_F(WayIn, ASleepingGatewayAndAClosedServiceAreTold) {
  auto& page = server.pages.byPath["/Cindergate_Gateway.php"];
  server.maintenance = "Back at noon.";
  bool isAwake = false;
  // Answers with something that is not JSON until the flag is set. The flag is captured by
  // reference, so the test can switch it later; the former handler is captured as a copy.
  page = [answer = page, &isAwake](const auto& request) { return isAwake ? answer(request) : "<html>"; };
  until([] { return bool(MessageBoxPanel::instance); }, "a box");
  // Set before the box is answered, because the answer makes the client ask the gateway again.
  isAwake = true;
  answerBox();  // above the logos: tries again
  answerBox();
  EXPECT_EQ(said, "Back at noon.");
  // With the service closed, the title has nothing to go on to: confirming the second box ends the
  // client.
  EXPECT_TRUE(engine->quitRequested());
}

// The opening plays while the client gets what the first battle needs; then it can be skipped.
TEST_F(WayIn, WhoPlaysForTheFirstTimeSeesTheOpening) {
  server.accounts.greet = [](devserver::Player& player) { player.account->newbieStep = 0; };
  agreeAndLogIn();
  reach(Scenes::Openning);
  press("UI Root (2D)/Camera/Opening/Over all/skipButton");
  reach(Scenes::Tutorial);
  // The scene after the opening may begin only with the data complete, even if the player skips as
  // early as he can.
  EXPECT_TRUE(DataManager::instance()->DataPatched());
  // The event is static and outlives its scene, so a handler left in it would be called for a
  // scene that is gone.
  EXPECT_TRUE(OpenningScene::OnLoopTimesChange.empty());
}

TEST_F(WayIn, ALogoutDuringTheOpeningEndsAllThatWasToFollow) {
  server.accounts.greet = [](devserver::Player& player) { player.account->newbieStep = 0; };
  agreeAndLogIn();
  reach(Scenes::Openning);
  bool hasArrived = false;
  // With false the logout ends in the empty scene; with true, as in other tests, it leads to the
  // title. The callback goes with the object that owns it.
  GameMain::Logout({GameMain::instance().get(), [&] { hasArrived = true; }}, false);
  until([&] { return hasArrived; }, "the logout");
  EXPECT_EQ(GameManager::CurrentScene(), Scenes::EMPTY);
  // Leaves 300 frames for something that the opening had started. If it were still under way, it
  // would bring in its next scene here.
  for (int i = 0; i < 300; ++i) frame();
  EXPECT_EQ(GameManager::CurrentScene(), Scenes::EMPTY);
  EXPECT_FALSE(isCovered());
}

TEST_F(WayIn, ALogoutThatIsOvertakenStillTellsWhoWaitsForIt) {
  comeHome();
  bool hasArrived = false;
  GameMain::Logout({GameMain::instance().get(), [&] { hasArrived = true; }}, false);
  frame();
  // Starts while the first logout is under way. The second one decides where it ends, but the
  // callback of the first still has to be called.
  GameMain::Logout(nullptr, true);
  reach(Scenes::Title);
  until([&] { return hasArrived; }, "the first logout");
}

// The old device hears of it at once, and may begin a new game. Its former login stays beside the new one.
TEST_F(WayIn, WhoseAccountHasMovedAwayIsToldAndBeginsAnew) {
  for (const Servers kind : {byTcp, byWebSocket}) {
    open(kind);
    comeHome();
    // A copy, because the client's own account is replaced when the player logs out and begins
    // anew.
    const AccountData moved = *account();
    devserver::Accounts::offerTransfer(*server.accounts.find(moved.UID), "secret77");
    devserver::TinyClient newDevice(server);
    // The old client is connected while the other device takes the account, so the news reaches it
    // without a request of its own.
    newDevice.ask<ResponseInheritAcct>(RequestInheritAcct{moved.inheritID, "secret77"});
    answerBox();
    EXPECT_EQ(said, "This account has moved to another device.");
    reach(Scenes::Title);
    EXPECT_FALSE(MessageBoxPanel::instance);

    const std::string login = Common::GetSaveDataPath("login.dat");
    // First he declines and the login's file stays; then he agrees and it is gone from its place.
    // After the refusal the title has to ask again with the next tap.
    for (const bool beginsAnew : {false, true}) {
      press(title + "buttonTouch");
      answerBox(beginsAnew);
      EXPECT_THAT(said, testing::HasSubstr("begin a new game"));
      EXPECT_EQ(std::filesystem::exists(login), !beginsAnew);
    }
    // The file is renamed with the day behind it instead of being deleted.
    EXPECT_TRUE(std::filesystem::exists(login + ".replaced-" + today));
    EXPECT_FALSE(TitleScene::instance->userIdLabel->object().isActive());
    comeHome();
    const int64_t player = account()->UID;
    EXPECT_NE(player, moved.UID);
    // Reading the login back in a new run shows that the second account was written to the file
    // and not just held in memory.
    restart();
    press(title + "buttonTouch");
    reach(Scenes::Home);
    EXPECT_EQ(account()->UID, player) << "the second login of a run was not kept";
  }
}

// The client is killed before it hears the answer, or before the server hears the request.
TEST_F(WayIn, ABattleThatWasGivenUpIsNotOfferedAgain) {
  // With drop the server does not know that the battle is over, and the client has to tell it
  // after the restart. With lose it knows, but the client has not heard so.
  for (const Fault::Kind kind : {Fault::drop, Fault::lose}) {
    open();
    comeHome();
    GameMain::instance()->StartQuest(1001, 1, 0);
    reach(Scenes::Battle);
    until([] { return !isCovered(); }, "the battle's preparation");
    server.faults.push_back({.request = "RequestEndQuest", .kind = kind});
    GameMain::instance()->GiveUpQuest();
    BattleEvent::FireActiveActionEvent();  // it goes on until the answer comes
    // Only when the request has met its fault may the client be killed; sooner, it might not have
    // been sent.
    until([&] { return server.faults.empty(); }, "the request");
    // Taken before the restart, because the new run has no account until it has logged in.
    const int64_t player = account()->UID;
    // Another server may not know the battle any more.
    if (kind == Fault::lose)
      server.faults.push_back({.request = "RequestEndQuest", .kind = Fault::refuse, .refusal = {806, ""}});
    restart();
    press(title + "buttonTouch");
    // A box ends the wait as well, so the check below reports the unwanted offer instead of a wait
    // that runs out.
    until([] { return isHome() || MessageBoxPanel::instance; }, "home");
    EXPECT_FALSE(MessageBoxPanel::instance);
    EXPECT_TRUE(server.accounts.find(player)->quest->result) << "the server still waits for its end";
    // One more run, to see that the client has put the matter away and does not come back to it
    // with the next login.
    restart();
    press(title + "buttonTouch");
    until([] { return isHome() || MessageBoxPanel::instance; }, "home once more");
    EXPECT_FALSE(MessageBoxPanel::instance);
  }
}

// An update has taken away some lessons, or all that he has ever had.
TEST_F(WayIn, WhoHasDoneMoreLessonsThanThereAreHasFinished) {
  comeHome();
  // Shortens the server's table after the account was made, so its step now lies beyond the last
  // lesson. It has to count as finished and not be looked up in the table.
  server.world.change([](DSStuff& tables) { tables.newbieDSList.pop_back(); });
  restart();
  press(title + "buttonTouch");
  reach(Scenes::Home);
  until([] { return isHome(); }, "a free menu");
}

TEST_F(WayIn, AQuestLeadsIntoTheBattleAndBack) {
  comeHome();
  GameMain::instance()->StartQuest(1001, 1, 0);
  reach(Scenes::Battle);
  EXPECT_EQ(asked("RequestStoryContent"), 1u);
  until([] { return !isCovered(); }, "the battle's preparation");
  GameMain::instance()->GiveUpQuest();
  reach(Scenes::Home);
  // One end for one start: giving up must not be reported twice on the way home.
  EXPECT_EQ(asked("RequestEndQuest"), 1u);
}

// It goes on until its scene has gone, without the quest that it would have to look at.
TEST_F(WayIn, ABattleEndsWithItsAccount) {
  comeHome();
  GameMain::instance()->StartQuest(1001, 1, 0);
  reach(Scenes::Battle);
  until([] { return !isCovered(); }, "the battle's preparation");
  GameMain::Logout(nullptr, true);
  // Called between the logout and the change of scene, when the battle still stands but its
  // account is already leaving.
  EXPECT_TRUE(BattleBase::instance->EndGame());
  reach(Scenes::Title);
  EXPECT_THAT(failures, testing::IsEmpty());
}

// Two boxes were up: the first one connects again, the second one leads to the title.
TEST_F(WayIn, ALogoutBeforeTheNextConnectionLeavesTheTitleUsable) {
  comeHome();
  // Reports a failed connection by hand, without a real one. The blocker of the attempt to connect
  // again is up when the logout begins, and must not stay on the title.
  NetworkManager::DisconnectHandle(DISCONNECTION_TYPE::SEND_FAIL, "10060");
  EXPECT_TRUE(BlockerScripts::isBlocking());
  GameMain::Logout(nullptr, true);
  reach(Scenes::Title);
  press(title + "buttonTouch");
  reach(Scenes::Home);
}

// The server sends away whoever does not log in.
TEST_F(WayIn, WhoeverRestsOnTheTitleIsToldOfNoFailure) {
  for (const Servers kind : {byTcp, byWebSocket}) {
    open(kind);
    comeHome();
    GameMain::Logout(nullptr, true);
    reach(Scenes::Title);
    // The title connects in advance. The test has to wait for that connection, or there would be
    // none for the server to end.
    until([] { return NetClient::instance()->isReady() && !isCovered(); }, "the next connection");
    // One second more than the server's patience with a client that does not log in.
    clock.advance(engine::TimeSpan(0, 0, devserver::Sockets::patience + 1));
    until([this] { return sockets.clients() == 0; }, "the end of the connection");
    // A request on the closed connection is what makes a client notice its end elsewhere. On the
    // title that must not lead to a box.
    NetworkManager::instance()->addRequest(make<RequestHeartbeat>());  // as every few minutes
    pass(3);
    EXPECT_FALSE(isAsked());
    press(title + "buttonTouch");
    reach(Scenes::Home);
  }
}

TEST_F(WayIn, AServerThatHasEndedIsMissedAtHomeAndOnTheTitle) {
  comeHome();
  const auto endServer = [] {
    // The listener is a temporary: it gets a free port, hands over the number and is closed at the
    // end of the statement, so connections to that port are refused.
    Common::serverPort = engine::TcpListener().port();
  };  // nobody listens any more
  // The port is changed before the sessions are closed, so the attempt to connect again already
  // finds nobody.
  endServer();
  for (const auto& session : server.playing()) session->close();
  until([this] { return sockets.clients() == 0; }, "the end of the connection");
  NetworkManager::instance()->addRequest(make<RequestHeartbeat>());
  // Three boxes follow each other: the first is confirmed and the attempt fails, the second is
  // declined and leads to the title, and the third is shown there.
  answerBox();  // tries again
  answerBox(false);
  reach(Scenes::Title);
  answerBox();  // the logout has looked for it, too
  endServer();
  press(title + "buttonTouch");
  answerBox();
  EXPECT_EQ(GameManager::CurrentScene(), Scenes::Title);
  // Puts the address of the running server back, so the same title can be used to log in.
  TitleMain::Instance()->SetupServer(byTcp);
  press(title + "buttonTouch");
  reach(Scenes::Home);
}

// On the way to the title the connection may fail once more, and the client would log in again there.
TEST_F(WayIn, AConnectionThatFailsDuringALogoutLeavesTheTitleUsable) {
  comeHome();
  GameMain::Logout(nullptr, true);
  // The failure comes after the logout has begun. The client must not treat it as one in the game,
  // where it would connect and log in again by itself.
  NetworkManager::DisconnectHandle(DISCONNECTION_TYPE::SEND_FAIL, "10060");
  reach(Scenes::Title);
  until([] { return !BlockerScripts::isBlocking(); }, "the end of the wait for a connection");
  press(title + "buttonTouch");
  reach(Scenes::Home);
}

// He goes on while the client logs in again: the server would turn away whoever it does not know yet.
TEST_F(WayIn, WhatIsAskedDuringANewLoginWaitsForIt) {
  comeHome();
  server.faults.push_back({.request = "Nickname", .kind = Fault::cut});
  NetClient::instance()->SendMsg(make<Nickname>({.name = "Ada"}));
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  answerBox();
  // Sends a request with each look while the new login is under way. If one overtook the login and
  // were turned away, a box would show it, so a box ends the wait too.
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestRefreshAccount>());
        return account()->nickName == "Ada" || MessageBoxPanel::instance;
      },
      "the new name");
  EXPECT_EQ(account()->nickName, "Ada");
  EXPECT_FALSE(MessageBoxPanel::instance);
}

// The battle is paused: game time stands still.
TEST_F(WayIn, ARequestThatGotLostIsSentAgainBehindABlocker) {
  comeHome();
  // With the scale at 0 a wait that counts game time would not end, so the repetition has to go by
  // real time.
  engine->clock.scale = 0;
  // The count at the end is to cover this test's own requests alone.
  requests.clear();
  server.faults.push_back({.request = "Nickname", .kind = Fault::cut});
  BlockerScripts::showDarkBlocker();  // of a screen that waits for the answer
  NetClient::instance()->SendMsg(make<Nickname>({.name = "Ada"}));
  until(
      [] {
        NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // which notices
        return GameMain::logining == GameMain::loginStatus::None;
      },
      "the failure");
  answerBox();
  until([] { return account()->nickName == "Ada"; }, "the new name");
  // The request that was cut is not among those counted, so this one is its repetition. Two would
  // mean that it was sent again twice.
  EXPECT_EQ(asked("Nickname"), 1u);
  EXPECT_FALSE(BlockerScripts::isBlocking());
  EXPECT_EQ(GameManager::CurrentScene(), Scenes::Home);
}

// The connection stands, but the answer does not come: the first time on the title, then in the game.
TEST_F(WayIn, ALoginWithoutAnAnswerIsGivenUp) {
  for (const Servers kind : {byTcp, byWebSocket}) {
    // With one name for both rounds the last wait could end on the name from the round before.
    const Text name = kind == byTcp ? "Ada" : "Bea";  // whom the server knows already
    open(kind);
    server.faults.push_back({.request = "RequestJPLogin", .kind = Fault::drop});
    agreeAndLogIn();
    answerBox();
    comeHome();

    // In the game the new login is another request than on the title, so it needs a fault of its
    // own.
    server.faults.push_back({.request = "LoginRequest", .kind = Fault::drop});
    NetworkManager::DisconnectHandle(DISCONNECTION_TYPE::SEND_FAIL, "10060");
    answerBox();  // tries again
    until([&] { return asked("LoginRequest") > 0; }, "the new login");
    // Sent while the login is without an answer. The name can change only after the client has
    // given that login up and got through with another.
    NetClient::instance()->SendMsg(make<Nickname>({.name = name}));
    until([&] { return account()->nickName == name; }, "the new name");
    // Otherwise the next round would find the LoginRequest of this one in the count and not wait
    // for its own.
    requests.clear();
  }
}

TEST_F(WayIn, AQuestWithoutAnAnswerIsAskedForOverANewConnection) {
  comeHome();
  server.faults.push_back({.request = "RequestStartQuest", .kind = Fault::drop});
  GameMain::instance()->StartQuest(1001, 1, 0);
  reach(Scenes::Battle);
  EXPECT_FALSE(MessageBoxPanel::instance);
}

TEST_F(WayIn, WhoseDeviceIsFullIsToldAndKeepsHisAccountForThisRun) {
  // Puts a file where the folder was. No folder or file can be made below it, so writing fails as
  // on a full device, without filling one.
  std::filesystem::remove_all(folder);
  std::ofstream(folder) << "nothing can be written below a file";
  restart();
  agreeAndLogIn();
  answerBox();
  EXPECT_THAT(said, testing::HasSubstr("no room"));
  reach(Scenes::Home);
  const int64_t player = account()->UID;
  // The second login of the same run has to use the credentials kept in memory, as there is no
  // file to read. The same UID shows that no new account was made.
  GameMain::Logout(nullptr, true);
  reach(Scenes::Title);
  press(title + "buttonTouch");
  reach(Scenes::Home);
  EXPECT_EQ(account()->UID, player);
}

// As the message has asked him to. He plays on, or quits at once, or has taken over another account.
TEST_F(WayIn, WhoMakesRoomKeepsHisAccount) {
  enum { playsOn, quits, hasTakenOver };
  const std::string login = Common::GetSaveDataPath("login.dat");
  for (const auto way : {playsOn, quits, hasTakenOver}) {
    // The client is opened before its folder is replaced, so the trouble begins with the writing
    // of the login.
    open();
    std::filesystem::remove_all(folder);
    std::ofstream(folder) << "in the way";
    int64_t player = 0;
    if (way == hasTakenOver) {
      const AccountData other = accountElsewhere("secret77");
      player = other.UID;
      press(title + "buttonChangeAcc");
      takeOver(other);
    } else {
      agreeAndLogIn();
    }
    answerBox();
    EXPECT_THAT(said, testing::HasSubstr("no room"));
    // After a takeover he is still on the title and his UID is known from the other device.
    // Otherwise it can be read once he is home.
    if (way != hasTakenOver) {
      reach(Scenes::Home);
      player = account()->UID;
    }
    // This makes the room: with the file gone, the folder can be created again.
    std::filesystem::remove(folder);
    // If he plays on, the next news of the account has to write the login, and its file is waited
    // for. In the other two cases nothing but the end of the run is left to write it.
    if (way == playsOn) {
      NetworkManager::RefreshAccount();
      until([&] { return std::filesystem::exists(login); }, "the login's file");
    }
    restart();
    press(title + "buttonTouch");
    reach(Scenes::Home);
    EXPECT_EQ(account()->UID, player) << way;
  }
}

// He knows already that there was no answer. The connection that his next wish gets is not his concern.
TEST_F(WayIn, WhoeverAsksAgainAfterASilenceIsToldNothingMore) {
  comeHome();
  // One object serves both rounds, so whatever the first silence leaves behind in it would disturb
  // the second.
  Asking asking;
  for (const Text name : {"Ada", "Bea"}) {
    server.faults.push_back({.request = "Nickname", .kind = Fault::drop});
    asking.send(make<Nickname>({.name = name}));
    answerBox();
    // The box has ended the wait, so the connection for the next wish must not bring up a second
    // box about the old one.
    EXPECT_FALSE(asking.isWaiting());
    asking.send(make<Nickname>({.name = name}));
    until([&] { return account()->nickName == name || MessageBoxPanel::instance; }, "the new name");
    EXPECT_FALSE(MessageBoxPanel::instance);
    // Tells it that the answer is there. Only then may the blocker go, which the last line checks.
    asking.answered();
  }
  EXPECT_FALSE(BlockerScripts::isBlocking());
}

TEST_F(WayIn, WhatIsStillAwaitedIsSentAgainWhateverHasComeSince) {
  comeHome();
  server.faults.push_back({.request = "Nickname", .kind = Fault::drop});
  Asking asking;
  asking.send(make<Nickname>({.name = "Ada"}));
  cutAfterNews();
  // Also ends when the wait was given up, so the comparison below reports that. Unlike the assets
  // above, a request that somebody still waits for is repeated even though news have come after
  // it.
  until([&] { return account()->nickName == "Ada" || !asking.isWaiting(); }, "the new name");
  EXPECT_EQ(account()->nickName, "Ada");
}
