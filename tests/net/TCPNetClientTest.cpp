/*
 * Drives the TCP client against a real local socket: the key exchange, the reading of framed
 * records, the reporting of failures, and the keeping of requests that a lost connection left
 * unanswered. Most tests open a session, hand over bytes, step frames and compare events, where a
 * handled record shows as "code N" and a failure as its kind and code. The tests of lost requests
 * then break the connection, open another and call sendFailedMsg(), which sends again what was
 * kept. That call has to follow the new session, as the application does it after a login.
 */
#include "engine/crypto/compression.h"
#include "net/Inquiry.h"
#include "net/TCPNetClient.h"
#include "tests/engine/sockets/DeafPort.h"
#include "tests/net/NetTest.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct TCPNetClientTest : NetTest {
  TcpPeer peer;

  // Follows a reply that carries a number, so that records can be told apart.
  void SetUp() override {
    listenForFailures();
    NetworkManager::SerialCodeEvent.add(
        &ears, [this](int64_t code) { events.push_back("code " + std::to_string(code)); });
  }
  // The number comes back as "code N" in events once the client has handled the record.
  static std::string record(int32_t code, bool compressed = false) {
    return TcpPeer::reply("ResponseSerialCode",
                          ProtoLoader::serializeProtoObject(*make<ResponseSerialCode>({.returnCode = code})),
                          compressed);
  }
  // Up to the client's side of the socket, without the key.
  void openSocket() {
    peer.socket.reset();
    connect();
    framesUntil([&] { return peer.accept() && !events.empty(); });
    // Over TCP the attempt counts as connected before any key was sent. The exchange empties
    // events, so a test sees just what follows.
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("connected"));
  }
  void openSession() {
    openSocket();
    peer.send(Framing::greeting(sessionKey));
    framesUntil([] { return NetClient::instance()->isReady(); });
  }
  // Steps frames until everything that the server has sent is in the client's hands.
  void deliver(std::string_view bytes) {
    // No frame runs in here. The client's count of waiting bytes is polled until it has grown by
    // the size of these, so the caller's next frame finds them all there together.
    const int64_t before = NetClient::instance()->getAvailable();
    peer.send(bytes);
    ASSERT_TRUE(eventually([&] {
      return NetClient::instance()->getAvailable() == before + static_cast<int64_t>(bytes.size());
    }));
  }
};

TEST_F(TCPNetClientTest, TakesTheKeyThenOneRecordAFrame) {
  openSocket();
  EXPECT_FALSE(NetClient::instance()->isReady());
  // All three parts are there before the first frame, so it is the client that spreads them: the
  // key, then code 1, then the compressed code 2.
  deliver(Framing::greeting(sessionKey) + record(1) + record(2, true));
  frame();
  EXPECT_TRUE(NetClient::instance()->isReady());
  EXPECT_THAT(events, IsEmpty());
  frame();
  EXPECT_THAT(events, ElementsAre("code 1"));
  frame();
  EXPECT_THAT(events, ElementsAre("code 1", "code 2"));
}

TEST_F(TCPNetClientTest, PutsARecordTogetherFromItsPieces) {
  openSession();
  const std::string whole = record(7);
  // The first cut falls inside the four-byte length, the second inside the body. Nothing may be
  // handled until the last piece is there.
  for (const std::string_view piece :
       {std::string_view(whole).substr(0, 3), std::string_view(whole).substr(3, 9),
        std::string_view(whole).substr(12)}) {
    EXPECT_THAT(events, IsEmpty());
    deliver(piece);
    frame();
  }
  EXPECT_THAT(events, ElementsAre("code 7"));
}

TEST_F(TCPNetClientTest, AHalfReadFrameEndsWithItsConnection) {
  openSession();
  // Ten bytes leave a begun frame behind. If it outlived its connection, the next greeting or
  // record would be taken for its missing end.
  deliver(record(1).substr(0, 10));
  frame();
  openSession();
  deliver(record(2));
  frame();
  EXPECT_THAT(events, ElementsAre("code 2"));
}

TEST_F(TCPNetClientTest, ARecordThatDoesNotFitIsDroppedAndTheNextOneHandled) {
  openSession();
  // It claims 100 bytes where 18 follow, but is encrypted and framed correctly. The stream
  // therefore stays in step, and the loss is confined to this record.
  const std::string unfit = Framing::IntToBytes(100) + "ResponseSerialCode";
  deliver(Framing::cipherFrame(Framing::Encrypt(unfit, sessionKey)) + TcpPeer::reply("NoSuchKey") +
          record(3));
  frames(3);
  EXPECT_THAT(events, ElementsAre("code 3"));
}

