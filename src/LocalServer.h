// The development server, started beside the client when no other server is named. It ends with the client,
// however that ends.
#pragma once

#include <string>

class LocalServer {
 public:
  explicit LocalServer(const std::string& program);
  ~LocalServer();
  LocalServer(const LocalServer&) = delete;

  int port() const { return port_; }  // 0 when it could not be started

 private:
  int process_ = -1, input_ = -1, output_ = -1, port_ = 0;
};
