#include "engine/sockets/WebSocket.h"

#include "engine/core/Workers.h"
#include "engine/text/numbers.h"

#include <boost/asio/connect.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http/read.hpp>
#include <boost/beast/http/string_body.hpp>
#include <boost/beast/websocket/stream.hpp>
#include <deque>

namespace engine {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
namespace websocket = beast::websocket;
using asio::ip::tcp;
using Error = beast::error_code;
// Without compression and with its executor named, the library compiles faster.
using Socket = asio::basic_stream_socket<tcp, asio::io_context::executor_type>;
using Stream = websocket::stream<Socket, false>;

struct WebSocket::Connection {
  struct Message {
    std::string bytes;
    bool isText;
  };

  Events events;
  asio::io_context context;  // outlives what waits on it
  asio::ip::basic_resolver<tcp, asio::io_context::executor_type> resolver{context};
  asio::steady_timer patience{context};  // with a peer that does not answer, or asks for nothing
  Stream stream{context};
  beast::flat_buffer incoming;
  http::request<http::string_body> request;  // of the other side
  std::deque<Message> outgoing;
  size_t unsent = 0;  // bytes of these
  std::string host, path = "/";
  size_t taken = 0;        // in this poll
  bool heard = false;      // a message, in this poll
  bool paused = false;     // until the next one
  bool resolving = false;  // a thread of the library waits for the name's address
  bool overlong = false;   // the rest of the incoming message is thrown away
  bool ended = false;      // no event comes any more

  explicit Connection(Events handlers) : events(std::move(handlers)) {
    stream.set_option(websocket::stream_base::timeout::suggested(beast::role_type::client));
    stream.read_message_max(0);  // overlong messages are dropped here: the library would end the connection
  }

  template <class Event, class... Args>
  void raise(const Event& event, Args&&... args) {
    if (!ended && event) event(std::forward<Args>(args)...);
  }

  void resolve(std::string_view url) {
    url.remove_prefix(std::min(url.size(), url.find("://") == url.npos ? 0 : url.find("://") + 3));
    if (const size_t slash = url.find('/'); slash != url.npos) {
      path = url.substr(slash);
      url = url.substr(0, slash);
    }
    host = url;
    const size_t colon = std::min(url.rfind(':'), url.size());
    const std::string name(url.substr(0, colon)), port(colon < url.size() ? url.substr(colon + 1) : "80");
    Error isName;
    const auto address = asio::ip::make_address(name, isName);
    if (const auto number = toNumber<uint16_t>(port); number && !isName)
      return connect(tcp::resolver::results_type::create({address, *number}, name, port));
    resolving = true;
    resolver.async_resolve(name, port, [this](Error error, tcp::resolver::results_type found) {
      resolving = false;
      if (error) return fail(error);
      connect(found);
    });
  }

  void limitPatience() {
    patience.expires_after(std::chrono::seconds(longestSilence));
    patience.async_wait([this](Error answered) {
      if (!answered) stream.next_layer().close();
    });
  }

  void connect(const tcp::resolver::results_type& addresses) {
    limitPatience();
    asio::async_connect(stream.next_layer(), addresses, [this](Error error, const tcp::endpoint&) {
      patience.cancel();
      if (error) return fail(error);
      // Should this fail, the peer is gone already, and the handshake says so.
      stream.next_layer().set_option(tcp::no_delay(true), error);
      limitSilence(stream.next_layer().native_handle());
      stream.async_handshake(host, path, [this](Error refused) { opened(refused); });
    });
  }

  // Any page that a browser shows may try to get in here. The browser tells where it comes from; nobody else
  // does.
  void accept() {
    limitPatience();
    http::async_read(stream.next_layer(), incoming, request, [this](Error error, size_t) {
      patience.cancel();
      if (!error && request.count(http::field::origin) > 0) error = websocket::error::upgrade_declined;
      if (error) return stream.next_layer().close(), fail(error);
      incoming.clear();
      stream.async_accept(request, [this](Error refused) { opened(refused); });
    });
  }

  void opened(Error error) {
    if (error) return fail(error);
    read();
    raise(events.opened);
  }

  void read() {
    paused = heard || taken >= mostForEachPoll;
    if (paused) return;
    stream.async_read_some(incoming, 0, [this](Error error, size_t count) {
      if (error) return fail(error);
      taken += count;
      overlong = overlong || incoming.size() > longestMessage;
      if (overlong) incoming.clear();
      if (stream.is_message_done()) deliver();
      read();
    });
  }

  void beginPoll() {
    taken = 0;
    heard = false;
    if (paused) read();
  }

  void deliver() {
    const std::string message(static_cast<const char*>(incoming.cdata().data()), incoming.size());
    incoming.clear();
    heard = true;
    if (!std::exchange(overlong, false)) raise(stream.got_text() ? events.text : events.binary, message);
  }

  void send(std::string_view bytes, bool isText) {
    if (!stream.is_open()) return;
    outgoing.push_back({std::string(bytes), isText});
    unsent += bytes.size();
    if (outgoing.size() == 1) write();
  }

  void write() {
    stream.text(outgoing.front().isText);
    stream.async_write(asio::buffer(outgoing.front().bytes), [this](Error error, size_t) {
      if (error) return;  // the reader reports it
      unsent -= outgoing.front().bytes.size();
      outgoing.pop_front();
      if (!outgoing.empty()) write();
    });
  }

  void close(int code, std::string_view reason) {
    if (stream.is_open())
      stream.async_close({static_cast<websocket::close_code>(code), std::string(reason)}, [](Error) {});
  }

  void fail(Error error) {
    if (const websocket::close_reason& given = stream.reason())
      return finish(std::to_string(given.code) + "|" + given.reason.c_str());
    raise(events.failed, error.message());
    finish("1006|" + error.message());
  }

  void finish(const std::string& codeAndReason) {
    raise(events.closed, codeAndReason);
    ended = true;
  }
};

WebSocket::WebSocket(const std::string& url, Events events)
    : connection_(std::make_shared<Connection>(std::move(events))) {
  connection_->resolve(url);
}

WebSocket::WebSocket(TcpSocket accepted, Events events)
    : connection_(std::make_shared<Connection>(std::move(events))) {
  Connection* connection = connection_.get();
  const bool six = accepted.family() == TcpSocket::Family::IPv6;
  connection->stream.next_layer().assign(six ? tcp::v6() : tcp::v4(), accepted.release());
  connection->accept();
}

WebSocket::~WebSocket() {
  connection_->ended = true;
  connection_->close(websocket::close_code::normal, {});
  if (!connection_->resolving) return;
  // The library waits for its thread, for many seconds where no name server answers.
  connection_->events = {};
  detach([left = std::move(connection_)]() mutable { left.reset(); });
}

void WebSocket::poll() {
  const auto connection = connection_;  // an event may end its socket
  connection->beginPoll();
  connection->context.restart();
  connection->context.poll();
}

size_t WebSocket::unsent() const { return connection_->unsent; }
bool WebSocket::hasDelivered() const {
  return !unsent() && engine::hasDelivered(connection_->stream.next_layer().native_handle());
}
bool WebSocket::isOpen() const { return connection_->stream.is_open() && !connection_->ended; }
void WebSocket::sendText(std::string_view text) { connection_->send(text, true); }
void WebSocket::sendBinary(std::string_view bytes) { connection_->send(bytes, false); }
void WebSocket::close(int code, std::string_view reason) { connection_->close(code, reason); }

}  // namespace engine
