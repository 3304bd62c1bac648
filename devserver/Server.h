// A small game server for one machine: the peer that developers play against, and that tests drive in their
// own process. It owns no sockets (see Sockets) and does nothing by itself.
//
//   Server server({.world = SOURCE_DIR "/devserver/world"});
//   auto session = server.connect(Session::Transport::tcp);
//   session->receive(bytes);
//   while (auto reply = session->nextOutgoing()) ...
#pragma once

#include "devserver/Accounts.h"
#include "devserver/BattleArchive.h"
#include "devserver/Pages.h"
#include "devserver/Referee.h"
#include "devserver/Session.h"
#include "devserver/World.h"
#include "devserver/answers.h"
#include "devserver/war/War.h"
#include "engine/math/Random.h"
#include "net/Framing.h"

#include <functional>
#include <list>
#include <map>
#include <memory>

namespace devserver {

// Something that goes wrong, once, with the next request of a name.
struct Fault {
  enum Kind {
    drop,     // the request is never heard
    delay,    // its replies come late
    refuse,   // an error comes instead
    corrupt,  // its replies arrive damaged
    repeat,   // its replies come twice
    cut,      // the connection ends before it is heard
    lose      // it ends before the replies are sent
  };
  std::string request{};
  Kind kind{};
  engine::TimeSpan by{};  // of a delay
  Refusal refusal{};
};

class Server {
 public:
  struct Folders {
    std::string world{};
    std::string data{};               // empty: nothing outlives the server
    std::string content = "content";  // of the client, which bundles are made of
  };
  explicit Server(const Folders& folders);

  std::shared_ptr<Session> connect(Session::Transport transport);
  void greetNoMore();           // new players have the prizes and stories behind them that open by themselves
  void startAt(int32_t level);  // new players; after `greetNoMore`
  void raisePlayers(int32_t level);       // those who are playing, if they are below it
  void teachNewcomers(int32_t step = 0);  // they begin with the tutorial, or in the middle of it
  void teachAll(int32_t step);            // who is there goes on with this step when he logs in again
  bool save() {                           // what has changed; false: it must be tried again
    const bool hasAccounts = accounts.save(), hasBattles = battles.save();
    return hasAccounts && hasBattles;
  }
  void poll();  // does what is due, and saves; call it often

  // For answers: what happens a while later. It is forgotten with the server, and its session may be gone by
  // then: let it remember ids.
  void after(engine::TimeSpan time, std::function<void()> action);

  bool speaksTooOften(int64_t player);  // in a chat; asked for each line

  // An account, or one of the world's people; null when there is neither.
  Ptr<const Player> anybody(int64_t id) const;

  std::vector<std::shared_ptr<Session>> playing() const;     // of everybody who is logged in
  bool isDeserted() const;                                   // nobody is
  std::shared_ptr<Session> sessionOf(int64_t player) const;  // null while he is away
  template <class T>
  void sendTo(int64_t player, const T& record, std::string_view key = engine::recordType<T>().name) {
    if (const auto session = sessionOf(player)) session->send(record, key);
  }
  // To everybody who is logged in.
  template <class T>
  void push(const T& record, std::string_view key = engine::recordType<T>().name) {
    for (const auto& session : playing()) session->send(record, key);
  }

  World world;
  Accounts accounts;
  BattleArchive battles;
  const Answers answers;
  std::map<int64_t, LastAnswer> lastAnswers;  // by player
  // What players ask for while the referee decides for them: see Session::answerLater.
  std::map<int64_t, std::vector<std::pair<std::shared_ptr<Session>, WireRecord>>> waiting;
  std::function<engine::DateTime()> utcNow;
  engine::Random luck;  // what players draw; seeded by chance
  Referee referee;
  War war{*this};
  std::list<Fault> faults;
  std::function<void(const WireRecord&)> onRequest;  // told of each request that is heard
  Pages pages;
  const std::string content;
  bool isQuiet = false;     // the world's people do nothing of their own accord
  std::string maintenance;  // what the gateway tells players while the service is closed; empty: it is open

 private:
  std::vector<std::weak_ptr<Session>> sessions_;
  std::multimap<engine::DateTime, std::function<void()>> later_;
  std::map<int64_t, engine::DateTime> lastLines_;  // by who has spoken
  int32_t pollsUntilSave_ = 0;                     // after one that has failed
};

}  // namespace devserver
