/*
 * Joins the request queue, the transport and the reply handlers in one step per frame. `onStep`
 * lets the open inquiries age, then counts the periodic heartbeat and empties the queue if the
 * session key is there, and finally lets the transport receive. What has arrived comes back
 * through `NetClient::onRecMsg` to `OnRecMsg`, which looks up the handler by message key.
 */
#include "net/NetworkManager.h"

#include "core/Debug.h"
#include "engine/core/Engine.h"
#include "engine/core/log.h"
#include "net/HeartBeatHeart.h"
#include "net/Inquiry.h"
#include "net/NetClient.h"
#include "net/handlers/CBHandleBase.h"
#include "wire/player/session.h"

#include <stdexcept>
#include <unordered_map>

COMPONENT(NetworkManager)

namespace {

std::unordered_map<std::string, std::unique_ptr<CBHandleBase>> packetCallBackMap;

}  // namespace

Ref<NetworkManager> NetworkManager::instance() { return obtain(); }

void NetworkManager::Init() {
  NetClient::onRecMsg = [](std::string_view msg, const std::string& headerNo) {
    instance()->OnRecMsg(msg, headerNo);
  };
  // Emptied first, so that `addRoutes` does not meet its own keys and throw if this runs again.
  packetCallBackMap.clear();
  if (addRoutes) addRoutes();
}

void NetworkManager::AddPacketCallBack(std::string_view pname, std::unique_ptr<CBHandleBase> cb) {
  if (!packetCallBackMap.try_emplace(std::string(pname), std::move(cb)).second)
    throw std::invalid_argument("two handlers for the message key " + std::string(pname));
}

void NetworkManager::StartConnection() { NetClient::instance()->Init(false); }

void NetworkManager::StartConnectionAsyn(std::function<void(bool)> cb) {
  Debug::Log("Begin StartConnectionAsyn");
  instance()->RequestConnectionAsyn(std::move(cb));
  Debug::Log("End StartConnectionAsyn");
}

void NetworkManager::RequestConnectionAsyn(std::function<void(bool)> cb) {
  Debug::Log("Begin RequestConnectionAsyn");
  NetClient::instance()->Init(true, std::move(cb));
  Debug::Log("End RequestConnectionAsyn");
}

void NetworkManager::onStep() {
  Inquiry::passTime(engine::Engine::get().clock.realDelta());
  const Ref<NetClientBase> transport = NetClient::instance();
  if (transport->isReady()) {
    countHeartbeat();
    sendRequests(*transport);
  }
  NetClient::instance()->ReceiveMsg();  // a failure to send may have changed the server
}

void NetworkManager::countHeartbeat() {
  timer += engine::Engine::get().clock.realDelta();
  if (timer < PING_INTERVAL) return;
  // The excess is dropped: 299.99 seconds and a frame of 0.02 give one heartbeat, and counting
  // restarts at 0, not at 0.01.
  timer = 0;
  addRequest(make<RequestHeartbeat>());
}

// What is queued meanwhile leaves in the same round. A failure may begin a new connection, which empties the
// queue; what comes after that waits for the new session key.
void NetworkManager::sendRequests(NetClientBase& transport) {
  while (!requests.empty() && transport.isReady()) {
    const engine::AnyRecord next = std::move(requests.front());
    // Removed before it is sent, because sending may lead to `reset`, which clears the queue.
    requests.pop_front();
    engine::guarded("sending a request", [&] { transport.SendMsg(next); });
  }
}

void NetworkManager::OnRecMsg(std::string_view msg, const std::string& headerNo) {
  Debug::Log("OnRecMsg:", headerNo);
  // The reply to a heartbeat answers no other request, so the probe stays armed.
  if (headerNo != "ResponseHeartbeat") HeartBeatHeart::Instance()->StopNextBeat();
  const auto handler = packetCallBackMap.find(headerNo);
  // A record without a handler is dropped, but it has already stopped the probe.
  if (handler == packetCallBackMap.end()) return;
  engine::guarded("handling " + headerNo, [&] { handler->second->ReadPacket(msg); });
}
