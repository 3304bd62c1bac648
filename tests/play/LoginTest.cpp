#include "tests/play/JourneyTest.h"

namespace {

TEST_F(JourneyTest, ANewPlayerArrivesWithRobotsByTcpAndByWebSocket) {
  for (const bool isWebSocket : {false, true}) {
    startClient(isWebSocket);
    logIn();
    fetchAssets();
    EXPECT_EQ(account()->nickName, "Recruit");
    EXPECT_EQ(account()->LV, 1);
    const Ref<DataManager> store = DataManager::instance();
    EXPECT_EQ(store->GetRobotInsList()->size(), 4u);
    EXPECT_EQ(store->GetTeamSlotList()->size(), 20u);  // four places in each of five teams
    EXPECT_EQ(store->GetRobotInsList()->front()->ownerUID, account()->UID);
  }
}

// The connection breaks while a request is on its way. The client notices by its next heartbeat; after the
// new login it sends the request again, and the server hears it once.
TEST_F(JourneyTest, ARequestThatGotLostIsSentAgainOnce) {
  logIn();
  requests.clear();
  server.faults.push_back({.request = "Nickname", .kind = devserver::Fault::cut});
  NetClient::instance()->SendMsg(make<Nickname>({.name = "Ada"}));
  EXPECT_TRUE(eventually([&] {
    NetClient::instance()->SendMsg(make<RequestHeartbeat>());
    frame();
    return !events.empty();
  }));
  await({"failure"});

  logIn();
  NetClient::instance()->sendFailedMsg();
  await({"account"});
  EXPECT_EQ(account()->nickName, "Ada");
  EXPECT_EQ(std::count(requests.begin(), requests.end(), "Nickname"), 1);
}

}  // namespace
