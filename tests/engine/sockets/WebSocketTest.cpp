/*
 * Lets two WebSockets in one thread talk to each other, each noting its events as texts in the
 * order they come. Neither moves without poll(), so every wait polls both. A getaddrinfo() of the
 * tests' own stands before the system's and holds back one name until a test releases it, which
 * shows who waits for a look-up.
 */
#include "engine/sockets/WebSocket.h"
#include "tests/engine/sockets/DeafPort.h"
#include "tests/engine/sockets/eventually.h"

#include <dlfcn.h>
#include <gmock/gmock.h>
#include <netdb.h>
#include <semaphore>

// A name server that takes its time with one name. All look-ups of the tests come by here.
static std::binary_semaphore nameServerMayAnswer(0);
// Set by whichever thread looks the name up and read by the test. The tests put them back to
// false, so that the next one starts afresh.
static std::atomic<bool> nameServerIsAsked = false, nameServerHasAnswered = false;

// A definition in the program is found before that of the system's library, which RTLD_NEXT then
// reaches for other names.
extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* hints, addrinfo** found) {
  if (host && std::string_view(host) == "slow.test") {
    nameServerIsAsked = true;
    // The limit lets the look-up end even if a failed test never releases it.
    nameServerMayAnswer.try_acquire_for(std::chrono::minutes(2));
    nameServerHasAnswered = true;
    return EAI_AGAIN;
  }
  static const auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  return system(host, service, hints, found);
}

namespace engine {
namespace {

using testing::ElementsAre;
using testing::StartsWith;

// The events hold a pointer to this object, so it must stay in place while the socket lives. The
// socket is declared last and destroyed first: what it tells on its way out still finds `heard`.
struct End {
  std::vector<std::string> heard;
  std::unique_ptr<WebSocket> socket;

  WebSocket::Events events() {
    const auto note = [this](const char* kind) {
      // Cut to 40 letters, so that a huge message does not flood the output.
      return [this, kind](const std::string& what) { heard.push_back(kind + what.substr(0, 40)); };
    };
    return {[this] { heard.emplace_back("opened"); }, note("closed "), note("text "), note("binary "),
            note("failed ")};
  }
};

struct WebSocketTest : testing::Test {
  TcpListener listener;
  End client, server;

  void SetUp() override {
    client.socket =
        std::make_unique<WebSocket>("ws://127.0.0.1:" + std::to_string(listener.port()), client.events());
    // The handshake needs both sides: the client is polled before there is a server, which begins
    // with the accepted connection.
    ASSERT_TRUE(eventually([&] {
      if (!server.socket)
        if (auto accepted = listener.accept())
          server.socket = std::make_unique<WebSocket>(std::move(*accepted), server.events());
      poll();
      return client.heard.size() == 1 && server.heard.size() == 1;
    }));
  }
  void poll() {
    if (client.socket) client.socket->poll();
    if (server.socket) server.socket->poll();
  }
  void waitFor(End& end, size_t events) {
    EXPECT_TRUE(eventually([&] {
      poll();
      return end.heard.size() >= events;
    }));
  }
};

TEST_F(WebSocketTest, CarriesTextsAndBytesInOrder) {
  EXPECT_TRUE(client.socket->isOpen());
  client.socket->sendText("GetEncrpt");
  client.socket->sendBinary(std::string("\0\1", 2));
  waitFor(server, 3);
  EXPECT_THAT(server.heard, ElementsAre("opened", "text GetEncrpt", std::string("binary \0\1", 9)));
}

TEST_F(WebSocketTest, AnOverlongMessageIsDroppedAndTheNextOneHeard) {
  // One byte over the limit: this message is lost, but the connection must live on.
  server.socket->sendBinary(std::string(WebSocket::longestMessage + 1, 'x'));
  server.socket->sendBinary("next");
  waitFor(client, 2);
  EXPECT_THAT(client.heard, ElementsAre("opened", "binary next"));
}

TEST_F(WebSocketTest, TakesInOneMessageForEachPoll) {
  for (int i = 0; i < 4; ++i) server.socket->sendBinary("small, but nobody knows what it unfolds to");
  // Brings all four messages on their way before the client looks, so that it could take in
  // several at once.
  for (int i = 0; i < 100; ++i) server.socket->poll();
  for (size_t polls = 1; polls < 4; ++polls) {
    client.socket->poll();
    // After n polls at most n messages may have come, besides "opened".
    EXPECT_LE(client.heard.size(), 1 + polls);
  }
  waitFor(client, 5);
}

TEST_F(WebSocketTest, TellsHowTheOtherSideLeft) {
  server.socket->close(4000, "maintenance");
  waitFor(client, 2);
  EXPECT_THAT(client.heard, ElementsAre("opened", "closed 4000|maintenance"));
  EXPECT_FALSE(client.socket->isOpen());
  waitFor(server, 2);
  // The side that closed hears its own code again, without the reason.
  EXPECT_THAT(server.heard, ElementsAre("opened", "closed 4000|"));
}

TEST_F(WebSocketTest, SaysGoodbyeWhenItIsDestroyed) {
  client.socket.reset();
  waitFor(server, 2);
  EXPECT_THAT(server.heard, ElementsAre("opened", "closed 1000|"));
}

TEST_F(WebSocketTest, AnEventMayEndItsOwnSocket) {
  End other;
  WebSocket::Events events = other.events();
  // The event destroys the socket whose poll() is still running, so poll() must not touch it
  // afterwards.
  events.closed = [&](const std::string& how) {
    other.socket.reset();
    other.heard.push_back(how);
  };
  const DeafPort port;
  other.socket =
      std::make_unique<WebSocket>("ws://127.0.0.1:" + std::to_string(port.number), std::move(events));
  EXPECT_TRUE(eventually([&] {
    if (other.socket) other.socket->poll();
    return !other.socket;
  }));
  // 1006 is the code for a connection that ended without a closing message.
  EXPECT_THAT(other.heard, ElementsAre(StartsWith("failed "), StartsWith("1006|")));
}

TEST(WebSocket, LeavesASlowNameLookUpBehind) {
  {
    WebSocket asking("ws://slow.test:80", {});
    EXPECT_TRUE(eventually([&] {
      asking.poll();
      return nameServerIsAsked.exchange(false);
    }));
  }
  // Still unanswered: destroying the socket did not wait for the look-up.
  EXPECT_FALSE(nameServerHasAnswered);
  nameServerMayAnswer.release();
  // Waits for the look-up to run out, so that its late flag does not reach the next test.
  EXPECT_TRUE(eventually([] { return nameServerHasAnswered.exchange(false); }));
}

TEST(TcpSocket, ASlowNameLookUpHoldsUpNobody) {
  TcpSocket asking;
  asking.connect("slow.test", 80);
  EXPECT_TRUE(eventually([&] { return nameServerIsAsked.exchange(false); }));
  asking.proceed();
  EXPECT_FALSE(asking.isConnected());
  EXPECT_FALSE(nameServerHasAnswered);
  nameServerMayAnswer.release();
  // The look-up now fails with EAI_AGAIN, which wait() passes on. The flag was set before that, so
  // clearing it afterwards is final.
  EXPECT_THROW(asking.wait(), std::system_error);
  nameServerHasAnswered = false;
}

}  // namespace
}  // namespace engine
