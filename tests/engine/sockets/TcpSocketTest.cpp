/*
 * Runs TCP sockets against listeners on this machine, with both ends in one thread. Connecting and
 * accepting take their time, so the tests wait for a connection or repeat a question until the
 * answer fits. Failures come as std::system_error, and failureOf() brings out the code for
 * comparison.
 */
#include "engine/sockets/TcpSocket.h"
#include "engine/sockets/WebSocket.h"
#include "tests/engine/core/threads.h"
#include "tests/engine/sockets/DeafPort.h"
#include "tests/engine/sockets/eventually.h"

#include <netinet/tcp.h>

namespace engine {
namespace {

// An empty code means that nothing was thrown. Other exceptions pass through.
std::error_code failureOf(const std::function<void()>& call) {
  try {
    call();
  } catch (const std::system_error& error) {
    return error.code();
  }
  return {};
}

// Two connected sockets. The listener comes first because the client needs the port that the
// system chose for it, and accept() is repeated because it returns nothing while no connection is
// ready.
struct Pair {
  explicit Pair(TcpSocket::Family family = TcpSocket::Family::IPv4) : listener(0, family) {
    client.connect(family == TcpSocket::Family::IPv6 ? "::1" : "127.0.0.1", listener.port());
    client.wait();
    eventually([&] { return (server = listener.accept()).has_value(); });
  }
  TcpListener listener;
  TcpSocket client;
  std::optional<TcpSocket> server;
};

TEST(TcpSocket, CarriesBytesBothWaysUntilThePeerCloses) {
  Pair pair;
  pair.client.write("hello");
  EXPECT_TRUE(eventually([&] { return pair.server->available() == 5; }));
  std::string heard(5, ' ');
  pair.server->read(heard.data(), 5);
  EXPECT_EQ(heard, "hello");

  EXPECT_FALSE(pair.client.isClosedByPeer());
  pair.server->write("bye");
  pair.server->close();
  EXPECT_TRUE(eventually([&] { return pair.client.isClosedByPeer(); }));
  // The peer has closed, yet its last 3 bytes wait to be read. Only when they are gone has the
  // connection ended.
  EXPECT_EQ(pair.client.available(), 3u);
  EXPECT_FALSE(pair.client.hasEnded());
  pair.client.read(heard.data(), 3);
  EXPECT_EQ(pair.client.available(), 0u);
  EXPECT_TRUE(eventually([&] { return pair.client.hasEnded(); }));
  EXPECT_TRUE(pair.client.isConnected());
}

TEST(TcpSocket, NamesAreLookedUpWithoutAThread) {
  const NoThreads none;
  TcpListener listener;
  TcpSocket client(TcpSocket::Family::IPv4);
  client.connect("localhost", listener.port());
  client.wait();
  EXPECT_TRUE(client.isConnected());
}

TEST(TcpSocket, FailuresCarryTheSystemsNumber) {
  const DeafPort port;
  TcpSocket refused(TcpSocket::Family::IPv4);
  EXPECT_EQ(failureOf([&] {
              refused.connect("127.0.0.1", port.number);
              refused.wait();
            }),
            std::errc::connection_refused);
  EXPECT_FALSE(refused.isConnected());
  // Only the category is compared, since the number for an unknown name depends on the resolver's
  // answer.
  EXPECT_EQ(failureOf([&] {
              refused.connect("no such host", port.number);
              refused.wait();
            }).category(),
            resolver());

  Pair gone;
  gone.server->close();
  // The first write after the peer has closed can still succeed, as the system merely takes the
  // bytes; the refusal comes back later. So the write is repeated until one fails.
  EXPECT_TRUE(eventually([&] {
    const std::error_code failure = failureOf([&] { gone.client.write("x"); });
    return failure == std::errc::broken_pipe || failure == std::errc::connection_reset;
  }));
  EXPECT_FALSE(gone.client.isConnected());

  Pair silent;
  silent.client.setTimeouts(20);
  char byte;
  // Nothing was sent to this side, so the read can only run into its timeout.
  EXPECT_EQ(failureOf([&] { silent.client.read(&byte, 1); }), std::errc::resource_unavailable_try_again);
  EXPECT_EQ(failureOf([&] {
              // Nobody reads at the other end: the system's buffers fill up, and then a write
              // waits until its timeout.
              for (const std::string much(1 << 20, 'x');;) silent.client.write(much);
            }),
            std::errc::resource_unavailable_try_again);
}

TEST(TcpSocket, SpeaksBothAddressFamilies) {
  // Opening a listener throws where the family is missing, which skips the test instead of failing
  // it.
  try {
    TcpListener probe(0, TcpSocket::Family::IPv6);
  } catch (const std::system_error&) {
    GTEST_SKIP() << "this machine has no IPv6";
  }
  Pair six(TcpSocket::Family::IPv6);
  EXPECT_EQ(six.client.writeSome("hello"), 5u);
  EXPECT_TRUE(eventually([&] { return six.server->available() == 5; }));
}

// How long this process' connection to the port may go without an answer, in milliseconds.
int silenceAllowedTo(int port) {
  // The WebSocket is only given an address, so its descriptor is found by trying the numbers below
  // 1024 for one whose peer has the port. The accepted end of a connection does not match, as its
  // peer is the client's port. Without a match the result is -1.
  for (int descriptor = 0; descriptor < 1024; ++descriptor) {
    sockaddr_in peer{};
    int limit = 0;
    socklen_t peerSize = sizeof peer, limitSize = sizeof limit;
    if (!getpeername(descriptor, reinterpret_cast<sockaddr*>(&peer), &peerSize) &&
        ntohs(peer.sin_port) == port &&
        !getsockopt(descriptor, IPPROTO_TCP, TCP_USER_TIMEOUT, &limit, &limitSize))
      return limit;
  }
  return -1;
}

TEST(TcpSocket, AVanishedPeerIsMissedAfterTwentySecondsOnBothTransports) {
  const Pair pair;
  EXPECT_EQ(silenceAllowedTo(pair.listener.port()), 20'000);

  TcpListener listener;
  WebSocket client("ws://127.0.0.1:" + std::to_string(listener.port()), {});
  // The listener never accepts here; the system completes the connection on its own, but the
  // client needs its polls to get there.
  EXPECT_TRUE(eventually([&] {
    client.poll();
    return silenceAllowedTo(listener.port()) == 20'000;
  }));
}

}  // namespace
}  // namespace engine
