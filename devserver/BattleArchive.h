// The battles that the server has run, and those that are still going on, each under a number of its
// own. They can be watched again, until newer ones take their place.
#pragma once

#include "wire/battle/battle.h"

#include <string>

namespace devserver {

struct StoredBattle {
  Ptr<BattleResult> battle{};
  int64_t end{};  // its deadline, in seconds since 1970 UTC
};
RECORD(StoredBattle, battle, end)

struct StoredBattles {
  List<StoredBattle> battles{};
};
RECORD(StoredBattles, battles)

class BattleArchive {
 public:
  static constexpr int64_t longest = 1800;  // seconds that a battle may last

  explicit BattleArchive(std::string file);  // an empty one keeps nothing beyond the run

  // One that begins takes the place of the player's former one, which is lost if it was still going on.
  StoredBattle& add(BattleResult battle, int64_t now);
  Ptr<StoredBattle> running(int64_t account) const;  // null when he is in none
  Ptr<BattleResult> find(int64_t number) const;      // null when it is forgotten

  void forget(int64_t number);

  void touch() { changed_ = true; }
  bool save();

 private:
  std::string file_;
  StoredBattles all_;
  bool changed_ = false;
};

}  // namespace devserver
