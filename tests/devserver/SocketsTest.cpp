#include "devserver/Sockets.h"
#include "net/Framing.h"
#include "tests/devserver/fixture.h"
#include "tests/engine/sockets/eventually.h"
#include "wire/player/session.h"

namespace devserver {
namespace {

struct SocketsTest : testing::Test {
  Server server{{.world = worldFolder}};
  Sockets sockets{server};
};

TEST_F(SocketsTest, ServesTcpUntilTheClientLeaves) {
  engine::TcpSocket client(engine::TcpSocket::Family::IPv4);
  client.connect("127.0.0.1", sockets.tcpPort());
  client.wait();
  const auto hear = [&](size_t count) {
    EXPECT_TRUE(eventually([&] {
      sockets.poll();
      return client.available() >= count;
    }));
    std::string bytes(count, '\0');
    client.read(bytes.data(), count);
    return bytes;
  };
  const std::string key = Framing::readGreeting(hear(20)).value();
  client.write(Framing::cipherFrame(Framing::sealRequest("RequestHeartbeat", "", key)));
  const std::string length = hear(4);
  const auto reply = Framing::openReply(hear(static_cast<size_t>(Framing::BytesToInt(length, 0))), key);
  EXPECT_EQ(reply->name, "ResponseHeartbeat");

  client.close();
  EXPECT_TRUE(eventually([&] {
    sockets.poll();
    return sockets.clients() == 0;
  }));
}

TEST_F(SocketsTest, ServesWebSocketsAndEndsThoseThatMakeNoSense) {
  std::string greeting, end;
  std::unique_ptr<engine::WebSocket> client;
  engine::WebSocket::Events events;
  events.opened = [&] { client->sendText("GetEncrpt"); };
  events.closed = [&](const std::string& how) { end = how; };
  events.binary = [&](const std::string& bytes) { greeting = bytes; };
  client = std::make_unique<engine::WebSocket>("ws://127.0.0.1:" + std::to_string(sockets.webSocketPort()),
                                               std::move(events));
  const auto wait = [&](const std::string& event) {
    return eventually([&] {
      sockets.poll();
      client->poll();
      return !event.empty();
    });
  };
  EXPECT_TRUE(wait(greeting));
  EXPECT_TRUE(Framing::readGreeting(greeting));
  client->sendBinary("garbage");
  EXPECT_TRUE(wait(end));
}

}  // namespace
}  // namespace devserver
