/*
 * Runs a development server in the test process, talks to it through small clients and checks what
 * comes back. A request goes in through a client's session, and the outcome is read from the names
 * and order of the replies, from one decoded reply, or straight from the player behind the
 * session. Some tests replace the server's clock, edit its tables or write into a player to reach
 * states that would take long to play towards. Where something must outlive a connection or a
 * server, a second client or server is opened on the same account or folder.
 */
#include "engine/core/log.h"
#include "engine/crypto/encoding.h"
#include "engine/system/files.h"
#include "engine/text/deviceTime.h"
#include "tests/data/persist/interrupted.h"
#include "tests/devserver/fixture.h"
#include "wire/master/stories.h"
#include "wire/player/inventory.h"
#include "wire/player/session.h"

#include <filesystem>
#include <gmock/gmock.h>

namespace devserver {
namespace {

using testing::ElementsAre;

// A new fixture is built for each test, so no account passes from one to the next. The server has
// to stand before the client, which is built from it and is destroyed first.
struct ServerTest : testing::Test {
  Server server{{.world = worldFolder}};
  TinyClient client{server};

  // Without a password this opens a new account for a name not yet known. The returned data holds
  // the password that another client needs to enter the same account, so tests that reconnect must
  // keep it.
  AccountData logIn(TinyClient& who, const std::string& name = "a device", const std::string& password = "") {
    return who.ask<AccountData>(RequestJPLogin{.password = password, .loginName = name});
  }
};

// Keeps the order of the replies, on which the checks of the first, last and only reply depend.
std::vector<std::string> namesOf(const std::vector<WireRecord>& records) {
  std::vector<std::string> names;
  for (const WireRecord& record : records) names.push_back(record.name);
  return names;
}

TEST_F(ServerTest, AnswersOverBothTransports) {
  for (const auto transport : {Session::Transport::tcp, Session::Transport::webSocket}) {
    TinyClient each(server, transport);
    // No login comes first, so a heartbeat must be answered for strangers too, and by exactly one
    // record.
    each.send(RequestHeartbeat());
    EXPECT_THAT(namesOf(each.receive()), ElementsAre("ResponseHeartbeat"));
  }
}

TEST_F(ServerTest, ANewDeviceGetsAnAccountAndAPasswordThatOpensItAgain) {
  const AccountData account = logIn(client);
  EXPECT_EQ(account.loginName, "a device");
  EXPECT_FALSE(account.password.empty());

  TinyClient later(server);
  // The same UID shows that the password led back to the old account and that no second one was
  // made under the name.
  EXPECT_EQ(logIn(later, "a device", account.password).UID, account.UID);
  TinyClient stranger(server);
  // A known name with a wrong password is refused with code 2 and does not fall back to a new
  // account. The refusal leaves the connection usable: the next login goes over it.
  EXPECT_EQ(stranger.ask<ErrorCodeData>(RequestJPLogin{.password = "guess", .loginName = "a device"}).code,
            2);
  EXPECT_NE(logIn(stranger, "another device").UID, account.UID);
}

TEST_F(ServerTest, ATransferPasswordCannotBeGuessed) {
  const AccountData account = logIn(client);
  TinyClient thief(server);
  // Tells success by the name of the first reply, so the server has to answer each attempt with
  // something. All attempts come from the same connection.
  const auto takeOver = [&](const std::string& password) {
    thief.send(RequestInheritAcct{account.inheritID, password});
    return thief.receive().front().name == "ResponseInheritAcct";
  };
  // Ten wrong guesses end an offer and nine do not. With 10 even the right password fails
  // afterwards, with 9 it still works. Each round makes a new offer, and the second succeeds
  // although the first was used up, so the count starts again with the offer.
  for (const int wrong : {10, 9}) {
    client.send(RequestCreateInherit{"secret77"});
    for (int i = 0; i < wrong; ++i) EXPECT_FALSE(takeOver("secret" + std::to_string(i)));
    EXPECT_EQ(takeOver("secret77"), wrong < 10) << "the offer has ended";
  }
  // The offer was already taken once in the round before. Ten more wrong guesses now only block it
  // for a while, since the same password works again below.
  for (int i = 0; i < 10; ++i) EXPECT_FALSE(takeOver("secret" + std::to_string(i)));
  EXPECT_FALSE(takeOver("secret77")) << "whoever guesses has to wait";
  // The capture reads the old clock once, before the assignment replaces it, so the new clock
  // stands still one minute ahead. Calling server.utcNow in the body would make it call itself.
  server.utcNow = [later = server.utcNow() + engine::TimeSpan(0, 1, 0)] { return later; };
  EXPECT_TRUE(takeOver("secret77")) << "the first answer may have been lost, and there is no other way in";
}

TEST_F(ServerTest, AccountsOutliveTheServerButPasswordsAreNotKept) {
  const std::string folder = testing::TempDir() + "/accounts";
  std::filesystem::remove_all(folder);  // of a former round
  AccountData account;
  {
    // The first server lives only in this block. It has saved and is gone before the second one
    // reads the folder, so whatever the second knows must come from the file.
    Server first({worldFolder, folder});
    TinyClient there(first);
    account = logIn(there);
    there.send(Nickname{"Ada"});
    first.save();
  }
  // Searches the raw text of the file, so the password may not stand in any field. The login below
  // still succeeds with it: what is kept is enough to check a password but does not contain it.
  EXPECT_EQ(engine::readFile(folder + "/accounts.json")->find(account.password), std::string::npos);
  Server second({worldFolder, folder});
  TinyClient there(second);
  EXPECT_EQ(logIn(there, account.loginName, account.password).nickName, "Ada");
}

TEST_F(ServerTest, WhatAFullDiskHasRefusedIsSavedOnceThereIsRoom) {
  const std::string folder = testing::TempDir() + "/full-disk";
  std::filesystem::remove_all(folder);  // of a former round
  Server full({worldFolder, folder});
  // The time is read once into the capture and never moves, so a later save cannot be owed to
  // something that fell due in between.
  full.utcNow = [now = engine::utcNow()] { return now; };  // nothing else happens
  TinyClient there(full);
  logIn(there);
  // This poll comes before the change of name, so that the name is what is still unsaved when the
  // disk is full.
  full.poll();
  there.send(Nickname{"Ada"});
  {
    // Lives until the end of the block, so just the one poll inside meets the full disk.
    const FullDisk disk;
    full.poll();
  }
  // Nobody calls save() and nothing changes any more, so the polls alone must try again. The new
  // attempt need not come with the first of them, hence the large number.
  for (int i = 0; i < 2000; ++i) full.poll();
  EXPECT_NE(engine::readFile(folder + "/accounts.json")->find("Ada"), std::string::npos);
}

TEST_F(ServerTest, PilotsOfOlderSavesKeepTheirPlaceUnderTheirNewNumbers) {
  const std::string folder = testing::TempDir() + "/older-accounts", file = folder + "/accounts.json";
  std::filesystem::remove_all(folder);  // of a former round
  AccountData account;
  {
    Server first({worldFolder, folder});
    TinyClient there(first);
    account = logIn(there);
    first.save();
  }
  std::string saved = *engine::readFile(file);
  // Has to match the saved text to the letter, with the space after the colon. The check below
  // stops the test if it does not, because replace() throws when it is given npos as a position.
  const std::string present = "\"pilotID\": 2100011";
  ASSERT_NE(saved.find(present), saved.npos);
  saved.replace(saved.find(present), present.size(), "\"pilotID\": 1001");
  // The result converts to false when the file was written. The first server is gone by now and
  // cannot write over the edit.
  ASSERT_FALSE(engine::writeFile(file, saved));

  Server second({worldFolder, folder});
  TinyClient there(second);
  logIn(there, account.loginName, account.password);
  // The pilot saved as 1001 is still the first in the list and carries 2100011 again, so the
  // number was translated on loading and the pilot was neither dropped nor moved.
  EXPECT_EQ(there.ask<PilotInsList>(RequestMyAssets()).pilotInsList[0]->pilotID, 2100011);
}

// The client begins to wait for its assets when it has its account: no end may follow that is not theirs.
TEST_F(ServerTest, TheAccountEndsTheLoginAndACodeEndsTheAssets) {
  client.send(RequestJPLogin{.loginName = "a device"});
  const auto login = namesOf(client.receive());
  EXPECT_EQ(login.front(), "CB_LoginSuccess");
  // The end of an assets sync does occur during the login, but it must come before the account,
  // which is the last record.
  EXPECT_THAT(login, testing::Contains("CB_FinishAssetsSync"));
  EXPECT_EQ(login.back(), "AccountData");
  client.send(RequestMyAssets());
  const auto assets = namesOf(client.receive());
  EXPECT_EQ(assets.back(), "CB_GotLoginBonuse") << "the day's prize is told once all is there";
  // The last but one record, so at least two replies are needed here. Only the prize may follow
  // the end of the sync.
  EXPECT_EQ(assets[assets.size() - 2], "CB_FinishAssetsSync");
}

TEST_F(ServerTest, WhoHasNotLoggedInGetsNothing) {
  client.send(RequestMyAssets());
  EXPECT_THAT(namesOf(client.receive()), ElementsAre("ErrorCodeData"));
}

TEST_F(ServerTest, SavesRobotsAndTakesTheirPartsOffTheOthers) {
  logIn(client);
  const RobotInsList robots = client.ask<RobotInsList>(RequestMyAssets(), "RobotInsList");
  // These refer to the list fetched before the change, which has to stay alive, as its part
  // numbers are what the later state is compared with.
  const RobotInstance &giver = *robots.robotInsList[0], &taker = *robots.robotInsList[1];
  const RobotInsList changed = client.ask<RobotInsList>(RequestAssignRobot{
      .robot_id = taker.UID, .robotPartsBodyUID = giver.robotPartsBodyUID, .GroupName = "Magpie"});
  // The answer names both robots, the one that lost the body as well as the one that got it. The
  // giver's body becomes 0 while its hands stay, so only the part asked for moves.
  ASSERT_EQ(changed.robotInsList.size(), 2u);
  EXPECT_EQ(changed.robotInsList[0]->UID, giver.UID);
  EXPECT_EQ(changed.robotInsList[0]->robotPartsBodyUID, 0);
  EXPECT_EQ(changed.robotInsList[0]->robotPartsHandUID, giver.robotPartsHandUID);
  EXPECT_EQ(changed.robotInsList[1]->GroupName, "Magpie");
  EXPECT_EQ(changed.robotInsList[1]->robotPartsBodyUID, giver.robotPartsBodyUID);

  TinyClient other(server);
  logIn(other, "another device");
  // The body belongs to the first account. Part numbers are checked against the player who asks,
  // so one learned elsewhere is of no use.
  EXPECT_EQ(
      other.ask<ErrorCodeData>(RequestAssignRobot{.robotPartsBodyUID = giver.robotPartsBodyUID}).description,
      "You do not own this.");
}

TEST_F(ServerTest, NoPieceOfARobotStandsInTwoPlaces) {
  logIn(client);
  const RobotInstance robot = *client.ask<RobotInsList>(RequestMyAssets(), "RobotInsList").robotInsList[0];
  const int64_t body = robot.robotPartsBodyUID, weapon = robot.weaponPlace1UID;
  // Each wish breaks the rule in another way: one part in two slots, a body in the slot of the
  // lower body, and one weapon in two places.
  for (const RequestAssignRobot& wish :
       {RequestAssignRobot{.robotPartsBodyUID = body, .robotPartsHandUID = body},
        RequestAssignRobot{.robotPartsLowerBodyUID = body},
        RequestAssignRobot{.robotPartsBodyUID = body, .weaponPlace1UID = weapon, .weaponPlace3UID = weapon}})
    EXPECT_NE(client.ask<ErrorCodeData>(wish).description, "");
  // A refused wish changes nothing: the weapon is still in its first place.
  EXPECT_EQ(client.ask<RobotInsList>(RequestMyAssets(), "RobotInsList").robotInsList[0]->weaponPlace1UID,
            weapon);
}

TEST_F(ServerTest, ATeamPutsARobotTogetherAgain) {
  logIn(client);
  const int64_t robot = client.ask<RobotInsList>(RequestMyAssets(), "RobotInsList").robotInsList.front()->UID;
  // The group name "0" takes a robot apart. It is not lost: it moves to the list of deleted robots
  // and keeps its UID.
  client.send(RequestAssignRobot{.robot_id = robot, .GroupName = "0"});
  EXPECT_EQ(client.ask<RobotInsList>(RequestMyAssets(), "DeletedRobotInsList").robotInsList.front()->UID,
            robot);

  RequestAssignTeam request;
  // Naming a dismantled robot in a team slot is what brings it back. The slot gets a UID of its
  // own, and the list of deleted robots is empty afterwards.
  request.teamSlotList = {make<TeamSlot>({.teamNumber = 2, .teamIndex = 3, .robotID = robot, .AIType = 1}),
                          make<TeamSlot>({.teamNumber = 1})};
  const TeamSlotList teams = client.ask<TeamSlotList>(request);
  EXPECT_EQ(teams.teamSlotList.front()->robotID, robot);
  EXPECT_NE(teams.teamSlotList.front()->UID, 0);
  EXPECT_TRUE(client.ask<RobotInsList>(RequestMyAssets(), "DeletedRobotInsList").robotInsList.empty());
  // Index 3 was accepted above and 4 is refused, so 3 is the last place in this team.
  request.teamSlotList[0]->teamIndex = 4;
  client.ask<ErrorCodeData>(request);
}

// Or every change of a team would bring it back.
TEST_F(ServerTest, ARobotThatIsTakenApartLeavesItsTeam) {
  logIn(client);
  // Copied out, because the list it comes from is a temporary that ends with this statement.
  const TeamSlot place = *client.ask<TeamSlotList>(RequestMyAssets()).teamSlotList.front();
  const auto left = client.ask<TeamSlotList>(RequestAssignRobot{.robot_id = place.robotID, .GroupName = "0"});
  ASSERT_EQ(left.teamSlotList.size(), 2u);  // it also defends him in the arena
  // Only the robot leaves the slot. The slot keeps its UID and its pilot.
  EXPECT_EQ(left.teamSlotList[0]->UID, place.UID);
  EXPECT_EQ(left.teamSlotList[0]->robotID, 0);
  EXPECT_EQ(left.teamSlotList[0]->pilotUID, place.pilotUID);
}

TEST_F(ServerTest, NobodyStandsTwiceInAGroupOfTeams) {
  logIn(client);
  const auto teams = client.ask<TeamSlotList>(RequestMyAssets()).teamSlotList;
  const TeamSlot &first = *teams[0], &second = *teams[1];
  struct Case {
    const char* what;
    List<TeamSlot> places;
    bool isAllowed;
  };
  // A pilot or robot of 0 leaves that half of the slot empty, so a case can test one without the
  // other.
  const auto place = [](int32_t team, int32_t index, int64_t pilot, int64_t robot) {
    return make<TeamSlot>({.teamNumber = team, .teamIndex = index, .pilotUID = pilot, .robotID = robot});
  };
  // The cases run in order on the same player, and each allowed one changes what the next one
  // meets. The swap passes only if the request is judged as a whole: taken slot by slot, the
  // second robot would stand in two places after the first step. Team 20 may repeat members of
  // team 1 but not its own: the last case is refused because the pilot already stands at index 0
  // there.
  for (const auto& [what, places, isAllowed] :
       {Case{"a robot of another team", {place(3, 0, 0, first.robotID)}, false},
        Case{"a pilot of the same team", {place(1, 3, first.pilotUID, 0)}, false},
        Case{"a swap",
             {place(1, 0, first.pilotUID, second.robotID), place(1, 1, second.pilotUID, first.robotID)},
             true},
        Case{"the arena's defence", {place(20, 0, first.pilotUID, first.robotID)}, true},
        Case{"twice in it", {place(20, 1, first.pilotUID, 0)}, false}}) {
    SCOPED_TRACE(what);
    const RequestAssignTeam request{places};
    // The two calls return different types, so both arms are cast to void to fit into one
    // conditional.
    isAllowed ? void(client.ask<TeamSlotList>(request)) : void(client.ask<ErrorCodeData>(request));
  }
}

TEST_F(ServerTest, ATeamThatIsAwayStaysAsItLeft) {
  logIn(client);
  client.send(RequestMyAssets());
  client.receive();
  Player& player = client.session->changePlayer();
  // Written straight into the player, this sends team 1 away without playing an expedition. Status
  // and TeamID both become 1, and front() needs at least one expedition in the list.
  player.expeditions.front()->Status = player.expeditions.front()->TeamID = 1;
  // Copies, so that the requests below are built from the slots as they were, whatever the server
  // does to the rows in the meantime.
  const TeamSlot away = *player.teams[0], free = *row(player.teams, &TeamSlot::teamNumber, 2);
  const int64_t body = find(player.robots, away.robotID)->robotPartsBodyUID;
  const auto isRefused = [&](const auto& request) {
    return !client.ask<ErrorCodeData>(request).description.empty();
  };
  // Three ways to change a team that is away: taking its robot apart, giving the robot's body to
  // another, and emptying its slot. Each must be refused.
  EXPECT_TRUE(isRefused(RequestAssignRobot{.robot_id = away.robotID, .GroupName = "0"}));
  EXPECT_TRUE(isRefused(RequestAssignRobot{.robot_id = free.robotID, .robotPartsBodyUID = body}));
  EXPECT_TRUE(isRefused(RequestAssignTeam{{make<TeamSlot>({.teamNumber = 1})}}));
  // The client sends all teams at once.
  TeamSlot changed = free;
  changed.AIType = 2;
  // The slot that is away is sent along unchanged and the request still passes, so a refusal
  // depends on a difference and not on the mere mention of the team.
  client.ask<TeamSlotList>(RequestAssignTeam{{make(away), make(changed)}});
}

TEST_F(ServerTest, ARobotComesBackWithoutWhatOthersCarryByNow) {
  logIn(client);
  const auto robots = client.ask<RobotInsList>(RequestMyAssets(), "RobotInsList").robotInsList;
  // The answer was taken before anything moved, so these still tell which parts the first robot
  // had when it was whole.
  const RobotInstance &gone = *robots[0], &taker = *robots[1];
  client.send(RequestAssignRobot{.robot_id = gone.UID, .GroupName = "0"});
  // While the first robot is apart, the second takes its body and the weapon from its second
  // place. The weapon goes into the first place of its new owner, so looking only at equal places
  // would miss it.
  client.send(RequestAssignRobot{.robot_id = taker.UID,
                                 .robotPartsBodyUID = gone.robotPartsBodyUID,
                                 .GroupName = "Magpie",
                                 .weaponPlace1UID = gone.weaponPlace2UID});
  RequestAssignTeam team;
  team.teamSlotList = {make<TeamSlot>({.teamNumber = 2, .teamIndex = 3, .robotID = gone.UID}),
                       make<TeamSlot>({.teamNumber = 1})};
  const auto back = client.ask<RobotInsList>(team, "RobotInsList").robotInsList.front();
  EXPECT_EQ(back->UID, gone.UID);
  // The body and the second weapon are with the other robot now and come back as 0. The hands and
  // the first weapon, which nobody took, are still there.
  EXPECT_EQ(back->robotPartsBodyUID, 0);
  EXPECT_EQ(back->robotPartsHandUID, gone.robotPartsHandUID);
  EXPECT_EQ(back->weaponPlace1UID, gone.weaponPlace1UID);
  EXPECT_EQ(back->weaponPlace2UID, 0);
}

TEST_F(ServerTest, TheTablesSayHowManyBuildsCanBeSaved) {
  logIn(client);
  // Lowers the limit to 1 in the running server, so that the second build is already one too many.
  server.world.change([](DSStuff& tables) {
    for (const auto& variable : tables.globalVarList)
      if (variable->varType == "RobotSaveSettingMax") variable->value = 1;
  });
  // The builds must differ: the same one sent again could count as a repeated request and would
  // not reach the limit.
  const RequestSaveRobotSet build{.BodyUID = 5, .Name = "Heavy"}, other{.BodyUID = 6, .Name = "Light"};
  EXPECT_EQ(client.ask<ResponseSaveRobotSet>(build).Response, 0);
  EXPECT_EQ(client.ask<ResponseSaveRobotSet>(other).Response, 1);
}

TEST_F(ServerTest, KeepsLocksAndSavedBuilds) {
  logIn(client);
  const Ptr<PilotInstance> pilot = client.ask<PilotInsList>(RequestMyAssets()).pilotInsList.front();
  pilot->lockCard = 1;
  EXPECT_EQ(client.ask<ResponseLockCard>(RequestLockCard{.pilotIns = pilot}).pilotIns->lockCard, 1);
  EXPECT_EQ(client.ask<PilotInsList>(RequestMyAssets()).pilotInsList.front()->lockCard, 1);

  const auto saved = client.ask<ResponseSaveRobotSet>(RequestSaveRobotSet{.BodyUID = 5, .Name = "Heavy"});
  EXPECT_EQ(saved.Response, 0);
  // Carrying the UID from the first answer makes this a change of that build. One build remains,
  // under the new name.
  client.send(RequestSaveRobotSet{.UID = saved.UID, .BodyUID = 5, .Name = "Heavier"});
  const auto builds = client.ask<RobotSettingSaveList>(RequestMyAssets()).InsList;
  ASSERT_EQ(builds.size(), 1u);
  EXPECT_EQ(builds[0]->Name, "Heavier");
  // No team was saved under 77, and an unknown UID is answered with 3 instead of making a new
  // entry.
  EXPECT_EQ(client.ask<ResponseSaveTeamSet>(RequestSaveTeamSet{.UID = 77}).Response, 3);
}

// A client that lost the answer with its connection comes back and asks again.
TEST_F(ServerTest, KeepsWhatIsAskedForAgainOnce) {
  logIn(client);
  const int64_t robot = client.ask<RobotInsList>(RequestMyAssets(), "RobotInsList").robotInsList.front()->UID;
  // Counts the rows a repeated request could double. It reads them from the player, so it needs no
  // further request that might disturb the test.
  const auto rows = [&] {
    const Player& player = client.session->player();
    return std::tuple(player.robots.size(), player.dismantled.size(), player.savedRobots.size(),
                      player.savedTeams.size());
  };
  // Sends a request, takes the answer and counts, then sends the same over a new connection to the
  // same account. The second time must give no error and add no row.
  const auto sendTwice = [&](const auto& request) {
    client.send(request);
    client.receive();
    const auto once = rows();
    TinyClient again(server);
    logIn(again, "a device", client.session->password());
    again.send(request);
    EXPECT_THAT(namesOf(again.receive()), testing::Not(testing::Contains("ErrorCodeData")));
    EXPECT_EQ(rows(), once);
    return once;
  };
  sendTwice(RequestAssignRobot{.GroupName = "New"});
  sendTwice(RequestAssignRobot{.robot_id = robot, .GroupName = "0"});
  sendTwice(RequestSaveRobotSet{.BodyUID = 5, .Name = "Heavy"});
  // These are the totals after four requests that were sent twice each: four robots, one
  // dismantled, one saved build and one saved team.
  EXPECT_EQ(sendTwice(RequestSaveTeamSet{.RobotUIDs = {5, 6}, .PilotUIDs = {7}, .Name = "Three"}),
            std::tuple(4u, 1u, 1u, 1u));
}

// Whoever has heard the answer wants the same once more, be it over another connection.
TEST_F(ServerTest, AnAnswerThatHasLeftIsForgottenWhenItsClientGoesOn) {
  // The last column is the number of builds after a second client has sent the same build. It is 2
  // only if the first answer was received and the client then asked for something new. A heartbeat
  // does not count as going on, nor does a request sent while the answer still waits.
  const struct {
    const char* what;
    bool hasLeft;  // before the client asks for something else
    std::function<void(TinyClient&)> ask;
    size_t builds;
  } cases[] = {{"nothing else", true, [](auto&) {}, 1},
               {"a heartbeat", true, [](auto& client) { client.send(RequestHeartbeat()); }, 1},
               {"the time, while it waits", false, [](auto& client) { client.send(RequestSyncTime()); }, 1},
               {"the time", true, [](auto& client) { client.send(RequestSyncTime()); }, 2}};
  for (const auto& [what, hasLeft, ask, builds] : cases) {
    SCOPED_TRACE(what);
    TinyClient first(server);
    // The text of the case serves as the login name, so each case has an account without builds.
    const std::string password = logIn(first, what).password;
    const RequestSaveRobotSet build{.BodyUID = 5, .Name = "Heavy"};
    // Takes whatever the login may have left, so that the next receive() is about the build alone.
    first.receive();
    first.send(build);
    if (hasLeft) first.receive();
    ask(first);
    TinyClient second(server);
    logIn(second, what, password);
    second.send(build);
    // Looks at the player without receiving, so the second client's answer stays untaken. That is
    // why the third client's request below is again a repetition: it gets its answer and adds
    // nothing.
    EXPECT_EQ(second.session->player().savedRobots.size(), builds);

    TinyClient third(server);  // the copy has got lost, too
    logIn(third, what, password);
    third.send(build);
    EXPECT_THAT(namesOf(third.receive()), testing::Contains("ResponseSaveRobotSet"));
    EXPECT_EQ(third.session->player().savedRobots.size(), builds);
  }
}

// Letters go by names, and chats show who speaks.
TEST_F(ServerTest, NobodyIsTakenForSomebodyElse) {
  TinyClient ada(server);
  logIn(ada, "ada");
  EXPECT_EQ(ada.ask<AccountData>(Nickname{"  Ada \t"}).nickName, "Ada");
  logIn(client);
  // Refused are empty and blank names, brackets, line breaks of either kind, and names already
  // taken. These are compared without regard to case or outer spaces, so " aDA " meets "Ada".
  for (const char* name :
       {"", " \u3000", "[SYSTEM]", "Two\nlines", "Two\u2028lines", "Ada", " aDA ", "mags"}) {
    const auto refusal = client.ask<ErrorCodeData>(Nickname{name});
    EXPECT_EQ(refusal.code, 1) << name;
    EXPECT_NE(refusal.description, "") << name;
  }
  EXPECT_EQ(client.session->player().account->nickName, "Recruit");
  // A player's own name does not stand in his way, so he may keep it or change only its case.
  // Letters beyond ASCII and inner spaces come back as sent.
  for (const char* name : {"Recruit", "recruit", "Zoë van Dyk", "zoË van dyk", "李 雷 2"})
    EXPECT_EQ(client.ask<AccountData>(Nickname{name}).nickName, name);
  // Set directly, since the request would refuse it, as it did above. Whoever already has such a
  // name may confirm it.
  client.session->changePlayer().account->nickName = "[SYSTEM]";  // as names could once be
  EXPECT_EQ(client.ask<AccountData>(Nickname{"[SYSTEM]"}).nickName, "[SYSTEM]");
}

TEST_F(ServerTest, AClientWithTheHashesOfTheTablesFindsOutWhatChanged) {
  // Plays the part of a client's stored hashes. They are merged from the server's list, and
  // updateHash() must run before bigHash is read for the comparison.
  HashTree held;
  held.merge(client.ask<DSHashList>(UpdateDSDataRequest()));
  held.updateHash();
  const auto compare = [&] {
    return client.ask<DSHashList>(
        JSONPacket{"RequestDSHashHandSnake", R"({"bigHash":")" + engine::toBase64(held.bigHash) + "\"}"},
        "MidHashList");
  };
  EXPECT_TRUE(compare().addList.empty());

