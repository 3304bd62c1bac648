// The transport for a server given by host name or IPv4 address: one TCP connection. The server's key
// greeting comes first, then cipher frames go both ways.
//
// A server that closes is noticed when the next request is due, which leads to a new login and the request
// being sent again; reading only asks what has arrived. It is noticed at once before the greeting, and while
// an answer is due: see HeartBeatHeart.
#pragma once

#include "net/NetClientBase.h"

#include <memory>

namespace engine {
class TcpSocket;
}

class TCPNetClient : public NetClientBase {
 public:
  using NetClientBase::SendMsg;

  // When the address cannot be used at all the callback does not come, only the report of the failure.
  bool Init(bool asyn, ConnectCallback cb = {}) override;
  bool isSocketReady() const override;
  void SendMsg(const std::string& msg, const std::string& handleFunc, const std::string& pkgID) override;
  void ReceiveMsg() override;
  int64_t getAvailable() const override;
  bool hasEnded() const override;
  void CloseSocket() override { client = nullptr; }

 private:
  using Socket = std::shared_ptr<engine::TcpSocket>;

  void resolveTCPClient();
  bool ConnectOnly();
  void ConnectOnlyAsyn(ConnectCallback cb);
  Task AsynConnected(Socket attempt, ConnectCallback cb);
  void setUpConnection();

  void GrabKey();
  bool readFrame(int32_t longest);  // true once it is whole
  void readRecord();
  void takeInRest();  // of a server that has closed

  static constexpr int disconnectTimeout = 3;  // seconds that a write may wait, and the greeting may take

  Socket client;
  bool isHead = false;      // records can be read; not after a failure
  bool isContinue = false;  // a frame has been read in part
  std::string encryData;    // its cipher text, or the session key
  size_t readingIndex = 0;  // how much of that has arrived
  float greetingTime = 0;   // seconds since the greeting began to arrive
};
