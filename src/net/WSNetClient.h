// The transport for a server given as a "ws://" address. It asks for the session key once the socket is open;
// after the key each binary message holds one record's cipher text.
//
// A connection counts as made when the key has arrived. What cannot be sent is dropped, not kept, and every
// end of the connection is reported like a failure to connect.
#pragma once

#include "net/NetClientBase.h"

#include <memory>

namespace engine {
class WebSocket;
}

class WSNetClient : public NetClientBase {
 public:
  static constexpr int stepOrder = -1;  // before MainThreadRunner, which hands over what has arrived
  using NetClientBase::SendMsg;

  WSNetClient();
  ~WSNetClient() override;

  bool Init(bool asyn, ConnectCallback cb = {}) override;  // cannot wait: without `asyn` it connects nothing
  bool isSocketReady() const override;
  bool IsDataReadySent() const { return isSocketReady() && isReady(); }
  void SendMsg(const std::string& msg, const std::string& handleFunc, const std::string& pkgID) override;
  void CloseSocket() override;

  void onStep() override;  // events of the socket come here, and none of a former one

 private:
  void ConnectOnlyAsyn();
  void onBinary(const std::string& data);
  void GrabKeyWS(const std::string& encryData);
  void onClosed(const std::string& codeReason);
  void answerConnect(bool connected);

  std::unique_ptr<engine::WebSocket> client;
  ConnectCallback pendingConnect;  // until the key arrives or the socket closes
};
