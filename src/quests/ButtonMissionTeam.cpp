/*
 * A tap passes selectNum to the current GoATKPart, and does nothing while there is none.
 */
#include "quests/ButtonMissionTeam.h"

#include "engine/ui/Button.h"
#include "quests/GoATKPart.h"

COMPONENT(ButtonMissionTeam, selectNum, selected)

void ButtonMissionTeam::onFirstActive() {
  component<engine::Button>()->clicked.add(this, &ButtonMissionTeam::OnClick);
}

void ButtonMissionTeam::OnClick() {
  if (GoATKPart::instance) GoATKPart::instance->OnTeamNumClick(selectNum);
}
