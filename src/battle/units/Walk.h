// How far a unit is on its way over the map. The way holds the tiles to come, without the one on which it
// begins. It is walked step by step; a teleport takes the whole of it at once.
#pragma once

#include <utility>
#include <vector>

class TileNode;

class Walk {
 public:
  using Way = std::vector<TileNode*>;

  bool begin(Way tiles) {  // in place of any other; false when it leads nowhere: then the unit stands
    way = std::move(tiles);
    moveState = way.empty() ? MoveState::None : MoveState::Move;
    return isUnderWay();
  }
  bool isUnderWay() const { return moveState != MoveState::None; }
  const Way& ahead() const { return way; }

  TileNode& takeStep() {  // where it leads
    moveState = MoveState::Move;
    return *way.front();
  }
  void endStep() {
    way.erase(way.begin());
    moveState = way.empty() ? MoveState::End : MoveState::Start;
  }
  bool isStepDue() const { return moveState == MoveState::Start; }
  bool isAtGoal() const { return moveState == MoveState::End; }

  void stop() { *this = {}; }

 private:
  enum class MoveState { None, Start, Move, End };
  Way way;
  MoveState moveState{};
};
