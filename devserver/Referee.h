// Settles the battles that the server decides, as the game itself would. The referee is a program of its own
// (tools/referee), which is started when the first battle needs it: there is but one battle in a program, and
// one server has many. It keeps nothing that the record of a battle does not tell. Should it end, it is
// started again and the battle goes on from there.
//
//   server.referee.goOn(battle, order, [=](const Refusal* whyNot) { ... });  // `battle` has grown by then
#pragma once

#include "devserver/Session.h"
#include "devserver/ruling.h"
#include "engine/math/Random.h"
#include "engine/system/folders.h"

#include <deque>
#include <limits>

namespace devserver {

class World;

class Referee {
 public:
  Referee(const World& world, engine::Random& luck, std::string content);
  ~Referee();

  // Hears why nothing has happened, or null. It is called once, unless the server ends before.
  using Told = std::function<void(const Refusal* whyNot)>;
  void goOn(Ptr<BattleResult> battle, const Ptr<UnitOrder>& order, Told told);  // up to a player's next order
  void playOut(Ptr<BattleResult> battle, Told told);                            // nobody decides anything
  void playOut(Ptr<BattleResult> battle, int32_t seed, Told told);

  void poll();

  // The two above come back when it has decided, as suits a test. A server of several players does not make
  // the others wait.
  bool isAwaited = true;

  std::string program = engine::programFolder() + "/referee";

 private:
  struct Program;
  struct Case {
    Ptr<BattleResult> battle;
    RefereeQuestion question;
    Told told;
    int failures = 0;
  };
  int32_t draw() { return luck_.range(0, std::numeric_limits<int32_t>::max()); }
  void ask(Case next);
  void put();  // the first case before the referee
  bool isFirstDone();
  void close(const Refusal* whyNot);

  const World& world_;
  engine::Random& luck_;
  const std::string content_;
  std::deque<Case> cases_;
  bool isPut_ = false;
  std::unique_ptr<Program> program_;
  static std::unique_ptr<Program> spare;  // of a server that is gone
};

}  // namespace devserver
