// What the server asks its referee, and what it is told. See Referee.h; tools/referee is the one who answers.
#pragma once

#include "wire/battle/battle.h"
#include "wire/master/DSStuff.h"

namespace devserver {

// What a player lets his unit do.
struct UnitOrder {
  int32_t unit{};
  bool isFree{};     // it decides itself; all that follows counts only for others
  int32_t x{}, y{};  // the tile to which it goes
  int32_t weapon{};  // its slot; -1: whichever is in its hand
  int32_t target{};  // 0: nobody
};
RECORD(UnitOrder, unit, isFree, x, y, weapon, target)

struct RefereeQuestion {
  Ptr<DSStuff> tables{};  // where they are not those of the question before
  Text content{};         // the client's folder
  Ptr<BattleResult> battle{};
  Ptr<UnitOrder> order{};  // of the unit that is due; without one the battle goes on by itself
  bool playsOut{};         // nobody decides anything
  int32_t luck{};          // a seed
};
RECORD(RefereeQuestion, tables, content, battle, order, playsOut, luck)

// The battle up to a player's next decision, or to its end.
struct Ruling {
  int32_t refusal{};  // an ErrorCode: the order breaks the rules, and nothing has happened
  List<BattleTurnInfo> turns{};
  uint8_t result{};
};
RECORD(Ruling, refusal, turns, result)

}  // namespace devserver
