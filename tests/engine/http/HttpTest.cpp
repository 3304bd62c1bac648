/*
 * Runs the HTTP client against a small server that answers from its own thread on the loopback
 * address, so that no outside network is needed. A transfer moves only while somebody steps its
 * owner, so the tests send a request, step until the handle says it is done, and then look at the
 * body, status or error. The last test leaves that stepping to the engine's frames.
 */
#include "engine/core/Engine.h"
#include "engine/http/Http.h"
#include "tests/engine/sockets/eventually.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>

using namespace engine;

namespace {

// A web server of a few pages on a port of this machine. It answers one request on each connection.
class Pages {
 public:
  // The port is left at 0, so the system picks a free one, and getsockname() then tells which.
  // Listening starts before the thread does: a client that connects at once waits in the queue
  // until accept() comes round.
  Pages() {
    sockaddr_in where{};
    where.sin_family = AF_INET;
    where.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof where;
    EXPECT_EQ(bind(listener_, reinterpret_cast<sockaddr*>(&where), size), 0);
    EXPECT_EQ(listen(listener_, 8), 0);
    getsockname(listener_, reinterpret_cast<sockaddr*>(&where), &size);
    address_ = "http://127.0.0.1:" + std::to_string(ntohs(where.sin_port));
    thread_ = std::thread([this] { serve(); });
  }
  // The order matters: shutdown() makes the blocked accept() fail, which ends serve() and lets
  // join() return. Until then the thread may still use the listener and add to silent_, so both
  // are closed after it.
  ~Pages() {
    shutdown(listener_, SHUT_RDWR);
    thread_.join();
    close(listener_);
    for (int connection : silent_) close(connection);
  }
  std::string operator/(const char* page) const { return address_ + "/" + page; }

 private:
  void serve() {
    for (int connection; (connection = accept(listener_, nullptr, nullptr)) >= 0;) {
      const timeval patience{10, 0};  // whoever connects and says nothing must not hold up the end
      setsockopt(connection, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
      std::string answer = answerTo(read(connection));
      send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
      // Such an answer promises 6 bytes and brings 3. Closing the connection would tell the client
      // that nothing more comes, so it stays open until the end.
      if (answer.ends_with("..."))
        silent_.push_back(connection);  // more was promised, and never comes
      else
        close(connection);
    }
  }
  // Reads until the blank line after the head and as many bytes as Content-Length names.
  // `expected` stays 0 until the head is complete; a head of 100 bytes with a length of 20 makes
  // it 100 + 4 + 20 = 124. A closed or silent connection returns what came so far.
  static std::string read(int connection) {
    std::string request;
    size_t expected = 0;
    for (char buffer[4096]; expected == 0 || request.size() < expected;) {
      ssize_t count = recv(connection, buffer, sizeof buffer, 0);
      if (count <= 0) break;
      request.append(buffer, static_cast<size_t>(count));
      size_t head = request.find("\r\n\r\n"), length = request.find("Content-Length: ");
      if (head != request.npos)
        expected = head + 4 + (length == request.npos ? 0 : std::stoul(request.substr(length + 16)));
    }
    return request;
  }
  static std::string answerTo(const std::string& request) {
    // "GET /page HTTP/1.1" is cut after its first slash and then at the next space, which leaves
    // "page".
    std::string page = request.substr(request.find('/') + 1);
    page = page.substr(0, page.find(' '));
    auto with = [&](const std::string& status, const std::string& more, const std::string& body) {
      // HEAD gets the length of the body but not the body itself, so "page" still announces 7
      // bytes.
      return "HTTP/1.1 " + status +
             "\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" + more +
             "\r\n" + (request.starts_with("HEAD") ? "" : body);
    };
    if (page == "moved") return with("302 Found", "Location: /page\r\n", "");
    if (page == "to-file") return with("302 Found", "Location: file:///etc/hostname\r\n", "");
    if (page == "stalls") return "HTTP/1.1 200 OK\r\nContent-Length: 6\r\n\r\n...";
    if (page == "form") return with("200 OK", "", request.substr(request.find("\r\n\r\n") + 4));
    if (page == "page") return with("200 OK", "Content-Type: text/plain\r\n", "content");
    return with("404 Not Found", "", "no such page");
  }

  int listener_ = socket(AF_INET, SOCK_STREAM, 0);
  std::string address_;
  std::vector<int> silent_;
  std::thread thread_;
};

class HttpTest : public testing::Test {
 protected:
  HttpTest() {  // a proxy for all but what is on this machine
    setenv("http_proxy", "http://127.0.0.1:1", true);
    // The machine itself is not named here: a client that went by these variables alone would look
    // for the pages by way of port 1.
    setenv("no_proxy", "example.org", true);
  }
  ~HttpTest() override {
    unsetenv("http_proxy");
    unsetenv("no_proxy");
  }

