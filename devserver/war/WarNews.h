// What clients hear of the war. All of them know whether there is one; those who have its map are told of
// every change to it, once a second, and now and then of a fight among others.
#pragma once

#include "devserver/commons/Wars.h"

#include <map>
#include <memory>
#include <set>

namespace devserver {

class Server;
class Session;
class WarFight;

class WarNews {
 public:
  explicit WarNews(Server& server) : server_(server) {}

  // What has changed. It waits for `send`.
  void noteStronghold(int32_t area) { changed_.strongholds.insert(area); }
  void noteTeams(int32_t area, int64_t owner) { changed_.teams[area].insert(owner); }
  void noteWarrior(const Ptr<StrongholdPlayerInfo>& info) { changed_.warriors.push_back(info); }
  void send(int64_t now);

  void report(const WarFight& fight, int32_t points);  // to the players whose teams were in it, or to all

  void sendTeams(const Warrior& warrior) const;  // his own
  void sendEnd();  // of the session: whoever is away hears of it when he comes back
  void forgetEnd(int64_t account);
  void say(const Text& speaker, const Text& line) const;

  void bring(Session& session);  // after a login
  void sendMap(Session& session, const Warrior& warrior) const;

 private:
  struct Changes {
    List<StrongholdPlayerInfo> warriors{};
    std::map<int32_t, std::set<int64_t>> teams{};  // their owners, by stronghold
    std::set<int32_t> strongholds{};
  };
  using Readers = std::vector<std::shared_ptr<Session>>;

  const Wars& wars() const;
  ResponseSHCB_Ranking ranking() const;
  Readers readers() const;  // who have the map
  void send(const Changes& changes, const Readers& readers) const;
  void sendEnd(const std::shared_ptr<Session>& session, const WarEnd& end);

  Server& server_;
  Changes changed_;
  Ptr<StrongholdSingleBattleReport> fight_;  // among others, of which to tell next
  int64_t lastFight_ = 0;                    // when one was told
};

}  // namespace devserver
