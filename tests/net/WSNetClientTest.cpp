/*
 * Drives the WebSocket client against a server end that lives in the same test: asking for the
 * key, sending and receiving records, and closing. Each message carries one record, so a bad one
 * does not disturb the next. A test opens a session, lets a peer send or close, and calls until(),
 * which moves both sides in turn. Plain frame() calls would move the client alone and leave the
 * peers unpolled. The tests also check that a socket replaced by a new one has no say any more.
 */
#include "engine/sockets/WebSocket.h"
#include "net/WSNetClient.h"
#include "tests/net/NetTest.h"
#include "wire/player/account.h"
#include "wire/player/session.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct WSNetClientTest : NetTest {
  engine::TcpListener listener;
  std::vector<std::unique_ptr<engine::WebSocket>> peers;  // one for each connection
  std::vector<std::string> heard;                         // what the server has heard

  void SetUp() override {
    Common::serverIP = "ws://127.0.0.1";
    Common::serverPort = listener.port();
    listenForFailures();
    NetworkManager::SerialCodeEvent.add(
        &ears, [this](int64_t code) { events.push_back("code " + std::to_string(code)); });
  }
  template <class F>
  void until(F&& condition) {
    framesUntil([&] {
      if (auto accepted = listener.accept()) {
        const auto note = [this](const std::string& message) { heard.push_back(message); };
        peers.push_back(std::make_unique<engine::WebSocket>(
            std::move(*accepted), engine::WebSocket::Events{.text = note, .binary = note}));
      }
      // Former peers are polled too, so that an old connection can finish its closing while a new
      // one is in use.
      for (const auto& peer : peers) peer->poll();
      return condition();
    });
  }
  // Up to the client's question for the key.
  void openSocket() {
    heard.clear();
    connect();
    until([&] { return !heard.empty(); });
    EXPECT_THAT(heard, ElementsAre("GetEncrpt"));
  }
  void openSession() {
    openSocket();
    peers.back()->sendBinary(Framing::greeting(sessionKey));
    // Here "connected" comes after the key, not with the open socket as over TCP.
    until([&] { return !events.empty(); });
    EXPECT_THAT(std::exchange(events, {}), ElementsAre("connected"));
  }
  static std::string record(int32_t code, bool compressed = false) {
    return Framing::sealReply(
        "ResponseSerialCode",
        ProtoLoader::serializeProtoObject(*make<ResponseSerialCode>({.returnCode = code})), compressed,
        sessionKey);
  }
};

TEST_F(WSNetClientTest, IsReadyOnceTheServerHasAnsweredWithItsKey) {
  openSocket();
  NetClient::instance()->SendMsg(make<RequestHeartbeat>());  // too early: dropped
  peers.back()->sendBinary("\0\0\5");
  peers.back()->sendText("not a key");
  peers.back()->sendBinary(Framing::greeting(std::string(1025, 'k')));
  // None of the three messages before this one is taken as a key, and none ends the connection.
  peers.back()->sendBinary(Framing::greeting(sessionKey));
  until([&] { return !events.empty(); });
  EXPECT_THAT(events, ElementsAre("connected"));
  EXPECT_TRUE(NetClient::instance()->isReady());

  heard.clear();
  NetClient::instance()->SendMsg(make<RequestRefreshAccount>({.uid = 7}));
  until([&] { return !heard.empty(); });
  // Opening the request with sessionKey shows which of the greetings the client has taken.
  const auto request = Framing::openRequest(heard[0], sessionKey);
  ASSERT_TRUE(request);
  EXPECT_EQ(request->name, "RequestRefreshAccount");
  EXPECT_EQ(ProtoLoader::deserializeProtoObject<RequestRefreshAccount>(request->body)->uid, 7);
}

TEST_F(WSNetClientTest, BadMessagesAreLostAloneWithoutAReport) {
  openSession();
  const std::string unfit = Framing::Encrypt(Framing::IntToBytes(100) + "ResponseSerialCode", sessionKey);
  // The second claims 100 bytes where 18 follow, the third cannot be deciphered, the fourth is
  // empty. Both good records around them arrive, the compressed one too.
  for (const std::string& message :
       {record(1), unfit, std::string("garbage"), std::string(), record(2, true)})
    peers.back()->sendBinary(message);
  until([&] { return events.size() == 2; });
  EXPECT_THAT(events, ElementsAre("code 1", "code 2"));
}

TEST_F(WSNetClientTest, AClosedConnectionIsReportedWithItsCode) {
  openSession();
  peers.back()->close(4000);
  until([&] { return !events.empty(); });
  EXPECT_THAT(std::exchange(events, {}), ElementsAre("receive failure 4000"));
  EXPECT_FALSE(NetClient::instance()->isSocketReady());

  openSocket();
  peers.back()->close(4001, "no key for you");
  until([&] { return events.size() == 2; });
  // Closed before the key came, the attempt is first answered with false and then reported. The
  // established connection above brings the report alone.
  EXPECT_THAT(events, ElementsAre("not connected", "receive failure 4001"));
}

TEST_F(WSNetClientTest, TheEndOfAFormerSocketLeavesTheNewOneAlone) {
  openSession();
  peers.back()->close(4000);
  peers.back()->poll();  // the farewell is on its way when the client connects anew
  openSession();
  // The condition is true at once, so each call is a single round: twenty chances for the old
  // farewell to be reported or to close the new socket.
  for (int i = 0; i < 20; ++i) until([] { return true; });
  EXPECT_THAT(events, IsEmpty());
  EXPECT_TRUE(NetClient::instance()->isSocketReady());
}

TEST_F(WSNetClientTest, CannotWaitForAConnection) {
  EXPECT_FALSE(NetClient::instance()->Init(false));
  EXPECT_FALSE(NetClient::instance()->isSocketReady());
}

TEST_F(WSNetClientTest, TheAddressChoosesTheTransport) {
  const auto first = NetClient::instance();
  EXPECT_TRUE(refCast<WSNetClient>(first));
  EXPECT_EQ(NetClient::instance(), first);
  Common::serverIP = "wss://127.0.0.1";  // no such transport: taken as a host name
  // instance() looks at the address on each call. The change replaces the client, and the
  // reference to the former one turns empty.
  EXPECT_FALSE(refCast<WSNetClient>(NetClient::instance()));
  EXPECT_FALSE(first);
  EXPECT_FALSE(NetClient::instance()->isReady());
}

// A logout may have come between: it would be another account's.
TEST_F(WSNetClientTest, WhatAFormerConnectionStillBroughtIsNotHandled) {
  openSession();
  // Runs while code 1 is being handled, so code 2 is already with the client when its connection
  // is replaced.
  NetworkManager::SerialCodeEvent.add(&ears, [this](int64_t) { connect(); });
  for (const int32_t code : {1, 2}) peers.back()->sendBinary(record(code));
  // Moves just the server's side, so that the client's next frame finds both records.
  for (int i = 0; i < 100; ++i) peers.back()->poll();  // both are there in one frame
  until([&] { return peers.size() == 2; });
  EXPECT_THAT(events, ElementsAre("code 1"));
}

}  // namespace