TEST_F(TCPNetClientTest, WhatCannotBeTrustedIsOneReceiveFailure) {
  const std::string key = Framing::greeting(sessionKey);
  // Equal letters pack tightly: the packed bytes fit into a frame, and it is the unpacked size
  // that is one byte over the limit.
  const std::string bomb =
      engine::compress(std::string(Framing::longestPayload + 1, 'x'), engine::Packing::zlib);
  const std::string bombRecord =
      Framing::IntToBytes(1) + "k\1" + Framing::IntToBytes(static_cast<int32_t>(bomb.size())) + bomb;
  // The first two stand in place of the greeting, with a length too long and a negative one. The
  // others follow a good key: three bad frame lengths, a body that cannot be deciphered, and the
  // record that unpacks to too much.
  for (const std::string& bytes :
       {Framing::IntToBytes(Framing::longestKey + 1), Framing::IntToBytes(-1),
        key + Framing::IntToBytes(Framing::longestFrame + 1), key + Framing::IntToBytes(-1),
        key + Framing::IntToBytes(0), key + Framing::cipherFrame("not a whole number of blocks"),
        key + Framing::cipherFrame(Framing::Encrypt(bombRecord, sessionKey))}) {
    openSocket();
    // A good record follows each bad one. If the client read on, "code 1" would show up; the five
    // further frames would show a second report.
    peer.send(bytes + record(1));
    framesUntil([&] { return !events.empty(); });
    frames(5);
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("receive failure -1007"));
  }
}

TEST_F(TCPNetClientTest, AFailedConnectionAnswersFirstAndIsReportedThen) {
  peer.socket.reset();
  const DeafPort port;
  // Replaces the port that the peer's constructor has set.
  Common::serverPort = port.number;
  connect();
  framesUntil([&] { return events.size() == 2; });
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("not connected", "receive failure 10061"));

  NetworkManager::StartConnection();  // waits
  frames(2);
  // This way of connecting takes no callback, so the failure report is all that is heard.
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("receive failure 10061"));

  // An empty host and a port above 65535 are refused before any attempt. Unlike a failed attempt,
  // they bring no "not connected", just the report.
  for (auto [host, port, code] : {std::tuple{"", 80, "-900"}, {"127.0.0.1", 70000, "-901"}}) {
    Common::serverIP = host;
    Common::serverPort = port;
    connect();
    frames(3);
    EXPECT_THAT(std::exchange(events, {}), ElementsAre(std::string("receive failure ") + code));
  }
}

TEST_F(TCPNetClientTest, AServerThatHangsUpWithoutAKeyIsMissedAtOnce) {
  openSocket();
  peer.socket.reset();
  // These frames last zero seconds, so it is the closing that is noticed and not a time limit that
  // runs out.
  framesUntil([&] { return !events.empty(); });
  EXPECT_THAT(events, ElementsAre("receive failure 10054"));
}

TEST_F(TCPNetClientTest, AGreetingThatIsCutIsMissedAtOnce) {
  // The cuts fall inside the four-byte length (1 and 3), right behind it (4) and in what follows
  // it (10).
  for (const size_t length : {1, 3, 4, 10}) {
    openSocket();
    deliver(Framing::greeting(sessionKey).substr(0, length));
    frames(2);
    peer.socket.reset();
    framesUntil([&] { return !events.empty(); });
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("receive failure 10054")) << length;
  }
}

TEST_F(TCPNetClientTest, AGreetingMayTakeThreeSecondsAndHoldsUpNoFrame) {
  const std::string greeting = Framing::greeting(sessionKey);
  openSocket();
  frame(100);  // the time counts from its first byte
  // Two bytes a second: six have come after three seconds, and the rest is there for the fourth
  // frame, which still accepts it.
  for (size_t i = 0; i < 3; ++i) {
    deliver(greeting.substr(i * 2, 2));
    frame(1);
  }
  deliver(greeting.substr(6));
  frame(1);
  EXPECT_TRUE(NetClient::instance()->isReady());

  openSocket();
  deliver(greeting.substr(0, 10));
  // Three seconds with an unfinished greeting pass without a report; the fourth is too much. The
  // two empty frames after it leave room for the report and would show a second one.
  for (int i = 0; i < 3; ++i) frame(1);
  EXPECT_THAT(events, IsEmpty());
  frame(1);
  frames(2);
  EXPECT_THAT(events, ElementsAre("receive failure 10060"));
}

