/*
 * Carries a connection from its start to its failure and the unsent records over to the next one.
 * `SendMsg` encodes a record and passes it to the derived transport, or keeps it while a login is
 * due. A failure adds its record to `failSentPacket` and is reported through
 * `NetworkManager::DisconnectHandle`, after the received records that `later` has queued. `Init`
 * resets the flags and counts but leaves the kept records, which `sendFailedMsg` sends after the
 * login.
 */
#include "net/NetClientBase.h"

#include "core/Debug.h"
#include "core/async/MainThreadRunner.h"
#include "net/HeartBeatHeart.h"
#include "net/Inquiry.h"
#include "net/NetworkManager.h"
#include "wire/codec.h"
#include "wire/player/session.h"

namespace {

constexpr std::string_view heartbeat = "RequestHeartbeat";

// A new login has been made by the time that records are sent again.
bool isLogin(std::string_view name) {
  constexpr std::string_view logins[] = {"LoginRequest",        "RequestJPLogin",     "RequestTMSDKLogin",
                                         "RequestKOVASDKLogin", "RequestPAYSDKLogin", "PXRSDKLoginRequest"};
  return std::ranges::find(logins, name) != std::end(logins);
}

}  // namespace

bool NetClientBase::Init(bool, ConnectCallback) {
  Debug::Log("NetClient Init");
  MainThreadRunner::Instance();  // exists before anything is handed to it
  // Every action queued for the old connection now finds another number and does nothing. That
  // includes the decrements of `unhandled`, so the count can start at zero again.
  ++connections;
  NetworkManager::instance()->reset();
  encryKey.clear();
  unhandled = 0;
  disconnectHandled = false;
  reportIsDue = false;
  lastSentPacketFlag = false;
  loginIsDue = false;
  return true;
}

void NetClientBase::SendMsg(const engine::AnyRecord& aClass) {
  if (!aClass) throw engine::NullRef("no record to send");
  const engine::RecordType& type = *aClass.type();
  const std::string name(type.name);
  // A heartbeat does not arm the probe, or each probe would bring on another.
  if (name != heartbeat) HeartBeatHeart::Instance()->pushNextBeat();
  const bool isJson = &type == &engine::recordType<JSONPacket>();
  const std::string pkgID = isJson ? aClass.as<JSONPacket>()->FuncName : name;
  Debug::Log("SendMsg Class = ", pkgID);
  std::string data = encode(type, aClass.as(type));
  if (loginIsDue && name != heartbeat && !isLogin(name))
    failSentPacket.push_back({std::move(data), name, pkgID});
  else
    SendMsg(data, name, pkgID);
}

void NetClientBase::rememberSent(FailPackage packet) {
  // A heartbeat leaves the last real request in place, so that a failing probe can still save it.
  if (packet.callName == heartbeat) return;
  lastSentPacket = std::move(packet);
  lastSentPacketFlag = true;
}

void NetClientBase::I_onRecMsg(std::string msg, std::string headerNo) {
  lastSentPacketFlag = false;
  later([this, msg = std::move(msg), headerNo = std::move(headerNo)] {
    if (onRecMsg) onRecMsg(msg, headerNo);
  });
  ++unhandled;
  // A task of its own behind the handler's: while a record is being handled, it still counts as
  // unhandled.
  later([this] { --unhandled; });
}

void NetClientBase::later(std::function<void()> action) {
  MainThreadRunner::AddTask(
      [self = Ref<NetClientBase>(this), connection = connections, action = std::move(action)] {
        if (self && self->connections == connection) action();
      });
}

void NetClientBase::report(DISCONNECTION_TYPE type, int64_t errcode) {
  if (disconnectHandled) return;
  const int32_t failed = connections;  // a subscriber may begin the next one
  const bool handled = NetworkManager::DisconnectHandle(type, std::to_string(errcode));
  // If a subscriber has called `Init`, `connections` is, say, 4 instead of 3, and the flag already
  // belongs to the new connection. Without any subscriber the result is false, and a later failure
  // is reported again.
  if (connections == failed) disconnectHandled = handled;
}

