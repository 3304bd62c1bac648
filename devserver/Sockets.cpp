#include "devserver/Sockets.h"

namespace devserver {

struct Sockets::TcpClient : Client {
  TcpClient(Server& server, engine::TcpSocket accepted)
      : socket(std::move(accepted)), session(server.connect(Session::Transport::tcp)) {}

  bool serve() override {
    if (socket.hasEnded()) return false;
    std::string heard(std::min<size_t>(socket.available(), 1 << 16), '\0');
    socket.read(heard.data(), heard.size());
    session->receive(heard);
    while (auto bytes = session->nextOutgoing()) unsent += *bytes;
    unsent.erase(0, socket.writeSome(unsent));
    return !session->isClosed() && unsent.size() <= mostUnsent;
  }

  static constexpr size_t mostUnsent = 64 << 20;  // a client that never reads is given up
  engine::TcpSocket socket;
  std::shared_ptr<Session> session;
  std::string unsent;
};

struct Sockets::WebSocketClient : Client {
  WebSocketClient(Server& server, engine::TcpSocket accepted)
      : session(server.connect(Session::Transport::webSocket)), socket(std::move(accepted), events()) {}

  engine::WebSocket::Events events() {
    engine::WebSocket::Events events;
    events.closed = [this](const std::string&) { session->close(); };
    events.text = [this](const std::string& text) { session->receiveText(text); };
    events.binary = [this](const std::string& bytes) { session->receive(bytes); };
    return events;
  }

  bool serve() override {
    socket.poll();
    while (auto bytes = session->nextOutgoing()) socket.sendBinary(*bytes);
    return !session->isClosed();
  }

  std::shared_ptr<Session> session;
  engine::WebSocket socket;
};

Sockets::Sockets(Server& server, int tcpPort, int webSocketPort)
    : server_(server), tcp_(tcpPort), webSocket_(webSocketPort) {}

void Sockets::poll() {
  const auto admit = [&]<class Kind>(engine::TcpListener& door, std::type_identity<Kind>) {
    while (auto socket = door.accept())
      if (clients_.size() < mostClients)
        clients_.push_back(std::make_unique<Kind>(server_, std::move(*socket)));
  };
  admit(tcp_, std::type_identity<TcpClient>());
  admit(webSocket_, std::type_identity<WebSocketClient>());
  std::erase_if(clients_, [](const std::unique_ptr<Client>& client) {
    try {
      return !client->serve();
    } catch (const std::system_error&) {
      return true;  // the connection broke
    }
  });
  server_.save();
}

}  // namespace devserver