TEST_F(TCPNetClientTest, AReplacedConnectionReportsNothing) {
  // Both attempts start before a frame runs. Just one answer may come, and no failure for the
  // attempt that was given up.
  connect();
  connect();
  framesUntil([&] { return !events.empty(); });
  frames(3);
  EXPECT_THAT(events, ElementsAre("connected"));
}

// --- lost requests ---

struct LostRequestsTest : TCPNetClientTest {
  // The uid tells the requests apart at the server. They go to NetClient directly, so no frame is
  // needed to send them.
  static void request(int64_t uid) {
    NetClient::instance()->SendMsg(make<RequestRefreshAccount>({.uid = uid}));
  }
  static void heartbeat() { NetClient::instance()->SendMsg(make<RequestHeartbeat>()); }

  void losePeer() {
    events.clear();
    peer.socket.reset();
    // A write to a socket that the other side has closed can still succeed at first, so heartbeats
    // are sent until one fails. The failure is reported from within SendMsg(), without a frame.
    // The failed heartbeat is kept and turns up in the expected lists.
    ASSERT_TRUE(eventually([&] {
      heartbeat();
      return !events.empty();
    }));
  }
  std::vector<std::string> sentAgain() {
    openSession();
    // Discards what has come before, so that heard() lists what sendFailedMsg() sends.
    peer.requests();
    NetClient::instance()->sendFailedMsg();
    return heard();
  }
  std::vector<std::string> heard() {
    request(999);  // marks the end
    std::vector<std::string> names;
    EXPECT_TRUE(eventually([&] {
      for (const WireRecord& sent : peer.requests())
        names.push_back(
            sent.name == "RequestRefreshAccount"
                ? std::to_string(ProtoLoader::deserializeProtoObject<RequestRefreshAccount>(sent.body)->uid)
                : sent.name);
      return !names.empty() && names.back() == "999";
    }));
    names.pop_back();
    return names;
  }
};

TEST_F(LostRequestsTest, TheUnansweredRequestIsSentAgainAfterTheNextLoginOnce) {
  openSession();
  request(1);
  losePeer();
  EXPECT_THAT(events, ElementsAre("send failure 10054"));
  request(2);
  request(3);
  EXPECT_EQ(events.size(), 1u);  // one report for each connection
  events.clear();
  // The order is that of asking: 1 was sent but not answered, the heartbeat met the failure, 2 and
  // 3 were asked without a connection. The second round finds nothing kept.
  EXPECT_THAT(sentAgain(), ElementsAre("1", "RequestHeartbeat", "2", "3"));
  EXPECT_THAT(sentAgain(), IsEmpty());
}

TEST_F(LostRequestsTest, AServerThatClosesWhileAnAnswerIsDueIsMissedAtOnce) {
  openSession();
  request(1);
  ASSERT_TRUE(eventually([&] { return peer.requests().size() == 1; }));
  peer.socket.reset();  // in good order, as it has read everything
  // The test itself sends nothing more. The heartbeat in the list below is the client's own probe,
  // which found the server gone.
  framesUntil([&] { return !events.empty(); });
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("send failure 10054"));
  EXPECT_THAT(sentAgain(), ElementsAre("1", "RequestHeartbeat"));
}

TEST_F(LostRequestsTest, ARequestThatFindsTheServerGoneTakesTheUnansweredOneAlong) {
  openSession();
  request(1);
  ASSERT_TRUE(eventually([&] { return peer.requests().size() == 1; }));
  peer.socket.reset();
  // Polled without frames, so the client has no chance to probe, and no heartbeat is in the list.
  ASSERT_TRUE(eventually([] { return NetClient::instance()->hasEnded(); }));
  request(2);  // before the probe could leave
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("send failure 10054"));
  EXPECT_THAT(sentAgain(), ElementsAre("1", "2"));
}

TEST_F(LostRequestsTest, WhatAServerSaidBeforeItClosedIsHandledFirst) {
  openSession();
  deliver(record(1) + record(2));
  peer.socket.reset();
  ASSERT_TRUE(eventually([&] {
    request(3);
    // Nothing is left in the socket, yet no event has come: the client has taken both records in
    // and holds the failure back until frames have handled them.
    return NetClient::instance()->getAvailable() == 0;
  }));
  EXPECT_THAT(events, IsEmpty());
  frames(2);
  EXPECT_THAT(events, ElementsAre("code 1", "code 2", "send failure 10054"));
}

