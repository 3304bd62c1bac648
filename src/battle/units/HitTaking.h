// How far a unit is with an attack on it. Shots come one by one, and each has its reaction; the attack is
// over for the unit once it has taken the last shot and stands again, or has gone down.
#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>

class HitTaking {
 public:
  void begin() { *this = {}; }

  // The shots to take now, from the first one to before the last. −1 stands for all that are still to come.
  std::pair<int32_t, int32_t> due(int32_t shots, int32_t fireIndex) {
    const int32_t first = fireIndex > 0 ? fireIndex : last + 1;
    last = first;
    return {first, fireIndex == -1 ? shots : std::min(shots, first + 1)};
  }
  void react() { stands = false; }  // anew, even if the reaction to an earlier shot is over

  void tookLast() {
    last = -1;
    isTaken = true;
  }
  void standsAgain() { stands = true; }

  bool hasTakenAll() const { return isTaken; }
  bool isOver() const { return isTaken && stands; }

 private:
  int32_t last = -1;  // the shot that hit it last
  bool isTaken = false, stands = false;
};
