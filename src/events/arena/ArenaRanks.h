// Asks the server for the arena's rankings and for opponents, until the logout. No reply says which of them
// it is: so all are asked for here, and the store is told.
//
//   ArenaRanks::instance()->ask(ArenaCommon::TOP_RANK);
//   ArenaRanks::arrived.add(this, [this](int32_t type) { ... });
#pragma once

#include "core/prelude.h"
#include "engine/text/DateTime.h"
#include "ui/panels/Asking.h"

struct PvpRankInfo;

class ArenaRanks : public Component {
 public:
  static Ref<ArenaRanks> instance();

  void ask(int32_t type);                // covers the screen until the answer
  static inline Event<int32_t> arrived;  // it lies in the store then

  List<PvpRankInfo> pastInfo;       // the opponents offered last, until he has fought
  engine::DateTime lastupdateTime;  // when he last asked for them or got them, in local time

  void onCreated() override;
  void onDestroyed() override;

 private:
  void send(int32_t type);
  void onArrived(int32_t type);

  Asking asking;
};