  // Returns a reference into the transfer, so the caller must keep its handle for as long as it
  // uses the result.
  Transfer& finish(const TransferHandle& transfer) {
    EXPECT_TRUE(eventually([&] {
      http.step();
      return transfer->isDone();
    }));
    return *transfer;
  }

  // Declared before `http` and so destroyed after it: the server outlives the transfers that talk
  // to it.
  Pages pages;
  Http http;
};

TEST_F(HttpTest, EveryMethodBringsItsAnswer) {
  auto moved = http.send({.address = pages / "moved"});
  EXPECT_EQ(finish(moved).error(), "");
  EXPECT_EQ(moved->body(), "content");
  EXPECT_EQ(moved->progress(), 1);
  EXPECT_EQ(moved->type(), "text/plain");

  auto head = http.send({.method = HttpRequest::HEAD, .address = pages / "page"});
  EXPECT_EQ(finish(head).length(), 7);
  EXPECT_EQ(head->body(), "");

  // The server sends the form back as it came. A space becomes +, the letters beyond ASCII become
  // their UTF-8 bytes, and an empty value keeps its name and equals sign.
  auto form = http.send({HttpRequest::POST, pages / "form", {{"id", "1 & 2"}, {"名", "é=+"}, {"empty", ""}}});
  EXPECT_EQ(finish(form).body(), "id=1+%26+2&%E5%90%8D=%C3%A9%3D%2B&empty=");
}

TEST_F(HttpTest, EveryFailureIsToldOnce) {
  struct {
    HttpRequest request;
    int status;
    const char* error;
  } cases[] = {
      {{.address = pages / "missing"}, 404, "404 Not Found"},
      {{.address = pages / "page", .limit = 6}, 200, "the answer is longer than allowed"},
      {{.address = pages / "stalls", .patience = 0.5f}, 0, "nothing has moved for too long"},
      {{.address = pages / "to-file"}, 302, "Unsupported protocol"},
      {{.address = "http://127.0.0.1:1/"}, 0, "Couldn't connect to server"},
      {{.address = "file:///etc/hostname"}, 0, "not a web address"},
  };
  // The status is that of the last answer taken in: 7 bytes against a limit of 6 still say 200,
  // and the refused redirect says 302. The stalled answer counts as none and says 0.
  for (auto& [request, status, error] : cases) {
    int calls = 0;
    auto transfer = http.send(request, [&](Transfer& done) {
      ++calls;
      EXPECT_TRUE(done.isDone());
    });
    // send() itself must not call back, even where the address is refused at once; the caller has
    // no handle yet at that point.
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(finish(transfer).error(), error);
    EXPECT_EQ(transfer->status(), status) << error;
    // One step beyond the end would show a second call.
    http.step();
    EXPECT_EQ(calls, 1) << error;
  }
}

TEST_F(HttpTest, ATransferEndsWithItsLastHandle) {
  int calls = 0;
  auto cancelled = http.send({.address = pages / "stalls"}, [&](Transfer&) { ++calls; });
  cancelled->cancel();
  EXPECT_EQ(finish(cancelled).error(), "cancelled");

  // Nobody holds the handle after this statement and there is no callback, so a single step has to
  // let go of the transfer.
  std::weak_ptr<Transfer> dropped = http.send({.address = pages / "stalls"});
  http.step();
  EXPECT_TRUE(dropped.expired());

  // With a callback it goes on alone, and the callback may ask for more.
  TransferHandle second;
  http.send({.address = pages / "page"}, [&](Transfer&) { second = http.send({.address = pages / "page"}); });
  EXPECT_TRUE(eventually([&] {
    http.step();
    return second != nullptr;
  }));
  EXPECT_EQ(finish(second).body(), "content");
  EXPECT_EQ(calls, 0);
}

TEST_F(HttpTest, FramesMoveTheEnginesTransfers) {
  Engine engine(CONTENT_DIR);
  auto page = httpGet(pages / "page");
  EXPECT_TRUE(eventually([&] {
    engine.step(0.001f);
    return page->isDone();
  }));
  EXPECT_EQ(page->body(), "content");
}

}  // namespace
