// Fights in the arena. The server decides them, and the player watches them in the replay scene; back home,
// the arena opens again.
//
// The page that sends him goes with its scene. So what is under way lies here, until the logout.
#pragma once

#include "battle/sync/ReplayCall.h"
#include "core/prelude.h"

struct BattleRecordSlim;
struct PvpRankInfo;
struct ResponsePvpFightResult;

class ArenaFight : public Component {
 public:
  static Ref<ArenaFight> instance();

  // Also tells the player, in the end, what the fight has brought.
  void startFightArena(const PvpRankInfo& opponent);
  void watch(const BattleRecordSlim& record);  // one that is over

  void onCreated() override;

 private:
  void setOut(const char* page);
  void leaveForReplay();
  void onPVPFightResult(Ptr<ResponsePvpFightResult> result);
  void tell();

  ReplayCall replay{[this] { leaveForReplay(); }};
  std::string pageAfter;                // of the arena
  int32_t storedPVPRank = 0;            // the player's grade before the fight
  Ptr<ResponsePvpFightResult> outcome;  // which he has not been told yet: it comes before the record or after
  bool isBack = false;
};
