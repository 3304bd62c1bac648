#include "events/arena/ArenaUnitPart.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "events/arena/ArenaPanel.h"
#include "home/HomeBG.h"
#include "home/HomeMenu.h"
#include "net/NetClient.h"
#include "rules/ArenaCommon.h"
#include "teams/ATKUnitDetail.h"
#include "teams/GroupPanel.h"
#include "ui/widgets/captions.h"
#include "wire/player/teams.h"

COMPONENT(ArenaUnitPart, m_atkUnit, TeamSlotButton)

void ArenaUnitPart::onFirstActive() {
  ButtonAddSound::addNormalBtnSound(TeamSlotButton)->clicked.add(this, &ArenaUnitPart::onChangeTeamClick);
}

void ArenaUnitPart::onEnabled() {
  caption(TeamSlotButton, "[20459]");
  updateUnitButton();
}

void ArenaUnitPart::updateUnitButton() {
  const auto places = DataManager::instance()->GetTeamSlotList();
  ATKUnitDetail::showTeam(m_atkUnit, ArenaCommon::ARENA_TEAM_NO, {places.begin(), places.end()});
  AllNoSupportGO.clear();
  AllNoSupportGO.showIncomplete(ArenaCommon::ARENA_TEAM_NO, m_atkUnit);
}

// A logout has emptied the store before this page goes with its scene.
void ArenaUnitPart::synAI2Server() const {
  if (!DataManager::instance()->accountData()) return;
  RequestAssignTeam request;
  for (const auto& card : m_atkUnit)
    if (card && card->m_TS) request.teamSlotList.push_back(card->m_TS);
  NetClient::instance()->SendMsg(make(std::move(request)));
}

// When the teams close they ask for the menu; the arena comes in its place, unless the way leads on to the
// garage, which asks for it again.
void ArenaUnitPart::onChangeTeamClick() {
  HomeBG::instance->changeBG("Base");
  GroupPanel::Create(*ArenaPanel::instance->object().parent(), ArenaCommon::ARENA_TEAM_NO);
  HomeMenu::PreShowPanelHook = [] {
    if (GroupPanel::instance && GroupPanel::instance->isGoAssembly) return false;
    HomeBG::instance->changeBG("avgbg14");
    ArenaPanel::ShowPanel();
    return true;
  };
  ArenaPanel::HidePanel();
}