TEST_F(LostRequestsTest, WhatItsLastWordsHaveNotAnsweredIsSentAgain) {
  openSession();
  Inquiry inquiry;
  inquiry.ask(make<RequestRefreshAccount>({.uid = 1}));
  ASSERT_TRUE(eventually([&] { return peer.requests().size() == 1; }));
  deliver(record(1));
  frames(2);  // after such news no probe is due
  deliver(record(2));
  peer.socket.reset();
  ASSERT_TRUE(eventually([&] {
    heartbeat();
    return NetClient::instance()->getAvailable() == 0;
  }));
  frames(2);
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("code 1", "code 2", "send failure 10054"));
  // An Inquiry is settled by its own answered(), which is not called here. Other records that
  // arrive do not count as its answer, unlike with a plain request.
  EXPECT_THAT(sentAgain(), testing::Contains("1"));
}

// It would overtake what was lost, and a server may take its time to let the player in.
TEST_F(LostRequestsTest, WhatIsAskedDuringANewLoginFollowsWhatWasLost) {
  openSession();
  losePeer();
  events.clear();
  request(1);
  openSession();
  // From here until sendFailedMsg() the login passes at once, while request 2 is held back behind
  // the heartbeat and request 1.
  NetClient::instance()->expectLogin();
  NetClient::instance()->SendMsg(make<LoginRequest>());
  request(2);
  NetClient::instance()->sendFailedMsg();
  EXPECT_THAT(heard(), ElementsAre("LoginRequest", "RequestHeartbeat", "1", "2"));
}

TEST_F(LostRequestsTest, AServerThatHangsUpBeforeANewLoginCanBeTriedAgain) {
  openSession();
  losePeer();
  events.clear();
  openSocket();
  peer.socket.reset();
  framesUntil([&] { return !events.empty(); });
  // With requests waiting to be sent again, the loss counts as a send failure, although the server
  // left before its key. The new connection gets its own report.
  EXPECT_THAT(events, ElementsAre("send failure 10054"));
}

TEST_F(LostRequestsTest, AnAnsweredRequestIsNotSentAgain) {
  openSession();
  request(1);
  // For a plain request any record that is handled counts as the answer, whatever its number. Just
  // the heartbeat of losePeer() remains.
  deliver(record(5));
  frame();
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("code 5"));
  losePeer();
  events.clear();
  EXPECT_THAT(sentAgain(), ElementsAre("RequestHeartbeat"));
}

TEST_F(LostRequestsTest, LoginsAreNotSentAgain) {
  openSession();
  losePeer();
  // All five are sent while there is no connection. A request in the same place is kept, so it is
  // the kind of record that decides.
  for (const engine::AnyRecord& login :
       {engine::AnyRecord(make<LoginRequest>()), engine::AnyRecord(make<RequestJPLogin>()),
        engine::AnyRecord(make<RequestTMSDKLogin>()), engine::AnyRecord(make<RequestKOVASDKLogin>()),
        engine::AnyRecord(make<RequestPAYSDKLogin>())})
    NetClient::instance()->SendMsg(login);
  request(1);
  events.clear();
  EXPECT_THAT(sentAgain(), ElementsAre("RequestHeartbeat", "1"));
}

TEST_F(LostRequestsTest, ALogoutForgetsThem) {
  openSession();
  request(1);
  losePeer();
  events.clear();
  // The heartbeat that met the failure is forgotten as well, not just request 1.
  NetClient::instance()->forgetFailedMsg();
  EXPECT_THAT(sentAgain(), IsEmpty());
}

TEST_F(LostRequestsTest, ASubscriberMayConnectAgainAtOnceAndHearsOfThatConnectionToo) {
  int attempts = 0;
  NetworkManager::DisconnectEvent.add(&ears, [&](DISCONNECTION_TYPE, const std::string&) {
    // Connects from within the report itself, and just for the first loss, so that the second one
    // ends the test.
    if (++attempts == 1) NetworkManager::StartConnection();
  });
  openSession();
  losePeer();
  ASSERT_TRUE(eventually([&] { return peer.accept(); }));
  peer.send(Framing::greeting(sessionKey));
  framesUntil([] { return NetClient::instance()->isReady(); });
  losePeer();
  framesUntil([&] { return attempts == 2; });
}

TEST_F(LostRequestsTest, WithoutASubscriberTheNextFailureIsReportedAgain) {
  NetworkManager::DisconnectEvent.removeAll(&ears);
  // Nobody hears this failure, so it does not use up the one report: request 2 brings it, and
  // request 3 stays silent.
  request(1);  // there is no connection at all
  listenForFailures();
  request(2);
  request(3);
  EXPECT_THAT(events, ElementsAre("send failure -993"));
}

}  // namespace
