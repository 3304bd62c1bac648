/*
 * Checks the layer between the application and the connection: requests queue until the server's
 * key has come, leave in order during a frame, and received records reach subscribers by their
 * key. A test opens a session with a TcpPeer, asks through NetworkManager, steps a frame and
 * compares the names that the peer got. Replies skip the sockets and go straight into OnRecMsg().
 * A session must be open before sentInAFrame() is used, as its mark has to reach the server.
 */
#include "net/HeartBeatHeart.h"
#include "net/NetworkManager.h"
#include "net/handlers/CBSimpleHandle.h"
#include "tests/net/NetTest.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct NetworkManagerTest : NetTest {
  TcpPeer peer;

  void openSession() {
    // Otherwise accept() would be true at once because of the old socket, and the greeting would
    // go to the wrong connection.
    peer.socket.reset();
    connect();
    framesUntil([&] { return peer.accept() && !events.empty(); });
    peer.send(Framing::greeting(sessionKey));
    framesUntil([] { return NetClient::instance()->isReady(); });
    events.clear();
  }
  // What the server gets within one frame, up to a mark that is sent behind it.
  std::vector<std::string> sentInAFrame(float seconds = 0) {
    frame(seconds);
    // The mark goes to NetClient directly, past the manager's queue, and TCP keeps the order.
    // Whatever arrives before it was therefore sent by this frame or by bare frames since the last
    // call.
    NetClient::instance()->SendMsg("", "Mark", "Mark");
    std::vector<std::string> names;
    EXPECT_TRUE(eventually([&] {
      for (const std::string& name : peer.requestNames()) names.push_back(name);
      return !names.empty() && names.back() == "Mark";
    }));
    names.pop_back();
    return names;
  }
};

TEST_F(NetworkManagerTest, RequestsWaitForTheKeyAndLeaveInOrder) {
  NetworkManager::NewbieStepFinished();  // an attempt to connect drops what came before it
  peer.socket.reset();
  connect();
  NetworkManager::serialCodeRequest("CODE");
  NetworkManager::RequestShareAction();
  framesUntil([&] { return peer.accept() && !events.empty(); });
  frames(3);
  // The connection stands, but without the key three frames send nothing.
  EXPECT_EQ(peer.socket->available(), 0u);
  peer.send(Framing::greeting(sessionKey));
  framesUntil([] { return NetClient::instance()->isReady(); });
  EXPECT_THAT(sentInAFrame(), ElementsAre("RequestSerialCode", "RequestShareInc"));
  EXPECT_THAT(sentInAFrame(), IsEmpty());
}

TEST_F(NetworkManagerTest, ARecordThatCannotBeSentIsDroppedAlone) {
  openSession();
  NetworkManager::RequestShareAction();
  // An empty record between two good ones: both neighbours must still leave, in the same frame.
  NetworkManager::instance()->addRequest(Ptr<LoginRequest>());
  NetworkManager::NewbieStepFinished();
  EXPECT_THAT(sentInAFrame(), ElementsAre("RequestShareInc", "RequestNewbieStepInc"));
  EXPECT_THAT(sentInAFrame(), IsEmpty());
}

TEST_F(NetworkManagerTest, AHeartbeatLeavesEveryThreeHundredReadySeconds) {
  frame(200);  // not ready: does not count
  openSession();
  EXPECT_THAT(sentInAFrame(200), IsEmpty());
  openSession();  // a new connection keeps the time
  // 200 + 150 = 350 seconds, so the heartbeat is due. The count then starts from zero: had the 50
  // spare seconds been kept, the next 299 would have brought another one.
  EXPECT_THAT(sentInAFrame(150), ElementsAre("RequestHeartbeat"));
  EXPECT_THAT(sentInAFrame(299), IsEmpty());
  EXPECT_THAT(sentInAFrame(1), ElementsAre("RequestHeartbeat"));
}

