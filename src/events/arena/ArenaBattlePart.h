// The arena's page of opponents, whose ranks are near the player's.
#pragma once

#include "events/arena/ArenaPage.h"

class ButtonEnDisable;
class InfiniteListPopulator;
struct PvpRankInfo;

class ArenaBattlePart : public ArenaPage {
 public:
  Ref<ButtonEnDisable> refreshPlayerButton;  // asks for others, now and then
  Ref<InfiniteListPopulator> dragPanel;

  void onBattleUnitClick(const Ptr<PvpRankInfo>& opponent);

  void onFirstActive() override;
  void onEnabled() override;
  void onStep() override;

 private:
  void updateList();
  void updateButton();

  float updateTimeDetal = 0;
};
