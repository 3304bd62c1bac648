/*
 * Shows the saved teams and stores, loads or renames them. SavedSets holds the list and the
 * choice, while this panel supplies the actions and draws the chosen team on its cards. Setup
 * installs the actions for saving or loading and fills the list; an update of the saved teams in
 * DataManager fills it again. A change of choice runs show, which finds the team by its UID.
 */
#include "teams/TeamSLPanel.h"

#include "assets/ButtonAddSound.h"
#include "assets/SoundDefine.h"
#include "core/texts/Localize.h"
#include "data/store/DataManager.h"
#include "engine/ui/Button.h"
#include "home/HomeStatus.h"
#include "net/NetworkManager.h"
#include "pilots/ButtonAIType.h"
#include "robots/garage/WeaponTips.h"
#include "rules/robots/AssemblyCommon.h"
#include "teams/ATKUnitDetail.h"
#include "teams/teamSets.h"
#include "ui/panels/SavedSets.h"

COMPONENT(TeamSLPanel, BackButton, sets, UnitDetails)

namespace {

// Builds the same request for storing and renaming. A name equal to the text for an unnamed set is
// replaced by another text. The UIDs are added in the order of savedRobots and savedPilots, so
// both lists run from place 1 to 4.
Ptr<RequestSaveTeamSet> request(int64_t uid, const TeamSettingSave& team, const std::string& name) {
  const bool isUnnamed = name == Localize::Get("[20691]");
  const auto made =
      make<RequestSaveTeamSet>({.UID = uid, .Name = isUnnamed ? Localize::Get("[20692A]") : name});
  for (const auto place : savedRobots) made->RobotUIDs.push_back(team.*place);
  for (const auto place : savedPilots) made->PilotUIDs.push_back(team.*place);
  return made;
}

}  // namespace

void TeamSLPanel::OninitDo() {
  // The cards are numbered from 1, though show counts them from 0.
  for (int32_t number = 1; const auto& card : UnitDetails) card->setUnitNum(number++);
  sets->changed.add(this, &TeamSLPanel::show);
  HomeStatus::MenuEvent.add(this, &TeamSLPanel::HidePanelM);  // from the first frame on
}

void TeamSLPanel::onFirstActive() {
  ButtonAddSound::addSound(BackButton, SoundDefine::SE_BACK)->clicked.add(this, &TeamSLPanel::removeThis);
  DataManager::TeamSettingSaveListUpdatedEvent.add(this, &TeamSLPanel::initByG);
  NetworkManager::ResponseSaveTeamSetEvent.add(sets.get(), &SavedSets::onReply);
}

// When saving, saveSet must not be null, since its name is read here and its content when the
// player stores.
void TeamSLPanel::Setup(bool save, const Ptr<TeamSettingSave>& saveSet) {
  if (save) {
    sets->store = [saveSet](int64_t uid, const std::string& name) { return request(uid, *saveSet, name); };
  } else {
    sets->load = [this] {
      // onLoadReturn is read when the player loads, so it may be set after Setup. Without one the
      // panel simply closes; if it returns false the panel stays open.
      if (!onLoadReturn || onLoadReturn(selecting())) removeThis();
    };
  }
  sets->rename = [this](int64_t uid, const std::string& name) {
    const auto team = selecting();
    // A rename sends the whole team again under the new name. An empty place has nothing to rename
    // and gives null.
    return team ? request(uid, *team, name) : nullptr;
  };
  sets->setup({save ? "[20687]" : "[20688]", save ? "[20690]" : "[20689]", "[20691]", "[20693]"},
              save ? Localize::Get("[20685]", saveSet->Name) : "");
  initByG();
}

Ptr<TeamSettingSave> TeamSLPanel::selecting() const {
  const int64_t uid = sets->chosen().value_or(0);
  return uid ? DataManager::instance()->GetTeamSettingSaveList().first(&TeamSettingSave::UID, uid) : nullptr;
}

void TeamSLPanel::initByG() {
  sets->fill(DataManager::instance()->GetTeamSettingSaveList(), AssemblyCommon::getTeamSaveSettingMax());
}

void TeamSLPanel::show() {
  component<WeaponTips>()->hide();  // its weapon may go now, and then hears of no release
  const auto team = selecting();
  for (size_t i = 0; i < UnitDetails.size(); ++i) {
    ATKUnitDetail& card = *UnitDetails[i];
    // Each card is reset first, so an empty choice leaves no units of the team shown before.
    card.init();
    if (team)
      card.setUnitDetail(
          make<TeamSlot>({.pilotUID = (*team).*savedPilots.at(i), .robotID = (*team).*savedRobots.at(i)}));
    card.AIType->buttonAIType->object().setActive(false);  // it is no place of a team
  }
}
