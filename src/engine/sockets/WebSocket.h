// A WebSocket connection, from either side. Nothing happens behind its owner's back: events are raised inside
// poll(), which the owner calls once a frame, and none comes once the object is gone.
#pragma once

#include "engine/sockets/TcpSocket.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

class WebSocket {
 public:
  // `closed` comes last, also when `failed` came before it, with a code and a reason: "1006|refused".
  struct Events {
    std::function<void()> opened = {};
    std::function<void(const std::string& codeReason)> closed = {};
    std::function<void(const std::string& text)> text = {};
    std::function<void(const std::string& bytes)> binary = {};
    std::function<void(const std::string& what)> failed = {};
  };
  static constexpr size_t longestMessage = 64 << 20;  // longer ones are dropped
  // A poll takes in one message, which may unfold to much more, and no more bytes than these. The rest waits
  // with the system.
  static constexpr size_t mostForEachPoll = 1 << 20;

  WebSocket(const std::string& url, Events events);  // "ws://host:port/path"
  WebSocket(TcpSocket accepted, Events events);      // the server's side; refuses browsers
  ~WebSocket();                                      // says goodbye without waiting for an answer

  void poll();
  bool isOpen() const;
  void sendText(std::string_view text);
  void sendBinary(std::string_view bytes);
  size_t unsent() const;      // bytes that the other side has not taken yet
  bool hasDelivered() const;  // the other side's system holds all that was sent
  void close(int code = 1000, std::string_view reason = {});

 private:
  struct Connection;
  std::shared_ptr<Connection> connection_;
};

}  // namespace engine