void NetClientBase::onConnectFail(int64_t errcode) {
  later([this, errcode] {
    Debug::Log("onConnectFail! Disconected!");
    report(lastDisconnectType, errcode);
  });
}

void NetClientBase::onSendFail(FailPackage failed, int64_t errcode) {
  Debug::Log("onSendFail! Disconected!");
  // A request that got no answer until now is lost, too. If an equal one is kept already, it is that which
  // waits for an answer, and this one has had its own.
  const auto isAwaited = [this] {
    return Inquiry::isDue(lastSentPacket.callName, lastSentPacket.data) &&
           std::ranges::none_of(failSentPacket, [this](const FailPackage& kept) {
             return kept.callName == lastSentPacket.callName && kept.data == lastSentPacket.data;
           });
  };
  // With the flag set, nothing has arrived since the request, so it is lost. Otherwise it is kept
  // only if an Inquiry still waits for it, which cannot be judged while unhandled records may hold
  // its answer.
  if (std::exchange(lastSentPacketFlag, false) || (unhandled == 0 && isAwaited()))
    failSentPacket.push_back(std::exchange(lastSentPacket, {}));
  failSentPacket.push_back(std::move(failed));
  if (disconnectHandled || reportIsDue) return;
  lastDisconnectType = DISCONNECTION_TYPE::SEND_FAIL;
  if (unhandled == 0) return report(DISCONNECTION_TYPE::SEND_FAIL, errcode);
  reportIsDue = true;
  later([this, errcode, isAwaited] {
    reportIsDue = false;
    // Asked again, since the records handled meanwhile may have answered it. It goes to the front
    // because it was sent before those that failed.
    if (isAwaited()) failSentPacket.insert(failSentPacket.begin(), std::exchange(lastSentPacket, {}));
    report(DISCONNECTION_TYPE::SEND_FAIL, errcode);
  });
}

void NetClientBase::onReceiveFail(int64_t errorCode) {
  lastSentPacketFlag = false;
  if (disconnectHandled) return;
  Debug::Log("onReceiveFail! Disconected!");
  lastDisconnectType = DISCONNECTION_TYPE::RECV_FAIL;
  later([this, errorCode] {
    report(DISCONNECTION_TYPE::RECV_FAIL, errorCode);
    // If a subscriber has begun a new connection within `report`, `Init` has cleared the flag, and
    // the new socket stays open.
    if (disconnectHandled) CloseSocket();
  });
}

void NetClientBase::giveUp() {
  constexpr int64_t timeOut = 10060;
  Debug::Log("The server does not answer.");
  end(timeOut);
}

void NetClientBase::renew() {
  if (!isReady() || loginIsDue || disconnectHandled || reportIsDue) return;
  // With `lastSentPacketFlag` still set, `end` would keep the last request for sending again.
  forgetFailedMsg();
  end(renewed);
}

void NetClientBase::end(int64_t errcode) {
  CloseSocket();
  // This must come before the report, in which a subscriber may call `Init`; set afterwards, the
  // flag would fall on the new connection.
  expectLogin();
  onSendFail({"", std::string(heartbeat), std::string(heartbeat)}, errcode);
}

void NetClientBase::expectLogin() { loginIsDue = true; }

void NetClientBase::sendFailedMsg() {
  disconnectHandled = loginIsDue = false;
  // Taken out of the member first, because a send that fails within the loop appends to
  // `failSentPacket` again.
  for (const FailPackage& kept : std::exchange(failSentPacket, {})) {
    if (isLogin(kept.identify)) continue;
    Debug::Log("************RE-SEND:PACKAGE:++++", kept.identify);
    SendMsg(kept.data, kept.callName, kept.identify);
  }
}

void NetClientBase::forgetFailedMsg() {
  failSentPacket.clear();
  lastSentPacketFlag = false;
}
