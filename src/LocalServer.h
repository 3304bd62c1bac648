// The development server, started beside the client when no other server is named. It ends with the client,
// however that ends.
#pragma once

#include <string>
#include <vector>

class LocalServer {
 public:
  LocalServer(const std::string& program, const std::vector<std::string>& options);  // see devserver/main.cpp
  ~LocalServer();
  LocalServer(const LocalServer&) = delete;

  // "127.0.0.1:9002"; empty when it could not be started
  const std::string& gateway() const { return gateway_; }
  void tell(const std::string& order) const;  // see there

 private:
  int process_ = -1, input_ = -1, output_ = -1;
  std::string gateway_;
};
