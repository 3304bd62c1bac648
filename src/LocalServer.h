// The development server, started beside the client when no other server is named. It ends with the client,
// however that ends.
#pragma once

#include "engine/system/ChildProcess.h"

class LocalServer {
 public:
  LocalServer(const std::string& program, const std::vector<std::string>& options);  // see devserver/main.cpp

  // "127.0.0.1:9002"; empty when it could not be started
  const std::string& gateway() const { return gateway_; }
  const std::string& failure() const { return failure_; }  // why
  void tell(const std::string& order);                     // see there

 private:
  engine::ChildProcess process_;
  std::string gateway_, failure_ = "the game server does not start";
};
