/*
 * Shows one team slot at one stronghold and hides itself while that team has no business there.
 * Team updates pick the mark anew through iconName(), where an empty name means hidden; selecting
 * a team sets the flash.
 */
#include "war/battlefield/map/BFTeamIcon.h"

#include "engine/ui/Sprite.h"
#include "war/battlefield/BattlefieldMain.h"
#include "war/battlefield/bar/BFControlPanel.h"

COMPONENT(BFTeamIcon, spriteBG, setFlash)

void BFTeamIcon::Setup(int32_t tSlot, int32_t shID) {
  teamSlot = tSlot;
  strongholdID = shID;
  BattlefieldMain::TeamInfoUpdateEvent.add(this, [this](int32_t slot) {
    if (slot == teamSlot) UpdateIcon();
  });
  BFControlPanel::teamSelectedEvent.add(this, [this](int32_t slot) {
    // A hidden mark ignores the selection, as its flash is already off.
    if (object().isActiveSelf()) setFlash->setActive(slot == teamSlot);
  });
  UpdateIcon();
  setFlash->setActive(false);
}

void BFTeamIcon::UpdateIcon() {
  const std::string icon = iconName();
  object().setActive(!icon.empty());
  if (icon.empty()) return setFlash->setActive(false);
  spriteBG->sprite = icon;
}

// One on its way is shown where it is expected.
std::string BFTeamIcon::iconName() const {
  using BattlefieldCommon::ClientTeamStatus;
  const BFTeamInfo& team = BattlefieldMain::instance->GetTeamInfo(teamSlot);
  const bool isHere = team.regionID == strongholdID;
  switch (team.clientStatus) {
    case ClientTeamStatus::Fight:
      return isHere ? "team_attack" : "";
    case ClientTeamStatus::Move:
      // A team on its way from area 3 to area 5 is marked at 5 and no longer at 3, since the
      // destination counts here and not the region.
      return team.destinationID == strongholdID ? "team_move" : "";
    case ClientTeamStatus::Idle:
      return isHere ? "team_ready" : "";
    default:
      return "";
  }
}