  server.world.change([](DSStuff& tables) { tables.storyList.pop_back(); });
  size_t different = 0;
  // The answer may also list tables that are unchanged, so each hash is compared with the one
  // held, and exactly one may differ.
  for (const auto& table : compare().addList)
    if (table->Hash != held.midHashs[table->FieldNameInStuff]) {
      ++different;
      EXPECT_EQ(table->FieldNameInStuff, "storyList");
    }
  EXPECT_EQ(different, 1u);

  // A name that does not exist does not spoil the request: the table that does exist is still
  // sent.
  client.send(JSONPacket{"RequestDSField", R"({"fieldName":["storyList","no such table"]})"});
  EXPECT_THAT(namesOf(client.receive()), ElementsAre("DSStuff", "DSHashList", "JSONPacket"));
}

TEST_F(ServerTest, PostDataTravelsListByList) {
  // The flag tells three cases apart: 1 for a client that holds nothing and only asks, 2 when
  // action 1 brings the data along, and 0 when the hash sent is the current one.
  const auto first = client.ask<ResponseGetPostDS>(RequestGetPostDS());
  EXPECT_EQ(first.DiffFlag, 1);
  const auto all = client.ask<ResponseGetPostDS>(RequestGetPostDS{.action = 1});
  EXPECT_EQ(all.DiffFlag, 2);
  EXPECT_EQ(all.PDSData->hashListID.size(), 4u);
  EXPECT_EQ(client.ask<ResponseGetPostDS>(RequestGetPostDS{.bigHash = all.PDSData->BigHash}).DiffFlag, 0);

  RequestGetPostDS request{
      .hashListID = all.PDSData->hashListID, .hashList = all.PDSData->hashList, .action = 1};
  // Names and hashes belong together by index. Spoiling the second hash makes just the second list
  // out of date, so it alone travels and the others stay empty.
  request.hashList[1] = "old";
  const auto rest = client.ask<ResponseGetPostDS>(request);
  EXPECT_THAT(rest.PDSData->hashListID, ElementsAre("questExtraInfos"));
  EXPECT_FALSE(rest.PDSData->questExtraInfos.empty());
  EXPECT_TRUE(rest.PDSData->itemExtraInfos.empty());
}

TEST_F(ServerTest, FaultsMeetOneRequestEach) {
  // Stands still until it is advanced, so the delayed answer below comes due exactly when the test
  // says so.
  engine::ManualClock clock(engine::DateTime(2031, 5, 6));
  // Takes the fault by value to fill in the request it waits for, then sends one matching
  // heartbeat and returns the names of what arrives.
  const auto meet = [&](Fault fault) {
    fault.request = "RequestHeartbeat";
    server.faults.push_back(fault);
    client.send(RequestHeartbeat());
    return namesOf(client.receive());
  };
  EXPECT_THAT(meet({.kind = Fault::drop}), ElementsAre());
  EXPECT_THAT(meet({.kind = Fault::refuse, .refusal = {4, "Maintenance"}}), ElementsAre("ErrorCodeData"));
  // A spoiled answer is noticed when the client tries to decrypt it, so the error comes out of
  // receive().
  EXPECT_THROW(meet({.kind = Fault::corrupt}), engine::CipherError);
  EXPECT_THAT(meet({.kind = Fault::delay, .by = engine::TimeSpan(0, 0, 3)}), ElementsAre());
  // Three seconds later the held answer arrives without another request, so the delay has not
  // swallowed it.
  clock.advance(engine::TimeSpan(0, 0, 3));
  EXPECT_THAT(namesOf(client.receive()), ElementsAre("ResponseHeartbeat"));
  EXPECT_TRUE(server.faults.empty());
  // Has to come last, because it closes the connection that the other faults still need.
  meet({.kind = Fault::cut});
  EXPECT_TRUE(client.session->isClosed());
}

TEST_F(ServerTest, PushesReachWhoeverHasLoggedIn) {
  TinyClient stranger(server);
  logIn(client);
  server.push(JAlarm{"Notice", "The road is open."});
  EXPECT_THAT(namesOf(client.receive()), ElementsAre("JAlarm"));
  EXPECT_THAT(stranger.receive(), testing::IsEmpty());
}

TEST_F(ServerTest, WhatIsDueLaterReachesOneAccountWhereverItIsByThen) {
  engine::DateTime now = server.utcNow();
  server.utcNow = [&now] { return now; };
  const AccountData account = logIn(client);
  TinyClient stranger(server);
  logIn(stranger, "another device");
  // Holds the UID and not the session, so the alarm finds the account over whichever connection it
  // has when the time comes.
  server.after(engine::TimeSpan(0, 0, 3), [this, id = account.UID] {
    server.sendTo(id, JAlarm{"Notice", "A raid."});
  });

  TinyClient again(server);  // he has come back, and the connection he lost is not closed yet
  logIn(again, "a device", account.password);
  server.poll();
  EXPECT_THAT(namesOf(again.receive()), testing::Not(testing::Contains("JAlarm")));
  now = now + engine::TimeSpan(0, 0, 3);
  // Polled twice after the time has come, while just one alarm may arrive: work that was done must
  // not run again.
  server.poll();
  server.poll();
  EXPECT_THAT(namesOf(again.receive()), ElementsAre("JAlarm"));
  EXPECT_THAT(namesOf(stranger.receive()), testing::Not(testing::Contains("JAlarm")));
}

TEST_F(ServerTest, SurvivesWhateverComes) {
  // The former sink is kept and put back at the end, or whatever runs afterwards would log
  // nowhere.
  const engine::LogSink sink = engine::setLogSink({});  // it would complain about each
  // Encrypts any text with the client's own key, so the frame opens properly and only its content
  // is wrong.
  const auto sealed = [&](const std::string& plain) {
    return Framing::cipherFrame(Framing::Encrypt(plain, client.key));
  };
  // All of these are sealed with the right key: content that is too short, lengths that are too
  // large or negative, an unknown request, a body that does not decode and broken JSON. The
  // session must outlast each of them.
  for (const std::string& harmless :
       {sealed("x"), sealed(Framing::IntToBytes(INT32_MAX) + "name"), sealed(Framing::IntToBytes(-1)),
        Framing::cipherFrame(Framing::sealRequest("NoSuchRequest", "", client.key)),
        Framing::cipherFrame(Framing::sealRequest("RequestJPLogin", "\xff\xff", client.key)),
        Framing::cipherFrame(Framing::sealRequest("JSONPacket/RequestDSField", "{", client.key))})
    client.session->receive(harmless);
  // These are valid JSON of the wrong shape: a list where an object is expected, and a number
  // where the hash should be text.
  client.send(JSONPacket{"RequestDSField", "[]"});
  client.send(JSONPacket{"RequestDSHashHandSnake", R"({"bigHash":7})"});
  // Clears away whatever was answered so far, so that the heartbeat's answer stands alone.
  client.receive();
  client.send(RequestHeartbeat());
  EXPECT_THAT(namesOf(client.receive()), ElementsAre("ResponseHeartbeat"));

  // An impossible length at the start of the stream, or a frame whose content was never encrypted,
  // ends the session. Each therefore gets a client of its own.
  for (const std::string& hopeless :
       {Framing::IntToBytes(INT32_MAX), Framing::IntToBytes(-5), Framing::cipherFrame("0123456789")}) {
    TinyClient broken(server);
    broken.session->receive(hopeless);
    EXPECT_TRUE(broken.session->isClosed());
  }
  engine::setLogSink(sink);
}

TEST_F(ServerTest, FramesMayComeInAnyPieces) {
  const std::string frame = Framing::cipherFrame(Framing::sealRequest("RequestHeartbeat", "", client.key));
  // First two requests byte by byte, then two in one piece, which makes the four answers expected
  // below. A frame must be kept until it is complete, and one piece may hold several.
  for (const char byte : frame + frame) client.session->receive(std::string_view(&byte, 1));
  client.session->receive(frame + frame);
  EXPECT_EQ(client.receive().size(), 4u);
}

}  // namespace
}  // namespace devserver
