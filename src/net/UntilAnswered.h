// Sends what a player waits for behind a cover. The answer may be lost with the connection, and he would wait
// for ever: if it is still due some seconds after his client is back, the request is sent again. What did not
// even go out has been sent by then. Half a minute without it counts as a lost connection, too.
#pragma once

#include "engine/core/Ref.h"

#include <functional>
#include <memory>

class UntilAnswered : public engine::Tracked {
 public:
  void send(std::function<void()> request);
  void answered() { request_ = nullptr; }
  bool isDue() const { return request_ != nullptr; }

 private:
  void askAgain();
  void probe(int former = 0);

  std::shared_ptr<std::function<void()>> request_;
  int count_ = 0;  // of requests and of waits: a former wait ends silently
};
