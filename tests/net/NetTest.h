// The client's network, stepped by hand, and a game server of the test's own behind real sockets.
#pragma once

#include "core/Common.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "engine/sockets/TcpSocket.h"
#include "engine/text/deviceTime.h"
#include "net/NetClient.h"
#include "net/NetworkManager.h"
#include "tests/engine/sockets/eventually.h"
#include "wire/codec/ProtoLoader.h"

#include <gmock/gmock.h>

// A test starts an action, steps frames and compares events with what it expects. Game time
// advances by the seconds passed to frame(), which are zero by default, so waiting for the network
// costs no game time.
class NetTest : public testing::Test {
 protected:
  static constexpr const char* sessionKey = "0123456789abcdef";

  engine::ManualClock deviceClock{engine::DateTime(2020, 1, 1)};
  engine::Engine engine{CONTENT_DIR};
  struct : engine::Tracked {
  } ears;                           // owns the handlers of this test
  std::vector<std::string> events;  // what the application heard, in order
  std::vector<std::string> log;     // warnings and errors

  NetTest() {
    formerSink = engine::setLogSink([this](engine::LogLevel level, std::string_view line) {
      if (level >= engine::LogLevel::warning) log.emplace_back(line);
    });
  }
  // The current sink holds this, so the former one must be back before log is destroyed. The
  // engine is a member too and goes after this body, so it no longer logs into this test.
  ~NetTest() override { engine::setLogSink(std::move(formerSink)); }

  void listenForFailures() {
    NetworkManager::DisconnectEvent.add(&ears, [this](DISCONNECTION_TYPE type, const std::string& code) {
      events.push_back((type == DISCONNECTION_TYPE::SEND_FAIL ? "send failure " : "receive failure ") + code);
    });
  }
  void connect() {
    NetworkManager::StartConnectionAsyn(
        [this](bool connected) { events.emplace_back(connected ? "connected" : "not connected"); });
  }
  void frame(float seconds = 0) { engine.step(seconds); }
  template <class F>
  void framesUntil(F&& condition) {
    // The frame comes before the check, so the condition is first asked after one frame. ASSERT
    // leaves only this helper: after a timeout the test has failed, but its caller runs on.
    ASSERT_TRUE(eventually([&] {
      frame();
      return condition();
    }));
  }
  void frames(int count) {
    for (int i = 0; i < count; ++i) frame();
  }

 private:
  engine::LogSink formerSink;
};

// One TCP connection, seen from the server's side.
class TcpPeer {
 public:
  TcpPeer() {
    // The client takes its address from these two globals, so a peer has to exist before connect()
    // is called.
    Common::serverIP = "127.0.0.1";
    Common::serverPort = listener.port();
  }

  // Callers repeat this until a client is there. It also returns true for a socket held from
  // before, so that one must be reset before a new connection is awaited.
  bool accept() {
    if (auto next = listener.accept()) socket.emplace(std::move(*next));
    return socket.has_value();
  }
  void send(std::string_view bytes) { socket->write(bytes); }
  static std::string reply(std::string_view key, std::string_view payload = {}, bool compressed = false,
                           std::string_view sessionKey = "0123456789abcdef") {
    // A TCP stream has no message bounds, hence the frame around the sealed record. The WebSocket
    // tests send the record without it.
    return Framing::cipherFrame(Framing::sealReply(key, payload, compressed, sessionKey));
  }

  // The requests that have arrived since the last call.
  std::vector<WireRecord> requests(std::string_view sessionKey = "0123456789abcdef") {
    std::vector<WireRecord> arrived;
    // A request starts with a four-byte length. Fewer bytes than that stay in the socket for the
    // next call.
    while (socket->available() >= 4) {
      std::string length = read(4);
      arrived.push_back(
          *Framing::openRequest(read(static_cast<size_t>(Framing::BytesToInt(length, 0))), sessionKey));
    }
    return arrived;
  }
  std::vector<std::string> requestNames() {
    std::vector<std::string> names;
    for (const WireRecord& request : requests()) names.push_back(request.name);
    return names;
  }

  engine::TcpListener listener;
  std::optional<engine::TcpSocket> socket;

 private:
  std::string read(size_t length) {
    std::string bytes(length, '\0');
    socket->read(bytes.data(), length);
    return bytes;
  }
};

// With a connection that stands.
class ConnectedTest : public NetTest {
 protected:
  TcpPeer peer;

  ConnectedTest() {
    connect();
    // The peer is a member, so it has set the address before this body connects. Accepting is not
    // enough: events fills once the client has noticed the connection too.
    framesUntil([&] { return peer.accept() && !events.empty(); });
    peer.send(Framing::greeting(sessionKey));
    framesUntil([] { return NetClient::instance()->isReady(); });
  }
};
