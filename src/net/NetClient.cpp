/*
 * Keeps one transport component on NetworkManager's object and replaces it when the address
 * changes its kind.
 */
#include "net/NetClient.h"

#include "core/Common.h"
#include "net/NetworkManager.h"
#include "net/TCPNetClient.h"
#include "net/WSNetClient.h"

OnRevMsg NetClient::onRecMsg;
SocketType NetClient::preSCT = SocketType::None;
Ref<NetClientBase> NetClient::_instance;

Ref<NetClientBase> NetClient::instance() {
  const SocketType kind = GetTypeByHost(Common::serverIP);
  if (kind == preSCT && _instance) return _instance;
  Object& host = NetworkManager::instance()->object();
  // Destroyed at once, before the new one is added, so the object does not hold two transports.
  if (const auto former = host.component<NetClientBase>()) former->destroyNow();
  if (kind == SocketType::WEBSOCKET)
    _instance = host.add<WSNetClient>();
  else
    _instance = host.add<TCPNetClient>();
  // This is a copy: a callback assigned to the static one later does not reach this transport.
  _instance->onRecMsg = onRecMsg;
  preSCT = kind;
  return _instance;
}

SocketType NetClient::GetTypeByHost(const std::string& host) {
  return host.find("ws://") == host.npos ? SocketType::TCP : SocketType::WEBSOCKET;
}
