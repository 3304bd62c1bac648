// The arena's page of the player's own team. He chooses here how its units fight, and goes to the teams to
// change them.
#pragma once

#include "events/arena/ArenaPage.h"
#include "teams/UnitNotices.h"

#include <vector>

class ATKUnitDetail;
namespace engine {
class Button;
}

class ArenaUnitPart : public ArenaPage {
 public:
  std::vector<Ref<ATKUnitDetail>> m_atkUnit;  // by place
  Ref<engine::Button> TeamSlotButton;

  void onFirstActive() override;
  void onEnabled() override;
  void onDisabled() override { synAI2Server(); }

 private:
  void updateUnitButton();
  void synAI2Server() const;
  void onChangeTeamClick();

  UnitNotices AllNoSupportGO;
};
