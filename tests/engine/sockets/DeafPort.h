// A port of this machine that refuses every connection. Nobody else gets it meanwhile, as could happen with
// one that a listener has given back.
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

class DeafPort {
 public:
  DeafPort() {
    sockaddr_in where{};
    where.sin_family = AF_INET;
    where.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof where;
    auto* address = reinterpret_cast<sockaddr*>(&where);
    if (!bind(socket_, address, size) && !getsockname(socket_, address, &size))
      number = ntohs(where.sin_port);
  }
  ~DeafPort() { close(socket_); }
  DeafPort(const DeafPort&) = delete;
  DeafPort& operator=(const DeafPort&) = delete;

  int number = 0;

 private:
  int socket_ = socket(AF_INET, SOCK_STREAM, 0);
};
