/*
 * Shows a robot's name, why it is unfit, and its place in the teams. setup does the work and can
 * be called again for another robot; it switches on one of three parts and goes on to showPilot
 * only for a main team. Holding the pilot's icon opens the pilot's page in place of the garage,
 * and a change of name is left to the garage's own status page.
 */
#include "robots/garage/RobotInSlotStatusPanel.h"

#include "assets/ButtonAddSound.h"
#include "data/store/DataManager.h"
#include "pilots/UpgradePilotDetailPart.h"
#include "rewards/model/ButtonGiftItem.h"
#include "rewards/model/GiftRelatedStaticFunc.h"
#include "robots/garage/AssemblyPanel.h"
#include "robots/garage/UnitStatusPart.h"
#include "rules/teams/GroupCommon.h"
#include "ui/widgets/captions.h"
#include "wire/player/inventory.h"
#include "wire/player/teams.h"

COMPONENT(RobotInSlotStatusPanel, RobotNameLabel, TeamLabel, InMainTeamPart, InTeamPart, NoPart, PilotIconPar,
          ChangeNameButton, pens, UnfitPart, UnfitLabel)

void RobotInSlotStatusPanel::OninitDo() {
  caption(InTeamPart->componentInChildren<engine::Label>(true), "[GARAGE_OTHER_TEAM]");
  caption(NoPart->componentInChildren<engine::Label>(true), "[GARAGE_NO_TEAM]");
  ButtonAddSound::addNormalBtnSound(ChangeNameButton)
      ->clicked.add(this, &RobotInSlotStatusPanel::onChangeNameClick);
}

void RobotInSlotStatusPanel::setup(const Ptr<RobotInstance>& robot) {
  constexpr int32_t lastMainTeam = 4;
  gdata = robot;
  const auto& garage = AssemblyPanel::instance;
  // The pens appear only when this panel lies within the garage's StatusPart; the same prefab
  // elsewhere shows the name without them.
  const bool isEdited = garage && object().isWithin(*garage->StatusPart);
  for (const auto& pen : pens) pen->setActive(isEdited);
  for (const auto& label : RobotNameLabel)
    label->text =
        robot && !robot->GroupName.empty() ? std::string(robot->GroupName) : Localize::Get("[10086]");
  UnfitLabel->text = robot ? GroupCommon::whyUnfit(robot) : "";
  UnfitPart->setActive(!UnfitLabel->text->empty());
  // A robot with UID 0 counts as being in no team; looking it up could match a slot whose robotID
  // is 0.
  const auto place = robot && robot->UID
                         ? DataManager::instance()->GetTeamSlotList().first(&TeamSlot::robotID, robot->UID)
                         : nullptr;
  // Teams up to number 4 are main ones: team 4 shows its label and pilot, team 5 only the general
  // caption for other teams.
  const bool isInMainTeam = place && place->teamNumber <= lastMainTeam;
  InMainTeamPart->setActive(isInMainTeam);
  InTeamPart->setActive(place && !isInMainTeam);
  NoPart->setActive(!place);
  if (!isInMainTeam) return;
  caption(TeamLabel, "[20668]", GroupCommon::teamLabel(place->teamNumber));
  showPilot(*place);
}

void RobotInSlotStatusPanel::showPilot(const TeamSlot& place) {
  constexpr float size = 0.7f;
  const auto pilot = DataManager::instance()->GetPilotInsList().first(&PilotInstance::UID, place.pilotUID);
  PilotIconPar->setActive(pilot != nullptr);
  if (!pilot) return;
  // The icon is made once and then reused. Its long press reads gData at that moment, so setGdata
  // below has to follow each change of pilot.
  if (!PilotIcon) {
    PilotIcon = ButtonGiftItem::create(*PilotIconPar, size);
    PilotIcon->onLongPressCB = [this] { showPilotDetail(); };
  }
  GiftRelatedStaticFunc::universial_setGiftIcon(GiftRelatedStaticFunc::Pilot, pilot->pilotID, 1, PilotIcon,
                                                false, false, false);
  PilotIcon->setGdata(GiftRelatedStaticFunc::Pilot, pilot->pilotID, 1, pilot->UID);
}

// The garage waits, and closes when the player goes on to train the pilot.
void RobotInSlotStatusPanel::showPilotDetail() const {
  const auto garage = AssemblyPanel::instance;
  // Needs the garage to come back to, and opens no second detail page over one that is there.
  if (!garage || UpgradePilotDetailPart::instance) return;
  const auto page = UpgradePilotDetailPart::Create(*garage->object().parent(), PilotIcon->gData->uid);
  page->returnAction = [garage] {
    if (garage) garage->object().setActive(true);
  };
  page->onChangePanel = [] {
    // When the garage does close, its returnAction is replaced by one that does nothing, so its
    // usual way back does not run as well. The answer isClosing is passed on unchanged.
    return AssemblyPanel::HidePanelLCB()->SetCB([](bool isClosing) {
      if (isClosing) AssemblyPanel::instance->returnAction = [] {};
      return LinkCallBack::DirectExec(isClosing);
    });
  };
  page->updateDetail();
  // The page hangs from the garage's parent, not from the garage, so it stays visible when the
  // garage is switched off.
  garage->object().setActive(false);
}

void RobotInSlotStatusPanel::onChangeNameClick() {
  // Without a robot, or with another page of the garage open, the tap does nothing.
  const auto& garage = AssemblyPanel::instance;
  if (gdata && garage && garage->isOpen(AssemblyPanel::nextPanel::StatusPart))
    garage->m_UnitStatusPart->onChangeNameClick();  // in the middle of the page
}
