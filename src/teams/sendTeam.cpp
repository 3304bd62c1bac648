/*
 * Sends a complete team at once and otherwise asks the player.
 */
#include "teams/sendTeam.h"

#include "core/texts/Localize.h"
#include "rules/teams/GroupCommon.h"
#include "ui/panels/SimpleMessageBoxPanel.h"

void sendTeam(int32_t teamNumber, OwnedAction go, OwnedAction toTeams) {
  if (GroupCommon::getIncompleteTS(teamNumber).empty()) return go();
  using Box = SimpleMessageBoxPanel;
  // With one unit of four incomplete the box has three buttons, and OK sends the rest. With none
  // complete it has two, and OK leads to the teams instead. Cancelling runs neither action.
  const bool canFight = !GroupCommon::getCompleteTS(teamNumber).empty();
  const auto box = Box::Create(Localize::Get("[M21080]"), canFight ? Box::THREE_BTN : Box::OK_CANCEL);
  box->setCancelButtonText(Localize::Get("[20714]"));
  if (!canFight) {
    box->setOKButtonText(Localize::Get("[20713]"))->setOKDo(std::move(toTeams));
    return;
  }
  box->setOKButtonText(Localize::Get("[20712]"))->setOKDo(std::move(go));
  box->setButton3Text(Localize::Get("[20713]"))->setbtn3Do(std::move(toTeams));
}
