// What the server answers. An answer is one function, and one line in the table of its file:
//
//   void lockCard(Session& session, Player& player, const RequestLockCard& request) { ... }
//   void syncTime(Session& session, const RequestSyncTime&) { session.send(ResponseSyncTime{...}); }
//
//   Answers garageAnswers() { return {on(lockCard), on(syncTime)}; }
//
// One that takes the player is for those who have logged in. What it changes is saved.
#pragma once

#include "devserver/Session.h"
#include "engine/json/Json.h"
#include "wire/codec.h"

#include <functional>
#include <map>
#include <string>

struct ResponseStartSyncBattle;

namespace devserver {

struct StoredBattle;

using Answer = std::function<void(Session&, std::string_view body)>;
using Answers = std::map<std::string, Answer, std::less<>>;  // by the name of the request

Answers arenaAnswers();
Answers battleAnswers();
Answers sessionAnswers();
Answers masterDataAnswers();
Answers garageAnswers();
Answers questAnswers();
Answers rankingAnswers();
Answers raidAnswers();
Answers questEndAnswers();
Answers expeditionAnswers();
Answers friendAnswers();
Answers giftAnswers();
Answers guildAnswers();
Answers missionAnswers();
Answers pilotAnswers();
Answers itemAnswers();
Answers shopAnswers();
Answers workshopAnswers();
Answers stockAnswers();
Answers warAnswers();

void offerBattle(Session& session);  // after a login: one that is still going on
ResponseStartSyncBattle startOf(const StoredBattle& stored);

template <class Request, class Function>
Answers::value_type answerTo(Function answer) {
  return {std::string(engine::recordType<Request>().name), [answer](Session& session, std::string_view body) {
            Request request;
            decode(body, request);
            answer(session, request);
          }};
}
template <class Request>
Answers::value_type on(void (*answer)(Session&, const Request&)) {
  return answerTo<Request>(answer);
}
template <class Request>
Answers::value_type on(void (*answer)(Session&, const Player&, const Request&)) {
  return answerTo<Request>(
      [answer](Session& session, const Request& request) { answer(session, session.player(), request); });
}
template <class Request>
Answers::value_type on(void (*answer)(Session&, Player&, const Request&)) {
  return answerTo<Request>([answer](Session& session, const Request& request) {
    answer(session, session.changePlayer(), request);
  });
}

// For what takes more from the player each time. When an answer is lost, the client connects again and
// repeats its request: then it gets that answer, and nothing happens twice.
Answers::value_type once(const Answers::value_type& answer);

// A function of the JSON sub-protocol.
inline const std::string jsonFunctions = "JSONPacket/";
inline Answers::value_type on(std::string_view function, void (*answer)(Session&, const engine::Json&)) {
  return {jsonFunctions + std::string(function),
          [answer](Session& session, std::string_view text) { answer(session, engine::Json::parse(text)); }};
}

}  // namespace devserver
