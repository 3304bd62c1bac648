// The live transport: TCP, or WebSocket when the server's address begins with "ws://".
//
//   NetClient::instance()->SendMsg(make<RequestSellItem>({.itemID = id, .count = 1}));  // leaves at once
#pragma once

#include "net/NetClientBase.h"

enum class SocketType : int32_t { None = 0, TCP = 1, WEBSOCKET = 2 };

class NetClient {
 public:
  // Another one, without session key or kept records, once the address has changed its kind.
  static Ref<NetClientBase> instance();
  static SocketType GetTypeByHost(const std::string& host);

  static OnRevMsg onRecMsg;  // given to every transport that is made

 private:
  static SocketType preSCT;
  static Ref<NetClientBase> _instance;
};
