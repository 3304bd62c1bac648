/*
 * Checks the development server's three listening ports from the client's side, over loopback
 * connections: raw TCP, WebSocket and HTTP. Client and server take turns within the test itself,
 * so waiting means calling sockets.poll() inside eventually until a condition holds; a wait that
 * left it out would see no progress. Game clients first get a greeting, take the key from it and
 * seal their requests with that key. Tests about time limits replace the server's clock with a
 * local variable and move it by hand. The last test needs no socket and feeds raw request text
 * straight to Pages.
 */
#include "devserver/Sockets.h"
#include "engine/http/Http.h"
#include "engine/json/Json.h"
#include "net/Framing.h"
#include "tests/devserver/fixture.h"
#include "tests/engine/sockets/eventually.h"
#include "wire/player/session.h"

namespace devserver {
namespace {

// The sockets are built on the server, so the server has to stay declared first. Destruction runs
// in reverse, which takes the sockets down while their server still exists.
struct SocketsTest : testing::Test {
  Server server{{.world = worldFolder}};
  Sockets sockets{server};
};

TEST_F(SocketsTest, ServesTcpUntilTheClientLeaves) {
  engine::TcpSocket client(engine::TcpSocket::Family::IPv4);
  client.connect("127.0.0.1", sockets.tcpPort());
  client.wait();
  // Takes exactly count bytes and leaves the rest of the stream for the next call, so consecutive
  // calls walk through greeting, length and body.
  const auto hear = [&](size_t count) {
    EXPECT_TRUE(eventually([&] {
      sockets.poll();
      return client.available() >= count;
    }));
    std::string bytes(count, '\0');
    client.read(bytes.data(), count);
    return bytes;
  };
  // On plain TCP the greeting is 20 bytes long. The key read from it seals the request and also
  // opens the reply.
  const std::string key = Framing::readGreeting(hear(20)).value();
  client.write(Framing::cipherFrame(Framing::sealRequest("RequestHeartbeat", "", key)));
  // A reply starts with its length in four bytes, which tells how many bytes to wait for next.
  const std::string length = hear(4);
  const auto reply = Framing::openReply(hear(static_cast<size_t>(Framing::BytesToInt(length, 0))), key);
  EXPECT_EQ(reply->name, "ResponseHeartbeat");

  client.close();
  // The server notices the departure while polling, so the count needs some rounds to fall to 0.
  EXPECT_TRUE(eventually([&] {
    sockets.poll();
    return sockets.clients() == 0;
  }));
}

TEST_F(SocketsTest, ServesWebSocketsAndEndsThoseThatMakeNoSense) {
  std::string greeting, end;
  std::unique_ptr<engine::WebSocket> client;
  engine::WebSocket::Events events;
  // The callback reaches the socket through the pointer, so it must not run before the assignment
  // below.
  events.opened = [&] { client->sendText("GetEncrpt"); };
  events.closed = [&](const std::string& how) { end = how; };
  events.binary = [&](const std::string& bytes) { greeting = bytes; };
  client = std::make_unique<engine::WebSocket>("ws://127.0.0.1:" + std::to_string(sockets.webSocketPort()),
                                               std::move(events));
  // Takes the string by reference because a callback fills it during the loop; a copy would stay
  // empty. For the same reason a close must come with a non-empty description to count here.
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

TEST_F(SocketsTest, GivesUpWhoeverNeverReads) {
  std::string greeting;
  engine::WebSocket client("ws://127.0.0.1:" + std::to_string(sockets.webSocketPort()),
                           {.binary = [&](const std::string& bytes) { greeting = bytes; }});
  const auto wait = [&](auto condition) {
    EXPECT_TRUE(eventually([&] {
      sockets.poll();
      client.poll();
      return condition();
    }));
  };
  wait([&] { return client.isOpen(); });
  client.sendText("GetEncrpt");
  wait([&] { return !greeting.empty(); });
  client.sendBinary(Framing::sealRequest("RequestJPLogin", encode(RequestJPLogin{.loginName = "a device"}),
                                         Framing::readGreeting(greeting).value()));
  // The login is what makes this connection a player; until then playing() has no front to send
  // to.
  wait([&] { return !server.isDeserted(); });
  // Three times 30 MiB, 94,371,840 bytes in all, pile up for a client that is no longer polled and
  // so takes nothing in.
  for (int i = 0; i < 3; ++i) server.playing().front()->sendBytes(std::string(30 << 20, 'x'));
  // A single round has to be enough to drop the client, hence no eventually.
  sockets.poll();
  EXPECT_EQ(sockets.clients(), 0u);
}

// Or a few of them would keep everybody out.
TEST_F(SocketsTest, SendsAwayWhoeverSaysNothing) {
  engine::DateTime now = server.utcNow();
  // The server now reads its time from the local variable, so adding to it lets seconds pass
  // without waiting.
  server.utcNow = [&now] { return now; };
  // A list, because connect hands out references that must survive later additions. It also keeps
  // the connections open until the test ends.
  std::list<engine::TcpSocket> all;
  const auto connect = [&](int port) -> engine::TcpSocket& {
    auto& client = all.emplace_back(engine::TcpSocket::Family::IPv4);
    client.connect("127.0.0.1", port);
    client.wait();
    sockets.poll();
    return client;
  };
  const auto poll = [&](auto condition) {
    EXPECT_TRUE(eventually([&] {
      sockets.poll();
      return condition();
    }));
  };
  auto& player = connect(sockets.tcpPort());
  poll([&] { return player.available() >= 20; });
  std::string greeting(20, '\0');
  player.read(greeting.data(), greeting.size());
  player.write(Framing::cipherFrame(Framing::sealRequest("RequestJPLogin",
                                                         encode(RequestJPLogin{.loginName = "a device"}),
                                                         Framing::readGreeting(greeting).value())));
  poll([&] { return !server.isDeserted(); });
  // With the player already inside, this makes one connection more than the limit. They are spread
  // over the three ports in turn, and those for HTTP stop in the middle of the request line.
  for (size_t i = 0; i < Sockets::mostClients; ++i) {
    const int doors[] = {sockets.tcpPort(), sockets.webSocketPort(), sockets.httpPort()};
    connect(doors[i % 3]).write(i % 3 == 2 ? "GET / HTT" : "");
  }
  poll([&] { return sockets.clients() == Sockets::mostClients; });
  // After 5 seconds nobody has to leave. After 11 seconds in total the silent ones are gone and
  // the player, who has logged in, is the one left.
  now = now + engine::TimeSpan(0, 0, 5);
  sockets.poll();
  EXPECT_EQ(sockets.clients(), Sockets::mostClients);
  now = now + engine::TimeSpan(0, 0, 6);
  sockets.poll();
  EXPECT_EQ(sockets.clients(), 1u);
  EXPECT_FALSE(server.isDeserted());
  // A greeting for a newcomer proves that the places are free again.
  auto& late = connect(sockets.tcpPort());
  poll([&] { return late.available() >= 20; });
}

// But whoever takes in a long page slowly gets the whole of it.
TEST_F(SocketsTest, SendsAwayWhoeverAsksForAPageAndDoesNotReadIt) {
  constexpr size_t length = 30 << 20;
  server.pages.byPath["/long"] = [](const PageRequest&) { return std::string(length, 'x'); };
  engine::DateTime now = server.utcNow();
  server.utcNow = [&now] { return now; };
  engine::TcpSocket silent(engine::TcpSocket::Family::IPv4), slow(engine::TcpSocket::Family::IPv4);
  // Both readers must have received their first bytes before the clock moves, so that both answers
  // are under way.
  for (engine::TcpSocket* reader : {&silent, &slow}) {
    reader->connect("127.0.0.1", sockets.httpPort());
    reader->wait();
    reader->write("GET /long HTTP/1.1\r\n\r\n");
    EXPECT_TRUE(eventually([&] {
      sockets.poll();
      return reader->available() > 0;
    }));
  }
  size_t heard = 0;
  const auto readUpTo = [&](size_t most) {
    // Stops when nothing is available or the target is reached. Since heard never passes most, the
    // unsigned difference cannot wrap.
    while (const size_t next = std::min(slow.available(), most - heard)) {
      std::string bytes(next, '\0');
      slow.read(bytes.data(), next);
      heard += next;
    }
    return heard == most;
  };
  for (int pauses = 0; pauses < 3; ++pauses) {
    // Each pause stays 2 seconds below the limit, but the three together come to 3 * patience - 6.
    // The slow reader survives because it takes 4 MiB after each pause; the silent one takes
    // nothing.
    now = now + engine::TimeSpan(0, 0, Sockets::patience - 2);
    // The target is fixed once, when the lambda is made. Computed in its body, it would move on
    // with heard and never be reached.
    EXPECT_TRUE(eventually([&, most = heard + (4 << 20)] {
      sockets.poll();
      return readUpTo(most);
    }));
  }
  EXPECT_EQ(sockets.clients(), 1u);
  EXPECT_TRUE(eventually([&] {
    sockets.poll();
    return readUpTo(length);
  }));
}

// Whatever page a player's browser shows could otherwise play in his name.
TEST_F(SocketsTest, RefusesPagesOfOthers) {
  const auto answerTo = [&](const std::string& origin) {
    engine::TcpSocket browser(engine::TcpSocket::Family::IPv4);
    browser.connect("127.0.0.1", sockets.webSocketPort());
    browser.wait();
    browser.write("GET / HTTP/1.1\r\nHost: 127.0.0.1\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n" +
                  origin +
                  "Sec-WebSocket-Key: dGhlIHNhbXBsZSBub25jZQ==\r\nSec-WebSocket-Version: 13\r\n\r\n");
    EXPECT_TRUE(eventually([&] {
      sockets.poll();
      return browser.available() > 0 || browser.hasEnded();
    }));
    // Twelve characters are just enough for "HTTP/1.1 101". If the connection ended without an
    // answer, the result is empty.
    std::string answer(std::min<size_t>(12, browser.available()), '\0');
    browser.read(answer.data(), answer.size());
    return answer;
  };
  EXPECT_EQ(answerTo(""), "HTTP/1.1 101");
  // A foreign origin gets no error page: the connection ends without a byte. The request without
  // an Origin header above is upgraded.
  EXPECT_EQ(answerTo("Origin: http://elsewhere.test\r\n"), "");
}

TEST_F(SocketsTest, ServesPages) {
  // Joins the three parts with bars, so that one comparison also shows a part that landed in the
  // wrong place.
  server.pages.byPath["/echo"] = [](const PageRequest& request) {
    return request.path + "|" + request.query + "|" + request.body;
  };
  server.pages.byPath["/big"] = [](const PageRequest&) { return std::string(5 << 20, 'x'); };
  engine::Http http;
  const auto fetch = [&](engine::HttpRequest request) {
    request.address = "http://127.0.0.1:" + std::to_string(sockets.httpPort()) + request.address;
    const engine::TransferHandle transfer = http.send(request);
    EXPECT_TRUE(eventually([&] {
      sockets.poll();
      http.step();
      return transfer->isDone();
    }));
    return transfer;
  };
  using engine::HttpRequest;
  EXPECT_EQ(fetch({.address = "/echo?a=1&b="})->body(), "/echo|a=1&b=|");
  EXPECT_EQ(fetch({HttpRequest::POST, "/echo", {{"id", "7"}}})->body(), "/echo||id=7");
  const std::string longText(100'000, 'y');  // comes in pieces
  EXPECT_EQ(fetch({HttpRequest::POST, "/echo", {{"id", longText}}})->body(), "/echo||id=" + longText);
  // HEAD reports the 5,242,880 bytes of the page as its length, without the body being fetched.
  EXPECT_EQ(fetch({HttpRequest::HEAD, "/big"})->length(), 5 << 20);
  EXPECT_EQ(fetch({.address = "/big"})->body().size(), 5 << 20);
  EXPECT_EQ(fetch({.address = "/none"})->status(), 404);
  // No connection outlives its answer.
  EXPECT_EQ(sockets.clients(), 0);

  server.maintenance = "Back at noon.";
  const auto gateway = engine::Json::parse(fetch({.address = "/Cindergate_Gateway.php?ver=68"})->body());
  EXPECT_EQ(gateway["MaintainMessage"].asText(), "Back at noon.");
  // The game's TCP port comes first in the list and the WebSocket port second.
  EXPECT_EQ(gateway["GameServerList"][size_t{0}]["Server_Port"].asInt(), sockets.tcpPort());
  EXPECT_EQ(gateway["GameServerList"][1]["Server_Port"].asInt(), sockets.webSocketPort());
}

TEST(PagesTest, NonsenseIsRefusedAndUnfinishedRequestsWait) {
  Pages pages;
  pages.byPath["/page"] = [](const PageRequest& request) { return request.body; };
  // An empty status means that the request is unfinished and gets no answer yet: with a length of
  // 3, "ab" waits and "abc" is served. Too large a length is refused before any body arrives, and
  // 20,000 characters without an end of the headers are refused instead of waited on.
  const struct {
    std::string heard, status;
  } cases[] = {{"GET /page HTT", ""},
               {"POST /page HTTP/1.1\r\ncontent-length: 3\r\n\r\nab", ""},
               {"POST /page HTTP/1.1\r\ncontent-length: 3\r\n\r\nabc", "200"},
               {"POST /page HTTP/1.1\r\nContent-Length: -3\r\n\r\nabc", "400"},
               {"POST /page HTTP/1.1\r\nContent-Length: 4000000000\r\n\r\n", "413"},
               {"\r\n\r\n", "400"},
               {"GET /page HTTP/1.1\r\norigin: null\r\n\r\n", "403"},
               {"DELETE /page HTTP/1.1\r\n\r\n", "405"},
               {std::string(20'000, 'x'), "431"}};
  for (const auto& [heard, status] : cases) {
    const auto answer = pages.answer(heard);
    // The status code is the three characters behind "HTTP/1.1 ", which is nine long.
    EXPECT_EQ(answer ? answer->substr(9, 3) : "", status) << heard.substr(0, 60);
  }
}

}  // namespace
}  // namespace devserver
