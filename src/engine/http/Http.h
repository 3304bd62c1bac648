// Transfers over HTTP, side by side with the frames: each frame takes what has arrived and never waits.
//
//   auto page = httpGet(address);
//   co_await page->finished();
//   if (page->error().empty()) read(page->body());
//
// Only http and https are spoken, redirects included. A transfer ends by itself when nothing has moved for a
// while, or when the body grows beyond its limit. One without a callback ends when its last handle is
// dropped.
#pragma once

#include "engine/core/Task.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

class Transfer {
 public:
  virtual ~Transfer() = default;

  bool isDone() const { return isDone_; }
  Wait finished() const;  // for a task that holds the handle

  float progress() const { return progress_; }  // 0 to 1; 0 as long as the length is unknown
  // Empty after a success; "404 Not Found" counts as an error.
  const std::string& error() const { return error_; }
  int status() const { return status_; }  // 0 if no answer came
  const std::string& body() const { return body_; }
  int64_t length() const { return length_; }  // of the body, as the server announces it; -1 if it does not
  const std::string& type() const { return type_; }  // likewise: "text/plain; charset=utf-8"

  virtual void cancel() = 0;  // ends at once with an error, and without the callback

 protected:
  bool isDone_ = false;
  float progress_ = 0;
  int status_ = 0;
  int64_t length_ = -1;
  std::string error_, body_, type_;
};

using TransferHandle = std::shared_ptr<Transfer>;
using TransferDone = std::function<void(Transfer&)>;  // called once, within a frame
using FormFields = std::vector<std::pair<std::string, std::string>>;

struct HttpRequest {
  enum Method { GET, HEAD, POST };
  Method method = GET;
  std::string address;
  FormFields form = {};              // of a POST, sent URL-encoded in this order
  size_t limit = size_t{256} << 20;  // bytes of the body
  float patience = 60;               // seconds in which something has to move
};

class Http : public Tracked {
 public:
  Http();
  ~Http() override;

  TransferHandle send(HttpRequest request, TransferDone done = {});
  void step();  // the engine calls it at the beginning of each frame

 private:
  struct Running;

  void* multi_;  // curl's own
  std::vector<std::shared_ptr<Running>> running_;
};

// Through the engine's Http.
TransferHandle httpGet(std::string address, TransferDone done = {});
TransferHandle httpHead(std::string address, TransferDone done = {});
TransferHandle httpPost(std::string address, FormFields form, TransferDone done = {});

}  // namespace engine
