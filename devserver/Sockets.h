// The doors of the server: lets clients of this machine, and only of this machine, connect by TCP and by
// WebSocket, and serves the server's pages by HTTP; the gateway among them says where the other two doors
// are. Nothing happens behind its owner's back: poll() serves everybody once and never waits.
#pragma once

#include "devserver/Server.h"
#include "engine/sockets/WebSocket.h"

#include <list>
#include <memory>
#include <string>

namespace devserver {

class Sockets {
 public:
  static constexpr size_t mostClients = 64;
  // So long a client may be there without having logged in, or without having said which page it wants.
  static constexpr int patience = 10;  // seconds

  static constexpr int usualWebPort = 9002;

  // 0: any free one. Pages keep the usual port whenever it is free, since clients remember addresses.
  explicit Sockets(Server& server, int tcpPort = 0, int webSocketPort = 0, int httpPort = 0);

  int tcpPort() const { return tcp_.port(); }
  int webSocketPort() const { return webSocket_.port(); }
  int httpPort() const { return http_.port(); }
  size_t clients() const { return clients_.size(); }

  void poll();

 private:
  struct Client {
    virtual ~Client() = default;
    virtual bool serve() = 0;  // false once the connection has ended
    virtual bool isStranger() const = 0;
    engine::DateTime since{};  // it is there
  };
  struct TcpClient;
  struct WebSocketClient;
  struct Reader;

  Server& server_;
  engine::TcpListener tcp_, webSocket_, http_;
  std::list<std::unique_ptr<Client>> clients_;
};

}  // namespace devserver
