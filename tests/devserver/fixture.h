// A server in the test's own process, and the simplest client there is.
#pragma once

#include "devserver/Server.h"
#include "devserver/SyncBattle.h"
#include "net/Framing.h"
#include "wire/player/account.h"

#include <gtest/gtest.h>

namespace devserver {

inline const std::string worldFolder = SOURCE_DIR "/devserver/world";
inline World testWorld() { return World(worldFolder, ""); }

// Carries out an order in a battle that the server decides, as its answers do, and throws a refusal.
inline ResponseSyncBattleSendCommand command(Server& server, const Ptr<BattleResult>& battle,
                                             const RequestSyncBattleSendCommand& request) {
  const SyncBattle before(server.world.tables(), *battle);
  std::optional<Refusal> refusal;
  server.referee.goOn(battle, before.orderOf(request), [&](const Refusal* whyNot) {
    if (whyNot) refusal = *whyNot;
  });
  if (refusal) throw *refusal;
  return before.newsOf(*battle);
}

// To its end: nobody decides anything.
inline void playOut(Server& server, const Ptr<BattleResult>& battle) {
  server.referee.playOut(battle, [](const Refusal* whyNot) { EXPECT_FALSE(whyNot); });
}

class TinyClient {
 public:
  explicit TinyClient(Server& server, Session::Transport transport = Session::Transport::tcp)
      : session(server.connect(transport)), isWebSocket(transport == Session::Transport::webSocket) {
    if (isWebSocket) session->receiveText("GetEncrpt");
    key = Framing::readGreeting(session->nextOutgoing().value()).value();
  }

  template <class T>
  void send(const T& record) {
    const std::string cipherText = Framing::sealRequest(engine::recordType<T>().name, encode(record), key);
    session->receive(isWebSocket ? cipherText : Framing::cipherFrame(cipherText));
  }

  // All that is due now.
  std::vector<WireRecord> receive() {
    std::vector<WireRecord> records;
    while (auto bytes = session->nextOutgoing())
      if (auto record = Framing::openReply(isWebSocket ? *bytes : bytes->substr(4), key))
        records.push_back(std::move(*record));
    return records;
  }

  // The last reply to the request that came under this key.
  template <class Reply, class Request>
  Reply ask(const Request& request, std::string_view replyKey = engine::recordType<Reply>().name) {
    send(request);
    Reply reply;
    bool isThere = false;
    ErrorCodeData refusal;
    for (const WireRecord& record : receive()) {
      if (record.name == "ErrorCodeData") decode(record.body, refusal);
      if (record.name == replyKey) decode(record.body, reply = {}), isThere = true;
    }
    EXPECT_TRUE(isThere) << replyKey << ", but: " << refusal.description;
    return reply;
  }

  std::shared_ptr<Session> session;
  bool isWebSocket;
  std::string key;
};

}  // namespace devserver
