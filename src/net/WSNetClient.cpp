/*
 * Carries the sealed records over a WebSocket, one record to a binary message, so no lengths or
 * partial reads are needed. Once the socket opens, the key is requested by a text message; the
 * first binary message that reads as a greeting supplies it and answers the waiting connect
 * callback. From then on binary messages are records. The socket is polled from onStep, which must
 * keep being called.
 */
#include "net/WSNetClient.h"

#include "core/Common.h"
#include "core/Debug.h"
#include "engine/core/log.h"
#include "engine/sockets/WebSocket.h"

#include <charconv>

// Both are defined here, where engine::WebSocket is a complete type, as deleting it requires.
WSNetClient::WSNetClient() = default;
WSNetClient::~WSNetClient() = default;

bool WSNetClient::Init(bool asyn, ConnectCallback cb) {
  Debug::Log("WebSocket Init");
  NetClientBase::Init(asyn);
  CloseSocket();
  if (!asyn) {
    Debug::LogError(" WebSocket do not support block connect");
    return false;
  }
  // Kept before the socket exists, so that its events find the callback.
  pendingConnect = std::move(cb);
  ConnectOnlyAsyn();
  return true;
}

void WSNetClient::ConnectOnlyAsyn() {
  const std::string url = Common::serverIP + ":" + std::to_string(Common::serverPort);
  client = std::make_unique<engine::WebSocket>(
      url, engine::WebSocket::Events{
               .opened =
                   [this] {
                     Debug::Log("WebSocket connected, ", Common::serverIP);
                     client->sendText("GetEncrpt");
                   },
               .closed = [this](const std::string& codeReason) { onClosed(codeReason); },
               .text = [](const std::string& text) { Debug::Log("Received from server : ", text); },
               .binary = [this](const std::string& data) { onBinary(data); },
               .failed = [](const std::string& what) { Debug::LogError("WebSocket Error : ", what); },
           });
}

void WSNetClient::onStep() {
  if (client) client->poll();
}

bool WSNetClient::isSocketReady() const { return client && client->isOpen(); }

void WSNetClient::CloseSocket() { client = nullptr; }

void WSNetClient::SendMsg(const std::string& msg, const std::string& handleFunc, const std::string&) {
  if (!IsDataReadySent()) return Debug::Log("SendMsg: Error because of no encrpt key");
  client->sendBinary(sealRequest(handleFunc, msg, encryKey));
}

// One bad record is lost; the next message stands for itself.
void WSNetClient::onBinary(const std::string& data) {
  if (!isReady()) return GrabKeyWS(data);
  engine::guarded("a record from the server", [&] {
    if (auto record = openReply(data, encryKey)) I_onRecMsg(std::move(record->body), std::move(record->name));
  });
}

void WSNetClient::GrabKeyWS(const std::string& encryData) {
  const auto key = readGreeting(encryData);
  // An unreadable greeting changes nothing: the callback goes on waiting, and the next binary
  // message is tried as the greeting.
  if (!key) return;
  encryKey = *key;
  answerConnect(true);
}

void WSNetClient::onClosed(const std::string& codeReason) {
  // Matters only for a close before the key; later the callback has already been used up.
  answerConnect(false);
  Debug::Log("WebSocket Close : ", codeReason);
  client = nullptr;
  int32_t code = 0;
  // The number stands before the bar: "1006|gone" gives 1006. Without a bar or a number the code
  // stays 0.
  if (const size_t bar = codeReason.find('|'); bar != codeReason.npos)
    std::from_chars(codeReason.data(), codeReason.data() + bar, code);
  onConnectFail(code);
}

void WSNetClient::answerConnect(bool connected) {
  if (!pendingConnect) return;
  // Emptying the member first means that one Init gets at most one answer, even if a close follows
  // the greeting.
  later([answer = std::exchange(pendingConnect, nullptr), connected] { answer(connected); });
}
