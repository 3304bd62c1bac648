/*
 * Shows one pilot of the workshop's list and decides whether he can be picked. init() draws what
 * stays the same about him, while checkStauts() draws lock, team and rank marks and runs again
 * each time the tile is enabled. The verdict depends on the shared workshop too: its mode, its
 * action and its target.
 */
#include "pilots/ButtonUpgradePilot.h"

#include "core/texts/Localize.h"
#include "pilots/UpgradePilotPanel.h"
#include "pilots/UpgradeSelectPilot.h"
#include "rules/feeding.h"
#include "rules/robots/ownedItems.h"
#include "ui/lists/teamBadges.h"
#include "ui/widgets/LoopBaseTween.h"
#include "ui/widgets/pilotMarks.h"
#include "wire/master/pilots.h"
#include "wire/player/inventory.h"

COMPONENT(ButtonUpgradePilot, PilotIcon, PilotBG, rankSprite, LockIcon, selectedSprite, numSprite,
          numSprite_2, blocker, flashSwich, inTeamLabel, StautsSprite, pilotLevelLabel, pilotType, PilotRein)
COMPONENT(VecBtnUpgradePilot)

namespace {

bool isPickingSeveral() {
  return pilotWorkshop().m_selectPart->m_mode == UpgradeSelectPilot::mode::selectMode;
}

// True for a pilot who would raise the target's rank, asked only while several are picked for an
// upgrade. A target that is missing or already at highestRank gives false.
bool isBannerUpgrade(const OwnedPilot& pilot) {
  if (!isPickingSeveral() || pilotWorkshop().m_action != UpgradePilotPanel::curAction::upgrade) return false;
  const auto target = ownedPilot(pilotWorkshop().targetUID);
  return target && target.item->ReinNum < Feeding::highestRank &&
         Feeding::raisesRank(*target.item, *pilot.item, *pilot.row);
}

}  // namespace

void ButtonUpgradePilot::onFirstActive() {
  ChoiceTile::onFirstActive();
  whenHeld([](int64_t uid) {
    // Set before the page changes, so the details page can find its pilot as it opens.
    pilotWorkshop().detailUID = uid;
    pilotWorkshop().changePart(UpgradePilotPanel::nextPanel::DetailPart, false);
  });
}

void ButtonUpgradePilot::init(int64_t uid, bool isVaild) {
  savedBlock = !isVaild;
  // Stored before setActive(), which can lead to onEnabled() and so to checkStauts(), where this
  // number is read.
  pilotUID = uid;
  const auto pilot = ownedPilot(uid);
  object().setActive(static_cast<bool>(pilot));
  if (!pilot) return;
  pilotLevelLabel->text = Localize::Get("[10085]", pilot.item->LV);
  showPilot(*pilot.row, pilot.item->GrowType, pilot.item->ReinNum,
            {PilotIcon, rankSprite, PilotBG, pilotType, PilotRein});
  checkStauts();
}

void ButtonUpgradePilot::checkStauts() {
  using GroupCommon::InUseDef;
  // Looked up again, not kept from init(), because he may be locked, in a team or gone by now.
  const auto pilot = ownedPilot(pilotUID);
  if (!pilot) return;
  const bool isLocked = pilot.item->lockCard == 1;
  LockIcon->object().setActive(isLocked);
  const InUseDef inUse = GroupCommon::updateFlashStatus_Pilot(*flashSwich, *inTeamLabel, StautsSprite,
                                                              pilotUID, isBannerUpgrade(pilot));
  // While several are picked, a lock or a place in a team blocks him; InTeamLock blocks him in any
  // mode. A locked pilot in no team is thus blocked among several, but not when a single one is
  // chosen.
  const bool isKept = isPickingSeveral() && (isLocked || inUse == InUseDef::InTeam);
  OnOffBlock(isKept || inUse == InUseDef::InTeamLock);
}