TEST_F(NetworkManagerTest, AnUnansweredRequestIsProbedOnceAfterTwoSeconds) {
  openSession();
  const auto wait = [this](int milliseconds) { frame(static_cast<float>(milliseconds) / 1000); };
  const auto answer = [](const char* key) { NetworkManager::instance()->OnRecMsg("", key); };
  NetworkManager::RequestShareAction();
  EXPECT_THAT(sentInAFrame(), ElementsAre("RequestShareInc"));
  wait(1500);
  NetworkManager::RequestShareAction();
  EXPECT_THAT(sentInAFrame(), ElementsAre("RequestShareInc"));
  answer("ResponseHeartbeat");  // says nothing of the request
  // The count starts anew with the latest request: 3.5 seconds have passed since the first one,
  // but just 2 since the second. Exactly 2 is not yet too long; one millisecond more is.
  wait(2000);
  EXPECT_THAT(sentInAFrame(), IsEmpty());
  wait(1);
  EXPECT_THAT(sentInAFrame(), ElementsAre("RequestHeartbeat"));
  wait(5000);
  EXPECT_THAT(sentInAFrame(), IsEmpty());

  NetworkManager::RequestShareAction();
  EXPECT_THAT(sentInAFrame(), ElementsAre("RequestShareInc"));
  // Even a key without a handler shows that the server is alive, so no probe follows.
  answer("NoSuchKey");
  wait(5000);
  EXPECT_THAT(sentInAFrame(), IsEmpty());
}

TEST_F(NetworkManagerTest, AFailingHandlerLosesItsRecordAlone) {
  NetworkManager::SerialCodeEvent.add(&ears, [this](int64_t code) {
    if (code == 1) throw std::runtime_error("no such screen");
    events.push_back(std::to_string(code));
  });
  const auto receive = [](int32_t code) {
    NetworkManager::instance()->OnRecMsg(
        ProtoLoader::serializeProtoObject(*make<ResponseSerialCode>({.returnCode = code})),
        "ResponseSerialCode");
  };
  receive(1);
  // Both failures are logged, the thrown one and the cut record, and the -2 behind them still
  // arrives.
  NetworkManager::instance()->OnRecMsg("\x08", "ResponseSerialCode");  // ends inside a field
  receive(-2);
  EXPECT_THAT(events, ElementsAre("-2"));
  ASSERT_EQ(log.size(), 2u);
  EXPECT_EQ(log[0], "handling ResponseSerialCode: no such screen");
}

TEST_F(NetworkManagerTest, AKeyHasOneHandler) {
  const auto manager = NetworkManager::instance();
  EXPECT_THROW(manager->AddPacketCallBack("DSStuff", nullptr), std::invalid_argument);
  const auto second = Object::make("another")->add<NetworkManager>();
  // A frame later the second manager is gone, and instance() still gives the first.
  frame();
  EXPECT_FALSE(second);
  EXPECT_EQ(NetworkManager::instance(), manager);
}

TEST_F(NetworkManagerTest, BuildersFillTheirRecords) {
  Common::buildVersion = 68;
  NetworkManager::PreLoginEvent.add(&ears, [this] { events.emplace_back("before login"); });
  openSession();
  NetworkManager::Login("player", "secret");
  NetworkManager::RequestReplay(-1);
  // The subscribers of PreLoginEvent run inside Login(), before any frame.
  EXPECT_THAT(events, ElementsAre("before login"));
  frame();
  std::vector<WireRecord> sent;
  ASSERT_TRUE(eventually([&] {
    for (const WireRecord& request : peer.requests()) sent.push_back(request);
    // The two records may arrive in separate polls, so they are collected. The login was asked
    // first and is sent[0].
    return sent.size() == 2;
  }));
  const auto login = ProtoLoader::deserializeProtoObject<LoginRequest>(sent[0].body);
  EXPECT_EQ(login->loginName, "player");
  EXPECT_EQ(login->password, "secret");
  EXPECT_TRUE(login->acctNameRef.isNull());
  EXPECT_EQ(login->platform, "AN");
  EXPECT_EQ(login->version_num, 68);
}

}  // namespace
